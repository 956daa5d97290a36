/*
 * Remembers the camera GUID for each registered panel and passes state changes to the panels
 * registered under the same GUID. The map holds plain pointers, so a panel must be removed before
 * it is destroyed.
 */
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"

#include "playwindow/ui/PTZ/PTZControlWnd.h"

bool CPTZWndCameraMap::AddPTZWnd(CPTZControlWnd* pPanel)
{
    const kestro::ICamera* pCamera = pPanel ? pPanel->GetPTZControl()->GetCamera() : nullptr;
    if (pCamera)
        m_mapPanels[pPanel] = pCamera->GetGuid();
    return pCamera != nullptr;
}

bool CPTZWndCameraMap::RemovePTZWnd(CPTZControlWnd* pPanel)
{
    m_mapPanels.remove(pPanel);
    return pPanel != nullptr;
}

void CPTZWndCameraMap::SyncPTZState(CPTZControlWnd* pSource, int iKind, int iValue)
{
    const kestro::ICamera* pCamera = pSource ? pSource->GetPTZControl()->GetCamera() : nullptr;
    if (!pCamera)
        return;
    // keys() returns a list of its own, so a notified panel may change the map without disturbing
    // this loop.
    for (CPTZControlWnd* pPanel : m_mapPanels.keys(pCamera->GetGuid()))
        pPanel->OnPTZStateNotify(iKind, iValue);
}

void CPTZWndCameraMap::TellOthers(const QWidget* pSource, const std::string& strCameraGuid, int iKind)
{
    for (CPTZControlWnd* pPanel : m_mapPanels.keys(strCameraGuid))
        if (pPanel != pSource)
            pPanel->OnPTZStateNotify(iKind, -1);
}
