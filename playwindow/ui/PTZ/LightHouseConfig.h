#pragma once
// Asks after how many seconds without a command the camera goes back to its place.

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <memory>

namespace Ui {
class CLightHouseConfig;
}

namespace KestroPlayWindow {

class CLightHouseConfig : public KestroGUIToolkit::CBaseDialogWithBottom
{
    Q_OBJECT
public:
    explicit CLightHouseConfig(QWidget* pParent);
    ~CLightHouseConfig() override;

    int GetLightHouseTime() const;

private slots:
    void onClickedConfirmBtn();

private:
    const std::unique_ptr<Ui::CLightHouseConfig> m_pUi;
};

} // namespace KestroPlayWindow
