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
    CardReaderNoCap cardReaderNo;
    std::string enable;
    OkLedPolarityCap okLedPolarity;
    ErrorLedPolarityCap errorLedPolarity;
    BuzzerPolarityCap buzzerPolarity;
    SwipeIntervalCap swipeInterval;
    PressTimeoutCap pressTimeout;
    std::string enableFailAlarm;
    MaxReadCardFailNumCap maxReadCardFailNum;
    std::string enableTamperCheck;
    OfflineCheckTimeCap offlineCheckTime;
    FingerPrintCheckLevelCap fingerPrintCheckLevel;
    std::string useLocalController;
    LocalControllerIDCap localControllerID;
    LocalControllerReaderIDCap localControllerReaderID;
    CardReaderChannelCap cardReaderChannel;
    FingerPrintImageQualityCap fingerPrintImageQuality;
    FingerPrintContrastTimeOutCap fingerPrintContrastTimeOut;
    FingerPrintRecogizeIntervalCap fingerPrintRecogizeInterval;
    FingerPrintMatchFastModeCap fingerPrintMatchFastMode;
    FingerPrintModuleSensitiveCap fingerPrintModuleSensitive;
    FingerPrintModuleLightConditionCap fingerPrintModuleLightCondition;
    FaceMatchThresholdNCap faceMatchThresholdN;
    FaceQualityCap faceQuality;
    FaceRecogizeTimeOutCap faceRecogizeTimeOut;
    FaceRecogizeIntervalCap faceRecogizeInterval;
    CardReaderFunctionCap cardReaderFunction;
    CardReaderDescriptionCap cardReaderDescription;
    bool isSupportOfflineSendPermission = false;
    FaceImageSensitometryCap faceImageSensitometry;
    std::string livingBodyDetect;
    FaceMatchThreshold1Cap faceMatchThreshold1;
    BuzzerTimeCap buzzerTime;
    FaceMatch1SecurityLevelCap faceMatch1SecurityLevel;
    FaceMatchNSecurityLevelCap faceMatchNSecurityLevel;
    EnvirModeCap envirMode;
    LiveDetLevelSetCap liveDetLevelSet;
    LiveDetAntiAttackCntLimitCap liveDetAntiAttackCntLimit;
    std::string enableLiveDetAntiAttack;
    std::string supportDelFPByID;
    FingerPrintCapacityCap fingerPrintCapacity;
    FingerPrintNumCap fingerPrintNum;
    DefaultVerifyModeCap defaultVerifyMode;
    protocol::FPAlgorithmVersionCap FPAlgorithmVersionCap;
    CardReaderVersionCap cardReaderVersion;
    FaceRecogizeEnableCap faceRecogizeEnable;
    std::string enableReverseCardNo;
    IndependSwipeIntervalsCap independSwipeIntervals;
    MaskFaceMatchThresholdNCap maskFaceMatchThresholdN;
};

struct CardReaderCfg : IInboundData
{
    MESSAGE(CardReaderCfg, "CardReaderCfg")
    CardReaderType cardReaderType;
    OkLedPolarity okLedPolarity;
    ErrorLedPolarity errorLedPolarity;
    BuzzerLedPolarity buzzerLedPolarity;
    SwipeInterval swipeInterval;
    PressTimeout pressTimeout;
    std::string enableFailAlarm;
    MaxReadCardFailNum maxReadCardFailNum;
    std::string enableTamperCheck;
    std::string QRCodeEnabled;
    OfflineCheckTime offlineCheckTime;
    FingerPrintCheckLevel fingerPrintCheckLevel;
    CardReaderChannel cardReaderChannel;
    FingerPrintImageQuality fingerPrintImageQuality;
    FingerPrintContrastTimeOut fingerPrintContrastTimeOut;
    FingerPrintRecogizeInterval fingerPrintRecogizeInterval;
    FingerPrintMatchFastMode fingerPrintMatchFastMode;
    FingerPrintModuleSensitive fingerPrintModuleSensitive;
    FingerPrintModuleLightCondition fingerPrintModuleLightCondition;
    FaceMatchThresholdN faceMatchThresholdN;
    FaceQuality faceQuality;
    FaceRecogizeTimeOut faceRecogizeTimeOut;
    FaceRecogizeInterval faceRecogizeInterval;
    CardReaderFunction cardReaderFunction;
    EnvirMode envirMode;
    LiveDetLevelSet liveDetLevelSet;
    EnableLiveDetAntiAttack enableLiveDetAntiAttack;
    LiveDetAntiAttackCntLimit liveDetAntiAttackCntLimit;
    CardReaderDescription cardReaderDescription;
    bool isSupportOfflineSendPermission = false;
    FaceImageSensitometryl faceImageSensitometryl;
    LivingBodyDetect livingBodyDetect;
    FaceMatchThreshold1 faceMatchThreshold1;
    BuzzerTime buzzerTime;
    FaceMatch1SecurityLevel faceMatch1SecurityLevel;
    FaceMatchNSecurityLevel faceMatchNSecurityLevel;
    SupportDelFPByID supportDelFPByID;
    DefaultVerifyMode defaultVerifyMode;
    FingerPrintCapacity fingerPrintCapacity;
    FingerPrintNum fingerPrintNum;
    EnableFingerPrintNum enableFingerPrintNum;
    FaceRecogizeEnable faceRecogizeEnable;
    IndependSwipeIntervals independSwipeIntervals;
};

} // namespace protocol
