#pragma once

#include <chrono>
#include <memory>
#include <string>
#include <string_view>

#include <openssl/ssl.h>

/// A client that follows no rules: it sends anything as fast as the connection takes it, and needn't read the answers.
/// It has a socket of its own, so that it only holds up the server and not the honest players in this process, and
/// another address than theirs.
class Rogue {
public:
    /// Only connects.
    explicit Rogue(uint16_t port);
    /// Connects and signs in. The same secret always belongs to the same player.
    /// Over a slow connection, the sign-in arrives somewhat later.
    Rogue(uint16_t port, const std::string& secret, const std::string& session,
          std::chrono::milliseconds later = std::chrono::milliseconds(0));
    /// The same over an encrypted connection, from one of the 256 networks of an IPv6 home (see `MoveToIPv6Home`).
    Rogue(uint16_t port, const std::string& secret, uint8_t network);
    ~Rogue();
    Rogue(const Rogue&) = delete;

    /// False once the server has closed the connection. Reads and drops the answers that have arrived, unless `deaf`.
    bool Say(std::string_view text);
    /// Sends only the beginning of a message of this length.
    bool Begin(size_t length, std::string_view text);
    bool Send(std::string_view bytes);
    /// Whether the server agrees to encrypt the connection.
    bool Encrypts();
    /// Changes the keys of an encrypted connection. False once the server has closed it.
    bool ChangeKeys();
    /// Waits for the next answer; empty if none arrives.
    std::string Hear();

    std::string id;
    bool deaf = false;

private:
    void SignIn(const std::string& secret, const std::string& session, std::chrono::milliseconds later);
    bool Read(char* to, size_t amount);
    void ThrowAway();

    int connection;
    std::unique_ptr<SSL, decltype(&SSL_free)> secure{nullptr, SSL_free};
};

/// Moves this process to a network of its own, in which the machine has all addresses of an IPv6 home. False if the
/// system doesn't permit that.
bool MoveToIPv6Home();
