#include "playwindow/ui/LiveView/cell/CellOverlays.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/ui/LiveView/cell/CellGeometry.h"

namespace KestroPlayWindow {

namespace {

constexpr int CENTER_BUTTON_SIZE = 35;

constexpr char CLOSE_STYLE[] =
    "CStreamPlayWindowWithTask QPushButton#m_pCloseBtn{ border-image:url(:/Kestro/MainView/Images/MainView/"
    "Clear_dis.svg); }CStreamPlayWindowWithTask QPushButton:hover#m_pCloseBtn{ "
    "border-image:url(:/Kestro/MainView/"
    "Images/MainView/Clear.svg); }";

template <class Widget>
Widget* Named(Widget* pWidget, const char* szName)
{
    pWidget->setObjectName(szName);
    pWidget->hide();
    return pWidget;
}

bool IsToolBarEnabled()
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    return pConfig && pConfig->IsPlayWindowToolBarEnabled();
}

} // namespace

CCellOverlays::CCellOverlays(QWidget* pCell, CLiveViewMenuMgr* pMenuMgr)
    : pEventTip(Named(new CLiveViewEventTip(pCell), "m_pLiveViewEventTip")),
      pStreamKey(Named(new CStreamKeyConfigWindow(CELL_FRAME, pCell, false), "m_pStreamKeyConfigWindow")),
      pStateBar(Named(new CStreamPlayStateBar(CELL_FRAME, pCell, 0), "Windows_m_pStateBar")),
      pTitle(Named(new CLiveViewWndTitle(pCell), "m_pTitleWidget")),
      pToolBar(Named(new CStreamPlayStateBarSupportTimeSlider(pMenuMgr, pCell), "m_pToolBar")),
      pCloseBtn(Named(new QPushButton(pCell), "m_pCloseBtn")),
      pCenterPlayBtn(Named(new QPushButton(pCell), "m_pCenterPlayBtn")), m_pCell(pCell)
{
    pTitle->setFixedHeight(CELL_BAR_HEIGHT);
    pCloseBtn->setFixedSize(CELL_BAR_HEIGHT, CELL_BAR_HEIGHT);
    pCloseBtn->setStyleSheet(CLOSE_STYLE);
    pCenterPlayBtn->setFixedSize(CENTER_BUTTON_SIZE, CENTER_BUTTON_SIZE);
    pCenterPlayBtn->setCursor(Qt::PointingHandCursor);
    pCenterPlayBtn->setStyleSheet(
        "border:none;image:url(\":/Kestro/Icon/Images/Public/Icon/PlayVideo.svg\");");
    for (QWidget* pWidget : {static_cast<QWidget*>(pStateBar), static_cast<QWidget*>(pToolBar)})
        pWidget->setMouseTracking(true);
}

void CCellOverlays::Place()
{
    pCloseBtn->move(m_pCell->width() - pCloseBtn->width() - CELL_FRAME, CELL_FRAME);
    pStateBar->UpdatePosition();
    pEventTip->UpdateTip();
    pStreamKey->AdjustPosition();
    PlaceTitle();
    PlaceToolBar(pToolBar->GetToolBarHeight());
    pCenterPlayBtn->move(m_pCell->width() / 2 - CENTER_BUTTON_SIZE / 2,
                         m_pCell->height() / 2 - CENTER_BUTTON_SIZE / 2);
}

void CCellOverlays::PlaceTitle()
{
    const int iStateBar = pStateBar->isHidden() ? 0 : pStateBar->width();
    const int iCloseBtn = bShowCloseBtn ? pCloseBtn->width() : 0;
    pTitle->setGeometry(0, CELL_FRAME, m_pCell->width() - iStateBar - iCloseBtn, CELL_BAR_HEIGHT);
}

void CCellOverlays::PlaceToolBar(int iHeight)
{
    pToolBar->setGeometry(ToolBarRect(m_pCell->size(), iHeight));
}

bool CCellOverlays::CanShowToolBar() const
{
    return bShowToolBar && IsToolBarEnabled() && pStreamKey->isHidden() && pEventTip->isHidden() &&
           pCenterPlayBtn->isHidden();
}

void CCellOverlays::ShowHoverControls()
{
    pToolBar->setVisible(CanShowToolBar());
    UpdateCloseButton(true);
    pTitle->show();
}

void CCellOverlays::HideHoverControls()
{
    pToolBar->hide();
    pTitle->hide();
    UpdateCloseButton(false);
}

void CCellOverlays::UpdateCloseButton(bool bHover)
{
    // A stopped cell that waits to be played again can always be closed.
    const bool bShow = (bHover && bShowCloseBtn) || (bMouseInside && !pCenterPlayBtn->isHidden());
    pCloseBtn->setVisible(bShow);
    pStateBar->SetRightOffset(bShow ? pCloseBtn->width() : 0);
}

void CCellOverlays::ShowEventTip(const QString& strText)
{
    if (strText.isEmpty())
        return;
    pCenterPlayBtn->hide();
    pEventTip->SetTipText(strText);
    pEventTip->show();
    pToolBar->hide();
}

void CCellOverlays::ShowCenterPlayButton()
{
    pEventTip->ClearTip();
    pStreamKey->hide();
    pToolBar->hide();
    pCenterPlayBtn->show();
}

} // namespace KestroPlayWindow
