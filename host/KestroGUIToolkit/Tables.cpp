/*
 * Draws tables whose cells can carry up to three clickable icons or act as one button, and reports
 * clicks on them. The delegate decides where icons lie and which role a point hits; painting, tool
 * tips and the view's mouse handling all rely on that. The view remembers what was pressed and
 * signals only if the release hits the same thing. Cell editors may be combo boxes filled from the
 * model. The table widget on top owns a model and addresses it by row and column.
 */
#include "KestroGUIToolkit/Tables.h"

#include "KestroGUIToolkit/Tools.h"

#include <QtCore/QCoreApplication>
#include <QtGui/QHelpEvent>
#include <QtGui/QPainter>
#include <QtWidgets/QApplication>
#include <QtWidgets/QComboBox>
#include <QtWidgets/QHeaderView>
#include <QtWidgets/QToolTip>

#include <algorithm>

namespace KestroGUIToolkit {

namespace {

constexpr int IconCount = 3;
constexpr int IconSize = 24;
constexpr int IconStep = 26;
constexpr int RowHeight = 32;

struct IconRoles
{
    CItemDataRole enumIcon;
    CItemDataRole enumTip;
};
// The index is the icon's number, which also sets its place in the cell.
constexpr IconRoles IconRoleTable[IconCount] = {
    {RoleIcon1, RoleIconTip1}, {RoleIcon2, RoleIconTip2}, {RoleIcon3, RoleIconTip3}};

QPixmap IconOf(const QModelIndex& index, int iIcon)
{
    // A cell without this role gives a null pixmap, which counts as no icon.
    return index.data(IconRoleTable[iIcon].enumIcon).value<QPixmap>();
}

bool IsCellButton(const QModelIndex& index)
{
    // The mere presence of a value counts, even if it is false.
    return index.data(RoleCellButton).isValid();
}

} // namespace

CTableDelegate::CTableDelegate(QObject* pParent) : QStyledItemDelegate(pParent) {}

QRect CTableDelegate::IconRect(const QRect& rcCell, int iIcon) const
{
    // In a cell at left 100, top 0 and 32 high, icon 1 lies at 130, 4.
    return {rcCell.left() + 4 + iIcon * IconStep, rcCell.top() + (rcCell.height() - IconSize) / 2, IconSize,
            IconSize};
}

QRect CRightToLeftPixmapDelegate::IconRect(const QRect& rcCell, int iIcon) const
{
    // Icon 0 takes place 2 and icon 2 takes place 0, still measured from the cell's left edge.
    return CTableDelegate::IconRect(rcCell, IconCount - 1 - iIcon);
}

CItemDataRole CTableDelegate::RoleAt(const QRect& rcCell, const QModelIndex& index, const QPoint& ptPos) const
{
    // The button covers the whole cell, so icons in it are not looked for.
    if (IsCellButton(index))
        return RoleCellButton;
    // The places are 24 wide and 26 apart, so a point hits one at most; an empty place counts as
    // no hit.
    for (int iIcon = 0; iIcon < IconCount; ++iIcon)
        if (IconRect(rcCell, iIcon).contains(ptPos) && !IconOf(index, iIcon).isNull())
            return IconRoleTable[iIcon].enumIcon;
    return RoleNone;
}

void CTableDelegate::paint(QPainter* pPainter, const QStyleOptionViewItem& option,
                           const QModelIndex& index) const
{
    // Only this copy turns faint. The icons below go by the original option and keep their
    // colours.
    QStyleOptionViewItem cell = option;
    if (index.data(RoleFaint).toBool())
        cell.state &= ~QStyle::State_Enabled;
    // The base paints background and text first, so that the icons lie on top.
    QStyledItemDelegate::paint(pPainter, cell, index);

    const auto* pView = qobject_cast<const QAbstractItemView*>(option.widget);
    // The mouse is asked for at paint time, so the highlight is right only if the view repaints as
    // it moves.
    const QPoint ptMouse =
        pView && pView->underMouse() ? pView->viewport()->mapFromGlobal(QCursor::pos()) : QPoint(-1, -1);
    for (int iIcon = 0; iIcon < IconCount; ++iIcon) {
        QPixmap pixmap = IconOf(index, iIcon);
        if (pixmap.isNull())
            continue;
        if (!(option.state & QStyle::State_Enabled))
            pixmap = QApplication::style()->generatedIconPixmap(QIcon::Disabled, pixmap, &option);
        const QRect rcIcon = IconRect(option.rect, iIcon);
        if (rcIcon.contains(ptMouse)) {
            pPainter->save();
            pPainter->setRenderHint(QPainter::Antialiasing);
            pPainter->setPen(Qt::NoPen);
            pPainter->setBrush(QColor(255, 255, 255, 28));
            pPainter->drawRoundedRect(rcIcon, 4, 4);
            pPainter->restore();
        }
        QApplication::style()->drawItemPixmap(pPainter, rcIcon, Qt::AlignCenter, pixmap);
    }
}

QSize CTableDelegate::sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const
{
    // Only the height has a minimum: a row that needs 20 pixels gets 32.
    return QStyledItemDelegate::sizeHint(option, index).expandedTo({0, RowHeight});
}

bool CTableDelegate::helpEvent(QHelpEvent* pEvent, QAbstractItemView* pView,
                               const QStyleOptionViewItem& option, const QModelIndex& index)
{
    if (pEvent->type() == QEvent::ToolTip && index.isValid()) {
        // No hit and a cell button match no entry of the table, and end at the base's own tip.
        const CItemDataRole enumRole = RoleAt(option.rect, index, pEvent->pos());
        for (const IconRoles& roles : IconRoleTable) {
            if (roles.enumIcon == enumRole) {
                // Models store some tips untranslated.
                const QByteArray abyTip = index.data(roles.enumTip).toString().toUtf8();
                const QString strTip = QCoreApplication::translate("CTableView", abyTip);
                QToolTip::showText(pEvent->globalPos(), PlainToolTip(strTip), pView);
                return true;
            }
        }
    }
    return QStyledItemDelegate::helpEvent(pEvent, pView, option, index);
}

QWidget* CTableDelegate::createEditor(QWidget* pParent, const QStyleOptionViewItem& option,
                                      const QModelIndex& index) const
{
    const QVariant vOptions = index.data(RoleEditorOptions);
    if (!vOptions.isValid())
        return QStyledItemDelegate::createEditor(pParent, option, index);
    auto* pCombo = new QComboBox(pParent);
    // Options as pairs hold their text under key 0 and carry a number; plain strings have none, so
    // for them only the text is written back.
    if (vOptions.canConvert<QList<CMultiPairData>>())
        for (const CMultiPairData& entry : vOptions.value<QList<CMultiPairData>>())
            pCombo->addItem(entry.GetPairData(0).toString(), entry.GetPairData(RoleOptionNumber));
    else
        pCombo->addItems(vOptions.toStringList());
    pCombo->view()->setMinimumWidth(pCombo->sizeHint().width()); // whole names beside a narrow cell
    // A choice ends the edit at once.
    auto* pSelf = const_cast<CTableDelegate*>(this);
    // Commit comes before close, as the value must be read while the editor still exists. The cast
    // is needed because the signals are not const.
    connect(pCombo, QOverload<int>::of(&QComboBox::activated), pSelf, [pSelf, pCombo] {
        emit pSelf->commitData(pCombo);
        emit pSelf->closeEditor(pCombo);
    });
    return pCombo;
}

void CTableDelegate::setEditorData(QWidget* pEditor, const QModelIndex& index) const
{
    if (auto* pCombo = qobject_cast<QComboBox*>(pEditor)) {
        // A text that is not among the options gives index -1: the box shows no choice, and
        // nothing is written until one is made.
        pCombo->setCurrentIndex(pCombo->findText(index.data().toString()));
        return;
    }
    QStyledItemDelegate::setEditorData(pEditor, index);
}

void CTableDelegate::setModelData(QWidget* pEditor, QAbstractItemModel* pModel,
                                  const QModelIndex& index) const
{
    const auto* pCombo = qobject_cast<QComboBox*>(pEditor);
    if (!pCombo) {
        QStyledItemDelegate::setModelData(pEditor, pModel, index);
        return;
    }
    if (pCombo->currentIndex() < 0)
        return;
    // Read before writing: the first change sets the editor back to what the model still says.
    const QString strText = pCombo->currentText();
    const QVariant vNumber = pCombo->currentData();
    // The number goes first, so whoever hears of the new text already finds it. Choosing "High"
    // with number 2 writes 2, then "High".
    if (vNumber.isValid())
        pModel->setData(index, vNumber, RoleOptionNumber);
    pModel->setData(index, strText);
}

CAbstractItemView::CAbstractItemView(QWidget* pParent) : QTreeView(pParent)
{
    setItemDelegate(new CTableDelegate(this));
    // Without tracking, moves would arrive only while a button is held, and neither cursor nor
    // highlight would follow.
    setMouseTracking(true);
}

CAbstractItemView::Hit CAbstractItemView::HitAt(const QPoint& ptPos) const
{
    const QModelIndex index = indexAt(ptPos);
    // A column with a foreign delegate never yields a hit.
    const auto* pDelegate = qobject_cast<const CTableDelegate*>(itemDelegate(index));
    if (!index.isValid() || !pDelegate)
        return {{}, RoleNone};
    return {index, pDelegate->RoleAt(visualRect(index), index, ptPos)};
}

void CAbstractItemView::mousePressEvent(QMouseEvent* pEvent)
{
    // Noted before the base handler, whose signals may change the rows. Another button clears an
    // earlier press.
    m_pressed = pEvent->button() == Qt::LeftButton ? HitAt(pEvent->pos()) : Hit({}, RoleNone);
    QTreeView::mousePressEvent(pEvent);
}

void CAbstractItemView::mouseReleaseEvent(QMouseEvent* pEvent)
{
    // Emptied before anything else runs, so one press leads to one signal at most.
    const Hit pressed = std::exchange(m_pressed, {{}, RoleNone});
    QTreeView::mouseReleaseEvent(pEvent);
    // Sliding off the icon before letting go cancels the click, as with a normal button.
    if (pEvent->button() == Qt::LeftButton && pressed.second != RoleNone && pressed == HitAt(pEvent->pos()))
        emit SignalClicked(pressed.first, pressed.second);
}

void CAbstractItemView::mouseMoveEvent(QMouseEvent* pEvent)
{
    QTreeView::mouseMoveEvent(pEvent);
    const Hit hit = HitAt(pEvent->pos());
    viewport()->setCursor(hit.second == RoleNone ? Qt::ArrowCursor : Qt::PointingHandCursor);
    // Moving between icons of one cell changes the highlight too, so the cell is repainted on each
    // move.
    viewport()->update(visualRect(hit.first));
}

void CAbstractItemView::leaveEvent(QEvent* pEvent)
{
    QTreeView::leaveEvent(pEvent);
    // The cell last under the mouse is not remembered, so everything is repainted to drop its
    // highlight.
    viewport()->update();
}

void CAbstractItemView::commitData(QWidget* pEditor)
{
    // Taken before the commit and kept persistent, because the new value may move the row. If the
    // row vanishes, no signal is sent.
    const QPersistentModelIndex index = currentIndex();
    QTreeView::commitData(pEditor);
    if (index.isValid())
        emit SignalEditingFinished(index);
}

CTableView::CTableView(QWidget* pParent) : CAbstractItemView(pParent)
{
    setRootIsDecorated(false);
    setUniformRowHeights(true);
    setAlternatingRowColors(true);
    setAllColumnsShowFocus(true);
    header()->setHighlightSections(false);
    header()->setTextElideMode(Qt::ElideRight);
}

void CTableView::setModel(QAbstractItemModel* pModel)
{
    // The base must know the model first, as the header needs its columns. Widths are applied only
    // now, not to columns added later.
    CAbstractItemView::setModel(pModel);
    for (int iColumn = 0; pModel && iColumn < pModel->columnCount(); ++iColumn) {
        const int iWidth = pModel->headerData(iColumn, Qt::Horizontal, RoleHeaderWidth).toInt();
        // A wanted width of 60 grows to 85 if the heading needs 85; a column without a width keeps
        // its default.
        if (iWidth > 0) // some languages need more for the heading
            setColumnWidth(iColumn, std::max(iWidth, header()->sectionSizeHint(iColumn)));
    }
}

CTableWidget::CTableWidget(QWidget* pParent) : CTableView(pParent), m_pModel(new CStandardItemModel(this))
{
    setModel(m_pModel);
}

void CTableWidget::SetHeaderLabels(const QStringList& listLabels)
{
    // Labels can add columns, so they belong before the rows: read-only items are made just for
    // the columns that exist at that time.
    m_pModel->setHorizontalHeaderLabels(listLabels);
}

void CTableWidget::SetRowCount(int iRows)
{
    // Growing from 3 to 5 prepares rows 3 and 4 and leaves the others as they are; shrinking skips
    // the loop.
    const int iFirstNew = m_pModel->rowCount();
    m_pModel->setRowCount(iRows);
    for (int iRow = iFirstNew; iRow < iRows; ++iRow)
        MakeReadOnly(iRow);
}

int CTableWidget::GetRowCount() const
{
    return m_pModel->rowCount();
}

void CTableWidget::InsertRow(int iRow)
{
    m_pModel->insertRow(iRow);
    MakeReadOnly(iRow);
}

void CTableWidget::RemoveRow(int iRow)
{
    m_pModel->removeRow(iRow);
}

void CTableWidget::Clear()
{
    // Columns and their labels stay.
    m_pModel->setRowCount(0);
}

void CTableWidget::SetText(int iRow, int iColumn, const QString& strText)
{
    // Standard items keep edit and display text as one value, so GetText reads back what is set
    // here.
    SetUserDefinedData(iRow, iColumn, Qt::EditRole, strText);
}

QString CTableWidget::GetText(int iRow, int iColumn) const
{
    return GetUserDefinedData(iRow, iColumn, Qt::DisplayRole).toString();
}

void CTableWidget::SetUserDefinedData(int iRow, int iColumn, int iRole, const QVariant& vValue)
{
    // A row or column out of range gives an invalid index, and nothing is stored.
    m_pModel->setData(m_pModel->index(iRow, iColumn), vValue, iRole);
}

QVariant CTableWidget::GetUserDefinedData(int iRow, int iColumn, int iRole) const
{
    return m_pModel->index(iRow, iColumn).data(iRole);
}

void CTableWidget::SetCellEditable(int iRow, int iColumn, bool bEditable)
{
    if (QStandardItem* pItem = m_pModel->item(iRow, iColumn))
        pItem->setEditable(bEditable);
}

int CTableWidget::GetCurrentRow() const
{
    // Gives -1 while no cell is current.
    return currentIndex().row();
}

void CTableWidget::SetCurrentRow(int iRow)
{
    setCurrentIndex(m_pModel->index(iRow, 0));
}

// Names are edited only where the owner says so.
void CTableWidget::MakeReadOnly(int iRow)
{
    for (int iColumn = 0; iColumn < m_pModel->columnCount(); ++iColumn) {
        auto* pItem = new CStandardItem;
        pItem->setEditable(false);
        // The model takes the item and deletes the one it replaces, so this is meant for new rows:
        // a filled one would lose its contents.
        m_pModel->setItem(iRow, iColumn, pItem);
    }
}

} // namespace KestroGUIToolkit
