#include "Guid.h"

#include "StringUtil.h"

#include <random>

namespace Fundra::GuidUtil {

std::string CreateGuid()
{
    // Straight from the system's source: callers also use an id as salt for a password.
    std::random_device source;
    const unsigned a = source(), b = source(), c = source(), d = source();
    return StringUtil::FormatString("%08x-%04x-4%03x-%04x-%04x%08x", a, b >> 16, b & 0xFFF,
                                    (c >> 16 & 0x3FFF) | 0x8000, c & 0xFFFF, d);
}

} // namespace Fundra::GuidUtil
