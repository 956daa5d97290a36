/*
 * Keeps the buttons of a panel and the mouse modes of the picture in step. Show() changes just the
 * button, while Change() also tells the picture. Modes that the camera has to offer wait in
 * m_enAsked until TakeOffer() brings the answer.
 */
#include "playwindow/ui/PTZ/Private/VideoModes.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/ui/PTZ/Private/BlinkingButton.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "playwindow/ui/PTZ/Private/PanelCamera.h"

#include <kestro/Errors.h>

#include <QtWidgets/QPushButton>

namespace KestroPlayWindow {

void CVideoModes::Show(Mode enMode, bool bOpen)
{
    // The list is indexed by the enum, so it must hold the buttons in the order of Mode.
    m_vecButtons[enMode].bOpen = bOpen;
    UpdateFrame(enMode);
}

void CVideoModes::UpdateFrame(Mode enMode)
{
    SetFramed(m_vecButtons[enMode].pButton, m_vecButtons[enMode].bOpen);
}

void CVideoModes::Change(Mode enMode, bool bOpen)
{
    m_enAsked.reset(); // a later choice counts more than an answer on its way
    Show(enMode, bOpen);
    m_vecButtons[enMode].tellPicture(bOpen);
}

void CVideoModes::Toggle(Mode enMode)
{
    // Without the right to control, an open mode is closed and a closed one stays closed.
    if (!m_camera.IsRefusedOnCloud())
        Change(enMode, !m_vecButtons[enMode].bOpen && m_camera.CanControl());
}

void CVideoModes::Close(Mode enMode)
{
    if (m_vecButtons[enMode].bOpen)
        Change(enMode, false);
}

void CVideoModes::AskFor(Mode enMode, int iTaskType)
{
    if (m_vecButtons[enMode].bOpen || !m_camera.CanControl()) {
        Change(enMode, false);
    } else if (m_camera.Get() && m_camera.Get()->GetDeviceData().iDeviceCategory == CloudCategory) {
        m_camera.ShowFailed(kestro::errors::NotOverTheCloud, CONTROLLING_FAILED);
    } else {
        // Noted before the task starts, so that the answer finds it.
        m_enAsked = enMode;
        m_camera.Start(&CPTZCfgManager::PostTask, iTaskType);
    }
}

void CVideoModes::AskForPersonTrack()
{
    if (m_vecButtons[PersonTrack].bOpen) {
        Change(PersonTrack, false);
    } else if (m_camera.Get()) {
        m_enAsked = PersonTrack;
        m_camera.Start(&CPTZCfgManager::SetManualPersonTrack, m_camera.Get()->GetLoginHandle(0));
    }
}

void CVideoModes::TakeOffer(Mode enMode, bool bOffered, const QString& strReason)
{
    // Drops an answer whose question was overtaken by another choice.
    if (m_enAsked != enMode)
        return;
    if (bOffered)
        Change(enMode, true);
    else if (strReason.isEmpty())
        m_camera.ShowFailed(CONTROLLING_FAILED);
    else
        m_camera.Tell(strReason);
}

void CVideoModes::SwitchFaceCapture()
{
    // The wish is remembered, because the answer reports just success or failure and not the new
    // state.
    m_bFacesAsked = !m_vecButtons[FaceCapture].bOpen;
    m_camera.SwitchOver(!m_bFacesAsked, &CPTZCfgManager::SetManualFaceSnapStatus, m_bFacesAsked);
}

void CVideoModes::TakeFaceCaptureSwitched(bool bDone)
{
    if (!bDone) {
        m_camera.ShowFailed(CONTROLLING_FAILED);
        return;
    }
    // Picture and buttons change only after the camera has done it; a refusal leaves both as they
    // were.
    m_vecButtons[FaceCapture].tellPicture(m_bFacesAsked);
    ShowFaceCapture(m_bFacesAsked);
    m_camera.SyncState(CPTZWndCameraMap::FunctionsChanged);
}

void CVideoModes::ShowFaceCapture(bool bOn)
{
    Show(FaceCapture, bOn);
    // The button is locked while faces are captured, and person tracking that is already open is
    // closed.
    m_vecButtons[PersonTrack].pButton->setEnabled(!bOn);
    if (bOn)
        Close(PersonTrack);
}

} // namespace KestroPlayWindow
