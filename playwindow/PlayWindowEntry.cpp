#include "playwindow/PlayWindowEntry.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/PublicSignalManager.h"
#include "playwindow/common/DeviceLine.h"

namespace KestroPlayWindow {

namespace {

constexpr std::chrono::seconds PATIENCE{3}; // with devices that do not answer

} // namespace

void InitPlayWindow(kestro::IGroupManager* pGroupManager, kestro::ILocalDataManager* pLocalDataManager)
{
    CPlayWindowContext& context = CPlayWindowContext::Instance();
    context.SetGroupManager(pGroupManager);
    context.SetLocalDataManager(pLocalDataManager);
    CPublicSignalManager::CreateInstance();
}

void UninitPlayWindow()
{
    CDeviceLine::Finish(PATIENCE); // no camera goes on turning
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

} // namespace KestroPlayWindow
