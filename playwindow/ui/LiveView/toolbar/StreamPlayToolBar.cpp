#include "playwindow/ui/LiveView/toolbar/StreamPlayToolBar.h"

#include <Fundra/Fundra.h>
#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QEvent>

#include <algorithm>
#include <iterator>

namespace {

constexpr int LIVE_TYPE = 0;
constexpr int FISHEYE_TYPE = 2;
constexpr int BUTTON_SIZE = 25;
constexpr int SCREENSHOT_ITEM = 1;
constexpr int FISHEYE_ITEM = 7;
constexpr int RECORD_ITEM = 2;
constexpr int PLAYBACK_RECORD_ITEM = 9;
constexpr int STREAM_ITEM = 15;
constexpr int CANCEL_ALARM_ITEM = 20;

// The items of the client's configuration that stand for live entries.
struct Item
{
    int iItem;
    CLiveViewMenuMgr::LiveViewActionType enActionType;
    int iIcon;
    bool bPlaced = true; // the others keep to the menu
};
constexpr Item ITEMS[] = {
    {0, CLiveViewMenuMgr::ActionStopLiveView, 167, false},
    {1, CLiveViewMenuMgr::ActionScreenshot, 168},
    {RECORD_ITEM, CLiveViewMenuMgr::ActionRecording, 169},
    {3, CLiveViewMenuMgr::ActionPTZControl, 170, false},
    {4, CLiveViewMenuMgr::ActionAudio, 171},
    {5, CLiveViewMenuMgr::ActionDigitalZoom, 172},
    {6, CLiveViewMenuMgr::ActionInstantPlayback, 173},
    {FISHEYE_ITEM, CLiveViewMenuMgr::ActionFisheyeExpansion, 174, false},
    {STREAM_ITEM, CLiveViewMenuMgr::ActionStream, 184},
};

const Item* FindItem(int iItem)
{
    const auto* pItem = std::ranges::find(ITEMS, iItem, &Item::iItem);
    return pItem == std::end(ITEMS) ? nullptr : pItem;
}

QIcon IconOf(int iIcon)
{
    return KestroGUIToolkit::CUiSingleton<KestroGUIToolkit::CIconManager>::Instance()->GetIconCacheByType(
        iIcon);
}

void LogPoint(const char* szFormat, const QPoint& pt)
{
    Fundra::details::CLog::Instance().Info(
        "PlayWindow", Fundra::StringUtil::FormatString(szFormat, pt.x(), pt.y()), LOG4CXX_LOCATION);
}

} // namespace

CStreamPlayToolBar::CStreamPlayToolBar(CLiveViewMenuMgr* pLiveViewMenu, QWidget* pParent)
    : CPlayWndToolBar(pParent), m_pLiveViewMenu(pLiveViewMenu)
{
    setContentsMargins(0, 0, 0, 0);
    CreateButtons();
}

void CStreamPlayToolBar::SetMenuManager(CLiveViewMenuMgr* pLiveViewMenu)
{
    m_pLiveViewMenu = pLiveViewMenu;
    CreateButtons();
}

void CStreamPlayToolBar::SetToolbarStruct(const kestro::ToolbarStruct& struToolbar)
{
    m_struToolbar = struToolbar;
    CreateButtons();
}

void CStreamPlayToolBar::CreateButtons()
{
    for (size_t i = 0; i < std::size(m_struToolbar.aiItem); ++i) {
        const int iItem = m_struToolbar.aiItem[i];
        if (!FindItem(iItem))
            continue;
        if (iItem == FISHEYE_ITEM && !m_pExpandModeBtn)
            CreateExpandModeButton();
        QPointer<QToolButton>& pButton = m_mapButtons[iItem];
        if (!m_struToolbar.abShow[i]) {
            m_listPlaced.removeAll(pButton);
            delete pButton;
        } else if (!pButton) {
            pButton = CreateButton(iItem);
        }
    }
}

QToolButton* CStreamPlayToolBar::CreateButton(int iItem)
{
    const Item* pItem = FindItem(iItem);
    auto* pAction =
        m_pLiveViewMenu
            ? qobject_cast<KestroGUIToolkit::CAction*>(m_pLiveViewMenu->GetAction(pItem->enActionType))
            : nullptr;
    if (!pAction)
        return nullptr;
    auto* pButton = new QToolButton(this);
    pButton->setFixedSize(BUTTON_SIZE, BUTTON_SIZE);
    pButton->installEventFilter(this);
    pAction->setLinkButtonIcon(IconOf(pItem->iIcon));
    pAction->SetLinkButton(pButton);
    if (iItem == STREAM_ITEM) {
        m_pLiveViewMenu->GetStreamTypeMenu()->installEventFilter(this);
        connect(pButton, &QToolButton::clicked, this, &CStreamPlayToolBar::onShowStreamTypeMenu);
    }
    return pButton;
}

QToolButton* CStreamPlayToolBar::ButtonOf(int iItem) const
{
    const auto it = m_mapButtons.find(iItem);
    return it == m_mapButtons.end() ? nullptr : it->second.data();
}

void CStreamPlayToolBar::SetRecordActionVisible(bool bVisible)
{
    if (m_pLiveViewMenu && ButtonOf(m_iToolBarType == LIVE_TYPE ? RECORD_ITEM : PLAYBACK_RECORD_ITEM))
        m_pLiveViewMenu->SetActionVisible(CLiveViewMenuMgr::ActionRecording, bVisible);
}

