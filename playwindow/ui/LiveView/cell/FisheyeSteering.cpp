/*
 * Passes the shared PTZ panel's commands to the selected view of a fisheye expansion and shows
 * that view's state on the panel. Commands pass only while the window is selected and views are
 * set; those that need the panel also check that it still exists. A direction is remembered and
 * repeated by a timer whose timeouts are handled outside this class. Presets and patrols belong to
 * the panel, while the patrol last started in each view is remembered here.
 */
#include "playwindow/ui/LiveView/cell/FisheyeSteering.h"

#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZAbilityJudge.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <Viewdex/Viewdex.h>
#include <orbiscope/orbiscope.h>

#include <algorithm>

namespace KestroPlayWindow {

namespace {

constexpr int REPEAT_MS = 30;
constexpr double ZOOM_UNIT = 1000; // presets keep thousandths

// The zoom is stored as an integer in thousandths: a wZoom of 2500 becomes 2.5.
orbiscope::WndCtrlParam PositionOf(const Livora::FishEyePresetInfo& preset)
{
    return {preset.fPan, preset.fTilt, float(preset.wZoom / ZOOM_UNIT)};
}

} // namespace

CFisheyeSteering::CFisheyeSteering(QWidget* pWindow) : m_pWindow(pWindow) {}

CFisheyeSteering::~CFisheyeSteering() = default;

bool CFisheyeSteering::HasPanel() const
{
    // m_pPanel is a QPointer and turns null by itself when the panel is destroyed.
    return Obeys() && m_pPanel;
}

void CFisheyeSteering::SetPanel(CPTZControlWnd* pPanel)
{
    // Setting the same panel again leaves a running direction alone.
    if (m_pPanel != pPanel)
        EndDirection(); // the former one's stop will not arrive
    m_pPanel = pPanel;
}

void CFisheyeSteering::SetSelected(bool bSelected)
{
    m_bSelected = bSelected;
    if (!bSelected)
        EndDirection();
}

void CFisheyeSteering::SetViews(orbiscope::Orbiscope* pViews, const orbiscope::FishEyeModeFrame* pModeFrame)
{
    m_pViews = pViews;
    m_pModeFrame = pModeFrame;
    if (!pViews)
        EndDirection();
    // An unselected window must not change the panel, which may be serving another one.
    if (m_bSelected && m_pPanel)
        m_pPanel->SetFishEyeMode(pViews != nullptr);
}

void CFisheyeSteering::RestorePanel() const
{
    if (!HasPanel())
        return;
    m_pPanel->SetFishEyeAutoScanState(m_pViews->isAutoScan());
    const auto it = m_mapPatrols.find(SelectedView());
    // The number counts only while the view really is on patrol. Entries are not erased when a
    // patrol stops, so without the first test an old number would show; 0 stands for none.
    m_pPanel->SetFishEyePatrol(m_pViews->isCurise() && it != m_mapPatrols.end() ? it->second : 0);
}

int CFisheyeSteering::SelectedView() const
{
    orbiscope::FisheyeStateInfo state;
    m_pViews->getState(state);
    return state.iSelectedView;
}

void CFisheyeSteering::StartDirection(int iCommand, int iSpeed)
{
    if (!Obeys())
        return;
    m_iCommand = iCommand;
    m_iSpeed = iSpeed;
    m_ptzTimer.start(REPEAT_MS);
    // The first step is taken at once instead of after the first 30 ms.
    DirectionStep();
}

void CFisheyeSteering::DirectionStep() const
{
    if (Obeys())
        m_pViews->PTZControl(orbiscope::PTZCtrlCmd::Cmd(m_iCommand), m_iSpeed);
}

void CFisheyeSteering::AutoScan(int iSpeed) const
{
    if (Obeys())
        m_pViews->PTZAutoScan(iSpeed);
}

void CFisheyeSteering::CallPreset(int iRow) const
{
    if (!HasPanel())
        return;
    const std::vector<Livora::FishEyePresetInfo>& vecPresets = m_pPanel->GetFishEyePresets();
    // iRow is a position in the panel's list, not a preset's own index; a row outside the list is
    // ignored.
    if (iRow >= 0 && iRow < std::ssize(vecPresets))
        m_pViews->setPTZ(PositionOf(vecPresets[size_t(iRow)]));
}

void CFisheyeSteering::SetPreset(int iPresetIdx) const
{
    if (!HasPanel() || iPresetIdx < 0)
        return;
    orbiscope::WndCtrlParam position;
    m_pViews->getPTZ(position);
    // The reverse of PositionOf(): a zoom of 2.5 is stored as 2500, and anything below a
    // thousandth is cut off.
    m_pPanel->AddFishEyePreset(
        {iPresetIdx, position.fPan, position.fTilt, std::uint16_t(position.fZoom * float(ZOOM_UNIT))});
}

void CFisheyeSteering::RunPatrol()
{
    if (!HasPanel())
        return;
    orbiscope::FisheyeStateInfo state;
    // HasPanel() tests the views but not the frame, so SetViews() must be given both or neither.
    m_pModeFrame->getFisheyeState(state);
    if (!CPTZAbilityJudge::Instance().IsCruiseSupportedFisheyeMode(state.iDisplayMode))
        ShowCruiseHint();

    std::vector<Livora::FishEyeCruisePoint> vecPath;
    m_pPanel->GetSelectedFishEyeCruisePath(vecPath);
    std::vector<orbiscope::FisheyeCruiseInfo> vecCruise;
    for (const Livora::FishEyeCruisePoint& point : vecPath) {
        // The preset may have been saved anew or deleted since the patrol was.
        const auto& vecPresets = m_pPanel->GetFishEyePresets();
        const auto it =
            std::ranges::find(vecPresets, point.struPreset.iIndex, &Livora::FishEyePresetInfo::iIndex);
        // A preset that is gone is left out and the patrol goes on without it: points 1, 2, 3
        // become 1, 3 when 2 was deleted.
        if (it == vecPresets.end())
            continue;
        const auto [fPan, fTilt, fZoom] = PositionOf(*it);
        vecCruise.push_back({fPan, fTilt, fZoom, point.byDwell, point.bySpeed});
    }
    // The number is noted only after a successful start, and before RestorePanel() reads it back.
    // After a refusal the panel returns to what the view is doing.
    if (m_pViews->startCurise(vecCruise))
        m_mapPatrols[SelectedView()] = m_pPanel->GetSelectedPatrol();
    RestorePanel();
}

void CFisheyeSteering::StopPatrol() const
{
    if (!HasPanel())
        return;
    m_pViews->stopCurise();
    RestorePanel();
}

void CFisheyeSteering::ShowCruiseHint() const
{
    const auto Tr = [this](const char* szKey) { return m_pWindow->metaObject()->tr(szKey, nullptr); };
    // This list is written by hand, apart from the check in IsCruiseSupportedFisheyeMode(), so a
    // change to the supported modes has to be made in both.
    QStringList listModes{"2PTZ", Tr("4PTZ"), Tr("Fisheye+3PTZ"), Tr("Fisheye+8PTZ")};
    for (const int iViews : {1, 3, 6, 8})
        listModes << Tr("360Panorama+%1PTZ").arg(iViews);
    listModes << Tr("1Panorama+3PTZ") << Tr("Panorama+8PTZ");
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowMessageInfo(
        Tr("Information"), Tr("PleaseUseTheCruiseFunctionInTheFollowingMode") + listModes.join(','));
}

} // namespace KestroPlayWindow
