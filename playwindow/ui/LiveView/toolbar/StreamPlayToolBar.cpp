/*
 * Fills a bar with tool buttons that stand for menu entries and rearranges them for each type of
 * bar. Buttons are created when the menus and the configuration arrive, and kept from one layout
 * to the next. SetToolBarType then runs three steps in a fixed order: clear the old layout,
 * collect widgets and actions into the lists, hand the lists to the base class. A linked button
 * shows and hides with its menu entry, so much of the code sets the entry's visibility and leaves
 * the button alone. The pop-ups share bPopupOpen, which is set on opening and reset by the event
 * filter when they hide.
 */
#include "playwindow/ui/LiveView/toolbar/StreamPlayToolBar.h"

#include "playwindow/common/ActionLook.h"
#include "playwindow/common/Log.h"
#include "playwindow/ui/LiveView/alarm/AlarmIOControlWidget.h"
#include "playwindow/ui/LiveView/menu/TaskLiveviewMenuMgr.h"
#include "playwindow/ui/LiveView/menu/TaskPlaybackMenuMgr.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include <Fundra/Fundra.h>
#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QEvent>
#include <QtCore/QLoggingCategory>
#include <QtGui/QScreen>
#include <QtWidgets/QApplication>

#include <algorithm>
#include <iterator>

namespace {

// Quiet unless switched on: QT_LOGGING_RULES="playwindow.toolbar.debug=true".
Q_LOGGING_CATEGORY(toolBarLog, "playwindow.toolbar", QtInfoMsg)

using Menu = CLiveViewMenuMgr;
using Extended = KestroPlayWindow::ExtendedButtons;

// The type numbers match ToolBarType of the bar that owns this one, which passes its number on
// unchanged. A change has to be made in both places.
constexpr int LIVE_TYPE = 0;
constexpr int PLAYBACK_TYPE = 1;
constexpr int FISHEYE_TYPE = 2;
constexpr int TASK_LIVE_TYPE = 3;
constexpr int TASK_PLAYBACK_TYPE = 4;
constexpr int SINGLE_BUTTON_TYPE = 5;
constexpr int BUTTON_SIZE = 25;
// The item numbers are what the configuration holds and what m_mapButtons is keyed by. The items
// named here are those that the code treats specially; the others appear in the table alone.
constexpr int SCREENSHOT_ITEM = 1;
constexpr int FISHEYE_ITEM = 7;
constexpr int RECORD_ITEM = 2;
constexpr int PLAYBACK_ITEM = 6;
constexpr int STREAM_ITEM = 15;
constexpr int TRACKING_ITEM = 16;
constexpr int FIRE_SOURCE_ITEM = 17;
constexpr int THERMOMETRY_ITEM = 19;
constexpr int CANCEL_ALARM_ITEM = 20;
constexpr int LOCK_ITEM = 24;
constexpr int ALARM_OUTPUT_ITEM = 25;
constexpr int LOCK_ICON = 193;
// The same icon as the recording item; the single button for audio recording borrows it.
constexpr int RECORD_ICON = 169;
constexpr int OPEN_LOCK_ICON = 195;

// Their buttons do not depend on the client's configuration.
constexpr Menu::LiveViewActionType LOCK_BUTTONS[] = {Menu::ActionOpenLock,      Menu::ActionCycle,
                                                     Menu::ActionCyclePrevious, Menu::ActionCycleNext,
                                                     Menu::ActionCycleTime,     Menu::ActionCycleTimePrevious,
                                                     Menu::ActionCycleTimeNext};

// The items of the client's configuration that stand for live entries.
struct Item
{
    // The key for FindItem, which takes the first match, so a number may stand here just once.
    int iItem;
    CLiveViewMenuMgr::LiveViewActionType enActionType;
    int iIcon;
    bool bPlaced = true;                  // the others keep to the menu
    bool Extended::* pbAllowed = nullptr; // an extended button shows only where the camera allows it
};
// The order of the rows does not matter: the order on the bar comes from the configuration. The
// lock item has no entry of its own in the live menu, hence ActionNone; ActionOf gives it
// m_pLockOperationsAction instead.
constexpr Item ITEMS[] = {
    {0, Menu::ActionStopLiveView, 167, false},
    {1, Menu::ActionScreenshot, 168},
    {RECORD_ITEM, Menu::ActionRecording, 169},
    {3, Menu::ActionPTZControl, 170, false},
    {4, Menu::ActionAudio, 171},
    {5, Menu::ActionDigitalZoom, 172},
    {PLAYBACK_ITEM, Menu::ActionInstantPlayback, 173},
    {STREAM_ITEM, Menu::ActionStream, 184},
    {FISHEYE_ITEM, Menu::ActionFisheyeExpansion, 174, true, &Extended::bFisheye},
    {TRACKING_ITEM, Menu::ActionAutoTracking, 185, true, &Extended::bTracking},
    {FIRE_SOURCE_ITEM, Menu::ActionFireSourceInformation, 186, true, &Extended::bFireSource},
    {18, Menu::ActionPanoramicView, 187, true, &Extended::bPanoramicView},
    {THERMOMETRY_ITEM, Menu::ActionManualTemperatureDisplay, 188, true, &Extended::bManualThermometry},
    {CANCEL_ALARM_ITEM, Menu::ActionCancelAlarm, 189, true, &Extended::bCancelAlarm},
    {21, Menu::ActionLinkToAccessControlPoint, 190, true, &Extended::bLinkAccessPoint},
    {22, Menu::ActionShieldedArea, 191, true, &Extended::bShieldedArea},
    {23, Menu::ActionExhaustGasInfo, 192, true, &Extended::bExhaustGas},
    {LOCK_ITEM, Menu::ActionNone, LOCK_ICON, true, &Extended::bLockOperations},
    {ALARM_OUTPUT_ITEM, Menu::ActionAlarmOutputControl, 194, true, &Extended::bAlarmOutput},
};

// Null for a number that the table does not know. ActionOf and CreateButton use the result
// unchecked, so they may only be called with items that have been found before.
const Item* FindItem(int iItem)
{
    const auto* pItem = std::ranges::find(ITEMS, iItem, &Item::iItem);
    return pItem == std::end(ITEMS) ? nullptr : pItem;
}

// These two open a pop-up and follow no entry of the menu.
bool IsLinkButton(int iItem)
{
    return iItem != LOCK_ITEM && iItem != ALARM_OUTPUT_ITEM;
}

QPoint PointUnder(const QWidget& button)
{
    // One pixel below the button's lower edge. PopUpUnder relies on that pixel when it turns a
    // menu upwards.
    return button.mapToGlobal(QPoint(0, button.height() + 1));
}

// The format has to take two ints, x first and then y.
void LogPoint(const char* szFormat, const QPoint& pt,
              const KestroPlayWindow::Place& place = KestroPlayWindow::Place::current())
{
    KestroPlayWindow::LogInfo("PlayWindow", Fundra::StringUtil::FormatString(szFormat, pt.x(), pt.y()),
                              place);
}

} // namespace

