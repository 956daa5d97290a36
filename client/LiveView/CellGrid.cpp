/*
 * Keeps nine cells for as long as it lives and shows some of them; a new layout only moves, shows
 * and hides them. Play looks for a cell that suits a camera, while a drop takes the cell it falls
 * on, and what has to be started goes through PlayIn. Changes of picture end in OnPictureChanged,
 * which renews the invitation and emits PlayingChanged. A cell's position in m_vecCells must equal
 * its window index, and m_vecShown holds such positions. PlaceCells turns these, the selection and
 * m_bLarge into geometry.
 */
#include "CellGrid.h"

#include "CameraOffers.h"
#include "CameraTree.h"
#include "CellDownloads.h"
#include "DeviceMenu.h"
#include "GridShape.h"
#include "RecentPast.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"

#include "KestroGUIToolkit/Singletons.h"
#include "Viewdex/Viewdex.h"

#include "site/Elements.h"

#include <QtGui/QDropEvent>
#include <QtGui/QPainter>
#include <QtWidgets/QLabel>

#include <algorithm>

namespace {

using Cell = CStreamPlayWindowWithTask;
using Menu = CLiveViewMenuMgr;

constexpr int CELLS = 9;
constexpr int FRAME = 2;              // around each cell
constexpr int STREAM_OF_CAMERA = 100; // the one that is set for the camera
constexpr int WINDOW_TYPE = 1;
constexpr qint64 DRAG_GROUP = 1; // cells change places among themselves only

// Without what only a stand-alone window works.
QList<Menu::LiveViewActionType> MenuEntries()
{
    QList<Menu::LiveViewActionType> listEntries = LiveEntries();
    listEntries.removeOne(Menu::ActionChannelVoiceTalk);
    listEntries.removeOne(Menu::ActionSmartRule);
    return listEntries;
}

// Also of one that waits to be played again.
std::string CameraOf(const Cell& cell)
{
    const kestro::ICamera* pCamera = cell.GetPreviewCamera();
    return pCamera ? pCamera->GetId() : cell.GetWaitingCameraGuid();
}

bool IsEmpty(const Cell& cell)
{
    // A cell is free only if no camera plays or waits in it, nothing else plays, and it is not
    // showing recordings.
    return CameraOf(cell).empty() && !cell.IsOtherPlaying() && cell.IsLiveViewShown();
}

// A channel stands for its task.
bool IsPlaceOf(const Cell& cell, const std::string& strGuid)
{
    // The guid of a channel is replaced by that of its task before the comparison, so choosing a
    // channel finds the cell that already plays the task. For any other guid the cast gives null
    // and the guid itself is compared.
    const auto pChannel =
        std::dynamic_pointer_cast<kestro::IAnalyzeChannel>(host::Elements::Instance().Find(strGuid));
    const kestro::ITask* pTask = cell.GetPreviewTask();
    return (pTask ? pTask->GetGuid() : CameraOf(cell)) == (pChannel ? pChannel->GetTaskGuid() : strGuid);
}

// The line stands where the picture will be, and gives way to whatever the cell itself has to say.
void ShowInvitation(Cell& cell)
{
    cell.SetEmptyText(IsEmpty(cell) && !cell.IsMessageShown() ? "Drag a camera here" : "");
}

} // namespace

CellGrid::CellGrid(CLiveViewControllerPlugin* pCameras, QObject* pDragSource, QWidget* pParent)
    : QWidget(pParent)
{
    // All cells are made at once, whatever the layout, so a picture can go on in a cell that is
    // hidden for now.
    for (int i = 0; i < CELLS; ++i) {
        m_vecCells.append(NewCell(pCameras, pDragSource));
        m_vecCells.last()->SetWindowIndex(i);
    }
    // The selection must be set before ShowCells, which reads it.
    m_pSelected = m_vecCells.first();
    ShowCells(4);
}

