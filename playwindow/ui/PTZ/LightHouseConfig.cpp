#include "playwindow/ui/PTZ/LightHouseConfig.h"

#include "ui_LightHouseConfig.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtGui/QRegExpValidator>

namespace KestroPlayWindow {

namespace {

constexpr int MIN_SECONDS = 5;
constexpr int MAX_SECONDS = 720;

} // namespace

CLightHouseConfig::CLightHouseConfig(QWidget* pParent)
    : CBaseDialogWithBottom(pParent), m_pUi(std::make_unique<Ui::CLightHouseConfig>())
{
    m_pUi->setupUi(GetSetupWidget());
    SetTitle(tr("One-touchPark"));
    setFixedSize(340, 135);
    const QRegExp rxSeconds("^([5-9]|[1-9][0-9]|[1-6][0-9][0-9]|7[0-1][0-9]|720)$");
    m_pUi->m_pLineEditTime->setValidator(new QRegExpValidator(rxSeconds, this));
    m_pUi->m_pLineEditTime->setToolTip(tr("Range%1To%2").arg(MIN_SECONDS).arg(MAX_SECONDS));
    m_pUi->m_pLineEditTime->setText(QString::number(MIN_SECONDS));
    m_pUi->m_pLineEditTime->selectAll(); // typing replaces it
    KestroGUIToolkit::ReConnect(GetConfirmButton(), &QPushButton::clicked, this,
                                &CLightHouseConfig::onClickedConfirmBtn);
}

CLightHouseConfig::~CLightHouseConfig() = default;

int CLightHouseConfig::GetLightHouseTime() const
{
    return m_pUi->m_pLineEditTime->text().toInt();
}

void CLightHouseConfig::onClickedConfirmBtn()
{
    if (m_pUi->m_pLineEditTime->text().isEmpty())
        KestroGUIToolkit::CToolTip::ShowText(m_pUi->m_pLineEditTime->mapToGlobal({0, 0}), tr("CannotBeEmpty"),
                                             this);
    else
        accept();
}

} // namespace KestroPlayWindow
