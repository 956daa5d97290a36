#pragma once
// The submenu in which the user picks the time that a playback jumps to.

#include <KestroGUIToolkit/Menus.h>

#include <QtCore/QDateTime>

#include <memory>

namespace Ui {
class CPrecisePositionMenuWidgetClassUi;
}

namespace KestroPlayWindow {

class CPrecisePositionMenuWidget : public KestroGUIToolkit::CWidgetMenu
{
    Q_OBJECT
public:
    explicit CPrecisePositionMenuWidget(QWidget* pParent);
    ~CPrecisePositionMenuWidget() override;

signals:
    void SignalDateChanged(const QDateTime& dtTime);

public slots:
    void OnClickedConfirmBtn();

private:
    const std::unique_ptr<Ui::CPrecisePositionMenuWidgetClassUi> m_pUi;
};

} // namespace KestroPlayWindow
