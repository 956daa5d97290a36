#pragma once
// Small text functions.

#include <string>

namespace Fundra::StringUtil {

#if defined(__GNUC__)
__attribute__((format(printf, 1, 2)))
#endif
std::string
FormatString(const char* format, ...);

// Valid UTF-8 without the characters that no file name may hold:
// / \ : * ? " < > |, the left curly quotation mark and control characters.
std::string StringEraseInvalidChar(const std::string& text);
// Each by '_'. Of a long text the middle is left out, so that a time, a number and an extension still fit.
std::string StringReplaceInvalidChar(const std::string& text);
std::string ShortenName(const std::string& text); // only that

} // namespace Fundra::StringUtil
