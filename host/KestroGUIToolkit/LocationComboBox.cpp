/*
 * Replaces a combo box's own list with a frame that holds a tree and, if wanted, a search field.
 * The derived class must set the container before a model is given or the popup is opened, as both
 * use its view unchecked. Changes of the model then reach the derived class through the three
 * connected handlers.
 */
#include "KestroGUIToolkit/LocationComboBox.h"

#include "KestroGUIToolkit/Tools.h"

namespace KestroGUIToolkit {

CFilterViewContainer::CFilterViewContainer(QTreeView* pView, bool bSearchField, QWidget* pParent,
                                           Qt::WindowFlags flags)
    : QFrame(pParent, flags), m_pView(pView)
{
    setAttribute(Qt::WA_NoMouseReplay); // a click on the box closes it and must not open it again
    auto* pLayout = new QVBoxLayout(this);
    pLayout->setContentsMargins(6, 6, 6, 6);
    if (bSearchField) {
        auto* pSearch = new CLocationViewWidget;
        pSearch->SetView(pView);
        pLayout->addWidget(pSearch);
    }
    pLayout->addWidget(pView);
    // A double click can send both signals, so a listener must bear hearing twice of one row.
    connect(pView, &QTreeView::pressed, this, &CFilterViewContainer::SignalPressed);
    connect(pView, &QTreeView::activated, this, &CFilterViewContainer::SignalPressed);
}

CLocationComboBox::CLocationComboBox(QWidget* pParent, bool bEditable) : CComboBox(pParent)
{
    setEditable(bEditable);
}

void CLocationComboBox::SetLocationModel(QAbstractItemModel* pModel)
{
    // Without this the box would still hear of changes in a model that it no longer shows.
    if (m_pModel)
        m_pModel->disconnect(this);
    m_pModel = pModel;
    m_pContainer->GetView()->setModel(pModel);
    if (!pModel)
        return;
    connect(pModel, &QAbstractItemModel::rowsInserted, this, &CLocationComboBox::OnRowsInserted);
    connect(pModel, &QAbstractItemModel::rowsRemoved, this, &CLocationComboBox::OnRowsRemoved);
    connect(pModel, &QAbstractItemModel::dataChanged, this, &CLocationComboBox::OnDataChanged);
}

void CLocationComboBox::showPopup()
{
    // With the default size of -1 by 200, a box 180 pixels wide opens a list of 180 by 200.
    const QSize size(m_viewSize.width() < 0 ? width() : m_viewSize.width(), m_viewSize.height());
    m_pContainer->setGeometry(GetAvailableGeometry({mapToGlobal(QPoint(0, height())), size}, this));
    // Branches closed during the last visit are open again.
    m_pContainer->GetView()->expandAll();
    m_pContainer->show();
    m_pContainer->GetView()->setFocus();
}

void CLocationComboBox::hidePopup()
{
    m_pContainer->hide();
}

} // namespace KestroGUIToolkit
