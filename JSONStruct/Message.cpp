#include "JSONStruct/Message.h"

#include "JSONStruct/FieldReader.h"
#include "JSONStruct/FieldWriter.h"

#include <algorithm>
#include <cjson/cJSON.h>

namespace protocol {

void FoundKeys::insert(const char* key)
{
    if (!contains(key))
        m_keys.push_back(key);
}

bool FoundKeys::contains(std::string_view key) const
{
    return std::any_of(m_keys.begin(), m_keys.end(), [key](const char* found) { return key == found; });
}

bool SerializationIgnoreItemFeatures::IsIgnored(const char* key) const
{
    const bool writesAll = ignoreMode == 0 ? ignoreItems.empty() : ignoreMode != 1;
    if (writesAll || !key || !*key)
        return false;
    const bool listed = std::find(ignoreItems.begin(), ignoreItems.end(), key) != ignoreItems.end();
    return listed == (ignoreMode == 0);
}

void SerializationIgnoreItemFeatures::AddBoolToObject(cJSON* object, const char* key, bool value) const
{
    if (!IsIgnored(key))
        cJSON_AddItemToObject(object, key, cJSON_CreateBool(value));
}

void SerializationIgnoreItemFeatures::AddNumberToObject(cJSON* object, const char* key, double value) const
{
    if (!IsIgnored(key))
        cJSON_AddItemToObject(object, key, cJSON_CreateNumber(value));
}

void SerializationIgnoreItemFeatures::AddStringToObject(cJSON* object, const char* key,
                                                        const char* value) const
{
    if (!IsIgnored(key))
        cJSON_AddItemToObject(object, key, cJSON_CreateString(value));
}

void SerializationIgnoreItemFeatures::AddItemToObject(cJSON* object, const char* key, cJSON* item) const
{
    if (IsIgnored(key))
        cJSON_Delete(item);
    else
        cJSON_AddItemToObject(object, key, item);
}

namespace {

template <class Message>
void Read(Message& message, const cJSON* json)
{
    if (json) {
        FieldReader reader(*json, message.foundKeys);
        message.VisitFields(reader);
    }
}

template <class Message>
cJSON* Write(const Message& message)
{
    cJSON* object = cJSON_CreateObject();
    if (object) {
        FieldWriter writer(*object, message);
        // One list serves both directions; a writer leaves the fields as they are.
        const_cast<Message&>(message).VisitFields(writer);
    }
    return object;
}

} // namespace

void IInboundData::FromJson(const cJSON* json)
{
    Read(*this, json);
}

cJSON* IInboundData::ToJson() const
{
    return Write(*this);
}

bool IInboundData::Validate(std::string&) const
{
    return true;
}

void IReturnData::FromJson(const cJSON* json)
{
    Read(*this, json);
}

cJSON* IReturnData::ToJson() const
{
    return Write(*this);
}

void ILPCData::FromJson(const cJSON* json)
{
    Read(*this, json);
}

cJSON* ILPCData::ToJson() const
{
    return Write(*this);
}

} // namespace protocol
