#include "JSONStruct/AccessControl/CardReaderCapabilities.h"

#include "JSONStruct/Fields.h"

namespace protocol {

FIELDS(CardReaderCfgPer, enable, okLedPolarity, errorLedPolarity, buzzerPolarity, swipeInterval, pressTimeout,
       enableFailAlarm, maxReadCardFailNum, enableTamperCheck, offlineCheckTime, fingerPrintCheckLevel,
       useLocalController, localControllerID, localControllerReaderID, cardReaderChannel,
       fingerPrintImageQuality, fingerPrintContrastTimeOut, fingerPrintRecogizeInterval,
       fingerPrintMatchFastMode, fingerPrintModuleSensitive, fingerPrintModuleLightCondition,
       faceMatchThresholdN, faceQuality, faceRecogizeTimeOut, faceRecogizeInterval, cardReaderFunction,
       cardReaderDescription, faceImageSensitometry, livingBodyDetect, faceMatchThreshold1, buzzerTime,
       faceMatch1SecurityLevel, faceMatchNSecurityLevel, envirMode, liveDetLevelSet,
       liveDetAntiAttackCntLimit, enableLiveDetAntiAttack, supportDelFPByID, fingerPrintCapacity,
       fingerPrintNum, defaultVerifyMode, faceRecogizeEnable, FPAlgorithmVersion, cardReaderVersion,
       enableReverseCardNo, independSwipeIntervals, maskFaceMatchThresholdN)
FIELDS(CardReaderCfgCap, cardReaderNo, enable, okLedPolarity, errorLedPolarity, buzzerPolarity, swipeInterval,
       pressTimeout, enableFailAlarm, maxReadCardFailNum, enableTamperCheck, offlineCheckTime,
       fingerPrintCheckLevel, useLocalController, localControllerID, localControllerReaderID,
       cardReaderChannel, fingerPrintImageQuality, fingerPrintContrastTimeOut, fingerPrintRecogizeInterval,
       fingerPrintMatchFastMode, fingerPrintModuleSensitive, fingerPrintModuleLightCondition,
       faceMatchThresholdN, faceQuality, faceRecogizeTimeOut, faceRecogizeInterval, cardReaderFunction,
       cardReaderDescription, (isSupportOfflineSendPermission, asTrue), faceImageSensitometry,
       livingBodyDetect, faceMatchThreshold1, buzzerTime, faceMatch1SecurityLevel, faceMatchNSecurityLevel,
       envirMode, liveDetLevelSet, liveDetAntiAttackCntLimit, enableLiveDetAntiAttack, supportDelFPByID,
       fingerPrintCapacity, fingerPrintNum, defaultVerifyMode, FPAlgorithmVersionCap, cardReaderVersion,
       faceRecogizeEnable, enableReverseCardNo, independSwipeIntervals, maskFaceMatchThresholdN)
FIELDS(CardReaderCfg, cardReaderType, okLedPolarity, errorLedPolarity, buzzerLedPolarity, swipeInterval,
       pressTimeout, enableFailAlarm, maxReadCardFailNum, enableTamperCheck, QRCodeEnabled, offlineCheckTime,
       fingerPrintCheckLevel, cardReaderChannel, fingerPrintImageQuality, fingerPrintContrastTimeOut,
       fingerPrintRecogizeInterval, fingerPrintMatchFastMode, fingerPrintModuleSensitive,
       fingerPrintModuleLightCondition, faceMatchThresholdN, faceQuality, faceRecogizeTimeOut,
       faceRecogizeInterval, cardReaderFunction, envirMode, liveDetLevelSet, enableLiveDetAntiAttack,
       cardReaderDescription, (isSupportOfflineSendPermission, asTrue), faceImageSensitometryl,
       livingBodyDetect, faceMatchThreshold1, buzzerTime, liveDetAntiAttackCntLimit, faceMatch1SecurityLevel,
       faceMatchNSecurityLevel, supportDelFPByID, defaultVerifyMode, fingerPrintCapacity, fingerPrintNum,
       enableFingerPrintNum, faceRecogizeEnable, independSwipeIntervals)

} // namespace protocol
