#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

/// One end of a connection that carries texts, in their order. Its operations may be called from any thread.
class Socket {
public:
    virtual ~Socket() = default;
    /// What is sent before the connection is open waits for it.
    virtual void Send(std::string_view text) = 0;
    /// Bytes that wait until the other end takes them.
    virtual size_t Waiting() const = 0;
    virtual void Close() = 0;
    /// The longest text that the other end may send; more closes the connection. 64 KB at first.
    virtual void Allow(size_t bytes) = 0;
};

/// What a connection tells, on the network's thread. After `closed` nothing comes any more.
struct SocketEvents {
    std::function<void()> opened;
    std::function<void(std::string_view text)> message;
    std::function<void()> closed;
    /// So many bytes of a message have come. Answers for how long nothing more is taken from the other end, and is
    /// asked again then.
    std::function<std::chrono::milliseconds(size_t bytes)> arrived{};
};

/// An address taken apart: "wss://ants.example:7420/us7".
struct WebAddress {
    std::string scheme, host, port, path;

    static WebAddress Parse(std::string_view text);
    /// The same machine.
    bool Loopback() const;
    /// "HOST:PORT", as it is written in an address.
    std::string Place() const;
};

/// All that goes over the network: worlds and their clients, and pages of the web. One thread serves all of it.
class Network {
public:
    static constexpr const char* defaultPort = "7420";

    /// Connects to a world. Plain on the same machine, encrypted and with a proven certificate anywhere else.
    /// `authority` names a certificate file to trust besides the system's.
    static std::shared_ptr<Socket> Connect(const std::string& address, const std::string& authority,
                                           SocketEvents events);

    struct Door {
        std::string address = "127.0.0.1";
        uint16_t port = 0;             ///< 0: any free one
        std::string certificate, key;  ///< files; needed for any address but the own machine's
        /// `household` is the address that the guest comes from, of IPv6 its network: who has one address there has
        /// all of them.
        std::function<SocketEvents(std::shared_ptr<Socket> guest, const std::string& household)> enter;
        /// Encrypting a connection takes far more of the world's time than of the guest's. Answers for how long the
        /// next one of a household waits for it; none: there are too many already.
        std::function<std::optional<std::chrono::milliseconds>(const std::string& household)> mayEncrypt;
        /// What a web browser gets to read under a path. `from` is the address that it comes from.
        std::function<std::string(std::string_view path, std::string_view from)> page;
    };
    /// Opens a world to guests and answers with the port. Fails with one readable sentence.
    static uint16_t Listen(Door door);

    /// Fetches a page: its status (0 when nobody answered in time), at most 1 MB of its text, and when it was sent, as
    /// the header "date" tells.
    static void Fetch(const std::string& address, const std::string& authority, double secondsAtMost,
                      std::function<void(int status, std::string text, std::string date)> then);

    /// Closes everything and waits for the thread. Let go of all sockets first. Whatever is asked later starts it
    /// again.
    static void Stop();
};
