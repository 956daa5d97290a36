#pragma once
// What a device is capable of, by subject.

#include "JSONStruct/Message.h"

#include <map>

namespace protocol {

struct SoftHardwareCapabilities : IReturnData
{
    RECORD(SoftHardwareCapabilities)
    bool supportIEBrowser = true;
    bool supportClientProxyWeb = false;
    std::string webLocation;
    std::string deviceId;
    bool supportClientProxyInsert = false;
    bool supportGetFigure = false;
    int iVideoInNum = 0;
    int videoOutNum = 0;
    bool showClientRemote = true;
    bool analyzeSupportNewTask = false;
};

struct PanicAlarmCapabilities : IReturnData
{
    RECORD(PanicAlarmCapabilities)
    bool supportCallsWaiting = false;
    bool supportRefuse = false;
    bool supportElecLocker = false;
    bool supportSiren = false;
    bool supportAudioIn = false;
    bool supportAudioOut = false;
    bool supportAlarmLamp = false;
};

struct SecurityCPCapabilities : IReturnData
{
    RECORD(SecurityCPCapabilities)
    std::string sdkAlarmHostAbility;
    std::string kapletCapabilities;
    std::string kapletControlCapabilities;
    std::string kapletStatusCapabilities;
    PanicAlarmCapabilities panicAlarmCapabilities;
};

struct VideoCapabilities : IReturnData
{
    RECORD(VideoCapabilities)
    bool clickToThermometry = false;
    bool TivraPlatform = false;
    bool TivraPictureTask = false;
    bool TivraPictureUpload = false;
    bool AnalysisFace = false;
    bool FalseAlarmLibMgr = false;
    bool Skyglass = false;
    bool SmartSearch = false;
    bool KeenSearch = false;
    bool Is2DP = false;
    std::vector<std::string> IsSkyglassPTZChannel;
    bool WhiteLightAlarm = false;
    bool AudioAlarm = false;
    bool SensorCapabilities = false;
    bool TextSearch = false;
    int TextSearchTextLength = -1;
    std::string KeenDevReleaseDate;
    bool SupportSearchExampleKeyword = false;
    bool IsSupportDevDeclaration = false;
    bool SupportFirmwarePreValidation = false;
    int UpdateHeaderLength = -1;
    int UpdateOverTimeout = -1;
    bool SupportSearchImageAttributes = false;
    bool SupportDeleteModelFineTuning = false;
    bool SupportSearchModelFineTuning = false;
    bool SupportAddModelFineTuning = false;
    bool SupportSearchFineTuningImage = false;
    bool SupportEnableModelCtrl = false;
};

struct ChannelDetectorCap : IReturnData
{
    RECORD(ChannelDetectorCap)
    int channelNo = -1;
    bool channelSupportSilence = false;
};

struct DetectorCapability : IReturnData
{
    RECORD(DetectorCapability)
    bool supportSilence = false;
    std::map<int, bool> channelDetectorCapList; // can be silenced, by channel number
};

struct SwitchCapabilities : IReturnData
{
    RECORD(SwitchCapabilities)
    bool supportBasicInfo = false;
    bool supportWorkStatusBatch = false;
    bool supportCrateSlotStatus = false;
    std::string wirelessCardID;
    bool supportPortStatistic = false;
    bool isDiscoveryMode = false;
    bool isLayer3Switch = false;
    bool bIsChassisDevice = false;
    bool bIsSupportPanelStatus = false;
    std::string deviceTypeName;
    int switchPriority = -1;
    bool supportRegion = false;
    bool isSupportAPGroup = false;
    bool isSupportAutoSecurityEntry = false;
    bool isSupportLinkNeighbors = false;
    bool isSupportPOEConfiguration = false;
};

struct Capabilities : IReturnData
{
    RECORD(Capabilities)
    SoftHardwareCapabilities softHardwareCapabilities;
    SecurityCPCapabilities securityCPCapabilities;
    VideoCapabilities videoCapabilities;
    DetectorCapability detectorCapabilities;
    protocol::SwitchCapabilities SwitchCapabilities;
};

struct CapabilitiesData : IReturnData
{
    RECORD(CapabilitiesData)
    Capabilities capabilities;
};

struct CapabilitiesQueryCondition : IInboundData
{
    MESSAGE(CapabilitiesQueryCondition, "capabilitiesQueryCondition")
    std::vector<std::string> capabilitiesFieldFilterList;
};

struct CloudP2PCapabilities : IReturnData
{
    RECORD(CloudP2PCapabilities)
    int supportVideoLevel = 0;
    bool supportVoiceTalk = false;
    int supportPTZ = 0;
    int videoLev = 0;
    std::string shared;
    std::string sptExtShort;
};

struct CloudP2PCapabilitiesData : IReturnData
{
    RECORD(CloudP2PCapabilitiesData)
    CloudP2PCapabilities cloudP2PCapabilities;
};

} // namespace protocol
