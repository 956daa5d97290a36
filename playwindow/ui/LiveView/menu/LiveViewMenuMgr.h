#pragma once
// The right-click menu of a live cell: builds the entries that the cell offers, reports the user's choice by
// number and keeps the entries' texts and icons in step with what is under way.

#include "playwindow/common/LiveViewMenu.h"

#include <QtCore/QList>
#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtWidgets/QAction>

#include <array>
#include <string>

class QMenu;
class QPoint;
class QWidget;

namespace KestroGUIToolkit {
class CAction;
class CActionwithRightIcon;
class CMenu;
} // namespace KestroGUIToolkit

namespace kestro {
class ICamera;
}

struct LiveViewMenuRow;

class CLiveViewMenuMgr : public QObject, public ILiveViewMenu
{
    Q_OBJECT
public:
    // CheckMainStream to CheckTenthStream stand for stream types, see StreamTypeOfCheckAction.
    enum CheckActionType {
        CheckNone = 0,
        CheckShowFireRegion = 1,
        CheckFireSourceOption2 = 2, // has no entry
        CheckLocateMaxTemperatureRegion = 3,
        CheckShowFireTarget = 4,
        CheckMainStream = 5,
        CheckSubStream = 6,
        CheckThirdStream = 7,
        CheckVirtualStream = 8,
        CheckFifthStream = 9,
        CheckSixthStream = 10,
        CheckSeventhStream = 11,
        CheckEighthStream = 12,
        CheckNinthStream = 13,
        CheckTenthStream = 14,
        CheckAutoChangeStreamType = 15,
    };
    enum ManualThermomrtryActionType {
        ManualThermometryNone = 0,
        ManualThermometryItem1 = 1,
        ManualThermometryItem2 = 2,
        ManualThermometryItem3 = 3,
    };
    enum BallLinkActionType { BallLinkNone = 0, BallLinkClose = 1, BallLinkManual = 2, BallLinkAuto = 3 };

    // Devices know the seventh to the tenth stream as types 7 to 10: both directions of one table.
    static int StreamTypeOfCheckAction(CheckActionType enCheckActionType);
    static CheckActionType CheckActionOfStreamType(int iStreamType);

    // The window owns the menus and entries.
    explicit CLiveViewMenuMgr(QObject* pParent);

    void SetWindowType(int iWindowType) { m_iWindowType = iWindowType; }
    void SetStaysOnTop(bool bStaysOnTop) { m_bStaysOnTop = bStaysOnTop; }
    bool IsStaysOnTop() const { return m_bStaysOnTop; }

    // Once per window; the list's order doesn't matter.
    void CreateMenu(const QList<LiveViewActionType>& listActions);
    // Returns when the menu has closed.
    void PopupMenu(const QPoint& ptGlobal);

    QAction* GetAction(int iActionType) const;
    bool IsActionInMenu(QAction* pAction) const;
    QAction* GetFirstToolkitAction() const;
    bool IsActionOpened(int iActionType) const;

    QMenu* GetMainMenu() const;
    QMenu* GetStreamTypeMenu() const;
    QMenu* GetInstantPlaybackMenu() const;
    QMenu* GetAudioChannelMenu() const; // null unless audio is started

    void SetActionEnabled(LiveViewActionType enActionType, bool bEnabled) override;
    void SetActionVisible(LiveViewActionType enActionType, bool bVisible) override;

    void SetLiveViewState(bool bLive) { ShowState(ActionStopLiveView, bLive); }
    void SetRecordState(bool bRecording) override { ShowState(ActionRecording, bRecording); }
    void SetAudioRecordState(bool bRecording) { ShowState(ActionAudioRecord, bRecording); }
    void SetPTZControlState(bool bOpen) override { ShowState(ActionPTZControl, bOpen); }
    void SetDigitalZoomState(bool bOpen) override { ShowState(ActionDigitalZoom, bOpen); }
    void SetAutoTrackingState(bool bOffersStart) override { ShowState(ActionAutoTracking, bOffersStart); }
    void SetAudioState(bool bStarted) override;
    void SetIPTwoWayAudioState(bool bStarted) override { ShowState(ActionIPTwoWayAudio, bStarted); }
    void SetChannelVoiceTalkState(bool bStarted) override { ShowState(ActionChannelVoiceTalk, bStarted); }
    void SetSoundState(bool bOpen) override { ShowState(ActionSound, bOpen); }
    void SetPanoramicViewState(bool bPanoramic) { ShowState(ActionPanoramicView, bPanoramic); }
    void SetTemperatureInfoState(bool bShown) override { ShowState(ActionTemperatureInformation, bShown); }
    void SetManualTemperatureDisplayState(bool bOn) override;
    void SetShieldedAreaState(bool bShown) override { ShowState(ActionShieldedArea, bShown); }
    void SetExhaustGasInfoState(bool bShown) override { ShowState(ActionExhaustGasInfo, bShown); }
    // Takes the state before the user switched it: 0 hidden, 1 shown, others change nothing.
    void SetSmartRuleState(int iPreviousState);
    void SetCancelAlarmText();
    void SetCameraStatusText(const QString& strText) override;
    void SetInstantPlaybackText(const QString& strText);

