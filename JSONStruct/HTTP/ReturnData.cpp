// The reply around a result, and the small text functions that go with it.

#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"

#include <Fundra/Log.h>
#include <Fundra/StringUtil.h>
#include <cjson/cJSON.h>
#include <optional>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <sstream>

using Fundra::Error::ErrorCode;
using Fundra::StringUtil::FormatString;

namespace protocol {

namespace {

void LogError(const std::string& message, const log4cxx::spi::LocationInfo& place)
{
    Fundra::details::CLog::Instance().Error("", message, place);
}

struct CodeParts
{
    std::string first;
    std::string second;
};

// The hyphen between two parts, either of which may begin with a minus sign.
std::optional<CodeParts> SplitCode(const std::string& text)
{
    const std::size_t hyphen = text.find('-', 1);
    if (hyphen == std::string::npos)
        return {};
    CodeParts parts{text.substr(0, hyphen), text.substr(hyphen + 1)};
    const bool complete = parts.first != "-" && !parts.second.empty() && parts.second != "-";
    if (!complete || parts.second.find('-', 1) != std::string::npos)
        return {};
    return parts;
}

bool BeginsWithNumber(const std::string& text)
{
    int value = 0;
    return static_cast<bool>(std::istringstream(text) >> value);
}

// False when the text is no code; the code is then (0, 0).
bool ReadCode(const std::string& text, ErrorCode& code)
{
    code = Str2ErrorCode(text);
    const std::optional<CodeParts> parts = SplitCode(text);
    return parts && BeginsWithNumber(parts->first) && BeginsWithNumber(parts->second);
}

std::string TextOf(const cJSON* item)
{
    const char* text = cJSON_GetStringValue(item);
    return text ? text : "";
}

std::string TextOf(const rapidjson::Value& value)
{
    return value.IsString() ? std::string(value.GetString(), value.GetStringLength()) : std::string();
}

} // namespace

ErrorCode Str2ErrorCode(const std::string& text)
{
    const std::optional<CodeParts> parts = SplitCode(text);
    if (!parts) {
        LogError(FormatString("Invalid return code. code: [%s].", text.c_str()), LOG4CXX_LOCATION);
        return {};
    }
    return {StringToInt(parts->first), StringToInt(parts->second)};
}

std::string ErrorCode2Str(const ErrorCode& code)
{
    return IntToString(code.first) + "-" + IntToString(code.second);
}

bool ReturnData::Parse(const std::string& text)
{
    if (text.empty())
        return false;
    const char* end = nullptr;
    const std::unique_ptr<cJSON, decltype(&cJSON_Delete)> reply(
        cJSON_ParseWithOpts(text.c_str(), &end, false), &cJSON_Delete);
    if (!reply) {
        LogError(
            FormatString("Failed to cJSON_Parse( [%s] ). Error info: [%s].", text.c_str(), end ? end : ""),
            LOG4CXX_LOCATION);
        return false;
    }
    const cJSON* codeItem = cJSON_GetObjectItem(reply.get(), "code");
    const bool isCodeReadable = !codeItem || ReadCode(TextOf(codeItem), code);
    if (const cJSON* item = cJSON_GetObjectItem(reply.get(), "msg"))
        msg = TextOf(item);
    const cJSON* dataItem = cJSON_GetObjectItem(reply.get(), "data");
    if (dataItem && data)
        data->FromJson(dataItem);
    return isCodeReadable;
}

std::string ReturnData::ToString() const
{
    const std::unique_ptr<cJSON, decltype(&cJSON_Delete)> reply(cJSON_CreateObject(), &cJSON_Delete);
    cJSON_AddStringToObject(reply.get(), "code", ErrorCode2Str(code).c_str());
    cJSON_AddStringToObject(reply.get(), "msg", msg.c_str());
    if (data)
        cJSON_AddItemToObject(reply.get(), "data", data->ToJson());
    const std::unique_ptr<char, decltype(&cJSON_free)> text(cJSON_Print(reply.get()), &cJSON_free);
    return text ? text.get() : "";
}

bool RJReturnData::parse(const std::string& text)
{
    if (text.empty())
        return false;
    rapidjson::Document reply;
    // The other way of parsing exhausts the stack on deeply nested text.
    reply.Parse<rapidjson::kParseIterativeFlag>(text.c_str(), text.size());
    if (reply.HasParseError()) {
        LogError(FormatString("Parsing JSON fails.[ParseErrorCode=%d,ErrorOffset=%d,json=%s]",
                              int(reply.GetParseError()), int(reply.GetErrorOffset()), text.c_str()),
                 LOG4CXX_LOCATION);
        return false;
    }
    if (!reply.IsObject())
        return true;
    const auto codeMember = reply.FindMember("code");
    const bool isCodeReadable = codeMember == reply.MemberEnd() || ReadCode(TextOf(codeMember->value), code);
    if (const auto member = reply.FindMember("msg"); member != reply.MemberEnd())
        msg = TextOf(member->value);
    const auto dataMember = reply.FindMember("data");
    if (dataMember != reply.MemberEnd() && dataMember->value.IsObject() && data)
        data->FromValue(dataMember->value);
    return isCodeReadable;
}

std::string RJReturnData::toString() const
{
    rapidjson::Document reply(rapidjson::kObjectType);
    auto& allocator = reply.GetAllocator();
    reply.AddMember("code", rapidjson::Value(ErrorCode2Str(code).c_str(), allocator), allocator);
    reply.AddMember("msg", rapidjson::Value(msg.c_str(), allocator), allocator);
    if (data)
        reply.AddMember("data", data->ToValue(allocator), allocator);
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    reply.Accept(writer);
    return buffer.GetString();
}

} // namespace protocol

void SplitString(std::vector<std::string>& out, const std::string& text, char separator)
{
    out.clear();
    std::istringstream stream(text);
    for (std::string piece; std::getline(stream, piece, separator);)
        if (!piece.empty())
            out.push_back(piece);
}

int StringToInt(const std::string& text)
{
    int value = 0;
    std::istringstream(text) >> value;
    return value;
}

std::string IntToString(const int& value)
{
    return std::to_string(value);
}
