#include "server/sockets.h"

#include <map>
#include <mutex>
#include <thread>

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <openssl/rand.h>
#include <spdlog/spdlog.h>

#include "server/certificates.h"

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::use_awaitable;
using asio::ip::tcp;

// The web socket library calls these to close the connection below a web socket.
void beast_close_socket(Wire& wire) { wire.Close(); }
void teardown(beast::role_type, Wire& wire, Wire::Error&) { wire.Close(); }
template <class Handler>
void async_teardown(beast::role_type, Wire& wire, Handler&& handler) {
    wire.Close();
    asio::post(wire.get_executor(), [handler = std::forward<Handler>(handler)]() mutable { handler(Wire::Error()); });
}

namespace {

constexpr size_t longestAtFirst = 64 << 10;
constexpr size_t longestPage = 1 << 20;
constexpr size_t readAtOnce = 64 << 10;
constexpr std::chrono::seconds handshake(10), idle(20), longestMessage(300);

class Connection;

/// Lets other threads reach connections while the network is running.
struct Gate {
    std::mutex mutex;
    bool open = true;
    std::vector<std::weak_ptr<Connection>> speaking;  // connections with text to send
};

struct Engine {
    std::shared_ptr<Gate> gate = std::make_shared<Gate>();
    asio::io_context context;
    asio::executor_work_guard<asio::io_context::executor_type> work{context.get_executor()};
    std::thread thread{[this] { Run(); }};

    void Run() {
        while (!context.stopped()) {
            try {
                context.run();
            } catch (const std::exception& error) {
                spdlog::error("On the network's thread: {}", error.what());
            }
        }
    }
    void Stop() {
        {
            const std::lock_guard held(gate->mutex);
            gate->open = false;
        }
        context.stop();
        if (thread.joinable()) thread.join();
    }
    ~Engine() { Stop(); }
};
std::unique_ptr<Engine> engine;

/// Doesn't destroy the engine: that would wait for a name lookup in progress.
void StopAtExit() {
    if (!engine) return;
    engine->Stop();
    engine.release();
}

asio::io_context& Context() {
    if (!engine) {
        spdlog::default_logger();  // so that the thread ends before the log does
        [[maybe_unused]] static const int atEnd = std::atexit(StopAtExit);
        engine = std::make_unique<Engine>();
    }
    return engine->context;
}

/// Lets a coroutine wait for an operation that reports its end through a callback.
template <class Start>
asio::awaitable<void> CallBack(Start start) {
    co_await asio::async_initiate<decltype(use_awaitable), void(Wire::Error)>(
        [&](auto handler) {
            const auto kept = std::make_shared<decltype(handler)>(std::move(handler));
            start([kept](Wire::Error error) { std::move (*kept)(error); });
        },
        use_awaitable);
}

/// Appends a text as a web socket frame. The stream could do that too, but for a short text that takes longer than
/// sending it, and most messages of a world are short.
void AddFrame(std::string& to, std::string_view text, beast::role_type from) {
    const size_t length = text.size();
    const int sizeBytes = length < 126 ? 0 : length < 65536 ? 2 : 8;
    const bool masked = from == beast::role_type::client;
    to += '\x81';  // a complete text message
    to += static_cast<char>((masked ? 0x80 : 0) | (sizeBytes == 0 ? length : sizeBytes == 2 ? 126 : 127));
    for (int i = sizeBytes - 1; i >= 0; --i) to += static_cast<char>(length >> (8 * i));
    if (!masked) {
        to += text;
        return;
    }
    uint8_t mask[4];
    RAND_bytes(mask, sizeof mask);
    to.append(std::begin(mask), std::end(mask));
    for (size_t i = 0; i < length; ++i) to += static_cast<char>(text[i] ^ mask[i % 4]);
}

/// One end of a connection. It lives on the network's thread for as long as it reads from the other end.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(Wire wire, beast::role_type role) : stream(std::move(wire)), role(role) {
        stream.read_message_max(longestAtFirst);
        stream.set_option(websocket::stream_base::timeout{handshake, idle, true});
    }

    /// Thread-safe. Returns the bytes that now wait, and how many of them are new. If all are, `SendAll` has to be
    /// called.
    std::pair<size_t, size_t> Add(std::string_view text) {
        const std::lock_guard held(mutex);
        const size_t before = added.size();
        AddFrame(added, text, role);
        return {added.size(), added.size() - before};
    }
    void SendAll() {
        if (!open || sending) return;
        std::string leaving;
        {
            const std::lock_guard held(mutex);
            leaving.swap(added);
        }
        if (leaving.empty()) return;
        sending = true;
        const size_t bytes = leaving.size();
        stream.next_layer().Send(std::move(leaving), [weak = weak_from_this(), bytes](Wire::Error error) {
            const auto self = weak.lock();
            if (!self) return;
            self->sending = false;
            if (self->events.taken) self->events.taken(bytes);
            error ? self->Break() : self->SendAll();
        });
    }

    void Break() {
        if (std::exchange(broken, true)) return;
        stream.next_layer().Close();
        const auto atOnce = [](size_t) { return std::chrono::milliseconds(0); };
        const SocketEvents last = std::exchange(events, {[] {}, [](std::string_view) {}, [] {}, atOnce});
        if (last.closed) last.closed();
    }

    /// Runs a coroutine of this connection; an error in it closes the connection.
    void Spawn(asio::awaitable<void> work) {
        asio::co_spawn(stream.get_executor(), std::move(work), [self = shared_from_this()](std::exception_ptr error) {
            if (error) self->Break();
        });
    }

    /// As a client: connects to a world, then reads from it until the connection is closed.
    asio::awaitable<void> Reach(WebAddress address, Wire::Certificates trusted) {
        Wire& wire = stream.next_layer();
        wire.CloseAfter(handshake);
        try {
            co_await CallBack([&](Wire::Done done) { wire.Connect(address.host, address.port, trusted, done); });
            wire.CloseAfter({});
            co_await stream.async_handshake(address.host, "/", use_awaitable);
        } catch (const boost::system::system_error& error) {
            const bool closed = error.code() == asio::error::operation_aborted;
            if (events.failed) events.failed(closed ? "no answer" : error.code().message());
            throw;
        }
        co_await Hear();
    }

    asio::awaitable<void> Hear() {
        if (broken) co_return;  // closed while it was being opened
        open = true;
        SendAll();
        events.opened();
        beast::flat_buffer buffer;
        while (true) {
            co_await HearMessage(buffer);
            events.message({static_cast<const char*>(buffer.cdata().data()), buffer.size()});
            buffer.clear();
            if (buffer.capacity() > longestAtFirst) buffer.shrink_to_fit();
        }
    }

    websocket::stream<Wire> stream;
    SocketEvents events;

