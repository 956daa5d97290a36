#pragma once
// The panoramic view of a Skyglass camera while its recordings play. Where it looks is left with the camera,
// for the next playback.

#include "playwindow/common/SkyglassMotion.h"

#include <QtCore/QPoint>

class QWidget;

namespace KestroPlayWindow {

class CBaseCameraPlaybackController;
class CSkyglassController;

class CPlaybackPanorama
{
public:
    explicit CPlaybackPanorama(QWidget* pDisplay);

    // Both tell the user of a failure; without a playing Skyglass camera they do nothing.
    bool Switch(CBaseCameraPlaybackController* pController, int iCommand, Avlume::SkyglassSwitchParam block);
    void Move(CBaseCameraPlaybackController* pController, const SkyglassTransformParam* pMove);

    bool IsOpen() const { return m_bOpen; }
    void SetOpen(bool bOpen);

    void BeginDrag(const QPoint& pt);
    std::optional<SkyglassMotion::Move> DragTo(const QPoint& pt); // nothing outside a drag

private:
    void ShowFailed(const CBaseCameraPlaybackController& controller, const char* szKey) const;

    QWidget* const m_pDisplay;
    CSkyglassController* const m_pSkyglass;
    bool m_bOpen = false;
    std::optional<QPoint> m_ptDrag;
};

} // namespace KestroPlayWindow
