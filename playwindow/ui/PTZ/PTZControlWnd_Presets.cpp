// The list of presets, which the device, the consumer cloud or a fisheye view keeps.

#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/InputPresetInfoDlg.h"
#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZAbilityJudge.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "playwindow/ui/PTZ/Private/PresetName.h"
#include "ui_PTZControlWnd.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QTimer>
#include <QtGui/QScreen>
#include <QtWidgets/QHeaderView>

#include <algorithm>

using namespace KestroPlayWindow;
using namespace KestroGUIToolkit;

namespace {

// Lists the presets in a table and carries out what its rows ask for: calling, saving, clearing
// and renaming. Row r stands for preset r + 1, except in a fisheye view, whose rows follow
// m_vecFishEyePresets. Names come from m_vecPresetNames if the device keeps them and from
// m_pPTZControl otherwise. OnUpdateTable asks for a reading, whose answer arrives in one of the
// two onGetAll handlers. A change goes to the device or cloud first, then into the stored names,
// and is passed on through m_camera.SyncState.
enum Column { IndexColumn, NameColumn, OperationColumn };

constexpr int INDEX_WIDTH = 40;
constexpr int OPERATION_WIDTH = 84;
constexpr int NAME_CELL_KIND = 41;
constexpr int DIALOG_GAP = 2;
constexpr int TIP_LIFT = 20; // above the edited cell

const char* const READING_FAILED = QT_TRANSLATE_NOOP("QObject", "GettingThePresetFailed");

// Beside the panel, where the screen has room.
void PlaceBeside(QWidget& dialog, const QWidget& panel)
{
    const QPoint ptPanel = panel.mapToGlobal({0, 0});
    const int iRight = ptPanel.x() + panel.width() + DIALOG_GAP;
    // right() is the last pixel inside the screen, hence the + 1. On a screen 1920 wide, a panel
    // at 1500 with width 300 puts the dialog at 1802: a width of 118 just fits, while 119 sends it
    // to the left, to 1379.
    const bool bRoom = iRight + dialog.width() <= panel.screen()->availableGeometry().right() + 1;
    dialog.move(bRoom ? iRight : ptPanel.x() - DIALOG_GAP - dialog.width(), ptPanel.y());
}

} // namespace

// What one row shows: its name, which of the three icons it has, and its colour. The defaults
// offer everything, which is what a fisheye row uses as it is.
struct CPTZControlWnd::PresetRow
{
    QString strName;
    bool bCall = true;
    bool bSave = true;
    bool bClear = true;
    bool bOnline = true;
};

void CPTZControlWnd::InitPresetTable()
{
    CTableWidget& table = *m_pUi->m_pTreeViewPreset;
    table.SetHeaderLabels({tr("Index"), tr("Name"), tr("Operation")});
    table.setHeaderHidden(true);
    table.setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    // A double click opens an editor just in a cell that OnDoubleClickedPreset has made editable,
    // so the number and the icons can't be typed over.
    table.setEditTriggers(QAbstractItemView::DoubleClicked);
    QHeaderView* pHeader = table.header();
    // The name column takes up the spare width, so the last column must not, or the icons would
    // lose their fixed place.
    pHeader->setStretchLastSection(false);
    pHeader->setSectionResizeMode(NameColumn, QHeaderView::Stretch);
    table.setColumnWidth(IndexColumn, INDEX_WIDTH);
    table.setColumnWidth(OperationColumn, OPERATION_WIDTH);
    ShowPresets();
    table.SetCurrentRow(0);
}

// --- rows ---

bool CPTZControlWnd::HasDeviceNames() const
{
    // A cloud camera is ruled out first. The qualifier is needed because this method hides the
    // namespace's function of the same name.
    return !m_camera.bCloud && KestroPlayWindow::HasDeviceNames(m_camera.capabilities.preset);
}