private:
    /// Reads a message in pieces, as they arrive. A guest has `longestMessage` to finish one.
    asio::awaitable<void> HearMessage(beast::flat_buffer& buffer) {
        asio::steady_timer pause(stream.get_executor());
        bool whole = false, limited = false;
        while (!whole) {
            size_t bytes = co_await stream.async_read_some(buffer, readAtOnce, use_awaitable);
            whole = stream.is_message_done();
            if (!events.arrived) continue;
            if (whole == limited) stream.next_layer().CloseAfter(whole ? std::chrono::seconds(0) : longestMessage);
            limited = !whole;
            for (auto rest = events.arrived(bytes); rest.count() > 0; rest = events.arrived(0)) {
                // Not for long: a closed connection is kept until the pause ends.
                pause.expires_after(std::min<std::chrono::milliseconds>(rest, std::chrono::seconds(1)));
                co_await pause.async_wait(use_awaitable);
            }
        }
    }

    const beast::role_type role;
    std::mutex mutex;
    std::string added;
    bool open = false, sending = false, broken = false;
};

/// Lets other threads use a connection.
class Handle final : public Socket {
public:
    explicit Handle(const std::shared_ptr<Connection>& connection) : gate(engine->gate), connection(connection) {}

    size_t Send(std::string_view text) override {
        size_t more = 0;
        Reach([&](const std::shared_ptr<Connection>& alive) {
            size_t waiting = 0;
            std::tie(waiting, more) = alive->Add(text);
            if (waiting > more) return;
            gate->speaking.push_back(alive);
            if (gate->speaking.size() == 1) asio::post(alive->stream.get_executor(), [gate = gate] { SendAll(*gate); });
        });
        return more;
    }
    void Close() override {
        Reach([](const auto& alive) { Post(alive, [](Connection& alive) { alive.Break(); }); });
    }
    void Allow(size_t bytes) override {
        Reach([&](const auto& alive) {
            Post(alive, [bytes](Connection& alive) { alive.stream.read_message_max(bytes); });
        });
    }

private:
    /// Sends for all connections that have got new text meanwhile: a task for each would cost as much as the sending.
    static void SendAll(Gate& gate) {
        std::vector<std::weak_ptr<Connection>> speaking;
        {
            const std::lock_guard held(gate.mutex);
            speaking.swap(gate.speaking);
        }
        for (const auto& connection : speaking) {
            if (const auto alive = connection.lock()) alive->SendAll();
        }
    }
    template <class Call>
    void Reach(const Call& call) const {
        const std::lock_guard held(gate->mutex);
        const auto alive = gate->open ? connection.lock() : nullptr;
        if (alive) call(alive);
    }
    template <class Call>
    static void Post(const std::shared_ptr<Connection>& alive, Call call) {
        asio::post(alive->stream.get_executor(), [alive, call] { call(*alive); });
    }

