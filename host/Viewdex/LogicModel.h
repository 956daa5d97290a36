#pragma once
// The site as a tree: areas, and in them their cameras or their doors. It follows the site by single rows.

#include "KestroGUIToolkit/ItemData.h"
#include "kestro/kestro.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Viewdex {

enum LogicItemRole : int {
    RoleText = 257,
    RoleHeaderValue = 365,
    RoleFilterWords = 407, // header: QStringList
    RoleNodeType = 657,    // see LogicNodeType
    RoleAreaId = 659,
    RoleElementId = 662,
    RoleElementGuid = 667,
    RoleDeviceId = 706,
    RoleDeviceName = 707,
};

enum LogicNodeType { NODE_AREA = 1, NODE_CAMERA = 2, NODE_DOOR = 3 };

// Which nodes the tree lists.
struct LogicNodeParam
{
    bool bReserved1 = false;
    bool bAreas = false;
    std::string strReserved;
    bool bReserved2 = false;
    bool bCameras = false;
    bool bAccessPoints = false; // doors, and above all areas the row "Clear"
    bool bReserved3 = false;
};

struct StruResouceOfElementParam
{
};

enum class VideoDeviceNodeType { VideoDevice = 0 };

// Which devices a device model lists.
struct VideoDeviceNodeParam
{
    bool bDevices = false;
    std::vector<VideoDeviceNodeType> vecTypes;
    bool bCheckable = false;
    bool bReserved1 = false;
    bool bReserved2 = false;
};

class CLogicModel;

// One area of the tree. Its indexes are those of the whole tree.
class CAreaModel
{
public:
    CAreaModel(CLogicModel& model, const std::string& strAreaId) : m_model(model), m_strAreaId(strAreaId) {}

    const std::string& GetAreaId() const { return m_strAreaId; }
    std::vector<kestro::IElement*> GetAllElements() const;
    QModelIndex GetElementIndexByElementID(const std::string& strId) const; // invalid when not in this area
    bool setData(const QModelIndex& index, const QVariant& value, int iRole);

private:
    CLogicModel& m_model;
    const std::string m_strAreaId;
};

class CLogicModel : public KestroGUIToolkit::CStandardItemModel
{
    Q_OBJECT

public:
    CLogicModel(const LogicNodeParam& nodes, std::shared_ptr<kestro::IGroupManager> pGroupManager,
                QObject* pParent, const StruResouceOfElementParam& resources = {});
    ~CLogicModel() override;

    void SetColumnCount(int iColumns) { setColumnCount(iColumns); }

    // Areas and elements live until their row has gone.
    std::vector<CAreaModel*> GetAllAreaModels() const;
    CAreaModel* FindAreaModelByAreaID(const std::string& strAreaId) const;
    std::vector<kestro::IElement*> GetAllElementsByAreaID(const std::string& strAreaId) const;

    QModelIndex GetElementIndexByElementID(const std::string& strId) const;
    kestro::IElement* FindElementByElementIndex(const QModelIndex& index) const;
    kestro::IElement* FindElementByElementID(const std::string& strId) const;

private:
    void AddArea(const std::string& strAreaId);
    void AddCamera(const std::string& strGuid);
    void ListDoors();
    void AddDoor(const std::string& strGuid);
    void RemoveRowOf(const QModelIndex& index);
    QModelIndex FindArea(const std::string& strAreaId) const;

    const LogicNodeParam m_nodes;
    const std::shared_ptr<kestro::IGroupManager> m_pGroupManager;
    std::map<std::string, QStandardItem*> m_mapElements; // by element id
    std::vector<std::unique_ptr<CAreaModel>> m_vecAreas;
};

} // namespace Viewdex
