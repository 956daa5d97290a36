#pragma once
// The key and the self-signed certificate that a device makes for its own address.

#include <string>

namespace host {

struct Certificate
{
    explicit Certificate(const std::string& strAddress); // IPv4

    std::string strKey; // both PEM; empty when they could not be made
    std::string strCertificate;
};

} // namespace host