    std::shared_ptr<Gate> gate;
    std::weak_ptr<Connection> connection;
};

// --- Worlds ---

using OpenDoor = std::shared_ptr<const Network::Door>;

/// Turns an IPv4 address that is written as IPv6 back into IPv4.
asio::ip::address Plain(const asio::ip::address& ip) {
    const bool mapped = ip.is_v6() && ip.to_v6().is_v4_mapped();
    return mapped ? make_address_v4(asio::ip::v4_mapped, ip.to_v6()) : ip;
}

std::string HouseholdOf(const asio::ip::address& ip) {
    if (!ip.is_v6()) return ip.to_string();
    constexpr int ofHome = 7;  // bytes: many providers give a home 256 networks
    auto bytes = ip.to_v6().to_bytes();
    std::fill(bytes.begin() + ofHome, bytes.end(), 0);
    return asio::ip::address_v6(bytes).to_string();
}

/// Connections that have not come in yet, by household. They cost the server little, but anybody can open thousands,
/// until nobody else gets one. So a household with too many loses its oldest.
class Porch {
public:
    /// Counts a connection until this is destroyed.
    class Place {
    public:
        Place(std::shared_ptr<Porch> all, std::string household, const Wire& wire)
            : all(std::move(all)), household(std::move(household)), number(this->all->next++) {
            constexpr size_t most = 400;
            auto& together = this->all->wires[this->household];
            together.emplace(number, wire);
            if (together.size() <= most) return;
            together.begin()->second.Close();
            together.erase(together.begin());
        }
        ~Place() {
            const auto together = all->wires.find(household);
            if (together == all->wires.end()) return;
            together->second.erase(number);
            if (together->second.empty()) all->wires.erase(together);
        }
        Place(const Place&) = delete;

    private:
        const std::shared_ptr<Porch> all;
        const std::string household;
        const int64_t number;
    };

private:
    std::map<std::string, std::map<int64_t, Wire>> wires;  // the oldest first
    int64_t next = 0;
};

asio::awaitable<void> Welcome(Wire wire, OpenDoor door, Wire::Certificates own, std::shared_ptr<Porch> porch,
                              asio::ip::address from) {
    const Porch::Place place(porch, HouseholdOf(from), wire);
    wire.CloseAfter(handshake);
    if (own) {
        co_await CallBack([&](Wire::Done done) { wire.AwaitFirstByte(done); });
        // Games on the world's own machine come unencrypted, as before the world was opened to others: for its host,
        // localhost stays the place where his colony is. Nobody may do more for coming from there, since a proxy on
        // this machine may bring strangers.
        if (from.is_loopback() && !wire.WantsEncryption()) own = nullptr;
    }
    if (own) {
        const auto wait = door->mayEncrypt(HouseholdOf(from));
        if (!wait) co_return wire.Close();
        asio::steady_timer turn(wire.get_executor(), *wait);
        co_await turn.async_wait(use_awaitable);
    }
    wire.CloseAfter(handshake);
    if (own) co_await CallBack([&](Wire::Done done) { wire.Encrypt(own, done); });
    // Only the header of a request is ever read, since no proper request has a body here.
    beast::flat_buffer buffer;
    http::request_parser<http::empty_body> parser;
    co_await http::async_read_header(wire, buffer, parser, use_awaitable);
    const http::request<http::empty_body>& request = parser.get();
    if (!websocket::is_upgrade(request)) {
        const std::string text = door->page({request.target().data(), request.target().size()}, from.to_string());
        http::response<http::string_body> answer(text.empty() ? http::status::not_found : http::status::ok,
                                                 request.version(), text);
        answer.set(http::field::content_type, "text/plain; charset=utf-8");
        answer.keep_alive(false);
        answer.prepare_payload();
        co_await http::async_write(wire, answer, use_awaitable);
        wire.Close();
        co_return;
    }
    wire.CloseAfter({});
    const auto connection = std::make_shared<Connection>(std::move(wire), beast::role_type::server);
    co_await connection->stream.async_accept(request, use_awaitable);
    connection->events = door->enter(std::make_shared<Handle>(connection), HouseholdOf(from));
    connection->Spawn(connection->Hear());
}

