#pragma once
// Asks which door belongs to a camera, or none. It only chooses: its caller stores the link.

#include <KestroGUIToolkit/Dialogs.h>

#include <memory>
#include <string>
#include <utility>

namespace Ui {
class CLinkageAccessPointDialog;
}

namespace Viewdex {
class CLogicModel;
class CModalDialogRAII;
} // namespace Viewdex

namespace KestroPlayWindow {

class CLinkageAccessPoint : public KestroGUIToolkit::CBaseDialog
{
    Q_OBJECT
public:
    enum DoorActionType { DoorOpen = 0, DoorClose = 1, DoorAlwaysOpen = 2, DoorAlwaysClose = 3 };
    Q_ENUM(DoorActionType)
    using Keys = std::pair<std::string, std::string>; // link key, point key

    explicit CLinkageAccessPoint(QWidget* pParent);
    ~CLinkageAccessPoint() override;

    void SetAccessPoint(const Keys& keys);
    Keys GetAccessPoint() const; // the one that it shows

    bool m_bEnabled = false; // the switch: without it there is no link

signals:
    void signalDoorActionClicked(DoorActionType enumDoorActionType);

protected:
    void keyPressEvent(QKeyEvent* pEvent) override;
    void showEvent(QShowEvent* pEvent) override;
    void hideEvent(QHideEvent* pEvent) override;

private slots:
    void OnOKBtnClicked();
    void OnEnableLinkageAccessPoint();
    void OnComboBoxTriggerAccessPointPressed(const QModelIndex& miIndex);
    void OnDoorActionBtnClicked();

private:
    const std::unique_ptr<Ui::CLinkageAccessPointDialog> m_pUi;
    Viewdex::CLogicModel* m_pLogicModel = nullptr;
    std::unique_ptr<Viewdex::CModalDialogRAII> m_pModalRAII; // while it shows
};

} // namespace KestroPlayWindow
