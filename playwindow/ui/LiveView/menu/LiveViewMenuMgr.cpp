/*
 * Builds the right-click menu of a live cell from tables and turns clicks on its entries into
 * typed signals. CreateMenu walks the rows, and CreateMainEntry files each action and submenu
 * under its type. The slots go the other way: they take the sender and look up its place in those
 * arrays or lists to learn its type. Position therefore carries meaning, and an action must be
 * stored in its slot before its click can be told apart.
 */
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"

#include "playwindow/ui/LiveView/menu/LiveViewMenuTable.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtWidgets/QActionGroup>

#include <algorithm>
#include <utility>

namespace {

// The instant playback's offers, in seconds.
struct Duration
{
    // The translated pattern gets szCount in place of %1, while iSeconds is what gets reported:
    // "%1m" with "3" stands for 180.
    const char* szText;
    const char* szCount;
    int iSeconds;
};
constexpr Duration DURATIONS[] = {
    {"%1s", "30", 30}, {"%1m", "1", 60},  {"%1m", "3", 180},
    {"%1m", "5", 300}, {"%1m", "8", 480}, {"%1m", "10", 600},
};

constexpr int PADDED_WINDOW_TYPE = 34;
constexpr int LOCK_GROUP = 6; // a custom action stands before it

} // namespace

CLiveViewMenuMgr::CLiveViewMenuMgr(QObject* pParent) : QObject(pParent)
{
    // Registered so that these types can also travel through queued connections.
    qRegisterMetaType<LiveViewActionType>();
    qRegisterMetaType<CheckActionType>();
    qRegisterMetaType<ManualThermomrtryActionType>();
}

QWidget* CLiveViewMenuMgr::Window() const
{
    // Null if the parent is no widget; the menus would then have no owner.
    return qobject_cast<QWidget*>(parent());
}

CLiveViewMenuMgr::CAction* CLiveViewMenuMgr::NewAction(const QString& strText, int iIcon)
{
    // Owned by the parent and not by this object, as the menus are.
    return new CAction(CachedIcon(iIcon), strText, parent());
}

CLiveViewMenuMgr::CActionwithRightIcon* CLiveViewMenuMgr::NewCheckAction(const QString& strText)
{
    auto* pAction = new CActionwithRightIcon(CachedIcon(KestroGUIToolkit::IconCheckMark), strText, parent());
    pAction->setCheckable(true);
    return pAction;
}

void CLiveViewMenuMgr::CreateMenu(const QList<LiveViewActionType>& listActions)
{
    // An empty list builds nothing and leaves a later call free to do it; once there is a menu,
    // further calls change nothing.
    if (listActions.isEmpty() || m_pMainMenu)
        return;

    m_pMainMenu = new CMenu(Window());
    if (m_iWindowType == PADDED_WINDOW_TYPE)
        m_pMainMenu->setStyleSheet("QMenu::item { padding: 10px 30px; }");

    // Rows of one group have to stand together in the table, as each change of number counts as a
    // new group. A line that a group has earned is drawn when the next group begins. Groups
    // without an offered entry earn none, so no two lines come from them in a row.
    int iGroup = 0;
    bool bLine = false;
    for (const LiveViewMenuRow& row : LiveViewMenuRows()) {
        if (row.iGroup != iGroup) {
            iGroup = row.iGroup;
            if (std::exchange(bLine, false))
                m_pMainMenu->addSeparator();
            // Reached at the group's first row, even if none of its entries is offered.
            if (iGroup == LOCK_GROUP && m_pCustomAction)
                m_pMainMenu->addAction(m_pCustomAction);
        }
        // The toolbar's single button always has its entry.
        if (listActions.contains(row.enType) || row.enType == ActionAudioRecord) {
            CreateMainEntry(row);
            bLine = bLine || row.bEndsWithLine;
        }
    }
}

