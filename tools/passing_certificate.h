/*
 * Generates an RSA key, fills in a certificate that is issued and signed by its own subject, and
 * writes both as PEM files. All of it happens in the constructor, which throws if a file can't be
 * written.
 */
#pragma once

#include <cstdio>
#include <filesystem>
#include <memory>
#include <stdexcept>

#include <openssl/pem.h>
#include <openssl/rsa.h>
#include <openssl/x509v3.h>

/// A self-signed certificate for "localhost" and its key. Their files are written into the caller's folder, and stay
/// there.
struct PassingCertificate {
    const std::filesystem::path certificate, key;

    explicit PassingCertificate(const std::filesystem::path& folder, int days = 30)
        : certificate(folder / "certificate.pem"), key(folder / "key.pem") {
        const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> pair(EVP_RSA_gen(2048), EVP_PKEY_free);
        const std::unique_ptr<X509, decltype(&X509_free)> paper(X509_new(), X509_free);
        X509_set_version(paper.get(), X509_VERSION_3);
        ASN1_INTEGER_set(X509_get_serialNumber(paper.get()), 1);
        // Begins a minute ago, so that a clock slightly behind this one accepts the certificate at
        // once.
        X509_gmtime_adj(X509_getm_notBefore(paper.get()), -60);
        // Seconds from now: 30 days give 2,592,060. With -1 the end lies in the past, and the
        // certificate has already expired.
        X509_gmtime_adj(X509_getm_notAfter(paper.get()), 86'400L * days + 60);
        X509_set_pubkey(paper.get(), pair.get());
        const auto* name = reinterpret_cast<const unsigned char*>("localhost");
        X509_NAME_add_entry_by_txt(X509_get_subject_name(paper.get()), "CN", MBSTRING_ASC, name, -1, -1, 0);
        X509_set_issuer_name(paper.get(), X509_get_subject_name(paper.get()));
        // Clients look for the host in this extension rather than in CN. X509_add_ext adds a copy,
        // so `place` still has to be freed here.
        X509_EXTENSION* place = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
        X509_add_ext(paper.get(), place, -1);
        X509_EXTENSION_free(place);
        // Comes last, since the signature covers the fields set above.
        X509_sign(paper.get(), pair.get(), EVP_sha256());

        Write(certificate, [&](FILE* file) { return PEM_write_X509(file, paper.get()); });
        Write(key, [&](FILE* file) {
            return PEM_write_PrivateKey(file, pair.get(), nullptr, nullptr, 0, nullptr, nullptr);
        });
    }

private:
    template <class Print>
    static void Write(const std::filesystem::path& file, Print print) {
        const std::unique_ptr<FILE, int (*)(FILE*)> open(fopen(file.c_str(), "w"), fclose);
        if (!open || !print(open.get())) throw std::runtime_error(file.string() + " cannot be written");
    }
};