CStreamPlayToolBar::CStreamPlayToolBar(CLiveViewMenuMgr* pLiveViewMenu,
                                       KestroPlayWindow::CPlaybackMenuManager* pPlaybackMenu,
                                       QWidget* pParent)
    : CPlayWndToolBar(pParent), m_pLiveViewMenu(pLiveViewMenu), m_pPlaybackMenu(pPlaybackMenu),
      m_pSeparator(new QFrame(this)), m_pSeparatorAction(new QAction(this)),
      m_pLockOperationsAction(new QAction(CachedIcon(LOCK_ICON), tr("LockOperations"), this)),
      m_pLockMenu(new KestroGUIToolkit::CMenu(this)), m_pFireInfoMenu(new KestroGUIToolkit::CMenu(this))
{
    setContentsMargins(0, 0, 0, 0);
    m_pSeparator->setFixedSize(1, 12);
    m_pSeparator->setStyleSheet("QFrame{background:rgba(255,255,255,0.8);}");
    m_pSeparator->hide();
    m_pSeparatorAction->setVisible(false);
    m_pLockOperationsAction->setMenu(m_pLockMenu);
    // The filter is how the bar learns that a menu has closed; without it bPopupOpen would stay
    // set.
    m_pLockMenu->installEventFilter(this);
    m_pFireInfoMenu->installEventFilter(this);
    CreateLiveButtons();
    CreatePlaybackButtons();
    CreateSingleButton();
}

void CStreamPlayToolBar::SetMenuManager(CLiveViewMenuMgr* pLiveViewMenu,
                                        KestroPlayWindow::CPlaybackMenuManager* pPlaybackMenu)
{
    m_pLiveViewMenu = pLiveViewMenu;
    m_pPlaybackMenu = pPlaybackMenu;
    // The create methods skip what exists and retry what could not be made without a menu. So this
    // call and SetToolbarStruct may come in either order, and the second one completes the
    // buttons.
    CreateLiveButtons();
    CreatePlaybackButtons();
    CreateSingleButton();
}

void CStreamPlayToolBar::SetToolbarStruct(const kestro::ToolbarStruct& struToolbar)
{
    m_struToolbar = struToolbar;
    // This creates or deletes buttons but places none; new ones appear with the next
    // SetToolBarType. The single button is left out because it does not depend on the
    // configuration.
    CreateLiveButtons();
    CreatePlaybackButtons();
}

void CStreamPlayToolBar::CreateLiveButtons()
{
    for (size_t i = 0; i < std::size(m_struToolbar.aiItem); ++i) {
        const int iItem = m_struToolbar.aiItem[i];
        // The configuration may hold numbers that stand for no live entry; they get no button.
        if (!FindItem(iItem))
            continue;
        if (iItem == FISHEYE_ITEM && !m_pExpandModeBtn)
            CreateExpandModeButton();
        // A reference into the map: what is assigned below is stored there. A button that cannot
        // be made leaves an empty entry, which the next call tries again.
        QPointer<QToolButton>& pButton = m_mapButtons[iItem];
        if (!m_struToolbar.abShow[i]) {
            // The list holds plain pointers, so the button must leave it before it is deleted. The
            // map's own pointer turns null by itself, so the button can be created anew later.
            m_listPlaced.removeAll(pButton);
            delete pButton;
        } else if (!pButton) {
            pButton = CreateButton(iItem);
        }
    }
    CreateLockButtons();
}

void CStreamPlayToolBar::CreatePlaybackButtons()
{
    // Nothing is placed again here, so the bar waits for the next SetToolBarType.
    if (m_iToolBarType == PLAYBACK_TYPE)
        ClearLayout(); // some of what is placed may go
    m_playbackButtons.Create(m_pPlaybackMenu, m_struToolbar);
}

