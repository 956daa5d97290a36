// A fuzz target over the readers of all messages and of both kinds of reply. MessageFuzzTest runs it with
// texts of its own, so every test run has some of it. For a guided run, install clang and, after
// ./dev test, give these two commands, the first as one line:
//
//   clang++ -std=c++20 -O1 -g -fsanitize=fuzzer,address,undefined -fno-sanitize-recover=undefined
//       -fno-sanitize=pointer-overflow -o build/fuzz -I. -Ifoundation
//       -Ibuild/fast/tests/JSONStruct tests/JSONStruct/fuzz/MessageFuzz.cpp JSONStruct/*.cpp
//       JSONStruct/*/*.cpp "$PWD/build/fast/bin/libfoundation.so" -lcjson -llog4cxx
//   LD_LIBRARY_PATH=build/fast/bin build/fuzz -max_total_time=600
//
// The one check is off because RapidJSON adds to a null pointer whenever a stack of its own is still empty.

#include "JSONStruct/AccessControl/AcsAbility.h"
#include "JSONStruct/AccessControl/EventRecords.h"
#include "JSONStruct/AccessControl/PersonRecords.h"
#include "JSONStruct/Alarm/IntelAlarmInfo.h"
#include "JSONStruct/Component/ComponentMessages.h"
#include "JSONStruct/Device/AlarmPanelMessages.h"
#include "JSONStruct/Device/AnalysisMessages.h"
#include "JSONStruct/Device/Capabilities.h"
#include "JSONStruct/Device/DeviceAddReq.h"
#include "JSONStruct/Device/DeviceMessages.h"
#include "JSONStruct/Device/IntercomMessages.h"
#include "JSONStruct/Device/ResourceMessages.h"
#include "JSONStruct/Device/ResourceQueries.h"
#include "JSONStruct/Device/ServerMessages.h"
#include "JSONStruct/Device/StreamMessages.h"
#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"

#include <cjson/cJSON.h>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <rapidjson/document.h>
#include <string>
#include <type_traits>
#include <vector>

using MessagePointer = std::shared_ptr<protocol::IJSONStruct>;
using Maker = MessagePointer (*)(const cJSON* json);
using Tree = std::unique_ptr<cJSON, decltype(&cJSON_Delete)>;

// Only these bases can be deleted through.
inline MessagePointer Own(protocol::IInboundData* message)
{
    return std::shared_ptr<protocol::IInboundData>(message);
}

inline MessagePointer Own(protocol::IReturnData* message)
{
    return std::shared_ptr<protocol::IReturnData>(message);
}

inline MessagePointer Own(protocol::ILPCData* message)
{
    return std::shared_ptr<protocol::ILPCData>(message);
}

template <class Message>
void AddMaker(std::vector<Maker>& makers)
{
    if constexpr (!std::is_abstract_v<Message>)
        makers.push_back([](const cJSON* json) { return Own(new Message(json)); });
}

// One for each message there is: the build collects the names from the headers.
inline const std::vector<Maker> makers = [] {
    std::vector<Maker> all;
#define MESSAGE_TYPE(Type) AddMaker<protocol::Type>(all);
#include "MessageTypes.inc"
    return all;
}();

inline Tree Parsed(const std::string& text)
{
    return {cJSON_Parse(text.c_str()), &cJSON_Delete};
}

inline std::string Written(const protocol::IJSONStruct& message)
{
    const Tree json(message.ToJson(), &cJSON_Delete);
    const std::unique_ptr<char, decltype(&cJSON_free)> text(cJSON_PrintUnformatted(json.get()), &cJSON_free);
    return text ? text.get() : "";
}

// Whatever was read, what a message writes it reads back.
inline bool Survives(Maker make, const std::string& text)
{
    const Tree json = Parsed(text);
    const MessagePointer message = make(json.get());
    message->FromJson(json.get());
    if (const auto* request = dynamic_cast<const protocol::IInboundData*>(message.get())) {
        std::string error;
        request->Validate(error);
    }
    const std::string written = Written(*message);
    return Written(*make(Parsed(written).get())) == written;
}

struct CountedMembers final : protocol::IRJStruct
{
    void FromValue(const rapidjson::Value& value) override { count = value.MemberCount(); }
    rapidjson::Value ToValue(rapidjson::MemoryPoolAllocator<>&) override { return rapidjson::Value(count); }

    unsigned count = 0;
};

// Whatever was read, a reply reads back the code that it writes.
inline bool SurvivesAsReply(Maker make, const std::string& text)
{
    protocol::ReturnData reply(make(nullptr)), again(make(nullptr));
    reply.Parse(text);
    protocol::RJReturnData rjReply(std::make_shared<CountedMembers>()), rjAgain(nullptr);
    rjReply.parse(text);
    return again.Parse(reply.ToString()) && again.code == reply.code && rjAgain.parse(rjReply.toString()) &&
           rjAgain.code == rjReply.code;
}

// The first two bytes choose the message.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    if (size < 2)
        return 0;
    const std::size_t choice = (data[0] * 256u + data[1]) % makers.size();
    const std::string text(reinterpret_cast<const char*>(data) + 2, size - 2);
    if (!Survives(makers[choice], text) || !SurvivesAsReply(makers[choice], text)) {
        std::fprintf(stderr, "Message %zu does not survive %s\n", choice, text.c_str());
        std::abort();
    }
    return 0;
}
