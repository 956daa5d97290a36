/*
 * Starts playback of the recent past in a cell, reckoned back from the clock of the camera's
 * device. A microphone's recordings are looked up and handed over as spans, while a door station
 * gets just a begin and an end. Both ways first need the camera and do nothing without it. The
 * list of menu entries for playback is built here too.
 */
#include "RecentPast.h"

#include "playwindow/common/Notices.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include "site/Elements.h"
#include "site/Recordings.h"
#include "site/Site.h"

using namespace KestroPlayWindow;

namespace {

constexpr int OFFERED_SECONDS = 2 * 3600;
constexpr int DOOR_SECONDS = 60;

// By the clock of the camera's device, as its recordings are. Waits for it.
std::time_t NowAt(const kestro::ICamera& camera, QWidget& window)
{
    const QDateTime dtDevice = CCellPlayback::AwaitDeviceTime(camera.GetLoginHandle(), &window);
    // If the device gives no valid time, the clock of this computer stands in.
    return (dtDevice.isValid() ? dtDevice : QDateTime::currentDateTime()).toSecsSinceEpoch();
}

} // namespace

void RecentPast::PlayMicrophone(CLivePlayWindow& cell, const std::string& strGuid)
{
    const auto pCamera = host::Site::Instance().FindCamera(host::Elements::Instance().CameraOf(strGuid));
    if (!pCamera)
        return;
    const std::time_t tNow = NowAt(*pCamera, cell);
    std::vector<TimeSpan> vecSpans;
    // Two hours are offered, but playing starts five minutes back: at 12:00 the spans reach back
    // to 10:00 and playback begins at 11:55.
    for (const host::Recording& recording : host::Recordings::Between(strGuid, tNow - OFFERED_SECONDS, tNow))
        vecSpans.push_back(
            {QDateTime::fromSecsSinceEpoch(recording.tBegin), QDateTime::fromSecsSinceEpoch(recording.tEnd)});
    // The pointers are taken only when vecSpans is complete, since a later push_back could move
    // its elements and leave them dangling.
    QList<TimeSpan*> listSpans;
    for (TimeSpan& span : vecSpans)
        listSpans.append(&span);
    cell.GetInstantPlaybackWnd()->StartPlaybackBySpans(host::Elements::Instance().Find(strGuid).get(),
                                                       listSpans, tNow - HEARD_SECONDS);
}

void RecentPast::PlayDoorStation(CStreamPlayWindowWithTask& cell, const std::string& strCameraGuid)
{
    const auto pCamera = host::Site::Instance().FindCamera(strCameraGuid);
    // The right is checked before NowAt, so nobody waits for a device whose recordings he may not
    // see.
    if (!pCamera || !HasRight(Viewdex::CPermissionManager::Playback, *pCamera, &cell))
        return;
    const qint64 llNow = NowAt(*pCamera, cell);
    if (!cell.StartAccessDevicePlayback(pCamera.get(), llNow - DOOR_SECONDS, llNow))
        ShowFailure(*pCamera, "Playback failed", &cell);
}

QList<PlaybackMenuParam::PlaybackActionType> PlaybackEntries()
{
    QList<PlaybackMenuParam::PlaybackActionType> listEntries;
    // Walks the enum by number, so an entry added between these two ends joins the list by itself.
    for (int i = PlaybackMenuParam::PlaybackActionBackPlay; i <= PlaybackMenuParam::PlaybackActionPrivacy;
         ++i)
        listEntries.append(PlaybackMenuParam::PlaybackActionType(i));
    listEntries.removeOne(PlaybackMenuParam::PlaybackActionFisheyeExpansion);
    return listEntries;
}
