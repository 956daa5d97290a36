#pragma once
// A play window's way to the panoramic view of a Skyglass camera, which lies in its player. Each window has
// one of its own.

#include <Avlume/Skyglass.h>
#include <KestroGUIToolkit/Singletons.h>
#include <kestro/kestro.h>

#include <QtCore/QObject>

namespace Replora {
struct PlaybackCameraInfo;
}

namespace KestroPlayWindow {

class CSkyglassController : public QObject, public KestroGUIToolkit::CObjectSingleton<CSkyglassController>
{
    Q_OBJECT
public:
    explicit CSkyglassController(QObject* pParent = nullptr) : QObject(pParent) {}

    bool SkyglassRotate(int iPort, const SkyglassTransformParam* pMove);
    bool SkyglassSetParam(int iPort, int iCommand, void* pParam);

    // Also adds the movement to the view parameter and leaves that with the camera, for its next playback.
    bool RotateAndRecord(kestro::ICamera::SkyglassPlayBackStruct& struView, int iPort,
                         const Replora::PlaybackCameraInfo& struCamera, const SkyglassTransformParam* pMove,
                         bool bRotateOnly);

private:
    Avlume::CSkyglassCtrl m_linkage;
};

} // namespace KestroPlayWindow
