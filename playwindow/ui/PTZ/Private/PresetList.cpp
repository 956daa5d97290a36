/*
 * Fills the table of presets and carries out what its icons, its name editor and the dialog for
 * new presets ask for. Where a name comes from depends on the camera: the device's records, the
 * client's own store, or a plain number in a fisheye view. Outside a fisheye view row 0 is preset
 * 1; inside one, m_vecOfView gives each preset row its index. Saving and clearing go to the camera
 * first and then through SyncState(), so that the panels of the camera can update the row. Fisheye
 * saves leave by signal and are stored by KeepOfView().
 */
#include "playwindow/ui/PTZ/Private/PresetList.h"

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

#include <QtCore/QTimer>
#include <QtGui/QScreen>
#include <QtWidgets/QHeaderView>

#include <algorithm>

namespace KestroPlayWindow {

using namespace KestroGUIToolkit;

namespace {

constexpr int NAME_CELL_KIND = 41;
constexpr int DIALOG_GAP = 2;
constexpr int TIP_LIFT = 20; // above the edited cell

// Beside the panel, where the screen has room.
void PlaceBeside(QWidget& dialog, const QWidget& panel)
{
    // With the panel at x 1600, 300 wide, and a dialog of 200, the right side would begin at 1902
    // and end at 2102. A screen of 1920 has no room for that, so the dialog goes to 1600 - 2 - 200
    // = 1398.
    const QPoint ptPanel = panel.mapToGlobal({0, 0});
    const int iRight = ptPanel.x() + panel.width() + DIALOG_GAP;
    // QRect::right() is the last pixel inside the rectangle, so 1 is added to compare it with an
    // end that lies outside.
    const bool bRoom = iRight + dialog.width() <= panel.screen()->availableGeometry().right() + 1;
    dialog.move(bRoom ? iRight : ptPanel.x() - DIALOG_GAP - dialog.width(), ptPanel.y());
}

} // namespace

// The name records get their full number here, because ShowPresets() at the end of the constructor
// may already read them by preset number.
CPresetList::CPresetList(CBasicPTZWnd& panel, CTableWidget& table, const CPanelCamera& camera,
                         CPTZSteering& steering)
    : m_panel(panel), m_table(table), m_camera(camera), m_control(*panel.GetPTZControl()),
      m_steering(steering), m_vecNames(MAX_PRESETS)
{
    table.SetHeaderLabels(
        {CPTZControlWnd::tr("Index"), CPTZControlWnd::tr("Name"), CPTZControlWnd::tr("Operation")});
    table.setHeaderHidden(true);
    table.setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    table.setEditTriggers(QAbstractItemView::DoubleClicked);
    // Otherwise the last column, with the icons, would stretch as well and not keep its fixed
    // width.
    table.header()->setStretchLastSection(false);
    table.header()->setSectionResizeMode(NameColumn, QHeaderView::Stretch);
    table.setColumnWidth(IndexColumn, INDEX_WIDTH);
    table.setColumnWidth(OperationColumn, ICONS_WIDTH);
    ShowPresets();
    table.SetCurrentRow(0);
}

// --- rows ---

bool CPresetList::HasDeviceNames() const
{
    // The qualified call reaches the free function of the same name; without the namespace the
    // member would be found first.
    return !m_camera.bCloud && !m_camera.IsFishEye() &&
           KestroPlayWindow::HasDeviceNames(m_camera.capabilities.preset);
}

QString CPresetList::DefaultName(int iNumber)
{
    return CPTZControlWnd::tr("Preset") + ' ' + QString::number(iNumber);
}

// Presets count from 1 and the records from 0, so preset 5 is read from m_vecNames[4]. A fisheye
// preset has no name of its own and is never reported as unknown.
QString CPresetList::KnownName(int iNumber) const
{
    if (m_camera.IsFishEye())
        return DefaultName(iNumber);
    return HasDeviceNames() ? ReadPresetName(m_vecNames[size_t(iNumber - 1)])
                            : m_control.GetCameraPresetName(iNumber);
}

// Sets each value once: a name that is being typed would be lost with a second change.
void CPresetList::ShowRow(int iRow, bool bChanged)
{
    // A number may come from outside, through Update(), and lie beyond the rows this table has.
    if (iRow >= m_table.GetRowCount())
        return;
    // The role of a tip is found by its distance from the role of the icon, so the three icon
    // roles and the three tip roles must keep the same order. An empty variant takes an icon and
    // its tip away.
    const auto showIcon = [=, this](int iRole, bool bShown, const char* szFile, const char* szTip) {
        m_table.SetUserDefinedData(iRow, OperationColumn, iRole, bShown ? RowIcon(szFile) : QVariant());
        m_table.SetUserDefinedData(iRow, OperationColumn, iRole + (RoleIconTip1 - RoleIcon1),
                                   bShown ? CPTZControlWnd::tr(szTip) : QVariant());
    };
    // A fisheye view may have gaps: if its first preset has index 4, row 0 shows number 5.
    const int iNumber = (m_camera.IsFishEye() ? m_vecOfView[size_t(iRow)].iIndex : iRow) + 1;
    const QString strName = KnownName(iNumber);
    const bool bKnown = !strName.isEmpty();
    const auto& judge = CPTZAbilityJudge::Instance();
    // Such a preset can be called, but it gets no icon for saving or clearing.
    const bool bOnlyCalled = HasDeviceNames() && judge.IsSpecialPreset(iNumber, m_camera.capabilities.preset);
    m_table.SetText(iRow, IndexColumn, NumberText(iNumber));
    // An unnamed preset on a device that keeps names shows an empty cell; elsewhere it shows its
    // default name. The cell text alone therefore does not tell whether a preset exists.
    m_table.SetText(iRow, NameColumn, bKnown || HasDeviceNames() ? strName : DefaultName(iNumber));
    m_table.SetUserDefinedData(iRow, NameColumn, RoleCellKind, NAME_CELL_KIND);
    // On the cloud the icon for calling is shown for unnamed presets too.
    showIcon(RoleIcon3, bKnown || m_camera.bCloud, "Preview.svg", "CallBQA8YLFY");
    showIcon(RoleIcon2, !bOnlyCalled, "save.svg", "Save");
    showIcon(RoleIcon1, bKnown && !bOnlyCalled, "Clear.svg", "ClearAway");
    // Names as first read from a device count as set even if empty. After a change an empty one
    // means that the preset is gone.
    SetRowColor(iRow, bKnown || (HasDeviceNames() && !bChanged));
}

void CPresetList::SetRowColor(int iRow, bool bSet)
{
    for (const int iColumn : {IndexColumn, NameColumn, OperationColumn})
        m_table.SetUserDefinedData(iRow, iColumn, Qt::ForegroundRole, RowColor(bSet));
}

void CPresetList::ShowPresets()
{
    // Painting waits until all rows are filled.
    m_table.setUpdatesEnabled(false);
    m_table.Clear();
    m_table.SetRowCount(PresetCount(m_camera.capabilities.preset));
    for (int iRow = 0; iRow < m_table.GetRowCount(); ++iRow)
        ShowRow(iRow);
    m_table.setUpdatesEnabled(true);
}

// Names kept by a device and presets of a fisheye view are requested, and the answers are taken by
// TakeNames() and TakeOfView(). In the other cases the client knows the names, and the rows are
// shown at once.
void CPresetList::Read()
{
    // Cleared before the request, so that Retry() does not ask again unless this attempt fails
    // too.
    m_bUnread = false;
    if (!m_camera.Get())
        return;
    if (HasDeviceNames() || m_camera.IsFishEye())
        m_control.GetDevicePreset(m_camera.Get(), m_camera.capabilities.preset, 1);
    else
        ShowPresets();
}

void CPresetList::Retry()
{
    if (m_bUnread && m_camera.bFullView)
        Read();
}

// Each answer sets the flag anew: a failure arms Retry(), a success disarms it.
bool CPresetList::IsRead(Error error)
{
    m_bUnread = error != Error{};
    if (m_bUnread)
        m_camera.ShowFailed(error, QT_TRANSLATE_NOOP("QObject", "GettingThePresetFailed"));
    return !m_bUnread;
}

void CPresetList::TakeNames(Error error, const PresetNames& pNames)
{
    // An empty answer is just logged. The rows and m_bUnread stay as they were.
    if (!pNames) {
        LogInfo("PlayWindow", "xqv, onGetAllDevicePresetFinish, pPresets empty");
    } else if (IsRead(error)) {
        // Copies the full MAX_PRESETS records whatever the camera's own count is, so the answer
        // must hold that many.
        std::copy_n(pNames.get(), MAX_PRESETS, m_vecNames.begin());
        ShowPresets();
    }
}

// Shows the row twice where the device keeps the names: at once with what is known here, and again
// when the device has given its present name.
void CPresetList::Update(int iNumber)
{
    ShowRow(iNumber - 1, true);
    if (HasDeviceNames())
        m_control.AskForPresetNames(PresetCount(m_camera.capabilities.preset), [=, this](const auto* pNames) {
            // Takes just the one record; the others stay as the table shows them.
            m_vecNames[size_t(iNumber - 1)] = pNames[iNumber - 1];
            // The panel may have turned to a fisheye view before the names came, and its rows mean
            // other presets.
            if (!m_camera.IsFishEye())
                ShowRow(iNumber - 1, true);
        });
}

// --- what a row's icons do ---

void CPresetList::Click(const QModelIndex& miCell, CItemDataRole enumIcon)
{
    // The last row of a fisheye view adds a preset, whichever icon role the click reports.
    if (m_camera.IsFishEye() && miCell.row() == m_table.GetRowCount() - 1)
        AskForNew(true);
    else if (enumIcon == RoleIcon3)
        Call();
    else if (enumIcon == RoleIcon2)
        SavePosition();
    else
        Clear();
}

// Works on the current row, not on the clicked cell, so the click must have made its row the
// current one before. The same holds for SavePosition() and Clear().
void CPresetList::Call()
{
    const int iRow = m_table.GetCurrentRow();
    if (iRow < 0 || !m_camera.CanControl())
        return;
    if (m_camera.IsFishEye()) {
        // The row is handed out, not the index; the receiver can look it up in GetOfView().
        emit SignalCallInView(iRow);
    } else if (m_camera.bCloud) {
        m_steering.StopActions(CPTZSteering::AllActions);
        // The cloud's number for a preset is found by the name in the cell and may differ from the
        // row's number.
        auto uPreset = unsigned(m_control.GetNubraPresetNo(m_table.GetText(iRow, NameColumn)));
        m_control.PresetNubra(PTZ_GO_TO_PRESET, uPreset);
    } else {
        m_steering.GoToPreset(iRow + 1);
    }
}

void CPresetList::SavePosition()
{
    const int iRow = m_table.GetCurrentRow();
    if (iRow < 0 || !m_camera.CanControl())
        return;
    QString strName = m_table.GetText(iRow, NameColumn);
    // The cell is empty where a device keeps the names and has none for this number. Row 2 is then
    // saved under the default name with number 3.
    if (strName.isEmpty())
        strName = DefaultName(iRow + 1);
    if (m_camera.bCloud)
        AddToCloud(strName, iRow);
    else
        Save(iRow, strName, true);
}

void CPresetList::SaveName(const QString& strName, int iRowOfView)
{
    // Passes false for the position, so outside a fisheye view an existing preset is renamed and
    // stays where it points.
    Save(m_camera.IsFishEye() ? iRowOfView : m_table.GetCurrentRow(), strName, false);
}

void CPresetList::Save(int iRow, const QString& strName, bool bPosition)
{
    if (m_camera.IsFishEye()) {
        // The first column shows the index plus 1, so the text 5 stands for index 4. The name is
        // not used here.
        emit SignalSaveInView(m_table.GetText(iRow, IndexColumn).toInt() - 1);
        emit SignalDone();
        return;
    }
    // A name that another row shows is refused before anything is sent to the camera.
    if (iRow < 0 || IsTaken(strName, iRow))
        return;
    if (Store(iRow + 1, strName, bPosition))
        m_steering.StandStill(m_camera.strNubraSession);
    // A part may have been done before a refusal.
    m_camera.SyncState(CPTZWndCameraMap::PresetChanged, iRow + 1);
    emit SignalDone();
}

// A new name alone moves no preset. A device that keeps the names gives a new number its position itself.
bool CPresetList::Store(int iNumber, const QString& strName, bool bPosition)
{
    // Without names on the device, a missing name is the sign that the preset does not exist yet.
    // It then needs a position even if just a name was given.
    const bool bNew = !HasDeviceNames() && KnownName(iNumber).isEmpty();
    // The position comes first: if the camera refuses it, the name is not stored and no preset
    // appears that cannot be called.
    if ((bPosition || bNew) && !m_control.Preset(PTZ_SET_PRESET, unsigned(iNumber)))
        return false;
    if (!HasDeviceNames()) {
        m_control.SetCameraPresetName(strName, iNumber);
        return true;
    }
    // The fields that are not listed are set to zero.
    ARVEX_DVR_PRESET_NAME record{sizeof(record), std::uint16_t(iNumber)};
    WritePresetName(record, strName);
    if (!m_control.SetPresetName(&record, 1))
        return false;
    // Copied once the device has accepted it. The record holds the name as it was cut to fit, so
    // the table shows what the device keeps.
    m_vecNames[size_t(iNumber - 1)] = record;
    return true;
}

void CPresetList::Clear()
{
    const int iRow = m_table.GetCurrentRow();
    if (iRow < 0 || !m_camera.MayDelete())
        return;
    if (m_camera.IsFishEye()) {
        // The row for adding has no entry in m_vecOfView, and the check on the size keeps it from
        // being cleared.
        if (iRow < int(m_vecOfView.size()) &&
            m_control.GetFishEyeStream().RemovePreset(m_vecOfView[size_t(iRow)].iIndex)) {
            // The entry and the row go together, since later clicks find the entry by its row.
            m_vecOfView.erase(m_vecOfView.begin() + iRow);
            m_table.RemoveRow(iRow);
        }
        return;
    }
    // Read before the preset is cleared: the cloud finds its number by this name, and the message
    // of failure needs it when the row may have changed.
    const QString strName = m_table.GetText(iRow, NameColumn);
    m_steering.StandStill(m_camera.strNubraSession);
    const bool bCleared = ClearOnCamera(iRow + 1, strName);
    m_camera.SyncState(CPTZWndCameraMap::PresetChanged, iRow + 1); // the device may have lost it before
    if (bCleared)
        m_camera.Tell(CPTZControlWnd::tr("DeletingPresetSucceeded"));
    else
        ShowInformationAndEvent(CPTZControlWnd::tr("DeletingPresetFailed") + strName, &m_panel);
}

// The local name goes only after the camera has agreed, so a refusal leaves the preset listed.
bool CPresetList::ClearOnCamera(int iNumber, const QString& strName)
{
    if (m_camera.bCloud) {
        auto uPreset = unsigned(m_control.GetNubraPresetNo(strName));
        if (!m_control.PresetNubra(PTZ_CLEAR_PRESET, uPreset))
            return false;
        // An empty name marks the preset as gone in the client's store.
        m_control.SaveNubraPreset({}, iNumber, int(uPreset));
        return true;
    }
    if (!m_control.Preset(PTZ_CLEAR_PRESET, unsigned(iNumber)))
        return false;
    m_control.SetCameraPresetName({}, iNumber);
    // Done for each camera outside the cloud, whether or not its device keeps the names, so that
    // KnownName() finds no old record.
    WritePresetName(m_vecNames[size_t(iNumber - 1)], {});
    return true;
}

// --- names edited in their row ---

void CPresetList::BeginTyping(const QModelIndex& miName)
{
    // Fisheye presets show their number as a name, so there is nothing to edit.
    if (miName.column() != NameColumn || m_camera.IsFishEye() || !m_camera.CanControl())
        return;
    // TakeTyped() compares with this text, and puts it back if the new name is refused.
    m_table.SetUserDefinedData(miName.row(), NameColumn, RoleTextBeforeEdit, miName.data());
    m_table.SetCellEditable(miName.row(), NameColumn, true); // the double click then opens the editor
}

// The editor hands in its text as it loses the keyboard. A click on another window tells the panel first.
void CPresetList::Reset()
{
    // The typed name must be handed in while the table and the camera are still the present ones.
    // After Clear() the row it belongs to would be gone.
    QWidget* const pEditor = m_panel.focusWidget();
    if (pEditor && m_table.viewport()->isAncestorOf(pEditor) && !pEditor->isHidden()) { // or it has done so
        // The text is committed first, then the editor is closed; closing alone would drop the
        // text.
        emit m_table.itemDelegate()->commitData(pEditor);
        emit m_table.itemDelegate()->closeEditor(pEditor);
    }
    m_table.Clear();
    m_vecOfView.clear();
    m_bUnread = false;
    emit SignalDone();
}

void CPresetList::TakeTyped(const QModelIndex& miName)
{
    const int iRow = miName.row();
    const QString strName = miName.data().toString();
    const QString strFormer = miName.data(RoleTextBeforeEdit).toString();
    // Locked again at once. A cell is editable just from BeginTyping() until its text is taken.
    m_table.SetCellEditable(iRow, NameColumn, false);
    if (strName == strFormer)
        return;
    const QString strError = PresetNameError(strName, OtherNames(iRow), HasDeviceNames());
    // The list may have become a fisheye view's, or the right may have gone, while the user typed.
    if (strError.isEmpty() && !m_camera.IsFishEye() && m_camera.CanControl()) {
        Rename(iRow, strName);
        return;
    }
    if (!strError.isEmpty()) {
        // Shown before the editor has gone, the tip would go with it.
        const QPoint ptTip = m_table.visualRect(miName).bottomLeft() - QPoint(0, TIP_LIFT);
        // The point is worked out now, the tip is shown from the event loop. With this object as
        // context, the call is dropped if the list goes first.
        QTimer::singleShot(0, this, [this, strError, ptGlobal = m_table.viewport()->mapToGlobal(ptTip)] {
            CToolTip::ShowText(ptGlobal, strError, &m_panel);
        });
    }
    // Also reached without an error text, when the right or the view has changed; the old name
    // then returns without a tip.
    m_table.SetText(iRow, NameColumn, strFormer);
}

// On the cloud a known preset just gets another name in the client's store. One without a number
// there is created at the camera's present position.
void CPresetList::Rename(int iRow, const QString& strName)
{
    if (!m_camera.bCloud) {
        Save(iRow, strName, false);
    } else if (const int iPreset = m_control.GetNubraPresetNo(KnownName(iRow + 1))) {
        m_control.SaveNubraPreset(strName, iRow + 1, iPreset); // the cloud itself keeps no names
        m_camera.SyncState(CPTZWndCameraMap::PresetChanged, iRow + 1);
    } else {
        AddToCloud(strName, iRow);
    }
}

// Reads the cells, so default names count too: if row 2 shows a default name with number 3, no
// other row can take that name.
QStringList CPresetList::OtherNames(int iRow) const
{
    QStringList listNames;
    for (int iOther = 0; iOther < m_table.GetRowCount(); ++iOther)
        if (iOther != iRow)
            listNames << m_table.GetText(iOther, NameColumn);
    return listNames;
}

bool CPresetList::IsTaken(const QString& strName, int iRow)
{
    if (!OtherNames(iRow).contains(strName))
        return false;
    m_camera.Tell(QObject::tr("PresetNameAlreadyExists"));
    // Fills the row again, which replaces a typed text by the name that is kept.
    ShowRow(iRow);
    return true;
}

// --- new ones ---

void CPresetList::AskForNew(bool bFishEye)
{
    if (!m_camera.CanControl())
        return;
    // The dialog belongs to the panel and exec() runs an event loop, so both may be destroyed
    // before it returns. The pointer is then null, and deleting null does nothing.
    const QPointer<CInputPresetInfoDlg> pDialog = new CInputPresetInfoDlg(&m_panel, bFishEye);
    pDialog->SetTitle(CPTZControlWnd::tr("AddPreset"));
    int iFree = 0;
    // Looks for the lowest free index: with 0, 1 and 3 in use it proposes 2. Without fisheye
    // presets it proposes 0.
    while (std::ranges::count(m_vecOfView, iFree, &Livora::FishEyePresetInfo::iIndex) > 0)
        ++iFree;
    pDialog->ProposePreset(iFree);
    connect(pDialog, &CInputPresetInfoDlg::ClickedOKSig, this,
            bFishEye ? &CPresetList::AddToView : &CPresetList::AddToCloud);
    // The cast is not checked at run time, so this may be called only for a panel that is a
    // CPTZControlWnd.
    connect(static_cast<CPTZControlWnd*>(&m_panel), &CPTZControlWnd::ClosePresetDlg, pDialog,
            &QDialog::accept);
    PlaceBeside(*pDialog, m_panel);
    pDialog->exec();
    delete pDialog;
}

// The cloud knows a preset by its name.
void CPresetList::AddToCloud(const QString& strName, int iIndex)
{
    // The index gives the number on the cloud, the current row gives the place in the client's
    // store. They can differ if the index was chosen in the dialog.
    const int iRow = m_table.GetCurrentRow();
    if (iRow < 0 || !m_camera.CanControl() || IsTaken(strName, iRow))
        return;
    auto uPreset = unsigned(iIndex + 1);
    auto uFormer = unsigned(m_control.GetNubraPresetNo(strName));
    const bool bFree = m_control.IsNubraPresetNameFree(strName);
    // If the name already belongs to number 7 and index 2 is asked for, 7 is cleared first and
    // then 3 is set. If clearing fails, nothing is set and the old preset stays.
    const bool bCleared = bFree || m_control.PresetNubra(PTZ_CLEAR_PRESET, uFormer);
    const bool bSaved = bCleared && m_control.PresetNubra(PTZ_SET_PRESET, uPreset);
    if (bSaved)
        m_control.SaveNubraPreset(strName, iRow + 1, int(uPreset));
    else if (bCleared && !bFree) // the old one is lost, and the row says so
        m_control.SaveNubraPreset({}, iRow + 1, int(uFormer));
    // Sent after a failure too, as the old preset may have been cleared by then.
    m_camera.SyncState(CPTZWndCameraMap::PresetChanged, iRow + 1);
    if (bSaved)
        ShowInformationAndEvent(CPTZControlWnd::tr("Index") + QString::number(uPreset) + ' ' +
                                    CPTZControlWnd::tr("AddSuccess"),
                                &m_panel);
    emit SignalDone();
}

void CPresetList::AddToView(const QString&, int iIndex)
{
    if (!m_camera.CanControl())
        return;
    // The dialog may close before the save is asked for. The preset enters the table through
    // KeepOfView().
    emit SignalDone();
    emit SignalSaveInView(iIndex);
}

// --- those of a fisheye view: the last row adds one ---

void CPresetList::TakeOfView(Error error, const std::vector<Livora::FishEyePresetInfo>& vecPresets)
{
    // The rows are removed even if the answer is a failure, so no presets of another view stay in
    // sight.
    m_table.Clear();
    if (!IsRead(error))
        return;
    m_vecOfView.clear();
    // The row for adding is made first. Each preset is then inserted at the count of those before
    // it, which pushes that row down and keeps it last.
    m_table.SetRowCount(1);
    m_table.SetUserDefinedData(0, IndexColumn, RoleCellButton, 0);
    m_table.SetUserDefinedData(0, IndexColumn, Qt::DecorationRole, RowIcon("Add.svg"));
    for (const Livora::FishEyePresetInfo& preset : vecPresets)
        Insert(preset);
    m_table.SetCurrentRow(0);
}

void CPresetList::Insert(const Livora::FishEyePresetInfo& preset)
{
    const int iRow = int(m_vecOfView.size());
    // The entry must be there before the row is shown, because ShowRow() reads it by the row's
    // number.
    m_vecOfView.push_back(preset);
    m_table.InsertRow(iRow);
    ShowRow(iRow);
}

void CPresetList::KeepOfView(const Livora::FishEyePresetInfo& preset)
{
    // An index that is already listed is replaced in place. Its row needs no new text, as it shows
    // just the number, which stays the same.
    const auto it = std::ranges::find(m_vecOfView, preset.iIndex, &Livora::FishEyePresetInfo::iIndex);
    // The stream must accept the preset before the list changes; otherwise the user is told and
    // the table stays as it was.
    if (!m_control.GetFishEyeStream().AddPreset(preset))
        m_camera.Tell(DefaultName(preset.iIndex + 1) + ' ' + CPTZControlWnd::tr("SaveFailed"));
    else if (it != m_vecOfView.end())
        *it = preset;
    else
        Insert(preset);
}

} // namespace KestroPlayWindow
