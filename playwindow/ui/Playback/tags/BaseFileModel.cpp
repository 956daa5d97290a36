#include "playwindow/ui/Playback/tags/BaseFileModel.h"

#include <QtCore/QTimer>

#include <iterator>

using namespace KestroGUIToolkit;

namespace KestroPlayWindow {

namespace {

struct Column
{
    const char* szTitle;
    int iWidth;
};

// By key, from 1.
constexpr Column COLUMNS[] = {{"Index", 60},   {"Index", 60},      {"Camera", 160},  {"TagName", 160},
                              {"Time", 160},   {"StartTime", 160}, {"EndTime", 160}, {"Size", 80},
                              {"Status", 120}, {"Edit", 60},       {"Remove", 60},   {"Location", 60}};

} // namespace

CBaseFileModel::CBaseFileModel(QList<int> listColumnKeys, QObject* pParent) : CStandardItemModel(pParent)
{
    insertColumns(0, listColumnKeys.size());
    for (int iColumn = 0; iColumn < listColumnKeys.size(); ++iColumn) {
        const int iKey = listColumnKeys[iColumn];
        const auto Set = [&](int iRole, const QVariant& vValue) {
            setHeaderData(iColumn, Qt::Horizontal, vValue, iRole);
        };
        Set(RoleHeaderKey, iKey);
        Set(Qt::TextAlignmentRole, int(Qt::AlignLeft | Qt::AlignVCenter));
        if (iKey < 1 || iKey > std::ssize(COLUMNS))
            continue;
        Set(Qt::EditRole, tr(COLUMNS[iKey - 1].szTitle));
        Set(RoleHeaderWidth, COLUMNS[iKey - 1].iWidth);
        if (iKey == KeyCheckableIndex) {
            Set(Qt::CheckStateRole, int(Qt::Unchecked));
            Set(RoleHeaderCheckable, true);
        }
    }
    // One renumbering for all rows that come and go in one turn of the event loop.
    auto* pRenumbering = new QTimer(this);
    pRenumbering->setSingleShot(true);
    connect(pRenumbering, &QTimer::timeout, this, &CBaseFileModel::OnUpdateIndex);
    for (const auto signal : {&CBaseFileModel::rowsInserted, &CBaseFileModel::rowsRemoved})
        connect(this, signal, pRenumbering, qOverload<>(&QTimer::start));
}

int CBaseFileModel::KeyOf(int iColumn) const
{
    return headerData(iColumn, Qt::Horizontal, RoleHeaderKey).toInt();
}

int CBaseFileModel::GetColumnByKey(uint uKey) const
{
    for (int iColumn = 0; iColumn < columnCount(); ++iColumn)
        if (uint(KeyOf(iColumn)) == uKey)
            return iColumn;
    return -1;
}

void CBaseFileModel::SetIndexCheckable(bool bCheckable)
{
    const int iColumn = GetColumnByKey(KeyCheckableIndex);
    if (iColumn < 0)
        return;
    setHeaderData(iColumn, Qt::Horizontal, bCheckable, RoleHeaderCheckable);
    for (int iRow = 0; iRow < rowCount(); ++iRow)
        itemFromIndex(index(iRow, iColumn))->setCheckable(bCheckable);
}

QModelIndex CBaseFileModel::GetFirstCheckedIndex() const
{
    const int iColumn = GetColumnByKey(KeyCheckableIndex);
    for (int iRow = 0; iRow < rowCount(); ++iRow)
        if (index(iRow, iColumn).data(Qt::CheckStateRole).toBool())
            return index(iRow, iColumn);
    return {};
}

void CBaseFileModel::OnUpdateIndex()
{
    for (int iRow = 0; iRow < rowCount(); ++iRow) {
        setData(index(iRow, 0), QString::number(iRow + 1));
        setData(index(iRow, 0), iRow + 1, RoleRowNumber);
    }
}

} // namespace KestroPlayWindow