/// Lets everybody in who waits at the door, again and again. With only one for each turn of the network's thread, a
/// stranger who keeps it busy and opens a thousand connections a second would keep all others waiting.
asio::awaitable<void> Open(std::shared_ptr<tcp::acceptor> acceptor, OpenDoor door, std::shared_ptr<OwnCertificate> own,
                           std::shared_ptr<Porch> porch) {
    constexpr int atOnce = 1000;
    const auto executor = acceptor->get_executor();
    const auto letIn = [&](tcp::socket socket) {
        Wire::Error gone;
        const asio::ip::address from = Plain(socket.remote_endpoint(gone).address());
        if (gone) return;
        Wire wire(std::move(socket));
        auto closeIfFailed = [wire](std::exception_ptr failed) mutable {
            if (failed) wire.Close();
        };
        asio::co_spawn(executor, Welcome(wire, door, own->Now(), porch, from), std::move(closeIfFailed));
    };
    acceptor->non_blocking(true);
    while (true) {
        Wire::Error error;
        co_await acceptor->async_wait(tcp::acceptor::wait_read, asio::redirect_error(use_awaitable, error));
        for (int i = 0; i < atOnce && !error; ++i) {
            tcp::socket socket(executor);
            acceptor->accept(socket, error);
            if (!error) letIn(std::move(socket));
        }
        if (!error || error == asio::error::would_block || error == asio::error::connection_aborted) continue;
        asio::steady_timer pause(executor, std::chrono::milliseconds(100));  // too many open files, for instance
        co_await pause.async_wait(use_awaitable);
    }
}

/// Looks after the certificate also while nobody comes: the log should tell in time that it will run out.
asio::awaitable<void> Watch(std::shared_ptr<OwnCertificate> own) {
    asio::steady_timer pause(co_await asio::this_coro::executor);
    while (own->Now()) {
        pause.expires_after(std::chrono::seconds(10));
        co_await pause.async_wait(use_awaitable);
    }
}

// --- Pages ---

using PageThen = std::function<void(int, std::string, std::string)>;

asio::awaitable<void> Ask(Wire wire, WebAddress address, Wire::Certificates trusted, std::shared_ptr<PageThen> then) {
    co_await CallBack([&](Wire::Done done) { wire.Connect(address.host, address.port, trusted, done); });
    http::request<http::string_body> request(http::verb::get, "/" + address.path, 11);
    request.set(http::field::host, address.host);
    request.set(http::field::user_agent, "Burrowick");
    request.set(http::field::connection, "close");
    co_await http::async_write(wire, request, use_awaitable);

    beast::flat_buffer buffer;
    http::response_parser<http::string_body> parser;
    parser.body_limit(boost::none);
    parser.eager(true);
    Wire::Error error;
    while (!error && !parser.is_done() && parser.get().body().size() < longestPage) {
        co_await http::async_read_some(wire, buffer, parser, asio::redirect_error(use_awaitable, error));
    }
    wire.Close();
    if (!parser.is_header_done()) co_return;
    std::string text = std::move(parser.get().body());
    text.resize(std::min(text.size(), longestPage));
    const std::string date(parser.get()[http::field::date]);
    if (*then) std::exchange(*then, {})(static_cast<int>(parser.get().result_int()), std::move(text), date);
}

}  // namespace

