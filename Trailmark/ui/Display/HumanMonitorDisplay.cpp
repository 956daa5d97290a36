/*
 * Joins the carousel of the base class to a strip of capture cards. An alarm first goes to
 * showDevice, and only if that returns true is a card made and added to the strip. A different
 * device list empties both parts before the cards are refreshed, and a resize reaches the base
 * class first, then the strip.
 */
#include "Trailmark/ui/Display/HumanMonitorDisplay.h"

#include "Trailmark/ui/Display/CaptureStrip.h"
#include "Trailmark/ui/Display/LiveViewCard.h"
#include "ui_HumanMonitorDisplay.h"

#include <agorant/agorant.h>

namespace Trailmark {

// Of the four positions, 1 and 2 are visible, matching the two preview containers handed over
// below. Their pictures start before those of the hidden positions 0 and 3.
CHumanMonitorDisplay::CHumanMonitorDisplay(QWidget* pParent)
    : CBaseMonitorDisplay({.cards = 4,
                           .centre = 1,
                           .centreMode = LiveViewCard::MainCard,
                           .fillOrder = {1, 2, 0, 3},
                           .refreshOrder = {1, 2}},
                          pParent),
      m_ui(std::make_unique<Ui::HumanMonitorDisplay>())
{
    m_ui->setupUi(this);
    // Has to follow setupUi, which creates the widget and the layout that the strip holds on to.
    m_strip = std::make_unique<CaptureStrip>(m_ui->m_pCardWnd, m_ui->verticalLayout_13);
    setControls(m_ui->FaceBtnLeft, m_ui->FaceBtnRight, {m_ui->FacePreviewL, m_ui->FacePreviewR});
    m_ui->m_pTittleLabel->setText(tr("CompareSnapshotInformation"));
}

CHumanMonitorDisplay::~CHumanMonitorDisplay() = default;

void CHumanMonitorDisplay::setDevices(const std::vector<DevInfo>& vecDevices)
{
    // An unchanged list skips the reset, so the captures stay in the strip.
    if (!isSameDevices(m_vecDevices, vecDevices)) {
        reset();
        m_vecDevices = vecDevices;
    }
    refreshCards();
}

void CHumanMonitorDisplay::reset()
{
    CBaseMonitorDisplay::reset();
    clearCaptureCards();
}

void CHumanMonitorDisplay::addCaptureCard(CShowCard* pCard)
{
    if (pCard)
        m_strip->Add(pCard);
}

void CHumanMonitorDisplay::clearCaptureCards()
{
    m_strip->Clear();
}

void CHumanMonitorDisplay::onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm)
{
    // MakeCard returns null for an alarm without a capture kind, and addCaptureCard ignores it.
    if (showDevice(alarm.strDeviceGuid))
        addCaptureCard(m_strip->MakeCard(alarm));
}

void CHumanMonitorDisplay::resizeEvent(QResizeEvent* pEvent)
{
    CBaseMonitorDisplay::resizeEvent(pEvent);
    m_strip->SetPageSize(size());
}

} // namespace Trailmark
