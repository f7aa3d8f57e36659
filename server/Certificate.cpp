#include "server/Certificate.h"

#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include "engine/Log.h"

namespace fs = std::filesystem;

namespace {

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

constexpr long Day = 24 * 60 * 60;

Owned<X509> selfSigned(EVP_PKEY* key) {
    Owned<X509> owned(X509_new(), X509_free);
    X509* const certificate = owned.get();
    X509_set_version(certificate, X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
    X509_gmtime_adj(X509_getm_notBefore(certificate), -Day);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3650 * Day);
    X509_set_pubkey(certificate, key);

    X509_NAME* const name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("Local game server"),
                               -1, -1, 0);
    X509_set_issuer_name(certificate, name);
    const Owned<X509_EXTENSION> hosts(
        X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1,DNS:localhost"), X509_EXTENSION_free);
    X509_add_ext(certificate, hosts.get(), -1);
    if (X509_sign(certificate, key, EVP_sha256()) == 0) owned.reset();
    return owned;
}

Owned<BIO> openToWrite(const std::string& file) { return {BIO_new_file(file.c_str(), "w"), BIO_free_all}; }

bool create(const Certificate& files) {
    const Owned<EVP_PKEY> key(EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256"), EVP_PKEY_free);
    const Owned<X509> certificate = key ? selfSigned(key.get()) : Owned<X509>(nullptr, X509_free);
    const Owned<BIO> keyFile = openToWrite(files.keyFile);
    std::error_code error;
    fs::permissions(files.keyFile, fs::perms::owner_read | fs::perms::owner_write, error);
    if (!certificate || !keyFile || error) return false;
    if (!PEM_write_bio_PrivateKey(keyFile.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr)) return false;
    const Owned<BIO> certificateFile = openToWrite(files.certificateFile);
    return certificateFile && PEM_write_bio_X509(certificateFile.get(), certificate.get());
}

} // namespace

std::optional<Certificate> Certificate::in(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    const fs::path base = fs::absolute(folder, error);
    const Certificate files{(base / "server.crt").string(), (base / "server.key").string()};
    if ((fs::exists(files.certificateFile, error) && fs::exists(files.keyFile, error)) || create(files)) return files;
    logError("[Certificate] can't be written to {}", folder.string());
    return std::nullopt;
}
