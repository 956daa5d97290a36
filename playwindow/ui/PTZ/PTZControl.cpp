#include "playwindow/ui/PTZ/PTZControl.h"

namespace KestroPlayWindow {

bool CPTZControl::IsCameraValid(kestro::ICamera* pCamera)
{
    return pCamera && !pCamera->GetGuid().empty();
}

void CPTZControl::SetCamera(kestro::ICamera* pCamera)
{
    m_pCamera = IsCameraValid(pCamera) ? pCamera : nullptr;
    m_stream.SetStream(m_pCamera);
}

} // namespace KestroPlayWindow
