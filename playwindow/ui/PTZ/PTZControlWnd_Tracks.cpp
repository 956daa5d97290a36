// Patrols, which go from preset to preset, and patterns, which repeat a recorded motion.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "playwindow/ui/PTZ/Private/PatrolTableEditModel.h"
#include "ui_PTZControlWnd.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <hubcore/hubcore.h>

using namespace KestroPlayWindow;
using KestroGUIToolkit::RolePatternNumber;

namespace {

// Turns clicks in the patrol and pattern tables into requests to the camera, and shows the
// replies. Requests go out through m_pPTZControl or m_pSteering; device replies arrive later in
// handlers ending in Finish, which compare the camera with the selected one because the selection
// may have changed. Patrol numbers are table rows plus one, and 0 stands for none. The editor
// depends on m_iAwaitedPatrol, set before a request and compared with the reply. Saved or deleted
// patrols are also announced to the camera's other panels.
constexpr Fundra::Error::ErrorCode NO_ERROR{};
constexpr int USUAL_PATROLS = 16;
constexpr int FISHEYE_PATROLS = 32;
constexpr int CHINESE = 1;

const char* const READING_PATROLS_FAILED = QT_TRANSLATE_NOOP("QObject", "FailedToGetPatrolInformation");

// The number sits in the third column, so an index from any column of the row will do. An invalid
// index gives 0, which the handlers below treat as no pattern.
int PatternOf(const QModelIndex& miIndex)
{
    return miIndex.siblingAtColumn(2).data(RolePatternNumber).toInt();
}

} // namespace

// --- the list of patrols ---

int CPTZControlWnd::PatrolCount() const
{
    if (m_camera.bCloud)
        return 0;
    const std::optional<int>& iOfDevice = m_camera.capabilities.patrol.iMaxPatrolNum;
    if (m_camera.IsFishEye() && iOfDevice.value_or(0) == 0) // the views' patrols need none of the device's
        return FISHEYE_PATROLS;
    // A device that reports no limit gets 16, while a reported 0 stays 0. A fisheye camera comes
    // here only with a limit other than 0, so a reported 8 gives 8 and not 32.
    return iOfDevice.value_or(USUAL_PATROLS);
}

void CPTZControlWnd::RequestPatrols()
{
    // With a count of 0, as for a cloud camera, no request goes out and so no reply follows.
    if (m_camera.Get() && PatrolCount() > 0)
        m_pPTZControl->GetDevicePatrol(m_camera.Get(), PatrolCount(), m_camera.capabilities.patrol);
}

void CPTZControlWnd::onGetCruiseFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                       std::vector<CruisePathStruct> vecCruisePath)
{
    // A late reply for a camera that is no longer selected would put its patrols into another
    // camera's table.
    if (!m_camera.IsSelected(pICamera))
        return;
    const auto uCount = unsigned(PatrolCount());
    if (struErrorCode == NO_ERROR) {
        m_pPatrolModel->SetPatrolsConfigured(vecCruisePath, uCount);
        // Marks are set by row, and only a row the model has gives a valid index, so the table is
        // filled first.
        ShowRunningTracks();
    } else {
        m_camera.ShowFailed(struErrorCode, READING_PATROLS_FAILED);
        m_pPatrolModel->ResetPatrols(uCount);
    }
}

void CPTZControlWnd::MarkRunningPatrol()
{
    const int iOfCamera = m_pPTZControl->IsPatrolRunning() ? m_pPTZControl->GetCurrentPatrol() : 0;
    const int iPatrol = m_camera.IsFishEye() ? m_iFishEyePatrol : iOfCamera;
    // Patrol 3 is row 2. With no patrol running the number is 0 and the row -1, so the index is
    // invalid and the calling flag goes out as false.
    const QModelIndex miPatrol = m_pPatrolModel->index(iPatrol - 1, 0);
    m_pPatrolModel->SetPatrolCalling(miPatrol, miPatrol.isValid());
}

