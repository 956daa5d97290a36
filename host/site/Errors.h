#pragma once
// The errors under the site's own name, and how a library reports one. What a user reads of them stands in
// DemoSite.cpp.

#include "kestro/Errors.h"

namespace host {

using namespace kestro::errors;

// Sets the last error and gives false, for the caller to return.
inline bool Fail(const Fundra::Error::ErrorCode& error)
{
    Fundra::Error::SetLastError(error);
    return false;
}

} // namespace host
