#pragma once
// The persons of an access-control device with their cards, faces and fingerprints: the records, the
// searches for them, and how they are captured and downloaded.

#include "JSONStruct/AccessControl/Leaves.h"

namespace protocol {

// ---- Persons

struct Right : IInboundData
{
    MESSAGE(Right, "Right")
    int doorNo = 0;
    std::string planTemplateNo;
};

struct ValidRange : IInboundData
{
    MESSAGE(ValidRange, "Valid")
    bool enable = false;
    std::string beginTime;
    std::string endTime;
    std::string timeType;
};

struct UserInfoCfg : IInboundData
{
    MESSAGE(UserInfoCfg, "UserInfo")
    void FromJson(const cJSON* json) override;
    std::string employeeNo;
    std::string name;
    std::string userType;
    bool closeDelayEnabled = false;
    ValidRange Valid;
    std::string belongGroup;
    std::string password;
    std::string doorRight;
    std::vector<Right> RightPlan;
    int maxOpenDoorTime = 0;
    int openDoorTime = 0;
    int roomNumber = 0;
    int floorNumber = 0;
    bool doubleLockRight = false;
    bool localUIRight = false;
    std::string userVerifyMode;
    bool checkUser = false;
    std::vector<int> floorNumbers;
    std::vector<std::string> callNumbers;
    // Whether a document held the list, even an empty one.
    bool hasFloorNumbers = false;
    bool hasCallNumbers = false;
    std::string gender;
};

struct UserInfoSearch : IInboundData
{
    MESSAGE(UserInfoSearch, "UserInfoSearch")
    std::string searchID;
    std::string responseStatusStrg;
    int numOfMatches = 0;
    int totalMatches = 0;
    std::vector<UserInfoCfg> UserInfo;
};

struct EmployeeNo : IInboundData
{
    MESSAGE(EmployeeNo, "EmployeeNo")
    std::string employeeNo;
};

struct UserInfoSearchCond : IInboundData
{
    MESSAGE(UserInfoSearchCond, "UserInfoSearchCond")
    std::string searchID;
    int searchResultPosition = 0;
    int maxResults = 0;
    std::vector<EmployeeNo> EmployeeNoList;
};

// ---- Cards

struct AcsCardCfg : IInboundData
{
    MESSAGE(AcsCardCfg, "AcsCardCfg")
    std::string cardNo;
    bool cardValid = false;
    int cardType = 0;
    bool leaderCard = false;
    int userType = 0;
    ValidRange Valid;
    std::string belongGroup;
    std::string password;
    std::string doorRight;
    std::vector<Right> RightPlan;
    int maxOpenDoorTime = 0;
    int openDoorTime = 0;
    int roomNumber = 0;
    int floorNumber = 0;
    std::string name;
    int employeeNo = 0;
    int departmentNo = 0;
    int schedulePlanNo = 0;
    int schedulePlanType = 0;
    bool checkUser = false;
    std::string simNum;
};

struct EmployeeNoInfo : IInboundData
{
    MESSAGE(EmployeeNoInfo, "EmployeeNo")
    std::string employeeNo;
};

struct CardNoInfo : IInboundData
{
    MESSAGE(CardNoInfo, "CardNo")
    std::string cardNo;
};

struct CardInfoSearchCond : IInboundData
{
    MESSAGE(CardInfoSearchCond, "CardInfoSearchCond")
    std::string searchID;
    int searchResultPosition = 0;
    int maxResults = 0;
    std::vector<EmployeeNoInfo> EmployeeNoList;
    std::vector<CardNoInfo> CardNoList;
};

// By ranges of card numbers.
struct CommonCardInfoSearchCond : IInboundData
{
    MESSAGE(CommonCardInfoSearchCond, "CommonCardInfoSearchCond")
    std::vector<EmployeeNo> EmployeeNoList;
    std::vector<CardNo> CardNoList;
};

struct CardInfoCfg : IInboundData
{
    MESSAGE(CardInfoCfg, "Card")
    std::string employeeNo;
    std::string cardNo;
    std::string cardType;
    std::string leaderCard;
};

struct CardInfoSearch : IInboundData
{
    MESSAGE(CardInfoSearch, "CardInfoSearch")
    std::string searchID;
    std::string responseStatusStrg;
    int numOfMatches = 0;
    int totalMatches = 0;
    std::vector<CardInfoCfg> CardInfo;
};

// ---- Persons of a consumption device

struct ConsumeCardInfo : IInboundData
{
    MESSAGE(ConsumeCardInfo, "CardInfo")
    std::string cardNo;
    std::string cardType;
};

struct ConsumeFaceInfo : IInboundData
{
    MESSAGE(ConsumeFaceInfo, "FaceInfo")
    int FDID = 0;
    int faceID = 0;
    std::string modelData;
    std::string faceName;
    std::string facePicURL;
    std::string faceData;
    int facePicSize = 0;
};

struct CardInfoList : IInboundData
{
    MESSAGE(CardInfoList, "CardInfoList")
    std::vector<ConsumeCardInfo> CardInfo;
};

struct FaceInfoList : IInboundData
{
    MESSAGE(FaceInfoList, "FaceInfoList")
    std::vector<ConsumeFaceInfo> FaceInfo;
};

struct UserInfoConsumeCfg : IInboundData
{
    MESSAGE(UserInfoConsumeCfg, "UserInfoConsumeCfg")
    std::string employeeNo;
    std::string name;
    std::string userType;
    ValidRange Valid;
    std::string password;
    std::string doorRight;
    std::vector<Right> RightPlan;
    bool localUIRight = false;
    std::string userVerifyMode;
    protocol::CardInfoList CardInfoList;
    protocol::FaceInfoList FaceInfoList;
};

struct UserInfoConsumeSearch : IInboundData
{
    MESSAGE(UserInfoConsumeSearch, "UserInfoConsumeSearch")
    std::string searchID;
    std::string responseStatusStrg;
    int numOfMatches = 0;
    int totalMatches = 0;
    std::vector<UserInfoConsumeCfg> UserInfo;
};

// ---- Groups that open a door together

struct ValidPeriodCfg : IInboundData
{
    MESSAGE(ValidPeriodCfg, "ValidPeriodCfg")
    bool enable = false;
    std::string beginTime;
    std::string endTime;
};

struct GroupCombination : IInboundData
{
    MESSAGE(GroupCombination, "GroupCombination")
    bool enable = false;
    int memberNum = 0;
    int sequenceNo = 0;
    int groupNo = 0;
};

struct AuthGroupCfg : IInboundData
{
    MESSAGE(AuthGroupCfg, "GroupCfg")
    int id = 0;
    bool enable = false;
    bool enableOfflineVerifyMode = false;
    int templateNo = 0;
    std::vector<GroupCombination> GroupCombinationList;
};

struct MultiCardCfg : IInboundData
{
    MESSAGE(MultiCardCfg, "MultiCardCfg")
    bool enable = false;
    int swipeIntervalTimeout = 0;
    std::vector<AuthGroupCfg> GroupCfgList;
};

struct MultiAuthGroupCfg : IInboundData
{
    MESSAGE(MultiAuthGroupCfg, "GroupCfg")
    bool enable = false;
    protocol::ValidPeriodCfg ValidPeriodCfg;
    std::string groupName;
};

// ---- Fingerprints and faces

struct FingerCfg : IInboundData
{
    MESSAGE(FingerCfg, "FingerCfg")
    std::string cardNo;
    int fingerPrintId = 0;
    int fingerType = 0;
    std::string fingerData;
    std::string employeeNo;
    std::string leaderFP;
    std::string enableCardReader;
    bool readerRecognition = false;
};

struct FingerPrintConfig : IInboundData
{
    MESSAGE(FingerPrintConfig, "FingerPrintCfg")
    protocol::FingerCfg FingerCfg;
};

struct FingerPrintSearch : IInboundData
{
    MESSAGE(FingerPrintSearch, "FingerPrintInfo")
    std::string searchID;
    std::string responseStatusStrg;
    int numOfMatches = 0;
    int totalMatches = 0;
    std::vector<FingerCfg> FingerPrintList;
};

struct FaceParamDVR : IInboundData
{
    MESSAGE(FaceParamDVR, "FaceParamDVR")
    std::string cardNo;
    int faceId = 0;
    int faceDataType = 0;
    std::string faceData;
};

struct FaceParamConfig : IInboundData
{
    MESSAGE(FaceParamConfig, "FaceParamConfig")
    protocol::FaceParamDVR FaceParamDVR;
};

struct FDLib : IInboundData
{
    MESSAGE(FDLib, "FDLib")
    std::string FDID;
    std::string faceLibType;
    std::string name;
    std::string customInfo;
};

struct FPID : IInboundData
{
    MESSAGE(FPID, "FPID")
    std::string value;
};

struct SearchFaceByPer : IInboundData
{
    MESSAGE(SearchFaceByPer, "SearchFaceByPer")
    std::string ToJsonString() const;
    int searchResultPosition = 0;
    int maxResults = 0;
    std::string faceLibType;
    std::string FDID;
    std::string FPID;
    bool EnabledGDPR = false;
};

// ---- Capture, check and download of credentials

struct RemoteCaptureFaceDataCond : IInboundData
{
    MESSAGE(RemoteCaptureFaceDataCond, "CaptureFaceDataCond")
    bool captureInfrared = false;
    std::string dataType;
    int readerID = 0;
};

struct RemoteCaptureFingerDataCond : IInboundData
{
    MESSAGE(RemoteCaptureFingerDataCond, "CaptureFingerDataCond")
    int fingerNo = 0;
    int readerID = 0;
};

struct CheckPictureCfg : IInboundData
{
    MESSAGE(CheckPictureCfg, "checkPictureCfg")
    int pictureNo = 0;
    std::string pictureBuffer;
};

struct CheckFaceCfg : IInboundData
{
    MESSAGE(CheckFaceCfg, "CheckFaceCfg")
    std::vector<CheckPictureCfg> checkPictureCfgList;
};

struct CheckPictureStatus : IInboundData
{
    MESSAGE(CheckPictureStatus, "CheckPictureStatus")
    int pictureNo = 0;
    std::string checkStatus;
};

struct ClearCredInfo : IInboundData
{
    MESSAGE(ClearCredInfo, "ClearCredInfo")
    std::string cardReaderNo;
};

struct CardReaderStatus : IInboundData
{
    MESSAGE(CardReaderStatus, "cardReaderStatus")
    int cardReaderNo = 0;
    std::string cardReaderStatus;
    std::string credentialsNo;
    int credentialsType = 0;
};

struct CredDownloadStatus : IInboundData
{
    MESSAGE(CredDownloadStatus, "CredDownloadStatus")
    std::vector<CardReaderStatus> cardReaderStatusList;
    std::string recvStatus = "0-0";
};

struct FingerStatus : IInboundData
{
    MESSAGE(FingerStatus, "Status")
    int id = 0;
    int cardReaderRecvStatus = 0;
    std::string errorMsg;
};

struct FingerPrintProgress : IInboundData
{
    MESSAGE(FingerPrintProgress, "FingerPrintStatus")
    std::vector<FingerStatus> StatusList;
    int totalStatus = 0;
};

struct FingerPrintDeleteProcess : IInboundData
{
    MESSAGE(FingerPrintDeleteProcess, "FingerPrintDeleteProcess")
    std::string status;
};

} // namespace protocol
