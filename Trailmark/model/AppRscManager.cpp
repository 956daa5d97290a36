#include "Trailmark/model/AppRscManager.h"

#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"
#include "Trailmark/model/CameraModel.h"
#include "Trailmark/model/VehicleWatch.h"
#include "playwindow/PlayWindowEntry.h"

#include <Livora/Livora.h>
#include <agorant/agorant.h>
#include <hubcore/hubcore.h>
#include <linkwell/linkwell.h>

#include <QtCore/QCoreApplication>

namespace Trailmark {

namespace {

// Asks a device's HTTP API; the request line is method, blank and path.
bool AskDevice(const std::string& strDeviceId, const std::string& strRequestLine, const std::string& strBody,
               protocol::KapletPassThroughRspData& reply, Fundra::Error::ErrorCode& error)
{
    protocol::KapletPassThroughReq request(nullptr);
    request.requestUrl = strRequestLine + "\r\n";
    request.inBuffer = strBody;
    request.recvTimeOut = 5000;
    if (linkwell::CDataStatisticsComm::kapletRequest(strDeviceId, reply, request))
        return true;
    error = Fundra::Error::GetLastError();
    return false;
}

bool ControlTask(const char* szVerb, const std::string& strDeviceId, const std::string& strTaskId,
                 int iChannel, const std::string& strBody, Fundra::Error::ErrorCode& error)
{
    protocol::KapletPassThroughRspData reply(nullptr);
    return AskDevice(strDeviceId,
                     "PUT /Kaplet/Traffic/channels/" + std::to_string(iChannel) + "/vehicleMonitor/" +
                         strTaskId + "/" + szVerb + "?format=json",
                     strBody, reply, error);
}

} // namespace

CAppRscManager::CAppRscManager() = default;
CAppRscManager::~CAppRscManager() = default;

void CAppRscManager::Init()
{
    if (m_bInitialised)
        return;
    m_bInitialised = true;
    m_pLocalDataManager = std::make_shared<agorant::CLocalDataManagerDelegate>();
    KestroPlayWindow::InitPlayWindow(GetGroupManager().get(), m_pLocalDataManager.get());
    Livora::InitLivora(nullptr, m_pLocalDataManager.get());
}

void CAppRscManager::Uninit()
{
    KestroPlayWindow::UninitPlayWindow();
    Livora::UninitLivora();
}

std::shared_ptr<kestro::IGroupManager> CAppRscManager::GetGroupManager()
{
    if (!m_pGroupManager)
        m_pGroupManager = std::make_shared<hubcore::CGroupManagerDeletage>();
    return m_pGroupManager;
}

CameraModel* CAppRscManager::GetCameraModel()
{
    if (!m_pCameraModel)
        m_pCameraModel = new CameraModel(this, false);
    return m_pCameraModel;
}

VehicleWatch& CAppRscManager::GetVehicleWatch()
{
    constexpr std::chrono::seconds pause{10};
    if (!m_pVehicleWatch)
        m_pVehicleWatch = new VehicleWatch(pause, QCoreApplication::instance());
    return *m_pVehicleWatch;
}

bool CAppRscManager::StartVehicleMonitorTask(const std::string& strDeviceId,
                                             const Traitbook::VehicleMonitorTaskCtrl& task, int iChannel,
                                             Fundra::Error::ErrorCode& error) const
{
    return ControlTask("startTask", strDeviceId, task.strTaskId, iChannel, task.Make(), error);
}

bool CAppRscManager::StopVehicleMonitorTask(const std::string& strDeviceId,
                                            const Traitbook::VehicleMonitorTaskCtrl& task, int iChannel,
                                            Fundra::Error::ErrorCode& error) const
{
    return ControlTask("stopTask", strDeviceId, task.strTaskId, iChannel, {}, error);
}

bool CAppRscManager::GetDeviceCapability(const std::string& strDeviceId, Traitbook::DeviceCap& capability,
                                         Fundra::Error::ErrorCode& error) const
{
    capability = Traitbook::DeviceCap(std::string());
    protocol::KapletPassThroughRspData reply(nullptr);
    if (!AskDevice(strDeviceId, "GET /Kaplet/System/capabilities", {}, reply, error))
        return false;
    capability.Parse(reply.kapletPassThroughRsp.outBuffer);
    return true;
}

} // namespace Trailmark
