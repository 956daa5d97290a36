/*
 * Shows the site as a tree and turns what is done to its rows into signals and drags. The base
 * model supplies areas and cameras; microphones and tasks are added here as plain rows that carry
 * their id in a role of their own, and those roles tell the kinds of row apart. The model follows
 * the site through signals: elements come and go, devices go offline, and SetPlaying says which
 * cameras play. Icons and colours are not stored but worked out in data(), so a change of state
 * only has to announce the row.
 */
#include "CameraTree.h"

#include "CameraOffers.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/HeldMouse.h"

#include "hubcore/hubcore.h"

#include "site/Elements.h"
#include "site/Site.h"

#include <QtCore/QMimeData>
#include <QtGui/QContextMenuEvent>
#include <QtGui/QDrag>
#include <QtGui/QIcon>
#include <QtGui/QPainter>
#include <QtWidgets/QMenu>

#include <algorithm>

namespace {

// Names a property of the QMimeData object, not a format in it, so a drag from another program
// can't carry it.
constexpr char CAMERA_PROPERTY[] = "CameraGuid";
constexpr int MICROPHONE_ROLE = Qt::UserRole + 2000; // its id
constexpr int TASK_ROLE = MICROPHONE_ROLE + 1;       // its id, or its channel's

Viewdex::LogicNodeParam AreasWithCameras()
{
    Viewdex::LogicNodeParam nodes;
    nodes.bAreas = true;
    nodes.bCameras = true;
    return nodes;
}

// Reads the task role where the row has one and the element guid otherwise. An index that points
// to no row gives an empty string.
std::string GuidOf(const QModelIndex& index)
{
    return index.data(index.data(TASK_ROLE).isValid() ? TASK_ROLE : Viewdex::RoleElementGuid)
        .toString()
        .toStdString();
}

std::string MicrophoneOf(const QModelIndex& index)
{
    return index.data(MICROPHONE_ROLE).toString().toStdString();
}

// What the mouse carries: the camera's icon and name on a small plate.
QPixmap PlateOf(const QTreeView& tree, const QModelIndex& index)
{
    const QString strName = index.data().toString();
    // The name begins at 34, after the icon and its margins (8 + 18 + 8), and has 10 to its right,
    // which makes 44.
    const QSize size(tree.fontMetrics().horizontalAdvance(strName) + 44, 30);
    // The pixmap is made in device pixels and then told its ratio, so the painting below can count
    // in logical ones. A name 100 wide at a ratio of 2 gives a plate of 144 by 30 on 288 by 60
    // pixels.
    QPixmap plate(size * tree.devicePixelRatioF());
    plate.setDevicePixelRatio(tree.devicePixelRatioF());
    plate.fill(QColor(0x1d, 0x3a, 0x5c));
    QPainter painter(&plate);
    painter.setFont(tree.font());
    painter.setPen(Qt::white);
    index.data(Qt::DecorationRole).value<QIcon>().paint(&painter, QRect(8, 6, 18, 18));
    painter.drawText(QRect(34, 0, size.width(), size.height()), Qt::AlignVCenter, strName);
    return plate;
}

} // namespace

// One symbol name stands for three files: "dome" gives dome.svg, dome-playing.svg and
// dome-offline.svg.
CameraTreeModel::Icons::Icons(const QString& strSymbol)
    : idle(":/Symbols/" + strSymbol + ".svg"), playing(":/Symbols/" + strSymbol + "-playing.svg"),
      offline(":/Symbols/" + strSymbol + "-offline.svg")
{
}

CameraTreeModel::CameraTreeModel(QObject* pParent)
    : Viewdex::CLogicModel(AreasWithCameras(), std::make_shared<hubcore::CGroupManagerDeletage>(), pParent)
{
    // The signal names a device, and several cameras may belong to it, so the search goes through
    // the whole tree and takes every hit (-1) instead of the first.
    connect(&host::Site::Instance(), &host::Site::deviceOnlineChanged, this, [this](const QString& strGuid) {
        for (const QModelIndex& camera :
             match(index(0, 0), Viewdex::RoleDeviceId, strGuid, -1, Qt::MatchExactly | Qt::MatchRecursive))
            ShowState(camera);
    });

    const host::Elements& elements = host::Elements::Instance();
    // Both methods are given every element and pass over those that are not of their kind, so
    // nothing is sorted out here. The same holds for the signal "added" below.
    for (const auto& pElement : elements.All()) {
        AddMicrophone(QString::fromStdString(pElement->GetGuid()));
        AddTask(QString::fromStdString(pElement->GetGuid()));
    }
    connect(&elements, &host::Elements::added, this, &CameraTreeModel::AddTask);
    connect(&elements, &host::Elements::added, this, &CameraTreeModel::AddMicrophone);
    connect(&elements, &host::Elements::aboutToBeRemoved, this, &CameraTreeModel::RemoveElement);
}

