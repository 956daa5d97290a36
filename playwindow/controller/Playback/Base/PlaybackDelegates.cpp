/*
 * Shows the user one message at the end of a camera's recordings and lets other notices pass in
 * silence.
 */
#include "playwindow/controller/Playback/Base/PlaybackDelegates.h"

#include "playwindow/common/Notices.h"
#include "playwindow/event/PlaybackRemoteEvent.h"

#include <KestroGUIToolkit/Tools.h>

namespace KestroPlayWindow {

void CCameraPlaybackDelegate::OnPlaybackEvent(const CPlaybackRemoteEvent& eventPlayback)
{
    const int iState = eventPlayback.GetState();
    const bool bVCA = iState == CPlaybackRemoteEvent::VCACompleted;
    // A VCA completion is told whatever the notify flag says, a plain one only when the flag is
    // set.
    if (!bVCA && !(iState == CPlaybackRemoteEvent::Completed && eventPlayback.GetNotifyFlag()))
        return;
    ShowInformationAndEvent(QString::fromStdString(eventPlayback.GetPlaybackInfo().strName) + " " +
                                (bVCA ? "VCA " : "") + tr("PlaybackCompleted"),
                            KestroGUIToolkit::GetParentWindow(this));
}

} // namespace KestroPlayWindow
