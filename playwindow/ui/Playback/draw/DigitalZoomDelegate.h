#pragma once
// Zooms into a playback's picture by a dragged rectangle or by the wheel.

#include "playwindow/common/ZoomRegion.h"
#include "playwindow/ui/Playback/draw/MouseDrawDelegate.h"

#include <mutex>

class QWheelEvent;

namespace KestroPlayWindow {

class CDigitalZoomDelegate : public CMouseDrawDelegate
{
    Q_OBJECT
public:
    using CMouseDrawDelegate::CMouseDrawDelegate;

    int GetDrawType() const override { return DigitalZoom; }
    void ResetDraw() override;
    void DrawOnDC(long nPort, HDC hDC) override;

private:
    void Drag(const QPointF& ptPress, const QPointF& ptNow) override;
    void Release(const QPointF& ptPress, const QPointF& ptRelease) override;
    void Cancel() override;
    void Watch(const QEvent& event) override;

    void Wheel(const QWheelEvent& event);
    void ZoomTo(const ZoomRegion& region);
    void SetBand(std::vector<Avlume::SharpPoint> vecCorners);

    std::optional<ZoomRegion> m_region; // none: the whole picture
    std::mutex m_mutex;
    std::vector<Avlume::SharpPoint> m_vecBand; // two opposite corners, or none
};

} // namespace KestroPlayWindow
