#pragma once

#include <atomic>
#include <condition_variable>
#include <mutex>

#include "server/data.h"
#include "server/sockets.h"

/// A player reduced to a connection: sends messages, and notes when answers and news arrive.
class Player {
public:
    using Clock = std::chrono::steady_clock;

    Player(uint16_t port, std::string secret)
        : socket(Network::Connect(
              "127.0.0.1:" + std::to_string(port), "",
              {[] {}, [this](std::string_view text) { Hear(*Data::FromJson(text)); }, [this] { sentAway = true; }})) {
        Data message;
        message.Put("do", "signin");
        message.Put("provider", "bench");
        message.Put("secret", std::move(secret));
        id = Ask(std::move(message)).At("account/id").Text();
    }

    Data Ask(Data message) {
        Say(std::move(message));
        WaitForAll();
        return last;
    }
    void Write(int value) {
        Data message;
        message.Put("do", "write");
        message.Put("in", "bdp");
        message.Put("put/0/at", "PVP/" + id + "/sh");
        message.Put("put/0/is", value);
        Say(std::move(message));
    }
    /// If it is called for several players, only the first of them who writes something counts as news.
    void ListenTo(const std::string& other) {
        Data message;
        message.Put("do", "listen");
        message.Put("in", "bdp");
        message.Put("at", "PVP/" + other + "/sh");
        Ask(std::move(message));
    }
    void WaitForAll() {
        std::unique_lock held(mutex);
        change.wait(held, [this] { return answered == said; });
    }
    /// Returns when the last news arrived. Gives up after 30 seconds.
    Clock::time_point WaitForNews(int amount) {
        std::unique_lock held(mutex);
        const bool heard = change.wait_for(held, std::chrono::seconds(30), [&] { return news >= amount; });
        return heard ? heardAt : Clock::now();
    }

    std::string id;
    std::atomic<bool> sentAway = false;

private:
    void Say(Data message) {
        message.Put("id", ++said);
        socket->Send(message.Json());
    }
    void Hear(Data message) {
        const std::lock_guard held(mutex);
        if (message["id"].Exists()) {
            ++answered;
            last = std::move(message);
        } else if (const auto on = message["on"].Whole(); follows.value_or(*on) == on) {
            follows = on;
            ++news;
            heardAt = Clock::now();
        }
        change.notify_all();
    }

    std::mutex mutex;
    std::condition_variable change;
    int said = 0, answered = 0, news = 0;
    std::optional<int64_t> follows;  // the listener whose news count: the first that got any
    Clock::time_point heardAt;
    Data last;
    std::shared_ptr<Socket> socket;
};
