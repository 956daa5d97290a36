/*
 * Builds the rows of the pattern and patrol lists and keeps their icons, tips, colours and flags
 * in step with what runs. A reset makes the rows anew; the setters then change their state. The
 * pattern model remembers one called and one recording row and redraws rows through ShowRow. The
 * patrol model remembers only the called row and keeps the rest in the icon cell's roles, from
 * which UpdatePatrolCallState works out what to show.
 */
#include "playwindow/ui/PTZ/Private/PTZTableModels.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtGui/QPixmapCache>

#include <algorithm>

namespace KestroPlayWindow {

using namespace KestroGUIToolkit;

namespace {

const QColor CALLING_COLOR(245, 37, 44);

void SetHeaders(QStandardItemModel& model, const QStringList& listTexts)
{
    model.setColumnCount(ColumnCount);
    model.setHorizontalHeaderLabels(listTexts);
    for (int iColumn = 0; iColumn < ColumnCount; ++iColumn)
        model.setHeaderData(iColumn, Qt::Horizontal,
                            int(iColumn == IndexColumn ? Qt::AlignCenter : Qt::AlignLeft | Qt::AlignVCenter),
                            Qt::TextAlignmentRole);
}

// Gives the cell for the icons.
CStandardItem* AppendRow(QStandardItemModel& model, unsigned uNumber, const QString& strName)
{
    QList<QStandardItem*> listItems{new CStandardItem(NumberText(int(uNumber))), new CStandardItem(strName),
                                    new CStandardItem};
    for (QStandardItem* pItem : listItems)
        pItem->setEditable(false);
    // The model owns the cells from here on; the returned pointer is valid until the row is
    // removed.
    model.appendRow(listItems);
    return static_cast<CStandardItem*>(listItems.back());
}

void SetIcon(QStandardItem& item, CItemDataRole enumIcon, const QPixmap& pixmap, const QString& strTip)
{
    item.setData(pixmap, enumIcon);
    // The tip roles must run parallel to the icon roles: for RoleIcon3 the sum has to be the third
    // tip's role.
    item.setData(strTip, enumIcon + (RoleIconTip1 - RoleIcon1));
}

void SetTextColor(QStandardItemModel& model, int iRow, const QColor& color)
{
    for (const int iColumn : {IndexColumn, NameColumn})
        model.setData(model.index(iRow, iColumn), color, Qt::ForegroundRole);
}

} // namespace

QString NumberText(int iNumber)
{
    // The width is a minimum, filled with zeros: 7 gives 07, 12 stays 12 and 123 stays 123.
    return QStringLiteral("%1").arg(iNumber, 2, 10, QLatin1Char('0'));
}

QPixmap RowIcon(const char* szFile)
{
    const QString strPath = QStringLiteral(":/Kestro/Menu/Images/Public/Menu/") + szFile;
    QPixmap pixmap;
    // QPixmapCache may drop entries when it is full, so a miss can come at any time and draws the
    // icon anew.
    if (!QPixmapCache::find(strPath, &pixmap)) {
        pixmap = QIcon(strPath).pixmap(24, 24);
        QPixmapCache::insert(strPath, pixmap);
    }
    return pixmap;
}

QColor RowColor(bool bOnline)
{
    const CColorManager* pColors = CUiSingleton<CColorManager>::Instance();
    return bOnline ? pColors->getModelOnlineColor(getSkinType())
                   : pColors->getModelOfflineColor(getSkinType());
}

// --- patterns ---

CPatternTableModel::CPatternTableModel(QObject* pParent) : CStandardItemModel(pParent)
{
    SetHeaders(*this, {tr("Index"), tr("Name"), tr("Operation")});
}

void CPatternTableModel::ResetPatterns(const Traitbook::Pattern& capability)
{
    // Both marks go before rows are added, because AddPatternRow calls ShowRow: a mark left at 2
    // would show the new third row as running.
    m_iCallingRow = -1;
    m_iRecordingRow = -1;
    removeRows(0, rowCount());
    if (!capability.bSupport)
        return;
    for (unsigned uNumber = capability.uMinPatternNo; uNumber <= capability.uMaxPatternNo; ++uNumber)
        AddPatternRow(uNumber);
}

void CPatternTableModel::AddPatternRow(unsigned uNumber)
{
    // The number is kept in the cell because it differs from the row: with uMinPatternNo 1,
    // pattern 1 is in row 0. FindPattern searches by it.
    AppendRow(*this, uNumber, tr("Pattern") + QString::number(uNumber))->setData(uNumber, RolePatternNumber);
    ShowRow(rowCount() - 1);
}

void CPatternTableModel::ShowRow(int iRow)
{
    QStandardItem& item = *this->item(iRow, OperationColumn);
    const bool bCalling = iRow == m_iCallingRow;
    const bool bRecording = iRow == m_iRecordingRow;
    item.setData(bCalling, RoleCalling);
    item.setData(bRecording, RoleRecording);
    // While a row records, its call and clear icons are the _dis images, whether or not it is also
    // called; their tips stay the same.
    if (bCalling)
        SetIcon(item, RoleIcon3, RowIcon(bRecording ? "Stop_dis.svg" : "Stop_nor.svg"),
                tr("StopCallingPattern"));
    else
        SetIcon(item, RoleIcon3, RowIcon(bRecording ? "Preview_dis.svg" : "Preview.svg"), tr("CallPattern"));
    SetIcon(item, RoleIcon2, RowIcon(bRecording ? "RecordStop_nor.svg" : "Record_nor.svg"),
            bRecording ? tr("StopRecordingPattern") : tr("StartRecordingPattern"));
    SetIcon(item, RoleIcon1, RowIcon(bRecording ? "Clear_dis.svg" : "Clear.svg"), tr("ClearPattern"));
    SetTextColor(*this, iRow, bCalling ? CALLING_COLOR : RowColor(true));
}

void CPatternTableModel::SetPatternCalling(const QModelIndex& miIndex, bool bCalling)
{
    // An invalid index has row -1, which means none, as does bCalling false. All rows are redrawn
    // so that the one called before loses its marks.
    m_iCallingRow = bCalling ? miIndex.row() : -1;
    for (int iRow = 0; iRow < rowCount(); ++iRow)
        ShowRow(iRow);
}

void CPatternTableModel::SetPatternRecording(const QModelIndex& miIndex, bool bRecording)
{
    m_iRecordingRow = bRecording ? miIndex.row() : -1;
    for (int iRow = 0; iRow < rowCount(); ++iRow)
        ShowRow(iRow);
}

QModelIndex CPatternTableModel::FindPattern(int iNumber) const
{
    for (int iRow = 0; iRow < rowCount(); ++iRow) {
        const QModelIndex miIndex = index(iRow, OperationColumn);
        if (miIndex.data(RolePatternNumber).toInt() == iNumber)
            return miIndex;
    }
    return {};
}

// --- patrols ---

CPatrolTableModel::CPatrolTableModel(QObject* pParent) : CStandardItemModel(pParent)
{
    SetHeaders(*this, {tr("Index"), tr("Name"), tr("Operation")});
}

void CPatrolTableModel::ResetPatrols(unsigned uCount)
{
    m_iCallingRow = -1;
    removeRows(0, rowCount());
    // Patrol 1 is in row 0, an offset on which SetPatrolsConfigured relies.
    for (unsigned uNumber = 1; uNumber <= uCount; ++uNumber)
        AddPatrolRow(uNumber);
}

void CPatrolTableModel::AddPatrolRow(unsigned uNumber)
{
    QStandardItem& item = *AppendRow(*this, uNumber, tr("Patrol") + QString::number(uNumber));
    SetIcon(item, RoleIcon3, RowIcon("Preview.svg"), tr("CallPatrol"));
    SetIcon(item, RoleIcon2, RowIcon("config.svg"), tr("EditPatrolNo"));
    SetIcon(item, RoleIcon1, RowIcon("Clear.svg"), tr("Delete"));
    // For patrols RoleRecording means configured. A new row is disabled but has all its icons, the
    // state until SetPatrolConfigured is told what the device has.
    item.setData(false, RoleCalling);
    item.setData(false, RoleRecording);
    for (int iColumn = 0; iColumn < ColumnCount; ++iColumn)
        static_cast<CStandardItem*>(this->item(rowCount() - 1, iColumn))->SetEnabled(false);
}

void CPatrolTableModel::SetPatrolsConfigured(const std::vector<CruisePathStruct>& vecPatrols, unsigned uCount)
{
    // If uCount exceeds the rows, index gives an invalid index, which SetPatrolConfigured ignores.
    for (int iRow = 0; iRow < int(uCount); ++iRow) {
        const bool bConfigured =
            std::any_of(vecPatrols.begin(), vecPatrols.end(), [=](const CruisePathStruct& path) {
                return path.iPathNo == iRow + 1 && !path.vecPoints.empty();
            });
        SetPatrolConfigured(index(iRow, IndexColumn), bConfigured);
    }
}

void CPatrolTableModel::SetPatrolConfigured(const QModelIndex& miIndex, bool bConfigured)
{
    QStandardItem* pItem = miIndex.isValid() ? item(miIndex.row(), OperationColumn) : nullptr;
    if (!pItem)
        return;
    for (const int iColumn : {IndexColumn, NameColumn})
        static_cast<CStandardItem*>(item(miIndex.row(), iColumn))->SetEnabled(bConfigured);
    pItem->setData(bConfigured, RoleRecording);
    // The missing clear icon is itself a state: with RoleRecording false it marks a patrol known
    // to be empty. UpdatePatrolCallState reads both, so it has to come after them.
    pItem->setData(bConfigured ? RowIcon("Clear.svg") : QPixmap(), RoleIcon1);
    UpdatePatrolCallState(miIndex, miIndex.row() == m_iCallingRow);
}

void CPatrolTableModel::SetPatrolCalling(const QModelIndex& miIndex, bool bCalling)
{
    m_iCallingRow = bCalling ? miIndex.row() : -1;
    for (int iRow = 0; iRow < rowCount(); ++iRow)
        UpdatePatrolCallState(index(iRow, OperationColumn), iRow == m_iCallingRow);
}

void CPatrolTableModel::UpdatePatrolCallState(const QModelIndex& miIndex, bool bCalling)
{
    if (!miIndex.isValid())
        return;
    QStandardItem& item = *this->item(miIndex.row(), OperationColumn);
    const bool bConfigured = item.data(RoleRecording).toBool();
    // A fresh row is unconfigured too but still has its clear icon, so it keeps the call icon;
    // once SetPatrolConfigured has said false, that icon goes. A patrol that runs shows the pause
    // icon even then.
    const bool bKnownEmpty = !bConfigured && item.data(RoleIcon1).value<QPixmap>().isNull();
    item.setData(bCalling, RoleCalling);
    if (bKnownEmpty && !bCalling)
        item.setData(QPixmap(), RoleIcon3);
    else
        SetIcon(item, RoleIcon3, RowIcon(bCalling ? "Pause_nor.svg" : "Preview.svg"),
                bCalling ? tr("StopCallingPatrol") : tr("CallPatrol"));
    SetTextColor(*this, miIndex.row(), bCalling ? CALLING_COLOR : RowColor(bConfigured));
}

} // namespace KestroPlayWindow
