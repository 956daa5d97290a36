#include "playwindow/ui/PTZ/BasicPTZWnd.h"

namespace KestroPlayWindow {

CBasicPTZWnd::CBasicPTZWnd(QWidget* pParent)
    : CFrame(pParent), m_pPTZControl(new CPTZControl(pParent, false, this))
{
    const CPTZControl* pControl = m_pPTZControl.data();
    connect(pControl, &CPTZControl::signalSetDevicePatrolFinish, this, &CBasicPTZWnd::onSetCruiseFinish);
    connect(pControl, &CPTZControl::signalGetDevicePatrolFinish, this, &CBasicPTZWnd::onGetCruiseFinish);
    connect(pControl, &CPTZControl::signalGetDevicePatrolByNoFinish, this,
            &CBasicPTZWnd::onGetCruiseByNoFinish);
    connect(pControl, &CPTZControl::signalGetDevicePresetFinish, this, &CBasicPTZWnd::onGetPresetFinish);
    connect(pControl, &CPTZControl::signalDelDevicePatrolByNoFinish, this,
            &CBasicPTZWnd::onDelCruiseByNoFinish);
    connect(pControl, &CPTZControl::signalGetAllDevicePresetFinish, this,
            &CBasicPTZWnd::onGetAllDevicePresetFinish);
    connect(pControl, &CPTZControl::signalGetAllFishEyePresetFinish, this,
            &CBasicPTZWnd::onGetAllFishEyePresetFinish);
}

} // namespace KestroPlayWindow
