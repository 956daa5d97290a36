#pragma once
// The checks that the commands to a device's resources share.

#include "JSONStruct/Validators.h"

namespace protocol {

inline bool CheckCommand(std::string& error, const IJSONStruct& command, const std::string& cmd,
                         const std::set<std::string>& words)
{
    return CheckFieldExist(error, command, "cmd", true) && CheckNotEmpty(error, "cmd", cmd) &&
           CheckValueInSet(error, "cmd", cmd, words);
}

// A command or question must name at least one resource.
template <class Target>
bool CheckTargets(std::string& error, const IJSONStruct& command, const std::string& key,
                  const std::vector<Target>& targets)
{
    return CheckFieldExist(error, command, key, true) && CheckListNotEmpty(error, key, targets);
}

} // namespace protocol