CellGrid::~CellGrid()
{
    // Deleted here and not left to QWidget, which would delete its children only after the members
    // of this class are gone. Disconnecting first keeps signals that a cell sends while it stops
    // from reaching a grid that is being taken down.
    for (Cell* pCell : qAsConst(m_vecCells)) {
        pCell->disconnect(this);
        delete pCell;
    }
}

Cell* CellGrid::NewCell(CLiveViewControllerPlugin* pCameras, QObject* pDragSource)
{
    auto* pCell =
        new Cell(MenuEntries(), PlaybackEntries(), pCameras, nullptr, this, true, WINDOW_TYPE, true);
    ConnectDownload(*pCell);
    pCell->SetScaleType(Cell::ScaleOfPicture);
    pCell->SetDragGroupId(DRAG_GROUP);
    pCell->SetDragSources({pDragSource});
    AddDeviceMenu(*pCell);
    ShowInvitation(*pCell);

    connect(pCell, &Cell::SignalPlayWindowSelected, this, [this, pCell] { OnCellSelected(pCell); });
    // A drag without the tree's property gives an empty guid and is ignored.
    connect(pCell, &Cell::SignalDropEvent, this, [this, pCell](QDropEvent* pEvent) {
        const std::string strCameraGuid = CameraTree::DraggedCamera(*pEvent->mimeData());
        if (!strCameraGuid.empty())
            PlayIn(*pCell, strCameraGuid);
    });
    connect(pCell, &Cell::SignalOtherPlayChanged, this, [this, pCell] { OnPictureChanged(*pCell); });
    connect(pCell, &Cell::SignalPlayTypeChanged, this, [this, pCell] { OnPictureChanged(*pCell); });
    connect(pCell, &Cell::SignalExchangePlayWindow, this, &CellGrid::Exchange);
    connect(pCell, &Cell::SignalLiveViewPlayWindowDoubleClick, this,
            [this, pCell](int iX, int iY, bool bZeroChannel) {
                if (bZeroChannel)
                    m_views.SwitchZeroChannelZoom(*pCell, {iX, iY});
                else
                    SwitchLarge();
            });
    m_views.KeepFisheyeStatesOf(*pCell);
    // The answer goes back through the two pointers, so this connection has to stay a direct one.
    connect(pCell, &Cell::signalGetMaximized, this, [this](bool* pbFullScreen, bool* pbOnePicture) {
        *pbFullScreen = m_bLarge;
        *pbOnePicture = m_vecShown.size() == 1;
    });
    KeepEntriesFitting(*pCell);
    connect(pCell, &Cell::SignalToolBarAbilityChanged, this, [pCell] { SendToolBarAbility(*pCell); });
    connect(pCell, &Cell::SignalUpdateLiveViewState, this, [this, pCell](const CLiveViewEvent& event) {
        using Livora::CPreviewObserver;
        // The buttons depend on whether a picture runs, so they are sent when it starts and stops.
        // The invitation and the tree are brought up to date on every event.
        if (event.GetType() == CPreviewObserver::STARTED || event.GetType() == CPreviewObserver::STOPPED)
            SendToolBarAbility(*pCell);
        OnPictureChanged(*pCell);
    });
    connect(pCell, &Cell::SignalPlayClosedByBtn, this, [this, pCell] {
        pCell->StopLiveView(); // takes away a message that stood there without a picture
        OnPictureChanged(*pCell);
    });
    return pCell;
}

std::set<std::string> CellGrid::GetPlaying() const
{
    // Waiting cameras are left out, unlike in CameraOf, because they don't play. A camera that
    // plays in two cells is in the set once.
    std::set<std::string> setGuids;
    for (const Cell* pCell : m_vecCells)
        if (const kestro::ICamera* pCamera = pCell->GetPreviewCamera())
            setGuids.insert(pCamera->GetId());
    return setGuids;
}

