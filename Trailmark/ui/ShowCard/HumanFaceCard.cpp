#include "Trailmark/ui/ShowCard/HumanFaceCard.h"

#include "ui_HumanFaceCard.h"

namespace Trailmark {

CHumanFaceCard::CHumanFaceCard(QWidget* pParent)
    : CShowCard(pParent), m_ui(std::make_unique<Ui::CHumanFaceCard>())
{
    m_ui->setupUi(this);
    SetForm({m_ui->m_pSnap, m_ui->m_pSim, m_ui->m_pBg},
            {ScaledLayout(m_ui->horizontalLayout), ScaledLayout(m_ui->verticalLayout)});
    m_ui->m_pSimInfo->setText(tr("FaceSimilarity"));
    m_ui->m_pSimInfo->setToolTip(tr("FaceSimilarity"));
}

CHumanFaceCard::~CHumanFaceCard() = default;

void CHumanFaceCard::setAlarmInfo(const protocol::IntelAlarmFaceContrastInfo& contrast)
{
    const auto& snap = contrast.SnapFace;
    Fill(contrast, {snap.SubPic, snap.bkPic, tr("CapturedPicture")}, ShowPicInfo::Green);
}

} // namespace Trailmark
