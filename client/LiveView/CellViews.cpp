/*
 * Keeps each cell's fisheye layouts, which the cells hand over and ask back by signals, and turns
 * a point in the picture into fractions of its size.
 */
#include "CellViews.h"

#include "playwindow/ui/LiveView/LivePlayWindow.h"

using orbiscope::FisheyeStateInfo;

void CellViews::KeepFisheyeStatesOf(const CLivePlayWindow& cell)
{
    connect(&cell, &CLivePlayWindow::signalSetFisheyeInfo, this, [this](const FisheyeStateInfo& state) {
        m_mapFisheyeStates[{state.iWindowIndex, state.strCameraGuid}] = state;
    });
    // The state is filled in place through the reference; without a stored layout for this window
    // and camera it stays as it came.
    connect(&cell, &CLivePlayWindow::signalGetFisheyeInfo, this, [this](FisheyeStateInfo& state) {
        const auto it = m_mapFisheyeStates.find({state.iWindowIndex, state.strCameraGuid});
        if (it != m_mapFisheyeStates.end())
            state = it->second;
    });
}

void CellViews::SwitchZeroChannelZoom(const CLivePlayWindow& cell, const QPoint& pt)
{
    const QRect picture({}, cell.GetVideoRect().size());
    if (picture.contains(pt))
        cell.m_pLiveViewController->SwitchZeroChannelZoom(double(pt.x()) / picture.width(),
                                                          double(pt.y()) / picture.height());
}
