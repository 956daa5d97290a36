#pragma once
// The checks that requests run on their fields. Each returns whether it passed, and says in the error text
// what is wrong with the named field if not.

#include "JSONStruct/Message.h"

#include <set>
#include <string>
#include <vector>

namespace protocol {

bool CheckNotEmpty(std::string& error, const std::string& name, const std::string& value);

// Presence, by the keys that the message found.
bool CheckFieldExist(std::string& error, const IJSONStruct& message, const std::string& key, bool report);
bool CheckFieldsExist(std::string& error, const IJSONStruct& message, const std::vector<std::string>& keys);
bool CheckAnyField(std::string& error, const IJSONStruct& message);

// The whole value, in the local code page, must match the pattern (ECMAScript).
bool CheckMatchFormat(std::string& error, const std::string& name, const std::string& value,
                      const std::string& pattern);
bool CheckInvalidChar(std::string& error, const std::string& name, const std::string& value);
// A display name: not empty, fit for a file name, at most 32 bytes in the local code page.
bool CheckName(std::string& error, const std::string& name, const std::string& value);

// For int and std::string.
template <class Value>
bool CheckValueInSet(std::string& error, const std::string& name, const Value& value,
                     const std::set<Value>& allowed);

// For int and signed char; both bounds are allowed.
template <class Value>
bool CheckRange(std::string& error, const std::string& name, Value value, Value minimum, Value maximum);

// For lists, whatever they hold.
bool CheckListSize(std::string& error, const std::string& name, std::size_t size);

template <class Element>
bool CheckListNotEmpty(std::string& error, const std::string& name, const std::vector<Element>& list)
{
    return CheckListSize(error, name, list.size());
}

} // namespace protocol