// Below the camera that sees what it hears.
void CameraTreeModel::AddMicrophone(const QString& strGuid)
{
    const host::Elements& elements = host::Elements::Instance();
    const auto pElement = elements.Find(strGuid.toStdString());
    // The camera must have its row by now: a microphone whose camera is not in the tree is left
    // out, and nothing here adds it later.
    const QModelIndex camera = GetElementIndexByElementID(elements.CameraOf(strGuid.toStdString()));
    if (!camera.isValid() || pElement->GetElementType() != kestro::ELEMENT_AUDIO_INPUT)
        return;
    auto* pRow =
        new QStandardItem(QIcon(":/Symbols/talk.svg"), QString::fromStdString(pElement->GetDisplayName()));
    // Standard items can be edited by default, and a double-click would then open an editor on the
    // name.
    pRow->setEditable(false);
    pRow->setData(strGuid, MICROPHONE_ROLE);
    // The row becomes the camera's sibling, not its child. With the camera in row 3 it goes to row
    // 4, and a second microphone of that camera also goes to 4 and pushes the first down to 5.
    itemFromIndex(camera.parent())->insertRow(camera.row() + 1, pRow);
}

void CameraTreeModel::AddTask(const QString& strGuid)
{
    const auto pElement = host::Elements::Instance().Find(strGuid.toStdString());
    const bool bTask = pElement->GetElementType() == kestro::ELEMENT_TASK;
    if (!bTask && pElement->GetElementType() != kestro::ELEMENT_ANALYZE_CHANNEL)
        return;
    // The heading is made with the first task or channel. Its index is persistent, so it stays
    // right when rows are inserted or removed above it.
    if (!m_tasks.isValid()) {
        auto* pHeading = new QStandardItem("Tasks");
        pHeading->setEditable(false);
        appendRow(pHeading);
        m_tasks = pHeading->index();
    }
    auto* pRow = new QStandardItem(QIcon(bTask ? ":/Symbols/target.svg" : ":/Symbols/stream.svg"),
                                   QString::fromStdString(pElement->GetDisplayName()));
    pRow->setEditable(false);
    pRow->setData(strGuid, TASK_ROLE);
    itemFromIndex(m_tasks)->appendRow(pRow);
}

void CameraTreeModel::RemoveElement(const QString& strGuid)
{
    // The caller doesn't say what kind of element goes, so both roles are searched. At most one
    // hit is asked for per role, so no removal can shift a row that is still to be removed.
    for (const int iRole : {MICROPHONE_ROLE, TASK_ROLE})
        for (const QModelIndex& row :
             match(index(0, 0), iRole, strGuid, 1, Qt::MatchExactly | Qt::MatchRecursive))
            removeRow(row.row(), row.parent());
    // Removing the heading also makes m_tasks invalid, which is how AddTask knows that it must
    // make a new one.
    if (m_tasks.isValid() && !hasChildren(m_tasks))
        removeRow(m_tasks.row());
}

void CameraTreeModel::SetPlaying(std::set<std::string> setGuids)
{
    // After the swap setGuids holds what played before. The symmetric difference is then what
    // started or stopped: from {A, B} to {B, C} it is A and C, and B is not drawn again. The swap
    // has to come first, since data() reads m_setPlaying once the rows are announced.
    m_setPlaying.swap(setGuids);
    std::vector<std::string> vecChanged;
    std::ranges::set_symmetric_difference(m_setPlaying, setGuids, std::back_inserter(vecChanged));
    for (const std::string& strGuid : vecChanged)
        ShowState(GetElementIndexByElementID(strGuid));
}

void CameraTreeModel::ShowState(const QModelIndex& camera)
{
    if (camera.isValid()) // it may have left the tree before it stops playing
        emit dataChanged(camera, camera);
}