void CellGrid::ShowCells(int iShown)
{
    m_bLarge = false;
    const auto hasPicture = [](const Cell* pCell) { return !IsEmpty(*pCell); };
    // With four places and five cells with pictures, an empty selected cell would take a place
    // from a picture, so the first cell with a picture is selected instead. With only three
    // pictures there is room for the empty one and the selection stays.
    if (IsEmpty(*m_pSelected) && std::ranges::count_if(m_vecCells, hasPicture) >= iShown)
        (*std::ranges::find_if(m_vecCells, hasPicture))->SetSelected(true); // the empty one has no place
    m_vecShown = ChooseShown(iShown);
    PlaceCells();
}

std::vector<int> CellGrid::ChooseShown(int iShown) const
{
    std::vector<bool> vecHasPicture;
    for (const Cell* pCell : m_vecCells)
        vecHasPicture.push_back(!IsEmpty(*pCell));
    // Takes the selection as a position, so the selection has to be settled before this is called.
    return ShownCells(m_vecCells.indexOf(m_pSelected), iShown, vecHasPicture);
}

void CellGrid::Play(const std::string& strCameraGuid)
{
    // A camera that already has a cell is not started a second time: its cell is selected, after a
    // switch back from recordings if need be. It is started if the cell was found for it only now,
    // or if the camera is waiting there.
    Cell& cell = FindPlaceFor(strCameraGuid);
    if (!IsPlaceOf(cell, strCameraGuid) || !cell.GetWaitingCameraGuid().empty())
        PlayIn(cell, strCameraGuid);
    else if (!cell.IsLiveViewShown()) // its live picture waits behind recordings
        cell.HandlePlaybackToolBarAction(KestroPlayWindow::PlaybackMenuParam::PlaybackActionSwitchToLiveView);
    cell.SetSelected(true);
}

Cell& CellGrid::FindPlaceFor(const std::string& strCameraGuid) const
{
    // The order matters. The cell that has the camera comes first, even if it is hidden, then the
    // selected cell if it is free, then the first free one on show. If there is none, the selected
    // cell is returned and its picture will be replaced.
    for (Cell* pCell : m_vecCells)
        if (IsPlaceOf(*pCell, strCameraGuid))
            return *pCell;
    if (IsEmpty(*m_pSelected))
        return *m_pSelected;
    const auto itFree = std::ranges::find_if(m_vecShown, [this](int i) { return IsEmpty(*m_vecCells[i]); });
    return itFree == m_vecShown.end() ? *m_pSelected : *m_vecCells[*itFree];
}

void CellGrid::PlayIn(Cell& cell, const std::string& strCameraGuid)
{
    const auto pElement = host::Elements::Instance().Find(strCameraGuid);
    // A guid that is not among the elements is treated as a camera's.
    const int iType = pElement ? pElement->GetElementType() : kestro::ELEMENT_CAMERA;
    if (iType == kestro::ELEMENT_TASK)
        cell.StartTaskLiveView(strCameraGuid);
    else if (iType == kestro::ELEMENT_ANALYZE_CHANNEL)
        cell.StartTaskLiveViewWithAnalyzeChannel(strCameraGuid);
    else
        cell.StartLiveView(strCameraGuid, STREAM_OF_CAMERA, false);
    OnPictureChanged(cell);
}

void CellGrid::PlayBackMicrophone(const std::string& strGuid)
{
    RecentPast::PlayMicrophone(*m_pSelected, strGuid);
}

void CellGrid::PlayBackDoorStation(const std::string& strCameraGuid)
{
    RecentPast::PlayDoorStation(*m_pSelected, strCameraGuid);
    OnPictureChanged(*m_pSelected);
}

void CellGrid::OnPictureChanged(Cell& cell)
{
    // Call this after every change to what a cell shows: an invitation left standing would
    // contradict the picture, and listeners learn only from this signal that GetPlaying has a new
    // answer.
    ShowInvitation(cell);
    emit PlayingChanged();
}

