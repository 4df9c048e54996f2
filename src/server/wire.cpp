#include "server/wire.h"

#include <optional>

#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>

namespace asio = boost::asio;
namespace ssl = asio::ssl;
using asio::ip::tcp;

namespace {

/// Lets the system send small amounts without delay. It also limits how much the system buffers: what waits here
/// instead can still be replaced by something newer.
void SendAtOnce(tcp::socket& socket) {
    Wire::Error notConnected;
    socket.set_option(tcp::no_delay(true), notConnected);
#ifdef TCP_NOTSENT_LOWAT
    constexpr int mostUnsent = 16 << 10;
    setsockopt(socket.native_handle(), IPPROTO_TCP, TCP_NOTSENT_LOWAT, &mostUnsent, sizeof mostUnsent);
#endif
}

/// Errors that say why the other end's certificate isn't trusted.
class Distrust : public boost::system::error_category {
    const char* name() const noexcept override { return "certificate"; }
    std::string message(int why) const override {
        return std::string("this machine doesn't trust its certificate: ") + X509_verify_cert_error_string(why);
    }
};
const Distrust distrust;

}  // namespace

struct Wire::Inside {
    explicit Inside(tcp::socket open)
        : socket(std::move(open)), resolver(socket.get_executor()), limit(socket.get_executor()) {}

    tcp::socket socket;
    tcp::resolver resolver;
    asio::steady_timer limit;
    Certificates certificates;
    std::optional<ssl::stream<tcp::socket&>> secure;

    std::string leaving, next;  // the bytes that are being sent, and those after them
    std::vector<Done> waiting;  // to be called when `next` is sent
    bool sending = false, closed = false;
    size_t added = 0;  // bytes that a protocol has written since then
};

Wire::Wire(const asio::any_io_executor& executor) : Wire(tcp::socket(executor)) {}
Wire::Wire(tcp::socket socket) : inside(std::make_shared<Inside>(std::move(socket))) { SendAtOnce(inside->socket); }

Wire::executor_type Wire::get_executor() const { return inside->socket.get_executor(); }

void Wire::Connect(const std::string& host, const std::string& port, const Certificates& trusted, Done done) {
    inside->resolver.async_resolve(
        host, port, [=, inside = inside](Error unknown, const tcp::resolver::results_type& places) {
            if (unknown) return done(unknown);
            Reach(inside, places, places.begin(), [=](Error error) {
                SendAtOnce(inside->socket);
                if (error || !trusted) return done(error);
                inside->certificates = trusted;
                inside->secure.emplace(inside->socket, *trusted);
                SSL* const own = inside->secure->native_handle();
                SSL_set_tlsext_host_name(own, host.c_str());
                SSL_set1_host(own, host.c_str());
                inside->secure->async_handshake(ssl::stream_base::client, [inside, own, done](Error error) {
                    const auto doubt = static_cast<int>(SSL_get_verify_result(own));
                    done(error && doubt != X509_V_OK ? Error(doubt, distrust) : error);
                });
            });
        });
}

/// Tries one address after the other. One that doesn't answer, as IPv6 behind many routers, must not use up the time of
/// the next one.
void Wire::Reach(const std::shared_ptr<Inside>& inside, const Places& places, Places::const_iterator next, Done done) {
    constexpr std::chrono::milliseconds each(1500);
    const auto after = std::next(next);
    const auto patience = std::make_shared<asio::steady_timer>(inside->socket.get_executor(), each);
    if (after != places.end()) {
        patience->async_wait([inside](Error cancelled) {
            Error ignored;
            if (!cancelled) inside->socket.close(ignored);
        });
    }
    inside->socket.async_connect(*next, [=, done = std::move(done)](Error error) {
        patience->cancel();
        if (!error || after == places.end() || inside->closed) return done(error);
        Error ignored;
        inside->socket.close(ignored);
        Reach(inside, places, after, done);
    });
}

void Wire::AwaitFirstByte(Done done) {
    inside->socket.async_wait(tcp::socket::wait_read, [inside = inside, done](Error error) {
        const bool heard = !error && inside->socket.available(error) > 0;
        done(heard ? Error() : asio::error::eof);
    });
}

bool Wire::WantsEncryption() {
    constexpr uint8_t handshake = 22;
    uint8_t first = 0;
    Error ignored;
    inside->socket.receive(asio::buffer(&first, 1), tcp::socket::message_peek, ignored);
    return first == handshake;
}

void Wire::Encrypt(const Certificates& own, Done done) {
    inside->certificates = own;
    inside->secure.emplace(inside->socket, *own);
    inside->secure->async_handshake(ssl::stream_base::server, [inside = inside, done](Error error) { done(error); });
}

void Wire::Close() {
    Error ignored;
    inside->closed = true;
    inside->limit.cancel();
    inside->resolver.cancel();
    inside->socket.close(ignored);
}

void Wire::CloseAfter(std::chrono::milliseconds limit) {
    inside->limit.cancel();
    if (limit.count() == 0) return;
    inside->limit.expires_after(limit);
    inside->limit.async_wait([wire = *this](Error cancelled) mutable {
        if (!cancelled) wire.Close();
    });
}

void Wire::Read(asio::mutable_buffer buffer, DoneSome done) {
    const auto heard = [inside = inside, done = std::move(done)](Error error, size_t bytes) { done(error, bytes); };
    inside->secure ? inside->secure->async_read_some(buffer, heard) : inside->socket.async_read_some(buffer, heard);
}

// While earlier bytes are being sent, new ones are only added to `next` and count as written. They answer the other
// end's pings, so one that sends pings and reads nothing would fill the memory.
void Wire::Write(std::string bytes, DoneSome done) {
    const size_t amount = bytes.size();
    inside->next += bytes;
    if (inside->sending) {
        inside->added += amount;
        if (inside->added > mostAtOnce) Close();
        return asio::post(get_executor(), [done = std::move(done), amount] { done({}, amount); });
    }
    inside->waiting.push_back([done = std::move(done), amount](Error error) { done(error, error ? 0 : amount); });
    SendNext(inside);
}

void Wire::Send(std::string bytes, Done done) {
    if (inside->next.empty()) {
        inside->next = std::move(bytes);  // long texts aren't copied
    } else {
        inside->next += bytes;
    }
    inside->waiting.push_back(std::move(done));
    if (!inside->sending) SendNext(inside);
}

void Wire::SendNext(const std::shared_ptr<Inside>& inside) {
    inside->leaving = std::exchange(inside->next, {});
    inside->sending = true;
    inside->added = 0;
    const auto sent = [inside, waiting = std::exchange(inside->waiting, {})](Error error, size_t) {
        inside->sending = false;
        for (const Done& done : waiting) done(error);
        const bool more = !inside->next.empty() || !inside->waiting.empty();
        if (more && !inside->sending) SendNext(inside);
    };
    const auto buffer = asio::buffer(inside->leaving);
    inside->secure ? asio::async_write(*inside->secure, buffer, sent) : asio::async_write(inside->socket, buffer, sent);
}
