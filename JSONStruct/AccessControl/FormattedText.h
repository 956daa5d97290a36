#pragma once
// Messages that travel as text of their own, with line breaks and tabs.

#include <cjson/cJSON.h>
#include <memory>
#include <string>

namespace protocol {

// Takes the object over. Without one, or when it cannot be printed, the text is empty.
inline std::string FormattedText(cJSON* object)
{
    const std::unique_ptr<cJSON, decltype(&cJSON_Delete)> owned(object, &cJSON_Delete);
    const std::unique_ptr<char, decltype(&cJSON_free)> text(cJSON_Print(object), &cJSON_free);
    return text ? text.get() : "";
}

} // namespace protocol