void CStreamPlayToolBar::CreateSingleButton()
{
    // The cast gives null for a null entry as well, so the one check below covers a missing menu,
    // a missing entry and an entry of another class.
    auto* pAction = qobject_cast<KestroGUIToolkit::CAction*>(
        m_pLiveViewMenu ? m_pLiveViewMenu->GetAction(Menu::ActionAudioRecord) : nullptr);
    if (!pAction || m_pSingleBtn)
        return;
    m_pSingleBtn = new QToolButton(this);
    m_pSingleBtn->setFixedSize(BUTTON_SIZE, BUTTON_SIZE);
    m_pSingleBtn->installEventFilter(this);
    // The button follows its entry, so this keeps it out of sight until PlaceSingleButton shows
    // the entry.
    pAction->setVisible(false);
    pAction->setLinkButtonIcon(CachedIcon(RECORD_ICON));
    pAction->SetLinkButton(m_pSingleBtn);
}

// Returns null without a menu, or when a linked item has no CAction to link to. The lock and alarm
// output buttons need no entry, so these two are made with a menu alone.
QToolButton* CStreamPlayToolBar::CreateButton(int iItem)
{
    using ToolBar = CStreamPlayToolBar;
    auto* pAction = qobject_cast<KestroGUIToolkit::CAction*>(ActionOf(iItem));
    if (!m_pLiveViewMenu || (IsLinkButton(iItem) && !pAction))
        return nullptr;
    auto* pButton = new QToolButton(this);
    pButton->setFixedSize(BUTTON_SIZE, BUTTON_SIZE);
    // Lets eventFilter see the press, which selects the cell.
    pButton->installEventFilter(this);
    const QIcon icon = CachedIcon(FindItem(iItem)->iIcon);
    if (IsLinkButton(iItem)) {
        pAction->setLinkButtonIcon(icon);
        pAction->SetLinkButton(pButton);
    } else {
        // No link sets the look or the visibility of these two, so both are set here;
        // HandOverLayout shows them once they are placed.
        pButton->setIcon(icon);
        pButton->setIconSize({18, 18});
        pButton->setAutoRaise(true);
        pButton->hide();
    }
    switch (iItem) {
    case PLAYBACK_ITEM:
        // The menu belongs to the menu manager, but the bar must hear of its closing to reset
        // bPopupOpen.
        m_pLiveViewMenu->GetInstantPlaybackMenu()->installEventFilter(this);
        connect(pButton, &QToolButton::clicked, this, &ToolBar::OnShowPlaybackRelayMenu);
        break;
    case STREAM_ITEM:
        m_pLiveViewMenu->GetStreamTypeMenu()->installEventFilter(this);
        connect(pButton, &QToolButton::clicked, this, &ToolBar::onShowStreamTypeMenu);
        break;
    case FIRE_SOURCE_ITEM:
        // The entry is linked to the button and also sits in the small menu that a click opens.
        m_pFireInfoMenu->addAction(pAction);
        connect(pButton, &QToolButton::clicked, this, &ToolBar::onShowFireInfoMenu);
        break;
    case CANCEL_ALARM_ITEM:
        connect(pButton, &QToolButton::clicked, this, &ToolBar::signalDetectorSilenceBtnClicked);
        break;
    case LOCK_ITEM:
        pButton->setToolTip(tr("LockOperations"));
        connect(pButton, &QToolButton::clicked, this, &ToolBar::onShowClockMenu);
        break;
    case ALARM_OUTPUT_ITEM:
        pButton->setToolTip(tr("AlarmOutputControl"));
        connect(pButton, &QToolButton::clicked, this, &ToolBar::onShowAlarmOutPutDialog);
        break;
    }
    return pButton;
}

QAction* CStreamPlayToolBar::ActionOf(int iItem) const
{
    if (iItem == LOCK_ITEM)
        return m_pLockOperationsAction;
    return m_pLiveViewMenu ? m_pLiveViewMenu->GetAction(FindItem(iItem)->enActionType) : nullptr;
}

// Null both for an item that never had an entry in the map and for one whose button has been
// deleted. Uses find, since the index operator would add empty entries.
QToolButton* CStreamPlayToolBar::ButtonOf(int iItem) const
{
    const auto it = m_mapButtons.find(iItem);
    return it == m_mapButtons.end() ? nullptr : it->second.data();
}

void CStreamPlayToolBar::SetRecordActionVisible(bool bVisible)
{
    // Every type except the live one asks the playback buttons, task and fisheye types included.
    // Without a matching button the menu entry is left as it is.
    const bool bHasButton =
        m_iToolBarType == LIVE_TYPE
            ? ButtonOf(RECORD_ITEM) != nullptr
            : m_playbackButtons.Has(KestroPlayWindow::PlaybackMenuParam::PlaybackActionRecording);
    if (m_pLiveViewMenu && bHasButton)
        m_pLiveViewMenu->SetActionVisible(Menu::ActionRecording, bVisible);
}

void CStreamPlayToolBar::SetCancelAlarmVisible(bool bVisible)
{
    m_bCancelAlarmVisible = bVisible;
    // The button follows its entry.
    if (m_pLiveViewMenu && m_iToolBarType == LIVE_TYPE && ButtonOf(CANCEL_ALARM_ITEM))
        m_pLiveViewMenu->SetActionVisible(Menu::ActionCancelAlarm, bVisible);
}

