/*
 * Carries out the operations that the panel offers: a rating calculation, time queries,
 * notifications and a blend of a tint. Both kinds of time query return a future at once and fill
 * it later, one from a thread with its own io_context, the other from the callback of a web
 * request. Both count milliseconds from 1900, so their answers can be compared, and both pass
 * failures on through the future. The blend is a routine that sets the tint step by step.
 */
#include "tools/test_panel/test_script.h"

#include <chrono>
#include <cmath>
#include <cstring>
#include <iomanip>
#include <sstream>
#include <thread>

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/udp.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/use_future.hpp>
#include <spdlog/spdlog.h>

#include "platform/services/notifications.h"
#include "platform/services/services.h"
#include "platform/stage/layout.h"
#include "server/sockets.h"

namespace asio = boost::asio;
using asio::ip::udp;

static const Behaviour known("TestScript", Behaviour::Adds<TestScript>);

// --- Numbers ---

std::vector<std::string> TestScript::CheckElo(int eelo, int pelo, int escore, int pscore, float porc, bool old) {
    constexpr float most = 20, half = 50;
    // The share the player is expected to reach, between 0 and 1. Equal ratings give 0.5; 1200
    // against an opponent with 1600 gives 1 / (1 + 10), about 0.09.
    const auto expected = [](int opponent, int player) {
        const float better = static_cast<float>(opponent) - static_cast<float>(player);
        return 1 / (1 + std::pow(10.0f, better / 400));
    };
    std::vector<std::string> lines;
    const auto tell = [&lines](std::string_view what, float number) {
        lines.push_back(fmt::format("{} {:g}", what, number));
        spdlog::info("{}", lines.back());
    };
    float bonus = 0;
    if (old) {
        const float byScores = expected(escore, pscore);
        tell("expected", byScores);
        // With 80 percent and equal scores this is 20 * (0.8 - 0.5) = 6. A result below the
        // expectation gives 0, not a deduction.
        bonus = std::clamp(most * (porc / 100 - byScores), 0.0f, most);
        tell("bonus", bonus);
    }
    const float exact = most * (porc / 100 - expected(eelo, pelo)) + bonus;
    // Rounds to the nearest whole number. The sign is then limited by the outcome: 40 percent by
    // 1200 against 1600 comes to about 6.2, but counts as a defeat and gives 0. From 50 percent on
    // it is a win.
    const auto change = static_cast<int>(std::nearbyint(static_cast<double>(exact)));
    // A win never costs points, and a defeat never earns any.
    const int player = porc < half ? std::min(change, 0) : std::max(change, 0);
    tell("player", static_cast<float>(player));
    // Negated as an int, since a float would turn 0 into "-0".
    tell("opponent", static_cast<float>(-player));
    return lines;
}

// --- The time on other machines ---