QString CPTZControlWnd::DefaultPresetName(int iNumber) const
{
    return tr("Preset") + ' ' + QString::number(iNumber);
}

QString CPTZControlWnd::KnownPresetName(int iNumber) const
{
    // Numbers count from 1 and the array from 0, so the caller must not pass 0 here: preset 5 is
    // read from element 4.
    return HasDeviceNames() ? ReadPresetName(m_vecPresetNames[size_t(iNumber - 1)])
                            : m_pPTZControl->GetCameraPresetName(iNumber);
}

CPTZControlWnd::PresetRow CPTZControlWnd::MakePresetRow(int iNumber) const
{
    PresetRow row;
    row.strName = KnownPresetName(iNumber);
    // An empty name is the sign of a preset that is not set, whichever store the name comes from.
    const bool bKnown = !row.strName.isEmpty();
    if (HasDeviceNames()) {
        // A special preset can only be called.
        const bool bSpecial =
            CPTZAbilityJudge::Instance().IsSpecialPreset(iNumber, m_camera.capabilities.preset);
        // An unset number of such a device can be saved but not called or cleared, and its name
        // stays empty. bOnline keeps its default here; UpdatePreset works it out itself.
        row.bCall = bKnown;
        row.bClear = bKnown && !bSpecial;
        row.bSave = !bSpecial;
        return row;
    }
    // A cloud preset can be called even without a known name; elsewhere an unnamed one can't.
    row.bCall = bKnown || m_camera.bCloud;
    row.bClear = row.bOnline = bKnown;
    // Comes after bKnown has been used: the default name is for show and doesn't make the preset a
    // set one.
    if (!bKnown)
        row.strName = DefaultPresetName(iNumber);
    return row;
}

void CPTZControlWnd::ShowPresetRow(int iRow, int iNumber, const PresetRow& row)
{
    struct Operation
    {
        bool bShown;
        int iIconRole;
        int iTipRole;
        const char* szIcon;
        QString strTip;
    };
    const Operation aOperations[] = {
        {row.bCall, RoleIcon3, RoleIconTip3, "Preview.svg", tr("CallBQA8YLFY")},
        {row.bSave, RoleIcon2, RoleIconTip2, "save.svg", tr("Save")},
        {row.bClear, RoleIcon1, RoleIconTip1, "Clear.svg", tr("ClearAway")},
    };
    CTableWidget& table = *m_pUi->m_pTreeViewPreset;
    table.SetText(iRow, IndexColumn, NumberText(iNumber));
    table.SetText(iRow, NameColumn, row.strName);
    table.SetUserDefinedData(iRow, NameColumn, RoleCellKind, NAME_CELL_KIND);
    for (const Operation& operation : aOperations) {
        // An empty QVariant takes away an icon or tip that the row had before, as when a preset
        // has just been cleared.
        table.SetUserDefinedData(iRow, OperationColumn, operation.iIconRole,
                                 operation.bShown ? RowIcon(operation.szIcon) : QVariant());
        table.SetUserDefinedData(iRow, OperationColumn, operation.iTipRole,
                                 operation.bShown ? operation.strTip : QVariant());
    }
    SetPresetRowColor(iRow, row.bOnline);
}

void CPTZControlWnd::ShowFishEyeRow(int iRow, int iNumber)
{
    PresetRow row;
    // The other fields keep their defaults, so the row offers call, save and clear.
    row.strName = DefaultPresetName(iNumber);
    ShowPresetRow(iRow, iNumber, row);
}

void CPTZControlWnd::SetPresetRowColor(int iRow, bool bSet)
{
    for (const int iColumn : {IndexColumn, NameColumn, OperationColumn})
        m_pUi->m_pTreeViewPreset->SetUserDefinedData(iRow, iColumn, Qt::ForegroundRole, RowColor(bSet));
}