// Every panel of the camera shows what runs, whoever started it.
void CPTZControlWnd::ShowRunningTracks()
{
    MarkRunningPatrol();
    // One number serves both marks; the running and recording flags decide which of them the row
    // shows.
    const int iPattern = m_pPTZControl->GetCurrentPattern();
    const QModelIndex miPattern = m_pPatternModel->FindPattern(iPattern);
    m_pPatternModel->SetPatternCalling(miPattern, miPattern.isValid() && m_pPTZControl->IsPatternRunning());
    m_pPatternModel->SetPatternRecording(miPattern,
                                         miPattern.isValid() && m_pPTZControl->IsPatternRecording());
}

void CPTZControlWnd::onPatrolPlayCtl(QModelIndex miIndex, bool bPlay)
{
    const int iPatrol = miIndex.row() + 1;
    // For a fisheye view no command goes to the steering: the signals ask for the start or stop,
    // and the mark comes back through SetFishEyeCruiseState or SetFishEyePatrol.
    if (m_camera.IsFishEye()) {
        if (!bPlay)
            emit SinalStopPratrol();
        else if (m_camera.CanControl())
            emit SignalRunPratrol();
        return;
    }
    if (bPlay && miIndex.isValid() && m_camera.CanControl()) {
        m_pSteering->RunPatrol(iPatrol);
        emit SignalRunPratrol();
    } else if (!bPlay && iPatrol == m_pPTZControl->GetCurrentPatrol()) {
        // Reached only for the patrol the control names as current, so a stop on row 4 changes
        // nothing while patrol 2 is current.
        m_pSteering->StopPatrol();
        emit SinalStopPratrol();
    }
}

// Keeps GUID and name under the camera's pointer, so that a reply can be reported after the
// selection has moved on. The pointer then serves as a key only and is not followed.
void CPTZControlWnd::RememberPatrolCamera()
{
    if (const kestro::ICamera* pCamera = m_camera.Get())
        m_mapPatrolCameras[pCamera] = {pCamera->GetGuid(), pCamera->GetDisplayName()};
}

// Returns true only if the change succeeded and the camera is still selected, which is when
// callers may update their own table. A failure is reported under the remembered name, even for a
// camera no longer selected.
bool CPTZControlWnd::TakePatrolChange(const kestro::ICamera* pAsked, Fundra::Error::ErrorCode error,
                                      const char* szFailure)
{
    const bool bSelected = m_camera.IsSelected(pAsked);
    if (bSelected)
        RememberPatrolCamera();
    // A camera neither selected nor remembered is none of this panel's concern: no message, no
    // notice.
    const auto it = m_mapPatrolCameras.find(pAsked);
    if (it == m_mapPatrolCameras.end())
        return false;
    if (error != NO_ERROR) {
        KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowLastErrorInfo(
            ErrorText(error), QString::fromStdString(it->second.strName), QObject::tr(szFailure),
            parentWidget());
        return false;
    }
    // Told before the selection matters, because other panels may still show this camera when this
    // one does not.
    CPTZWndCameraMap::Instance().TellOthers(this, it->second.strGuid, CPTZWndCameraMap::PatrolsChanged);
    return bSelected;
}

void CPTZControlWnd::onPatrolDelete(QModelIndex miIndex)
{
    if (!miIndex.isValid() || !m_camera.CanControl())
        return;
    const int iPatrol = miIndex.row() + 1;
    QString strQuestion = tr("WhetherToDeleteTheCruisePath");
    if (hubcore::CConfigMgr::Instance().iLanguage == CHINESE)
        strQuestion += '?';
    if (!m_camera.IsConfirmed(tr("Delete"), strQuestion))
        return;
    // Has to come before the request, since TakePatrolChange looks the camera up when the reply
    // arrives.
    RememberPatrolCamera();
    // A patrol marked as running is stopped before it is deleted. GetCallingRow counts from 0,
    // hence the minus one.
    if (iPatrol - 1 == m_pPatrolModel->GetCallingRow())
        onPatrolPlayCtl(miIndex, false);
    m_pPTZControl->DelDevicePatrolByNo(m_camera.Get(), iPatrol, m_camera.capabilities.patrol);
}

