#include "playwindow/PlayWindowContext.h"

#include "playwindow/PublicSignalManager.h"

namespace KestroPlayWindow {

void InitPlayWindow(kestro::IGroupManager* pGroupManager, kestro::ILocalDataManager* pLocalDataManager)
{
    CPlayWindowContext& context = CPlayWindowContext::Instance();
    context.SetGroupManager(pGroupManager);
    context.SetLocalDataManager(pLocalDataManager);
    CPublicSignalManager::CreateInstance();
}

void UninitPlayWindow()
{
    // The manager takes its observers back, so the settings must still be there.
    CPublicSignalManager::DestroyInstance();
    CPlayWindowContext& context = CPlayWindowContext::Instance();
    context.SetLocalDataManager(nullptr);
    context.SetGroupManager(nullptr);
}

const char* GetPlayWindowVersion()
{
    return "3.0.0.0";
}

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