void CPTZControlWnd::ShowPreset(int iRow)
{
    // Rows outside the table are ignored. As the row is built from the stored names, this also
    // undoes a text that was refused.
    if (iRow >= 0 && iRow < m_pUi->m_pTreeViewPreset->GetRowCount())
        ShowPresetRow(iRow, iRow + 1, MakePresetRow(iRow + 1));
}

void CPTZControlWnd::ShowPresets()
{
    CTableWidget& table = *m_pUi->m_pTreeViewPreset;
    // Painting waits until the rows are filled, or a long list would be redrawn row by row.
    table.setUpdatesEnabled(false);
    table.Clear();
    // The count follows from the abilities. SetCamera empties those first, so while none are known
    // the list has its usual length.
    table.SetRowCount(PresetCount(m_camera.capabilities.preset));
    for (int iRow = 0; iRow < table.GetRowCount(); ++iRow)
        ShowPreset(iRow);
    table.setUpdatesEnabled(true);
}

void CPTZControlWnd::OnUpdateTable()
{
    // Cleared before the reading starts; a failed answer sets it again.
    m_bPresetsUnread = false;
    if (!m_camera.Get())
        return;
    // These names have to be fetched and arrive in a handler later. The others are already at
    // hand, so the table can be filled at once.
    if (HasDeviceNames() || m_camera.IsFishEye())
        m_pPTZControl->GetDevicePreset(m_camera.Get(), m_camera.capabilities.preset, 1);
    else
        ShowPresets();
}

void CPTZControlWnd::RetryPresets()
{
    // Set by a reading that failed. Without the full view nothing is read.
    if (m_bPresetsUnread && m_camera.bFullView)
        OnUpdateTable();
}

void CPTZControlWnd::onGetAllDevicePresetFinish(kestro::ICamera* pICamera,
                                                Fundra::Error::ErrorCode struErrorCode,
                                                std::shared_ptr<ARVEX_DVR_PRESET_NAME> pPresets)
{
    // The user may have gone to another camera, or to a fisheye view, before the answer came.
    if (!m_camera.IsSelected(pICamera) || m_camera.IsFishEye())
        return;
    if (!pPresets) {
        LogInfo("PlayWindow", "xqv, onGetAllDevicePresetFinish, pPresets empty");
        return;
    }
    // Remembered so that RetryPresets can read again when the tab is opened.
    m_bPresetsUnread = struErrorCode != Fundra::Error::ErrorCode{};
    if (m_bPresetsUnread) {
        m_camera.ShowFailed(struErrorCode, READING_FAILED);
        return;
    }
    // The answer has to hold MAX_PRESETS records, however few of them the table shows.
    std::copy_n(pPresets.get(), MAX_PRESETS, m_vecPresetNames.begin());
    ShowPresets();
}

// A panel of the camera has saved or cleared a preset, or has tried to.
void CPTZControlWnd::UpdatePreset(int iNumber)
{
    // Captures the number by value, since it runs again from the answer below, after this call has
    // returned.
    const auto show = [=, this] {
        // A device may have more presets than this table has rows; such a change has no row to
        // show it.
        if (iNumber > m_pUi->m_pTreeViewPreset->GetRowCount())
            return;
        PresetRow row = MakePresetRow(iNumber);
        // For a device that keeps the names, MakePresetRow leaves bOnline true, so a cleared
        // preset would otherwise keep the colour of a set one.
        row.bOnline = !KnownPresetName(iNumber).isEmpty();
        ShowPresetRow(iNumber - 1, iNumber, row); // at once: a second change would reset a name being typed
    };
    if (m_camera.IsFishEye() || !m_camera.bFullView)
        return; // a fisheye view has presets of its own, and the full view reads them all when it comes
    // Shown twice if the device keeps the names: now from what is known, and again when its answer
    // has come.
    show();
    if (HasDeviceNames())
        m_pPTZControl->AskForPresetNames(PresetCount(m_camera.capabilities.preset),
                                         [=, this](const auto* pNames) {
                                             // Just the changed record is taken over; the others
                                             // stay as they were last read.
                                             m_vecPresetNames[size_t(iNumber - 1)] = pNames[iNumber - 1];
                                             // The table may belong to a fisheye view by now. The
                                             // stored name is kept up to date all the same.
                                             if (!m_camera.IsFishEye())
                                                 show();
                                         });
    if (IsPatrolTabShown())
        RequestPatrols();
}

