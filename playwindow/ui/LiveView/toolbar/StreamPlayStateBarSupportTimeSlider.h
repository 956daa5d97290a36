#pragma once
// A cell's bottom bar: the buttons and, while recordings play, a time slider above them.

#include "playwindow/ui/LiveView/toolbar/ToolBarAbility.h"

#include <kestro/kestro.h>

#include <QtCore/QPointer>
#include <QtWidgets/QFrame>

#include <ctime>
#include <vector>

class CLiveViewMenuMgr;
class CStreamPlayToolBar;
class TaskLiveviewMenuMgr;
class TaskPlaybackMenuMgr;

namespace KestroGUIToolkit {
class CMultiTimeSlider;
}

namespace Replora {
class CPlaybackFile;
}

namespace KestroPlayWindow {

class CInstantPlaybackController;
class CInstantPlaybackDisplayWnd;
class CPlaybackMenuManager;

class CStreamPlayStateBarSupportTimeSlider : public QFrame
{
    Q_OBJECT
public:
    enum ToolBarType {
        LiveView = 0,
        InstantPlayback = 1,
        FisheyeExpansion = 2,
        TaskLiveView = 3,
        TaskPlayback = 4,
        SingleButton = 5
    };

    static bool IsToolBarEnabled(); // in the client's settings

    // With a display the bar follows its playback by itself.
    CStreamPlayStateBarSupportTimeSlider(CLiveViewMenuMgr* pLiveViewMenu, CPlaybackMenuManager* pPlaybackMenu,
                                         CInstantPlaybackDisplayWnd* pDisplayWnd, QWidget* pParent);

    void SetMenuManager(CLiveViewMenuMgr* pLiveViewMenu, CPlaybackMenuManager* pPlaybackMenu);
    void SetTaskMenuManager(TaskLiveviewMenuMgr* pLiveViewMenu, TaskPlaybackMenuMgr* pPlaybackMenu);
    void SetToolbarStruct(const kestro::ToolbarStruct& struToolbar);
    // Emits the height that the type needs.
    void SetToolBarType(int iType, bool bSupportReverse = false, bool bRestricted = false);
    void ShowPlaybackButtons();                           // that type, with what the played device can do
    void LeaveSteering();                                 // to a playback bar that the owner has
    void LockToolBarType() { m_bLockToolBarType = true; } // for good
    int GetToolBarType() const { return m_iToolBarType; }
    int GetToolBarHeight() const;
    void SetTimeRange(const QDate& dateBegin, const QDate& dateEnd);

    void SetRecordVisible(bool bVisible);
    void SetCancelAlarmVisible(bool bVisible);
    void SetManualThermometryVisible(bool bVisible);
    void SetManualThermometryEnabled(bool bEnabled);

    // The camera's extended buttons, and what it has of doors and locks.
    void SetToolBarAbility(const ToolBarAbility& ability);
    void SetOpenLockVisible(bool bVisible);
    void SetIntercomLockVisible(bool bVisible);
    void SetDoorOperationVisible(bool bOpen, bool bClose, bool bAlwaysOpen, bool bAlwaysClose);
    void SetDoorActionVisible(bool bVisible);
    void SetDoorActionEnabled(bool bEnabled);

    // The mouse is in a menu that belongs to the bar: it should stay.
    bool IsMouseEnterExtend() const;

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

signals:
    void SignalChangedToolBarHeight(int iChangedHeight);
    void SignalToolButtonPressed(QString str = QString());
    void SignalToolBarClicked(QMouseEvent* pEvent);
    void signalFisheyeModeBtnClicked();
    void signalTaskPlaybackSetTime(time_t tmClicked);
    void SignalHideToolBarAndTopWidget();
    void signalOpenAudio(bool bOpen); // the alarm popup has switched the siren
    void signalOpenLight(bool bOpen);
    void signalHideAudio(); // the window tells the alarm popup that the siren has ended
    void signalHideLight();
    void SignalAbilityChanged(); // the new layout has hidden menu entries, which the window shows again

public slots:
    void OnUpdateTimeSlider(time_t tmPlay);
    void onTaskSearchFileSucceed(const std::vector<Replora::CPlaybackFile*>& vsFiles);

private slots:
    void OnStopPlayBack();
    void OnTimeSliderClicked(time_t tmClicked);
    void OnPhasePlaybackFile();
    void OnHideToolBarAndTopWidget() { emit SignalHideToolBarAndTopWidget(); }

private:
    bool HasSlider() const;

    KestroGUIToolkit::CMultiTimeSlider* m_pTimeSlider;
    CStreamPlayToolBar* m_pToolBar;
    QPointer<CInstantPlaybackController> m_pPlaybackController;
    int m_iToolBarType = LiveView;
    bool m_bLockToolBarType = false;
    bool m_bResetSpan = true; // the next play time becomes the slider's middle
};

} // namespace KestroPlayWindow
