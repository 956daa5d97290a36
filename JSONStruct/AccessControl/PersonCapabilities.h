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
    protocol::EmployeeNoCapPer employeeNo;
};

struct UserInfoSearchCondCapPer : IInboundData
{
    MESSAGE(UserInfoSearchCondCapPer, "UserInfoSearchCond")
    protocol::MaxResultsCapPer maxResults;
    protocol::EmployeeNoListCapPer EmployeeNoList;
};

struct UserInfoDelCondCapPer : IInboundData
{
    MESSAGE(UserInfoDelCondCapPer, "UserInfoDelCond")
    protocol::EmployeeNoListCapPer EmployeeNoList;
};

struct Valid : IInboundData
{
    MESSAGE(Valid, "Valid")
    std::string enable;
    protocol::BeginTime beginTime;
    protocol::EndTime endTime;
    std::string timeRangeBegin;
    std::string timeRangeEnd;
    protocol::TimeType timeType;
};

struct UserInfoCapPer : IInboundData
{
    MESSAGE(UserInfoCapPer, "UserInfo")
    protocol::SupportFunctionCapPer supportFunction;
    protocol::UserInfoSearchCondCapPer UserInfoSearchCond;
    protocol::UserInfoDelCondCapPer UserInfoDelCond;
    protocol::EmployeeNoCapPer employeeNo;
    protocol::NameCapPer name;
    protocol::UserTypeCapPer userType;
    std::string closeDelayEnabled;
    int maxBelongGroup = 0;
    protocol::BelongGroupCapPer belongGroup;
    protocol::Valid Valid;
    std::string enable;
    protocol::BeginTimeCapPer beginTime;
    protocol::EndTimeCapPer endTime;
    std::string timeRangeBegin;
    std::string timeRangeEnd;
    protocol::TimeTypeCapPer timeType;
    protocol::UserVerifyModeCapPer userVerifyMode;
    protocol::OnlyVerify onlyVerify;
    bool callNumbers = false;
};

struct RightPlan : IInboundData
{
    MESSAGE(RightPlan, "RightPlan")
    int maxSize = 0;
    protocol::DoorNoCap doorNo;
    int maxPlanTemplate = 0;
    protocol::PlanTemplateNo planTemplateNo;
};

struct RightPlanCapPer : IInboundData
{
    MESSAGE(RightPlanCapPer, "RightPlan")
    int maxSize = 0;
    protocol::DoorNoCapPer doorNo;
    int maxPlanTemplate = 0;
    protocol::PlanTemplateNoCapPer planTemplateNo;
};

struct EmployeeNoList : IInboundData
{
    MESSAGE(EmployeeNoList, "EmployeeNoList")
    int maxSize = 0;
    protocol::EmployeeNoCap employeeNo;
};

struct UserInfoDetail : IInboundData
{
    MESSAGE(UserInfoDetail, "UserInfoDetail")
    protocol::Mode mode;
    protocol::EmployeeNoList EmployeeNoList;
};

struct EmployeeNoInfoCap : IInboundData
{
    MESSAGE(EmployeeNoInfoCap, "EmployeeNoInfo")
    protocol::EmployeeNoCap employeeNo;
    protocol::CharacterType characterType;
    std::string isSupportCompress;
};

struct RealteUserInfo : IInboundData
{
    MESSAGE(RealteUserInfo, "RealteUserInfo")
    protocol::Enabled enabled;
    protocol::UserNameLen userNameLen;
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
    protocol::TimeSegmentCap TimeSegment;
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
    protocol::DateTimeAccuracy TimeAccuracy;
    protocol::TimeType timeType;
};

struct PersonGroup : IInboundData
{
    MESSAGE(PersonGroup, "Group")
    protocol::ValidCfg ValidCfg;
    protocol::GroupName groupName;
};

// ---- Cards

struct CardNoListCapPer : IInboundData
{
    MESSAGE(CardNoListCapPer, "CardNoList")
    int maxSize = 0;
    protocol::CardNoCapPer cardNo;
};

struct CardInfoSearchCondCapPer : IInboundData
{
    MESSAGE(CardInfoSearchCondCapPer, "CardInfoSearchCond")
    protocol::MaxResultsCapPer maxResults;
    protocol::EmployeeNoListCapPer EmployeeNoList;
    protocol::CardNoListCapPer CardNoList;
};

struct CardInfoDelCondCapPer : IInboundData
{
    MESSAGE(CardInfoDelCondCapPer, "CardInfoDelCond")
    protocol::EmployeeNoListCapPer EmployeeNoList;
    protocol::CardNoListCapPer CardNoList;
};

struct CardInfoCapPer : IInboundData
{
    MESSAGE(CardInfoCapPer, "CardInfo")
    protocol::SupportFunctionCapPer supportFunction;
    protocol::CardInfoSearchCondCapPer CardInfoSearchCond;
    protocol::CardInfoDelCondCapPer CardInfoDelCond;
    protocol::CardNoCapPer cardNo;
    protocol::EmployeeNoCapPer employeeNo;
    protocol::CardTypeCapPer cardType;
    protocol::LeaderCardCapPer leaderCard;
    std::string checkCardNo;
    std::string checkEmployeeNo;
    std::string addCard;
};

struct CardNoList : IInboundData
{
    MESSAGE(CardNoList, "CardNoList")
    int maxSize = 0;
    protocol::CardNo cardNo;
};

