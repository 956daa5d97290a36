#pragma once
// Shows a queue of cameras in turn in one or more windows. Whoever owns it keeps the time.

#include "Livora/PreviewCamera.h"

namespace Livora {

class CPreviewStreamCycle
{
public:
    // One preview and one stream type for each window; false when there are not as many, or no camera at all.
    bool SetParams(const std::vector<HWND>& vecWindows,
                   const std::vector<CBasePreview::StreamType>& vecStreamTypes,
                   const std::vector<CPreviewICamera*>& vecPreviews,
                   const std::vector<kestro::ICamera*>& vecCameras, unsigned uCycleTime);
    bool SetStreamTypes(const std::vector<CBasePreview::StreamType>& vecStreamTypes);
    void Clear();

    bool StartCycle(); // the first NextCycle shows the first cameras
    void StopCycle();
    bool IsCycle() const { return m_bCycling; }
    bool NextCycle(); // after the last camera comes the first
    bool PrevCycle();

    void GetICameraQue(std::vector<kestro::ICamera*>& vecCameras) const { vecCameras = m_vecCameras; }
    bool IsInICameraQue(kestro::ICamera* pCamera) const;
    bool InsertCamera(kestro::ICamera* pCamera, unsigned uPosition);
    bool RemoveCamera(kestro::ICamera* pCamera);
    // Shows a camera until the next turn, whether it is in the queue or not.
    bool TemporaryPreview(kestro::ICamera* pCamera, HWND hWnd, CBasePreview::StreamType iStreamType);

    void SetCycleTime(unsigned uSeconds) { m_uCycleTime = uSeconds; }
    unsigned GetCycleTime() const { return m_uCycleTime; }

private:
    bool Step(int iDirection);
    bool Show(std::size_t uWindow, kestro::ICamera* pCamera, CBasePreview::StreamType iStreamType);

    std::vector<HWND> m_vecWindows;
    std::vector<CBasePreview::StreamType> m_vecStreamTypes;
    std::vector<CPreviewICamera*> m_vecPreviews;
    std::vector<kestro::ICamera*> m_vecCameras;
    unsigned m_uCycleTime = 10;
    int m_iFirst = -1; // place in the queue of the first window's camera, -1 before the first turn
    bool m_bCycling = false;
};

} // namespace Livora
