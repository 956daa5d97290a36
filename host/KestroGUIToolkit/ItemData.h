#pragma once
// What the toolkit's tables read from a model, and the model classes that carry it.

#include <QtCore/QConcatenateTablesProxyModel>
#include <QtCore/QVariant>
#include <QtCore/QVector>
#include <QtGui/QStandardItemModel>

namespace KestroGUIToolkit {

enum CItemDataRole : int {
    RoleNone = -1,
    RoleCellKind = 255,        // accepted, without effect
    RoleEditorOptions = 366,   // QStringList or QList<CMultiPairData>: what the cell's editor offers
    RoleOptionNumber = 368,    // the number of the chosen option
    RoleHeaderCheckable = 386, // header: the column carries check boxes
    RoleHeaderKey = 387,       // header: names the column
    RoleHeaderWidth = 388,     // header: width in pixels
    RoleRowNumber = 396,       // from 1
    RoleCellButton = 427,      // the whole cell is a button showing its decoration
    RoleIcon1 = 436,           // QPixmap: icons that can be clicked
    RoleIcon2 = 437,
    RoleIcon3 = 438,
    RoleIconTip1 = 466,
    RoleIconTip2 = 467,
    RoleIconTip3 = 468,
    RoleIconCursor = 476, // accepted: icons always show the pointing hand
    RoleTextBeforeEdit = 577,
    RoleCalling = 1256,   // the row's patrol or pattern runs
    RoleRecording = 1257, // a pattern is being recorded; a patrol is configured
    RolePatternNumber = 1258,
    RoleFaint = 1400, // drawn like a disabled cell
};

// A small map from any value to any value; an option of a cell's editor is one.
class CMultiPairData
{
public:
    void InsertPairData(const QVariant& vKey, const QVariant& vValue);
    QVariant GetPairData(const QVariant& vKey) const;

    bool operator==(const CMultiPairData& other) const { return m_vecPairs == other.m_vecPairs; }

private:
    QVector<QPair<QVariant, QVariant>> m_vecPairs;
};

// Marks the toolkit's models: their headers name the columns by RoleHeaderKey.
class CModelKeyMapping
{
public:
    virtual ~CModelKeyMapping() = default;
};

// An item with a flag of its own beside Qt's: a disabled one is drawn faint but stays selectable.
class CStandardItem : public QStandardItem
{
public:
    using QStandardItem::QStandardItem;

    void SetEnabled(bool bEnabled) { setData(!bEnabled, RoleFaint); }
};

class CStandardItemModel : public QStandardItemModel, public CModelKeyMapping
{
    Q_OBJECT
public:
    using QStandardItemModel::QStandardItemModel;

public slots:
    void OnRemoveAllRows() { removeRows(0, rowCount()); }
};

// Shows the rows of several flat models one below the other.
class CCombination_Model : public QConcatenateTablesProxyModel, public CModelKeyMapping
{
    Q_OBJECT
public:
    using QConcatenateTablesProxyModel::QConcatenateTablesProxyModel;

    void SetColumnCount(int iColumns) { m_iColumns = iColumns; }
    void AddModel(QAbstractItemModel* pModel) { addSourceModel(pModel); }
    int columnCount(const QModelIndex& parent = {}) const override;

private:
    int m_iColumns = -1;
};

} // namespace KestroGUIToolkit

Q_DECLARE_METATYPE(KestroGUIToolkit::CItemDataRole)
Q_DECLARE_METATYPE(KestroGUIToolkit::CMultiPairData)
