/*
 * Sorts an alarm by its event type and arming type, then lets it count only if its target came
 * with at least one picture that has bytes.
 */
#include "Trailmark/model/CaptureKind.h"

namespace Trailmark {

bool HasPicture(const protocol::AlarmPictureInfo& picture)
{
    return picture.picBinary && !picture.picBinary->bytes.empty();
}

CaptureKind KindOfCapture(const agorant::IntelAlarmEventInfo& alarm)
{
    const protocol::IntelAlarmFaceContrastInfo& contrast = alarm.struAlarmInfo.FaceContrast;
    const auto kindOf = [&](CaptureKind kind, const auto& target) {
        return HasPicture(target.SubPic) || HasPicture(target.bkPic) ? kind : CaptureKind::None;
    };
    const bool compared = alarm.iEventType == agorant::FaceContrastAlarm;
    if (compared && contrast.ArmingType == "human")
        return kindOf(CaptureKind::Body, contrast.SnapHuman);
    // A capture alarm counts as a face whatever its ArmingType says; a contrast alarm armed for
    // neither human nor face gets None.
    if (alarm.iEventType == agorant::FaceCaptureAlarm || (compared && contrast.ArmingType == "face"))
        return kindOf(CaptureKind::Face, contrast.SnapFace);
    return CaptureKind::None;
}

} // namespace Trailmark
