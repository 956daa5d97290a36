#include "CellViews.h"

#include "playwindow/ui/LiveView/LivePlayWindow.h"

using orbiscope::FisheyeStateInfo;

void CellViews::KeepFisheyeStatesOf(const CLivePlayWindow& cell)
{
    connect(&cell, &CLivePlayWindow::signalSetFisheyeInfo, this, [this](const FisheyeStateInfo& state) {
        m_mapFisheyeStates[{state.iWindowIndex, state.strCameraGuid}] = state;
    });
    connect(&cell, &CLivePlayWindow::signalGetFisheyeInfo, this, [this](FisheyeStateInfo& state) {
        const auto it = m_mapFisheyeStates.find({state.iWindowIndex, state.strCameraGuid});
        if (it != m_mapFisheyeStates.end())
            state = it->second;
    });
}

// The device's own flag says "zoomed" whenever it may zoom, so it cannot be asked.
void CellViews::SwitchZeroChannelZoom(const CLivePlayWindow& cell, const QPoint& pt)
{
    const QRect picture({}, cell.GetVideoRect().size());
    if (!picture.contains(pt))
        return;
    const std::string strCameraGuid = cell.GetPreviewCamera()->GetGuid();
    const bool bZoom = !m_setZoomed.contains(strCameraGuid);
    if (!cell.m_pLiveViewController->SetZeroChannelZoom(double(pt.x()) / picture.width(),
                                                        double(pt.y()) / picture.height(), bZoom))
        return;
    if (bZoom)
        m_setZoomed.insert(strCameraGuid);
    else
        m_setZoomed.erase(strCameraGuid);
}
