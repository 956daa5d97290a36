/*
 * Keeps a combo box on one item of a two-level model whose top rows are groups. A new choice,
 * whether by a press, a call or a change of the model, passes through Store, which makes the
 * item's text the single entry. The choice is held in persistent indexes, so it follows its row
 * while other rows come and go.
 */
#include "playwindow/ui/LiveView/door/GroupComboBox.h"

#include <Viewdex/LogicModel.h>

#include <algorithm>

CGroupComboBox::CGroupComboBox(QWidget* pParent)
    : CLocationComboBox(pParent, false), m_pTreeView(new KestroGUIToolkit::CTreeView)
{
    using Container = KestroGUIToolkit::CFilterViewContainer;
    m_pTreeView->setHeaderHidden(true);
    auto* pContainer = new Container(m_pTreeView, true, this, Qt::Popup);
    SetViewContainer(pContainer);
    SetViewSize(-1, 300);
    connect(pContainer, &Container::SignalPressed, this, &CGroupComboBox::OnPressed);
}

void CGroupComboBox::Clear()
{
    m_group.reset();
    m_item.reset();
    clear();
}

void CGroupComboBox::Store(const QModelIndex& index)
{
    m_group = index.parent();
    m_item = index;
    clear();
    addItem(index.data().toString());
}

void CGroupComboBox::SelectIndex(const QModelIndex& index)
{
    // A group or an invalid index has no parent and is turned away here; the same item again sends
    // no second signal.
    if (!index.parent().isValid() || index == CurrentIndex())
        return;
    Store(index);
    m_pTreeView->setCurrentIndex(index);
    emit SignalCurrentIndexChanged(index);
}

void CGroupComboBox::SetCurrentIndex(int iGroupRow, int iItemRow)
{
    if (const QAbstractItemModel* pModel = GetLocationModel())
        SelectIndex(pModel->index(iItemRow, 0, pModel->index(iGroupRow, 0)));
}

void CGroupComboBox::OnPressed(const QModelIndex& index)
{
    // A pressed group is reported but not chosen, and the popup stays open: a listener that wants
    // it closed calls HidePopup.
    if (!index.parent().isValid()) {
        emit SignalPressed(index);
        return;
    }
    hidePopup();
    if (index == CurrentIndex())
        return;
    Store(index);
    emit SignalPressed(index);
    emit SignalCurrentIndexChanged(index);
}

void CGroupComboBox::OnRowsInserted(const QModelIndex& parent, int iFirst, int /*iLast*/)
{
    const QModelIndex first = GetLocationModel()->index(iFirst, 0, parent);
    // The first group is remembered before it has items, so the box waits for one of its items
    // even if another group is filled earlier.
    if (!parent.isValid() && !m_group)
        m_group = first;
    else if (parent.isValid() && !m_item && (!m_group || *m_group == parent))
        SelectIndex(first);
}

void CGroupComboBox::OnRowsRemoved(const QModelIndex& parent, int iFirst, int /*iLast*/)
{
    const QAbstractItemModel& model = *GetLocationModel();
    // Counts the rows that are left. If the last of three went, min(2 - 1, 2) = 1 is the new last
    // row; if none is left, min(-1, 0) gives an invalid index.
    const QModelIndex neighbour = model.index(std::min(model.rowCount(parent) - 1, iFirst), 0, parent);
    if (m_group && !m_group->isValid()) {
        Clear();
        if (neighbour.isValid())
            m_group = neighbour;
        SelectOrReportNone(model.index(0, 0, model.index(0, 0)));
    } else if (m_item && !m_item->isValid()) {
        Clear();
        SelectOrReportNone(neighbour);
    }
}

void CGroupComboBox::SelectOrReportNone(const QModelIndex& index)
{
    if (index.isValid())
        SelectIndex(index);
    else
        emit SignalCurrentIndexChanged({});
}

void CGroupComboBox::OnDataChanged(const QModelIndex& topLeft, const QModelIndex& /*bottomRight*/)
{
    if (m_item && *m_item == topLeft)
        setItemText(0, topLeft.data().toString());
}

CCombinationModelWithClearItem::CCombinationModelWithClearItem(QObject* pParent) : CCombination_Model(pParent)
{
    SetColumnCount(1);
    auto* pItem = new QStandardItem(tr("Clear"));
    pItem->setEditable(false);
    // The untranslated word marks the entry whatever the language, so listeners can compare with
    // it.
    pItem->setData("Clear", Viewdex::RoleText);
    auto* pModel = new QStandardItemModel(this);
    pModel->appendRow(pItem);
    AddModel(pModel);
}
