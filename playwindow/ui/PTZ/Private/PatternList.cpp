/*
 * Turns clicks on the rows of a pattern table into commands for the steering, and shows in that
 * table which pattern runs or is being recorded. A command for one row reads the pattern number
 * from the row itself. What the user may do is asked of the camera before a row's pattern is
 * played, recorded or deleted, but not before something is stopped.
 */
#include "playwindow/ui/PTZ/Private/PatternList.h"

#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"

namespace KestroPlayWindow {

namespace {

// 0: none.
int PatternOf(const QModelIndex& miPattern)
{
    // The index may point at any cell of the row. An invalid index gives an empty variant, which
    // toInt() turns into 0.
    return miPattern.siblingAtColumn(OperationColumn).data(KestroGUIToolkit::RolePatternNumber).toInt();
}

} // namespace

CPatternList::CPatternList(CBasicPTZWnd& panel, CPatternTableView& view, const CPanelCamera& camera,
                           CPTZSteering& steering)
    : m_panel(panel), m_view(view), m_camera(camera), m_steering(steering), m_list(&panel)
{
    view.setModel(&m_list);
}

void CPatternList::MarkRunning()
{
    const CPTZControl& control = *m_panel.GetPTZControl();
    const QModelIndex miPattern = m_list.FindPattern(control.GetCurrentPattern());
    // The state is passed on when it is false as well, not just when a pattern starts.
    m_list.SetPatternCalling(miPattern, control.IsPatternRunning());
    m_list.SetPatternRecording(miPattern, control.IsPatternRecording());
}

void CPatternList::Play(const QModelIndex& miPattern, bool bPlay)
{
    const int iPattern = PatternOf(miPattern);
    if (iPattern != 0 && !bPlay) {
        // Asked for without CanControl(), so a pattern can still be stopped after the right has
        // gone.
        m_steering.StopPattern();
    } else if (iPattern != 0 && m_camera.CanControl()) {
        // A recording that is under way ends before the playing starts.
        m_steering.StopRecording();
        m_steering.PlayPattern(iPattern);
    }
}

bool CPatternList::PlaySelected()
{
    const int iPattern = PatternOf(m_view.currentIndex());
    // Without a selected pattern nothing is stopped either.
    if (iPattern == 0)
        return false;
    m_steering.StopActions(CPTZSteering::PatternAction);
    return m_steering.PlayPattern(iPattern);
}

bool CPatternList::PlayRecorded()
{
    // While a recording runs the user is asked to stop it first, and nothing is played.
    if (!m_panel.GetPTZControl()->IsPatternRecording())
        return m_steering.PlayRecordedPattern(PatternOf(m_view.currentIndex()));
    using Panel = CPTZControlWnd;
    KestroGUIToolkit::CWarningDlg::ShowMessageInfo(
        Panel::tr("Information"), Panel::tr("PleaseStopRecordingPatternBeforeProceeding"), &m_panel);
    return false;
}

void CPatternList::Record(const QModelIndex& miPattern, bool bRecord)
{
    const int iPattern = PatternOf(miPattern);
    if (iPattern != 0 && !bRecord)
        m_steering.StopRecording();
    else if (iPattern != 0 && m_camera.CanControl())
        m_steering.RecordPattern(iPattern, m_camera.strNubraSession);
}

void CPatternList::Delete(const QModelIndex& miPattern)
{
    const int iPattern = PatternOf(miPattern);
    if (iPattern != 0 && m_camera.MayDelete())
        m_steering.DeletePattern(iPattern);
}

void CPatternList::DeleteAll()
{
    if (m_camera.MayDelete())
        m_steering.DeleteAllPatterns();
}

} // namespace KestroPlayWindow