QVariant CameraTreeModel::data(const QModelIndex& index, int iRole) const
{
    // Only these three roles depend on a camera's state. Everything else, and every row that is
    // not a camera, is left to the base model.
    if (iRole != Qt::DecorationRole && iRole != Qt::ForegroundRole && iRole != Qt::ToolTipRole)
        return CLogicModel::data(index, iRole);
    const auto* pCamera = dynamic_cast<const kestro::ICamera*>(FindElementByElementIndex(index));
    if (!pCamera)
        return CLogicModel::data(index, iRole);
    const kestro::CameraInfoData info = pCamera->GetCameraInfo();
    // A camera counts as online only if its device is online too. Offline goes before playing, so
    // a camera that drops out while it plays gets the offline icon.
    const bool bOnline = info.bOnline && info.bDeviceOnline;
    const Icons& icons = CanBeSteered(pCamera->GetGuid()) ? m_steered : m_fixed;
    switch (iRole) {
    case Qt::DecorationRole:
        return !bOnline                                    ? icons.offline
               : m_setPlaying.contains(pCamera->GetGuid()) ? icons.playing
                                                           : icons.idle;
    case Qt::ForegroundRole:
        // An empty value leaves the view its usual colour, and below it means that there is no
        // tooltip.
        return bOnline ? QVariant() : QColor(0x6b, 0x76, 0x85);
    default:
        return bOnline ? QVariant() : QString("Offline");
    }
}

CameraTree::CameraTree(QWidget* pParent) : QTreeView(pParent), m_pModel(new CameraTreeModel(this))
{
    setModel(m_pModel);
    setHeaderHidden(true);
    setDragEnabled(true);
    setDropIndicatorShown(false);
    setExpandsOnDoubleClick(true);
    setUniformRowHeights(true); // or each change measures every row
    // Opens the rows that are there already; those that come later are opened by the connection
    // below, through their parent.
    expandAll();
    connect(m_pModel, &CameraTreeModel::rowsInserted, this,
            [this](const QModelIndex& parent) { expand(parent); });
    connect(this, &QTreeView::activated, this, [this](const QModelIndex& index) {
        // A microphone's row has no guid that a cell could play live, so its own role is asked
        // second. A row with neither id does nothing.
        const std::string strGuid = GuidOf(index);
        if (!strGuid.empty()) {
            emit CameraChosen(strGuid);
        } else if (!MicrophoneOf(index).empty()) {
            emit OwnWindowChosen(MicrophoneOf(index));
        }
    });
}

void CameraTree::contextMenuEvent(QContextMenuEvent* pEvent)
{
    const std::string strMicrophone = MicrophoneOf(indexAt(pEvent->pos()));
    const std::string strCamera = GuidOf(indexAt(pEvent->pos()));
    const auto pCamera = host::Site::Instance().FindCamera(strCamera);
    // Only microphones and door stations have a menu here. For other rows, and beside the rows,
    // the event ends without one.
    if (strMicrophone.empty() && !(pCamera && KestroPlayWindow::IsVideoIntercom(pCamera->GetDeviceData())))
        return;
    auto* pMenu = new QMenu(this);
    pMenu->setAttribute(Qt::WA_DeleteOnClose);
    // The ids are captured by value, because popup() returns at once and this method is over when
    // an entry is chosen.
    if (!strMicrophone.empty())
        pMenu->addAction(QIcon(":/client/LiveView/icons/own-window.svg"), "Own window", this,
                         [this, strMicrophone] { emit OwnWindowChosen(strMicrophone); });
    pMenu->addAction(QIcon(":/Symbols/replay.svg"), "Play back", this, [this, strMicrophone, strCamera] {
        if (strMicrophone.empty())
            emit DoorStationChosen(strCamera);
        else
            emit MicrophoneChosen(strMicrophone);
    });
    pMenu->popup(pEvent->globalPos());
}

// The view's own would take the row out of the tree once the camera has moved into a cell.
void CameraTree::startDrag(Qt::DropActions)
{
    const QModelIndex index = currentIndex();
    const QString strGuid = QString::fromStdString(GuidOf(index));
    auto& mouse = KestroPlayWindow::CHeldMouse::Instance();
    // Rows without a guid, such as microphones, can't be dragged, and a drag that is still under
    // way is not joined by a second one.
    if (strGuid.isEmpty() || mouse.IsDragging())
        return;
    auto* pData = new QMimeData;
    pData->setProperty(CAMERA_PROPERTY, strGuid);
    auto* pDrag = new QDrag(this);
    pDrag->setMimeData(pData);
    pDrag->setPixmap(PlateOf(*this, index));
    // A negative hot spot puts the plate 12 to the right of the pointer and 8 below it, so it
    // doesn't cover the place where it will be dropped.
    pDrag->setHotSpot({-12, -8});
    mouse.Drag(*pDrag);
}

std::string CameraTree::DraggedCamera(const QMimeData& data)
{
    // Without the property the value is invalid and turns into an empty string, which callers take
    // for a foreign drag.
    return data.property(CAMERA_PROPERTY).toString().toStdString();
}