// --- what a row's icons do ---

void CPTZControlWnd::onPresetTableClicked(QModelIndex miIndex, CItemDataRole enumTypeRole)
{
    // In a fisheye view a click anywhere in the last row adds a preset, so this comes before the
    // icons are told apart. In other rows, a role other than those of call and save leads to
    // clearing.
    if (m_camera.IsFishEye() && miIndex.row() == m_pUi->m_pTreeViewPreset->GetRowCount() - 1)
        AskForPreset(true);
    else if (enumTypeRole == RoleIcon3)
        OnClickBtnPresetRun();
    else if (enumTypeRole == RoleIcon2)
        OnClickBtnPresetEdit();
    else
        OnClickBtnPresetRemove();
}

void CPTZControlWnd::OnClickBtnPresetRun()
{
    const int iRow = m_pUi->m_pTreeViewPreset->GetCurrentRow();
    // The row is -1 if none is current.
    if (iRow < 0 || !m_camera.CanControl())
        return;
    if (m_camera.IsFishEye()) {
        emit SignalCallPreset(iRow);
        return;
    }
    if (m_camera.bCloud) {
        m_pSteering->StopActions(CPTZSteering::AllActions);
        // The cloud has numbers of its own, so the number is looked up by the name in the row and
        // not derived from the row.
        auto uPreset =
            unsigned(m_pPTZControl->GetNubraPresetNo(m_pUi->m_pTreeViewPreset->GetText(iRow, NameColumn)));
        m_pPTZControl->PresetNubra(PTZ_GO_TO_PRESET, uPreset);
    } else {
        m_pSteering->GoToPreset(iRow + 1);
    }
}

// Saves where the camera looks now.
void CPTZControlWnd::OnClickBtnPresetEdit()
{
    const int iRow = m_pUi->m_pTreeViewPreset->GetCurrentRow();
    if (iRow < 0 || !m_camera.CanControl())
        return;
    // An unset preset of a device that keeps the names has an empty cell, and saving it needs a
    // name.
    QString strName = m_pUi->m_pTreeViewPreset->GetText(iRow, NameColumn);
    if (strName.isEmpty())
        strName = DefaultPresetName(iRow + 1);
    // The cloud path takes the row as a number counted from 0 and adds 1 itself.
    if (m_camera.bCloud)
        OnAddPreset(strName, iRow, {});
    else
        SavePreset(iRow, strName, true);
}

void CPTZControlWnd::OnSavePresetData(QString strPresetName, int iPresert, QPoint)
{
    // A fisheye view brings its row along; otherwise the current row counts. False means that the
    // name is saved and the position is left to StorePreset.
    SavePreset(m_camera.IsFishEye() ? iPresert : m_pUi->m_pTreeViewPreset->GetCurrentRow(), strPresetName,
               false);
}

void CPTZControlWnd::SavePreset(int iRow, const QString& strName, bool bPosition)
{
    if (m_camera.IsFishEye()) {
        // The shown number is turned back into the view's index, 5 into 4. The row would not do,
        // as it can differ from the index after a removal.
        emit SignalSetPreset(m_pUi->m_pTreeViewPreset->GetText(iRow, IndexColumn).toInt() - 1);
        emit ClosePresetDlg();
        return;
    }
    if (iRow < 0)
        return;
    // The row is drawn anew from the stored names, so a refused text does not stay in the table.
    if (OtherPresetNames(iRow).contains(strName)) {
        ShowInformation(QObject::tr("PresetNameAlreadyExists"), this);
        ShowPreset(iRow);
        return;
    }
    const int iNumber = iRow + 1;
    if (StorePreset(iNumber, strName, bPosition))
        m_pSteering->StandStill(m_camera.strNubraSession);
    m_camera.SyncState(CPTZWndCameraMap::PresetChanged,
                       iNumber); // a part may have been done before a refusal
    emit ClosePresetDlg();
}

