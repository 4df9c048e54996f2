#include "server/certificates.h"

#include <spdlog/spdlog.h>

namespace ssl = boost::asio::ssl;

namespace {

/// TLS versions before 1.2 are broken.
Wire::Certificates Encryption(ssl::context::method method) {
    const auto context = std::make_shared<ssl::context>(method);
    context->set_options(ssl::context::default_workarounds | ssl::context::no_tlsv1 | ssl::context::no_tlsv1_1);
    return context;
}

/// Ends a connection that negotiates anew after its handshake, which no game does. It takes a client next to nothing to
/// ask for that all the time, and the server's network thread would do nothing else.
void EndIfItNegotiatesAnew(int sent, int, int kind, const void* bytes, size_t size, SSL* connection, void*) {
    if (sent || size == 0) return;
    const int first = *static_cast<const uint8_t*>(bytes);
    const bool keys = kind == SSL3_RT_HANDSHAKE && first == SSL3_MT_KEY_UPDATE;
    const bool everything =
        kind == SSL3_RT_HEADER && first == SSL3_RT_HANDSHAKE && SSL_is_init_finished(connection);  // until TLS 1.2
    if (keys || everything) SSL_set_shutdown(connection, SSL_RECEIVED_SHUTDOWN);
}

/// Until it runs out; negative once it has.
int DaysLeft(const Wire::Certificates& own) {
    int days = 0, seconds = 0;
    ASN1_TIME_diff(&days, &seconds, nullptr, X509_get0_notAfter(SSL_CTX_get0_certificate(own->native_handle())));
    return days - (seconds < 0);
}

/// Tells the host which file can't be used, if that failed.
void Check(const Wire::Error& error, const std::string& file, const std::string& otherwise) {
    if (!error) return;
    const bool unread = error.category() == boost::system::system_category();
    throw std::runtime_error(file + (unread ? " can't be read: " + error.message() : otherwise));
}

}  // namespace

Wire::Certificates TrustFor(const std::string& authority) {
    const auto trust = Encryption(ssl::context::tls_client);
    trust->set_default_verify_paths();
    if (!authority.empty()) trust->load_verify_file(authority);
    trust->set_verify_mode(ssl::verify_peer);
    return trust;
}

OwnCertificate::OwnCertificate(std::string certificate, std::string key)
    : file(std::move(certificate)), key(std::move(key)) {
    if (!file.empty()) Read();
}

const Wire::Certificates& OwnCertificate::Now(Clock::time_point now) {
    constexpr std::chrono::seconds betweenLooks(1), untilTold(60);
    if (!current || now < nextLook) return current;
    nextLook = now + betweenLooks;
    TellIfItRunsOut();
    const Versions written = Written();
    if (written == used) return current;
    if (std::exchange(seen, written) != written) {
        seenAt = now;
        told = false;
    }
    try {
        Read();
        spdlog::info("The certificate was renewed");
    } catch (const std::exception& error) {
        // The two files are renewed one after the other, so they don't fit for a moment.
        if (now - seenAt < untilTold || std::exchange(told, true)) return current;
        spdlog::error("The renewed certificate can't be used, and the old one will run out: {}", error.what());
    }
    return current;
}

/// Once a day. Certificates are usually renewed earlier.
void OwnCertificate::TellIfItRunsOut() {
    constexpr int soon = 3;
    const int days = DaysLeft(current);
    if (days >= soon || std::exchange(toldDays, days) == days) return;
    if (days >= 0) return spdlog::warn("The certificate wasn't renewed and soon runs out. Days left: {}", days);
    spdlog::error("The certificate has run out: only games on this machine can join");
}

OwnCertificate::Versions OwnCertificate::Written() const {
    std::error_code missing;
    return {last_write_time(std::filesystem::path(file), missing),
            last_write_time(std::filesystem::path(key), missing)};
}

void OwnCertificate::Read() {
    const Versions written = Written();
    const auto fresh = Encryption(ssl::context::tls_server);
    SSL_CTX_set_msg_callback(fresh->native_handle(), EndIfItNegotiatesAnew);
    Wire::Error error;
    // In this order, since a key that doesn't fit couldn't be read after the certificate.
    fresh->use_private_key_file(key, ssl::context::pem, error);
    Check(error, key, " is no private key in PEM format, or needs a password");
    fresh->use_certificate_chain_file(file, error);
    Check(error, file, " is no certificate in PEM format");
    if (SSL_CTX_check_private_key(fresh->native_handle()) != 1) {
        throw std::runtime_error(key + " is not the key of " + file);
    }
    current = fresh;
    used = written;
}
