#pragma once
// The watched licence plates, with an icon that deletes a row.

#include "Trailmark/ui/Setup/NumberedTableModel.h"

#include <string>
#include <vector>

namespace Trailmark {

class PlateTableModel : public NumberedTableModel
{
    Q_OBJECT
public:
    static constexpr KestroGUIToolkit::CItemDataRole Delete = KestroGUIToolkit::RoleIcon1;
    static constexpr int maxPlates = 100;

    explicit PlateTableModel(QObject* pParent);

    void appendPlate(const QString& strPlate);
    void setPlates(const std::vector<std::string>& vecPlates); // as many as there is room for
    std::vector<std::string> plates() const;
    bool contains(const QString& strPlate) const; // however it was typed
    bool hasRoom() const { return rowCount() < maxPlates; }
};

} // namespace Trailmark
