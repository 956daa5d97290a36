#include "site/transfer/Certificate.h"

#include <Fundra/Guid.h>

#include <arpa/inet.h>
#include <ctime>
#include <gnutls/x509.h>

namespace host {

namespace {

constexpr std::time_t Day = 24 * 3600;

std::string Take(gnutls_datum_t& datum)
{
    const std::string strText(datum.data, datum.data + datum.size);
    gnutls_free(datum.data);
    return strText;
}

} // namespace

Certificate::Certificate(const std::string& strAddress)
{
    in_addr address{};
    inet_pton(AF_INET, strAddress.c_str(), &address);
    const unsigned char abySerial[] = {1};
    const std::string strName = "Device " + Fundra::GuidUtil::CreateGuid(); // no two issuers share a name

    gnutls_x509_privkey_t key = nullptr;
    gnutls_x509_privkey_init(&key);
    gnutls_x509_privkey_generate(key, GNUTLS_PK_ECDSA, GNUTLS_CURVE_TO_BITS(GNUTLS_ECC_CURVE_SECP256R1), 0);

    gnutls_x509_crt_t certificate = nullptr;
    gnutls_x509_crt_init(&certificate);
    gnutls_x509_crt_set_version(certificate, 3);
    gnutls_x509_crt_set_serial(certificate, abySerial, sizeof abySerial);
    gnutls_x509_crt_set_activation_time(certificate, std::time(nullptr) - Day);
    gnutls_x509_crt_set_expiration_time(certificate, std::time(nullptr) + 365 * Day);
    gnutls_x509_crt_set_dn_by_oid(certificate, GNUTLS_OID_X520_COMMON_NAME, 0, strName.data(),
                                  static_cast<unsigned>(strName.size()));
    gnutls_x509_crt_set_subject_alt_name(certificate, GNUTLS_SAN_IPADDRESS, &address, sizeof address,
                                         GNUTLS_FSAN_SET);
    gnutls_x509_crt_set_key(certificate, key);

    gnutls_datum_t pem{};
    if (gnutls_x509_crt_sign2(certificate, certificate, key, GNUTLS_DIG_SHA256, 0) >= 0 &&
        gnutls_x509_crt_export2(certificate, GNUTLS_X509_FMT_PEM, &pem) >= 0)
        strCertificate = Take(pem);
    if (gnutls_x509_privkey_export2(key, GNUTLS_X509_FMT_PEM, &pem) >= 0)
        strKey = Take(pem);
    gnutls_x509_crt_deinit(certificate);
    gnutls_x509_privkey_deinit(key);
}

} // namespace host
