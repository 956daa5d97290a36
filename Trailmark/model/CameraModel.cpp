#include "Trailmark/model/CameraModel.h"

#include "Trailmark/model/AppRscManager.h"

#include <hubcore/hubcore.h>
#include <mindware/mindware.h>

#include <QtCore/QTimer>

namespace Trailmark {

namespace {

Viewdex::LogicNodeParam AreasWithCameras()
{
    Viewdex::LogicNodeParam nodes;
    nodes.bAreas = true;
    nodes.bCameras = true;
    return nodes;
}

std::string Text(const QModelIndex& index, int iRole)
{
    return index.data(iRole).toString().toStdString();
}

bool IsNode(const QModelIndex& index, Viewdex::LogicNodeType type)
{
    return index.isValid() && index.data(Viewdex::RoleNodeType).toInt() == type;
}

bool IsChecked(const QModelIndex& index)
{
    return index.data(Qt::CheckStateRole).toBool();
}

} // namespace

CameraModel::CameraModel(QObject* pParent, bool bDecoration)
    : Viewdex::CLogicModel(AreasWithCameras(), CAppRscManager::Instance().GetGroupManager(), pParent),
      m_bDecoration(bDecoration)
{
    Init();
}

void CameraModel::Init()
{
    SetColumnCount(1);
    setHeaderData(0, Qt::Horizontal, tr("All"), Qt::EditRole);
    setHeaderData(0, Qt::Horizontal, int(Qt::AlignLeft | Qt::AlignVCenter), Qt::TextAlignmentRole);
    if (!m_bDecoration)
        return;
    for (Viewdex::CAreaModel* pArea : GetAllAreaModels())
        for (kestro::IElement* pElement : pArea->GetAllElements())
            AddPlayButton(GetElementIndexByElementID(pElement->GetId()), tr("Preview"));
    connect(this, &CameraModel::rowsInserted, this, &CameraModel::OnGroupRowsAddDelay, Qt::UniqueConnection);
}

void CameraModel::AddPlayButton(const QModelIndex& index, const QString& strTip)
{
    if (!index.isValid())
        return;
    setData(index, QPixmap(":/public/btn/Public/PlaywithBg.svg"), KestroGUIToolkit::RoleIcon1);
    setData(index, strTip, KestroGUIToolkit::RoleIconTip1);
}

void CameraModel::OnGroupRowsAddDelay(const QModelIndex& parent, int iStart, int iEnd)
{
    const QPersistentModelIndex area = parent;
    const bool bTopLevel = !parent.isValid();
    QTimer::singleShot(0, this, [=, this] {
        if (bTopLevel || area.isValid())
            OnGroupRowsAdd(area, iStart, iEnd);
    });
}

void CameraModel::OnGroupRowsAdd(const QModelIndex& parent, int iStart, int)
{
    const QModelIndex added = index(iStart, 0, parent);
    const QString strTip = tr("ViewAllCamerasInGroup");
    if (IsNode(added, Viewdex::NODE_CAMERA)) {
        AddPlayButton(added, strTip);
    } else if (Viewdex::CAreaModel* pArea = FindAreaModelByAreaID(GetAreaIdByIndex(added))) {
        for (kestro::IElement* pElement : pArea->GetAllElements())
            if (pElement->GetElementType() == kestro::ELEMENT_CAMERA)
                AddPlayButton(pArea->GetElementIndexByElementID(pElement->GetId()), strTip);
    }
}

QVariant CameraModel::data(const QModelIndex& index, int iRole) const
{
    if (iRole == Qt::ForegroundRole) {
        const QString strText = index.data().toString();
        const QStringList listWords = headerData(0, Qt::Horizontal, Viewdex::RoleFilterWords).toStringList();
        for (const QString& strWord : listWords) {
            if (!strWord.isNull() && strText.contains(strWord, Qt::CaseInsensitive))
                return KestroGUIToolkit::CUiSingleton<mindware::CAIColorManager>::Instance()
                    ->getFilterTextClr();
        }
    }
    return Viewdex::CLogicModel::data(index, iRole);
}

std::vector<std::string> CameraModel::findLinkedCameras(const std::string& strDeviceId) const
{
    std::vector<std::string> vecIds;
    std::string strFirstGuid;
    for (int iArea = 0; iArea < rowCount(); ++iArea) {
        const QModelIndex area = index(iArea, 0);
        for (int iRow = 0; iRow < rowCount(area); ++iRow) {
            const QModelIndex camera = index(iRow, 0, area);
            if (!IsNode(camera, Viewdex::NODE_CAMERA) || Text(camera, Viewdex::RoleDeviceId) != strDeviceId)
                continue;
            const std::string strGuid = Text(camera, Viewdex::RoleElementGuid);
            if (!vecIds.empty() && strGuid == strFirstGuid)
                continue;
            vecIds.push_back(Text(camera, Viewdex::RoleElementId));
            if (vecIds.size() == 2)
                return vecIds;
            strFirstGuid = strGuid;
        }
    }
    return vecIds;
}

std::string CameraModel::GetElementIdByIndex(const QModelIndex& index) const
{
    return IsNode(index, Viewdex::NODE_CAMERA) ? Text(index, Viewdex::RoleElementId) : std::string();
}

std::string CameraModel::GetAreaIdByIndex(const QModelIndex& index) const
{
    return IsNode(index, Viewdex::NODE_AREA) ? Text(index, Viewdex::RoleAreaId) : std::string();
}

QVector<std::string> CameraModel::GetCheckedElementIds(const QModelIndex& parent) const
{
    QVector<std::string> vecIds;
    for (int iRow = 0; iRow < rowCount(parent); ++iRow) {
        const QModelIndex camera = index(iRow, 0, parent);
        if (IsChecked(camera) && IsNode(camera, Viewdex::NODE_CAMERA))
            vecIds.append(Text(camera, Viewdex::RoleElementGuid));
    }
    return vecIds;
}

bool CameraModel::GetCheckedAreaIds(QVector<std::string>& vecAreaIds) const
{
    vecAreaIds.clear();
    for (int iRow = 0; iRow < rowCount(); ++iRow) {
        const QModelIndex area = index(iRow, 0);
        if (IsChecked(area) && IsNode(area, Viewdex::NODE_AREA))
            vecAreaIds.append(Text(area, Viewdex::RoleAreaId));
    }
    return true;
}

QVector<std::shared_ptr<kestro::IElement>> CameraModel::GetCheckedElements() const
{
    QVector<std::string> vecAreaIds;
    GetCheckedAreaIds(vecAreaIds);
    QVector<std::shared_ptr<kestro::IElement>> vecElements;
    for (const std::string& strAreaId : vecAreaIds)
        vecElements += GetCheckedElementsByAreaId(strAreaId);
    return vecElements;
}

QVector<std::shared_ptr<kestro::IElement>>
CameraModel::GetCheckedElementsByAreaId(const std::string& strAreaId) const
{
    const hubcore::CGroupManagerDeletage groups;
    QVector<std::shared_ptr<kestro::IElement>> vecElements;
    for (int iRow = 0; iRow < rowCount(); ++iRow) {
        const QModelIndex area = index(iRow, 0);
        if (!IsChecked(area) || GetAreaIdByIndex(area) != strAreaId)
            continue;
        for (const std::string& strId : GetCheckedElementIds(area))
            vecElements.append(groups.GetElement(strAreaId, strId));
    }
    return vecElements;
}

std::string CameraModel::GetCheckedNameById(const std::string& strId) const
{
    for (const std::shared_ptr<kestro::IElement>& pElement : GetCheckedElements()) {
        // The site may have lost what is still ticked.
        if (pElement && (pElement->GetId() == strId || pElement->GetGuid() == strId))
            return pElement->GetDisplayName();
    }
    QVector<std::string> vecAreaIds;
    GetCheckedAreaIds(vecAreaIds);
    return vecAreaIds.contains(strId) ? hubcore::CGroupManagerDeletage().GetGroupName(strId) : std::string();
}

QIcon CameraModel::GetCameraIcon(bool bOnline, bool bDeviceOnline, bool bPlaying) const
{
    const char* const szIcon = !bOnline || !bDeviceOnline ? "CameraOffline"
                               : bPlaying                 ? "CameraPlaying"
                                                          : "Camera";
    return QIcon(QString(":/publicIcon/Images/public/PublicIcon/%1.svg").arg(szIcon));
}

void CameraModel::UpdateCameraIcon(const QModelIndex& index, bool bPlaying)
{
    const auto* pCamera = dynamic_cast<kestro::ICamera*>(FindElementByElementIndex(index));
    if (!pCamera)
        return;
    const kestro::CameraInfoData info = pCamera->GetCameraInfo();
    setData(index, GetCameraIcon(info.bOnline, info.bDeviceOnline, bPlaying), Qt::DecorationRole);
}

void CameraModel::SetHeaderRoleValue(int iValue)
{
    setHeaderData(0, Qt::Horizontal, iValue, Viewdex::RoleHeaderValue);
}

} // namespace Trailmark
