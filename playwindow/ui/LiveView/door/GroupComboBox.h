#pragma once
// Picks one item of a model of groups and their items. Its only entry is the chosen item's text.

#include <KestroGUIToolkit/ItemData.h>
#include <KestroGUIToolkit/LocationComboBox.h>

#include <optional>

class CGroupComboBox : public KestroGUIToolkit::CLocationComboBox
{
    Q_OBJECT
public:
    explicit CGroupComboBox(QWidget* pParent);

    void Clear();
    void HidePopup() { hidePopup(); }
    QModelIndex CurrentIndex() const { return m_item.value_or(QModelIndex()); }
    void SelectIndex(const QModelIndex& index); // a group changes nothing
    void SetCurrentIndex(int iGroupRow, int iItemRow);

signals:
    void SignalPressed(const QModelIndex& index);
    void SignalCurrentIndexChanged(const QModelIndex& index);

protected slots:
    void OnPressed(const QModelIndex& index);
    // An empty box takes the first item that comes; when the chosen one goes, a neighbour takes its place.
    void OnRowsInserted(const QModelIndex& parent, int iFirst, int iLast) override;
    void OnRowsRemoved(const QModelIndex& parent, int iFirst, int iLast) override;
    void OnDataChanged(const QModelIndex& topLeft, const QModelIndex& bottomRight) override;

private:
    void Store(const QModelIndex& index);
    void SelectOrReportNone(const QModelIndex& index);

    // Stored but invalid: its row has just been removed.
    std::optional<QPersistentModelIndex> m_group;
    std::optional<QPersistentModelIndex> m_item;
    KestroGUIToolkit::CTreeView* const m_pTreeView;
};

// Begins with the entry that empties a combo box.
class CCombinationModelWithClearItem : public KestroGUIToolkit::CCombination_Model
{
    Q_OBJECT
public:
    explicit CCombinationModelWithClearItem(QObject* pParent);
};
