#pragma once

#include <string>
#include <string_view>

/// A guest who keeps to no manners: says anything as fast as the line takes it, and need not listen. On a line of its
/// own, so that it holds up nobody but the server, and from another address than honest players.
class Rogue {
public:
    /// Has only connected.
    explicit Rogue(uint16_t port);
    /// Signs in with a secret; the same one is the same player.
    Rogue(uint16_t port, const std::string& secret, const std::string& session);
    ~Rogue();
    Rogue(const Rogue&) = delete;

    /// False once the server has hung up. Answers are thrown away, unless it is deaf.
    bool Say(std::string_view text);
    /// Only the beginning of something so long.
    bool Begin(size_t length, std::string_view text);
    bool Send(std::string_view bytes);
    /// Waits for the next answer; empty when there is none.
    std::string Hear();

    std::string id;
    bool deaf = false;

private:
    bool Read(char* to, size_t amount);
    void ThrowAway();

    int line;
};
