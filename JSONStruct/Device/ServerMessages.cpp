#include "JSONStruct/Device/ServerMessages.h"

#include "JSONStruct/FieldReader.h"
#include "JSONStruct/Fields.h"

#include <cjson/cJSON.h>

namespace protocol {

FIELDS(CloudP2PConfigs, authAddr, openAddr, appKey, appSecret, pushSecret, loginVersion, ZCLoginAuthAddr)
FIELDS(CloudP2PConfigsData, cloudP2PConfigs)
FIELDS(CloudP2PAccountInfo, accessToken, areaDomain, tokenFileName, tokenFileContent, userToken, sessionID,
       refreshSessionID)
FIELDS(CloudP2PAccountResult, name, accessToken, areaDomain, userToken, online, sessionID, refreshSessionID,
       serverDomain, B2CTokens)
FIELDS(CloudP2PAccountResultData, CloudP2PAccountResult)

FIELDS(CloudStorage, cloudManageHttpPort, cloudTransDataPort, cloudCmdPort, cloudHeartBeatPort,
       cloudStorageHttpPort, cloudUsername, cloudPassword, cloudPoolId, clouldProtocolVersion,
       clouldAccessKey, clouldSecretKey)
FIELDS(PictureServerInformation, pictureServerType, addressingFormatType, hostName, ipv4Address, ipv6Address,
       portNo, cloudStorage)

FIELDS(CloudStorageCap, cloudManageHttpPort, cloudTransDataPort, cloudCmdPort, cloudHeartBeatPort,
       cloudStorageHttpPort, cloudUsername, cloudPassword, cloudPoolId, clouldProtocolVersion,
       clouldAccessKey, clouldSecretKey)
FIELDS(PictureServerInformationCap, pictureServerType, addressingFormatType, hostName, ipv4Address,
       ipv6Address, portNo, cloudStorage)

FIELDS(HttpHostNotification, id, url, protocolType, parameterFormatType, addressingFormatType, ipAddress,
       portNo, userName, password, httpAuthenticationMethod)
FIELDS(CorvoEventHosts)

FIELDS(UrlLen, max)
FIELDS(HttpHostNotificationCap, hostNumber, urlLen, protocolType, parameterFormatType, addressingFormatType,
       hostName, ipAddress, portNo, userNameLen, passwordLen, httpAuthenticationMethod)

void CorvoEventHosts::FromJson(const cJSON* json)
{
    if (json)
        ReadBareArray(hosts, *json);
}

cJSON* CorvoEventHosts::ToJson() const
{
    cJSON* array = cJSON_CreateArray();
    for (const HttpHostNotification& host : hosts)
        cJSON_AddItemToArray(array, host.ToJson());
    return array;
}

} // namespace protocol
