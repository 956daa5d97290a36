// Temperatures on the live picture: the window joins the parts, ThermometryView does the work.

#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/cell/ThermometryView.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"

#include <QtWidgets/QLabel>

void CLivePlayWindow::CreateThermometry()
{
    using Window = CLivePlayWindow;
    m_pThermometry = std::make_unique<KestroPlayWindow::ThermometryView>(
        this, m_pLiveViewWindow, *m_pLiveViewController, *m_pLiveViewMenuMgr, *m_pOnScreenPtzController);
    connect(m_pThermometry->StreamData(), &CThermometricData::SignalRealRect, this, &Window::OnRealRects);
    connect(m_pLiveViewController, &CLiveViewController::SignalCloseShow, this, &Window::OnCloseShow);
    connect(m_pOnScreenPtzController, &COnScreenPtzController::SignalManualTherData, this,
            &Window::OnManualTherData);
    ConnectManualThermometry();
}

void CLivePlayWindow::ConnectManualThermometry()
{
    using Manual = CLiveManualThermometryData;
    const Manual* pData = m_pThermometry->ManualData();
    connect(pData, &Manual::SignalManualThermometryRect, this, &CLivePlayWindow::OnManualThermometryRects,
            Qt::UniqueConnection);
    connect(pData, &Manual::SignalManualThermometryData, this, &CLivePlayWindow::OnManualThermometryData,
            Qt::UniqueConnection);
}

void CLivePlayWindow::SetManualThermometryData(CLiveManualThermometryData* pData)
{
    m_pThermometry->LendManualData(pData);
    ConnectManualThermometry();
}

CLiveManualThermometryData* CLivePlayWindow::GetManualThermometryData() const
{
    return m_pThermometry->ManualData();
}

void CLivePlayWindow::OnCloseShow()
{
    m_pThermometry->OnCloseShow();
}

void CLivePlayWindow::OnRealRects(const QMap<int, QPolygon>& vcPolygons)
{
    m_pThermometry->SetRegions(vcPolygons);
}

void CLivePlayWindow::OnManualTherData(float fStartX, float fStartY, float fEndX, float fEndY, int iType)
{
    m_pThermometry->AddRule(fStartX, fStartY, fEndX, fEndY, iType);
}

void CLivePlayWindow::OnManualThermometryRects(
    const QMap<int, CLiveManualThermometryData::LiveManualStruct>& mapLiveManual)
{
    m_pThermometry->SetManualRules(mapLiveManual);
}

void CLivePlayWindow::OnManualThermometryData(
    const vector<ARVEX_SDK_MANUAL_THERMOMETRY>& vcManualThermometryData)
{
    m_pThermometry->SetManualResults(vcManualThermometryData);
}

bool CLivePlayWindow::DeleteManualTherData(kestro::ICamera* pCamera,
                                           ARVEX_SDK_MANUAL_THERMOMETRY& struLiveManual)
{
    return pCamera && m_pThermometry->ManualData()->DisableRule(*pCamera, struLiveManual);
}
