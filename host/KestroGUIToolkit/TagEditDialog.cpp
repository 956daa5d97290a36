#include "KestroGUIToolkit/TagEditDialog.h"

#include <QtWidgets/QFormLayout>

namespace KestroGUIToolkit {

CTagEditDialog::CTagEditDialog(QWidget* pParent)
    : CBaseDialogWithBottom(pParent), m_pTime(new QLabel), m_pName(new CValidateLineEdit)
{
    SetTitle(tr("EditTag"));
    m_pTime->setTextFormat(Qt::PlainText);
    m_pName->setMaxLength(40);
    m_pName->setMinimumWidth(240);
    auto* pLayout = new QFormLayout(GetSetupWidget());
    pLayout->setContentsMargins(20, 16, 20, 12);
    pLayout->setSpacing(12);
    pLayout->addRow(tr("Time"), m_pTime);
    pLayout->addRow(tr("TagName"), m_pName);
    m_pName->setFocus();

    GetConfirmButton()->setEnabled(false);
    connect(m_pName, &QLineEdit::textChanged, this,
            [this](const QString& strName) { GetConfirmButton()->setEnabled(!strName.trimmed().isEmpty()); });
    connect(this, &QDialog::accepted, this,
            [this] { emit SignalSaveInput(m_pTime->text(), m_pName->text().trimmed()); });
}

void CTagEditDialog::SetInputText(const QString& strName)
{
    m_pName->setText(strName);
    m_pName->selectAll();
}

} // namespace KestroGUIToolkit
