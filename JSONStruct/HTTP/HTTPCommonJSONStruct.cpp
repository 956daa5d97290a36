#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"

#include "JSONStruct/FieldReader.h"

#include <cjson/cJSON.h>

namespace protocol {

FIELDS(KapletPassThroughReq, requestUrl, FileName, FilePath, inBuffer, picBuffer, jsonBuffer,
       inBufferEncoding, outBufferEncoding, recvTimeOut, numOfMultiPart, forceEncrypt, operateType,
       contentType)
FIELDS(KapletPassThroughRsp, outBuffer, statusBuffer)
FIELDS(KapletPassThroughRspData, kapletPassThroughRsp)

FIELDS(DagPassThroughReq, command, condBuffer, inBuffer)
FIELDS(DagPassThroughRsp, outBuffer, statusBuffer)
FIELDS(DagPassThroughRspData, dagPassThroughRsp)

FIELDS(QuorlPassThroughReq, requestUrl, inBuffer, recvTimeOut, operType, childID, localIndex, resType, domain,
       identifier)
FIELDS(QuorlPassThroughRsp, outBuffer)
FIELDS(QuorlPassThroughRspData, quorlPassThroughRsp)

FIELDS(SdkPassThrough, func, commandType, channelNo, inBufferBase64)
FIELDS(SdkPassThroughResponse, outBufferBase64)
FIELDS(SdkPassThroughResponseData, sdkPassThroughResponse)

FIELDS(NetsdkPassThroughReq, func, command, resourceNo, count, outBufferLen, condBuffer, condBufferEncoding,
       inBuffer, inBufferEncoding)
FIELDS(NetsdkPassThroughRsp, outBuffer, outBufferEncoding, statusBuffer, statusBufferEncoding)
FIELDS(NetsdkPassThroughRspData, netsdkPassThroughRsp)

FIELDS(BatchSendData, id, inBuffer, inBufferEncoding)
FIELDS(BatchPassThroughReq, guid, flagGuid, cancel, getPreviousData, command, hasNext, condBuffer,
       condBufferEncoding, maxResultNum, batchSendDataList)
FIELDS(BatchReturnData, id, code, outBuffer, outBufferEncoding, statusBuffer, statusBufferEncoding)
FIELDS(BatchPassThroughRsp, guid, isFinish, batchReturnDataList)
FIELDS(BatchPassThroughRspData, batchPassThroughRsp)
FIELDS(CredCfgCond, totalNum, enableCardReader)

FIELDS(ResourceControl, resourceNo, command, recvTimeOut)
FIELDS(DoorNo, min, max)
FIELDS(Cmd, opt)
FIELDS(RemoteControlDoor, doorNo, cmd)

FIELDS(VelmoraApp, appName, (commodityId, fromNumber))
FIELDS(VelmoraAppListData, appList)
FIELDS(AppVersion, commodityAppPackageId, appPackageUuid, merchantId, commodityAppId, version,
       abloLowestVersion, ossFileUrl, appId)
FIELDS(AppVersionListData, AppVersionList)
FIELDS(CommodityAppIdData, commodityAppId, enableFlag, (auditStatus, readOnly), (packStatus, readOnly))
FIELDS(AbloDevice, deviceModel, deviceName, deviceSerial)
FIELDS(CommodityIdData, commodityId, deviceList)

void VelmoraAppListData::FromJson(const cJSON* json)
{
    if (json && !cJSON_HasObjectItem(json, "appList"))
        ReadBareArray(appList, *json);
    else
        IReturnData::FromJson(json);
}

void AppVersionListData::FromJson(const cJSON* json)
{
    if (json && !cJSON_HasObjectItem(json, "AppVersionList"))
        ReadBareArray(AppVersionList, *json);
    else
        IReturnData::FromJson(json);
}

} // namespace protocol