    // The lock and lamp entries join the menu only for devices that have them.
    void AddElecLockAction() { InsertFirst(ActionElectricLock); }
    void AddAlarmLampAction() { InsertFirst(ActionAlarmLamp); }
    void RemoveElecLockAction() { TakeOut(ActionElectricLock); }
    void RemoveAlarmLampAction() { TakeOut(ActionAlarmLamp); }
    void SetCustomAction(QAction* pAction);

    void SetFireSourceChecked(bool bChecked); // all of them
    void SetFireSourceChecked(int iCheckActionType, bool bChecked);
    void SetBallLinkChecked(int iBallLinkActionType);
    void SetBallLinkState(bool /*bOn*/) {} // the entry looks the same in both; its check marks tell
    void SetStreamTypeChecked(int iCheckActionType);

    // The entries' texts depend on the camera; null when nothing plays. An open menu closes with its camera:
    // the click that was meant for it would work the next.
    void SetCamera(kestro::ICamera* pCamera);
    void OnCameraRemoved(const std::string& strCameraGuid);
    void UpdateStreamTypeChecked();
    void UpdateSmartRuleState();
    void SetAudioChannelCount(unsigned uCount);
    void SetRemoteConfigSubMenu(bool bSubMenu);

    bool IsManualTemperatureDisplayOn() const { return m_bManualTemperatureDisplay; }
    bool IsManualTemperatureDataShown() const { return m_bManualTemperatureDataShown; }

signals:
    void SignalLiveViewActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType, int iRelayTime,
                                       uint iVoiceChannel);
    void SignalLiveViewActionToggled(CLiveViewMenuMgr::LiveViewActionType enumActionType, bool bToggled);
    void SignalMenuShow();
    void SignalLiveViewCheckActionTriggered(CLiveViewMenuMgr::CheckActionType enumActionType, bool bChecked);
    void SignalLiveManualThermometryCheckActionTriggered(
        CLiveViewMenuMgr::ManualThermomrtryActionType enumActionType, bool bChecked);
    void SignalDoorActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType);
    void siganlStreamTyperActionTriggered(CLiveViewMenuMgr::CheckActionType enumActionType);
    void SignalBallLinkActionTriggered(CLiveViewMenuMgr::BallLinkActionType enumActionType);

public slots:
    // These ask which entry sent the signal; a custom action connects itself to the first.
    void OnActionTriggered();
    void OnActionToggled(bool bToggle);
    void SetElecState(bool bOpen) { ShowState(ActionElectricLock, bOpen); }
    void SetSirenState(bool bOpen) { ShowState(ActionAlarmLamp, bOpen); }
    void OnCheckActionTriggered(bool bChecked);
    void OnManualThermometryActionTriggered(bool bChecked);
    void OnDoorActionTriggered();
    void onStreamTypeActionTriggered();
    void onBallLinkActionTriggered();
    void onCloseBallLinkActionTriggered();

private:
    using CAction = KestroGUIToolkit::CAction;
    using CActionwithRightIcon = KestroGUIToolkit::CActionwithRightIcon;
    using CMenu = KestroGUIToolkit::CMenu;

    QWidget* Window() const;
    CAction* NewAction(const QString& strText, int iIcon);
    CActionwithRightIcon* NewCheckAction(const QString& strText);
    void CreateMainEntry(const LiveViewMenuRow& row);
    CMenu* CreateSubMenu(LiveViewActionType enHolder); // null for an entry without one
    CMenu* CreateDurationMenu();
    CMenu* CreateCheckMenu(LiveViewActionType enHolder);
    CMenu* CreateBallLinkMenu();

    void Close();
    LiveViewActionType TypeOf(const QObject* pAction) const;
    CheckActionType CheckTypeOf(const QObject* pAction) const;
    void ShowState(LiveViewActionType enActionType, bool bOn);
    void SetText(LiveViewActionType enActionType, const QString& strText);
    void InsertFirst(LiveViewActionType enActionType);
    void TakeOut(LiveViewActionType enActionType);

    static constexpr int CHECK_ACTION_COUNT = CheckAutoChangeStreamType + 1;

    std::array<CAction*, ActionCount> m_apActions{}; // by LiveViewActionType, null until built
    std::array<CMenu*, ActionCount> m_apSubMenus{};  // by the entry that opens them
    std::array<CActionwithRightIcon*, CHECK_ACTION_COUNT> m_apCheckActions{};
    CActionwithRightIcon* m_pBallLinkManual = nullptr;
    CActionwithRightIcon* m_pBallLinkAuto = nullptr;
    QList<QAction*> m_listDurations;
    QList<QAction*> m_listAudioChannels;
    CMenu* m_pMainMenu = nullptr;
    QPointer<QAction> m_pCustomAction;

    kestro::ICamera* m_pCamera = nullptr;
    std::string m_strCameraGuid;
    int m_iWindowType = 0;
    unsigned m_uAudioChannelCount = 0;
    bool m_bAudioStarted = false;
    bool m_bManualTemperatureDisplay = false;
    bool m_bManualTemperatureDataShown = false;
    bool m_bStaysOnTop = false;
};

Q_DECLARE_METATYPE(CLiveViewMenuMgr::LiveViewActionType)
Q_DECLARE_METATYPE(CLiveViewMenuMgr::CheckActionType)
Q_DECLARE_METATYPE(CLiveViewMenuMgr::ManualThermomrtryActionType)
Q_DECLARE_METATYPE(CLiveViewMenuMgr::BallLinkActionType)