void CPTZControlWnd::onDelCruiseByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                           int iCruiseNo)
{
    if (TakePatrolChange(pICamera, struErrorCode, QT_TRANSLATE_NOOP("QObject", "FailedToDelete")))
        m_pPatrolModel->SetPatrolConfigured(m_pPatrolModel->index(iCruiseNo - 1, 0), false);
}

// --- patrols of a fisheye view, which its window runs ---

void CPTZControlWnd::SetFishEyeCruiseState(bool bRunning)
{
    // The caller says only that a patrol runs, not which, so the selected row is taken. Without a
    // selection that is 0, and no row is marked.
    SetFishEyePatrol(bRunning ? GetSelectedPatrol() : 0);
}

void CPTZControlWnd::SetFishEyePatrol(int iPatrol)
{
    m_iFishEyePatrol = iPatrol;
    MarkRunningPatrol();
}

int CPTZControlWnd::GetSelectedPatrol() const
{
    return m_pUi->m_pPatrolView->currentIndex().row() + 1;
}

// Leaves vecPoints as it was if no row is selected, the paths can't be read or none matches. Here
// iIndex is compared with the row itself, not with the patrol number.
void CPTZControlWnd::GetSelectedFishEyeCruisePath(std::vector<Livora::FishEyeCruisePoint>& vecPoints)
{
    const QModelIndex miIndex = m_pUi->m_pPatrolView->currentIndex();
    std::vector<Livora::FishEyeCruisePathInfo> vecPaths;
    if (!miIndex.isValid() || !m_pPTZControl->GetAllFishEyeCruisePaths(vecPaths))
        return;
    for (const Livora::FishEyeCruisePathInfo& path : vecPaths)
        if (path.iIndex == miIndex.row())
            vecPoints = path.vecPoints;
}

// --- the patrol editor, in the list's place ---

void CPTZControlWnd::ShowPatrolEditor(bool bShow)
{
    // No patrol has the number 0, so replies still under way no longer match. Code that needs the
    // awaited number must compare it before calling this, as onSetCruiseFinish does.
    m_iAwaitedPatrol = 0;
    m_pUi->m_pConfirmBtn->setText(QObject::tr("Confirm"));
    SetMappedValue(PatrolListShown, !bShow);
    SetMappedValue(PatrolEditorShown, bShow);
}

void CPTZControlWnd::onPatrolEdit(QModelIndex miIndex)
{
    if (!miIndex.isValid() || !m_camera.CanControl())
        return;
    // Only the patrol asked for last opens the editor: after clicks on patrols 2 and 5, the reply
    // for 2 is dropped.
    m_iAwaitedPatrol = miIndex.row() + 1;
    m_pPTZControl->GetDevicePatrolByNo(m_camera.Get(), m_iAwaitedPatrol, m_camera.capabilities.patrol);
}

void CPTZControlWnd::onGetCruiseByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                           CruisePathStruct struCruisePath)
{
    if (!m_camera.IsSelected(pICamera) || struCruisePath.iPathNo != m_iAwaitedPatrol)
        return;
    if (struErrorCode != NO_ERROR) {
        m_camera.ShowFailed(struErrorCode, READING_PATROLS_FAILED);
        return;
    }
    const QString strNumber = QString::number(struCruisePath.iPathNo);
    m_pUi->m_pPtrolName->setText(strNumber + "  " + tr("Patrol") + strNumber);
    m_pPatrolEditModel->SetPatrolPath(struCruisePath);
    // The same view serves both kinds of camera, so the column is hidden or shown anew at each
    // opening.
    m_pUi->m_pPatrolEditView->setColumnHidden(1, m_camera.IsFishEye());
    ShowPatrolEditor(true);
}

