#pragma once
// The whole visible module: switches between its two modes and hands settings and alarms to their displays.

#include "Trailmark/ui/Setup/TMSetupWnd.h"

#include <QtWidgets/QWidget>

#include <memory>

class QPushButton;

namespace agorant {
struct IntelAlarmEventInfo;
}
namespace mindware {
class MovieBtn;
}
namespace Ui {
class TrailmarkDlg;
}

namespace Trailmark {

class AlarmListener;
class CBaseMonitorDisplay;
class CLiveViewPlugin;

class TrailmarkDlg : public QWidget
{
    Q_OBJECT
public:
    explicit TrailmarkDlg(QWidget* pParent);
    ~TrailmarkDlg() override;

    // What the host asks for.
    void saveState();
    void readState();
    void onConfigBtnClicked();
    void onMinmumBtnClicked();
    void onCloseBtnClicked();

    // They float over the view; its owner places them.
    QWidget* monitorButton() const;
    QWidget* modeButton() const;

protected:
    void customEvent(QEvent* pEvent) override;
    void showEvent(QShowEvent* pEvent) override;
    void hideEvent(QHideEvent* pEvent) override;

private slots:
    void onBtnMonitor();
    void onMonitorFinish();
    void onNewAlarmComing(const agorant::IntelAlarmEventInfo& struAlarmInfo);
    void onGroupRowsAboutToBeRemoved(const QModelIndex& parent, int iFirst, int iLast);
    void onGroupRowsInserted(const QModelIndex& parent, int iFirst, int iLast);
    void onSetupSaved();
    void onDevicesFound();
    void onChange();
    void showWatch();

private:
    CBaseMonitorDisplay* activeDisplay() const; // null when the saved mode was none
    void resetDisplays();
    void enterMode();
    void applySetup();
    void hideSetup();

    const std::unique_ptr<Ui::TrailmarkDlg> m_ui;
    std::unique_ptr<CLiveViewPlugin> m_pLiveViewPlugin;
    TMSetupWnd* m_pSetupWnd;
    mindware::MovieBtn* m_pMonitorBtn;
    QPushButton* m_pChangeBtn;
    AlarmListener* m_pAlarmListener;
    int m_iMode = 0;              // a MonitorMode
    bool m_bSetupWaits = false;   // for the view to show again
    bool m_bSetupApplied = false; // the displays have had their devices
};

} // namespace Trailmark
