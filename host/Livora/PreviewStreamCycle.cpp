#include "Livora/PreviewStreamCycle.h"

#include "site/Errors.h"

#include <algorithm>

namespace Livora {

bool CPreviewStreamCycle::SetParams(const std::vector<HWND>& vecWindows,
                                    const std::vector<CBasePreview::StreamType>& vecStreamTypes,
                                    const std::vector<CPreviewICamera*>& vecPreviews,
                                    const std::vector<kestro::ICamera*>& vecCameras, unsigned uCycleTime)
{
    const bool usable =
        !vecWindows.empty() && vecPreviews.size() == vecWindows.size() && !vecStreamTypes.empty() &&
        std::any_of(vecCameras.begin(), vecCameras.end(), [](auto* camera) { return camera; });
    if (m_bCycling || !usable)
        return host::Fail(host::NothingPlays);
    m_vecWindows = vecWindows;
    m_vecStreamTypes = vecStreamTypes;
    m_vecPreviews = vecPreviews;
    m_vecCameras = vecCameras;
    std::erase(m_vecCameras, nullptr);
    m_uCycleTime = uCycleTime;
    m_iFirst = -1;
    return true;
}

bool CPreviewStreamCycle::SetStreamTypes(const std::vector<CBasePreview::StreamType>& vecStreamTypes)
{
    if (vecStreamTypes.empty())
        return false;
    m_vecStreamTypes = vecStreamTypes;
    for (std::size_t window = 0; m_bCycling && window < m_vecPreviews.size(); ++window)
        m_vecPreviews[window]->SetStreamType(m_vecStreamTypes[window % m_vecStreamTypes.size()], false);
    return true;
}

void CPreviewStreamCycle::Clear()
{
    StopCycle();
    *this = {};
}

bool CPreviewStreamCycle::StartCycle()
{
    m_bCycling = !m_vecCameras.empty();
    m_iFirst = -1;
    return m_bCycling;
}

void CPreviewStreamCycle::StopCycle()
{
    if (!std::exchange(m_bCycling, false))
        return;
    for (CPreviewICamera* preview : m_vecPreviews) {
        preview->StopPreview();
        preview->SetParam(nullptr);
    }
}

bool CPreviewStreamCycle::NextCycle()
{
    return Step(1);
}

bool CPreviewStreamCycle::PrevCycle()
{
    return Step(-1);
}

bool CPreviewStreamCycle::Step(int iDirection)
{
    const int count = static_cast<int>(m_vecCameras.size());
    const int windows = static_cast<int>(m_vecWindows.size());
    if (!m_bCycling || count == 0)
        return false;
    m_iFirst = m_iFirst < 0 ? 0 : ((m_iFirst + iDirection * windows) % count + count) % count;
    bool shown = false;
    for (int window = 0; window < std::min(windows, count); ++window) {
        const auto place = static_cast<std::size_t>(window);
        kestro::ICamera* const camera = m_vecCameras[static_cast<std::size_t>((m_iFirst + window) % count)];
        shown = Show(place, camera, m_vecStreamTypes[place % m_vecStreamTypes.size()]) || shown;
    }
    return shown;
}

bool CPreviewStreamCycle::Show(std::size_t uWindow, kestro::ICamera* pCamera,
                               CBasePreview::StreamType iStreamType)
{
    CPreviewICamera& preview = *m_vecPreviews[uWindow];
    if (preview.IsPreview() && preview.GetPreviewCamera() == pCamera)
        return true;
    preview.StopPreview();
    preview.SetParam(pCamera);
    return preview.StartPreview(m_vecWindows[uWindow], iStreamType, 1, false);
}

bool CPreviewStreamCycle::IsInICameraQue(kestro::ICamera* pCamera) const
{
    return pCamera && std::find(m_vecCameras.begin(), m_vecCameras.end(), pCamera) != m_vecCameras.end();
}

bool CPreviewStreamCycle::InsertCamera(kestro::ICamera* pCamera, unsigned uPosition)
{
    if (!pCamera)
        return false;
    const int position = static_cast<int>(std::min<std::size_t>(uPosition, m_vecCameras.size()));
    m_vecCameras.insert(m_vecCameras.begin() + position, pCamera);
    if (position <= m_iFirst)
        ++m_iFirst; // the windows go on from where they are
    return true;
}

bool CPreviewStreamCycle::RemoveCamera(kestro::ICamera* pCamera)
{
    const auto found = std::find(m_vecCameras.begin(), m_vecCameras.end(), pCamera);
    if (!pCamera || found == m_vecCameras.end())
        return false;
    if (found - m_vecCameras.begin() <= m_iFirst)
        --m_iFirst;
    m_vecCameras.erase(found);
    for (CPreviewICamera* preview : m_vecPreviews) {
        if (preview->GetPreviewCamera() == pCamera) {
            preview->StopPreview();
            preview->SetParam(nullptr);
        }
    }
    return true;
}

bool CPreviewStreamCycle::TemporaryPreview(kestro::ICamera* pCamera, HWND hWnd,
                                           CBasePreview::StreamType iStreamType)
{
    const auto window = std::find(m_vecWindows.begin(), m_vecWindows.end(), hWnd);
    return m_bCycling && pCamera && window != m_vecWindows.end() &&
           Show(static_cast<std::size_t>(window - m_vecWindows.begin()), pCamera, iStreamType);
}

} // namespace Livora
