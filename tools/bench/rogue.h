#pragma once

#include <string>
#include <string_view>

/// A client that follows no rules: it sends anything as fast as the connection takes it, and needn't read the answers.
/// It has a socket of its own, so that it only holds up the server and not the honest players in this process, and
/// another address than theirs.
class Rogue {
public:
    /// Only connects.
    explicit Rogue(uint16_t port);
    /// Connects and signs in. The same secret always belongs to the same player.
    Rogue(uint16_t port, const std::string& secret, const std::string& session);
    ~Rogue();
    Rogue(const Rogue&) = delete;

    /// False once the server has closed the connection. Reads and drops the answers that have arrived, unless `deaf`.
    bool Say(std::string_view text);
    /// Sends only the beginning of a message of this length.
    bool Begin(size_t length, std::string_view text);
    bool Send(std::string_view bytes);
    /// Waits for the next answer; empty if none arrives.
    std::string Hear();

    std::string id;
    bool deaf = false;

private:
    bool Read(char* to, size_t amount);
    void ThrowAway();

    int connection;
};
