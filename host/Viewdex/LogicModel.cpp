#include "Viewdex/LogicModel.h"

#include "site/Fittings.h"
#include "site/Site.h"

#include <algorithm>

namespace Viewdex {

namespace {

QStandardItem* NewRow(const std::string& strName, LogicNodeType type, const std::string& strAreaId)
{
    const QString strText = QString::fromStdString(strName);
    auto* pItem = new KestroGUIToolkit::CStandardItem(strText);
    pItem->setEditable(false);
    pItem->setData(strText, RoleText);
    pItem->setData(int(type), RoleNodeType);
    pItem->setData(QString::fromStdString(strAreaId), RoleAreaId);
    return pItem;
}

} // namespace

std::vector<kestro::IElement*> CAreaModel::GetAllElements() const
{
    return m_model.GetAllElementsByAreaID(m_strAreaId);
}

QModelIndex CAreaModel::GetElementIndexByElementID(const std::string& strId) const
{
    const QModelIndex index = m_model.GetElementIndexByElementID(strId);
    return index.data(RoleAreaId).toString().toStdString() == m_strAreaId ? index : QModelIndex();
}

bool CAreaModel::setData(const QModelIndex& index, const QVariant& value, int iRole)
{
    return m_model.setData(index, value, iRole);
}

CLogicModel::CLogicModel(const LogicNodeParam& nodes, std::shared_ptr<kestro::IGroupManager> pGroupManager,
                         QObject* pParent, const StruResouceOfElementParam&)
    : KestroGUIToolkit::CStandardItemModel(pParent), m_nodes(nodes), m_pGroupManager(std::move(pGroupManager))
{
    setColumnCount(1);
    const host::Site& site = host::Site::Instance();
    for (const host::Area& area : site.Areas())
        AddArea(area.strId);
    for (const host::Camera& camera : site.Cameras())
        AddCamera(camera.strGuid);
    if (m_nodes.bAccessPoints)
        ListDoors();

    connect(&site, &host::Site::areaAdded, this,
            [this](const QString& strId) { AddArea(strId.toStdString()); });
    connect(&site, &host::Site::cameraAdded, this,
            [this](const QString& strGuid) { AddCamera(strGuid.toStdString()); });
    connect(&site, &host::Site::cameraAboutToBeRemoved, this, [this](const QString& strGuid) {
        RemoveRowOf(GetElementIndexByElementID(strGuid.toStdString()));
    });
    connect(&site, &host::Site::areaAboutToBeRemoved, this, [this](const QString& strId) {
        const std::string strAreaId = strId.toStdString();
        RemoveRowOf(FindArea(strAreaId));
        std::erase_if(m_vecAreas, [&](const auto& pArea) { return pArea->GetAreaId() == strAreaId; });
    });
}

CLogicModel::~CLogicModel() = default;

std::vector<CAreaModel*> CLogicModel::GetAllAreaModels() const
{
    std::vector<CAreaModel*> vecAreas;
    for (const auto& pArea : m_vecAreas)
        vecAreas.push_back(pArea.get());
    return vecAreas;
}

CAreaModel* CLogicModel::FindAreaModelByAreaID(const std::string& strAreaId) const
{
    const auto it = std::find_if(m_vecAreas.begin(), m_vecAreas.end(),
                                 [&](const auto& pArea) { return pArea->GetAreaId() == strAreaId; });
    return it == m_vecAreas.end() ? nullptr : it->get();
}

std::vector<kestro::IElement*> CLogicModel::GetAllElementsByAreaID(const std::string& strAreaId) const
{
    std::vector<kestro::IElement*> vecElements;
    const QModelIndex area = FindArea(strAreaId);
    for (int i = 0; area.isValid() && i < rowCount(area); ++i)
        if (auto* pElement = FindElementByElementIndex(index(i, 0, area)))
            vecElements.push_back(pElement);
    return vecElements;
}

QModelIndex CLogicModel::GetElementIndexByElementID(const std::string& strId) const
{
    const auto it = m_mapElements.find(strId);
    return it == m_mapElements.end() ? QModelIndex() : it->second->index();
}

kestro::IElement* CLogicModel::FindElementByElementIndex(const QModelIndex& index) const
{
    const std::string strGuid = index.data(RoleElementGuid).toString().toStdString();
    return strGuid.empty() || !m_pGroupManager ? nullptr : m_pGroupManager->GetElementByGuid(strGuid).get();
}

kestro::IElement* CLogicModel::FindElementByElementID(const std::string& strId) const
{
    return FindElementByElementIndex(GetElementIndexByElementID(strId));
}

void CLogicModel::AddArea(const std::string& strAreaId)
{
    if (!m_nodes.bAreas)
        return;
    for (const host::Area& area : host::Site::Instance().Areas()) {
        if (area.strId == strAreaId && !FindArea(strAreaId).isValid()) {
            m_vecAreas.push_back(std::make_unique<CAreaModel>(*this, strAreaId));
            appendRow(NewRow(area.strName, NODE_AREA, strAreaId));
        }
    }
}

void CLogicModel::AddCamera(const std::string& strGuid)
{
    host::Camera camera;
    if (!m_nodes.bCameras || !host::Site::Instance().GetCamera(strGuid, camera))
        return;
    QStandardItem* pArea = itemFromIndex(FindArea(camera.strAreaId));
    if (!pArea || GetElementIndexByElementID(strGuid).isValid())
        return;
    host::Device device;
    host::Site::Instance().GetDevice(camera.strDeviceGuid, device);

    QStandardItem* pCamera = NewRow(camera.strName, NODE_CAMERA, camera.strAreaId);
    pCamera->setData(QString::fromStdString(strGuid), RoleElementId);
    pCamera->setData(QString::fromStdString(strGuid), RoleElementGuid);
    pCamera->setData(QString::fromStdString(camera.strDeviceGuid), RoleDeviceId);
    pCamera->setData(QString::fromStdString(device.data.strDeviceName), RoleDeviceName);
    m_mapElements[strGuid] = pCamera; // first: whoever hears of the row looks for it
    pArea->appendRow(pCamera);
}

void CLogicModel::ListDoors()
{
    auto* pClear = new KestroGUIToolkit::CStandardItem(tr("Clear"));
    pClear->setEditable(false);
    pClear->setData("Clear", RoleText);
    insertRow(0, pClear);

    const host::Fittings& fittings = host::Fittings::Instance();
    for (const host::Fitting& door : fittings.All(host::Fitting::Door))
        AddDoor(door.strGuid);
    connect(&fittings, &host::Fittings::added, this,
            [this](const QString& strGuid) { AddDoor(strGuid.toStdString()); });
    connect(&fittings, &host::Fittings::aboutToBeRemoved, this, [this](const QString& strGuid) {
        RemoveRowOf(GetElementIndexByElementID(strGuid.toStdString()));
    });
}

void CLogicModel::AddDoor(const std::string& strGuid)
{
    const auto door = host::Fittings::Instance().Find(strGuid);
    if (!door || door->kind != host::Fitting::Door || door->strAreaId.empty())
        return;
    if (QStandardItem* pArea = itemFromIndex(FindArea(door->strAreaId))) {
        QStandardItem* pDoor = NewRow(door->strName, NODE_DOOR, door->strAreaId);
        pDoor->setData({}, RoleText); // a door may be called "Clear"
        pDoor->setData(QString::fromStdString(strGuid), RoleElementId);
        m_mapElements[strGuid] = pDoor;
        pArea->appendRow(pDoor);
    }
}

void CLogicModel::RemoveRowOf(const QModelIndex& index)
{
    if (!index.isValid())
        return;
    const QStandardItem* pGone = itemFromIndex(index);
    std::erase_if(m_mapElements, [&](const auto& element) {
        return element.second == pGone || element.second->parent() == pGone;
    });
    removeRow(index.row(), index.parent());
}

QModelIndex CLogicModel::FindArea(const std::string& strAreaId) const
{
    const QString strWanted = QString::fromStdString(strAreaId);
    for (int i = 0; i < rowCount(); ++i)
        if (index(i, 0).data(RoleAreaId).toString() == strWanted)
            return index(i, 0);
    return {};
}

} // namespace Viewdex
