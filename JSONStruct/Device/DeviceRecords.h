#pragma once
// A device as the host knows it: its record with all resources, how it is changed, guarded and queried, and
// its status. Codes stand as the device sends them.

#include "JSONStruct/Message.h"

namespace protocol {

// ---- Resources of a device

struct Channel : IReturnData
{
    RECORD(Channel)
    int type = 0;
    std::string guid;
    std::string name;
    int no = 0;
    bool enable = false;
    bool online = false;
    bool enablePicture = false;
};

struct AlarmInput : IReturnData
{
    RECORD(AlarmInput)
    int type = 0;
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
};

struct AlarmOutput : IReturnData
{
    RECORD(AlarmOutput)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
};

struct Radar : IReturnData
{
    RECORD(Radar)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
};

struct Door : IReturnData
{
    RECORD(Door)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
    std::string location;
};

struct CardReader : IReturnData
{
    RECORD(CardReader)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
    int doorNo = 0;
};

struct LaneController : IReturnData
{
    RECORD(LaneController)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
};

struct Relay : IReturnData
{
    RECORD(Relay)
    std::string guid;
    std::string name;
    int no = 0;
    int type = 0;
    bool online = false;
    int distractNo = 0;
};

struct Partition : IReturnData
{
    RECORD(Partition)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
};

struct Zone : IReturnData
{
    RECORD(Zone)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
    int partitionNo = 0;
    std::string detectorType;
};

struct SwitchPort : IReturnData
{
    RECORD(SwitchPort)
    std::string guid;
    std::string name;
    int no = 0;
    int type = 0;
};

struct PortListData : IReturnData
{
    RECORD(PortListData)
    std::vector<SwitchPort> portList;
};

struct RelativeChannel : IReturnData
{
    RECORD(RelativeChannel)
    std::vector<int> RelativeChannelStatus;
};

struct Task : IReturnData
{
    RECORD(Task)
    std::string guid;
    std::string name;
    std::string ID;
    bool online = false;
    bool enable = false;
    std::string monitorPointIndex;
    int channelNo = 0;
};

struct AudioInput : IReturnData
{
    RECORD(AudioInput)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
};

struct Broadcast : IReturnData
{
    RECORD(Broadcast)
    std::string guid;
    std::string name;
    int no = 0;
    bool online = false;
    std::string childDevID;
    int childDevIndex = 0;
};

// ---- The device

struct LoginFailParam : IReturnData
{
    RECORD(LoginFailParam)
    bool lock = false;
    int retryTimes = 0;
    int lockTime = 0;
};

struct DeviceUpgrade : IInboundData
{
    MESSAGE(DeviceUpgrade, "deviceUpgrade")
    int state = 0;
    int progress = 0;
    std::string code = "0-0";
    std::string version;
    std::string newVersion;
    std::string content;
};

// One device with all its resources, as the host lists it.
struct DeviceResponse : IReturnData
{
    RECORD(DeviceResponse)
    void FromJson(const cJSON* json) override;
    std::string guid;
    std::string alias;
    int deviceCategory = 0;
    int deviceType = 0;
    int deviceClass = 0;
    int addMode = 0;
    std::string address;
    int port = 0;
    std::string deviceInfo;
    std::string username;
    std::string password;
    std::string serialNo;
    std::string remark;
    int loginMode = 0;
    bool enableDDNS = false;
    int upnpMappingMode = 0;
    int useTls = 0;
    int deviceMode = 0;
    bool encrypt = false;
    std::string streamKey;
    bool isOnline = false;
    bool isAuthenticationSuccess = false;
    std::string code;
    std::string loginIp;
    int loginPort = 0;
    int httpPort = 0;
    LoginFailParam loginFailParam;
    int startChanNo = 0;
    int startDChanNo = 0;
    int startTalkDChan = 0;
    int audioChanNum = 0;
    int encodeType = 0;
    std::string softwareVersion; // in the local code page when encodeType is 6
    bool supportWeb = false;
    bool supportWebInsert = false;
    bool showClientRemote = true;
    bool supportClientVCAConfig = false;
    bool securityHasSet = true;
    int support = 0;
    int support1 = 0;
    int support2 = 0;
    int support4 = 0;
    int multiStreamProto = 0;
    std::string componentId;
    int encryptLevel = 0;
    int sdkLoginMode = 0;
    int supportAblo = 0;
    bool loginAbnormalEnable = false;
    std::string loginTime;
    std::string ipAddress;
    int failTimes = -1;
    DeviceUpgrade deviceUpgrade;
    std::vector<Channel> channelList;
    std::vector<AlarmInput> alarmInputList;
    std::vector<AlarmOutput> alarmOutputList;
    std::vector<Door> doorList;
    std::vector<CardReader> cardReaderList;
    std::vector<LaneController> laneControllerList;
    std::vector<Relay> relayList;
    std::vector<Partition> partitionList;
    std::vector<Zone> zoneList;
    std::vector<Radar> radarList;
    std::vector<SwitchPort> portList;
    std::vector<Task> taskList;
    std::vector<AudioInput> audioInputList;
    std::vector<Broadcast> broadcastList;
    bool AudioCompliance = false;
    std::string access_key;
    std::string secret_key;
    bool analyzeSupportNewTask = false;
    bool supportTextSearch = false;
    int textSearchMaxNum = 128;
    bool supportMultiLanguage = false;
    bool supportFirmwarePreValidation = false;
    int preValidationLength = -1;
    int preValidationTimeOut = -1;
    bool isB2CDevice = false;
};

struct DeviceResponseData : IReturnData
{
    RECORD(DeviceResponseData)
    DeviceResponse deviceResponse;
};

struct DeviceResponseListData : IReturnData
{
    RECORD(DeviceResponseListData)
    std::vector<DeviceResponse> deviceResponseList;
};

struct DeviceQueryCondition : IInboundData
{
    MESSAGE(DeviceQueryCondition, "deviceQueryCondition")
    int queryType = 0;
    std::vector<int> deviceCategoryFilterList;
    std::vector<std::string> deviceFieldFilterList;
    std::vector<std::string> resourceFieldFilterList;
};

// ---- Changes and their results

struct DeviceBasicInfo : IInboundData
{
    MESSAGE(DeviceBasicInfo, "deviceBasicInfo")
    std::string alias;
    int addMode = 0;
    std::string address;
    int port = 0;
    std::string deviceInfo;
    std::string username;
    std::string password;
    std::string remark;
    std::string access_key;
    std::string secret_key;
    bool enableDDNS = false;
    int upnpMappingMode = 0;
    int useTls = 0;
};

struct DeviceExtInfo : IInboundData
{
    MESSAGE(DeviceExtInfo, "deviceExtInfo")
    std::string streamKey;
};

struct DeviceModificationReq : IInboundData
{
    MESSAGE(DeviceModificationReq, "deviceModificationReq")
    DeviceBasicInfo deviceBasicInfo;
    DeviceExtInfo deviceExtInfo;
};

struct DevUpgradeCheck : IInboundData
{
    MESSAGE(DevUpgradeCheck, "DevUpgradeCheck")
    std::string deviceGuid;
    bool confirmUpgrade = false;
};

struct DeviceList : IInboundData
{
    MESSAGE(DeviceList, "deviceList")
    std::string password;
    std::vector<std::string> guidList;
    std::string filepath;
    std::vector<DevUpgradeCheck> devUpgradeCheckList;
};

struct DeviceResult : IReturnData
{
    RECORD(DeviceResult)
    std::string alias;
    std::string guid;
    int deviceCategory = -1;
    std::string code; // such as "0-0"
};

struct DeviceResultListData : IReturnData
{
    RECORD(DeviceResultListData)
    std::vector<DeviceResult> deviceResultList;
};

// ---- Guard

struct Guard : IInboundData
{
    MESSAGE(Guard, "guard")
    std::string deviceGuid;
    bool autoGuard = false;
};

struct DeviceGuard : IInboundData
{
    MESSAGE(DeviceGuard, "deviceGuard")
    std::vector<Guard> guardList;
};

struct GuardResult : IReturnData
{
    RECORD(GuardResult)
    std::string deviceGuid;
    bool guard = false;
    std::string errorCode;
};

struct GuardResultListData : IReturnData
{
    RECORD(GuardResultListData)
    std::vector<GuardResult> guardResultList;
};

struct DeviceGuardState : IReturnData
{
    RECORD(DeviceGuardState)
    std::string guid;
    std::string name;
    int deviceCategory = 0;
    bool autoGuard = false;
    bool guard = false;
    std::string code;
};

struct DeviceGuardStateListData : IReturnData
{
    RECORD(DeviceGuardStateListData)
    std::vector<DeviceGuardState> deviceGuardStateList;
};

// ---- Status

struct Siren : IReturnData
{
    RECORD(Siren)
    std::string name;
    std::string status;
    std::string tamperEvident;
    std::string charge;
};

struct SecurityCPZoneStatus : IReturnData
{
    RECORD(SecurityCPZoneStatus)
    void FromJson(const cJSON* json) override;
    int id = 0;
    std::string name;
    std::string status;
    bool isAlarming = false;
    std::string isAlarmingText; // "true" or "false" once the flag was read
};

struct SecurityCPStatus : IReturnData
{
    RECORD(SecurityCPStatus)
    std::string wired;
    std::string wifi;
    int wifiSignal = 0;
    std::string mobile;
    int mobileSignal = 0;
    double flow = 0;
    int monFlowLimit = 0;
    std::string cloud;
    std::vector<Siren> sirenList;
    std::string wired2;
    std::string tamperEvident;
    std::string ACConnect;
    std::vector<SecurityCPZoneStatus> ZoneList;
};

struct ChannelStatus : IReturnData
{
    RECORD(ChannelStatus)
    std::string name;
    bool isRecording = false;
    int signalStatus = 0;
    int hardwareStatus = 0;
    int connectionStatus = 0;
    int ipcConnectionStatus = 0;
    int brokenRecordStatus = 0;
    int batteryPercentage = 101;
};

struct DetectorStatus : IReturnData
{
    RECORD(DetectorStatus)
    int zoneID = -1;
    int gasDetectorStates = 0;
    int temperatureDetectorStates = 0;
    int mazeDetectorStates = 0;
    int shelterDetectorStates = 0;
    int motionDetectorStates = 0;
    int tamperDetectorStates = 0;
};

struct VideoDeviceStatus : IReturnData
{
    RECORD(VideoDeviceStatus)
    std::string alias;
    std::string deviceGuid;
    bool hdIsNormal = false;
    int hdFreeSpace = 0;
    int hdAllSpace = 0;
    bool isCVR = false;
    bool isSupportDetectorCameraStates = false;
    std::vector<ChannelStatus> channelStatusList;
    std::vector<DetectorStatus> detectorStatusList;
};

struct DeviceStatus : IReturnData
{
    RECORD(DeviceStatus)
    VideoDeviceStatus videoDeviceStatus;
    SecurityCPStatus securityCPStatus;
};

struct DeviceStatusData : IReturnData
{
    RECORD(DeviceStatusData)
    DeviceStatus deviceStatus;
};

struct OnlineUser : IReturnData
{
    RECORD(OnlineUser)
    int id = 0;
    std::string username;
    int userType = 0;
    std::string ip;
    std::string loginTime;
};

struct OnlineUserListData : IReturnData
{
    RECORD(OnlineUserListData)
    std::vector<OnlineUser> onlineUserList;
};

struct NetworkParam : IReturnData
{
    RECORD(NetworkParam)
    bool bondingEnable = false;
    int flow1SendSize = 0;
    int flow1RecvSize = 0;
    int flow2SendSize = 0;
    int flow2RecvSize = 0;
};

struct NetworkParamData : IReturnData
{
    RECORD(NetworkParamData)
    NetworkParam networkParam;
};

} // namespace protocol
