#pragma once
// Through this the cell windows find the camera of an id.

#include "playwindow/LiveViewPlugins.h"

namespace Trailmark {

class CameraModel;

class CLiveViewPlugin : public CLiveViewControllerPlugin
{
public:
    explicit CLiveViewPlugin(CameraModel* pCameraModel) : m_pCameraModel(pCameraModel) {}

    kestro::IElement* FindElement(const std::string& strElementId) override;

private:
    CameraModel* const m_pCameraModel; // the resource manager's
};

} // namespace Trailmark
