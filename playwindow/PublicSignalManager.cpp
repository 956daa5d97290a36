#include "playwindow/PublicSignalManager.h"

#include "playwindow/PlayWindowContext.h"

namespace KestroPlayWindow {

CPublicSignalManager::CPublicSignalManager(QObject* pParent) : QObject(pParent)
{
    qRegisterMetaType<kestro::ToolbarStruct>("kestro::ToolbarStruct");
    qRegisterMetaType<kestro::ToolbarStruct>("ToolbarStruct");
    const CPlayWindowContext& context = CPlayWindowContext::Instance();
    if (kestro::IVideoSystemConfig* pConfig = context.GetVideoSystemConfig())
        pConfig->AddObserver(this);
    if (kestro::IToolbarConfig* pConfig = context.GetToolbarConfig())
        pConfig->AddObserver(this);
}

CPublicSignalManager::~CPublicSignalManager()
{
    const CPlayWindowContext& context = CPlayWindowContext::Instance();
    if (kestro::IVideoSystemConfig* pConfig = context.GetVideoSystemConfig())
        pConfig->RemoveObserver(this);
    if (kestro::IToolbarConfig* pConfig = context.GetToolbarConfig())
        pConfig->RemoveObserver(this);
}

void CPublicSignalManager::UpdateVideoSystemConfig(const kestro::ConfigChange* pChange)
{
    if (!Instance())
        return;
    if (pChange->iType == SCALE_CHANGED) {
        emit SignalScaleTypeChanged();
    } else if (pChange->iType == TOOLBAR_SWITCH_CHANGED) {
        if (const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig())
            emit SignalEnablePlayWindowToolBarChanged(pConfig->IsPlayWindowToolBarEnabled());
    }
}

void CPublicSignalManager::UpdateToolbarConfig(const kestro::ConfigChange* pChange)
{
    if (!Instance() || pChange->iType != LAYOUT_CHANGED)
        return;
    const kestro::IToolbarConfig* pConfig = CPlayWindowContext::Instance().GetToolbarConfig();
    if (const ToolbarStruct* pToolbar = pConfig ? pConfig->GetToolbar() : nullptr)
        emit SignalCustomPlayWindowToolBarChanged(*pToolbar);
}

} // namespace KestroPlayWindow
