#include "JSONStruct/Device/Capabilities.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(SoftHardwareCapabilities, supportIEBrowser, supportClientProxyWeb, webLocation, deviceId,
       supportClientProxyInsert, supportGetFigure, (iVideoInNum, writtenAs("videoInNum")), videoOutNum,
       showClientRemote, analyzeSupportNewTask)
FIELDS(PanicAlarmCapabilities, supportCallsWaiting, supportRefuse, supportElecLocker, supportSiren,
       supportAudioIn, supportAudioOut, supportAlarmLamp)
FIELDS(SecurityCPCapabilities, sdkAlarmHostAbility, kapletCapabilities, kapletControlCapabilities,
       kapletStatusCapabilities, panicAlarmCapabilities)
FIELDS(VideoCapabilities, clickToThermometry, SensorCapabilities, TivraPlatform, Skyglass, TivraPictureTask,
       TivraPictureUpload, AnalysisFace, FalseAlarmLibMgr, SmartSearch, KeenSearch, Is2DP, WhiteLightAlarm,
       AudioAlarm, (IsSkyglassPTZChannel, append), TextSearch, TextSearchTextLength, KeenDevReleaseDate,
       SupportSearchExampleKeyword, IsSupportDevDeclaration, UpdateHeaderLength, UpdateOverTimeout,
       SupportFirmwarePreValidation, SupportSearchImageAttributes, SupportDeleteModelFineTuning,
       SupportSearchModelFineTuning, SupportAddModelFineTuning, SupportSearchFineTuningImage,
       SupportEnableModelCtrl)
FIELDS(ChannelDetectorCap, channelSupportSilence, channelNo)
FIELDS(DetectorCapability, supportSilence,
       (channelDetectorCapList, &ChannelDetectorCap::channelNo, &ChannelDetectorCap::channelSupportSilence))
FIELDS(SwitchCapabilities, supportBasicInfo, supportWorkStatusBatch, supportCrateSlotStatus, wirelessCardID,
       supportPortStatistic, isLayer3Switch, isDiscoveryMode, bIsChassisDevice, bIsSupportPanelStatus,
       deviceTypeName, switchPriority, supportRegion, isSupportAPGroup, isSupportAutoSecurityEntry,
       isSupportLinkNeighbors, isSupportPOEConfiguration)
FIELDS(Capabilities, softHardwareCapabilities, securityCPCapabilities, videoCapabilities,
       detectorCapabilities, SwitchCapabilities)
FIELDS(CapabilitiesData, capabilities)
FIELDS(CapabilitiesQueryCondition, capabilitiesFieldFilterList)
FIELDS(CloudP2PCapabilities, supportVideoLevel, supportVoiceTalk, supportPTZ, videoLev, shared, sptExtShort)
FIELDS(CloudP2PCapabilitiesData, cloudP2PCapabilities)

} // namespace protocol
