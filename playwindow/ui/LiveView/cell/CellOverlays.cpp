/*
 * Creates the widgets over a cell's picture, places them and decides which are visible. Place sets
 * positions, while UpdateHoverControls combines the public flags with whether the message, the
 * stream-key form and the centre button are hidden at the moment. The hidden state of those
 * widgets thus serves as state of the cell, and after one of them has come or gone
 * UpdateHoverControls has to run for the title and bars to follow.
 */
#include "playwindow/ui/LiveView/cell/CellOverlays.h"

#include "playwindow/ui/LiveView/cell/CellGeometry.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"

namespace KestroPlayWindow {

namespace {

constexpr int CENTER_BUTTON_SIZE = 35;

// Both %1 are replaced by the cell's class name, which limits the rules to buttons inside such a
// cell.
constexpr char CLOSE_STYLE[] =
    "%1 QPushButton#m_pCloseBtn{ border-image:url(:/Kestro/MainView/Images/MainView/"
    "Clear_dis.svg); }%1 QPushButton:hover#m_pCloseBtn{ border-image:url(:/Kestro/MainView/"
    "Images/MainView/Clear.svg); }";

// The object names are what style sheets select by, as CLOSE_STYLE does with m_pCloseBtn. Hiding
// explicitly matters because Qt would otherwise show the child together with its cell.
template <class Widget>
Widget* Named(Widget* pWidget, const char* szName)
{
    pWidget->setObjectName(szName);
    pWidget->hide();
    return pWidget;
}

} // namespace

// Members are initialised in the order of their declaration, and Qt puts a later child above an
// earlier one, so the order in the class is also the first stacking order.
CCellOverlays::CCellOverlays(QWidget* pCell, const char* szCellClass, CLiveViewMenuMgr* pMenuMgr,
                             const CCellPlayback& playback, int iBarInset)
    : pEventTip(Named(new CLiveViewEventTip(pCell), "m_pLiveViewEventTip")),
      pStreamKey(Named(new CStreamKeyConfigWindow(CELL_FRAME, pCell, false), "m_pStreamKeyConfigWindow")),
      pStateBar(
          Named(new CStreamPlayStateBar(CELL_FRAME, pCell, iBarInset - CELL_FRAME), "Windows_m_pStateBar")),
      pTitle(Named(new CLiveViewWndTitle(pCell), "m_pTitleWidget")),
      pToolBar(
          Named(new CStreamPlayStateBarSupportTimeSlider(pMenuMgr, playback.pMenu, playback.pDisplay, pCell),
                "m_pToolBar")),
      pCloseBtn(Named(new QPushButton(pCell), "m_pCloseBtn")),
      pCenterPlayBtn(Named(new QPushButton(pCell), "m_pCenterPlayBtn")), m_pCell(pCell),
      m_iBarInset(iBarInset)
{
    pTitle->setFixedHeight(CELL_BAR_HEIGHT);
    pCloseBtn->setFixedSize(CELL_BAR_HEIGHT, CELL_BAR_HEIGHT);
    pCloseBtn->setStyleSheet(QString(CLOSE_STYLE).arg(szCellClass));
    pCloseBtn->setFocusPolicy(Qt::NoFocus); // it is there for the mouse alone
    // The close button's place stays free without it: icons must not jump when the mouse comes.
    pStateBar->SetRightOffset(pCloseBtn->width());
    pCenterPlayBtn->setFixedSize(CENTER_BUTTON_SIZE, CENTER_BUTTON_SIZE);
    pCenterPlayBtn->setCursor(Qt::PointingHandCursor);
    pCenterPlayBtn->setStyleSheet("image:url(\":/Kestro/Icon/Images/Public/Icon/PlayVideo.svg\");");
    for (QWidget* pWidget : {static_cast<QWidget*>(pStateBar), static_cast<QWidget*>(pToolBar)})
        pWidget->setMouseTracking(true);
}

QSize CCellOverlays::PictureRoom() const
{
    return m_pCell->size() - QSize(0, bDocked ? pToolBar->GetToolBarHeight() : 0);
}

void CCellOverlays::Place()
{
    // The close button and the state bar come before the title, whose width is what those two
    // leave over.
    pCloseBtn->move(m_pCell->width() - pCloseBtn->width() - CELL_FRAME, m_iBarInset);
    pStateBar->UpdatePosition();
    pEventTip->UpdateTip();
    pStreamKey->AdjustPosition();
    PlaceTitle();
    PlaceToolBar(pToolBar->GetToolBarHeight());
    pCenterPlayBtn->move(m_pCell->width() / 2 - CENTER_BUTTON_SIZE / 2,
                         m_pCell->height() / 2 - CENTER_BUTTON_SIZE / 2);
}

void CCellOverlays::Raise() const
{
    // Each raise puts a widget on top of all its siblings, so the last in this list ends up
    // highest. Keep the list in the order of the declarations.
    for (QWidget* pWidget : std::initializer_list<QWidget*>{pEventTip, pStreamKey, pStateBar, pTitle,
                                                            pToolBar, pCloseBtn, pCenterPlayBtn})
        pWidget->raise();
}

void CCellOverlays::PlaceTitle()
{
    // isHidden tells whether the bar itself was hidden, and so gives the right answer even while
    // the whole cell is not on screen.
    const int iStateBar = pStateBar->isHidden() ? 0 : pStateBar->width();
    pTitle->setGeometry(0, m_iBarInset, m_pCell->width() - iStateBar - pCloseBtn->width(), CELL_BAR_HEIGHT);
}

void CCellOverlays::PlaceToolBar(int iHeight)
{
    // ToolBarRect leaves CELL_FRAME below the bar; the shift turns that into the cell's inset. An
    // inset of 3 moves the bar up by 2, an inset of 1 not at all.
    pToolBar->setGeometry(ToolBarRect(m_pCell->size(), iHeight).translated(0, CELL_FRAME - m_iBarInset));
}

void CCellOverlays::UpdateHoverControls(bool bPlaying)
{
    const bool bStopped = !pCenterPlayBtn->isHidden(); // waits to be played again
    const bool bMessage = !pEventTip->isHidden();
    const bool bActive = bMouseInside && (bPlaying || bStopped);
    // A docked bar needs no mouse, but like the other it gives way to whatever covers the picture.
    pToolBar->setVisible((bActive || bDocked) && CanShowToolBar() &&
                         CStreamPlayStateBarSupportTimeSlider::IsToolBarEnabled());
    // Without a picture only the title tells whose place it is.
    pTitle->setVisible((bActive || bMessage || bStopped) && bShowTitle);
    // With the button disabled and the mouse over a playing picture, its visibility is left as it
    // is. Once the mouse leaves, bActive is false and the button is hidden again.
    if (!bCloseBtnDisabled || !bActive || bMessage || bStopped)
        UpdateCloseButton(bActive || (bMouseInside && bMessage));
}

void CCellOverlays::UpdateCloseButton(bool bHover)
{
    // In a stopped cell the mouse brings the button even when the caller passes false.
    pCloseBtn->setVisible(bHover || (bMouseInside && !pCenterPlayBtn->isHidden()));
}

bool CCellOverlays::CanShowToolBar() const
{
    return bShowToolBar && bHasButtons && pStreamKey->isHidden() && pEventTip->isHidden() &&
           pCenterPlayBtn->isHidden();
}

void CCellOverlays::ShowEventTip(const QString& strText)
{
    if (strText.isEmpty())
        return;
    pEventTip->SetTipText(strText);
    pTitle->ClearStreamInfo();
    // While a playback hides the live picture the text is only stored, and SetLiveShown brings it
    // up later. The play button also stays until the message really shows.
    pEventTip->setVisible(m_bLiveShown);
    if (m_bLiveShown)
        pCenterPlayBtn->hide();
}

void CCellOverlays::SetLiveShown(bool bShown)
{
    m_bLiveShown = bShown;
    pEventTip->setVisible(bShown && !pEventTip->IsEmpty());
}

void CCellOverlays::ShowCenterPlayButton()
{
    // An old message must go first, or SetLiveShown could bring it back over the stopped cell.
    pEventTip->ClearTip();
    pStreamKey->hide();
    pCenterPlayBtn->show();
}

} // namespace KestroPlayWindow