void CStreamPlayToolBar::SetManualThermometryVisible(bool bVisible)
{
    m_bManualThermometryVisible = bVisible;
    // In the other types the new layout has hidden the entry, and showing it would bring up a
    // button that is not placed there.
    if (m_pLiveViewMenu && m_iToolBarType == LIVE_TYPE && ButtonOf(THERMOMETRY_ITEM))
        m_pLiveViewMenu->SetActionVisible(Menu::ActionManualTemperatureDisplay, bVisible);
}

void CStreamPlayToolBar::SetManualThermometryEnabled(bool bEnabled)
{
    QToolButton* pButton = ButtonOf(THERMOMETRY_ITEM);
    if (!m_pLiveViewMenu || !pButton)
        return;
    m_pLiveViewMenu->SetActionEnabled(Menu::ActionManualTemperatureDisplay, bEnabled);
    pButton->setIcon(QIcon(bEnabled
                               ? ":/Kestro/Toolbar/Images/Public/Control/Toolbar/ManualThermometry_dis.svg"
                               : ":/Kestro/Toolbar/Images/Public/Menu/ManualShow_nor.svg"));
}

void CStreamPlayToolBar::SetOpenLockVisible(bool bVisible)
{
    // Kept as well as applied: each new layout hides the lock entries, and PlaceLiveButtons
    // restores them from these flags.
    m_doorButtons.bOpenLock = bVisible;
    ShowLockButtons();
}

void CStreamPlayToolBar::SetLockButtonsVisible(bool bVisible)
{
    m_doorButtons.bLockButtons = bVisible;
    ShowLockButtons();
}

void CStreamPlayToolBar::CreateLockButtons()
{
    if (!m_pLiveViewMenu)
        return;
    for (const Menu::LiveViewActionType enType : LOCK_BUTTONS) {
        auto* pAction = qobject_cast<KestroGUIToolkit::CAction*>(m_pLiveViewMenu->GetAction(enType));
        // Buttons that exist are kept, and entries that the menu lacks are passed over, so
        // repeated calls are harmless.
        if (!pAction || m_mapLockButtons.contains(enType))
            continue;
        QToolButton* pButton = m_mapLockButtons[enType] = new QToolButton(this);
        // The cycle time button is twice as wide, 50 instead of 25.
        pButton->setFixedSize(enType == Menu::ActionCycleTime ? 2 * BUTTON_SIZE : BUTTON_SIZE, BUTTON_SIZE);
        pButton->installEventFilter(this);
        if (enType == Menu::ActionOpenLock)
            pAction->setLinkButtonIcon(CachedIcon(OPEN_LOCK_ICON));
        pAction->SetLinkButton(pButton);
    }
}

// Each follows its entry.
void CStreamPlayToolBar::ShowLockButtons()
{
    if (!m_pLiveViewMenu)
        return;
    // The open lock entry has a flag of its own; the other six share bLockButtons. The map holds
    // just those whose menu entry was found.
    for (const auto& [enType, pButton] : m_mapLockButtons)
        m_pLiveViewMenu->SetActionVisible(
            enType, enType == Menu::ActionOpenLock ? m_doorButtons.bOpenLock : m_doorButtons.bLockButtons);
}

// --- layouts ---

void CStreamPlayToolBar::SetToolBarType(int iType, bool bReverseEnabled, bool bHidePlayControls)
{
    // Stored before anything is placed, since the other methods go by it to see which buttons are
    // in use.
    m_iToolBarType = iType;
    ClearLayout();
    if (iType == LIVE_TYPE)
        PlaceLiveButtons();
    else if (iType == PLAYBACK_TYPE)
        PlacePlaybackButtons(bReverseEnabled, bHidePlayControls);
    else if (iType == TASK_LIVE_TYPE)
        PlaceTaskLiveButtons();
    else if (iType == TASK_PLAYBACK_TYPE)
        PlaceTaskPlaybackButtons();
    // These two run for every type, not just their own: with false they hide the audio recording
    // entry and give the fisheye button its normal icon back.
    PlaceSingleButton(iType == SINGLE_BUTTON_TYPE);
    PlaceFisheyeButtons(iType == FISHEYE_TYPE);
    HandOverLayout();
}

void CStreamPlayToolBar::SetLiveLayoutParam(const KestroPlayWindow::StreamToolBarParam& struParam)
{
    if (struParam.strDeviceGuid != m_struLiveLayout.strDeviceGuid)
        CloseDevicePopups(); // a click would work another device than the user means
    m_struLiveLayout = struParam;
    // In another type the values are just stored; the next switch to the live type lays out with
    // them.
    if (m_iToolBarType == LIVE_TYPE)
        SetToolBarType(LIVE_TYPE);
}

void CStreamPlayToolBar::ClearLayout()
{
    // The exchange empties the member before the old widgets are handled, so the new layout starts
    // from an empty list. The buttons themselves stay in their own members for later layouts.
    DeleteWidgets(std::exchange(m_listPlaced, {}));
    DeleteActions(std::exchange(m_listPlacedActions, {}));
    DeleteWidgets(m_left.listWidgets);
    DeleteActions(m_left.listActions);
    m_left = {};
    // Linked buttons follow their entries, so taking them off the bar is not enough: the entries
    // are hidden too, and each layout shows again what it places.
    HideAllActions();
}