// A new name alone moves no preset. A device that keeps the names gives a new number its position itself.
bool CPTZControlWnd::StorePreset(int iNumber, const QString& strName, bool bPosition)
{
    // For a device that does not keep the names, naming an unset number also stores the present
    // position: otherwise the list would show a preset that the device doesn't have. Renaming a
    // set one leaves its position alone, unless bPosition asks for it.
    const bool bNew = !HasDeviceNames() && KnownPresetName(iNumber).isEmpty();
    if ((bPosition || bNew) && !m_pPTZControl->Preset(PTZ_SET_PRESET, unsigned(iNumber)))
        return false;
    if (!HasDeviceNames()) {
        m_pPTZControl->SetCameraPresetName(strName, iNumber);
        return true;
    }
    ARVEX_DVR_PRESET_NAME record;
    record.dwSize = sizeof(record);
    record.wPresetNum = std::uint16_t(iNumber);
    WritePresetName(record, strName);
    // The device is told first. If it refuses, the copy in m_vecPresetNames still matches it.
    if (!m_pPTZControl->SetPresetName(&record, 1))
        return false;
    m_vecPresetNames[size_t(iNumber - 1)] = record;
    return true;
}

void CPTZControlWnd::OnClickBtnPresetRemove()
{
    const int iRow = m_pUi->m_pTreeViewPreset->GetCurrentRow();
    // The question comes last, so the user is not asked about something that can't be done anyway.
    if (iRow < 0 || !m_camera.CanControl() || !m_camera.IsConfirmed(tr("Information"), tr("ConfirmToDelete")))
        return;
    if (m_camera.IsFishEye()) {
        ClearFishEyePreset(iRow);
        return;
    }
    // Taken before the clearing, because SyncState may redraw the row, and the cloud lookup and
    // the message about a failure both need the old name.
    const QString strName = m_pUi->m_pTreeViewPreset->GetText(iRow, NameColumn);
    m_pSteering->StandStill(m_camera.strNubraSession);
    const bool bCleared = ClearPreset(iRow + 1, strName);
    m_camera.SyncState(CPTZWndCameraMap::PresetChanged, iRow + 1); // the device may have lost it before
    if (bCleared)
        ShowInformation(tr("DeletingPresetSucceeded"), this);
    else
        ShowInformationAndEvent(tr("DeletingPresetFailed") + strName, this);
}

bool CPTZControlWnd::ClearPreset(int iNumber, const QString& strName)
{
    if (m_camera.bCloud) {
        // The cloud's number is found by name, so the lookup has to come before the name is
        // emptied below.
        auto uPreset = unsigned(m_pPTZControl->GetNubraPresetNo(strName));
        if (!m_pPTZControl->PresetNubra(PTZ_CLEAR_PRESET, uPreset))
            return false;
        // The empty name marks the row as unset, which is how KnownPresetName tells it.
        m_pPTZControl->SaveNubraPreset({}, iNumber, int(uPreset));
        return true;
    }
    if (!m_pPTZControl->Preset(PTZ_CLEAR_PRESET, unsigned(iNumber)))
        return false;
    // Both stores are emptied, so the preset counts as unset whichever of them KnownPresetName
    // reads.
    m_pPTZControl->SetCameraPresetName({}, iNumber);
    WritePresetName(m_vecPresetNames[size_t(iNumber - 1)], {});
    return true;
}

// --- names edited in their row ---

