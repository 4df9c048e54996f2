#include "tools/bench/rogue.h"

#include <arpa/inet.h>
#include <cstdlib>
#include <netinet/in.h>
#include <sched.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "server/data.h"

namespace {

constexpr timeval patience{.tv_sec = 1};
constexpr in6_addr homeOfRogues{{{0xfd, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1}}};  // fd00::/56

std::string HeadOf(size_t length) {
    std::string head = "\x81";  // a text message in one piece
    const int sizeBytes = length < 126 ? 0 : length < 65536 ? 2 : 8;
    head += static_cast<char>(0x80 | (sizeBytes == 0 ? length : sizeBytes == 2 ? 126 : 127));
    for (int i = sizeBytes - 1; i >= 0; --i) head += static_cast<char>(length >> (8 * i));
    return head + std::string(4, '\0');  // a mask that changes nothing
}

}  // namespace

Rogue::Rogue(uint16_t port) : connection(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    const sockaddr_in own{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK + 1)}};
    if (bind(connection, reinterpret_cast<const sockaddr*>(&own), sizeof own) != 0) return;
    sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    setsockopt(connection, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
    setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    if (connect(connection, reinterpret_cast<sockaddr*>(&place), sizeof place) != 0) ThrowAway();
}

Rogue::Rogue(uint16_t port, const std::string& secret, const std::string& session, std::chrono::milliseconds later)
    : Rogue(port) {
    SignIn(secret, session, later);
}

Rogue::Rogue(uint16_t port, const std::string& secret, uint8_t network)
    : connection(socket(AF_INET6, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    const int yes = 1;
    sockaddr_in6 own{.sin6_family = AF_INET6, .sin6_addr = homeOfRogues};
    own.sin6_addr.s6_addr[7] = network;
    const sockaddr_in6 place{.sin6_family = AF_INET6, .sin6_port = htons(port), .sin6_addr = homeOfRogues};
    setsockopt(connection, IPPROTO_IPV6, IPV6_FREEBIND, &yes, sizeof yes);
    setsockopt(connection, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
    setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    const bool open = bind(connection, reinterpret_cast<const sockaddr*>(&own), sizeof own) == 0 &&
                      connect(connection, reinterpret_cast<const sockaddr*>(&place), sizeof place) == 0;
    if (open && Encrypts()) SignIn(secret, "", {});
}

bool MoveToIPv6Home() {
    return unshare(CLONE_NEWNET) == 0 &&
           std::system("ip link set lo up && ip -6 route add local fd00::/56 dev lo") == 0;
}

void Rogue::SignIn(const std::string& secret, const std::string& session, std::chrono::milliseconds later) {
    Send(
        "GET / HTTP/1.1\r\nHost: world\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
        "Sec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==\r\nSec-WebSocket-Version: 13\r\n\r\n");
    std::string welcome;
    for (char letter; !welcome.ends_with("\r\n\r\n") && Read(&letter, 1);) welcome += letter;
    std::this_thread::sleep_for(later);
    Say(R"({"do":"greet","id":0,"device":"rogue","session":")" + session + "\"}");
    Hear();
    Say(R"({"do":"signin","id":0,"provider":"bench","secret":")" + secret + "\"}");
    id = Data::FromJson(Hear()).value_or(Data()).At("account/id").Text();
    if (id.empty()) return;
    Say(R"({"do":"write","id":0,"in":"usi","put":[{"is":7,"at":"users/)" + id + "\"}]}");  // its colony is in "us7"
    Hear();
}

Rogue::~Rogue() { close(connection); }

bool Rogue::Say(std::string_view text) { return Begin(text.size(), text); }

bool Rogue::Begin(size_t length, std::string_view text) {
    if (!deaf && !id.empty()) ThrowAway();
    return Send(HeadOf(length) + std::string(text));  // in one piece: the system would delay a second one
}

std::string Rogue::Hear() {
    uint8_t head[2], size[8];
    if (!Read(reinterpret_cast<char*>(head), 2)) return "";
    size_t length = head[1];
    if (const size_t sizeBytes = length < 126 ? 0 : length == 126 ? 2 : 8) {
        if (!Read(reinterpret_cast<char*>(size), sizeBytes)) return "";
        length = 0;
        for (size_t i = 0; i < sizeBytes; ++i) length = length << 8 | size[i];
    }
    std::string text(length, '\0');
    return Read(text.data(), length) ? text : "";
}

bool Rogue::Send(std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t sent = secure ? SSL_write(secure.get(), bytes.data(), static_cast<int>(bytes.size()))
                                    : send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (sent <= 0) return false;
        bytes.remove_prefix(static_cast<size_t>(sent));
    }
    return true;
}

bool Rogue::Encrypts() {
    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(SSL_CTX_new(TLS_client_method()), SSL_CTX_free);
    secure.reset(SSL_new(context.get()));
    SSL_set_fd(secure.get(), connection);
    return SSL_connect(secure.get()) == 1;
}

bool Rogue::ChangeKeys() {
    return SSL_key_update(secure.get(), SSL_KEY_UPDATE_NOT_REQUESTED) == 1 && SSL_do_handshake(secure.get()) == 1;
}

bool Rogue::Read(char* to, size_t amount) {
    while (amount > 0) {
        const ssize_t read =
            secure ? SSL_read(secure.get(), to, static_cast<int>(amount)) : recv(connection, to, amount, 0);
        if (read <= 0) return false;
        to += read;
        amount -= static_cast<size_t>(read);
    }
    return true;
}

void Rogue::ThrowAway() {
    char waste[65536];
    while (recv(connection, waste, sizeof waste, MSG_DONTWAIT) > 0) {
    }
}