// Reaches the live entries through their buttons. An entry without a button is not touched, which
// PlaceLiveButtons has to allow for.
void CStreamPlayToolBar::HideAllActions()
{
    m_playbackButtons.HideActions();
    // Either task menu may be absent or gone already, hence the check for each.
    for (TaskMenuBase* pMenu : {m_pTaskLiveViewMenu.data(), m_pTaskPlaybackMenu.data()})
        if (pMenu)
            pMenu->HideLinkButtons();
    // The fire source entry is also the content of m_pFireInfoMenu and keeps its visibility. The
    // lock and alarm output buttons have no linked entry, so the inner check passes over them.
    for (const auto& [iItem, pButton] : m_mapButtons)
        if (pButton && iItem != FIRE_SOURCE_ITEM)
            if (QAction* pAction = KestroGUIToolkit::CAction::OfLinkButton(pButton))
                pAction->setVisible(false);
    if (m_pLiveViewMenu)
        for (const auto& [enType, pButton] : m_mapLockButtons)
            m_pLiveViewMenu->SetActionVisible(enType, false);
}

void CStreamPlayToolBar::HandOverLayout()
{
    // Group 0 takes the left side and group 1 the rest; the actions go over in the same order,
    // left ones first.
    AddWidgets(0, m_left.listWidgets);
    AddWidgets(1, m_listPlaced);
    AddActions(m_left.listActions, m_listPlacedActions);
    for (QWidget* pWidget : qAsConst(m_listPlaced))
        if (!KestroGUIToolkit::CAction::OfLinkButton(pWidget)) // the others show with their entries
            pWidget->show();
    LayoutAll();
}

// The extended buttons stand before the basic ones, in the reverse order of the configuration.
void CStreamPlayToolBar::PlaceLiveButtons()
{
    // ClearLayout has just hidden the lock entries, so they are set again from the stored flags.
    ShowLockButtons();
    int iExtended = 0;
    for (const int iItem : m_struToolbar.aiItem) {
        const Item* pItem = FindItem(iItem);
        // The last test drops an item that the configuration names twice, once its button is
        // placed.
        if (!pItem || !pItem->bPlaced || m_listPlaced.contains(ButtonOf(iItem)))
            continue;
        if (!pItem->pbAllowed) {
            if (QToolButton* pButton = ButtonOf(iItem)) {
                m_listPlaced.append(pButton);
                m_listPlacedActions.append(ActionOf(iItem));
            }
            // Outside the check for a button, so a basic entry stays in the menu even when the
            // configuration gives it no button.
            if (QAction* pAction = ActionOf(iItem))
                pAction->setVisible(true);
        } else if (ButtonOf(iItem) && m_struLiveLayout.*pItem->pbAllowed) {
            // Example: with the items 1, 7, 16, 6, all with buttons and 7 and 16 allowed, the list
            // grows as 1, then 7 1, then 16 7 1, then 16 7 1 6. Two extended buttons are counted,
            // so the separator goes in at index 2: 16 7 | 1 6.
            PlaceExtendedButton(iItem);
            ++iExtended;
        } else if (iItem == TRACKING_ITEM && m_pLiveViewMenu) {
            qCDebug(toolBarLog) << "m_pTrackToolBtn setVisible false";
            // Needed for the case without a button, in which HideAllActions does not reach the
            // entry.
            m_pLiveViewMenu->SetActionVisible(Menu::ActionAutoTracking, false);
        }
    }
    // The separator goes in only if both groups have a button; with one group alone it would stand
    // at an edge.
    if (iExtended > 0 && iExtended < m_listPlaced.size()) {
        m_listPlaced.insert(iExtended, m_pSeparator);
        m_listPlacedActions.insert(iExtended, m_pSeparatorAction);
    }
}

void CStreamPlayToolBar::PlaceExtendedButton(int iItem)
{
    QAction* pAction = ActionOf(iItem);
    m_listPlaced.prepend(ButtonOf(iItem));
    // Prepended even when null, so that both lists stay parallel and the separator's index fits
    // both.
    m_listPlacedActions.prepend(pAction);
    // Showing the entry also shows its linked button. The alarm output entry stays hidden, since
    // its button opens a pop-up and is shown by HandOverLayout.
    if (pAction)
        pAction->setVisible(iItem != ALARM_OUTPUT_ITEM);
    // FillLockMenu uses the menu unchecked, so the test belongs here.
    if (iItem == LOCK_ITEM && m_pLiveViewMenu)
        FillLockMenu();
}

void CStreamPlayToolBar::PlacePlaybackButtons(bool bReverseEnabled, bool bHidePlayControls)
{
    // If the owner has a playback bar of its own, the left side stays empty, as ClearLayout left
    // it.
    if (bSteersPlayback)
        m_left = m_playbackButtons.Steering(bReverseEnabled, bHidePlayControls);
    const auto tools = m_playbackButtons.Tools(m_pPlaybackMenu, m_struToolbar);
    m_listPlaced = tools.listWidgets;
    m_listPlacedActions = tools.listActions;
}

void CStreamPlayToolBar::PlaceSingleButton(bool bPlaced)
{
    if (!m_pSingleBtn || !m_pLiveViewMenu)
        return;
    // Set in both directions, so that leaving the single button type hides the button again.
    m_pLiveViewMenu->SetActionVisible(Menu::ActionAudioRecord, bPlaced);
    if (bPlaced)
        m_listPlaced.append(m_pSingleBtn);
}

