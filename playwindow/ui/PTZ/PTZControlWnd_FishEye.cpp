// Presets and patrols of a fisheye camera's flat view, which the view itself keeps.

#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "ui_PTZControlWnd.h"

#include <algorithm>

using namespace KestroPlayWindow;
using namespace KestroGUIToolkit;

namespace {

// Keeps the preset table of a fisheye view in step with m_vecFishEyePresets: row i shows element
// i, and one more row at the end holds the button that adds a preset. Adding and removing go to
// the stream first and reach the vector and the table once it has agreed. For patrols, the current
// row of the patrol view tells which path is meant.
constexpr int INDEX_COLUMN = 0;

} // namespace

// --- presets: the last row adds one ---

void CPTZControlWnd::onGetAllFishEyePresetFinish(kestro::ICamera* pICamera,
                                                 Fundra::Error::ErrorCode struErrorCode,
                                                 std::vector<Livora::FishEyePresetInfo> vsFishEye)
{
    if (!TakeAnswer(pICamera) || !IsFishEye())
        return;
    CTableWidget& table = *m_pUi->m_pTreeViewPreset;
    table.Clear(); // it may still show the device's own presets
    // After a failed reading the table stays empty, even without the row that adds a preset.
    if (struErrorCode != Fundra::Error::ErrorCode{}) {
        ShowFailed(struErrorCode, QT_TRANSLATE_NOOP("QObject", "GettingThePresetFailed"));
        return;
    }
    m_vecFishEyePresets = std::move(vsFishEye);
    const int iCount = int(m_vecFishEyePresets.size());
    table.SetRowCount(iCount + 1);
    // Indexes count from 0 and shown numbers from 1, so index 4 appears as 5. After a removal the
    // number need not match the row.
    for (int iRow = 0; iRow < iCount; ++iRow)
        ShowFishEyeRow(iRow, m_vecFishEyePresets[size_t(iRow)].iIndex + 1);
    table.SetUserDefinedData(iCount, INDEX_COLUMN, RoleCellButton, 0);
    table.SetUserDefinedData(iCount, INDEX_COLUMN, Qt::DecorationRole, RowIcon("Add.svg"));
    table.SetCurrentRow(0);
}

void CPTZControlWnd::OnAddFishEyePreset(QString, int iPresert, QPoint)
{
    emit ClosePresetDlg();
    emit SignalSetPreset(iPresert);
}

void CPTZControlWnd::AddFishEyePreset(const Livora::FishEyePresetInfo& preset)
{
    // The view's index 0 is the user's preset 1.
    const int iNumber = preset.iIndex + 1;
    if (!m_pPTZControl->GetFishEyeStream().AddPreset(preset)) {
        ShowInformation(DefaultPresetName(iNumber) + ' ' + tr("SaveFailed"), this);
        return;
    }
    const auto it =
        std::find_if(m_vecFishEyePresets.begin(), m_vecFishEyePresets.end(),
                     [&](const Livora::FishEyePresetInfo& known) { return known.iIndex == preset.iIndex; });
    // The same index saved again replaces its entry. Its row shows just the number and default
    // name, so it needs no change.
    if (it != m_vecFishEyePresets.end()) {
        *it = preset;
        return;
    }
    // With three presets the new one goes into row 3 and pushes the adding row down to 4.
    const int iRow = int(m_vecFishEyePresets.size());
    m_vecFishEyePresets.push_back(preset);
    m_pUi->m_pTreeViewPreset->InsertRow(iRow);
    ShowFishEyeRow(iRow, iNumber);
}

void CPTZControlWnd::ClearFishEyePreset(int iRow)
{
    // The adding row lies at size() and is refused here, before the vector is indexed.
    if (iRow >= int(m_vecFishEyePresets.size()) ||
        !m_pPTZControl->GetFishEyeStream().RemovePreset(m_vecFishEyePresets[size_t(iRow)].iIndex))
        return;
    m_vecFishEyePresets.erase(m_vecFishEyePresets.begin() + iRow);
    m_pUi->m_pTreeViewPreset->RemoveRow(iRow);
}

// --- patrols ---

void CPTZControlWnd::SetFishEyeCruiseState(bool bRunning)
{
    const QModelIndex miIndex = m_pUi->m_pPatrolView->currentIndex();
    if (miIndex.isValid())
        m_pPatrolModel->SetPatrolCalling(miIndex, bRunning);
}

void CPTZControlWnd::GetSelectedFishEyeCruisePath(std::vector<Livora::FishEyeCruisePoint>& vecPoints)
{
    // Without a selected row, or if the paths can't be had, vecPoints keeps what the caller put
    // into it.
    const QModelIndex miIndex = m_pUi->m_pPatrolView->currentIndex();
    std::vector<Livora::FishEyeCruisePathInfo> vecPaths;
    if (!miIndex.isValid() || !m_pPTZControl->GetAllFishEyeCruisePaths(vecPaths))
        return;
    for (const Livora::FishEyeCruisePathInfo& path : vecPaths)
        if (path.iIndex == miIndex.row())
            vecPoints = path.vecPoints;
}
