#pragma once
// The right-click menu of a live cell as the controllers see it: entries by number, each with its states.
// The menu itself stands in the layer above.

class QString;

class ILiveViewMenu
{
public:
    // The numbers are shared by the menu, the toolbar, the cell and the controllers; 31 and 32 are free.
    // A new entry goes on in LiveViewMenuTable.cpp, where it stands, in LiveViewMenuRules.cpp, when it can be
    // chosen, also in MenuWhenStopped, in CellEntries.cpp, if it depends on the device or has a toolbar
    // button, and in LivePlayWindow_Menu.cpp, what it does, or in StreamPlayWindow_Menu.cpp, if only the
    // stand-alone window does it.
    enum LiveViewActionType {
        ActionNone = 0,
        ActionElectricLock = 1,
        ActionAlarmLamp = 2,
        ActionStopLiveView = 3,
        ActionScreenshot = 4,
        ActionOtherCaptureModes = 5,
        ActionCustomCapture = 6,
        ActionPrintSnapshot = 7,
        ActionSendCaptureFileEmail = 8,
        ActionRecording = 9,
        ActionPTZControl = 10,
        ActionDigitalZoom = 11,
        ActionAutoTracking = 12,
        ActionStream = 13,
        ActionInstantPlayback = 14,
        ActionAudio = 15,
        ActionIPTwoWayAudio = 16,
        ActionChannelVoiceTalk = 17,
        ActionSound = 18,
        ActionCameraStatus = 19,
        ActionRemoteConfiguration = 20,
        ActionVCAConfig = 21,
        ActionSynchronization = 22,
        ActionFisheyeExpansion = 23,
        ActionBallLinkage = 24,
        ActionCustom = 25,
        ActionOpenLock = 26,
        ActionOpenLockChoice = 27,
        ActionOpenLock1 = 28,
        ActionOpenLock2 = 29,
        ActionLockOperations = 30,
        ActionLockOperationClose = 33,
        ActionLockOperationOpen = 34,
        ActionLockOperationAlwaysOpen = 35,
        ActionLockOperationRecovery = 36,
        ActionFireSourceInformation = 37,
        ActionPanoramicView = 38,
        ActionManualTemperatureDisplay = 39,
        ActionCancelAlarm = 40,
        ActionTemperatureInformation = 41,
        ActionLinkToAccessControlPoint = 42,
        ActionDoor = 43,
        ActionOpenDoor = 44,
        ActionCloseDoor = 45,
        ActionDoorAlwaysOpen = 46,
        ActionDoorAlwaysClose = 47,
        ActionBasicSettings = 48,
        ActionAdvancedConfig = 49,
        ActionCycle = 50,
        ActionCyclePrevious = 51,
        ActionCycleNext = 52,
        ActionCycleTime = 53,
        ActionCycleTimePrevious = 54,
        ActionCycleTimeNext = 55,
        ActionShieldedArea = 56,
        ActionExhaustGasInfo = 57,
        ActionAlarmOutputControl = 58,
        ActionAudioRecord = 59,
        ActionSmartRule = 60,
        ActionCount
    };

    virtual ~ILiveViewMenu() = default;

    // All do nothing for an entry that the menu does not hold.
    virtual void SetActionEnabled(LiveViewActionType enumActionType, bool bEnabled) = 0;
    virtual void SetActionVisible(LiveViewActionType enumActionType, bool bVisible) = 0;

    virtual void SetRecordState(bool bRecording) = 0;
    virtual void SetSoundState(bool bOpen) = 0;
    virtual void SetAudioState(bool bTalking) = 0;
    virtual void SetIPTwoWayAudioState(bool bTalking) = 0;
    virtual void SetChannelVoiceTalkState(bool bTalking) = 0;
    virtual void SetPTZControlState(bool bOpen) = 0;
    virtual void SetDigitalZoomState(bool bOpen) = 0;
    virtual void SetAutoTrackingState(bool bOffersSwitchingOn) = 0;
    virtual void SetTemperatureInfoState(bool bShown) = 0;
    virtual void SetManualTemperatureDisplayState(bool bShown) = 0;
    virtual void SetShieldedAreaState(bool bShown) = 0;
    virtual void SetExhaustGasInfoState(bool bShown) = 0;
    virtual void SetCameraStatusText(const QString& strText) = 0;
};