void CStreamPlayToolBar::FillLockMenu()
{
    // Two locks take precedence over the commands. A device with two locks gets the entries 1 and
    // 2, one without them but with station or gateway commands gets the four commands, and any
    // other gets entry 1 alone.
    const bool bCommands = !m_struLiveLayout.bTwoLocks &&
                           (m_struLiveLayout.bStationCommands || m_struLiveLayout.bGatewayCommands);
    QList<Menu::LiveViewActionType> listEntries = {Menu::ActionOpenLock1};
    if (m_struLiveLayout.bTwoLocks)
        listEntries.append(Menu::ActionOpenLock2);
    if (bCommands)
        listEntries = {Menu::ActionLockOperationOpen, Menu::ActionLockOperationClose,
                       Menu::ActionLockOperationAlwaysOpen, Menu::ActionLockOperationRecovery};
    // The menu is refilled with every live layout; otherwise the entries of the previous device
    // would remain.
    m_pLockMenu->clear();
    for (const Menu::LiveViewActionType enType : qAsConst(listEntries)) {
        if (QAction* pAction = m_pLiveViewMenu->GetAction(enType))
            m_pLockMenu->addAction(pAction);
        if (!bCommands) // of the commands the window shows those that the device knows
            m_pLiveViewMenu->SetActionVisible(enType, true);
    }
}

// --- tasks ---

void CStreamPlayToolBar::SetTaskMenuManager(TaskLiveviewMenuMgr* pLiveViewMenu,
                                            TaskPlaybackMenuMgr* pPlaybackMenu)
{
    // Stored only; the buttons appear with the next SetToolBarType of a task type.
    m_pTaskLiveViewMenu = pLiveViewMenu;
    m_pTaskPlaybackMenu = pPlaybackMenu;
}

// These follow positions of the configuration, whichever item stands there.
void CStreamPlayToolBar::PlaceTaskLiveButtons()
{
    constexpr std::pair<TaskLiveviewMenu, int> POSITIONS[] = {{TaskMenuStopLiveView, 0},
                                                              {TaskMenuScreenshot, 1},
                                                              {TaskMenuRecording, 2},
                                                              {TaskMenuInstantPlayback, 6}};
    // Position 6 decides on instant playback even if the configuration has put another item there.
    for (const auto& [enEntry, iPosition] : POSITIONS)
        if (m_struToolbar.abShow[iPosition])
            PlaceTaskButton(m_pTaskLiveViewMenu, enEntry, m_listPlaced);
}

void CStreamPlayToolBar::PlaceTaskPlaybackButtons()
{
    // Depends on the order of the enum: it gives the order on the bar, and everything up to and
    // including the screenshot goes to the left side.
    for (int iEntry = TaskPlaybackMenuPause; iEntry <= TaskPlaybackMenuSwitchToLiveView; ++iEntry)
        PlaceTaskButton(m_pTaskPlaybackMenu, iEntry,
                        iEntry <= TaskPlaybackMenuScreenshot ? m_left.listWidgets : m_listPlaced);
}

void CStreamPlayToolBar::PlaceTaskButton(const TaskMenuBase* pMenu, int iEntry, QList<QWidget*>& listSide)
{
    // A missing menu or button leaves a gap in the layout and no error.
    if (QToolButton* pButton = pMenu ? pMenu->GetLinkButton(iEntry) : nullptr) {
        // Runs again with each layout. Qt moves a filter that is already installed instead of
        // adding it twice, so a press is reported once.
        pButton->installEventFilter(this);
        listSide.append(pButton);
    }
}

// --- fisheye expansion ---

void CStreamPlayToolBar::CreateExpandModeButton()
{
    constexpr int ICON = 176;
    constexpr QSize SIZE(40, 24);
    m_pExpandModeBtn = new QToolButton(this);
    m_pExpandModeBtn->setObjectName("m_pExpandModeBtn");
    m_pExpandModeBtn->setFixedSize(SIZE);
    m_pExpandModeBtn->setIconSize(SIZE);
    m_pExpandModeBtn->setIcon(CachedIcon(ICON));
    m_pExpandModeBtn->setAutoRaise(true);
    m_pExpandModeBtn->setToolTip(tr("ExpandingMode"));
    // It follows no menu entry, so it stays hidden until PlaceFisheyeButtons shows it.
    m_pExpandModeBtn->hide();
    connect(m_pExpandModeBtn, &QToolButton::clicked, this, &CStreamPlayToolBar::signalFisheyeModeBtnClicked);
}

// Expanded, a fisheye camera has the choice of its layout, the snapshot and the way back.
void CStreamPlayToolBar::PlaceFisheyeButtons(bool bExpanded)
{
    using KestroGUIToolkit::CAction;
    enum { ExpandIcon = 174, CloseIcon = 175 };
    // The link can be used unchecked: the fisheye and screenshot buttons are created only together
    // with a CAction. The icon is set for every type, so leaving the expansion restores it.
    if (const QToolButton* pButton = ButtonOf(FISHEYE_ITEM))
        CAction::OfLinkButton(pButton)->setLinkButtonIcon(CachedIcon(bExpanded ? CloseIcon : ExpandIcon));
    if (m_pExpandModeBtn && bExpanded) {
        m_left.listWidgets.append(m_pExpandModeBtn);
        m_pExpandModeBtn->show();
    }
    // When not expanded the pointer is null and nothing is placed, so a live layout that has just
    // been built is left alone.
    for (const int iItem : {SCREENSHOT_ITEM, FISHEYE_ITEM}) {
        if (QToolButton* pButton = bExpanded ? ButtonOf(iItem) : nullptr) {
            CAction::OfLinkButton(pButton)->setVisible(true);
            m_listPlaced.append(pButton);
        }
    }
}