void CStreamPlayToolBar::SetCancelAlarmVisible(bool bVisible)
{
    m_bCancelAlarmVisible = bVisible;
    // The button follows its entry.
    if (m_pLiveViewMenu && m_iToolBarType == LIVE_TYPE && ButtonOf(CANCEL_ALARM_ITEM))
        m_pLiveViewMenu->SetActionVisible(CLiveViewMenuMgr::ActionCancelAlarm, bVisible);
}

void CStreamPlayToolBar::SetToolBarType(int iType)
{
    m_iToolBarType = iType;
    DeleteWidgets(m_listPlaced);
    m_listPlaced.clear();
    for (const auto& [iItem, pButton] : m_mapButtons)
        if (pButton)
            KestroGUIToolkit::CAction::OfLinkButton(pButton)->setVisible(false);
    for (size_t i = 0; iType == LIVE_TYPE && i < std::size(m_struToolbar.aiItem); ++i) {
        const Item* pItem = FindItem(m_struToolbar.aiItem[i]);
        if (!pItem || !pItem->bPlaced)
            continue;
        if (QToolButton* pButton = m_mapButtons[pItem->iItem])
            m_listPlaced.append(pButton);
        if (m_pLiveViewMenu)
            m_pLiveViewMenu->SetActionVisible(pItem->enActionType, true);
    }
    SetCancelAlarmVisible(m_bCancelAlarmVisible);
    PlaceFisheyeButtons(iType == FISHEYE_TYPE);
    AddWidgets(1, m_listPlaced);
    LayoutAll();
}

void CStreamPlayToolBar::CreateExpandModeButton()
{
    constexpr int ICON = 176;
    constexpr QSize SIZE(40, 24);
    m_pExpandModeBtn = new QToolButton(this);
    m_pExpandModeBtn->setObjectName("m_pExpandModeBtn");
    m_pExpandModeBtn->setFixedSize(SIZE);
    m_pExpandModeBtn->setIconSize(SIZE);
    m_pExpandModeBtn->setIcon(IconOf(ICON));
    m_pExpandModeBtn->setAutoRaise(true);
    m_pExpandModeBtn->setToolTip(tr("ExpandingMode"));
    m_pExpandModeBtn->hide();
    connect(m_pExpandModeBtn, &QToolButton::clicked, this, &CStreamPlayToolBar::signalFisheyeModeBtnClicked);
}

// Expanded, a fisheye camera has the choice of its layout, the snapshot and the way back.
void CStreamPlayToolBar::PlaceFisheyeButtons(bool bExpanded)
{
    using KestroGUIToolkit::CAction;
    enum { ExpandIcon = 174, CloseIcon = 175 };
    if (const QToolButton* pButton = ButtonOf(FISHEYE_ITEM))
        CAction::OfLinkButton(pButton)->setLinkButtonIcon(IconOf(bExpanded ? CloseIcon : ExpandIcon));
    if (m_pExpandModeBtn) {
        DeleteWidgets({m_pExpandModeBtn});
        if (bExpanded)
            AddWidgets(0, {m_pExpandModeBtn});
        m_pExpandModeBtn->setVisible(bExpanded);
    }
    for (const int iItem : {SCREENSHOT_ITEM, FISHEYE_ITEM}) {
        if (QToolButton* pButton = bExpanded ? ButtonOf(iItem) : nullptr) {
            CAction::OfLinkButton(pButton)->setVisible(true);
            m_listPlaced.append(pButton);
        }
    }
}

void CStreamPlayToolBar::onShowStreamTypeMenu()
{
    QMenu* pMenu = m_pLiveViewMenu ? m_pLiveViewMenu->GetStreamTypeMenu() : nullptr;
    const QToolButton* pButton = ButtonOf(STREAM_ITEM);
    if (!pMenu || !pButton)
        return;
    bPopupOpen = true;
    LogPoint("m_pStreamTypeBtn geometry x is %d ,geometry y is %d", pButton->pos());
    m_pLiveViewMenu->UpdateStreamTypeChecked();
    const QPoint pt = pButton->mapToGlobal(QPoint(0, pButton->height() + 1));
    LogPoint("m_pStreamTypeBtn point.x is %d ,point.y is %d", pt);
    pMenu->setWindowFlag(Qt::WindowDoesNotAcceptFocus);
    pMenu->setAttribute(Qt::WA_ShowWithoutActivating);
    pMenu->popup(pt);
}

bool CStreamPlayToolBar::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pEvent->type() == QEvent::Hide && m_pLiveViewMenu &&
        pWatched == m_pLiveViewMenu->GetStreamTypeMenu()) {
        if (std::exchange(bPopupOpen, false))
            emit signalHideToolBarAndTopWidget();
    }
    // A button that opens a pop-up leaves the selection as it is.
    if (pEvent->type() == QEvent::MouseButtonPress && qobject_cast<QToolButton*>(pWatched) &&
        pWatched != ButtonOf(STREAM_ITEM))
        emit SignalToolButtonPressed();
    return CPlayWndToolBar::eventFilter(pWatched, pEvent);
}
