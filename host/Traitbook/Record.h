#pragma once
// Base of the records, which are all built from an empty text.

#include <string>

namespace Traitbook {

struct Record
{
    explicit Record(const std::string& = {}) {}
};

} // namespace Traitbook
