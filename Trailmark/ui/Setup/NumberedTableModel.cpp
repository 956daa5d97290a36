/*
 * Serves as the base of tables with a number, a text and an icon column. Subclasses supply the
 * headers and insert rows; the numbers are not stored but worked out when a view asks for them.
 */
#include "Trailmark/ui/Setup/NumberedTableModel.h"

namespace Trailmark {

NumberedTableModel::NumberedTableModel(const QStringList& listHeaders, QObject* pParent)
    : QStandardItemModel(pParent)
{
    setHorizontalHeaderLabels(listHeaders);
    for (int iColumn = 0; iColumn < columnCount(); ++iColumn)
        horizontalHeaderItem(iColumn)->setTextAlignment(Qt::AlignLeft | Qt::AlignVCenter);
}

QVariant NumberedTableModel::data(const QModelIndex& index, int iRole) const
{
    // Row 0 reads "1". As the number follows from the position, the rows below a deleted or
    // inserted one need no update.
    if (iRole == Qt::DisplayRole && index.column() == IndexColumn)
        return QString::number(index.row() + 1);
    return QStandardItemModel::data(index, iRole);
}

void NumberedTableModel::clearRows()
{
    // Removes the rows only; QStandardItemModel::clear would take the headers as well.
    removeRows(0, rowCount());
}

void NumberedTableModel::insertNumberedRow(int iRow, const QString& strText,
                                           const std::vector<Icon>& vecIcons)
{
    // The order has to match the Column values. The model owns the items once insertRow has taken
    // them.
    const QList<QStandardItem*> listItems{new QStandardItem, new QStandardItem(strText), new QStandardItem};
    for (QStandardItem* pItem : listItems)
        pItem->setEditable(false);
    for (const Icon& icon : vecIcons) {
        listItems[OperationColumn]->setData(QIcon(icon.szPath).pixmap(24, 24), icon.role);
        listItems[OperationColumn]->setData(QString(icon.szTip), icon.tipRole);
    }
    insertRow(iRow, listItems);
}

} // namespace Trailmark
