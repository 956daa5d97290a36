#include "playwindow/ui/PTZ/InputPresetInfoDlg.h"

#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "playwindow/ui/PTZ/Private/PresetName.h"
#include "ui_InputPresetInfoDlg.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtGui/QKeyEvent>

using namespace KestroGUIToolkit;

namespace {

constexpr int PRESETS = 255;

} // namespace

CInputPresetInfoDlg::CInputPresetInfoDlg(QWidget* pParent, bool bFishEye)
    : CBaseDialogWithBottom(pParent), m_pUi(std::make_unique<Ui::CInputPresetInfoClass>())
{
    m_pUi->setupUi(GetSetupWidget());
    SetCloseButtonVisible(true);
    setFixedSize(324, 160);
    SetNameValidator(KestroPlayWindow::MAX_PRESET_NAME);
    ReConnect(GetConfirmButton(), &QPushButton::clicked, this, &CInputPresetInfoDlg::ClickedOKBtn);

    m_pUi->labelName->setVisible(!bFishEye);
    m_pUi->m_pEditName->setVisible(!bFishEye);
    m_pUi->m_pPresetlabel->setVisible(bFishEye);
    m_pUi->m_pPresetComboBox->setVisible(bFishEye);
    for (int iPreset = 0; iPreset < PRESETS; ++iPreset)
        m_pUi->m_pPresetComboBox->addItem(tr("Preset") + KestroPlayWindow::NumberText(iPreset + 1), iPreset);
    (bFishEye ? static_cast<QWidget*>(m_pUi->m_pPresetComboBox) : m_pUi->m_pEditName)->setFocus();
}

CInputPresetInfoDlg::~CInputPresetInfoDlg() = default;

void CInputPresetInfoDlg::SetNameValidator(int iMaxLength)
{
    m_pUi->m_pEditName->setValidator(new CRegExpValidator(iMaxLength, this));
}

QString CInputPresetInfoDlg::GetPresetName() const
{
    return m_pUi->m_pEditName->text().trimmed();
}

void CInputPresetInfoDlg::SetPresetName(QString strName)
{
    m_pUi->m_pEditName->setText(strName);
}

void CInputPresetInfoDlg::ProposePreset(int iPreset)
{
    m_pUi->m_pPresetComboBox->setCurrentIndex(m_pUi->m_pPresetComboBox->findData(iPreset));
}

void CInputPresetInfoDlg::ClickedOKBtn()
{
    const QPoint ptName = m_pUi->m_pEditName->mapToGlobal({0, 0});
    if (!m_pUi->m_pEditName->isHidden() && GetPresetName().isEmpty())
        CToolTip::ShowText(ptName, tr("TheNameIsRequired"), this);
    else
        emit ClickedOKSig(GetPresetName(), m_pUi->m_pPresetComboBox->currentData().toInt(), ptName);
}

void CInputPresetInfoDlg::keyPressEvent(QKeyEvent* pEvent)
{
    switch (pEvent->key()) {
    case Qt::Key_Return:
    case Qt::Key_Enter:
    case Qt::Key_Select:
        ClickedOKBtn();
        break;
    default:
        CBaseDialogWithBottom::keyPressEvent(pEvent);
    }
}
