#pragma once
// Moves a playback on by one frame, with patience for a player that is busy.

namespace Replora {
class CBasePlayback;
}

namespace KestroPlayWindow {

enum class FrameStep { Done, NotRunning, Failed }; // failed: the last error tells why

FrameStep StepFrame(Replora::CBasePlayback& playback); // blocks for at most 3 s

} // namespace KestroPlayWindow
