/*
 * Holds the watched plates as table rows, with no second list beside them: plates() reads them
 * back from the text column, and contains() searches that result. Callers of appendPlate check
 * hasRoom themselves, as setPlates does.
 */
#include "Trailmark/ui/Setup/PlateTableModel.h"

#include <mindware/Plates.h>

#include <algorithm>

namespace Trailmark {

// In this context "DeviceName" reads "Licence plate".
PlateTableModel::PlateTableModel(QObject* pParent)
    : NumberedTableModel({tr("Index"), tr("DeviceName"), tr("Operation")}, pParent)
{
}

void PlateTableModel::appendPlate(const QString& strPlate)
{
    insertNumberedRow(
        rowCount(), strPlate,
        {{Delete, ":/icon/Images/public/Icon/Delete.svg", KestroGUIToolkit::RoleIconTip1, "Delete"}});
}

void PlateTableModel::setPlates(const std::vector<std::string>& vecPlates)
{
    clearRows();
    // Room is tested before each row, so of 120 plates the first 100 are listed and the rest
    // dropped.
    for (const std::string& strPlate : vecPlates)
        if (hasRoom())
            appendPlate(QString::fromStdString(strPlate));
}

std::vector<std::string> PlateTableModel::plates() const
{
    std::vector<std::string> vecPlates;
    for (int iRow = 0; iRow < rowCount(); ++iRow)
        vecPlates.push_back(item(iRow, TextColumn)->text().toStdString());
    return vecPlates;
}

bool PlateTableModel::contains(const QString& strPlate) const
{
    // IsSamePlate decides instead of plain equality, so a plate can match in another spelling.
    return std::ranges::any_of(plates(), [typed = strPlate.toStdString()](const std::string& strListed) {
        return mindware::IsSamePlate(strListed, typed);
    });
}

} // namespace Trailmark
