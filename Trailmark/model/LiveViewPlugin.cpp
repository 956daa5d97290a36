/*
 * Looks an id up in the camera model and passes the element on only if it is a camera; otherwise
 * the answer is null.
 */
#include "Trailmark/model/LiveViewPlugin.h"

#include "Trailmark/model/CameraModel.h"

namespace Trailmark {

kestro::IElement* CLiveViewPlugin::FindElement(const std::string& strElementId)
{
    if (strElementId.empty() || !m_pCameraModel)
        return nullptr;
    kestro::IElement* const pElement = m_pCameraModel->FindElementByElementID(strElementId);
    return pElement && pElement->GetElementType() == kestro::ELEMENT_CAMERA ? pElement : nullptr;
}

} // namespace Trailmark
