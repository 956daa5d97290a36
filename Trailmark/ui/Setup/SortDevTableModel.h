#pragma once
// The watched devices in their order, with icons that move a row up or down.

#include "Trailmark/model/DevInfo.h"
#include "Trailmark/ui/Setup/NumberedTableModel.h"

namespace Trailmark {

class SortDevTableModel : public NumberedTableModel
{
    Q_OBJECT
public:
    static constexpr KestroGUIToolkit::CItemDataRole MoveUp = KestroGUIToolkit::RoleIcon1;
    static constexpr KestroGUIToolkit::CItemDataRole MoveDown = KestroGUIToolkit::RoleIcon2;

    explicit SortDevTableModel(QObject* pParent);

    void insertDevice(int iRow, const DevInfo& device);
    void setDevices(const std::vector<DevInfo>& vecDevices);
    std::vector<DevInfo> devices() const;

    // Gives the row's new place; a row at an end of the table stays there.
    int moveRow(int iRow, KestroGUIToolkit::CItemDataRole direction);
};

} // namespace Trailmark
