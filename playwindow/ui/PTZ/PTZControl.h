#pragma once
// Sends a PTZ panel's commands to the camera that the panel controls.

#include <Livora/PTZCtrlStream.h>

#include <QtCore/QObject>

namespace KestroPlayWindow {

class CPTZControl : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    static bool IsCameraValid(kestro::ICamera* pCamera);

    void SetCamera(kestro::ICamera* pCamera);
    // The camera under control, null when there is none.
    kestro::ICamera* GetCamera() const { return m_pCamera; }
    Livora::CPTZCtrlStream& GetStream() { return m_stream; }

private:
    kestro::ICamera* m_pCamera = nullptr;
    Livora::CPTZCtrlStream m_stream;
};

} // namespace KestroPlayWindow
