#include "ArvexSDK/Configuration.h"

#include "ArvexSDK/AuxiliaryControl.h"
#include "ArvexSDK/DeviceCall.h"
#include "ArvexSDK/Thermometry.h"
#include "site/Mosaic.h"

#include "site/PtzUnit.h"

#include <QtCore/QDateTime>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <iterator>
#include <string>

namespace {

struct Configuration
{
    unsigned uRead;
    unsigned uWrite;
    unsigned uSize;
};

constexpr Configuration Configurations[] = {
    {ARVEX_DVR_GET_HEAD_POSITION, ARVEX_DVR_SET_HEAD_POSITION, sizeof(ARVEX_DVR_HEAD_POSITION)},
    {ARVEX_DVR_GET_ZERO_ZOOM, ARVEX_DVR_SET_ZERO_ZOOM, sizeof(ARVEX_DVR_ZERO_ZOOM)},
    {ARVEX_DVR_GET_FISHEYE_MOUNT, ARVEX_DVR_SET_FISHEYE_MOUNT, sizeof(ARVEX_DVR_FISHEYE_MOUNT)},
    {ARVEX_DVR_GET_TRACK, ARVEX_DVR_SET_TRACK, sizeof(ARVEX_DVR_TRACK)},
    {ARVEX_DVR_GET_ALARM_OUTPUT, ARVEX_DVR_SET_ALARM_OUTPUT, sizeof(ARVEX_DVR_ALARM_OUTPUT)},
};

// The configuration of one camera, or none with the SDK's error.
struct Access
{
    const Configuration* pConfiguration = nullptr;
    std::string strCamera;

    explicit operator bool() const { return pConfiguration != nullptr; }
    // Where the site keeps the block.
    std::string Name() const { return "Configuration " + std::to_string(pConfiguration->uRead) + strCamera; }
};

Access Open(const char* szOperation, int iLogin, unsigned Configuration::* pCommand, unsigned uCommand,
            int iChannel, unsigned uSize)
{
    if (!host::CallDevice(szOperation, iLogin, iChannel, std::to_string(uCommand)))
        return {};
    const auto* pFound =
        std::find_if(std::begin(Configurations), std::end(Configurations), [=](const Configuration& each) {
            return each.*pCommand == uCommand && each.uSize == uSize;
        });
    const auto camera = host::Site::Instance().FindCamera(iLogin, iChannel);
    if (pFound == std::end(Configurations) || !camera) {
        host::FailDeviceCall(host::NotOffered);
        return {};
    }
    return {pFound, camera->GetGuid()};
}

template <class Record>
std::string BytesOf(const Record& record)
{
    return {reinterpret_cast<const char*>(&record), sizeof(record)};
}

ARVEX_DVR_HEAD_POSITION PositionOf(const std::string& strCamera)
{
    const host::View view = host::Site::Instance().GetView(strCamera);
    ARVEX_DVR_HEAD_POSITION position;
    position.nPan = static_cast<std::int16_t>(std::lround(view.dPan * 10));
    position.nTilt = static_cast<std::int16_t>(std::lround(view.dTilt * 10));
    position.wZoom = static_cast<std::uint16_t>(std::lround(view.dZoom));
    return position;
}

std::string Read(const Access& access)
{
    if (access.pConfiguration->uRead == ARVEX_DVR_GET_HEAD_POSITION)
        return BytesOf(PositionOf(access.strCamera));
    const std::uint32_t uSize = access.pConfiguration->uSize; // every block begins with its size
    std::string strBlock = BytesOf(uSize);
    strBlock.resize(uSize);
    return host::Site::Instance().Answer(access.Name(), strBlock);
}

bool Write(const Access& access, const void* pBuffer)
{
    const std::string strBlock(static_cast<const char*>(pBuffer), access.pConfiguration->uSize);
    if (access.pConfiguration->uWrite == ARVEX_DVR_SET_HEAD_POSITION) {
        ARVEX_DVR_HEAD_POSITION position;
        std::memcpy(&position, strBlock.data(), sizeof(position));
        host::Site::Instance().SetView(access.strCamera, {position.nPan / 10.0, position.nTilt / 10.0,
                                                          static_cast<double>(position.wZoom)});
        return true;
    }
    if (access.pConfiguration->uWrite == ARVEX_DVR_SET_ZERO_ZOOM) {
        ARVEX_DVR_ZERO_ZOOM zoom;
        std::memcpy(&zoom, strBlock.data(), sizeof(zoom));
        const QPointF point(zoom.struPoint.fX, zoom.struPoint.fY);
        host::EnlargeInMosaic(access.strCamera, zoom.byState ? std::optional(point) : std::nullopt);
    }
    const bool bTrack = access.pConfiguration->uWrite == ARVEX_DVR_SET_TRACK &&
                        strBlock[offsetof(ARVEX_DVR_TRACK, byEnable)] != 0;
    if (bTrack && PositionOf(access.strCamera).wZoom > 1)
        return host::FailDeviceCall(host::ZoomedIn);
    const auto unit = host::Site::Instance().FindPtz(access.strCamera);
    if (unit && access.pConfiguration->uWrite == ARVEX_DVR_SET_TRACK)
        unit->Set(host::PtzUnit::Tracking, bTrack);
    host::Site::Instance().Keep(access.Name(), strBlock);
    return true;
}

bool ReadInto(const Access& access, void* pBuffer)
{
    if (access)
        std::memcpy(pBuffer, Read(access).data(), access.pConfiguration->uSize);
    return static_cast<bool>(access);
}

// Devices go by the machine's clock, unless the site's answer "DeviceClock" gives the seconds since 1970.
bool ReadClock(int iLogin, void* pBuffer, unsigned uSize)
{
    if (!host::CallDevice("ARVEX_DVR_GetDVRConfig", iLogin, 0, std::to_string(ARVEX_DVR_GET_TIME)))
        return false;
    if (uSize != sizeof(ARVEX_DVR_TIME))
        return host::FailDeviceCall(host::NotOffered);
    const std::string strClock = host::Site::Instance().Answer("DeviceClock");
    const QDateTime now =
        strClock.empty() ? QDateTime::currentDateTime() : QDateTime::fromSecsSinceEpoch(std::stoll(strClock));
    const auto field = [](int iValue) { return static_cast<std::uint32_t>(iValue); };
    const ARVEX_DVR_TIME clock{field(now.date().year()),   field(now.date().month()),
                               field(now.date().day()),    field(now.time().hour()),
                               field(now.time().minute()), field(now.time().second())};
    std::memcpy(pBuffer, &clock, sizeof(clock));
    return true;
}

} // namespace

