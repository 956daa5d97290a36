#pragma once
// What an access-control device allows for persons, cards, faces and fingerprints. Texts stand as the
// device sends them, counts and flags among them.

#include "JSONStruct/AccessControl/Leaves.h"

namespace protocol {

// ---- Persons

struct OnlyVerify : IInboundData
{
    MESSAGE(OnlyVerify, "onlyVerify")
    std::vector<bool> opt;
};

struct EmployeeNoListCapPer : IInboundData
{
    MESSAGE(EmployeeNoListCapPer, "EmployeeNoList")
    int maxSize = 0;
    EmployeeNoCapPer employeeNo;
};

struct UserInfoSearchCondCapPer : IInboundData
{
    MESSAGE(UserInfoSearchCondCapPer, "UserInfoSearchCond")
    MaxResultsCapPer maxResults;
    EmployeeNoListCapPer EmployeeNoList;
};

struct UserInfoDelCondCapPer : IInboundData
{
    MESSAGE(UserInfoDelCondCapPer, "UserInfoDelCond")
    EmployeeNoListCapPer EmployeeNoList;
};

struct Valid : IInboundData
{
    MESSAGE(Valid, "Valid")
    std::string enable;
    BeginTime beginTime;
    EndTime endTime;
    std::string timeRangeBegin;
    std::string timeRangeEnd;
    TimeType timeType;
};

struct UserInfoCapPer : IInboundData
{
    MESSAGE(UserInfoCapPer, "UserInfo")
    SupportFunctionCapPer supportFunction;
    UserInfoSearchCondCapPer UserInfoSearchCond;
    UserInfoDelCondCapPer UserInfoDelCond;
    EmployeeNoCapPer employeeNo;
    NameCapPer name;
    UserTypeCapPer userType;
    std::string closeDelayEnabled;
    int maxBelongGroup = 0;
    BelongGroupCapPer belongGroup;
    protocol::Valid Valid;
    std::string enable;
    BeginTimeCapPer beginTime;
    EndTimeCapPer endTime;
    std::string timeRangeBegin;
    std::string timeRangeEnd;
    TimeTypeCapPer timeType;
    UserVerifyModeCapPer userVerifyMode;
    OnlyVerify onlyVerify;
    bool callNumbers = false;
};

struct RightPlan : IInboundData
{
    MESSAGE(RightPlan, "RightPlan")
    int maxSize = 0;
    DoorNoCap doorNo;
    int maxPlanTemplate = 0;
    PlanTemplateNo planTemplateNo;
};

struct RightPlanCapPer : IInboundData
{
    MESSAGE(RightPlanCapPer, "RightPlan")
    int maxSize = 0;
    DoorNoCapPer doorNo;
    int maxPlanTemplate = 0;
    PlanTemplateNoCapPer planTemplateNo;
};

struct EmployeeNoList : IInboundData
{
    MESSAGE(EmployeeNoList, "EmployeeNoList")
    int maxSize = 0;
    EmployeeNoCap employeeNo;
};

struct UserInfoDetail : IInboundData
{
    MESSAGE(UserInfoDetail, "UserInfoDetail")
    Mode mode;
    protocol::EmployeeNoList EmployeeNoList;
};

struct EmployeeNoInfoCap : IInboundData
{
    MESSAGE(EmployeeNoInfoCap, "EmployeeNoInfo")
    EmployeeNoCap employeeNo;
    CharacterType characterType;
    std::string isSupportCompress;
};

struct RealteUserInfo : IInboundData
{
    MESSAGE(RealteUserInfo, "RealteUserInfo")
    Enabled enabled;
    UserNameLen userNameLen;
};

struct TimeSegmentCap : IInboundData
{
    MESSAGE(TimeSegmentCap, "TimeSegment")
    std::string beginTime;
    std::string endTime;
    std::string validUnit;
};

struct UserRightWeekPlanAbility : IInboundData
{
    MESSAGE(UserRightWeekPlanAbility, "UserRightWeekPlanCfg")
    bool authenticationTimesEnabled = false;
    TimeSegmentCap TimeSegment;
};

struct DateTimeAccuracy : IInboundData
{
    MESSAGE(DateTimeAccuracy, "TimeAccuracy")
    std::string year;
    std::string month;
    std::string day;
    std::string hour;
    std::string minute;
    std::string second;
};

struct ValidCfg : IInboundData
{
    MESSAGE(ValidCfg, "ValidCfg")
    DateTimeAccuracy TimeAccuracy;
    TimeType timeType;
};

struct PersonGroup : IInboundData
{
    MESSAGE(PersonGroup, "Group")
    protocol::ValidCfg ValidCfg;
    GroupName groupName;
};

// ---- Cards

struct CardNoListCapPer : IInboundData
{
    MESSAGE(CardNoListCapPer, "CardNoList")
    int maxSize = 0;
    CardNoCapPer cardNo;
};

struct CardInfoSearchCondCapPer : IInboundData
{
    MESSAGE(CardInfoSearchCondCapPer, "CardInfoSearchCond")
    MaxResultsCapPer maxResults;
    EmployeeNoListCapPer EmployeeNoList;
    CardNoListCapPer CardNoList;
};

struct CardInfoDelCondCapPer : IInboundData
{
    MESSAGE(CardInfoDelCondCapPer, "CardInfoDelCond")
    EmployeeNoListCapPer EmployeeNoList;
    CardNoListCapPer CardNoList;
};

struct CardInfoCapPer : IInboundData
{
    MESSAGE(CardInfoCapPer, "CardInfo")
    SupportFunctionCapPer supportFunction;
    CardInfoSearchCondCapPer CardInfoSearchCond;
    CardInfoDelCondCapPer CardInfoDelCond;
    CardNoCapPer cardNo;
    EmployeeNoCapPer employeeNo;
    CardTypeCapPer cardType;
    LeaderCardCapPer leaderCard;
    std::string checkCardNo;
    std::string checkEmployeeNo;
    std::string addCard;
};

struct CardNoList : IInboundData
{
    MESSAGE(CardNoList, "CardNoList")
    int maxSize = 0;
    CardNo cardNo;
};

struct Card : IInboundData
{
    MESSAGE(Card, "Card")
    CardNo cardNo;
    ModifyParamType modifyParamType;
    std::string cardValid;
    std::string timeRangeBegin;
    std::string timeRangeEnd;
    CardValidUnit cardValidUnit;
    CardType cardType;
    std::string doorRight;
    std::string leaderCard;
    SwipeNum swipeNum;
    std::string maxBelongGroup;
    CardPassword cardPassword;
    std::string swipeTime;
    OnlyPasswdOpen onlyPasswdOpen;
    EmployeeNoCap employeeNo;
    NameRange name;
    DepartmentNo departmentNo;
    SchedulePlanNo schedulePlanNo;
    SchedulePlanType schedulePlanType;
    bool isSupportCardModify = false;
};

// ---- Faces and fingerprints

struct FaceParam : IInboundData
{
    MESSAGE(FaceParam, "FaceParam")
    Enable enable;
    CardNo cardNo;
    FaceLen faceLen;
    EnableCardReader enableCardReader;
    FaceID faceID;
    FaceDataType faceDataType;
};

struct CaptureFace : IInboundData
{
    MESSAGE(CaptureFace, "CaptureFace")
    IsSupportFaceTemplate1 isSupportFaceTemplate1;
    IsSupportFaceTemplate2 isSupportFaceTemplate2;
    IsSupportFacePic isSupportFacePic;
    FaceQuality faceQuality;
    CaptureProgress captureProgress;
};

struct CheckFacePictureAbility : IInboundData
{
    MESSAGE(CheckFacePictureAbility, "CheckFacePicture")
    PictureNum pictureNum;
    CheckStatus checkStatus;
};

struct FingerPrint : IInboundData
{
    MESSAGE(FingerPrint, "FingerPrint")
    Enable enable;
    CardNo cardNo;
    FingerPrintLen fingerPrintLen;
    protocol::EnableCardReader EnableCardReader;
    FingerType fingerType;
    FingerPrintID fingerPrintID;
    CallbackMode callbackMode;
    RecvStatus recvStatus;
    EmployeeNoCap employeeNo;
    LeaderFP leaderFP;
    std::string isSupportFingerCover;
};

struct CaptureFingerPrint : IInboundData
{
    MESSAGE(CaptureFingerPrint, "CaptureFingerPrint")
    PictureType pictureType;
    FingerNo fingerNo;
    IsSupportFingerData isSupportFingerData;
    IsSupportFingerPicture isSupportFingerPicture;
    FingerPrintQuality fingerPrintQuality;
};

struct FingerPrintStatus : IInboundData
{
    MESSAGE(FingerPrintStatus, "FingerPrintStatus")
    CardReaderNo cardReaderNo;
    StatusRange status;
};

struct DelFingerPrint : IInboundData
{
    MESSAGE(DelFingerPrint, "DelFingerPrint")
    DelFingerPrintMode delFingerPrintMode;
    protocol::FingerPrintStatus FingerPrintStatus;
    EmployeeNoCap employeeNo;
};

struct StatusList : IInboundData
{
    MESSAGE(StatusList, "StatusList")
    IdCap id;
    CardReaderRecvStatus cardReaderRecvStatus;
    ErrorMsg errorMsg;
};

struct FingerPrintCfgCap : IInboundData
{
    MESSAGE(FingerPrintCfgCap, "FingerPrintCfg")
    EmployeeNoCapa employeeNo;
    EnableCardReaderCap enableCardReader;
    FingerPrintIDCap fingerPrintID;
    FingerTypeCap fingerType;
    LeaderFPCap leaderFP;
    std::string checkEmployeeNo;
    protocol::StatusList StatusList;
    TotalStatus totalStatus;
    bool isSupportFingerCover = false;
    bool isSupportSetUp = false;
};

// ---- Blacklists

struct BlackListPictureCond : IInboundData
{
    MESSAGE(BlackListPictureCond, "BlackListPictureCond")
    PictureNum pictureNum;
};

struct BlackListPictureParam : IInboundData
{
    MESSAGE(BlackListPictureParam, "BlackListPictureParam")
    protocol::BlackListPictureCond BlackListPictureCond;
    CardNo cardNo;
    NameRange name;
    Sex sex;
    PictureValid pictureValid;
    PictureLen pictureLen;
};

struct IDBlackListStatus : IInboundData
{
    MESSAGE(IDBlackListStatus, "IDBlackListStatus")
    protocol::IDNum IDNum;
    Status status;
};

struct IDBlackListCond : IInboundData
{
    MESSAGE(IDBlackListCond, "IDBlackListCond")
    BlackListNum blackListNum;
};

struct IDBlackListParam : IInboundData
{
    MESSAGE(IDBlackListParam, "IDBlackListParam")
    protocol::IDBlackListCond IDBlackListCond;
    BlackListValid blackListValid;
    protocol::IDBlackListStatus IDBlackListStatus;
};

} // namespace protocol