void CPTZControlWnd::OnDoubleClickedPreset(QModelIndex miIndex)
{
    if (miIndex.column() != NameColumn || m_camera.IsFishEye() || !m_camera.CanControl())
        return;
    CTableWidget& table = *m_pUi->m_pTreeViewPreset;
    // OnDataChanged needs the old text twice: to see whether anything has changed, and to put it
    // back after a refusal.
    table.SetUserDefinedData(miIndex.row(), NameColumn, RoleTextBeforeEdit, miIndex.data());
    table.SetCellEditable(miIndex.row(), NameColumn, true); // the double click then opens the editor
}

// The editor hands in its text as it loses the keyboard. A click on another window tells the panel first.
void CPTZControlWnd::FinishTyping()
{
    QWidget* const pEditor = focusWidget();
    // The editor is a child of the table's viewport, so another focused widget, such as a button,
    // is left alone.
    if (!pEditor || !m_pUi->m_pTreeViewPreset->viewport()->isAncestorOf(pEditor) || pEditor->isHidden())
        return; // it is hidden when it has done so
    QAbstractItemDelegate* const pDelegate = m_pUi->m_pTreeViewPreset->itemDelegate();
    // Has to come before closing, which by itself would throw the typed text away.
    emit pDelegate->commitData(pEditor);
    emit pDelegate->closeEditor(pEditor);
}

void CPTZControlWnd::OnDataChanged(QModelIndex miIndex)
{
    CTableWidget& table = *m_pUi->m_pTreeViewPreset;
    const int iRow = miIndex.row();
    const QString strName = miIndex.data().toString();
    // Locked again on each outcome, so that the next edit has to pass the checks of
    // OnDoubleClickedPreset.
    table.SetCellEditable(iRow, NameColumn, false);
    // Leaving the editor without a change would otherwise count as a new name and be sent to the
    // device.
    if (strName == table.GetUserDefinedData(iRow, NameColumn, RoleTextBeforeEdit).toString())
        return;
    const QString strError = PresetNameError(strName, OtherPresetNames(iRow), HasDeviceNames());
    // The list may have become a fisheye view's, or the right may have gone, while the user typed.
    if (strError.isEmpty() && !m_camera.IsFishEye() && m_camera.CanControl()) {
        RenamePreset(iRow, strName);
        return;
    }
    if (!strError.isEmpty()) {
        // Shown before the editor has gone, the tip would go with it.
        const QPoint ptTip = table.visualRect(miIndex).bottomLeft() - QPoint(0, TIP_LIFT);
        // The delay of 0 runs this after the current event, when the editor has closed. With this
        // as the context, nothing is called if the panel is gone by then; text and place are
        // copied.
        QTimer::singleShot(0, this, [this, strError, ptGlobal = table.viewport()->mapToGlobal(ptTip)] {
            CToolTip::ShowText(ptGlobal, strError, this);
        });
    }
    // Reached with a name that is not valid, and also with a valid one if the list or the right
    // has changed meanwhile.
    table.SetText(iRow, NameColumn,
                  table.GetUserDefinedData(iRow, NameColumn, RoleTextBeforeEdit).toString());
}

void CPTZControlWnd::RenamePreset(int iRow, const QString& strName)
{
    // Three cases: a device camera stores the name through SavePreset; a cloud preset with a
    // number gets just the new name; a cloud row without one is created with the present position.
    if (!m_camera.bCloud) {
        SavePreset(iRow, strName, false);
    } else if (const int iPreset = m_pPTZControl->GetNubraPresetNo(KnownPresetName(iRow + 1))) {
        m_pPTZControl->SaveNubraPreset(strName, iRow + 1, iPreset); // the cloud itself keeps no names
        m_camera.SyncState(CPTZWndCameraMap::PresetChanged, iRow + 1);
    } else {
        OnAddPreset(strName, iRow, {});
    }
}