WebAddress WebAddress::Parse(std::string_view text) {
    WebAddress address;
    if (const size_t end = text.find("://"); end != text.npos) {
        address.scheme = text.substr(0, end);
        text.remove_prefix(end + 3);
    }
    const size_t slash = text.find('/');
    if (slash != text.npos) address.path = text.substr(slash + 1);
    std::string_view place = text.substr(0, slash);
    const size_t colon = place.rfind(':'), bracket = place.rfind(']');
    if (colon != place.npos && (bracket == place.npos ? place.find(':') == colon : colon > bracket)) {
        address.port = place.substr(colon + 1);
        place = place.substr(0, colon);
    }
    if (place.starts_with('[') && place.ends_with(']')) place = place.substr(1, place.size() - 2);
    address.host = place;
    if (address.port.empty()) {
        address.port = address.scheme == "https" ? "443" : address.scheme == "http" ? "80" : Network::defaultPort;
    }
    return address;
}

bool WebAddress::Loopback() const {
    if (host == "localhost") return true;
    boost::system::error_code error;
    const auto ip = asio::ip::make_address(host, error);
    return !error && ip.is_loopback();
}

std::string WebAddress::Place() const { return (host.find(':') == host.npos ? host : '[' + host + ']') + ':' + port; }

std::shared_ptr<Socket> Network::Connect(const std::string& text, const std::string& authority, SocketEvents events) {
    const WebAddress address = WebAddress::Parse(text);
    const bool plain = address.Loopback() && address.scheme != "wss";
    const auto connection = std::make_shared<Connection>(Wire(Context().get_executor()), beast::role_type::client);
    connection->stream.read_message_max(0);  // the world is trusted
    connection->events = std::move(events);
    connection->Spawn(connection->Reach(address, plain ? nullptr : TrustFor(authority)));
    return std::make_shared<Handle>(connection);
}

uint16_t Network::Listen(Door door) try {
    Wire::Error error;
    const auto ip = asio::ip::make_address(door.address, error);
    if (error) throw std::runtime_error("\"" + door.address + "\" is no address of this machine");
    const auto own = std::make_shared<OwnCertificate>(door.certificate, door.key);
    if (!own->Now() && !ip.is_loopback()) {
        throw std::runtime_error("A world that is open to other machines needs a certificate and its key");
    }
    const auto shared = std::make_shared<Door>(std::move(door));
    const auto porch = std::make_shared<Porch>();
    const auto open = [&](const asio::ip::address& at, uint16_t port) {
        const auto acceptor = std::make_shared<tcp::acceptor>(Context(), tcp::endpoint(at, port));
        asio::co_spawn(Context(), Open(acceptor, shared, own, porch), asio::detached);
        return acceptor->local_endpoint().port();
    };
    const uint16_t port = open(ip, shared->port);
    asio::co_spawn(Context(), Watch(own), asio::detached);
    if (!ip.is_loopback() && !ip.is_unspecified()) {
        try {
            open(asio::ip::address_v4::loopback(), port);
        } catch (const boost::system::system_error& error) {
            spdlog::warn("Games on this machine can't join at localhost: {}", error.code().message());
        }
    }
    return port;
} catch (const boost::system::system_error& error) {
    throw std::runtime_error("The world cannot be opened to others: " + error.code().message());
}

void Network::Fetch(const std::string& text, const std::string& authority, double secondsAtMost,
                    std::function<void(int, std::string, std::string)> then) {
    const WebAddress address = WebAddress::Parse(text);
    Wire wire(Context().get_executor());
    const auto waiting = std::make_shared<PageThen>(std::move(then));
    const auto giveUp = [waiting] {
        if (*waiting) std::exchange(*waiting, {})(0, "", "");
    };
    // Not done with `Wire::CloseAfter`, since a name lookup can't be interrupted.
    const std::chrono::milliseconds patience(static_cast<int64_t>(secondsAtMost * 1000));
    const auto limit = std::make_shared<asio::steady_timer>(Context(), patience);
    limit->async_wait([wire, giveUp](Wire::Error) mutable {
        wire.Close();
        giveUp();
    });
    asio::co_spawn(Context(), Ask(wire, address, address.scheme == "https" ? TrustFor(authority) : nullptr, waiting),
                   [limit, giveUp](std::exception_ptr) {
                       limit->cancel();
                       giveUp();
                   });
}

void Network::Stop() {
    if (engine) engine->Stop();  // first, since connections that arrive until then still use `engine`
    engine.reset();
}
