#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"

#include "ArvexSDK/DeviceCall.h"
#include "Traitbook/DeviceCap.h"
#include "linkwell/VehicleTasks.h"
#include "linkwell/linkwell.h"

#include <QtCore/QStringList>

namespace linkwell {

namespace {

// The device's side: answers one request line of its HTTP API, ended by CR LF as the protocol wants it.
class HttpApi
{
public:
    HttpApi(const host::Device& device, const protocol::KapletPassThroughReq& request)
        : m_device(device), m_request(request)
    {
    }

    bool Answer(std::string& strReply) const
    {
        const QString line = QString::fromStdString(m_request.requestUrl);
        if (line == "GET /Kaplet/System/capabilities\r\n") {
            strReply = Traitbook::DeviceCap().Make();
            return true;
        }
        // PUT /Kaplet/Traffic/channels/1/vehicleMonitor/1/startTask?format=json
        const QStringList parts = line.split('/');
        if (!line.endsWith("?format=json\r\n") || parts.size() != 8 || parts[0] != "PUT " ||
            parts.mid(1, 3) != QStringList{"Kaplet", "Traffic", "channels"} || parts[5] != "vehicleMonitor" ||
            !host::Site::Instance().FindCamera(m_device.iLogin, parts[4].toInt()))
            return false;
        return ControlVehicleTask(parts[6].toStdString(), parts[7].section('?', 0, 0));
    }

private:
    bool ControlVehicleTask(const std::string& strTaskId, const QString& command) const
    {
        if (command == "stopTask") {
            StopVehicleTask(m_device.strGuid, strTaskId);
            return true;
        }
        const Traitbook::VehicleMonitorTaskCtrl task(m_request.inBuffer);
        if (command != "startTask" || !m_device.bVehicleTasks || task.strTaskId != strTaskId)
            return false;
        StartVehicleTask(m_device.strGuid, task);
        return true;
    }

    const host::Device& m_device;
    const protocol::KapletPassThroughReq& m_request;
};

} // namespace

bool CDataStatisticsComm::kapletRequest(const std::string& strDeviceGuid,
                                        protocol::KapletPassThroughRspData& reply,
                                        const protocol::KapletPassThroughReq& request)
{
    if (!host::CallDevice("kapletRequest", strDeviceGuid, request.requestUrl + request.inBuffer))
        return false;
    host::Device device;
    host::Site::Instance().GetDevice(strDeviceGuid, device);
    return HttpApi(device, request).Answer(reply.kapletPassThroughRsp.outBuffer) ||
           host::FailDeviceCall(host::NotOffered);
}

} // namespace linkwell
