#include "server/Certificate.h"

#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include "engine/Files.h"
#include "engine/Log.h"

namespace fs = std::filesystem;

namespace {

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

Owned<X509> selfSigned(EVP_PKEY* key) {
    Owned<X509> owned(X509_new(), X509_free);
    X509* const certificate = owned.get();
    X509_set_version(certificate, X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
    // The certificate is valid at any date: the computer's clock may be wrong, and be set right while the game runs.
    ASN1_TIME_set_string_X509(X509_getm_notBefore(certificate), "19700101000000Z");
    ASN1_TIME_set_string_X509(X509_getm_notAfter(certificate), "99991231235959Z");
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

template <class Write>
bool save(const std::string& file, const Write& write) {
    const Owned<BIO> text(BIO_new(BIO_s_mem()), BIO_free_all);
    if (!text || !write(text.get())) return false;
    char* bytes = nullptr;
    const long size = BIO_get_mem_data(text.get(), &bytes);
    return Files::write(file, {bytes, static_cast<size_t>(size)});
}

} // namespace

std::optional<Certificate> Certificate::makeIn(const fs::path& folder) {
    std::error_code error;
    const fs::path base = fs::absolute(folder, error);
    Certificate files{(base / "server.crt").string(), (base / "server.key").string()};
    const Owned<EVP_PKEY> key(EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256"), EVP_PKEY_free);
    const Owned<X509> certificate = key ? selfSigned(key.get()) : Owned<X509>(nullptr, X509_free);
    const bool isSaved =
        certificate &&
        save(files.keyFile,
             [&](BIO* text) {
                 return PEM_write_bio_PrivateKey(text, key.get(), nullptr, nullptr, 0, nullptr, nullptr);
             }) &&
        save(files.certificateFile, [&](BIO* text) { return PEM_write_bio_X509(text, certificate.get()); });
    if (isSaved) return files;
    logError("[Certificate] can't be made in {}", folder.string());
    return std::nullopt;
}
