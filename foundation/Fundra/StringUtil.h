#pragma once
// Small text functions.

#include <string>

namespace Fundra::StringUtil {

#if defined(__GNUC__)
__attribute__((format(printf, 1, 2)))
#endif
std::string
FormatString(const char* format, ...);

// Without the characters that no file name may hold:
// / \ : * ? " < > |, the left curly quotation mark and control characters.
std::string StringEraseInvalidChar(const std::string& text);
std::string StringReplaceInvalidChar(const std::string& text); // each by '_'

} // namespace Fundra::StringUtil
