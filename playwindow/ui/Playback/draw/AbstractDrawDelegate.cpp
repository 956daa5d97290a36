#include "playwindow/ui/Playback/draw/AbstractDrawDelegate.h"

namespace KestroPlayWindow {

void CAbstractDrawDelegate::DrawCallback(long nPort, HDC hDC, void* pUser)
{
    if (pUser)
        static_cast<CAbstractDrawDelegate*>(pUser)->DrawOnDC(nPort, hDC);
}

void CAbstractDrawDelegate::AudioDBCallback(float fDB, void* pUser)
{
    if (pUser)
        static_cast<CAbstractDrawDelegate*>(pUser)->InputAudioDB(fDB);
}

} // namespace KestroPlayWindow
