#pragma once
// Licence plates as people type them.

#include <string>

namespace mindware {

// Capitals, blanks and hyphens do not tell plates apart.
bool IsSamePlate(const std::string& strFirst, const std::string& strSecond);

} // namespace mindware
