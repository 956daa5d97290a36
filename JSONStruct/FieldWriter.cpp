#include "JSONStruct/FieldWriter.h"

#include <cjson/cJSON.h>

namespace protocol {

namespace {

const char* WrittenKey(const char* name, const FieldRule& rule)
{
    return rule.writtenKey ? rule.writtenKey : rule.key ? rule.key : name;
}

bool IsLeftOut(const FieldRule& rule, bool isEmpty)
{
    return rule.Has(readOnly) || (isEmpty && rule.Has(omitEmpty));
}

cJSON* TextItem(const std::string& text)
{
    return cJSON_CreateString(text.c_str());
}

} // namespace

void FieldWriter::WriteNumber(const char* key, double value, const FieldRule& rule)
{
    if (!IsLeftOut(rule, value == 0))
        m_ignore.AddNumberToObject(&m_object, WrittenKey(key, rule), value);
}

void FieldWriter::operator()(const char* key, std::int32_t& value, const FieldRule& rule)
{
    WriteNumber(key, value, rule);
}

void FieldWriter::operator()(const char* key, std::uint32_t& value, const FieldRule& rule)
{
    WriteNumber(key, value, rule);
}

void FieldWriter::operator()(const char* key, std::int64_t& value, const FieldRule& rule)
{
    WriteNumber(key, static_cast<double>(value), rule);
}

void FieldWriter::operator()(const char* key, float& value, const FieldRule& rule)
{
    WriteNumber(key, value, rule);
}

void FieldWriter::operator()(const char* key, double& value, const FieldRule& rule)
{
    WriteNumber(key, value, rule);
}

void FieldWriter::operator()(const char* key, bool& value, const FieldRule& rule)
{
    if (IsLeftOut(rule, !value))
        return;
    if (value && rule.Has(asTrue))
        m_ignore.AddStringToObject(&m_object, WrittenKey(key, rule), "true");
    else
        m_ignore.AddBoolToObject(&m_object, WrittenKey(key, rule), value);
}

void FieldWriter::operator()(const char* key, std::string& value, const FieldRule& rule)
{
    if (!IsLeftOut(rule, value.empty()))
        m_ignore.AddStringToObject(&m_object, WrittenKey(key, rule), value.c_str());
}

void FieldWriter::operator()(const char* key, IJSONStruct& value, const FieldRule& rule)
{
    const char* written = WrittenKey(key, rule);
    if (!IsLeftOut(rule, false) && !m_ignore.IsIgnored(written))
        m_ignore.AddItemToObject(&m_object, written, value.ToJson());
}

template <class List, class Item>
void FieldWriter::WriteList(const char* key, const List& list, const FieldRule& rule, Item item)
{
    const char* written = WrittenKey(key, rule);
    if (IsLeftOut(rule, list.empty()) || m_ignore.IsIgnored(written))
        return;
    cJSON* array = cJSON_CreateArray();
    for (const auto& element : list)
        cJSON_AddItemToArray(array, item(element));
    m_ignore.AddItemToObject(&m_object, written, array);
}

void FieldWriter::operator()(const char* key, std::vector<std::int32_t>& list, const FieldRule& rule)
{
    WriteList(key, list, rule, cJSON_CreateNumber);
}

void FieldWriter::operator()(const char* key, std::vector<bool>& list, const FieldRule& rule)
{
    WriteList(key, list, rule, cJSON_CreateBool);
}

void FieldWriter::operator()(const char* key, std::vector<std::string>& list, const FieldRule& rule)
{
    WriteList(key, list, rule, TextItem);
}

void FieldWriter::operator()(const char* key, std::list<std::string>& list, const FieldRule& rule)
{
    WriteList(key, list, rule, TextItem);
}

void FieldWriter::operator()(const char* key, RecordList& list, const FieldRule& rule)
{
    const char* written = WrittenKey(key, rule);
    if (IsLeftOut(rule, list.Size() == 0) || m_ignore.IsIgnored(written))
        return;
    cJSON* array = cJSON_CreateArray();
    for (std::size_t index = 0; index < list.Size(); ++index)
        cJSON_AddItemToArray(array, list.At(index).ToJson());
    m_ignore.AddItemToObject(&m_object, written, array);
}

} // namespace protocol