void CLiveViewMenuMgr::CreateMainEntry(const LiveViewMenuRow& row)
{
    CAction* pAction = NewAction(tr(row.szText), row.iIcon);
    pAction->setEnabled(row.bEnabled);
    // Stored even if the row stays out of the menu, so that GetAction and the state setters can
    // still reach it.
    m_apActions[row.enType] = pAction;
    if (row.bInMenu)
        m_pMainMenu->addAction(pAction);

    CMenu* pSubMenu = CreateSubMenu(row.enType);
    m_apSubMenus[row.enType] = pSubMenu;
    if (pSubMenu)
        pAction->setMenu(pSubMenu);

    // Lock and lamp are switches and report their new state through toggled. An entry with a
    // submenu leaves the reporting to the entries inside; audio is the exception and reports for
    // itself too.
    switch (row.enType) {
    case ActionElectricLock:
    case ActionAlarmLamp:
        pAction->setCheckable(true);
        connect(pAction, &QAction::toggled, this, &CLiveViewMenuMgr::OnActionToggled);
        break;
    case ActionAlarmOutputControl:
        // Starts hidden, but is connected like the others, so making it visible is enough to put
        // it to use.
        pAction->setVisible(false);
        [[fallthrough]];
    default:
        if (!pSubMenu || row.enType == ActionAudio)
            connect(pAction, &QAction::triggered, this, &CLiveViewMenuMgr::OnActionTriggered);
    }
}

CLiveViewMenuMgr::CMenu* CLiveViewMenuMgr::CreateSubMenu(LiveViewActionType enHolder)
{
    // These three menus have a shape of their own. The others come from the table of plain entries
    // or, if it has no row for the holder, from that of check marks; null means that neither has
    // one.
    if (enHolder == ActionInstantPlayback)
        return CreateDurationMenu();
    if (enHolder == ActionBallLinkage)
        return CreateBallLinkMenu();
    if (enHolder == ActionAudio)
        return new CMenu(Window()); // filled once the device's channels are known

    CMenu* pMenu = nullptr;
    for (const LiveViewSubMenuRow& row : LiveViewSubMenuRows()) {
        if (row.enHolder != enHolder)
            continue;
        if (!pMenu)
            pMenu = new CMenu(Window());
        CAction* pAction = NewAction(tr(row.szText) + row.szSuffix, row.iIcon);
        m_apActions[row.enType] = pAction;
        pMenu->addAction(pAction);
        // Door entries have their own signal, which carries the type without relay time or voice
        // channel.
        connect(pAction, &QAction::triggered, this,
                enHolder == ActionDoor ? &CLiveViewMenuMgr::OnDoorActionTriggered
                                       : &CLiveViewMenuMgr::OnActionTriggered);
    }
    return pMenu ? pMenu : CreateCheckMenu(enHolder);
}

CLiveViewMenuMgr::CMenu* CLiveViewMenuMgr::CreateDurationMenu()
{
    auto* pMenu = new CMenu(Window());
    for (const Duration& duration : DURATIONS) {
        CAction* pAction = NewAction(tr(duration.szText).arg(duration.szCount), 0);
        connect(pAction, &QAction::triggered, this, &CLiveViewMenuMgr::OnActionTriggered);
        pMenu->addAction(pAction);
        // Must keep the order of DURATIONS: OnActionTriggered uses the place in this list as the
        // index into the table.
        m_listDurations.append(pAction);
    }
    return pMenu;
}

CLiveViewMenuMgr::CMenu* CLiveViewMenuMgr::CreateCheckMenu(LiveViewActionType enHolder)
{
    CMenu* pMenu = nullptr;
    QActionGroup* pStreams = nullptr;
    for (const LiveViewCheckRow& row : LiveViewCheckRows()) {
        if (row.enHolder != enHolder)
            continue;
        if (!pMenu) {
            pMenu = new CMenu(Window());
            // The group is exclusive, so one stream at a time has the mark. It belongs to the menu
            // and goes with it.
            pStreams = enHolder == ActionStream ? new QActionGroup(pMenu) : nullptr;
        }
        CActionwithRightIcon* pAction = NewCheckAction(tr(row.szText));
        m_apCheckActions[row.enType] = pAction;
        pMenu->addAction(pAction);
        if (pStreams) {
            pStreams->addAction(pAction);
            // A click on a member of the exclusive group leaves it checked, so the stream slot
            // passes on the type without a state.
            connect(pAction, &QAction::triggered, this, &CLiveViewMenuMgr::onStreamTypeActionTriggered);
        } else {
            connect(pAction, &QAction::triggered, this, &CLiveViewMenuMgr::OnCheckActionTriggered);
        }
    }
    return pMenu;
}

