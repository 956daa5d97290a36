/*
 * Waits until the playback is no longer aborting, then asks for a frame until it gets one, another
 * error than "busy" comes or the time runs out.
 */
#include "playwindow/controller/Playback/Base/SingleFrame.h"

#include <Fundra/Fundra.h>
#include <Replora/Replora.h>
#include <ULM/ULM.h>
#include <kestro/Errors.h>

#include <QtCore/QDeadlineTimer>

namespace KestroPlayWindow {

namespace {

constexpr int iPatienceMs = 3000;
constexpr unsigned uRetryMs = 10;

} // namespace

FrameStep StepFrame(Replora::CBasePlayback& playback)
{
    // Both loops share this deadline: after 2 s in the first, the second has 1 s left, but it
    // makes one try in any case.
    const QDeadlineTimer deadline(iPatienceMs);
    while (playback.IsAbortToPlayback()) {
        if (deadline.hasExpired())
            return FrameStep::Failed;
        ULM_Sleep(uRetryMs);
    }
    if (!playback.IsPlaybacking() || playback.IsPause())
        return FrameStep::NotRunning;
    while (!playback.Frame()) {
        if (Fundra::Error::GetOwnLastError() != kestro::errors::PlayerBusy || deadline.hasExpired())
            return FrameStep::Failed;
        ULM_Sleep(uRetryMs);
    }
    return FrameStep::Done;
}

} // namespace KestroPlayWindow
