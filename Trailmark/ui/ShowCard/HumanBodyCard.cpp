#include "Trailmark/ui/ShowCard/HumanBodyCard.h"

#include "ui_HumanBodyCard.h"

namespace Trailmark {

CHumanBodyCard::CHumanBodyCard(QWidget* pParent)
    : CShowCard(pParent), m_ui(std::make_unique<Ui::CHumanBodyCard>())
{
    m_ui->setupUi(this);
    SetForm({m_ui->m_pSnap, m_ui->m_pSim, m_ui->m_pBg},
            {ScaledLayout(m_ui->horizontalLayout), ScaledLayout(m_ui->verticalLayout)});
    m_ui->m_pSimInfo->setText(tr("HumanSimilarity"));
    m_ui->m_pSimInfo->setToolTip(tr("HumanSimilarity"));
}

CHumanBodyCard::~CHumanBodyCard() = default;

void CHumanBodyCard::setAlarmInfo(const protocol::IntelAlarmFaceContrastInfo& contrast)
{
    const auto& snap = contrast.SnapHuman;
    Fill(contrast, {snap.SubPic, snap.bkPic, tr("CapturedPicture")}, ShowPicInfo::Red);
}

} // namespace Trailmark