namespace {

constexpr const char* timePort = "123";
// 70 years with 17 leap days: 25,567 days of 86,400 seconds.
constexpr int64_t secondsTo1970 = 2'208'988'800;  // from 1900 on

struct Failure : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The time at which a time server sent its answer, in milliseconds since 1900.
int64_t ReadMoment(const std::array<uint8_t, 48>& answer) {
    // The answer has its highest byte first, so this swap suits a little-endian machine. Returning
    // 64 bits keeps the multiplication by 1000 below from overflowing.
    const auto number = [&answer](size_t at) -> int64_t {
        uint32_t bytes;
        std::memcpy(&bytes, &answer[at], sizeof bytes);
        return TestScript::SwapEndianness(bytes);
    };
    // The second number is a fraction in units of 1/2^32 second: 0x80000000 becomes 500 ms.
    return number(40) * 1000 + (number(44) * 1000 >> 32);
}

asio::awaitable<int64_t> Ask(std::string server) {
    // 3 * 8 + 3: the version stands above the lowest three bits, which hold the mode.
    constexpr uint8_t versionAndMode = 27;  // version 3, from a client
    const WebAddress address = WebAddress::Parse(server);
    // The parsed port counts only if the address itself ends with it; otherwise the time port is
    // used.
    const std::string port = server.ends_with(':' + address.port) ? address.port : timePort;
    const auto executor = co_await asio::this_coro::executor;
    udp::resolver resolver(executor);
    const auto found = co_await resolver.async_resolve(address.host, port, asio::use_awaitable);
    const udp::endpoint place = *found.begin();
    udp::socket socket(executor, place.protocol());
    // Sends nothing yet. It fixes the other side, so that only datagrams from there are received.
    socket.connect(place);
    std::array<uint8_t, 48> message{versionAndMode};
    co_await socket.async_send(asio::buffer(message), asio::use_awaitable);
    const size_t bytes = co_await socket.async_receive(asio::buffer(message), asio::use_awaitable);
    // The buffer still holds the question, so a shorter answer would leave old bytes where the
    // time is read.
    if (bytes < message.size()) throw Failure(fmt::format("The answer has only {} bytes", bytes));
    co_return ReadMoment(message);
}

/// Asks on a detached thread: looking up the server's name can't be interrupted, and may take longer than the query.
TestScript::NetworkTime AskTimeServer(const std::string& server, int seconds) {
    std::promise<int64_t> promise;
    // Has to be taken before the promise moves into the thread.
    TestScript::NetworkTime time = promise.get_future();
    std::thread([server, seconds, promise = std::move(promise)]() mutable {
        asio::io_context context;
        std::future<int64_t> asked = asio::co_spawn(context, Ask(server), asio::use_future);
        context.run_for(std::chrono::seconds(seconds));
        try {
            // The context stops by itself once Ask has finished. If it hasn't, time ran out, and
            // asked.get() would wait forever because nothing runs the context any more.
            if (!context.stopped()) throw Failure(fmt::format("No answer in {} s", seconds));
            promise.set_value(asked.get());
        } catch (const boost::system::system_error& error) {  // what() adds details that only matter inside Boost
            promise.set_exception(std::make_exception_ptr(Failure(error.code().message())));
        } catch (...) {
            promise.set_exception(std::current_exception());
        }
    }).detach();
    return time;
}

/// "Thu, 28 May 2026 12:00:00 GMT", in milliseconds since 1900.
int64_t ReadDate(const std::string& date) {
    std::istringstream text(date);
    // Day and month names are English, whatever the program's locale is.
    text.imbue(std::locale::classic());
    std::tm moment{};
    text >> std::get_time(&moment, "%a, %d %b %Y %H:%M:%S GMT");
    if (!text) throw Failure("This is no date: \"" + date + "\"");
    // timegm reads the fields as UTC, where mktime would apply the local time zone.
    return (timegm(&moment) + secondsTo1970) * 1000;
}

/// The time in the header "Date", which web servers send with every page.
TestScript::NetworkTime AskWebServer(const std::string& address, int seconds) {
    // Shared, because the callback may outlive this call and a promise can't be copied.
    const auto promise = std::make_shared<std::promise<int64_t>>();
    const std::string page = address.find("://") == address.npos ? "https://" + address : address;
    Network::Fetch(page, Services::Authority(), seconds, [promise](int status, const auto&, const std::string& date) {
        try {
            // Other statuses are accepted, even 404, since only the date matters.
            if (status == 0) throw Failure("No answer");
            promise->set_value(ReadDate(date));
        } catch (...) {
            promise->set_exception(std::current_exception());
        }
    });
    return promise->get_future();
}

}  // namespace

std::span<const TestScript::TimeQuery> TestScript::TimeQueries() {
    // Static, so the returned span stays valid. The names are also those of the panel's rows.
    static constexpr TimeQuery queries[] = {{"GetNetworkTime", "servera", 3, AskTimeServer},
                                            {"GetNetworkTime2", "servera", 3, AskTimeServer},
                                            {"GetNetworkTime3", "serverb", 5, AskTimeServer},
                                            {"GetNetworkTime4", "serverb", 5, AskTimeServer},
                                            {"GetNetworkTimeNew", "web", 5, AskWebServer}};
    return queries;
}

// --- Notifications ---

void TestScript::ShowNoti(const std::string& title, const std::string& texto, int seconds, int id) {
    Notifications::Schedule(id, title, texto, seconds);
}

void TestScript::CancelNoti(int id) { Notifications::Cancel(id); }

// --- Colours ---

Routine TestScript::LerpColor() {
    co_await Blend({}, dawn);
    // `night` is read only now, so a change during the first blend still counts.
    co_await Blend(dawn, night);
}

Routine TestScript::Blend(Colour from, Colour to) {
    // Both values have to be above 0. With 15 and 0.2 a step is about 0.013, so a blend takes some
    // 75 steps.
    for (float progress = 0;; progress += smoothness / duration) {
        mat = Mix(from, to, std::min(progress, 1.0f));
        co_await Seconds(smoothness);
        // Checked after the wait, so the final colour, capped at progress 1, is set and held for
        // one step. Equal colours need just one.
        if (progress >= 1 || from == to) co_return;
    }
}