// Compares with what the table shows. The default names of unset rows therefore count as taken,
// too: if row 3 shows the default name for 3, row 1 can't be given it.
QStringList CPTZControlWnd::OtherPresetNames(int iRow) const
{
    QStringList listNames;
    for (int iOther = 0; iOther < m_pUi->m_pTreeViewPreset->GetRowCount(); ++iOther)
        if (iOther != iRow)
            listNames << m_pUi->m_pTreeViewPreset->GetText(iOther, NameColumn);
    return listNames;
}

// --- presets in the cloud: known by their names ---

void CPTZControlWnd::OnAddPreset(QString strPresetName, int iPresert, QPoint)
{
    CTableWidget& table = *m_pUi->m_pTreeViewPreset;
    // Row and cloud number are separate: with row 4 current and iPresert 0, cloud preset 1 is
    // stored under row number 5.
    const int iRow = table.GetCurrentRow();
    if (iRow < 0 || !m_camera.CanControl())
        return;
    // Returns without ClosePresetDlg, so the dialog stays open and another name can be tried.
    if (OtherPresetNames(iRow).contains(strPresetName)) {
        ShowInformation(QObject::tr("PresetNameAlreadyExists"), this);
        return;
    }
    auto uPreset = unsigned(iPresert + 1);
    auto uFormer = unsigned(m_pPTZControl->GetNubraPresetNo(strPresetName));
    const bool bFree = m_pPTZControl->IsNubraPresetNameFree(strPresetName);
    // A name in use has its former preset cleared before the new one is set: if it belonged to 3
    // and is now to mean 5, then 3 is cleared and 5 set. If the clearing is refused, nothing is
    // set.
    const bool bCleared = bFree || m_pPTZControl->PresetNubra(PTZ_CLEAR_PRESET, uFormer);
    if (bCleared && m_pPTZControl->PresetNubra(PTZ_SET_PRESET, uPreset)) {
        // Stored after the cloud has accepted the position, so a refusal leaves no name without a
        // preset.
        m_pPTZControl->SaveNubraPreset(strPresetName, iRow + 1, int(uPreset));
        m_camera.SyncState(CPTZWndCameraMap::PresetChanged, iRow + 1);
        ShowInformationAndEvent(tr("Index") + QString::number(uPreset) + ' ' + tr("AddSuccess"), this);
    } else {
        if (bCleared && !bFree) // the old one is lost, and the row says so
            m_pPTZControl->SaveNubraPreset({}, iRow + 1, int(uFormer));
        // Brings the row back to what is stored, also if the user had typed a new name into it.
        ShowPreset(iRow);
    }
    emit ClosePresetDlg();
}

void CPTZControlWnd::OnClickBtnPresetAdd()
{
    AskForPreset(false);
}

void CPTZControlWnd::AskForPreset(bool bFishEye)
{
    if (!m_camera.CanControl())
        return;
    // The dialog is a child of the panel and goes with it if the panel is destroyed during exec().
    // The QPointer is then null, and deleting null does nothing.
    const QPointer<CInputPresetInfoDlg> pDialog = new CInputPresetInfoDlg(this, bFishEye);
    pDialog->SetTitle(tr("AddPreset"));
    int iFree = 0;
    // Looks for the lowest index not in use: with 0, 1 and 3 taken it stops at 2. With no presets
    // it stays 0.
    while (std::ranges::count(m_vecFishEyePresets, iFree, &Livora::FishEyePresetInfo::iIndex) > 0)
        ++iFree;
    pDialog->ProposePreset(iFree);
    // OK doesn't close the dialog by itself here: the slot does its work and emits ClosePresetDlg,
    // which accepts it.
    connect(pDialog, &CInputPresetInfoDlg::ClickedOKSig, this,
            bFishEye ? &CPTZControlWnd::OnAddFishEyePreset : &CPTZControlWnd::OnAddPreset);
    connect(this, &CPTZControlWnd::ClosePresetDlg, pDialog, &QDialog::accept);
    PlaceBeside(*pDialog, *this);
    pDialog->exec();
    delete pDialog;
}

