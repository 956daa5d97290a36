/*
 * Turns clicks and selection changes in three tables into signals that name a row or its place,
 * and leaves acting on them to the receiver. The toolkit's base view reports a click with the role
 * of the icon that was hit, and the lists of patrols and patterns translate that role into a
 * request to delete, edit, record, play or stop. The view of a patrol's points instead reports
 * where its current row stands, so that buttons can follow it. It must report again when rows come
 * or go, because the place can change while the current row stays the same.
 */
#include "playwindow/ui/PTZ/Private/PTZTableViews.h"

#include "playwindow/ui/PTZ/Private/PTZTableModels.h"

#include <QtGui/QMouseEvent>
#include <QtWidgets/QComboBox>
#include <QtWidgets/QHeaderView>

namespace KestroPlayWindow {

using namespace KestroGUIToolkit;

namespace {

constexpr int SCROLL_BAR_WIDTH = 20;

// The name takes what the number, the icons and the scroll bar leave.
void LayOutColumns(QTreeView& view)
{
    // A resize can arrive before a model is set, and a model with fewer columns has no such
    // layout.
    if (!view.model() || view.model()->columnCount() < ColumnCount)
        return;
    view.setColumnWidth(IndexColumn, INDEX_WIDTH);
    // The view's width is its outer width, so room for the scroll bar is kept whether or not the
    // bar is shown.
    view.setColumnWidth(NameColumn, view.width() - INDEX_WIDTH - ICONS_WIDTH - SCROLL_BAR_WIDTH);
    view.setColumnWidth(OperationColumn, ICONS_WIDTH);
}

// Several presets may have one name: the number tells which is chosen.
class PointDelegate : public CTableDelegate
{
public:
    using CTableDelegate::CTableDelegate;

    void setEditorData(QWidget* pEditor, const QModelIndex& miIndex) const override
    {
        auto* const pChoice = qobject_cast<QComboBox*>(pEditor);
        // Of a point's cells, the preset's alone carries this number; speed and stay time fall
        // through to the base class. For a preset that is no longer offered, findData gives -1 and
        // the box opens with nothing chosen.
        const QVariant vNumber = miIndex.data(RoleOptionNumber);
        if (pChoice && vNumber.isValid())
            pChoice->setCurrentIndex(pChoice->findData(vNumber));
        else
            CTableDelegate::setEditorData(pEditor, miIndex);
    }
};

} // namespace

CPatrolTableView::CPatrolTableView(QWidget* pParent) : CTableView(pParent)
{
    setHeaderHidden(true);
    connect(this, &CAbstractItemView::SignalClicked, this, &CPatrolTableView::onItemClicked);
}

void CPatrolTableView::onItemClicked(const QModelIndex& miIndex, CItemDataRole enumType)
{
    if (!miIndex.isValid())
        return;
    // The third icon asks for the opposite of the row's present state: a patrol that is being
    // called sends false, to stop, and another one sends true.
    if (enumType == RoleIcon1)
        emit signalPatrolDelete(miIndex);
    else if (enumType == RoleIcon2)
        emit signalPatrolEdit(miIndex);
    else if (enumType == RoleIcon3)
        emit signalPlayControl(miIndex, !miIndex.data(RoleCalling).toBool());
}

void CPatrolTableView::resizeEvent(QResizeEvent* pEvent)
{
    LayOutColumns(*this);
    CTableView::resizeEvent(pEvent);
}

// The second press of a double click is no click on an icon.
bool CPatrolTableView::viewportEvent(QEvent* pEvent)
{
    if (pEvent->type() != QEvent::MouseButtonDblClick)
        return CTableView::viewportEvent(pEvent);
    // Passing the event on would report a second click, and a play icon would then be switched
    // twice. The position is relative to the viewport, as indexAt expects; beside the rows the
    // index is invalid and no editor opens.
    edit(indexAt(static_cast<QMouseEvent*>(pEvent)->pos()), DoubleClicked, pEvent);
    return true;
}

CPatternTableView::CPatternTableView(QWidget* pParent) : CTableView(pParent)
{
    setHeaderHidden(true);
    connect(this, &CAbstractItemView::SignalClicked, this, &CPatternTableView::onItemClicked);
}

void CPatternTableView::onItemClicked(const QModelIndex& miIndex, CItemDataRole enumType)
{
    if (!miIndex.isValid())
        return;
    const bool bRecording = miIndex.data(RoleRecording).toBool();
    // The second icon is tested without regard to a recording because it is the one that ends it.
    if (enumType == RoleIcon2)
        emit signalRecordControl(miIndex, !bRecording);
    else if (enumType == RoleIcon1 && !bRecording)
        emit signalDeleteControl(miIndex);
    else if (enumType == RoleIcon3 && !bRecording)
        emit signalPlayControl(miIndex, !miIndex.data(RoleCalling).toBool());
}

void CPatternTableView::resizeEvent(QResizeEvent* pEvent)
{
    LayOutColumns(*this);
    CTableView::resizeEvent(pEvent);
}

CPatrolTableEditView::CPatrolTableEditView(QWidget* pParent) : CTableView(pParent)
{
    setCursor(Qt::PointingHandCursor);
    // A view does not take ownership of its delegate, so the delegate gets the view as its parent
    // and goes with it.
    setItemDelegate(new PointDelegate(this));
}

void CPatrolTableEditView::setModel(QAbstractItemModel* pModel)
{
    // This comes before the base class takes the new model, since model() names the old one only
    // until then. The lambdas below have this view as their context, which is why the call finds
    // them.
    if (model())
        disconnect(model(), nullptr, this, nullptr);
    CTableView::setModel(pModel);
    const auto tell = [this] { TellPlace(currentIndex()); };
    // The base class moves the current index before the rows are gone, so the place told at that
    // moment still counts them; this second report corrects it.
    connect(pModel, &QAbstractItemModel::rowsRemoved, this, tell);
    // A point added below the last one turns that one from Bottom into Middle without any change
    // of the current index.
    connect(pModel, &QAbstractItemModel::rowsInserted, this, tell);
    header()->setStretchLastSection(false);
    // Section 0 exists once the model is set, so this cannot move up to the constructor.
    header()->setSectionResizeMode(0, QHeaderView::Stretch);
}

void CPatrolTableEditView::TellPlace(const QModelIndex& miIndex)
{
    const int iLast = model()->rowCount() - 1;
    const int iRow = miIndex.row();
    // Of three rows, 0, 1 and 2 give Top, Middle and Bottom. A single row is both first and last,
    // so OnlyOne is tested before either; an empty model has iLast -1 and gives NoPlace.
    IndexPlace enPlace = Middle;
    if (!miIndex.isValid() || iRow > iLast)
        enPlace = NoPlace;
    else if (iLast == 0)
        enPlace = OnlyOne;
    else if (iRow == 0)
        enPlace = Top;
    else if (iRow == iLast)
        enPlace = Bottom;
    emit signalPresetControlIconStatus(enPlace);
}

void CPatrolTableEditView::currentChanged(const QModelIndex& current, const QModelIndex& previous)
{
    TellPlace(current);
    CTableView::currentChanged(current, previous);
}

// Every cell offers its choices on a double click.
bool CPatrolTableEditView::viewportEvent(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::MouseButtonDblClick) {
        edit(indexAt(static_cast<QMouseEvent*>(pEvent)->pos()), DoubleClicked, pEvent);
        return true;
    }
    return CTableView::viewportEvent(pEvent);
}

} // namespace KestroPlayWindow
