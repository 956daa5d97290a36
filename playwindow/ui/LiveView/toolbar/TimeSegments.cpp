#include "playwindow/ui/LiveView/toolbar/TimeSegments.h"

#include "playwindow/controller/Playback/InstantPlaybackController.h"

namespace KestroPlayWindow {

using Segment = KestroGUIToolkit::CMultiTimeSlider::Segment;

std::vector<Segment> TimeSegmentsOf(const std::vector<Replora::CPlaybackFile*>& vecFiles)
{
    std::vector<Segment> vecSegments;
    for (const Replora::CPlaybackFile* pFile : vecFiles) {
        Segment& segment = vecSegments.emplace_back();
        segment.dtBegin = QDateTime::fromSecsSinceEpoch(pFile->GetFileBegTime());
        segment.dtEnd = QDateTime::fromSecsSinceEpoch(pFile->GetFileEndTime());
        CInstantPlaybackController::GetTimeSegmentParam(pFile, segment);
    }
    return vecSegments;
}

} // namespace KestroPlayWindow
