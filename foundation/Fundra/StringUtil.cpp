/*
 * Formats text in the manner of printf and makes text fit for file names. SubstituteInvalidChar
 * walks through the text letter by letter, with LetterLength checking the encoding and
 * IsValidInName the letter. Replacing also shortens the result, erasing does not.
 */
#include "StringUtil.h"

#include <cstdarg>
#include <cstdio>
#include <string_view>

namespace Fundra::StringUtil {

namespace {

constexpr std::size_t LongestName = 200; // bytes; disks take 255
constexpr std::size_t NameEnd = 60;      // of a longer one: a time, or what tells "bay 1" from "bay 2"

bool IsInside(char byte) // a letter of several bytes
{
    return (byte & 0xC0) == 0x80;
}

// Bytes of the letter that begins the text; 0 where that is no UTF-8, for example a letter that was cut.
std::size_t LetterLength(std::string_view text)
{
    // Indexed by length: the smallest value that needs so many bytes. This refuses overlong forms
    // such as C0 80 for 0.
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    const auto first = static_cast<unsigned char>(text[0]);
    if (first < 0x80)
        return 1;
    const std::size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // Keeps the value bits of the first byte, with mask 0x1F, 0x0F or 0x07 for 2, 3 or 4 bytes. E2
    // 82 AC gives 2, then 0x82, then 0x20AC.
    char32_t letter = first & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if (i == text.size() || !IsInside(text[i]))
            return 0;
        letter = letter << 6 | (text[i] & 0x3F);
    }
    const bool surrogate = letter >= 0xD800 && letter < 0xE000;
    // A stray inner byte was taken for a start of 2 above, and F8 or more for one of 4; both are
    // refused here.
    return first >= 0xC0 && first < 0xF8 && letter >= smallest[length] && letter <= 0x10FFFF && !surrogate
               ? length
               : 0;
}

bool IsValidInName(std::string_view letter)
{
    const auto byte = static_cast<unsigned char>(letter[0]);
    return byte >= 0x20 && byte != 0x7F && letter != "\u201C" &&
           std::string_view("/\\:*?\"<>|").find(letter) == std::string_view::npos;
}

std::string SubstituteInvalidChar(std::string_view text, std::string_view substitute)
{
    std::string result;
    while (!text.empty()) {
        const std::size_t length = LetterLength(text);
        const std::string_view letter = text.substr(0, length);
        result += length > 0 && IsValidInName(letter) ? letter : substitute;
        // A bad byte is passed alone, so a letter cut to two of its three bytes gives two
        // substitutes.
        text.remove_prefix(length > 0 ? length : 1);
    }
    return result;
}

} // namespace

std::string FormatString(const char* format, ...)
{
    va_list arguments;
    va_start(arguments, format);
    va_list again;
    // Measuring uses up the first argument list, so writing needs a copy.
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
    return ShortenName(SubstituteInvalidChar(text, "_"));
}

std::string ShortenName(const std::string& text)
{
    if (text.size() <= LongestName)
        return text;
    constexpr std::string_view gap = "...";
    // 200 - 60 - 3 leaves 137 bytes for the beginning. Both cuts then move away from the middle to
    // the edge of a letter, so the result may fall short of 200 bytes but not exceed it.
    std::size_t begin = LongestName - NameEnd - gap.size();
    std::size_t end = text.size() - NameEnd;
    while (begin > 0 && IsInside(text[begin]))
        --begin;
    while (end < text.size() && IsInside(text[end]))
        ++end;
    return text.substr(0, begin).append(gap).append(text, end);
}

} // namespace Fundra::StringUtil
