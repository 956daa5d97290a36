#pragma once
// Tables whose cells hold small icons that can be clicked, see CItemDataRole.

#include "KestroGUIToolkit/ItemData.h"

#include <QtWidgets/QStyledItemDelegate>
#include <QtWidgets/QTreeView>

#include <utility>

namespace KestroGUIToolkit {

// Draws a cell's icons and offers its options in a combo box. Every table has one from the start.
class CTableDelegate : public QStyledItemDelegate
{
    Q_OBJECT
public:
    explicit CTableDelegate(QObject* pParent = nullptr);

    // The role of the icon or cell button under a point, RoleNone where there is none.
    CItemDataRole RoleAt(const QRect& rcCell, const QModelIndex& index, const QPoint& ptPos) const;

    void paint(QPainter* pPainter, const QStyleOptionViewItem& option,
               const QModelIndex& index) const override;
    QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override;
    QWidget* createEditor(QWidget* pParent, const QStyleOptionViewItem& option,
                          const QModelIndex& index) const override;
    bool helpEvent(QHelpEvent* pEvent, QAbstractItemView* pView, const QStyleOptionViewItem& option,
                   const QModelIndex& index) override;
    void setEditorData(QWidget* pEditor, const QModelIndex& index) const override;
    void setModelData(QWidget* pEditor, QAbstractItemModel* pModel, const QModelIndex& index) const override;

protected:
    virtual QRect IconRect(const QRect& rcCell, int iIcon) const;
};

// The same with the first icon on the right and the others to its left.
class CRightToLeftPixmapDelegate : public CTableDelegate
{
    Q_OBJECT
public:
    using CTableDelegate::CTableDelegate;

protected:
    QRect IconRect(const QRect& rcCell, int iIcon) const override;
};

class CAbstractItemView : public QTreeView
{
    Q_OBJECT
public:
    explicit CAbstractItemView(QWidget* pParent = nullptr);

signals:
    // An icon was clicked, not the cell around it.
    void SignalClicked(const QModelIndex& miIndex, KestroGUIToolkit::CItemDataRole enumRole);
    void SignalEditingFinished(const QModelIndex& miIndex);

protected:
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
    void leaveEvent(QEvent* pEvent) override;
    void commitData(QWidget* pEditor) override;

private:
    using Hit = std::pair<QPersistentModelIndex, CItemDataRole>;
    Hit HitAt(const QPoint& ptPos) const;

    Hit m_pressed;
};

class CTableView : public CAbstractItemView
{
    Q_OBJECT
public:
    explicit CTableView(QWidget* pParent = nullptr);

    void setModel(QAbstractItemModel* pModel) override;
};

// A table with a model of its own.
class CTableWidget : public CTableView
{
    Q_OBJECT
public:
    explicit CTableWidget(QWidget* pParent = nullptr);

    void SetHeaderLabels(const QStringList& listLabels);
    void SetRowCount(int iRows);
    int GetRowCount() const;
    void InsertRow(int iRow);
    void RemoveRow(int iRow);
    void Clear();

    void SetText(int iRow, int iColumn, const QString& strText);
    QString GetText(int iRow, int iColumn) const;
    void SetUserDefinedData(int iRow, int iColumn, int iRole, const QVariant& vValue);
    QVariant GetUserDefinedData(int iRow, int iColumn, int iRole) const;
    void SetCellEditable(int iRow, int iColumn, bool bEditable);

    int GetCurrentRow() const;
    void SetCurrentRow(int iRow);

private:
    void MakeReadOnly(int iRow);

    CStandardItemModel* m_pModel;
};

} // namespace KestroGUIToolkit