struct Card : IInboundData
{
    MESSAGE(Card, "Card")
    protocol::CardNo cardNo;
    protocol::ModifyParamType modifyParamType;
    std::string cardValid;
    std::string timeRangeBegin;
    std::string timeRangeEnd;
    protocol::CardValidUnit cardValidUnit;
    protocol::CardType cardType;
    std::string doorRight;
    std::string leaderCard;
    protocol::SwipeNum swipeNum;
    std::string maxBelongGroup;
    protocol::CardPassword cardPassword;
    std::string swipeTime;
    protocol::OnlyPasswdOpen onlyPasswdOpen;
    protocol::EmployeeNoCap employeeNo;
    protocol::NameRange name;
    protocol::DepartmentNo departmentNo;
    protocol::SchedulePlanNo schedulePlanNo;
    protocol::SchedulePlanType schedulePlanType;
    bool isSupportCardModify = false;
};

// ---- Faces and fingerprints

struct FaceParam : IInboundData
{
    MESSAGE(FaceParam, "FaceParam")
    protocol::Enable enable;
    protocol::CardNo cardNo;
    protocol::FaceLen faceLen;
    protocol::EnableCardReader enableCardReader;
    protocol::FaceID faceID;
    protocol::FaceDataType faceDataType;
};

struct CaptureFace : IInboundData
{
    MESSAGE(CaptureFace, "CaptureFace")
    protocol::IsSupportFaceTemplate1 isSupportFaceTemplate1;
    protocol::IsSupportFaceTemplate2 isSupportFaceTemplate2;
    protocol::IsSupportFacePic isSupportFacePic;
    protocol::FaceQuality faceQuality;
    protocol::CaptureProgress captureProgress;
};

struct CheckFacePictureAbility : IInboundData
{
    MESSAGE(CheckFacePictureAbility, "CheckFacePicture")
    protocol::PictureNum pictureNum;
    protocol::CheckStatus checkStatus;
};

struct FingerPrint : IInboundData
{
    MESSAGE(FingerPrint, "FingerPrint")
    protocol::Enable enable;
    protocol::CardNo cardNo;
    protocol::FingerPrintLen fingerPrintLen;
    protocol::EnableCardReader EnableCardReader;
    protocol::FingerType fingerType;
    protocol::FingerPrintID fingerPrintID;
    protocol::CallbackMode callbackMode;
    protocol::RecvStatus recvStatus;
    protocol::EmployeeNoCap employeeNo;
    protocol::LeaderFP leaderFP;
    std::string isSupportFingerCover;
};

struct CaptureFingerPrint : IInboundData
{
    MESSAGE(CaptureFingerPrint, "CaptureFingerPrint")
    protocol::PictureType pictureType;
    protocol::FingerNo fingerNo;
    protocol::IsSupportFingerData isSupportFingerData;
    protocol::IsSupportFingerPicture isSupportFingerPicture;
    protocol::FingerPrintQuality fingerPrintQuality;
};

struct FingerPrintStatus : IInboundData
{
    MESSAGE(FingerPrintStatus, "FingerPrintStatus")
    protocol::CardReaderNo cardReaderNo;
    protocol::StatusRange status;
};

struct DelFingerPrint : IInboundData
{
    MESSAGE(DelFingerPrint, "DelFingerPrint")
    protocol::DelFingerPrintMode delFingerPrintMode;
    protocol::FingerPrintStatus FingerPrintStatus;
    protocol::EmployeeNoCap employeeNo;
};

struct StatusList : IInboundData
{
    MESSAGE(StatusList, "StatusList")
    protocol::IdCap id;
    protocol::CardReaderRecvStatus cardReaderRecvStatus;
    protocol::ErrorMsg errorMsg;
};

struct FingerPrintCfgCap : IInboundData
{
    MESSAGE(FingerPrintCfgCap, "FingerPrintCfg")
    protocol::EmployeeNoCapa employeeNo;
    protocol::EnableCardReaderCap enableCardReader;
    protocol::FingerPrintIDCap fingerPrintID;
    protocol::FingerTypeCap fingerType;
    protocol::LeaderFPCap leaderFP;
    std::string checkEmployeeNo;
    protocol::StatusList StatusList;
    protocol::TotalStatus totalStatus;
    bool isSupportFingerCover = false;
    bool isSupportSetUp = false;
};

// ---- Blacklists

struct BlackListPictureCond : IInboundData
{
    MESSAGE(BlackListPictureCond, "BlackListPictureCond")
    protocol::PictureNum pictureNum;
};

struct BlackListPictureParam : IInboundData
{
    MESSAGE(BlackListPictureParam, "BlackListPictureParam")
    protocol::BlackListPictureCond BlackListPictureCond;
    protocol::CardNo cardNo;
    protocol::NameRange name;
    protocol::Sex sex;
    protocol::PictureValid pictureValid;
    protocol::PictureLen pictureLen;
};

struct IDBlackListStatus : IInboundData
{
    MESSAGE(IDBlackListStatus, "IDBlackListStatus")
    protocol::IDNum IDNum;
    protocol::Status status;
};

struct IDBlackListCond : IInboundData
{
    MESSAGE(IDBlackListCond, "IDBlackListCond")
    protocol::BlackListNum blackListNum;
};

struct IDBlackListParam : IInboundData
{
    MESSAGE(IDBlackListParam, "IDBlackListParam")
    protocol::IDBlackListCond IDBlackListCond;
    protocol::BlackListValid blackListValid;
    protocol::IDBlackListStatus IDBlackListStatus;
};

} // namespace protocol
