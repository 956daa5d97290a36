/*
 * Answers from the stored wish and from settings asked anew on each call; a null configuration
 * means no.
 */
#include "playwindow/ui/LiveView/standalone/ToolBarDock.h"

#include "playwindow/PlayWindowContext.h"

namespace KestroPlayWindow {

bool CToolBarDock::IsWanted() const
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    return m_bWanted && pConfig && pConfig->IsPlayWindowToolBarEnabled() && pConfig->IsToolBarDocked();
}

} // namespace KestroPlayWindow
