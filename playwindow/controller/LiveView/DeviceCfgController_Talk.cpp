// The tasks of two-way audio. Each does nothing once its controller has gone.

#include "playwindow/controller/LiveView/DeviceCfgController.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <Fundra/Task.h>

namespace KestroPlayWindow {

namespace {

class CVoiceTalkTask : public Fundra::CTask
{
public:
    CVoiceTalkTask(CLiveViewController* pController, int iVoiceChannel)
        : m_pController(pController), m_iVoiceChannel(iVoiceChannel)
    {
    }
    void Run() override { CDeviceCfgManager::Instance().VoiceTalk(m_pController, m_iVoiceChannel); }

private:
    const QPointer<CLiveViewController> m_pController;
    const int m_iVoiceChannel;
};

class CAnalogVoiceTalkTask : public Fundra::CTask
{
public:
    explicit CAnalogVoiceTalkTask(CLiveViewController* pController) : m_pController(pController) {}
    void Run() override
    {
        if (m_pController)
            m_pController->StartAnalogVoiceTalk();
    }

private:
    const QPointer<CLiveViewController> m_pController;
};

class CIPVoiceTalkTask : public Fundra::CTask
{
public:
    CIPVoiceTalkTask(CLiveViewController* pController, bool bDeviceTalk)
        : m_pController(pController), m_bDeviceTalk(bDeviceTalk)
    {
    }
    void Run() override { CDeviceCfgManager::Instance().IPVoiceTalk(m_pController, m_bDeviceTalk); }

private:
    const QPointer<CLiveViewController> m_pController;
    const bool m_bDeviceTalk;
};

} // namespace

void CDeviceCfgManager::PostVoiceTalkTask(CLiveViewController* pController, int iVoiceChannel)
{
    PostToGuiThread(std::make_shared<CVoiceTalkTask>(pController, iVoiceChannel));
}

void CDeviceCfgManager::PostAnalogVoiceTalkTask(CLiveViewController* pController)
{
    PostToGuiThread(std::make_shared<CAnalogVoiceTalkTask>(pController));
}

void CDeviceCfgManager::PostIPVoiceTalkTask(CLiveViewController* pController, bool bDeviceTalk)
{
    PostToGuiThread(std::make_shared<CIPVoiceTalkTask>(pController, bDeviceTalk));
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
