#include "hubcore/GroupManager.h"

#include "site/Elements.h"
#include "site/Site.h"

namespace hubcore {

std::shared_ptr<kestro::IElement> CGroupManagerDeletage::GetElement(const std::string& strAreaId,
                                                                    const std::string& strId) const
{
    const auto camera = host::Site::Instance().FindCamera(strId);
    return camera && camera->GetCameraInfo().strAreaId == strAreaId ? camera : nullptr;
}

std::shared_ptr<kestro::IElement> CGroupManagerDeletage::GetElementByGuid(const std::string& strGuid) const
{
    return host::Elements::Instance().Find(strGuid);
}

std::string CGroupManagerDeletage::GetGroupName(const std::string& strAreaId) const
{
    for (const host::Area& area : host::Site::Instance().Areas())
        if (area.strId == strAreaId)
            return area.strName;
    return {};
}

} // namespace hubcore
