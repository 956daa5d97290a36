#include "JSONStruct/Validators.h"

#include <Fundra/CodePage.h>
#include <Fundra/StringUtil.h>
#include <regex>

using Fundra::StringUtil::FormatString;

namespace protocol {

namespace {

constexpr int longestName = 32;

} // namespace

bool CheckNotEmpty(std::string& error, const std::string& name, const std::string& value)
{
    return CheckListSize(error, name, value.size());
}

bool CheckListSize(std::string& error, const std::string& name, std::size_t size)
{
    error.clear();
    if (size == 0)
        error = FormatString("%s can't be empty!", name.c_str());
    return size != 0;
}

bool CheckFieldExist(std::string& error, const IJSONStruct& message, const std::string& key, bool report)
{
    error.clear();
    if (message.foundKeys.contains(key))
        return true;
    if (report)
        error = FormatString("%s field not exist!", key.c_str());
    return false;
}

bool CheckFieldsExist(std::string& error, const IJSONStruct& message, const std::vector<std::string>& keys)
{
    error.clear();
    for (const std::string& key : keys)
        if (!CheckFieldExist(error, message, key, true))
            return false;
    return true;
}

bool CheckAnyField(std::string& error, const IJSONStruct& message)
{
    error = message.foundKeys.empty() ? "no field exist!" : "";
    return error.empty();
}

bool CheckMatchFormat(std::string& error, const std::string& name, const std::string& value,
                      const std::string& pattern)
{
    if (!CheckNotEmpty(error, name, value))
        return false;
    if (!std::regex_match(Fundra::UTF8ToLocal(value), std::regex(pattern))) {
        error = FormatString("%s not match format!", name.c_str());
        return false;
    }
    return true;
}

bool CheckInvalidChar(std::string& error, const std::string& name, const std::string& value)
{
    if (Fundra::StringUtil::StringEraseInvalidChar(value) == value)
        return true;
    // The two bytes are a left quotation mark in GBK; clients compare the text as it stands.
    error = FormatString("%s contain invalid char [/:*?\xA1\xB0<>|].", name.c_str());
    return false;
}

bool CheckName(std::string& error, const std::string& name, const std::string& value)
{
    if (!CheckNotEmpty(error, name, value) || !CheckInvalidChar(error, name, value))
        return false;
    if (Fundra::UTF8ToLocal(value).size() > longestName) {
        error = FormatString("%s length is greater than %d.", name.c_str(), longestName);
        return false;
    }
    return true;
}

template <class Value>
bool CheckValueInSet(std::string& error, const std::string& name, const Value& value,
                     const std::set<Value>& allowed)
{
    error.clear();
    if (allowed.contains(value))
        return true;
    error = FormatString("Unknown %s value.", name.c_str());
    return false;
}

template bool CheckValueInSet(std::string&, const std::string&, const int&, const std::set<int>&);
template bool CheckValueInSet(std::string&, const std::string&, const std::string&,
                              const std::set<std::string>&);

template <class Value>
bool CheckRange(std::string& error, const std::string& name, Value value, Value minimum, Value maximum)
{
    if (value < minimum) {
        error = FormatString("%s is lesser than %d.", name.c_str(), int(minimum));
        return false;
    }
    if (value > maximum) {
        error = FormatString("%s is greater than %d.", name.c_str(), int(maximum));
        return false;
    }
    return true;
}

template bool CheckRange(std::string&, const std::string&, int, int, int);
template bool CheckRange(std::string&, const std::string&, signed char, signed char, signed char);

} // namespace protocol