bool ARVEX_DVR_GetDVRConfig(int iLogin, unsigned uCommand, int iChannel, void* pBuffer, unsigned uSize,
                            unsigned& uReturned)
{
    bool bRead = false;
    if (uCommand == ARVEX_DVR_GET_TIME)
        bRead = ReadClock(iLogin, pBuffer, uSize);
    else if (uCommand == ARVEX_DVR_GET_OTHER_STATUS && uSize == sizeof(ARVEX_DVR_OTHER_STATUS))
        bRead = host::ReadOtherStatus(iLogin, *static_cast<ARVEX_DVR_OTHER_STATUS*>(pBuffer));
    else
        bRead =
            ReadInto(Open("ARVEX_DVR_GetDVRConfig", iLogin, &Configuration::uRead, uCommand, iChannel, uSize),
                     pBuffer);
    uReturned = bRead ? uSize : 0;
    return bRead;
}

bool ARVEX_DVR_SetDVRConfig(int iLogin, unsigned uCommand, int iChannel, const void* pBuffer, unsigned uSize)
{
    const Access access =
        Open("ARVEX_DVR_SetDVRConfig", iLogin, &Configuration::uWrite, uCommand, iChannel, uSize);
    return access && Write(access, pBuffer);
}

bool ARVEX_DVR_GetSTDConfig(int iLogin, unsigned uCommand, const ARVEX_DVR_STD_CONFIG& config)
{
    return ReadInto(Open("ARVEX_DVR_GetSTDConfig", iLogin, &Configuration::uRead, uCommand, *config.pChannel,
                         config.uOutputSize),
                    config.pOutput);
}

bool ARVEX_DVR_SetSTDConfig(int iLogin, unsigned uCommand, const ARVEX_DVR_STD_CONFIG& config)
{
    using Rule = ARVEX_SDK_MANUAL_THERMOMETRY;
    if (uCommand == ARVEX_DVR_SET_MANUAL_THERMOMETRY && config.uInputSize == sizeof(Rule))
        return host::CallDevice("ARVEX_DVR_SetSTDConfig", iLogin, *config.pChannel,
                                std::to_string(uCommand)) &&
               host::WriteMeasuredPoint(iLogin, *config.pChannel, *static_cast<const Rule*>(config.pInput));
    const Access access = Open("ARVEX_DVR_SetSTDConfig", iLogin, &Configuration::uWrite, uCommand,
                               *config.pChannel, config.uInputSize);
    return access && Write(access, config.pInput);
}

int ARVEX_DVR_SDKChannelToKaplet(int iLogin, int iChannel, int /*iChannelKind*/)
{
    constexpr int NoChannel = -1;
    return host::Site::Instance().FindCamera(iLogin, iChannel) ? iChannel : NoChannel;
}