// --- presets of a fisheye view: the last row adds one ---

void CPTZControlWnd::onGetAllFishEyePresetFinish(kestro::ICamera* pICamera,
                                                 Fundra::Error::ErrorCode struErrorCode,
                                                 std::vector<Livora::FishEyePresetInfo> vsFishEye)
{
    // The counterpart of the check in onGetAllDevicePresetFinish: each handler takes the answers
    // for its own kind of view, so the two don't fill the table in turn.
    if (!m_camera.IsSelected(pICamera) || !m_camera.IsFishEye())
        return;
    CTableWidget& table = *m_pUi->m_pTreeViewPreset;
    table.Clear(); // it may still show the device's own presets
    // Lets RetryPresets ask again later, as for the device's presets.
    m_bPresetsUnread = struErrorCode != Fundra::Error::ErrorCode{};
    if (m_bPresetsUnread) {
        m_camera.ShowFailed(struErrorCode, READING_FAILED);
        return;
    }
    m_vecFishEyePresets = std::move(vsFishEye);
    const int iCount = int(m_vecFishEyePresets.size());
    // One row more than there are presets: with none, the table still has row 0 for adding the
    // first.
    table.SetRowCount(iCount + 1);
    for (int iRow = 0; iRow < iCount; ++iRow)
        ShowFishEyeRow(iRow, m_vecFishEyePresets[size_t(iRow)].iIndex + 1);
    table.SetUserDefinedData(iCount, IndexColumn, RoleCellButton, 0);
    table.SetUserDefinedData(iCount, IndexColumn, Qt::DecorationRole, RowIcon("Add.svg"));
    table.SetCurrentRow(0);
}

void CPTZControlWnd::OnAddFishEyePreset(QString, int iPresert, QPoint)
{
    // Closes the dialog first, then asks for the preset by its index. The name and the point are
    // not used, since rows of a fisheye view show default names.
    emit ClosePresetDlg();
    emit SignalSetPreset(iPresert);
}

void CPTZControlWnd::AddFishEyePreset(const Livora::FishEyePresetInfo& preset)
{
    const int iNumber = preset.iIndex + 1;
    // The stream decides: without its consent neither the vector nor the table changes, and they
    // stay in step.
    if (!m_pPTZControl->GetFishEyeStream().AddPreset(preset)) {
        ShowInformation(DefaultPresetName(iNumber) + ' ' + tr("SaveFailed"), this);
        return;
    }
    const auto it =
        std::find_if(m_vecFishEyePresets.begin(), m_vecFishEyePresets.end(),
                     [&](const Livora::FishEyePresetInfo& known) { return known.iIndex == preset.iIndex; });
    // Saving over an index that is already known must not add a second row for it.
    if (it != m_vecFishEyePresets.end()) {
        *it = preset;
        return;
    }
    // Taken before push_back, so it is the place of the adding row, which InsertRow moves down by
    // one.
    const int iRow = int(m_vecFishEyePresets.size());
    m_vecFishEyePresets.push_back(preset);
    m_pUi->m_pTreeViewPreset->InsertRow(iRow);
    ShowFishEyeRow(iRow, iNumber);
}

void CPTZControlWnd::ClearFishEyePreset(int iRow)
{
    // The order matters: the row is checked, the stream removes the preset, and then the entry and
    // its row go together, so that later rows still match their elements.
    if (iRow >= int(m_vecFishEyePresets.size()) ||
        !m_pPTZControl->GetFishEyeStream().RemovePreset(m_vecFishEyePresets[size_t(iRow)].iIndex))
        return;
    m_vecFishEyePresets.erase(m_vecFishEyePresets.begin() + iRow);
    m_pUi->m_pTreeViewPreset->RemoveRow(iRow);
}
