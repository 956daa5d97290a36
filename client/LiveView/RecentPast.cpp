#include "RecentPast.h"

#include "playwindow/common/Notices.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include "site/Elements.h"
#include "site/Recordings.h"
#include "site/Site.h"

using namespace KestroPlayWindow;

namespace {

constexpr int OFFERED_SECONDS = 2 * 3600;
constexpr int DOOR_SECONDS = 60;

} // namespace

std::time_t RecentPast::GetBeginTime()
{
    m_tNow = std::time(nullptr);
    return m_tNow - OFFERED_SECONDS;
}

void RecentPast::PlayMicrophone(CLivePlayWindow& cell, const std::string& strGuid)
{
    const std::time_t tBegin = GetBeginTime();
    std::vector<TimeSpan> vecSpans;
    for (const host::Recording& recording : host::Recordings::Between(strGuid, tBegin, m_tNow))
        vecSpans.push_back(
            {QDateTime::fromSecsSinceEpoch(recording.tBegin), QDateTime::fromSecsSinceEpoch(recording.tEnd)});
    QList<TimeSpan*> listSpans;
    for (TimeSpan& span : vecSpans)
        listSpans.append(&span);
    cell.GetInstantPlaybackWnd()->StartPlaybackBySpans(host::Elements::Instance().Find(strGuid).get(),
                                                       listSpans, m_tNow - HEARD_SECONDS);
}

void RecentPast::PlayDoorStation(CStreamPlayWindowWithTask& cell, const std::string& strCameraGuid)
{
    const auto pCamera = host::Site::Instance().FindCamera(strCameraGuid);
    if (!pCamera || !HasRight(Viewdex::CPermissionManager::Playback, *pCamera, &cell))
        return;
    const qint64 llNow = QDateTime::currentSecsSinceEpoch();
    if (!cell.StartAccessDevicePlayback(pCamera.get(), llNow - DOOR_SECONDS, llNow))
        ShowFailure(*pCamera, "Playback failed", &cell);
}

QList<PlaybackMenuParam::PlaybackActionType> PlaybackEntries()
{
    QList<PlaybackMenuParam::PlaybackActionType> listEntries;
    for (int i = PlaybackMenuParam::PlaybackActionBackPlay; i <= PlaybackMenuParam::PlaybackActionPrivacy;
         ++i)
        listEntries.append(PlaybackMenuParam::PlaybackActionType(i));
    listEntries.removeOne(PlaybackMenuParam::PlaybackActionFisheyeExpansion);
    return listEntries;
}