CLiveViewMenuMgr::CMenu* CLiveViewMenuMgr::CreateBallLinkMenu()
{
    auto* pMenu = new CMenu(Window());
    auto* pModes = new CMenu(Window());
    // Holds the two modes but not the closing entry: at most one mode has the mark, and closing
    // has to change the marks separately.
    auto* pGroup = new QActionGroup(pMenu);
    m_pBallLinkManual = NewCheckAction(tr("Kestro_Client.ManualBallLink.button"));
    m_pBallLinkAuto = NewCheckAction(tr("Kestro_Client.AutoBallLink.button"));
    for (CActionwithRightIcon* pAction : {m_pBallLinkManual, m_pBallLinkAuto}) {
        pModes->addAction(pAction);
        pGroup->addAction(pAction);
        connect(pAction, &QAction::triggered, this, &CLiveViewMenuMgr::onBallLinkActionTriggered);
    }
    CAction* pOpen = NewAction(tr("Open"), 0);
    pOpen->setMenu(pModes);
    CAction* pClose = NewAction(tr("close") + tr("Kestro_Client.ManualBallLink.button"), 0);
    connect(pClose, &QAction::triggered, this, &CLiveViewMenuMgr::onCloseBallLinkActionTriggered);
    pMenu->addActions({pOpen, pClose});
    return pMenu;
}

void CLiveViewMenuMgr::PopupMenu(const QPoint& ptGlobal)
{
    if (!m_pMainMenu)
        return;
    // The answer shows or hides both entries, so it is asked for whenever one of them exists.
    if (m_apActions[ActionAutoTracking] || m_apActions[ActionPanoramicView])
        emit SignalMenuShow();
    // Blocks until the menu closes, so the signal above has to come first for its answer to show
    // in this menu.
    m_pMainMenu->exec(ptGlobal);
}

QAction* CLiveViewMenuMgr::GetAction(int iActionType) const
{
    // Takes a plain int, so the range is checked before it becomes an array index. Null also comes
    // back for a type whose entry hasn't been built.
    if (iActionType <= ActionNone || iActionType >= ActionCount || iActionType == ActionOtherCaptureModes)
        return nullptr;
    return m_apActions[iActionType];
}

bool CLiveViewMenuMgr::IsActionInMenu(QAction* pAction) const
{
    // The cast leaves out separators and foreign actions, even those that are in the menu.
    return m_pMainMenu && qobject_cast<CAction*>(pAction) && m_pMainMenu->actions().contains(pAction);
}

QAction* CLiveViewMenuMgr::GetFirstToolkitAction() const
{
    const QList<QAction*> listActions = m_pMainMenu ? m_pMainMenu->actions() : QList<QAction*>();
    // Separators are plain QActions and fail the cast, so the search passes over them.
    const auto it = std::find_if(listActions.begin(), listActions.end(),
                                 [](QAction* pAction) { return qobject_cast<CAction*>(pAction); });
    return it == listActions.end() ? nullptr : *it;
}

QMenu* CLiveViewMenuMgr::GetMainMenu() const
{
    return m_pMainMenu;
}

QMenu* CLiveViewMenuMgr::GetStreamTypeMenu() const
{
    return m_apSubMenus[ActionStream];
}

QMenu* CLiveViewMenuMgr::GetInstantPlaybackMenu() const
{
    return m_apSubMenus[ActionInstantPlayback];
}

QMenu* CLiveViewMenuMgr::GetAudioChannelMenu() const
{
    return m_bAudioStarted ? m_apSubMenus[ActionAudio] : nullptr;
}

