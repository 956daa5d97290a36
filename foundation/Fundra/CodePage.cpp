/*
 * Converts text between UTF-8 and a process-wide local page with iconv. Each conversion copies the
 * page's name under the mutex and opens a converter of its own, so a change of page affects later
 * conversions and not a running one. While the page is UTF-8, text passes through unchecked.
 */
#include "CodePage.h"

#include <cerrno>
#include <iconv.h>
#include <mutex>

namespace Fundra {

namespace {

constexpr const char* Utf8 = "UTF-8";

std::mutex pageMutex;
std::string localPage = Utf8;

std::string LocalPage()
{
    const std::lock_guard lock(pageMutex);
    return localPage;
}

class Converter
{
public:
    Converter(const std::string& to, const std::string& from) : m_handle(iconv_open(to.c_str(), from.c_str()))
    {
    }
    ~Converter()
    {
        if (IsOpen())
            iconv_close(m_handle);
    }
    Converter(const Converter&) = delete;
    Converter& operator=(const Converter&) = delete;

    bool IsOpen() const { return m_handle != reinterpret_cast<iconv_t>(-1); }

    std::string Convert(std::string text, bool fromUtf8)
    {
        std::string result;
        char* input = text.data();
        std::size_t left = text.size();
        while (left > 0) {
            char buffer[256];
            char* output = buffer;
            std::size_t room = sizeof buffer;
            // Moves input and left past what was converted, so the next round goes on from there.
            // E2BIG just means a full buffer: 600 bytes of ASCII take rounds of 256, 256 and 88.
            const bool stuck = iconv(m_handle, &input, &left, &output, &room) == std::size_t(-1);
            result.append(buffer, output);
            // Any other error drops at least one byte, so the loop comes to an end.
            if (stuck && errno != E2BIG)
                SkipCharacter(input, left, result, fromUtf8);
        }
        return result;
    }

private:
    static void SkipCharacter(char*& input, std::size_t& left, std::string& result, bool fromUtf8)
    {
        const auto skip = [&] {
            ++input;
            --left;
        };
        result += '?';
        skip();
        // The following bytes of a UTF-8 letter go with its first: a letter of three bytes gives
        // one '?', not three. From a local page a single byte is skipped.
        while (fromUtf8 && left > 0 && (*input & 0xC0) == 0x80)
            skip();
    }

    iconv_t m_handle;
};

} // namespace

std::string UTF8ToLocal(const std::string& text)
{
    const std::string page = LocalPage();
    return page == Utf8 ? text : Converter(page, Utf8).Convert(text, true);
}

std::string LocalToUTF8(const std::string& text)
{
    const std::string page = LocalPage();
    return page == Utf8 ? text : Converter(Utf8, page).Convert(text, false);
}

bool SetLocalCodePage(const char* name)
{
    // Both directions are tried before the name is stored, because Convert does not check its
    // handle.
    if (!Converter(name, Utf8).IsOpen() || !Converter(Utf8, name).IsOpen())
        return false;
    const std::lock_guard lock(pageMutex);
    localPage = name;
    return true;
}

} // namespace Fundra
