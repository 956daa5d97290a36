#include "KestroGUIToolkit/Widgets.h"

#include <Fundra/Fundra.h>

#include <QtGui/QPainter>
#include <QtWidgets/QStyle>

namespace KestroGUIToolkit {

void CElidedLabel::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    const QRect rcText = contentsRect();
    style()->drawItemText(&painter, rcText, QStyle::visualAlignment(layoutDirection(), alignment()),
                          palette(), isEnabled(),
                          fontMetrics().elidedText(text(), Qt::ElideRight, rcText.width()), foregroundRole());
}

CFancyPasswordLineEdit::CFancyPasswordLineEdit(QWidget* pParent) : CLineEdit(pParent)
{
    setEchoMode(QLineEdit::Password);
}

CRegExpValidator::CRegExpValidator(int iMaxLength, QObject* pParent)
    : QValidator(pParent), m_iMaxLength(iMaxLength)
{
}

QValidator::State CRegExpValidator::validate(QString& strInput, int&) const
{
    const std::string strUtf8 = strInput.toStdString();
    const bool bClean = Fundra::StringUtil::StringEraseInvalidChar(strUtf8) == strUtf8;
    return bClean && strInput.size() <= m_iMaxLength ? Acceptable : Invalid;
}

CHBoxLayout::CHBoxLayout(QWidget* pParent) : QHBoxLayout(pParent) {}

CLocationViewWidget::CLocationViewWidget(QWidget* pParent) : QWidget(pParent), m_pEdit(new QLineEdit(this))
{
    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->addWidget(m_pEdit);
    m_pEdit->setClearButtonEnabled(true);
    m_pEdit->setPlaceholderText(tr("Search"));
    connect(m_pEdit, &QLineEdit::textChanged, this, &CLocationViewWidget::Filter);
}

void CLocationViewWidget::SetView(QTreeView* pView)
{
    m_pView = pView;
    Filter(m_pEdit->text());
}

namespace {

// A row stays when it or one of its children holds the text; a group's own hit keeps all its children.
bool FilterRow(QTreeView& view, const QModelIndex& parent, int iRow, const QString& strText)
{
    const QAbstractItemModel& model = *view.model();
    bool bHit = strText.isEmpty();
    for (int iColumn = 0; iColumn < model.columnCount(parent) && !bHit; ++iColumn)
        bHit = model.index(iRow, iColumn, parent).data().toString().contains(strText, Qt::CaseInsensitive);
    const QModelIndex index = model.index(iRow, 0, parent);
    bool bChildHit = false;
    for (int iChild = 0; iChild < model.rowCount(index); ++iChild)
        bChildHit |= FilterRow(view, index, iChild, bHit ? QString() : strText);
    view.setRowHidden(iRow, parent, !bHit && !bChildHit);
    return bHit || bChildHit;
}

} // namespace

void CLocationViewWidget::Filter(const QString& strText)
{
    if (!m_pView || !m_pView->model())
        return;
    for (int iRow = 0; iRow < m_pView->model()->rowCount(); ++iRow)
        FilterRow(*m_pView, {}, iRow, strText);
}

} // namespace KestroGUIToolkit