// --- pop-ups ---

void CStreamPlayToolBar::PopUpUnder(const QToolButton* pButton, QMenu* pMenu)
{
    // Returns before bPopupOpen is set: the flag is reset when a pop-up hides, so it must not be
    // set for one that does not open.
    if (!pButton || pMenu->isEmpty())
        return;
    bPopupOpen = true;
    // Together with the next line this lets the menu open without taking focus or activation from
    // the window.
    pMenu->setWindowFlag(Qt::WindowDoesNotAcceptFocus);
    pMenu->setAttribute(Qt::WA_ShowWithoutActivating);
    // At the screen's lower edge it opens upwards: under the mouse, a double click would work a lock.
    QPoint pt = PointUnder(*pButton);
    const int iHeight = pMenu->sizeHint().height();
    // Example: a button at y 1000 with height 25 gives a point at 1026. A menu 60 high would reach
    // 1086, past a lower edge at 1039, so it moves up by 60 + 25 + 1 to 940 and ends just above
    // the button.
    if (pt.y() + iHeight > pButton->screen()->availableGeometry().bottom())
        pt.ry() -= iHeight + pButton->height() + 1;
    pMenu->popup(pt);
}

void CStreamPlayToolBar::OnShowPlaybackRelayMenu()
{
    QMenu* pMenu = m_pLiveViewMenu ? m_pLiveViewMenu->GetInstantPlaybackMenu() : nullptr;
    const QToolButton* pButton = ButtonOf(PLAYBACK_ITEM);
    if (!pMenu || !pButton)
        return;
    bPopupOpen = true;
    const QPoint pt = PointUnder(*pButton);
    LogPoint("m_pGotoPlaybackBtn geometry x is %d ,geometry y is %d", pButton->pos());
    LogPoint("m_pGotoPlaybackBtn point.x is %d ,point.y is %d", pt);
    // Unlike PopUpUnder this keeps the point below the button and just holds it within the whole
    // screen: on a screen from 0 to 1079, a y of 1090 becomes 1079.
    const QRect rcScreen = pButton->screen()->geometry();
    pMenu->popup({std::clamp(pt.x(), rcScreen.left(), rcScreen.right()),
                  std::clamp(pt.y(), rcScreen.top(), rcScreen.bottom())});
}

void CStreamPlayToolBar::onShowStreamTypeMenu()
{
    QMenu* pMenu = m_pLiveViewMenu ? m_pLiveViewMenu->GetStreamTypeMenu() : nullptr;
    const QToolButton* pButton = ButtonOf(STREAM_ITEM);
    if (!pMenu || !pButton)
        return;
    LogPoint("m_pStreamTypeBtn geometry x is %d ,geometry y is %d", pButton->pos());
    // Brought up to date before the menu opens, so that the check mark is right when it appears.
    m_pLiveViewMenu->UpdateStreamTypeChecked();
    LogPoint("m_pStreamTypeBtn point.x is %d ,point.y is %d", PointUnder(*pButton));
    PopUpUnder(pButton, pMenu);
}

void CStreamPlayToolBar::onShowClockMenu()
{
    PopUpUnder(ButtonOf(LOCK_ITEM), m_pLockMenu);
}

void CStreamPlayToolBar::onShowFireInfoMenu()
{
    PopUpUnder(ButtonOf(FIRE_SOURCE_ITEM), m_pFireInfoMenu);
}

void CStreamPlayToolBar::onShowDoorActionMenu()
{
    QAction* pDoor = m_pLiveViewMenu ? m_pLiveViewMenu->GetAction(Menu::ActionDoor) : nullptr;
    // No member holds the door's button, so it is searched among the child buttons by the entry it
    // is linked to.
    const QList<QToolButton*> listButtons = findChildren<QToolButton*>();
    const auto itButton = std::ranges::find(listButtons, pDoor, [](const QWidget* pButton) -> QAction* {
        return KestroGUIToolkit::CAction::OfLinkButton(pButton);
    });
    // The test of pDoor matters even after a hit: a button without a link yields null and would
    // match a missing entry.
    if (!pDoor || itButton == listButtons.end())
        return;
    if (!m_pDoorActionMenu) {
        m_pDoorActionMenu = new KestroGUIToolkit::CMenu(this);
        m_pDoorActionMenu->installEventFilter(this);
    }
    // Qt keeps an action in a widget once, so adding it at each opening makes no duplicates.
    m_pDoorActionMenu->addAction(pDoor);
    PopUpUnder(*itButton, m_pDoorActionMenu);
}

