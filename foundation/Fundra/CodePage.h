#pragma once
// Texts are UTF-8; file paths and some measures of length use the machine's local code page.

#include <string>

namespace Fundra {

// A character that the target cannot hold becomes '?'.
std::string UTF8ToLocal(const std::string& text);
std::string LocalToUTF8(const std::string& text);

// "UTF-8" until set otherwise, for example to "GBK". An unknown name is refused.
bool SetLocalCodePage(const char* name);

} // namespace Fundra
