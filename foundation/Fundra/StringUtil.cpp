#include "StringUtil.h"

#include <cstdarg>
#include <cstdio>
#include <string_view>

namespace Fundra::StringUtil {

namespace {

// Bytes of the invalid character that begins at this position, or 0.
std::size_t InvalidCharLength(std::string_view text, std::size_t position)
{
    constexpr std::string_view leftCurlyQuotationMark = "\xE2\x80\x9C";
    const unsigned char byte = static_cast<unsigned char>(text[position]);
    if (byte < 0x20 || byte == 0x7F || std::string_view("/\\:*?\"<>|").find(text[position]) != text.npos)
        return 1;
    return text.substr(position).starts_with(leftCurlyQuotationMark) ? leftCurlyQuotationMark.size() : 0;
}

std::string SubstituteInvalidChar(std::string_view text, std::string_view substitute)
{
    std::string result;
    for (std::size_t position = 0; position < text.size();) {
        if (const std::size_t length = InvalidCharLength(text, position)) {
            result += substitute;
            position += length;
        } else {
            result += text[position++];
        }
    }
    return result;
}

} // namespace

std::string FormatString(const char* format, ...)
{
    va_list arguments;
    va_start(arguments, format);
    va_list again;
    va_copy(again, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, arguments);
    va_end(arguments);
    std::string result(length > 0 ? static_cast<std::size_t>(length) : 0, '\0');
    if (length > 0)
        std::vsnprintf(result.data(), result.size() + 1, format, again);
    va_end(again);
    return result;
}

std::string StringEraseInvalidChar(const std::string& text)
{
    return SubstituteInvalidChar(text, "");
}

std::string StringReplaceInvalidChar(const std::string& text)
{
    return SubstituteInvalidChar(text, "_");
}

} // namespace Fundra::StringUtil
