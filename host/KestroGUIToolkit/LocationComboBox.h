#pragma once
// A combo box that drops down a tree with a search field instead of its own entries.

#include "KestroGUIToolkit/Widgets.h"

namespace KestroGUIToolkit {

class CFilterViewContainer : public QFrame
{
    Q_OBJECT
public:
    // Takes the view as its own.
    CFilterViewContainer(QTreeView* pView, bool bSearchField, QWidget* pParent, Qt::WindowFlags flags);

    QTreeView* GetView() const { return m_pView; }

signals:
    void SignalPressed(const QModelIndex& miIndex); // by the mouse, or by Return

private:
    QTreeView* const m_pView;
};

// What the box shows is left to the derived class, which hears of every change of the model.
class CLocationComboBox : public CComboBox
{
    Q_OBJECT
public:
    CLocationComboBox(QWidget* pParent, bool bEditable);

    void SetLocationModel(QAbstractItemModel* pModel);
    QAbstractItemModel* GetLocationModel() const { return m_pModel; }

    void showPopup() override;
    void hidePopup() override;

protected:
    void SetViewContainer(CFilterViewContainer* pContainer) { m_pContainer = pContainer; }
    void SetViewSize(int iWidth, int iHeight) { m_viewSize = {iWidth, iHeight}; } // width -1: the box's

    virtual void OnRowsInserted(const QModelIndex& miParent, int iFirst, int iLast) = 0;
    virtual void OnRowsRemoved(const QModelIndex& miParent, int iFirst, int iLast) = 0;
    virtual void OnDataChanged(const QModelIndex& miTopLeft, const QModelIndex& miBottomRight) = 0;

private:
    QPointer<QAbstractItemModel> m_pModel;
    CFilterViewContainer* m_pContainer = nullptr;
    QSize m_viewSize{-1, 200};
};

} // namespace KestroGUIToolkit
