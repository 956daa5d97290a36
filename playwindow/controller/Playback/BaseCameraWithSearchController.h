#pragma once
// A camera's playback together with the searches that found its recordings and its tags. Both are lent.

#include "playwindow/controller/Playback/AbstractSearchFileController.h"
#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"

namespace KestroPlayWindow {

class CBaseCameraWithSearchController : public CBaseCameraPlaybackController
{
    Q_OBJECT

public:
    using CBaseCameraPlaybackController::CBaseCameraPlaybackController;

    void SetSearchController(CAbstractSearchFileController* pSearch) { m_pSearch = pSearch; }
    CAbstractSearchFileController* GetSearchController() const { return m_pSearch; }
    void SetLabelSearchController(CAbstractSearchFileController* pSearch) { m_pLabelSearch = pSearch; }
    CAbstractSearchFileController* GetLabelSearchController() const { return m_pLabelSearch; }

    using CBaseCameraPlaybackController::ClearPlayback;
    virtual void ClearPlayback(bool bClearSearch); // the search for tags

private:
    QPointer<CAbstractSearchFileController> m_pSearch;
    QPointer<CAbstractSearchFileController> m_pLabelSearch;
};

} // namespace KestroPlayWindow
