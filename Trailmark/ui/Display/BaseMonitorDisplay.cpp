/*
 * Moves a row of live-view cards along the device list, with m_iCurIndex naming the device in the
 * central position. setControls has to come before initCards, which already places the cards on
 * the areas. Arrow clicks pass through slide, devices called by id through showDevice and
 * slideToNext, and both ways meet in slideToCurrent, which reorders the existing cards, gives them
 * their devices and places them again. The first and the last card have no area of their own and
 * stand hidden beside the others.
 */
#include "Trailmark/ui/Display/BaseMonitorDisplay.h"

#include "Trailmark/ui/Display/LiveViewCard.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PlayWindowsPtzMgr.h"

#include <mindware/mindware.h>

#include <QtWidgets/QMenu>

#include <algorithm>

namespace Trailmark {

CBaseMonitorDisplay::CBaseMonitorDisplay(CarouselTraits traits, QWidget* pParent)
    : QWidget(pParent), m_traits(std::move(traits))
{
    m_slidePause.setSingleShot(true);
    m_slidePause.setInterval(100);
    connect(&m_slidePause, &QTimer::timeout, this, &CBaseMonitorDisplay::slideToNext);
}

CBaseMonitorDisplay::~CBaseMonitorDisplay()
{
    // The manager was given the panel and the play windows, so it goes before them. Before
    // initCards the pointers are null and the list is empty, which makes this a no-op.
    delete m_pPtzMgr;
    delete m_pPtzWnd;
    qDeleteAll(m_vecCards);
}

void CBaseMonitorDisplay::setControls(QAbstractButton* pLeft, QAbstractButton* pRight,
                                      std::vector<mindware::MwResizeWidget*> vecAreas)
{
    connect(pLeft, &QAbstractButton::clicked, this, &CBaseMonitorDisplay::onBtnLeft);
    connect(pRight, &QAbstractButton::clicked, this, &CBaseMonitorDisplay::onBtnRight);
    for (QAbstractButton* pArrow : {pLeft, pRight})
        pArrow->setFocusPolicy(Qt::TabFocus); // a mouse click leaves no frame behind
    m_vecAreas = std::move(vecAreas);
    for (const mindware::MwResizeWidget* pArea : m_vecAreas)
        connect(pArea, &mindware::MwResizeWidget::SignalResizeEvent, this,
                &CBaseMonitorDisplay::onLiveViewResized);
}

void CBaseMonitorDisplay::initCards(CLiveViewControllerPlugin* pPlugin, QWidget* pWaitParent)
{
    if (!m_vecCards.empty())
        return;
    m_pWaitParent = pWaitParent;
    for (int iPosition = 0; iPosition < m_traits.cards; ++iPosition) {
        m_vecCards.push_back(new LiveViewCard(pPlugin, this));
        m_vecPlayWnds += m_vecCards.back()->GetPlayWindows();
    }
    m_pPtzWnd = new CPTZControlWnd(this, false, false, true);
    m_pPtzWnd->hide();
    m_pPtzMgr = new CPlayWindowsPtzMgr(this);
    m_pPtzMgr->SetPTZControlWnd(m_pPtzWnd);
    m_pPtzMgr->SetPlayWindows(m_vecPlayWnds);
    onLiveViewResized();
}

void CBaseMonitorDisplay::showCards()
{
    for (int iPosition = 0; iPosition < static_cast<int>(m_vecCards.size()); ++iPosition) {
        LiveViewCard& card = *m_vecCards[iPosition];
        // Set anew by position, since a card that has moved still has the mode of its former
        // place.
        card.SetShowMode(iPosition == m_traits.centre ? m_traits.centreMode : LiveViewCard::SideCard);
        card.setVisible(m_traits.IsVisible(iPosition));
    }
}

void CBaseMonitorDisplay::hideCards()
{
    for (LiveViewCard* pCard : m_vecCards)
        pCard->hide();
}

void CBaseMonitorDisplay::refreshCards()
{
    // Once the centre holds a device nothing happens, so a carousel in use is not thrown back to
    // the start of the list.
    if (m_vecCards.empty() || m_vecDevices.empty() || !centralCard().GetCameraId().empty())
        return;
    m_iCurIndex = 0;
    for (int iPosition : m_traits.refreshOrder)
        m_vecCards[iPosition]->SetCamera(DeviceAt(m_vecDevices, m_iCurIndex, m_traits.centre, iPosition));
}

void CBaseMonitorDisplay::clearCards()
{
    for (LiveViewCard* pCard : m_vecCards)
        pCard->Clear();
    m_iCurIndex = 0;
    // Otherwise the end of the pause would bring the waiting device into the cleared cards.
    m_strNextId.clear();
}

bool CBaseMonitorDisplay::showDevice(const std::string& strDeviceId)
{
    if (m_vecCards.empty() ||
        std::ranges::find(m_vecDevices, strDeviceId, &DevInfo::id) == m_vecDevices.end())
        return false;
    m_strNextId = strDeviceId;
    // When A, B and C come in quick succession, A slides in at once, C overwrites the waiting B,
    // and the timer brings C.
    if (!m_slidePause.isActive())
        slideToNext();
    return true;
}

void CBaseMonitorDisplay::slideToNext()
{
    // Taken out before use: if the timer ends with no device waiting, or with one that has left
    // the list, nothing slides and the pause is not started again.
    const std::string strId = std::exchange(m_strNextId, {});
    const auto device = std::ranges::find(m_vecDevices, strId, &DevInfo::id);
    if (device == m_vecDevices.end())
        return;
    if (centralCard().GetCameraId() == strId) {
        centralCard().SetCamera(*device); // a picture that was closed or refused starts again
    } else {
        m_iCurIndex = static_cast<int>(device - m_vecDevices.begin());
        slideToCurrent(false);
    }
    m_slidePause.start(); // from its end, so that the client gets its turn however long it took
}

void CBaseMonitorDisplay::slide(int iSteps)
{
    // The ends do not join: with 5 devices, a step of +1 from index 4 gives 5 and is passed over.
    const int iIndex = m_iCurIndex + iSteps;
    if (m_vecCards.empty() || iIndex < 0 || iIndex >= static_cast<int>(m_vecDevices.size()))
        return;
    m_iCurIndex = iIndex;
    // A click on an arrow overrules a device that still waits for the pause to end.
    m_strNextId.clear();
    slideToCurrent(iSteps < 0);
}

void CBaseMonitorDisplay::slideToCurrent(bool /*bToPrevious*/)
{
    if (m_vecCards.empty())
        return;
    for (QMenu* pMenu : findChildren<QMenu*>())
        pMenu->hide(); // it would stay where another device's picture stands from now on
    std::vector<DevInfo> vecWanted;
    std::vector<std::string> vecHeldIds, vecWantedIds;
    // The held ids must be read before SetCamera changes them, for both the arranging and the
    // later comparison.
    for (int iPosition = 0; iPosition < m_traits.cards; ++iPosition) {
        vecWanted.push_back(DeviceAt(m_vecDevices, m_iCurIndex, m_traits.centre, iPosition));
        vecWantedIds.push_back(vecWanted.back().id);
        vecHeldIds.push_back(m_vecCards[iPosition]->GetCameraId());
    }

    const std::vector<LiveViewCard*> vecBefore = m_vecCards;
    const std::vector<int> vecArranged = ArrangeCards(vecHeldIds, vecWantedIds);
    // Each entry of vecArranged is an index into the old order, so it is looked up in the copy
    // while m_vecCards is being overwritten.
    std::ranges::transform(vecArranged, m_vecCards.begin(), [&](int iCard) { return vecBefore[iCard]; });

    for (LiveViewCard* pHidden : {m_vecCards.front(), m_vecCards.back()})
        pHidden->hide(); // before it moves, or it would be seen beside the others for a moment
    for (int iPosition : m_traits.fillOrder)
        m_vecCards[iPosition]->SetCamera(vecWanted[iPosition]);
    // The screen keeps a picture where it stood until something is painted there.
    for (int iPosition = 0; iPosition < m_traits.cards; ++iPosition)
        if (m_vecCards[iPosition] != vecBefore[iPosition] ||
            vecHeldIds[iPosition] != vecWantedIds[iPosition]) // with another number of pictures, perhaps
            m_vecCards[iPosition]->move(rect().bottomRight());
    // Unlike update(), this paints at once, while the changed cards are out of the way; only then
    // are they placed and shown.
    repaint();
    onLiveViewResized();
    showCards();
}

// An area that moves without changing its size tells nobody, so every report places all cards.
void CBaseMonitorDisplay::onLiveViewResized()
{
    if (m_vecCards.empty())
        return;
    const auto place = [this](const QWidget* pArea) {
        // The cards are children of this widget, whereas an area may lie deeper in the form, so
        // its corner is mapped to this widget's coordinates.
        return QRect(pArea->mapTo(this, QPoint()), pArea->size());
    };
    const QRect first = place(m_vecAreas.front());
    const QRect last = place(m_vecAreas.back());
    // There must be two more cards than areas: with 3 areas, card 0 stands one width left of the
    // first, cards 1 to 3 on the areas, and card 4 one width right of the last.
    m_vecCards.front()->setGeometry(first.translated(-first.width(), 0));
    m_vecCards.back()->setGeometry(last.translated(last.width(), 0));
    for (std::size_t i = 0; i < m_vecAreas.size(); ++i)
        m_vecCards[i + 1]->setGeometry(place(m_vecAreas[i]));
}

void CBaseMonitorDisplay::resizeEvent(QResizeEvent* pEvent)
{
    QWidget::resizeEvent(pEvent);
    // Needed for the case where the areas shift but keep their size.
    onLiveViewResized();
}

void CBaseMonitorDisplay::onCameraRemoved(const std::string& strCameraId)
{
    if (m_vecCards.empty())
        return;
    for (CStreamPlayWindowWithTask* pWindow : m_vecPlayWnds) {
        // A window is affected whether it already plays the camera or still waits for it.
        if (strCameraId.empty() || (LiveViewCard::getPlayingCameraId(pWindow) != strCameraId &&
                                    pWindow->GetWaitingCameraGuid() != strCameraId))
            continue;
        pWindow->StopLiveView();
        pWindow->OnCameraRemoved(strCameraId);
    }
    // The site frees the camera soon, so the panel must let go of it, whatever its window shows by now.
    const kestro::ICamera* const pControlled = m_pPtzWnd->GetPTZControl()->GetCamera();
    if (pControlled && pControlled->GetId() == strCameraId)
        m_pPtzWnd->SetCamera(nullptr, {});
}

void CBaseMonitorDisplay::onCameraAdded(const std::string& strDeviceId)
{
    // Only a card that already stands for the device is set again, and only while the device is in
    // the list; the carousel does not move.
    const auto device = std::ranges::find(m_vecDevices, strDeviceId, &DevInfo::id);
    for (LiveViewCard* pCard : m_vecCards)
        if (device != m_vecDevices.end() && pCard->GetCameraId() == strDeviceId)
            pCard->SetCamera(*device);
}

} // namespace Trailmark
