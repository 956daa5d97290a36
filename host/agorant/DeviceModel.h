#pragma once
// The devices of the site as a list with tick boxes, in which a user chooses some of them.

#include "Viewdex/LogicModel.h"

#include <QtCore/QList>

namespace agorant {

// Roles Viewdex::RoleDeviceId and Viewdex::RoleDeviceName name the device of a row.
class CDeviceModel : public KestroGUIToolkit::CStandardItemModel
{
    Q_OBJECT

public:
    CDeviceModel(const Viewdex::VideoDeviceNodeParam& nodes, QObject* pParent);

    QList<QModelIndex> getCheckedDevices() const;                         // in the order of the rows
    void setCheckedDevices(const std::vector<std::string>& vecDeviceIds); // ticks these and no others

private:
    void AddDevice(const std::string& strGuid);

    const Viewdex::VideoDeviceNodeParam m_nodes;
};

} // namespace agorant
