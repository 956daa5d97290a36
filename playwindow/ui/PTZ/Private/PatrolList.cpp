/*
 * Runs the patrol tab of a panel: requests go out through the control, and their answers come back
 * later through the Take methods. Edit asks for one patrol and TakePatrol opens the editor with
 * it; Save sends the edited points, and TakeSaved closes the editor or leaves it open after a
 * failure. In between, the user may have chosen another patrol or camera, so m_iAwaited and the
 * selected camera decide whether an answer still concerns what is shown. Patrols are numbered from
 * 1 and rows from 0, and 0 stands for no patrol.
 */
#include "playwindow/ui/PTZ/Private/PatrolList.h"

#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "ui_PTZControlWnd.h"

#include <hubcore/hubcore.h>

namespace KestroPlayWindow {

namespace {

constexpr int USUAL_PATROLS = 16;
constexpr int FISHEYE_PATROLS = 32;
constexpr int CHINESE = 1;

enum MappedValue { EditorShown, ListShown }; // keys of the panel's data mapper

const char* const READING_PATROLS_FAILED = QT_TRANSLATE_NOOP("QObject", "FailedToGetPatrolInformation");

} // namespace

CPatrolList::CPatrolList(CBasicPTZWnd& panel, const Ui::CPTZControlClass& ui, const CPanelCamera& camera,
                         CPTZSteering& steering)
    : m_panel(panel), m_ui(ui), m_camera(camera), m_control(*panel.GetPTZControl()), m_steering(steering),
      m_list(&panel), m_points(&panel)
{
    ui.m_pPatrolView->setModel(&m_list);
    ui.m_pPatrolEditView->setModel(&m_points);
    // The mappings have to exist before ShowEditor sets their values.
    panel.AddMapping(EditorShown, "visible", ui.m_pEditFrame);
    panel.AddMapping(ListShown, "visible", ui.m_pPatrolView);
    ShowEditor(false);
    UpdateButtons(CPatrolTableEditView::NoPlace);
}

// --- the list ---

int CPatrolList::Count() const
{
    if (!m_camera.Get() || m_camera.bCloud)
        return 0;
    // A device that states 8 gets 8 rows, and one that states nothing gets 16. In a fisheye view,
    // nothing or 0 becomes 32, while outside it a stated 0 stays 0 and no patrols are read.
    const std::optional<int>& iOfDevice = m_camera.capabilities.patrol.iMaxPatrolNum;
    if (m_camera.IsFishEye() && iOfDevice.value_or(0) == 0) // the views' patrols need none of the device's
        return FISHEYE_PATROLS;
    return iOfDevice.value_or(USUAL_PATROLS);
}

void CPatrolList::Reset()
{
    m_list.ResetPatrols(unsigned(Count()));
    m_points.SetPresetList({});
    // The options are set before any point is made, because a point copies them when it is
    // appended.
    m_points.SetStayTimeOptions(m_camera.capabilities.patrol, m_camera.IsFishEye());
    m_points.SetSpeedOptions(m_camera.capabilities.patrol);
    Open();
}

void CPatrolList::Open()
{
    ShowEditor(false);
    Update();
    // The presets are read along with the patrols because the editor offers them for its points.
    if (m_camera.Get() && m_ui.m_pTabWidget->currentWidget() == m_ui.m_pTabCruise)
        m_control.GetDevicePreset(m_camera.Get(), m_camera.capabilities.preset, 0);
}

void CPatrolList::Update()
{
    if (Count() > 0 && m_ui.m_pTabWidget->currentWidget() == m_ui.m_pTabCruise)
        m_control.GetDevicePatrol(m_camera.Get(), Count(), m_camera.capabilities.patrol);
}

void CPatrolList::TakePatrols(Error error, const std::vector<CruisePathStruct>& vecPatrols)
{
    if (error == Error{}) {
        m_list.SetPatrolsConfigured(vecPatrols, unsigned(Count()));
    } else {
        m_camera.ShowFailed(error, READING_PATROLS_FAILED);
        m_list.ResetPatrols(unsigned(Count()));
    }
    // The rows have just been filled anew on either path, so the running patrol is marked
    // afterwards.
    MarkRunning();
}

void CPatrolList::MarkRunning()
{
    // Patrol 3 marks row 2; 0 leads to row -1 and so to an invalid index. In a fisheye view the
    // number comes from SetRunningInView, since the control's own patrol is the camera's.
    const int iOfCamera = m_control.IsPatrolRunning() ? m_control.GetCurrentPatrol() : 0;
    const int iPatrol = m_camera.IsFishEye() ? m_iRunningInView : iOfCamera;
    m_list.SetPatrolCalling(m_list.index(iPatrol - 1, 0), true);
}

void CPatrolList::SetRunningInView(int iPatrol)
{
    m_iRunningInView = iPatrol;
    MarkRunning();
}

int CPatrolList::GetSelected() const
{
    // Without a current row, row() is -1 and the result 0.
    return m_ui.m_pPatrolView->currentIndex().row() + 1;
}

void CPatrolList::GetSelectedPath(std::vector<Livora::FishEyeCruisePoint>& vecPoints) const
{
    std::vector<Livora::FishEyeCruisePathInfo> vecPaths;
    // The caller's points stay as they were when nothing is selected, the reading fails or no path
    // matches. The paths count from 0, so patrol 3 is looked for as index 2.
    if (GetSelected() == 0 || !m_control.GetAllFishEyeCruisePaths(vecPaths))
        return;
    for (const Livora::FishEyeCruisePathInfo& path : vecPaths)
        if (path.iIndex == GetSelected() - 1)
            vecPoints = path.vecPoints;
}

bool CPatrolList::Play(const QModelIndex& miPatrol, bool bPlay)
{
    const bool bFishEye = m_camera.IsFishEye();
    const int iPatrol = miPatrol.row() + 1;
    // Stopping comes before the test of the right and so does not depend on it. Outside a fisheye
    // view, a stop for a patrol other than the current one is ignored.
    if (!bPlay && (bFishEye || iPatrol == m_control.GetCurrentPatrol()))
        m_steering.StopPatrol();
    if (!bPlay || !(bFishEye || iPatrol > 0) || !m_camera.CanControl())
        return false;
    if (!bFishEye)
        m_steering.RunPatrol(iPatrol);
    return true;
}

void CPatrolList::Delete(const QModelIndex& miPatrol)
{
    if (!miPatrol.isValid() || !m_camera.CanControl())
        return;
    // The number is taken before the question, because the list may be filled anew while the
    // dialog is open and the index may then no longer fit.
    const int iPatrol = miPatrol.row() + 1;
    QString strQuestion = CPTZControlWnd::tr("WhetherToDeleteTheCruisePath");
    if (hubcore::CConfigMgr::Instance().iLanguage == CHINESE)
        strQuestion += '?';
    if (!m_camera.IsConfirmed(CPTZControlWnd::tr("Delete"), strQuestion))
        return;
    // A patrol that is marked as running is stopped before it is deleted.
    if (iPatrol - 1 == m_list.GetCallingRow())
        m_steering.StopPatrol();
    m_control.DelDevicePatrolByNo(m_camera.Get(), iPatrol, m_camera.capabilities.patrol);
}

bool CPatrolList::TakeChange(const kestro::ICamera* pCamera, Error error, const char* szFailure) const
{
    // A failure is shown for the camera it happened on, even if another one is selected by now.
    // Without a camera nothing is shown or passed on, and the result is false.
    if (pCamera && error != Error{})
        ShowFailure(*pCamera, error, QObject::tr(szFailure), m_panel.parentWidget());
    else if (pCamera)
        CPTZWndCameraMap::Instance().TellOthers(&m_panel, pCamera->GetGuid(),
                                                CPTZWndCameraMap::PatrolsChanged);
    return error == Error{} && m_camera.IsSelected(pCamera);
}

void CPatrolList::TakeDeleted(const kestro::ICamera* pCamera, Error error, int iPatrol)
{
    if (TakeChange(pCamera, error, QT_TRANSLATE_NOOP("QObject", "FailedToDelete")))
        m_list.SetPatrolConfigured(m_list.index(iPatrol - 1, 0), false);
}

// --- the editor ---

void CPatrolList::ShowEditor(bool bShow)
{
    // No patrol has the number 0, so a late answer to an earlier request no longer matches. This
    // holds when the editor opens, too: a repeated answer cannot overwrite points that are being
    // edited.
    m_iAwaited = 0;
    m_ui.m_pConfirmBtn->setText(QObject::tr("Confirm"));
    m_panel.SetMappedValue(ListShown, !bShow);
    m_panel.SetMappedValue(EditorShown, bShow);
}

void CPatrolList::Edit(const QModelIndex& miPatrol)
{
    if (!miPatrol.isValid() || !m_camera.CanControl())
        return;
    // The last request wins: after a click on patrol 2 and then on 5, the answer for 2 is dropped.
    m_iAwaited = miPatrol.row() + 1;
    m_control.GetDevicePatrolByNo(m_camera.Get(), m_iAwaited, m_camera.capabilities.patrol);
}

void CPatrolList::TakePatrol(Error error, const CruisePathStruct& patrol)
{
    if (patrol.iPathNo != m_iAwaited)
        return;
    if (error != Error{}) {
        m_camera.ShowFailed(error, READING_PATROLS_FAILED);
        return;
    }
    const QString strNumber = QString::number(patrol.iPathNo);
    m_ui.m_pPtrolName->setText(strNumber + "  " + CPTZControlWnd::tr("Patrol") + strNumber);
    m_points.SetPatrolPath(patrol);
    // Column 1 is the speed, for which a fisheye view's patrol is given a fixed value when it is
    // read back.
    m_ui.m_pPatrolEditView->setColumnHidden(1, m_camera.IsFishEye());
    ShowEditor(true);
}

void CPatrolList::TakePresets(Error error, const std::vector<PresetStruct>& vecPresets)
{
    if (error != Error{}) {
        m_camera.ShowFailed(error, QT_TRANSLATE_NOOP("QObject", "GettingThePresetFailed"));
        return;
    }
    // Points already in the editor keep the choices they were made with; the new list serves
    // points made from now on.
    m_points.SetPresetList(vecPresets);
}

void CPatrolList::AddPoint()
{
    if (!m_camera.CanControl())
        return;
    if (m_camera.bCloud)
        m_camera.Tell(QObject::tr("ItIsNotSupportedByTheDevice"));
    else if (!m_points.HasPresets())
        m_camera.Tell(QObject::tr("NoPresetPointsAreAvailable"));
    else if (m_points.rowCount() >= PatrolPointLimit(m_camera.capabilities.patrol))
        m_camera.Tell(QObject::tr("NoMoreKeyPointIsAllowed"));
    else {
        m_points.AddPatrolPoint(m_camera.IsFishEye());
        // Making the new row current also makes the view report its place.
        m_ui.m_pPatrolEditView->setCurrentIndex(m_points.index(m_points.rowCount() - 1, 0)); // scrolls there
    }
}

QModelIndex CPatrolList::SelectedPoint() const
{
    const QModelIndex miPoint = m_ui.m_pPatrolEditView->currentIndex();
    if (!miPoint.isValid())
        m_camera.Tell(QObject::tr("SelectAPatrolPoint"));
    return miPoint;
}

void CPatrolList::RemovePoint()
{
    // Without a selection the row is -1 and nothing is removed; SelectedPoint has then told the
    // user.
    m_points.removeRow(SelectedPoint().row());
}

void CPatrolList::MovePoint(bool bUp)
{
    const QModelIndex miPoint = SelectedPoint();
    // The selection follows the moved point, so that pressing the button again moves the same one
    // further. At either end the model returns the index unchanged.
    m_ui.m_pPatrolEditView->setCurrentIndex(bUp ? m_points.MovePointUp(miPoint)
                                                : m_points.MovePointDown(miPoint));
}

void CPatrolList::UpdateButtons(CPatrolTableEditView::IndexPlace enPlace)
{
    using View = CPatrolTableEditView;
    m_ui.m_pDelBtn->setEnabled(enPlace != View::NoPlace);
    m_ui.m_pUpBtn->setEnabled(enPlace == View::Middle || enPlace == View::Bottom);
    m_ui.m_pDownBtn->setEnabled(enPlace == View::Middle || enPlace == View::Top);
    // This depends on the points and not on the place, so a patrol can be confirmed with no point
    // selected.
    m_ui.m_pConfirmBtn->setEnabled(m_points.rowCount() > 0);
}

void CPatrolList::Save()
{
    if (!m_camera.CanControl())
        return;
    CruisePathStruct path;
    m_points.GetPatrolPath(m_camera.IsFishEye(), path);
    // The editor stays open until the answer comes, and TakeSaved recognises it by this number.
    m_iAwaited = path.iPathNo;
    m_control.SetDevicePatrol(m_camera.Get(), PatrolPointLimit(m_camera.capabilities.patrol), path);
}

void CPatrolList::TakeSaved(const kestro::ICamera* pCamera, Error error, int iPatrol)
{
    // This is worked out before ShowEditor, which sets m_iAwaited to 0 and would make the
    // comparison fail.
    const bool bStillOpen = m_camera.IsSelected(pCamera) && iPatrol == m_iAwaited;
    if (bStillOpen)
        ShowEditor(error != Error{}); // of a refusal nothing is lost
    if (!TakeChange(pCamera, error, QT_TRANSLATE_NOOP("QObject", "FailedToModifyPatrol")))
        return;
    // The points in the editor tell whether the patrol is now empty only while they are the saved
    // ones. Otherwise they may belong to another patrol, and the list is read again.
    if (bStillOpen)
        m_list.SetPatrolConfigured(m_list.index(iPatrol - 1, 0), m_points.rowCount() > 0);
    else
        Update();
}

} // namespace KestroPlayWindow
