#include "playwindow/PlayWindowContext.h"

namespace KestroPlayWindow {

kestro::IVideoSystemConfig* CPlayWindowContext::GetVideoSystemConfig() const
{
    return m_pLocalDataManager ? m_pLocalDataManager->GetVideoSystemConfig() : nullptr;
}

kestro::IToolbarConfig* CPlayWindowContext::GetToolbarConfig() const
{
    return m_pLocalDataManager ? m_pLocalDataManager->GetToolbarConfig() : nullptr;
}

kestro::ILocalFile* CPlayWindowContext::GetLocalFile() const
{
    return m_pLocalDataManager ? m_pLocalDataManager->GetLocalFile() : nullptr;
}

} // namespace KestroPlayWindow
