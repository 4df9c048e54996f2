// How long the server can do nothing else while a player looks for an opponent or opens a leaderboard.
#include <condition_variable>
#include <cstdio>
#include <mutex>

#include "tools/bench/crowd.h"
#include "tools/bench/stopwatch.h"
#include "tools/passing_folder.h"

namespace {

constexpr int players = 20'000, times = 500;

/// Writes each answer as JSON first, as for a real connection, so that this is measured too.
class Searcher : public Guest {
public:
    void Deliver(const Data& message) override {
        const std::string said = message.Json();
        const std::lock_guard held(mutex);
        ++heard;
        found = message["found"].Children().size();
        change.notify_all();
    }
    void Dismiss(const std::string&) override {}
    size_t WaitFor(int answers) {
        std::unique_lock held(mutex);
        change.wait(held, [&] { return heard >= answers; });
        return found;
    }

private:
    std::mutex mutex;
    std::condition_variable change;
    int heard = 0;
    size_t found = 0;
};

void Measure(World& world, const char* name, const std::string& question) {
    const auto searcher = std::make_shared<Searcher>();
    world.Enter(searcher);
    const std::string secret(40, 'x');
    world.Receive(searcher, *Data::FromJson(R"({"do":"signin","id":0,"provider":"bench","secret":")" + secret + "\"}"));
    searcher->WaitFor(1);
    const Data message = *Data::FromJson(R"({"do":"find","id":1,)" + question + "}");
    size_t found = 0;
    const double all = Milliseconds([&] {
        for (int i = 0; i < times; ++i) world.Receive(searcher, message);
        found = searcher->WaitFor(1 + times);
    });
    std::printf("search: ms for %-28s %10.2f (%zu found among %d players)\n", name, all / times, found, players);
    world.Leave(searcher);
}

}  // namespace

void BenchSearches() {
    const PassingFolder folder;
    FillLists(folder.path, players);
    World world(folder.path);
    const std::string match = R"("in":"bdm","at":"Match","by":"elo",)",
                      board = R"("in":"us1","at":"Ranking","by":"Rating",)";
    Measure(world, "an opponent", match + R"("from":1500,"to":2500,"first":200,"start":0.9)");
    Measure(world, "the board of all", board + R"("last":85)");
    Measure(world, "the board of a league", board + R"("from":2000,"to":2999,"last":85)");
}
