#pragma once
// The configuration of a card reader, and what a device allows for it in either spelling of its keys.

#include "JSONStruct/AccessControl/Leaves.h"

namespace protocol {

struct CardReaderCfgPer : IInboundData
{
    MESSAGE(CardReaderCfgPer, "CardReaderCfg")
    bool enable = false;
    std::string okLedPolarity;
    std::string errorLedPolarity;
    std::string buzzerPolarity;
    int swipeInterval = 0;
    int pressTimeout = 0;
    bool enableFailAlarm = false;
    int maxReadCardFailNum = 0;
    bool enableTamperCheck = false;
    int offlineCheckTime = 0;
    int fingerPrintCheckLevel = 0;
    bool useLocalController = false;
    int localControllerID = 0;
    int localControllerReaderID = 0;
    int cardReaderChannel = 0;
    int fingerPrintImageQuality = 0;
    int fingerPrintContrastTimeOut = 0;
    int fingerPrintRecogizeInterval = 0;
    int fingerPrintMatchFastMode = 0;
    int fingerPrintModuleSensitive = 0;
    std::string fingerPrintModuleLightCondition;
    int faceMatchThresholdN = 0;
    int faceQuality = 0;
    int faceRecogizeTimeOut = 0;
    int faceRecogizeInterval = 0;
    std::vector<std::string> cardReaderFunction;
    std::string cardReaderDescription;
    int faceImageSensitometry = 0;
    bool livingBodyDetect = false;
    int faceMatchThreshold1 = 0;
    int buzzerTime = 0;
    int faceMatch1SecurityLevel = 0;
    int faceMatchNSecurityLevel = 0;
    std::string envirMode;
    std::string liveDetLevelSet;
    int liveDetAntiAttackCntLimit = 0;
    bool enableLiveDetAntiAttack = false;
    bool supportDelFPByID = false;
    int fingerPrintCapacity = 0;
    int fingerPrintNum = 0;
    std::string defaultVerifyMode;
    int faceRecogizeEnable = 0;
    std::string FPAlgorithmVersion;
    std::string cardReaderVersion;
    bool enableReverseCardNo = false;
    int independSwipeIntervals = 0;
    int maskFaceMatchThresholdN = 0;
};

struct CardReaderCfgCap : IInboundData
{
    MESSAGE(CardReaderCfgCap, "CardReaderCfg")
    protocol::CardReaderNoCap cardReaderNo;
    std::string enable;
    protocol::OkLedPolarityCap okLedPolarity;
    protocol::ErrorLedPolarityCap errorLedPolarity;
    protocol::BuzzerPolarityCap buzzerPolarity;
    protocol::SwipeIntervalCap swipeInterval;
    protocol::PressTimeoutCap pressTimeout;
    std::string enableFailAlarm;
    protocol::MaxReadCardFailNumCap maxReadCardFailNum;
    std::string enableTamperCheck;
    protocol::OfflineCheckTimeCap offlineCheckTime;
    protocol::FingerPrintCheckLevelCap fingerPrintCheckLevel;
    std::string useLocalController;
    protocol::LocalControllerIDCap localControllerID;
    protocol::LocalControllerReaderIDCap localControllerReaderID;
    protocol::CardReaderChannelCap cardReaderChannel;
    protocol::FingerPrintImageQualityCap fingerPrintImageQuality;
    protocol::FingerPrintContrastTimeOutCap fingerPrintContrastTimeOut;
    protocol::FingerPrintRecogizeIntervalCap fingerPrintRecogizeInterval;
    protocol::FingerPrintMatchFastModeCap fingerPrintMatchFastMode;
    protocol::FingerPrintModuleSensitiveCap fingerPrintModuleSensitive;
    protocol::FingerPrintModuleLightConditionCap fingerPrintModuleLightCondition;
    protocol::FaceMatchThresholdNCap faceMatchThresholdN;
    protocol::FaceQualityCap faceQuality;
    protocol::FaceRecogizeTimeOutCap faceRecogizeTimeOut;
    protocol::FaceRecogizeIntervalCap faceRecogizeInterval;
    protocol::CardReaderFunctionCap cardReaderFunction;
    protocol::CardReaderDescriptionCap cardReaderDescription;
    bool isSupportOfflineSendPermission = false;
    protocol::FaceImageSensitometryCap faceImageSensitometry;
    std::string livingBodyDetect;
    protocol::FaceMatchThreshold1Cap faceMatchThreshold1;
    protocol::BuzzerTimeCap buzzerTime;
    protocol::FaceMatch1SecurityLevelCap faceMatch1SecurityLevel;
    protocol::FaceMatchNSecurityLevelCap faceMatchNSecurityLevel;
    protocol::EnvirModeCap envirMode;
    protocol::LiveDetLevelSetCap liveDetLevelSet;
    protocol::LiveDetAntiAttackCntLimitCap liveDetAntiAttackCntLimit;
    std::string enableLiveDetAntiAttack;
    std::string supportDelFPByID;
    protocol::FingerPrintCapacityCap fingerPrintCapacity;
    protocol::FingerPrintNumCap fingerPrintNum;
    protocol::DefaultVerifyModeCap defaultVerifyMode;
    protocol::FPAlgorithmVersionCap FPAlgorithmVersionCap;
    protocol::CardReaderVersionCap cardReaderVersion;
    protocol::FaceRecogizeEnableCap faceRecogizeEnable;
    std::string enableReverseCardNo;
    protocol::IndependSwipeIntervalsCap independSwipeIntervals;
    protocol::MaskFaceMatchThresholdNCap maskFaceMatchThresholdN;
};

struct CardReaderCfg : IInboundData
{
    MESSAGE(CardReaderCfg, "CardReaderCfg")
    protocol::CardReaderType cardReaderType;
    protocol::OkLedPolarity okLedPolarity;
    protocol::ErrorLedPolarity errorLedPolarity;
    protocol::BuzzerLedPolarity buzzerLedPolarity;
    protocol::SwipeInterval swipeInterval;
    protocol::PressTimeout pressTimeout;
    std::string enableFailAlarm;
    protocol::MaxReadCardFailNum maxReadCardFailNum;
    std::string enableTamperCheck;
    std::string QRCodeEnabled;
    protocol::OfflineCheckTime offlineCheckTime;
    protocol::FingerPrintCheckLevel fingerPrintCheckLevel;
    protocol::CardReaderChannel cardReaderChannel;
    protocol::FingerPrintImageQuality fingerPrintImageQuality;
    protocol::FingerPrintContrastTimeOut fingerPrintContrastTimeOut;
    protocol::FingerPrintRecogizeInterval fingerPrintRecogizeInterval;
    protocol::FingerPrintMatchFastMode fingerPrintMatchFastMode;
    protocol::FingerPrintModuleSensitive fingerPrintModuleSensitive;
    protocol::FingerPrintModuleLightCondition fingerPrintModuleLightCondition;
    protocol::FaceMatchThresholdN faceMatchThresholdN;
    protocol::FaceQuality faceQuality;
    protocol::FaceRecogizeTimeOut faceRecogizeTimeOut;
    protocol::FaceRecogizeInterval faceRecogizeInterval;
    protocol::CardReaderFunction cardReaderFunction;
    protocol::EnvirMode envirMode;
    protocol::LiveDetLevelSet liveDetLevelSet;
    protocol::EnableLiveDetAntiAttack enableLiveDetAntiAttack;
    protocol::LiveDetAntiAttackCntLimit liveDetAntiAttackCntLimit;
    protocol::CardReaderDescription cardReaderDescription;
    bool isSupportOfflineSendPermission = false;
    protocol::FaceImageSensitometryl faceImageSensitometryl;
    protocol::LivingBodyDetect livingBodyDetect;
    protocol::FaceMatchThreshold1 faceMatchThreshold1;
    protocol::BuzzerTime buzzerTime;
    protocol::FaceMatch1SecurityLevel faceMatch1SecurityLevel;
    protocol::FaceMatchNSecurityLevel faceMatchNSecurityLevel;
    protocol::SupportDelFPByID supportDelFPByID;
    protocol::DefaultVerifyMode defaultVerifyMode;
    protocol::FingerPrintCapacity fingerPrintCapacity;
    protocol::FingerPrintNum fingerPrintNum;
    protocol::EnableFingerPrintNum enableFingerPrintNum;
    protocol::FaceRecogizeEnable faceRecogizeEnable;
    protocol::IndependSwipeIntervals independSwipeIntervals;
};

} // namespace protocol
