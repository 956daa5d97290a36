#pragma once
// What a device itself is told and asked: its login, security, clock, upgrades, log and files.

#include "JSONStruct/Message.h"

namespace protocol {

// ---- Login

struct LoginFailedInfo : IInboundData
{
    MESSAGE(LoginFailedInfo, "LoginFailedInfo")
    int supportLock = 0;
    int retryLoginTime = 0;
    int surplusLockTime = 0;
};

struct DvrDeviceInfo : IInboundData
{
    MESSAGE(DvrDeviceInfo, "dvrDeviceInfo")
    int charEncodeType = 0;
    int alarmInPortNum = 0;
    int alarmOutPortNum = 0;
    int chanNum = 0;
    int startChan = 0;
    int digitalChannelNumber = 0;
    int zeroChanNum = 0;
    int voiceInChanNum = 0;
    int startDChan = 0;
    int startDTalkChan = 0;
    int iMultiStreamProto = 0;
    int support = 0;
    int support1 = 0;
    int support2 = 0;
    int support3 = 0;
    int support4 = 0;
    int support5 = 0;
    int support6 = 0;
    int support7 = 0;
    int loginMode = 0;
    int passwordLevel = 0;
};

struct DvrDeviceCfgInfo : IInboundData
{
    MESSAGE(DvrDeviceCfgInfo, "dvrDeviceCfgInfo")
    int deviceType = 0;
    int deviceClass = 0;
    int startIPAlarmInNo = 0;
    std::string serialNumber;
    std::string deviceSoftwareVersion;
};

struct DvrDeviceInfoTotal : IInboundData
{
    MESSAGE(DvrDeviceInfoTotal, "dvrDeviceInfoTotal")
    DvrDeviceInfo dvrDeviceInfo;
    DvrDeviceCfgInfo dvrDeviceCfgInfo;
};

struct DeviceExisted : IInboundData
{
    MESSAGE(DeviceExisted, "deviceExisted")
    std::string ipAddress;
    int loginPort = 0;
    std::string username;
    std::string password;
};

struct DeviceExistedResult : IReturnData
{
    RECORD(DeviceExistedResult)
    std::string guid;
    bool logined = false;
    int loginID = -1;
};

struct DeviceExistedResultData : IReturnData
{
    RECORD(DeviceExistedResultData)
    DeviceExistedResult deviceExistedResult;
};

struct PurePwdDevice : IReturnData
{
    RECORD(PurePwdDevice)
    std::string DeviceName;
    std::string DeviceIP;
};

struct PurePwdVerityEnableDeviceRsp : IReturnData
{
    RECORD(PurePwdVerityEnableDeviceRsp)
    std::vector<PurePwdDevice> purePwdDeviceList;
};

struct PurePwdVerityEnableDeviceRspData : IReturnData
{
    RECORD(PurePwdVerityEnableDeviceRspData)
    PurePwdVerityEnableDeviceRsp purePwdVerityEnableDeviceRsp;
};

struct DeviceFailure : IReturnData
{
    RECORD(DeviceFailure)
    std::string alias;
    std::string guid;
    std::string code;
};

struct QrCodesRsp : IReturnData
{
    RECORD(QrCodesRsp)
    std::string imageData;
    std::vector<DeviceFailure> deviceFailureList;
};

struct QrCodesRspData : IReturnData
{
    RECORD(QrCodesRspData)
    QrCodesRsp qrCodesRsp;
};

// ---- Security

struct DeviceSecurityConfig : IInboundData
{
    MESSAGE(DeviceSecurityConfig, "deviceSecurityConfigReq")
    int commMode = 0;
    int webAuthen = 0;
    int rtspAuthen = 0;
    bool telnetServerEnabled = false;
    bool sshServerEnabled = false;
    bool loginLockEnabled = false;
    bool streamEncryption = false;
    bool antiAttack = false;
};

struct CertVerificationReq : IInboundData
{
    MESSAGE(CertVerificationReq, "certVerificationReq")
    bool deviceCert = false;
};

struct CertVerificationResult : IReturnData
{
    RECORD(CertVerificationResult)
    bool deviceCert = false;
};

struct CertVerificationResultData : IReturnData
{
    RECORD(CertVerificationResultData)
    CertVerificationResult certVerificationResult;
};

struct CertificationStandard : IInboundData
{
    MESSAGE(CertificationStandard, "certificationStandard")
    std::string standard;
};

struct CertificationStandardData : IReturnData
{
    RECORD(CertificationStandardData)
    CertificationStandard certificationStandard;
};

struct DevicePermissionData : IInboundData
{
    MESSAGE(DevicePermissionData, "DevicePermissionData")
    int OperateType = -1;
    int OperateCode = -1;
    std::string DeviceSerial;
};

struct DevicePermissionDataReturn : IReturnData
{
    RECORD(DevicePermissionDataReturn)
    int OperateType = -1;
    int OperateCode = -1;
    std::string DeviceSerial;
};

// ---- Settings and upkeep

struct DeviceTimeConfig : IInboundData
{
    MESSAGE(DeviceTimeConfig, "deviceTimeConfigReq")
    int year = 0;
    int month = 0;
    int day = 0;
    int hour = 0;
    int minute = 0;
    int second = 0;
};

struct DeviceAutoRefreshConfig : IInboundData
{
    MESSAGE(DeviceAutoRefreshConfig, "deviceAutoRefreshConfig")
    int refreshTime = 3;
};

struct DeviceAutoRefreshConfigData : IReturnData
{
    RECORD(DeviceAutoRefreshConfigData)
    DeviceAutoRefreshConfig deviceAutoRefreshConfig;
};

struct DeviceUpgradeConfig : IInboundData
{
    MESSAGE(DeviceUpgradeConfig, "deviceUpgradeConfig")
    int mode = 0;
    std::string beginTime;
    std::string endTime;
};

struct DeviceUpgradeConfigData : IReturnData
{
    RECORD(DeviceUpgradeConfigData)
    DeviceUpgradeConfig deviceUpgradeConfig;
};

struct RadarAttr : IReturnData
{
    RECORD(RadarAttr)
    std::string name;
    int no = 0;
    bool online = false;
};

struct RadarAttrData : IReturnData
{
    RECORD(RadarAttrData)
    RadarAttr radarAttr;
};

struct ImportFiles : IInboundData
{
    MESSAGE(ImportFiles, "importFiles")
    std::string uploadFileGuid;
    std::string deviceGuid;
    std::string password;
};

struct UploadFileToDev : IInboundData
{
    MESSAGE(UploadFileToDev, "uploadFileToDev")
    std::string path;
    int type = 0;
};

// ---- Records kept by the device

struct DeviceLogQueryCondition : IInboundData
{
    MESSAGE(DeviceLogQueryCondition, "deviceLogQueryCondition")
    int queryMode = 0;
    int majorType = 0;
    int minorType = 0;
    int startTime = 0;
    int endTime = 0;
};

struct DeviceLogQueryResult : IReturnData
{
    RECORD(DeviceLogQueryResult)
    int logTime = 0;
    int majorType = 0;
    int minorType = 0;
    std::string panelUser;
    std::string netUser;
    std::string remoteAddress;
    std::string logDetails;
};

struct DeviceLogQueryResultData : IReturnData
{
    RECORD(DeviceLogQueryResultData)
    DeviceLogQueryResult deviceLogQueryResult;
};

struct SyncDevice : IInboundData
{
    MESSAGE(SyncDevice, "syncDevice")
    std::string guid;
};

struct SynchronousReq : IInboundData
{
    MESSAGE(SynchronousReq, "synchronousReq")
    std::string msgGuid;
    int type = 0;
    std::string startTime;
    std::string endTime;
    int serialNo = 0;
    std::vector<SyncDevice> syncDeviceList;
    int eventType = 0;
};

struct DeviceSync : IReturnData
{
    RECORD(DeviceSync)
    int state = 0;
    std::string deviceGuid;
    int error = 0;
};

struct SynchronousRet : IReturnData
{
    RECORD(SynchronousRet)
    std::string strMsgGuid;
    std::string startTime;
    std::string endTime;
    int syncState = 0;
    std::vector<DeviceSync> deviceSyncList;
};

struct SynchronousRetData : IReturnData
{
    RECORD(SynchronousRetData)
    SynchronousRet synchronousRet;
};

// ---- Feedback to the maker

struct VRLAttachmentInfo : IInboundData
{
    MESSAGE(VRLAttachmentInfo, " VRLAttachmentInfo")
    std::string FilePath;
    std::string FileSuffix;
    int FileSize = 0;
};

struct VRLFeedbackInfo : IInboundData
{
    MESSAGE(VRLFeedbackInfo, "VRLFeedbackInfo")
    std::string Title;
    std::string ClientVersion;
    std::string QuestionType;
    std::string QuestionDes;
    std::vector<VRLAttachmentInfo> AttachmentInfoList;
    std::string DevInfo;
    std::string EmailAddr;
};

struct VRLFeedbackInfoResponseData : IReturnData
{
    RECORD(VRLFeedbackInfoResponseData)
    int ErrorCode = 0;
    std::string ErrorMsg;
};

} // namespace protocol
