// The tasks of two-way audio. Each is queued with its controller, and dropped when that goes.

#include "playwindow/controller/LiveView/DeviceCfgController.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

namespace KestroPlayWindow {

namespace {

template <class Task>
void PostTo(CLiveViewController* pController, Task task)
{
    if (pController)
        QMetaObject::invokeMethod(pController, task, Qt::QueuedConnection);
}

} // namespace

void CDeviceCfgManager::PostVoiceTalkTask(CLiveViewController* pController, int iVoiceChannel)
{
    PostTo(pController, [=, this] { VoiceTalk(pController, iVoiceChannel); });
}

void CDeviceCfgManager::PostAnalogVoiceTalkTask(CLiveViewController* pController)
{
    PostTo(pController, [=] { pController->StartAnalogVoiceTalk(); });
}

void CDeviceCfgManager::PostIPVoiceTalkTask(CLiveViewController* pController, bool bDeviceTalk)
{
    PostTo(pController, [=, this] { IPVoiceTalk(pController, bDeviceTalk); });
}

void CDeviceCfgManager::VoiceTalk(CLiveViewController* pController, int iVoiceChannel)
{
    if (!pController)
        return;
    pController->SetVoiceChannel(iVoiceChannel);
    pController->StartVoiceTalk(true);
}

void CDeviceCfgManager::IPVoiceTalk(CLiveViewController* pController, bool bDeviceTalk)
{
    if (pController)
        pController->StartVoiceTalk(bDeviceTalk);
}

} // namespace KestroPlayWindow
