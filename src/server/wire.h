#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>

#include <boost/asio/any_io_executor.hpp>
#include <boost/asio/async_result.hpp>
#include <boost/asio/buffer.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/context.hpp>

/// A connection that carries bytes, plain or encrypted. One type is used for both, since the protocols built on it are
/// templates: for a second type of stream, each would take another half minute to compile. It lives on the network's
/// thread.
class Wire {
public:
    using Error = boost::system::error_code;
    using Done = std::function<void(Error)>;
    using DoneSome = std::function<void(Error, size_t)>;
    using Certificates = std::shared_ptr<boost::asio::ssl::context>;

    /// Not connected yet.
    explicit Wire(const boost::asio::any_io_executor& executor);
    explicit Wire(boost::asio::ip::tcp::socket socket);

    /// With `trusted` certificates, the connection is encrypted and the other end has to prove that it is `host`.
    void Connect(const std::string& host, const std::string& port, const Certificates& trusted, Done done);
    /// Waits until the other end has sent something, and fails if it closes the connection instead.
    void AwaitFirstByte(Done done);
    /// Whether that was the beginning of an encrypted connection.
    bool WantsEncryption();
    /// Encrypts a connection that another machine has opened.
    void Encrypt(const Certificates& own, Done done);

    /// Sends bytes between those that a protocol writes. Calls `done` when the system has taken all of them.
    void Send(std::string bytes, Done done);

    void Close();
    /// Closes the connection after this time, unless this is called again before. 0 means never.
    void CloseAfter(std::chrono::milliseconds limit);

    // --- What protocols ask of a stream ---
    using executor_type = boost::asio::any_io_executor;
    executor_type get_executor() const;

    template <class Buffers, class Token>
    auto async_read_some(const Buffers& buffers, Token&& token) {
        return boost::asio::async_initiate<Token, void(Error, size_t)>(
            [this](auto handler, boost::asio::mutable_buffer buffer) { Read(buffer, Once(std::move(handler))); }, token,
            First(buffers));
    }
    template <class Buffers, class Token>
    auto async_write_some(const Buffers& buffers, Token&& token) {
        return boost::asio::async_initiate<Token, void(Error, size_t)>(
            [this](auto handler, std::string bytes) { Write(std::move(bytes), Once(std::move(handler))); }, token,
            Joined(buffers));
    }

private:
    static constexpr size_t mostAtOnce = 64 << 10;

    template <class Handler>
    static DoneSome Once(Handler handler) {
        return [kept = std::make_shared<Handler>(std::move(handler))](Error error, size_t bytes) {
            Handler mine = std::move(*kept);
            mine(error, bytes);
        };
    }
    template <class Buffers>
    static boost::asio::mutable_buffer First(const Buffers& buffers) {
        auto next = boost::asio::buffer_sequence_begin(buffers);
        const auto end = boost::asio::buffer_sequence_end(buffers);
        while (next != end && boost::asio::mutable_buffer(*next).size() == 0) ++next;
        return next == end ? boost::asio::mutable_buffer() : boost::asio::mutable_buffer(*next);
    }
    template <class Buffers>
    static std::string Joined(const Buffers& buffers) {
        std::string bytes;
        const auto end = boost::asio::buffer_sequence_end(buffers);
        for (auto next = boost::asio::buffer_sequence_begin(buffers); next != end && bytes.size() < mostAtOnce;
             ++next) {
            const boost::asio::const_buffer buffer(*next);
            bytes.append(static_cast<const char*>(buffer.data()), std::min(buffer.size(), mostAtOnce - bytes.size()));
        }
        return bytes;
    }
    void Read(boost::asio::mutable_buffer buffer, DoneSome done);
    void Write(std::string bytes, DoneSome done);

    struct Inside;
    using Places = boost::asio::ip::tcp::resolver::results_type;
    static void Reach(const std::shared_ptr<Inside>& inside, const Places& places, Places::const_iterator next,
                      Done done);
    static void SendNext(const std::shared_ptr<Inside>& inside);
    std::shared_ptr<Inside> inside;  // shared with all operations in progress
};
