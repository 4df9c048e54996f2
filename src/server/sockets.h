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
    /// Text that is sent before the connection is open waits for it. Returns how many more bytes now wait until the
    /// other end takes them (see `SocketEvents::taken`).
    virtual size_t Send(std::string_view text) = 0;
    virtual void Close() = 0;
    /// The longest text that the other end may send; more closes the connection. 64 KB at first.
    virtual void Allow(size_t bytes) = 0;
};

/// Callbacks of a connection, called on the network's thread. None is called after `closed`.
struct SocketEvents {
    std::function<void()> opened;
    std::function<void(std::string_view text)> message;
    std::function<void()> closed;
    /// Called when more bytes of a message have arrived. Returns how long to pause before reading more, and is called
    /// again after that pause.
    std::function<std::chrono::milliseconds(size_t bytes)> arrived{};
    /// Called when the other end has taken some of the bytes that waited for it.
    std::function<void(size_t bytes)> taken{};
    /// Called before `closed` if the connection could not be opened, with the reason.
    std::function<void(const std::string& why)> failed{};
};

/// An address taken apart: "wss://ants.example:7420/us7".
struct WebAddress {
    std::string scheme, host, port, path;

    static WebAddress Parse(std::string_view text);
    /// Whether this is the machine that the program runs on.
    bool Loopback() const;
    /// "HOST:PORT", as it is written in an address.
    std::string Place() const;
};

/// All network traffic: worlds and their clients, and web pages. One thread serves all of it.
class Network {
public:
    static constexpr const char* defaultPort = "7420";

    /// Connects to a world: unencrypted on the same machine, otherwise encrypted and with a verified certificate.
    /// `authority` names a certificate file to trust besides the system's.
    static std::shared_ptr<Socket> Connect(const std::string& address, const std::string& authority,
                                           SocketEvents events);

    struct Door {
        std::string address = "127.0.0.1";
        uint16_t port = 0;             ///< 0: any free one
        std::string certificate, key;  ///< files; needed unless only this machine can connect
        /// Called for each new guest. `household` is the guest's address; for IPv6 only the part that a provider gives
        /// to a whole home, since a guest there can use all addresses below it.
        std::function<SocketEvents(std::shared_ptr<Socket> guest, const std::string& household)> enter;
        /// Encrypting a connection takes far more of the server's time than of the guest's. Returns how long the next
        /// connection of a household has to wait for it; empty if there are too many already.
        std::function<std::optional<std::chrono::milliseconds>(const std::string& household)> mayEncrypt;
        /// Returns the text that a web browser gets for a path. `from` is the browser's address.
        std::function<std::string(std::string_view path, std::string_view from)> page;
    };
    /// Opens a world to guests and returns the port. On failure it throws an error with one readable sentence.
    static uint16_t Listen(Door door);

    /// Fetches a web page. `then` gets its status (0 if nobody answered in time), at most 1 MB of its text, and the
    /// value of its "date" header.
    static void Fetch(const std::string& address, const std::string& authority, double secondsAtMost,
                      std::function<void(int status, std::string text, std::string date)> then);

    /// Closes all connections and waits for the thread to end. Release all sockets first. Later calls start it again.
    static void Stop();
};
