/*
 * Answers for the parts of a PTZ panel whether its camera may be steered, asks and informs the
 * user, and hands slow work to the shared configuration manager. The camera is read anew from the
 * control at each use, since the selection can change between two calls, above all while a
 * question is open.
 */
#include "playwindow/ui/PTZ/Private/PanelCamera.h"

#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <kestro/Errors.h>

namespace KestroPlayWindow {

bool CPanelCamera::CanControl() const
{
    // Without a camera there is no right to ask for, and a fisheye view alone can be steered.
    if (!Get())
        return IsFishEye();
    // The right may have been withdrawn since the camera was selected, or the picture be hidden.
    return HasRight(Viewdex::CPermissionManager::PtzControl, *Get(), &m_panel) && m_control.IsAllowed();
}

bool CPanelCamera::IsConfirmed(const QString& strTitle, const QString& strText) const
{
    // The panel can be destroyed while the dialog is open. This local pointer then turns null, and
    // as it is tested before the rest, the references held here are no longer used.
    const QPointer<CPTZControlWnd> pPanel(&m_panel);
    const kestro::ICamera* const pCamera = Get();
    const bool bFishEye = IsFishEye();
    return KestroGUIToolkit::CWarningDlg::CheckMessageInfo(strTitle, strText, &m_panel) == 1 && pPanel &&
           pCamera == Get() && bFishEye == IsFishEye() && CanControl();
}

bool CPanelCamera::MayDelete() const
{
    // The right is tested first so that a user without it is not asked in vain; IsConfirmed tests
    // it again after the answer.
    return CanControl() &&
           IsConfirmed(CPTZControlWnd::tr("Information"), CPTZControlWnd::tr("ConfirmToDelete"));
}

bool CPanelCamera::IsRefusedOnCloud() const
{
    const bool bRefused = Get() && bCloud;
    if (bRefused)
        ShowFailed(kestro::errors::NotOverTheCloud, CONTROLLING_FAILED);
    return bRefused;
}

void CPanelCamera::Tell(const QString& strText) const
{
    ShowInformation(strText, &m_panel);
}

void CPanelCamera::ShowFailed(const char* szMessage) const
{
    if (Get())
        ShowFailure(*Get(), QObject::tr(szMessage), m_panel.parentWidget());
}

void CPanelCamera::ShowFailed(Fundra::Error::ErrorCode error, const char* szMessage) const
{
    if (Get())
        ShowFailure(*Get(), error, QObject::tr(szMessage), m_panel.parentWidget());
}

void CPanelCamera::SyncState(int iKind, int iValue) const
{
    CPTZWndCameraMap::Instance().SyncPTZState(&m_panel, iKind, iValue);
}

CPTZCfgManager& CPanelCamera::Manager() const
{
    CPTZCfgManager& manager = CPTZCfgManager::Instance();
    // Another panel may have set its own stream since the last call, so it is set before each use
    // of the manager.
    manager.SetPTZCtrlStream(m_control.GetStream(), m_control.GetHead());
    return manager;
}

void CPanelCamera::AskForState(int iTaskType) const
{
    if (bFullView && Get())
        Manager().PostTask(iTaskType);
}

} // namespace KestroPlayWindow
