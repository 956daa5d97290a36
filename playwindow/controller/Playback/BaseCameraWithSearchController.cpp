/*
 * Clears the playback first and then, if asked, the search for tags, which may be gone.
 */
#include "playwindow/controller/Playback/BaseCameraWithSearchController.h"

namespace KestroPlayWindow {

void CBaseCameraWithSearchController::ClearPlayback(bool bClearSearch)
{
    CBaseCameraPlaybackController::ClearPlayback();
    if (bClearSearch && m_pLabelSearch)
        m_pLabelSearch->ClearSearch();
}

} // namespace KestroPlayWindow