CLiveViewMenuMgr::LiveViewActionType CLiveViewMenuMgr::TypeOf(const QObject* pAction) const
{
    if (pAction && pAction == m_pCustomAction)
        return ActionCustom;
    // The index in the array is the type; slot 0 is ActionNone and is skipped. pAction must not be
    // null here: unbuilt slots are null too, and the first of them would match. The slots make
    // sure of that by casting the sender first.
    const auto it = std::find(m_apActions.begin() + 1, m_apActions.end(), pAction);
    return it == m_apActions.end() ? ActionNone : LiveViewActionType(it - m_apActions.begin());
}

void CLiveViewMenuMgr::OnActionTriggered()
{
    constexpr int NO_RELAY = -1;
    auto* pAction = qobject_cast<CAction*>(sender());
    if (!pAction)
        return;
    // Tries the two lists before the main entries. The third duration has index 2 and is sent as
    // instant playback with 180 seconds; the first audio channel has index 0 and is sent as voice
    // channel 1. Other entries go out under their own type with no relay time and channel 1.
    const int iDuration = m_listDurations.indexOf(pAction);
    // Channel entries count as a choice of channel only while audio isn't started.
    const int iChannel = m_bAudioStarted ? -1 : m_listAudioChannels.indexOf(pAction);
    if (iDuration >= 0)
        emit SignalLiveViewActionTriggered(ActionInstantPlayback, DURATIONS[iDuration].iSeconds, 1);
    else if (iChannel >= 0)
        emit SignalLiveViewActionTriggered(ActionAudio, NO_RELAY, uint(iChannel + 1));
    else
        emit SignalLiveViewActionTriggered(TypeOf(pAction), NO_RELAY, 1);
}

void CLiveViewMenuMgr::OnActionToggled(bool bToggle)
{
    if (qobject_cast<CAction*>(sender()))
        emit SignalLiveViewActionToggled(TypeOf(sender()), bToggle);
}

void CLiveViewMenuMgr::OnDoorActionTriggered()
{
    if (qobject_cast<CAction*>(sender()))
        emit SignalDoorActionTriggered(TypeOf(sender()));
}

void CLiveViewMenuMgr::OnCheckActionTriggered(bool bChecked)
{
    if (qobject_cast<CActionwithRightIcon*>(sender()))
        emit SignalLiveViewCheckActionTriggered(CheckTypeOf(sender()), bChecked);
}

void CLiveViewMenuMgr::OnManualThermometryActionTriggered(bool bChecked)
{
    // The menu builds no entries for the three items: a sender is none of them.
    if (qobject_cast<CAction*>(sender()))
        emit SignalLiveManualThermometryCheckActionTriggered(ManualThermometryNone, bChecked);
}

void CLiveViewMenuMgr::onStreamTypeActionTriggered()
{
    if (qobject_cast<CActionwithRightIcon*>(sender()))
        emit siganlStreamTyperActionTriggered(CheckTypeOf(sender()));
}

CLiveViewMenuMgr::CheckActionType CLiveViewMenuMgr::CheckTypeOf(const QObject* pAction) const
{
    // Works like TypeOf, with CheckNone in slot 0, and likewise needs a sender that isn't null.
    const auto it = std::find(m_apCheckActions.begin() + 1, m_apCheckActions.end(), pAction);
    return it == m_apCheckActions.end() ? CheckNone : CheckActionType(it - m_apCheckActions.begin());
}

void CLiveViewMenuMgr::onBallLinkActionTriggered()
{
    auto* pAction = qobject_cast<CActionwithRightIcon*>(sender());
    if (!pAction)
        return;
    // Makes sure that the chosen mode has the mark; setChecked doesn't send triggered, so this
    // slot isn't entered again.
    pAction->setChecked(true);
    emit SignalBallLinkActionTriggered(pAction == m_pBallLinkManual ? BallLinkManual
                                       : pAction == m_pBallLinkAuto ? BallLinkAuto
                                                                    : BallLinkNone);
}

void CLiveViewMenuMgr::onCloseBallLinkActionTriggered()
{
    // The closing entry is outside the exclusive group, so a click on it moves no mark. The marks
    // are dealt with before the listeners hear of it.
    SetBallLinkChecked(BallLinkClose);
    emit SignalBallLinkActionTriggered(BallLinkClose);
}
