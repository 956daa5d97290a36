#pragma once
// Finds the elements of the site. There may be several; they all see the same site.

#include "kestro/Elements.h"

namespace hubcore {

class CGroupManagerDeletage : public kestro::IGroupManager
{
public:
    std::shared_ptr<kestro::IElement> GetElement(const std::string& strAreaId,
                                                 const std::string& strId) const override;
    std::shared_ptr<kestro::IElement> GetElementByGuid(const std::string& strGuid) const override;
    std::string GetGroupName(const std::string& strAreaId) const override;
};

} // namespace hubcore
