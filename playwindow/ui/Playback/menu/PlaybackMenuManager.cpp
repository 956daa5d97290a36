#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include "playwindow/ui/Playback/menu/ConvertPlaybackMenuWidget.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuTable.h"
#include "playwindow/ui/Playback/menu/PrecisePositionMenuWidget.h"

#include <utility>

using KestroGUIToolkit::CAction;

namespace KestroPlayWindow {

namespace {

using enum PlaybackMenuParam::PlaybackActionType;
using PlaybackActionType = PlaybackMenuParam::PlaybackActionType;

PlaybackActionType TypeOf(const QObject* pObject)
{
    const auto* pAction = qobject_cast<const CAction*>(pObject);
    return pAction ? PlaybackActionType(pAction->GetPairData(int(Qt::UserRole)).toUInt())
                   : PlaybackActionNone;
}

CAction* Find(const QMenu& menu, PlaybackActionType enType)
{
    const QList<QAction*> listActions = menu.actions();
    for (QAction* pEntry : listActions) {
        auto* pAction = qobject_cast<CAction*>(pEntry);
        if (!pAction)
            continue;
        if (TypeOf(pAction) == enType)
            return pAction;
        if (CAction* pFound = pAction->menu() ? Find(*pAction->menu(), enType) : nullptr)
            return pFound;
    }
    return nullptr;
}

PlaybackMenuParam Choice(PlaybackActionType enType)
{
    PlaybackMenuParam struParam;
    struParam.enActionType = enType;
    return struParam;
}

} // namespace

bool CPlaybackMenuManager::IsSubMenuAction(int iType)
{
    return (iType >= PlaybackActionAddDefaultTag && iType <= PlaybackActionEditTag) ||
           (iType >= PlaybackActionMotionDetection && iType <= PlaybackActionVCAConfig);
}

CPlaybackMenuManager::CPlaybackMenuManager(QWidget* pParent) : CBasePlayWndMenu(pParent)
{
    qRegisterMetaType<PlaybackMenuParam>("KestroPlayWindow::PlaybackMenuParam");
    connect(this, &QMenu::triggered, this, &CPlaybackMenuManager::OnActionTriggered);
}

void CPlaybackMenuManager::CreateMenu(QList<PlaybackActionType> listActions)
{
    int iGroup = PlaybackMenuRows().front().iGroup;
    for (const PlaybackMenuRow& row : PlaybackMenuRows()) {
        if (std::exchange(iGroup, row.iGroup) != row.iGroup)
            AddSeparatorIfNeeded();
        if (row.enHolder == PlaybackActionNone && listActions.contains(row.enType))
            addAction(CreateEntry(row));
    }
    if (QAction* pPause = GetAction(PlaybackActionPause))
        pPause->setVisible(false);
    SetDigitalZoomState(false);
    SetTemperatureInfoState(false);
    SetRecordState(false);
    SetSoundState(false);
    SetPrivacyState(true);
}

QAction* CPlaybackMenuManager::CreateEntry(const PlaybackMenuRow& row)
{
    auto* pAction = new CAction(CachedIcon(row.iIcon), tr(row.szText), this);
    pAction->InsertPairData(int(Qt::UserRole), int(row.enType));
    if (QMenu* pSubMenu = CreateSubMenu(row.enType))
        pAction->setMenu(pSubMenu);
    pAction->setEnabled(row.bEnabled);
    if (IsSubMenuAction(row.enType)) {
        connect(pAction, &QAction::triggered, this,
                row.enHolder == PlaybackActionTagControl ? &CPlaybackMenuManager::onTagTriggered
                                                         : &CPlaybackMenuManager::onVCATriggered);
    }
    return pAction;
}

QMenu* CPlaybackMenuManager::CreateSubMenu(PlaybackActionType enHolder)
{
    if (enHolder == PlaybackActionTranscodingPlayback) {
        m_pConvertPlaybackMenu = new CConvertPlaybackMenuWidget(this);
        connect(m_pConvertPlaybackMenu, &CConvertPlaybackMenuWidget::SignalStartConvertPlayback, this,
                &CPlaybackMenuManager::OnStartConvertPlayback);
        return m_pConvertPlaybackMenu;
    }
    if (enHolder == PlaybackActionAccuratePositioning) {
        auto* pPicker = new CPrecisePositionMenuWidget(this);
        connect(pPicker, &CPrecisePositionMenuWidget::SignalDateChanged, this,
                &CPlaybackMenuManager::OnPrecisePosition);
        return pPicker;
    }
    QMenu* pMenu = nullptr;
    for (const PlaybackMenuRow& row : PlaybackMenuRows()) {
        if (row.enHolder != enHolder)
            continue;
        if (!pMenu)
            pMenu = new KestroGUIToolkit::CMenu(this);
        pMenu->addAction(CreateEntry(row));
    }
    return pMenu;
}

void CPlaybackMenuManager::SetCustomAction(QAction* pAction)
{
    if (m_pCustomAction)
        removeAction(m_pCustomAction);
    m_pCustomAction = pAction;
    AddSeparatorIfNeeded();
    if (pAction)
        addAction(pAction);
}

QAction* CPlaybackMenuManager::GetAction(PlaybackActionType enType) const
{
    return Find(*this, enType);
}

bool CPlaybackMenuManager::IsActionEnabled(PlaybackActionType enType) const
{
    const QAction* pAction = GetAction(enType);
    return pAction && pAction->isEnabled();
}

bool CPlaybackMenuManager::IsActionVisible(PlaybackActionType enType) const
{
    const QAction* pAction = GetAction(enType);
    return pAction && pAction->isVisible();
}

void CPlaybackMenuManager::SetActionEnabled(PlaybackActionType enType, bool bEnabled)
{
    if (QAction* pAction = GetAction(enType))
        pAction->setEnabled(bEnabled);
}

void CPlaybackMenuManager::SetActionVisible(PlaybackActionType enType, bool bVisible)
{
    if (QAction* pAction = m_bHoldVisibility ? nullptr : GetAction(enType))
        pAction->setVisible(bVisible);
}

void CPlaybackMenuManager::SetAllActionsVisible(bool bVisible)
{
    const QList<QAction*> listActions = actions();
    for (QAction* pAction : listActions)
        if (TypeOf(pAction) != PlaybackActionNone)
            pAction->setVisible(bVisible);
}

bool CPlaybackMenuManager::ShowState(PlaybackActionType enType, bool bOn)
{
    CAction* pAction = Find(*this, enType);
    if (!pAction)
        return false;
    const PlaybackStateRow& row = *PlaybackStateRowOf(enType);
    const ActionLook& look = bOn ? row.on : row.off;
    ShowIcons(*pAction, look);
    pAction->setText(tr(look.szText));
    if (row.bToolTip)
        pAction->setToolTip(pAction->text());
    return true;
}

void CPlaybackMenuManager::SetDigitalZoomState(bool bOpen)
{
    ShowState(PlaybackActionDigitalZoom, bOpen);
}

void CPlaybackMenuManager::SetTemperatureInfoState(bool bShow)
{
    ShowState(PlaybackActionTemperatureInformation, bShow);
}

void CPlaybackMenuManager::SetRecordState(bool bRecording)
{
    ShowState(PlaybackActionRecording, bRecording);
}

void CPlaybackMenuManager::SetSoundState(bool bOpen)
{
    ShowState(PlaybackActionSound, bOpen);
}

void CPlaybackMenuManager::SetPanoramicViewState(bool bPanoramic)
{
    ShowState(PlaybackActionPanoramicView, bPanoramic);
}

void CPlaybackMenuManager::SetMotionDetectionState(bool bEnabled)
{
    ShowState(PlaybackActionMotionDetection, bEnabled);
}

void CPlaybackMenuManager::SetTraversingPlaneState(bool bEnabled)
{
    ShowState(PlaybackActionTraversingPlane, bEnabled);
}

void CPlaybackMenuManager::SetIntrusionDetectionState(bool bEnabled)
{
    ShowState(PlaybackActionIntrusionDetection, bEnabled);
}

void CPlaybackMenuManager::SetPrivacyState(bool bOn)
{
    if (ShowState(PlaybackActionPrivacy, bOn))
        m_bPrivacyState = bOn;
}

void CPlaybackMenuManager::OnPopupMenu()
{
    PopupMenu(QCursor::pos());
}

void CPlaybackMenuManager::Report(const QObject* pAction)
{
    if (const PlaybackActionType enType = TypeOf(pAction); enType != PlaybackActionNone)
        emit SignalPlaybackMenuTriggered(Choice(enType));
}

void CPlaybackMenuManager::OnActionTriggered(QAction* pAct)
{
    if (!IsSubMenuAction(TypeOf(pAct)))
        Report(pAct);
}

void CPlaybackMenuManager::onVCATriggered()
{
    Report(sender());
}

void CPlaybackMenuManager::onTagTriggered()
{
    Report(sender());
}

void CPlaybackMenuManager::OnPrecisePosition(const QDateTime& dtPrecisePosition)
{
    PlaybackMenuParam struParam = Choice(PlaybackActionAccuratePositioning);
    struParam.dtPrecisePosition = dtPrecisePosition;
    hide();
    emit SignalPlaybackMenuTriggered(struParam);
}

void CPlaybackMenuManager::OnStartConvertPlayback(int iResolution, int iBitRate, int iFrameRate)
{
    hide();
    emit SignalPlaybackMenuTriggered(
        {PlaybackActionTranscodingPlayback, {}, iResolution, iBitRate, iFrameRate});
}

} // namespace KestroPlayWindow
