#pragma once
// Preview of a camera.

#include "Livora/Preview.h"

namespace Livora {

class CPreviewICamera : public CBasePreview
{
public:
    CPreviewICamera();
    ~CPreviewICamera() override;

    // The camera must live until another one, or none, is set.
    void SetParam(kestro::ICamera* pCamera);
    kestro::ICamera* GetPreviewCamera() const;
    std::string GetCameraID() const; // stays known when the camera itself has gone
    bool getCameraDeviceData(kestro::CameraDeviceData& device, kestro::CameraChannelData& channel) const;

private:
    std::string ElementGuid() const override;
    std::string ElementName() const override;

    kestro::ICamera* m_pCamera = nullptr;
    std::string m_strCameraId;
    std::string m_strCameraName;
};

} // namespace Livora
