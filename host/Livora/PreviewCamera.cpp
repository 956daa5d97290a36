/*
 * Keeps a borrowed camera pointer together with copies of its GUID and display name, and hands the
 * copies to the base class as the element to play.
 */
#include "Livora/PreviewCamera.h"

namespace Livora {

CPreviewICamera::CPreviewICamera() = default;

CPreviewICamera::~CPreviewICamera()
{
    // When this destructor ends, ElementGuid and ElementName are pure virtual again, so the stop
    // comes before.
    StopPreview();
}

void CPreviewICamera::SetParam(kestro::ICamera* pCamera)
{
    m_pCamera = pCamera;
    m_strCameraId = pCamera ? pCamera->GetGuid() : std::string();
    m_strCameraName = pCamera ? pCamera->GetDisplayName() : std::string();
}

kestro::ICamera* CPreviewICamera::GetPreviewCamera() const
{
    return m_pCamera;
}

std::string CPreviewICamera::GetCameraID() const
{
    return m_strCameraId;
}

bool CPreviewICamera::getCameraDeviceData(kestro::CameraDeviceData& device,
                                          kestro::CameraChannelData& channel) const
{
    if (!m_pCamera)
        return false;
    device = m_pCamera->GetDeviceData();
    channel = m_pCamera->GetChannelData();
    // An unnamed device counts as no data, though both outputs are already written.
    return !device.strDeviceName.empty();
}

std::string CPreviewICamera::ElementGuid() const
{
    return m_strCameraId;
}

std::string CPreviewICamera::ElementName() const
{
    return m_strCameraName;
}

} // namespace Livora
