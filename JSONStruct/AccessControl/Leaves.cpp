#include "JSONStruct/AccessControl/Leaves.h"

#include "JSONStruct/Fields.h"

#include <cjson/cJSON.h>

namespace protocol {

FIELDS(OptionOrTextLeaf, (opt, orKey("@opt")))

void OptionOrTextLeaf::FromJson(const cJSON* json)
{
    IInboundData::FromJson(json);
    if (json && opt.empty()) {
        const char* text = cJSON_GetStringValue(json);
        opt = text ? text : "";
        foundKeys.insert("opt");
    }
}

} // namespace protocol
