#include "JSONStruct/Device/DeviceMessages.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(LoginFailedInfo, supportLock, retryLoginTime, surplusLockTime)
FIELDS(DvrDeviceInfo, charEncodeType, alarmInPortNum, alarmOutPortNum, chanNum, startChan,
       digitalChannelNumber, zeroChanNum, voiceInChanNum, startDChan, startDTalkChan, iMultiStreamProto,
       support, support1, support2, support3, support4, support5, support6, support7, loginMode,
       passwordLevel)
FIELDS(DvrDeviceCfgInfo, deviceType, deviceClass, startIPAlarmInNo, serialNumber, deviceSoftwareVersion)
FIELDS(DvrDeviceInfoTotal, dvrDeviceInfo, dvrDeviceCfgInfo)
FIELDS(DeviceExisted, ipAddress, loginPort, username, password)
FIELDS(DeviceExistedResult, guid, logined, loginID)
FIELDS(DeviceExistedResultData, deviceExistedResult)
FIELDS(PurePwdDevice, DeviceName, DeviceIP)
FIELDS(PurePwdVerityEnableDeviceRsp, purePwdDeviceList)
FIELDS(PurePwdVerityEnableDeviceRspData, purePwdVerityEnableDeviceRsp)
FIELDS(DeviceFailure, alias, guid, code)
FIELDS(QrCodesRsp, imageData, deviceFailureList)
FIELDS(QrCodesRspData, qrCodesRsp)

FIELDS(DeviceSecurityConfig, commMode, webAuthen, rtspAuthen, telnetServerEnabled, sshServerEnabled,
       loginLockEnabled, streamEncryption, antiAttack)
FIELDS(CertVerificationReq, deviceCert)
FIELDS(CertVerificationResult, deviceCert)
FIELDS(CertVerificationResultData, certVerificationResult)
FIELDS(CertificationStandard, standard)
FIELDS(CertificationStandardData, certificationStandard)
FIELDS(DevicePermissionData, OperateType, OperateCode, DeviceSerial)
FIELDS(DevicePermissionDataReturn, OperateType, OperateCode, DeviceSerial)

FIELDS(DeviceTimeConfig, year, month, day, hour, minute, second)
FIELDS(DeviceAutoRefreshConfig, refreshTime)
FIELDS(DeviceAutoRefreshConfigData, deviceAutoRefreshConfig)
FIELDS(DeviceUpgradeConfig, mode, beginTime, endTime)
FIELDS(DeviceUpgradeConfigData, deviceUpgradeConfig)
FIELDS(RadarAttr, name, no, online)
FIELDS(RadarAttrData, radarAttr)
FIELDS(ImportFiles, uploadFileGuid, password, deviceGuid)
FIELDS(UploadFileToDev, path, type)

FIELDS(DeviceLogQueryCondition, queryMode, majorType, minorType, startTime, endTime)
FIELDS(DeviceLogQueryResult, logTime, majorType, minorType, panelUser, netUser, remoteAddress, logDetails)
FIELDS(DeviceLogQueryResultData, deviceLogQueryResult)
FIELDS(SyncDevice, guid)
FIELDS(SynchronousReq, msgGuid, type, startTime, endTime, serialNo, syncDeviceList, eventType)
FIELDS(DeviceSync, state, deviceGuid, error)
FIELDS(SynchronousRet, strMsgGuid, startTime, endTime, syncState, deviceSyncList)
FIELDS(SynchronousRetData, synchronousRet)

FIELDS(VRLAttachmentInfo, FilePath, FileSuffix, FileSize)
FIELDS(VRLFeedbackInfo, Title, ClientVersion, QuestionType, QuestionDes, AttachmentInfoList, DevInfo,
       EmailAddr)
FIELDS(VRLFeedbackInfoResponseData, ErrorCode, ErrorMsg)

} // namespace protocol
