#pragma once
// The right-click menu of a playback as the controllers see it. The menu itself stands in the layer above; it
// is also a QObject, by which its holders notice its end.

#include "playwindow/common/PlaybackMenuParam.h"

class QAction;

namespace KestroPlayWindow {

class IPlaybackMenu
{
public:
    using PlaybackActionType = PlaybackMenuParam::PlaybackActionType;

    virtual ~IPlaybackMenu() = default;

    // Null, or nothing done, for an entry that the menu does not hold.
    virtual QAction* GetAction(PlaybackActionType enActionType) const = 0;
    virtual void SetActionEnabled(PlaybackActionType enActionType, bool bEnabled) = 0;
    virtual void SetActionVisible(PlaybackActionType enActionType, bool bVisible) = 0;

    virtual void SetRecordState(bool bRecording) = 0;
    virtual void SetSoundState(bool bOpen) = 0;
    virtual void SetTemperatureInfoState(bool bShow) = 0;
    virtual void SetPanoramicViewState(bool bPanoramic) = 0;
    virtual void SetPrivacyState(bool bOn) = 0; // on: the picture is masked
    virtual bool GetPrivacyState() const = 0;

    virtual void HideMenu() = 0; // closes it when it is open
};

} // namespace KestroPlayWindow
