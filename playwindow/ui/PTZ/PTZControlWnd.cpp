#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include <ArvexSDK/ArvexSDK.h>

#include <iterator>

namespace {

constexpr int MIDDLE_SPEED = 4;

// The device's command of each motion, by PtzControlType; 0: none.
constexpr unsigned COMMANDS[] = {0, 13, 14, 11, 12, 15, 16, 0, 0, 29, 21, 26, 24, 28, 22, 27, 23, 25};

} // namespace

CPTZControlWnd::CPTZControlWnd(QWidget* pParent, bool /*bReserved*/, bool /*bFishEye*/,
                               bool /*bUseAbilityCache*/)
    : QFrame(pParent), m_pPTZControl(new KestroPlayWindow::CPTZControl)
{
}

bool CPTZControlWnd::SetCamera(kestro::ICamera* pCamera, const std::string& /*strNubraSession*/)
{
    m_pPTZControl->SetCamera(pCamera);
    return m_pPTZControl->GetCamera() != nullptr;
}

bool CPTZControlWnd::PtzControl(PtzControlType enCommand, bool bStop, int /*iNumber*/, int iSpeed,
                                bool /*bNeedJudge3DPTZAbility*/, const std::string& /*strNubraSession*/)
{
    const unsigned uCommand = size_t(enCommand) < std::size(COMMANDS) ? COMMANDS[enCommand] : 0;
    return uCommand != 0 &&
           m_pPTZControl->GetStream().Control(uCommand, bStop, iSpeed < 1 ? MIDDLE_SPEED : iSpeed);
}

void CPTZControlWnd::SelZoomIn(int iXStart, int iYStart, int iXEnd, int iYEnd)
{
    ARVEX_DVR_POINT_FRAME frame{iXStart, iYStart, iXEnd, iYEnd, 0};
    m_pPTZControl->GetStream().SelZoomIn(&frame);
}

void CPTZControlWnd::ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType)
{
    m_pPTZControl->GetStream().ManualTrack(fStartX, fStartY, fEndX, fEndY, iType);
}

void CPTZControlWnd::RegionalExposure(int iXStart, int iYStart, int iXEnd, int iYEnd)
{
    m_pPTZControl->GetStream().RegionalExposure(iXStart, iYStart, iXEnd, iYEnd);
}

void CPTZControlWnd::RegionalFocus(int iXStart, int iYStart, int iXEnd, int iYEnd)
{
    m_pPTZControl->GetStream().RegionalFocus(iXStart, iYStart, iXEnd, iYEnd);
}

int CPTZControlWnd::GetLinkageStatus()
{
    return m_pPTZControl->GetStream().GetLinkageStatus();
}

void CPTZControlWnd::SetLinkageStatus(bool bOn)
{
    m_pPTZControl->GetStream().SetLinkageStatus(bOn);
}