void CStreamPlayToolBar::onShowAlarmOutPutDialog()
{
    using Popup = KestroPlayWindow::CAlarmIOControlWidget;
    using ToolBar = CStreamPlayToolBar;
    const QToolButton* pButton = ButtonOf(ALARM_OUTPUT_ITEM);
    if (!pButton)
        return;
    bPopupOpen = true;
    // A reference to the member, so the popup made below is kept and used again. Its connections
    // are made in the same branch, which keeps them from doubling.
    Popup*& pPopup = m_pAlarmIOControlDialog;
    if (!pPopup) {
        pPopup = new Popup(this);
        pPopup->setWindowFlags(Qt::Dialog | Qt::FramelessWindowHint | Qt::WindowStaysOnTopHint);
        pPopup->installEventFilter(this);
        pPopup->setMouseTracking(true);
        connect(pPopup, &Popup::signalOpenAudio, this, &ToolBar::signalOpenAudio);
        connect(pPopup, &Popup::signalOpenLight, this, &ToolBar::signalOpenLight);
        connect(this, &ToolBar::signalHideAudio, pPopup, &Popup::onHideAudio);
        connect(this, &ToolBar::signalHideLight, pPopup, &Popup::onHideLight);
    }
    pPopup->setFocus(Qt::MouseFocusReason);
    const QPoint ptWanted = mapToGlobal(pButton->geometry().bottomLeft());
    const QPoint ptFree = KestroGUIToolkit::GetAvailableGeometry({ptWanted, pPopup->size()}, this).topLeft();
    // If the wanted spot under the button is not free, the popup takes the free spot and goes up
    // by the height of the bar.
    pPopup->move(ptFree == ptWanted ? ptWanted : ptFree - QPoint(0, height()));
    // The popup outlives a change of device, so each opening sets the device first and then loads
    // the rows that its abilities allow.
    pPopup->SetDeviceGUID(m_struLiveLayout.strDeviceGuid);
    pPopup->LoadRows(m_struLiveLayout.bAudibleWarning, m_struLiveLayout.bLightAlarm);
    pPopup->show();
}

// Emits nothing itself. Hiding the popup sends a Hide event to FilterAlarmPopup, which resets
// bPopupOpen.
void CStreamPlayToolBar::CloseAlarmPopup()
{
    if (m_pAlarmIOControlDialog)
        m_pAlarmIOControlDialog->hide();
}

void CStreamPlayToolBar::CloseDevicePopups()
{
    CloseAlarmPopup();
    // If the menu is open, its hiding passes through eventFilter, which then emits
    // signalHideToolBarAndTopWidget.
    m_pLockMenu->hide();
}

void CStreamPlayToolBar::hideEvent(QHideEvent* pEvent)
{
    CloseDevicePopups(); // windows of their own, they would stay
    CPlayWndToolBar::hideEvent(pEvent);
}

// The popup stays as long as the mouse does, and while it waits for its device.
bool CStreamPlayToolBar::FilterAlarmPopup(const QEvent& event)
{
    qCDebug(toolBarLog) << "m_pAlarmIOControlDialog event type is " << event.type();
    // Stands before the early return below, which would otherwise skip it for a popup that is no
    // longer visible.
    if (event.type() == QEvent::Hide)
        bPopupOpen = false; // whoever has closed it
    // A modal dialog whose parent is the popup keeps it open: events then pass on without closing
    // anything.
    const QWidget* pDialog = QApplication::activeModalWidget();
    if (!m_pAlarmIOControlDialog->isVisible() ||
        (pDialog && pDialog->parentWidget() == m_pAlarmIOControlDialog))
        return false;
    switch (event.type()) {
    case QEvent::Enter:
        m_pAlarmIOControlDialog->raise();
        return true;
    case QEvent::Leave:
        if (m_pAlarmIOControlDialog->geometry().contains(QCursor::pos()))
            return true; // another window has opened over it, such as the one that waits for the device
        // Closed before the signal goes out, so bPopupOpen is already false when the owner reacts.
        // Leaving hides the bar alone; losing activation, below, hides the top widget as well.
        CloseAlarmPopup();
        emit signalHideToolBar();
        return true;
    case QEvent::WindowDeactivate:
        CloseAlarmPopup();
        emit signalHideToolBarAndTopWidget();
        return true;
    default:
        return false;
    }
}

bool CStreamPlayToolBar::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    const QEvent::Type enType = pEvent->type();
    // The fire source menu is also watched for HideToParent, so its closing is noticed by either
    // event.
    const bool bMenuGone = (enType == QEvent::Hide && qobject_cast<QMenu*>(pWatched)) ||
                           (enType == QEvent::HideToParent && pWatched == m_pFireInfoMenu);
    // The exchange makes the signal go out once per opening: a second hide event, or the hiding of
    // a menu that this bar did not open, finds the flag already false.
    if (bMenuGone && std::exchange(bPopupOpen, false))
        emit signalHideToolBarAndTopWidget();
    // Before the first opening the popup is null and matches no watched object, so
    // FilterAlarmPopup can use it unchecked.
    if (pWatched == m_pAlarmIOControlDialog && FilterAlarmPopup(*pEvent))
        return true;
    // A button that opens a pop-up leaves the selection as it is.
    if (enType == QEvent::MouseButtonPress && qobject_cast<QToolButton*>(pWatched) &&
        pWatched != ButtonOf(STREAM_ITEM) && pWatched != ButtonOf(LOCK_ITEM) &&
        pWatched != ButtonOf(ALARM_OUTPUT_ITEM))
        emit SignalToolButtonPressed();
    // The press itself is not consumed, so the button still gets its click after the selection has
    // been reported.
    return CPlayWndToolBar::eventFilter(pWatched, pEvent);
}
