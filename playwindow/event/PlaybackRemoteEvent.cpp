#include "playwindow/event/PlaybackRemoteEvent.h"

#include <bit>
#include <iterator>

namespace KestroPlayWindow {

namespace {

void RegisterPlaybackEvent()
{
    qRegisterMetaType<CPlaybackRemoteEvent>("KestroPlayWindow::CPlaybackRemoteEvent");
}

int StateOf(int iLibraryCode)
{
    // clang-format off
    constexpr int aiStates[] = { // by the library's code, ten a line
         0,  1,  2,  3,  4,  5,  6,  7,  8,  9,
        10, 11, 12, 13, 27, 28, 30, 26, 15, 16,
        17, 17, 18, 19, 20, 21, 22, 23, 25, 29,
        14, 31, 34, 35, 36};
    // clang-format on
    const bool bKnown = iLibraryCode >= 0 && iLibraryCode < std::ssize(aiStates);
    return bKnown ? aiStates[iLibraryCode] : CPlaybackRemoteEvent::Unknown;
}

} // namespace

CPlaybackRemoteEvent::CPlaybackRemoteEvent()
{
    RegisterPlaybackEvent();
}

CPlaybackRemoteEvent::CPlaybackRemoteEvent(const Replora::CPlaybackObserver::Param& param)
    : CErrorEvent(param.iErrorModule, param.iErrorCode), m_iState(StateOf(param.iCode)),
      m_bFirstFlag(param.bReverse), m_struCamera(param.camera), m_iFirstValue(param.iFirstValue),
      m_iSecondValue(param.iSecondValue), m_struFile(param.file), m_bNotifyFlag(param.bNotify),
      m_dataBlock(std::bit_cast<DataBlock>(param.struStream)), m_iExtraValue(param.llExtra)
{
    RegisterPlaybackEvent();
}

CPlaybackRemoteEvent::CPlaybackRemoteEvent(int iState) : m_iState(iState), m_bNotifyFlag(true)
{
    RegisterPlaybackEvent();
}

} // namespace KestroPlayWindow