void CellGrid::OnCameraRemoved(const std::string& strCameraGuid)
{
    for (Cell* pCell : qAsConst(m_vecCells)) {
        if (CameraOf(*pCell) == strCameraGuid) {
            if (pCell->IsLiveViewShown() || pCell->GetShownCamera()) // else other recordings play on
                pCell->StopLiveView();
            pCell->OnCameraRemoved(strCameraGuid);
            OnPictureChanged(*pCell);
        } else {
            // The other cells are told as well, since one of them may be playing the camera's
            // recordings.
            pCell->OnPlaybackElementRemoved(strCameraGuid);
        }
    }
}

void CellGrid::StopAll()
{
    for (Cell* pCell : qAsConst(m_vecCells)) {
        pCell->StopPreviewAndPlayback();
        OnPictureChanged(*pCell);
    }
}

void CellGrid::OnCellSelected(Cell* pCell)
{
    m_pSelected = pCell;
    // The selected cell must be on show. When Play finds a camera in a hidden cell, the shown
    // cells are chosen anew around it, as many as before; a click on a visible cell leaves them
    // alone.
    if (std::ranges::find(m_vecShown, m_vecCells.indexOf(pCell)) == m_vecShown.end())
        m_vecShown = ChooseShown(int(m_vecShown.size()));
    PlaceCells();
    emit CellSelected();
}

void CellGrid::Exchange(int iFrom, int iTo)
{
    // The pointers change places and the window indexes follow, so both keep agreeing. m_vecShown
    // needs no change because it names positions, and the selection goes along with its cell
    // because it is a pointer.
    std::swap(m_vecCells[iFrom], m_vecCells[iTo]);
    m_vecCells[iFrom]->SetWindowIndex(iFrom);
    m_vecCells[iTo]->SetWindowIndex(iTo);
    PlaceCells();
}

void CellGrid::SwitchLarge()
{
    // A single cell is large already, and an empty one is not worth enlarging. Going back is
    // possible even if the large cell has become empty meanwhile.
    if (m_vecShown.size() == 1 || (!m_bLarge && IsEmpty(*m_pSelected)))
        return;
    m_bLarge = !m_bLarge;
    PlaceCells();
}

void CellGrid::PlaceCells()
{
    // While one cell is large, m_vecShown is kept as it was, so switching back restores the same
    // cells.
    const std::vector<int> vecShown = m_bLarge ? std::vector{m_vecCells.indexOf(m_pSelected)} : m_vecShown;
    for (int i = 0; i < CELLS; ++i) {
        const auto itShown = std::ranges::find(vecShown, i);
        const bool bShown = itShown != vecShown.end();
        if (bShown) {
            // The place depends on the rank among the shown cells, not on the cell's own number:
            // with 0, 2 and 5 shown, cell 5 gets the third of three places. The frame is taken off
            // on each side, and paintEvent draws in the gap.
            const QRect place = CellPlace(int(itShown - vecShown.begin()), int(vecShown.size()), size());
            m_vecCells[i]->setGeometry(place.adjusted(FRAME, FRAME, -FRAME, -FRAME));
        }
        m_vecCells[i]->setVisible(bShown);
    }
    // The frames belong to the grid and not to the cells, so it must be painted again even if no
    // cell has moved.
    update();
}

void CellGrid::resizeEvent(QResizeEvent*)
{
    PlaceCells();
}

void CellGrid::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setPen(Qt::NoPen);
    for (const Cell* pCell : qAsConst(m_vecCells)) {
        if (pCell->isVisible()) {
            // The selection is marked only where there is a choice, so neither a single cell nor a
            // large one gets the bright frame.
            const bool bMarked = pCell == m_pSelected && m_vecShown.size() > 1 && !m_bLarge;
            const int iFrame = bMarked ? FRAME : 1;
            painter.setBrush(bMarked ? QColor(0x4c, 0x9f, 0xff) : QColor(0x1f, 0x28, 0x33));
            // Fills a rectangle slightly larger than the cell, which covers all but the rim. The
            // marked cell's rim takes the whole gap of 2 pixels, the others' 1.
            painter.drawRect(pCell->geometry().adjusted(-iFrame, -iFrame, iFrame, iFrame));
        }
    }
}