void CPTZControlWnd::onGetPresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                       std::vector<PresetStruct> vecPreset)
{
    if (!m_camera.IsSelected(pICamera))
        return;
    if (struErrorCode != NO_ERROR) {
        m_camera.ShowFailed(struErrorCode, QT_TRANSLATE_NOOP("QObject", "GettingThePresetFailed"));
        return;
    }
    m_pPatrolEditModel->SetPresetList(vecPreset);
    // Stay times and speeds depend on the selected camera's capabilities, so they are renewed
    // together with its presets.
    m_pPatrolEditModel->SetStayTimeOptions(m_camera.capabilities.patrol, m_camera.IsFishEye());
    m_pPatrolEditModel->SetSpeedOptions(m_camera.capabilities.patrol);
    ShowRunningTracks();
}

void CPTZControlWnd::onPatrolAddPreset()
{
    if (!m_camera.CanControl())
        return;
    // The first reason that applies is the only one shown. With a limit of 32, a point can be
    // added at 31 rows and is refused at 32.
    if (m_camera.bCloud)
        ShowInformation(QObject::tr("ItIsNotSupportedByTheDevice"), this);
    else if (!m_pPatrolEditModel->HasPresets())
        ShowInformation(QObject::tr("NoPresetPointsAreAvailable"), this);
    else if (m_pPatrolEditModel->rowCount() >= PatrolPointLimit(m_camera.capabilities.patrol))
        ShowInformation(QObject::tr("NoMoreKeyPointIsAllowed"), this);
    else {
        m_pPatrolEditModel->AddPatrolPoint(m_camera.IsFishEye());
        m_pUi->m_pPatrolEditView->setCurrentIndex(
            m_pPatrolEditModel->index(m_pPatrolEditModel->rowCount() - 1, 0)); // and scrolls there
    }
}

void CPTZControlWnd::onPatrolDelPreset()
{
    const QModelIndex miIndex = m_pUi->m_pPatrolEditView->currentIndex();
    if (miIndex.isValid())
        m_pPatrolEditModel->removeRow(miIndex.row());
    else
        ShowInformation(QObject::tr("SelectAPatrolPoint"), this);
}

void CPTZControlWnd::MovePatrolPoint(QModelIndex (CPatrolTableEditModel::*pfnMove)(const QModelIndex&))
{
    const QModelIndex miIndex = m_pUi->m_pPatrolEditView->currentIndex();
    // The index returned by the move becomes current, so the next press acts on that row.
    if (miIndex.isValid())
        m_pUi->m_pPatrolEditView->setCurrentIndex((m_pPatrolEditModel->*pfnMove)(miIndex));
    else
        ShowInformation(QObject::tr("SelectAPatrolPoint"), this);
}

void CPTZControlWnd::onPatrolUpPreset()
{
    MovePatrolPoint(&CPatrolTableEditModel::MovePointUp);
}

void CPTZControlWnd::onPatrolDownPreset()
{
    MovePatrolPoint(&CPatrolTableEditModel::MovePointDown);
}

void CPTZControlWnd::onPatrolCtlIconChanged(CPatrolTableEditView::IndexPlace enPlace)
{
    using View = CPatrolTableEditView;
    // The top point can only go down, the bottom one only up, and one in the middle both ways.
    m_pUi->m_pDelBtn->setEnabled(enPlace != View::NoPlace);
    m_pUi->m_pUpBtn->setEnabled(enPlace == View::Middle || enPlace == View::Bottom);
    m_pUi->m_pDownBtn->setEnabled(enPlace == View::Middle || enPlace == View::Top);
}

void CPTZControlWnd::onFinishEditPatrolPath()
{
    if (!m_camera.CanControl())
        return;
    CruisePathStruct path;
    m_pPatrolEditModel->GetPatrolPath(m_camera.IsFishEye(), path);
    RememberPatrolCamera();
    // The editor stays open until the reply, which is matched by this number, so it is set before
    // the request goes out.
    m_iAwaitedPatrol = path.iPathNo;
    m_pPTZControl->SetDevicePatrol(m_camera.Get(), PatrolPointLimit(m_camera.capabilities.patrol), path);
}

