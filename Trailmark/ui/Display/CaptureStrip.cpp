/*
 * Keeps a column of capture cards in a box layout whose item 0 is a stretching spacer and whose
 * cards follow from index 1, oldest first. An alarm becomes a card in MakeCard, and Add fits it to
 * the page and puts it on top. RemoveOldest and SetPageSize rely on the spacer staying at index 0.
 */
#include "Trailmark/ui/Display/CaptureStrip.h"

#include "Trailmark/model/CaptureKind.h"
#include "Trailmark/ui/ShowCard/HumanBodyCard.h"
#include "Trailmark/ui/ShowCard/HumanFaceCard.h"

#include <QtCore/QCoreApplication>
#include <QtCore/QEvent>

namespace Trailmark {

CaptureStrip::CaptureStrip(QWidget* pCardWnd, QBoxLayout* pFrameLayout)
    : m_frameLayout(pFrameLayout), m_pCardWnd(pCardWnd), m_pStripLayout(new QVBoxLayout(pCardWnd))
{
    // Items run upwards from the spacer, so an appended card lands on top and the spacer's stretch
    // presses the column against the upper edge.
    m_pStripLayout->setDirection(QBoxLayout::BottomToTop);
    m_pStripLayout->setContentsMargins(0, 0, 0, 0);
    m_pStripLayout->setSpacing(4);
    m_pStripLayout->addSpacerItem(new QSpacerItem(1, 1, QSizePolicy::Minimum, QSizePolicy::Expanding));
}

CShowCard* CaptureStrip::MakeCard(const agorant::IntelAlarmEventInfo& alarm) const
{
    const CaptureKind kind = KindOfCapture(alarm);
    if (kind == CaptureKind::None)
        return nullptr;
    CShowCard* const pCard = kind == CaptureKind::Body
                                 ? static_cast<CShowCard*>(new CHumanBodyCard(m_pCardWnd))
                                 : new CHumanFaceCard(m_pCardWnd);
    pCard->setAlarmInfo(alarm.struAlarmInfo.FaceContrast);
    return pCard;
}

void CaptureStrip::Add(CShowCard* pCard)
{
    pCard->FitToPage(m_page);
    m_pStripLayout->addWidget(pCard);
    // The count includes the spacer: with a limit of 20, the 21st card makes it 22, which exceeds
    // 21, and one card goes.
    if (m_pStripLayout->count() > maxCaptureCards + 1)
        RemoveOldest();
    // Laid out at once, or the cards would be seen on top of each other first.
    pCard->show();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::LayoutRequest);
}

void CaptureStrip::RemoveOldest()
{
    // Needs at least one card behind the spacer. The layout item does not own its widget, so both
    // are freed here.
    const std::unique_ptr<QLayoutItem> item(m_pStripLayout->takeAt(1));
    delete item->widget();
}

void CaptureStrip::Clear()
{
    while (m_pStripLayout->count() > 1)
        RemoveOldest();
}

void CaptureStrip::SetPageSize(const QSize& page)
{
    m_page = page;
    // The factors refer to the design size, not the last one, so rounding does not add up: a page
    // of 960 x 415 gives 0.5 for both.
    m_frameLayout.Scale(double(page.width()) / designPage.width(),
                        double(page.height()) / designPage.height());
    for (int i = 1; i < m_pStripLayout->count(); ++i)
        static_cast<CShowCard*>(m_pStripLayout->itemAt(i)->widget())->FitToPage(page);
}

} // namespace Trailmark
