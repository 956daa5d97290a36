#include "RecentPast.h"

#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include "site/Elements.h"
#include "site/Recordings.h"

using namespace KestroPlayWindow;

namespace {

constexpr int OFFERED_SECONDS = 2 * 3600;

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

QList<PlaybackMenuParam::PlaybackActionType> PlaybackEntries()
{
    QList<PlaybackMenuParam::PlaybackActionType> listEntries;
    for (int i = PlaybackMenuParam::PlaybackActionBackPlay; i <= PlaybackMenuParam::PlaybackActionPrivacy;
         ++i)
        listEntries.append(PlaybackMenuParam::PlaybackActionType(i));
    listEntries.removeOne(PlaybackMenuParam::PlaybackActionFisheyeExpansion);
    return listEntries;
}
