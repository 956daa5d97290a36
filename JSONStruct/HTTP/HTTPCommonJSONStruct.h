#pragma once
// What travels to a device through the host and back: pass-through requests of every protocol, the reply
// around a result code, door commands, and the records of the app store.

#include "JSONStruct/Message.h"

#include <Fundra/Error.h>
#include <memory>
#include <rapidjson/fwd.h>

namespace protocol {

// ---- Device HTTP API. The request line in requestUrl ends in a carriage return and a line feed.

struct KapletPassThroughReq : IInboundData
{
    MESSAGE(KapletPassThroughReq, "kapletPassThroughReq")
    std::string operateType;
    std::string requestUrl;
    std::string inBuffer;
    std::string inBufferEncoding = "raw";
    std::string outBufferEncoding = "raw";
    std::string picBuffer;
    std::string jsonBuffer;
    int recvTimeOut = 15000;
    int numOfMultiPart = 0;
    bool forceEncrypt = false;
    std::string FileName;
    std::string FilePath;
    std::string contentType;
};

struct KapletPassThroughRsp : IReturnData
{
    RECORD(KapletPassThroughRsp)
    std::string outBuffer;
    std::string statusBuffer;
};

struct KapletPassThroughRspData : IReturnData
{
    RECORD(KapletPassThroughRspData)
    KapletPassThroughRsp kapletPassThroughRsp;
};

// ---- Other device protocols

struct DagPassThroughReq : IInboundData
{
    MESSAGE(DagPassThroughReq, "dagPassThroughReq")
    int command = 0;
    std::string condBuffer;
    std::string inBuffer;
};

struct DagPassThroughRsp : IReturnData
{
    RECORD(DagPassThroughRsp)
    std::string outBuffer;
    std::string statusBuffer;
};

struct DagPassThroughRspData : IReturnData
{
    RECORD(DagPassThroughRspData)
    DagPassThroughRsp dagPassThroughRsp;
};

struct QuorlPassThroughReq : IInboundData
{
    MESSAGE(QuorlPassThroughReq, "quorlPassThroughReq")
    std::string requestUrl;
    std::string inBuffer;
    int recvTimeOut = 5000;
    std::string operType;
    std::string childID = "global";
    std::string localIndex = "0";
    std::string resType = "global";
    std::string domain;
    std::string identifier;
    // For the holder of the request only.
    std::string method = "dcmPassThrough";
    std::string extra;
};

struct QuorlPassThroughRsp : IReturnData
{
    RECORD(QuorlPassThroughRsp)
    std::string outBuffer;
};

struct QuorlPassThroughRspData : IReturnData
{
    RECORD(QuorlPassThroughRspData)
    QuorlPassThroughRsp quorlPassThroughRsp;
};

// ---- Device SDK

struct SdkPassThrough : IInboundData
{
    MESSAGE(SdkPassThrough, "sdkPassThrough")
    std::string func;
    int commandType = 0;
    int channelNo = 0;
    std::string inBufferBase64;
};

struct SdkPassThroughResponse : IReturnData
{
    RECORD(SdkPassThroughResponse)
    std::string outBufferBase64;
};

struct SdkPassThroughResponseData : IReturnData
{
    RECORD(SdkPassThroughResponseData)
    SdkPassThroughResponse sdkPassThroughResponse;
};

struct NetsdkPassThroughReq : IInboundData
{
    MESSAGE(NetsdkPassThroughReq, "netsdkPassThroughReq")
    std::string func;
    int command = 0;
    int resourceNo = 0;
    int count = 0;
    int outBufferLen = 0;
    std::string condBuffer;
    std::string condBufferEncoding = "raw";
    std::string inBuffer;
    std::string inBufferEncoding = "raw";
};

struct NetsdkPassThroughRsp : IReturnData
{
    RECORD(NetsdkPassThroughRsp)
    std::string outBuffer;
    std::string outBufferEncoding;
    std::string statusBuffer;
    std::string statusBufferEncoding;
};

struct NetsdkPassThroughRspData : IReturnData
{
    RECORD(NetsdkPassThroughRspData)
    NetsdkPassThroughRsp netsdkPassThroughRsp;
};

struct BatchSendData : IInboundData
{
    MESSAGE(BatchSendData, "batchSendData")
    std::string id;
    std::string inBuffer;
    std::string inBufferEncoding = "raw";
};

struct BatchPassThroughReq : IInboundData
{
    MESSAGE(BatchPassThroughReq, "batchPassThroughReq")
    std::string guid;
    std::string flagGuid;
    bool cancel = false;
    bool getPreviousData = false;
    int command = 0;
    bool hasNext = false;
    std::string condBuffer;
    std::string condBufferEncoding = "raw";
    int maxResultNum = 0;
    std::vector<BatchSendData> batchSendDataList;
};

struct BatchReturnData : IReturnData
{
    RECORD(BatchReturnData)
    std::string id;
    std::string code = "0-0";
    std::string outBuffer;
    std::string outBufferEncoding;
    std::string statusBuffer;
    std::string statusBufferEncoding;
};

struct BatchPassThroughRsp : IReturnData
{
    RECORD(BatchPassThroughRsp)
    std::string guid;
    bool isFinish = false;
    std::vector<BatchReturnData> batchReturnDataList;
};

struct BatchPassThroughRspData : IReturnData
{
    RECORD(BatchPassThroughRspData)
    BatchPassThroughRsp batchPassThroughRsp;
};

struct CredCfgCond : IInboundData
{
    MESSAGE(CredCfgCond, "CredCfgCond")
    int totalNum = 0;
    std::string enableCardReader;
};

// ---- Doors

struct ResourceControl : IInboundData
{
    MESSAGE(ResourceControl, "ResourceControl")
    int resourceNo = 0;
    std::string command; // OPEN, CLOSE, ALWAYSOPEN or ALWAYSCLOSE
    int recvTimeOut = 0;
};

struct DoorNo : IInboundData
{
    MESSAGE(DoorNo, "doorNo")
    int min = 0;
    int max = 0;
};

struct Cmd : IInboundData
{
    MESSAGE(Cmd, "cmd")
    std::string opt; // the accepted commands, separated by commas
};

struct RemoteControlDoor : IInboundData
{
    MESSAGE(RemoteControlDoor, "RemoteControlDoor")
    DoorNo doorNo;
    Cmd cmd;
};

// ---- App store

struct VelmoraApp : IReturnData
{
    RECORD(VelmoraApp)
    std::string appName;
    std::string commodityId;
};

// Both lists arrive as a bare array or as the object that they write.
struct VelmoraAppListData : IReturnData
{
    RECORD(VelmoraAppListData)
    void FromJson(const cJSON* json) override;
    std::vector<VelmoraApp> appList;
};

struct AppVersion : IReturnData
{
    RECORD(AppVersion)
    int commodityAppPackageId = 0;
    std::string appPackageUuid;
    int merchantId = 0;
    double commodityAppId = 0;
    std::string version;
    std::string abloLowestVersion;
    std::string ossFileUrl;
    std::string appId;
};

struct AppVersionListData : IReturnData
{
    RECORD(AppVersionListData)
    void FromJson(const cJSON* json) override;
    std::vector<AppVersion> AppVersionList;
};

struct CommodityAppIdData : IReturnData
{
    RECORD(CommodityAppIdData)
    double commodityAppId = 0;
    std::string enableFlag;
    std::string auditStatus;
    std::string packStatus;
};

struct AbloDevice : IReturnData
{
    RECORD(AbloDevice)
    std::string deviceModel;
    std::string deviceName;
    std::string deviceSerial;
};

struct CommodityIdData : IReturnData
{
    RECORD(CommodityIdData)
    std::string commodityId;
    std::vector<AbloDevice> deviceList;
};

// ---- The reply around a result: {"code": "0-0", "msg": "", "data": {}}

// "12-345" and the pair (12, 345). A text that is no pair is logged and gives (0, 0).
Fundra::Error::ErrorCode Str2ErrorCode(const std::string& text);
std::string ErrorCode2Str(const Fundra::Error::ErrorCode& code);

// Read and written through cJSON.
class ReturnData
{
public:
    explicit ReturnData(std::shared_ptr<IJSONStruct> payload) : data(std::move(payload)) {}

    // False when the text is no JSON or its code cannot be read. What is absent keeps its value.
    bool Parse(const std::string& text);
    std::string ToString() const;

    Fundra::Error::ErrorCode code;
    std::string msg;
    std::shared_ptr<IJSONStruct> data; // may be null
};

// A payload that is read and written through RapidJSON.
struct IRJStruct
{
    virtual void FromValue(const rapidjson::Value& value) = 0;
    virtual rapidjson::Value ToValue(rapidjson::MemoryPoolAllocator<rapidjson::CrtAllocator>& allocator) = 0;

protected:
    ~IRJStruct() = default;
};

// The same reply through RapidJSON, which minds the case of keys.
class RJReturnData
{
public:
    explicit RJReturnData(std::shared_ptr<IRJStruct> payload) : data(std::move(payload)) {}

    bool parse(const std::string& text);
    std::string toString() const;

    Fundra::Error::ErrorCode code;
    std::string msg;
    std::shared_ptr<IRJStruct> data; // may be null
};

} // namespace protocol

// The pieces between separators; empty ones are dropped.
void SplitString(std::vector<std::string>& out, const std::string& text, char separator);
// The number that the text begins with, else 0.
int StringToInt(const std::string& text);
std::string IntToString(const int& value);
