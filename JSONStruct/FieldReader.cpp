#include "JSONStruct/FieldReader.h"

#include <algorithm>
#include <cjson/cJSON.h>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <limits>

namespace protocol {

namespace {

template <class Number>
Number Hold(double value)
{
    using Limits = std::numeric_limits<Number>;
    if (std::isnan(value))
        return 0;
    // The upper bound of 64 bits has no double of its own: its nearest one lies beyond it.
    if (value >= static_cast<double>(Limits::max()))
        return Limits::max();
    if (value <= static_cast<double>(Limits::lowest()))
        return Limits::lowest();
    return static_cast<Number>(value);
}

bool IsKind(const cJSON& item, int kind)
{
    constexpr int kindOnly = 0xFF; // without cJSON's own marks
    return (item.type & kindOnly) == kind;
}

double ToNumber(const cJSON& item)
{
    return IsKind(item, cJSON_Number) ? item.valuedouble : 0.0;
}

bool ToBool(const cJSON& item)
{
    return ItemToInt(item) == 1;
}

char ToSmall(char letter)
{
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + 'a' - 'A') : letter;
}

// Whatever their capitals, in any language of the system. Most keys are alike or differ from the start.
bool HasKey(const cJSON& item, const char* key)
{
    const char* name = item.string;
    return name && ToSmall(name[0]) == ToSmall(key[0]) &&
           (std::strcmp(name, key) == 0 ||
            std::ranges::equal(std::string_view(name), std::string_view(key), {}, ToSmall, ToSmall));
}

const char* ToText(const cJSON& item)
{
    return IsKind(item, cJSON_String) && item.valuestring ? item.valuestring : "";
}

bool IsTrue(const cJSON& item)
{
    return IsKind(item, cJSON_True) || std::string_view(ToText(item)) == "true";
}

} // namespace

std::int32_t ItemToInt(const cJSON& item)
{
    return IsKind(item, cJSON_True) ? 1 : Hold<std::int32_t>(ToNumber(item));
}

void ReadRecords(RecordList& list, const cJSON& item)
{
    std::size_t index = list.Size();
    list.Resize(index + static_cast<std::size_t>(cJSON_GetArraySize(&item)));
    for (const cJSON* child = item.child; child; child = child->next)
        list.At(index++).FromJson(child);
}

FieldReader::FieldReader(const cJSON& json, FoundKeys& found)
    : m_json(json), m_next(json.child), m_found(found), m_isFirstRead(found.empty())
{
    m_found.reserve(static_cast<std::size_t>(cJSON_GetArraySize(&json)));
}

const cJSON* FieldReader::FirstChild(const char* key)
{
    // Most objects have the order of the field list. Other keys took all children before the next one.
    const cJSON* child = m_next && HasKey(*m_next, key) ? m_next : m_json.child;
    while (child && !HasKey(*child, key))
        child = child->next;
    if (child && child == m_next)
        m_next = child->next;
    return child;
}

const cJSON* FieldReader::Find(const char* name, const FieldRule& rule)
{
    const char* key = rule.key ? rule.key : name;
    const cJSON* item = FirstChild(key);
    if (!item && rule.otherKey)
        item = FirstChild(rule.otherKey);
    if (item && !rule.Has(unrecorded))
        m_isFirstRead ? m_found.append(key) : m_found.insert(key);
    return item;
}

void FieldReader::operator()(const char* key, std::int32_t& value, const FieldRule& rule)
{
    if (const cJSON* item = Find(key, rule)) {
        const bool isText = rule.Has(fromText) && IsKind(*item, cJSON_String);
        value = isText ? Hold<std::int32_t>(static_cast<double>(std::strtoll(ToText(*item), nullptr, 10)))
                       : ItemToInt(*item);
    }
}

void FieldReader::operator()(const char* key, std::uint32_t& value, const FieldRule& rule)
{
    if (const cJSON* item = Find(key, rule)) {
        // Devices also send -1 for "all bits set".
        const double number = IsKind(*item, cJSON_True) ? 1.0 : ToNumber(*item);
        value =
            number < 0 ? static_cast<std::uint32_t>(Hold<std::int32_t>(number)) : Hold<std::uint32_t>(number);
    }
}

void FieldReader::operator()(const char* key, std::int64_t& value, const FieldRule& rule)
{
    if (const cJSON* item = Find(key, rule))
        value = Hold<std::int64_t>(ToNumber(*item));
}

void FieldReader::operator()(const char* key, float& value, const FieldRule& rule)
{
    if (const cJSON* item = Find(key, rule))
        value = Hold<float>(ToNumber(*item));
}

void FieldReader::operator()(const char* key, double& value, const FieldRule& rule)
{
    if (const cJSON* item = Find(key, rule))
        value = Hold<double>(ToNumber(*item));
}

void FieldReader::operator()(const char* key, bool& value, const FieldRule& rule)
{
    const cJSON* item = Find(key, rule);
    if (!item)
        return;
    if (rule.Has(fromTrue | asTrue))
        value = value || IsTrue(*item);
    else if (rule.Has(presence))
        value = !IsKind(*item, cJSON_False);
    else
        value = ToBool(*item);
}

void FieldReader::operator()(const char* key, std::string& value, const FieldRule& rule)
{
    if (const cJSON* item = Find(key, rule)) {
        if (rule.Has(fromNumber) && !IsKind(*item, cJSON_String))
            value = std::to_string(Hold<std::int64_t>(ToNumber(*item)));
        else
            value = ToText(*item);
    }
}

void FieldReader::operator()(const char* key, IJSONStruct& value, const FieldRule& rule)
{
    if (const cJSON* item = Find(key, rule))
        value.FromJson(item);
}

template <class List, class Convert>
void FieldReader::ReadList(const char* key, List& list, const FieldRule& rule, Convert convert)
{
    if (!rule.Has(keepItems))
        list.clear();
    const cJSON* item = Find(key, rule);
    for (const cJSON* child = item ? item->child : nullptr; child; child = child->next)
        list.push_back(convert(*child));
}

void FieldReader::operator()(const char* key, std::vector<std::int32_t>& list, const FieldRule& rule)
{
    ReadList(key, list, rule, ItemToInt);
}

void FieldReader::operator()(const char* key, std::vector<bool>& list, const FieldRule& rule)
{
    ReadList(key, list, rule, ToBool);
}

void FieldReader::operator()(const char* key, std::vector<std::string>& list, const FieldRule& rule)
{
    ReadList(key, list, rule, ToText);
}

void FieldReader::operator()(const char* key, std::list<std::string>& list, const FieldRule& rule)
{
    ReadList(key, list, rule, ToText);
}

void FieldReader::operator()(const char* key, RecordList& list, const FieldRule& rule)
{
    if (!rule.Has(keepItems))
        list.Resize(0);
    if (const cJSON* item = Find(key, rule))
        ReadRecords(list, *item);
}

} // namespace protocol