void CPTZControlWnd::onSetCruiseFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                       int iCruiseNo)
{
    // Worked out first, because ShowPatrolEditor clears m_iAwaitedPatrol.
    const bool bStillOpen = m_camera.IsSelected(pICamera) && iCruiseNo == m_iAwaitedPatrol;
    if (bStillOpen)
        ShowPatrolEditor(true); // of a refusal nothing is lost
    if (!TakePatrolChange(pICamera, struErrorCode, QT_TRANSLATE_NOOP("QObject", "FailedToModifyPatrol")))
        return;
    // The camera is still selected, but the editor was closed or has gone on to another patrol.
    // Its model can't be relied on for the saved path, so the change is handled like a notice of
    // changed patrols.
    if (!bStillOpen) {
        OnPTZStateNotify(CPTZWndCameraMap::PatrolsChanged, -1);
        return;
    }
    ShowPatrolEditor(false);
    CruisePathStruct path;
    m_pPatrolEditModel->GetPatrolPath(m_camera.IsFishEye(), path);
    // A path saved without points counts as not configured: an empty patrol 4 clears the mark of
    // row 3.
    m_pPatrolModel->SetPatrolConfigured(m_pPatrolModel->index(iCruiseNo - 1, 0), !path.vecPoints.empty());
}

// A save already sent is not called back; its reply then takes the branch for an editor no longer
// open.
void CPTZControlWnd::onCancelEditPatrolPath()
{
    ShowPatrolEditor(false);
}

// --- patterns ---

void CPTZControlWnd::onPatternPlayCtl(QModelIndex miIndex, bool bPlay)
{
    if (PatternOf(miIndex) == 0)
        return;
    // Stopping doesn't ask CanControl, whereas starting does, and starting first ends a recording.
    if (!bPlay) {
        m_pSteering->StopPattern();
    } else if (m_camera.CanControl()) {
        m_pSteering->StopRecording();
        m_pSteering->PlayPattern(PatternOf(miIndex));
    }
}

// Unlike onPatternPlayCtl, this does not end a recording itself: it tells the user and returns
// false.
bool CPTZControlWnd::PlayCurrentPattern()
{
    if (!m_pPTZControl->IsPatternRecording())
        return m_pSteering->PlayRecordedPattern(PatternOf(m_pUi->m_pPatternView->currentIndex()));
    KestroGUIToolkit::CWarningDlg::ShowMessageInfo(tr("Information"),
                                                   tr("PleaseStopRecordingPatternBeforeProceeding"), this);
    return false;
}

void CPTZControlWnd::onPatternRecordCtl(QModelIndex miIndex, bool bRecord)
{
    if (PatternOf(miIndex) == 0)
        return;
    if (!bRecord)
        m_pSteering->StopRecording();
    else if (m_camera.CanControl())
        m_pSteering->RecordPattern(PatternOf(miIndex), m_camera.strNubraSession);
}

void CPTZControlWnd::onPatternDeleteCtl(QModelIndex miIndex)
{
    // The number is read before the question is asked, since an index may go stale while a dialog
    // is open.
    const int iPattern = PatternOf(miIndex);
    if (iPattern != 0 && m_camera.CanControl() &&
        m_camera.IsConfirmed(tr("Information"), tr("ConfirmToDelete")))
        m_pSteering->DeletePattern(iPattern);
}

void CPTZControlWnd::ClearAllPattern()
{
    // Control is checked first, so nobody is asked to confirm what could not be carried out.
    if (m_camera.CanControl() && m_camera.IsConfirmed(tr("Information"), tr("ConfirmToDelete")))
        m_pSteering->DeleteAllPatterns();
}
