// A fuzz target over the readers of all messages, for clang++ -fsanitize=fuzzer,address,undefined.
// MessageFuzzTest runs it with texts of its own, so every test run has some of it.

#include "JSONStruct/AccessControl/AcsAbility.h"
#include "JSONStruct/AccessControl/EventRecords.h"
#include "JSONStruct/AccessControl/PersonRecords.h"
#include "JSONStruct/Alarm/IntelAlarmInfo.h"
#include "JSONStruct/Component/ComponentMessages.h"
#include "JSONStruct/Device/AnalysisMessages.h"
#include "JSONStruct/Device/Capabilities.h"
#include "JSONStruct/Device/DeviceRecords.h"
#include "JSONStruct/Device/ResourceQueries.h"
#include "JSONStruct/Device/ServerMessages.h"
#include "JSONStruct/Device/StreamMessages.h"
#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"
#include "tests/JSONStruct/Filler.h"

#include <cjson/cJSON.h>
#include <cstdlib>
#include <memory>
#include <string>
#include <tuple>

// The documents that hold all others. A new document is one line here.
using Documents = std::tuple<
    protocol::IntelAlarmInfoStruct, protocol::GasExceptionInfo, protocol::WaterQualityDetectionInfo,
    protocol::VegetationDetectionInfo, protocol::BatchPassThroughReq, protocol::BatchPassThroughRspData,
    protocol::VelmoraAppListData, protocol::AppVersionListData, protocol::ShowDownloadProgressRequestData,
    protocol::OperateDownloadRequestData, protocol::LoadComponentsRequestData,
    protocol::LoadComponentsResponseData, protocol::ImportGroupRequestData, protocol::ImportGroupResponseData,
    protocol::GetResourceOverviewResponseData, protocol::GetDeviceInfoRequestData,
    protocol::GetDeviceInfoResponseData, protocol::RefreshResourceNameRequestData,
    protocol::RefreshResourceNameResponseData, protocol::SystemConfigPageSaveResponseData,
    protocol::AcsAbility, protocol::CommonAcsAbility, protocol::AccessControl, protocol::BasicCap,
    protocol::UserInfoCapPer, protocol::CardInfoCapPer, protocol::FingerPrintCfgCap,
    protocol::CardReaderCfgCap, protocol::CardReaderCfgPer, protocol::JpegCaptureAbility,
    protocol::AcsEventData, protocol::AcsEventSearch, protocol::AcsEventTotalNumData, protocol::AcsWorkStatus,
    protocol::ReturnRst, protocol::UserInfoSearch, protocol::UserInfoConsumeSearch, protocol::AcsCardCfg,
    protocol::CardInfoSearchCond, protocol::CommonCardInfoSearchCond, protocol::MultiCardCfg,
    protocol::FingerPrintSearch, protocol::CredDownloadStatus, protocol::FingerPrintProgress,
    protocol::DeviceResponseListData, protocol::DeviceStatusData, protocol::DeviceStatusResponse,
    protocol::CapabilitiesData, protocol::TaskInfoData, protocol::DeviceTivraModelData,
    protocol::CMSearchResult, protocol::CorvoEventHosts, protocol::PictureServerInformationCap>;

using Tree = std::unique_ptr<cJSON, decltype(&cJSON_Delete)>;

inline std::string Print(const cJSON* json)
{
    const std::unique_ptr<char, decltype(&cJSON_free)> text(cJSON_PrintUnformatted(json), &cJSON_free);
    return text ? text.get() : "";
}

template <class Message>
std::string Written(const Message& message)
{
    return Print(Tree(message.ToJson(), &cJSON_Delete).get());
}

// Whatever was read, what a message writes it reads back.
template <class Message>
bool SurvivesAs(const cJSON* json)
{
    Message message(json);
    message.FromJson(json);
    const std::string text = Written(message);
    const Message again(Tree(cJSON_Parse(text.c_str()), &cJSON_Delete).get());
    if constexpr (std::is_base_of_v<protocol::IInboundData, Message>) {
        std::string error;
        again.Validate(error);
    }
    return Written(again) == text;
}

inline bool Survives(const std::string& text)
{
    const Tree json(cJSON_Parse(text.c_str()), &cJSON_Delete);
    return [&]<class... Message>(std::tuple<Message...>*) {
        return (SurvivesAs<Message>(json.get()) && ...);
    }(static_cast<Documents*>(nullptr));
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    if (!Survives(std::string(reinterpret_cast<const char*>(data), size))) {
        std::abort();
    }
    return 0;
}
