#pragma once

#include <algorithm>
#include <deque>
#include <set>
#include <tuple>
#include <unordered_map>

/// The queue of clients that wait for a turn. The next turn goes to the household (all clients from one address) that
/// has been given the least time so far, and within it to the client that came first. So nobody holds others up more
/// with a hundred accounts than with one, or with long messages than with short ones.
class Turns {
public:
    bool Empty() const { return queue.empty(); }

    void Join(const void* household, const void* who) {
        if (households.size() >= untilTidied) Tidy();
        Household& of = households[household];
        if (of.waiting.empty()) Place(household, std::max(of.given, now));  // unused time isn't saved up
        of.waiting.push_back(who);
    }

    /// Removes the next client from the queue and returns it.
    const void* Next() {
        served = std::get<const void*>(*queue.begin());
        Household& of = households[served];
        now = of.given;
        const void* who = of.waiting.front();
        of.waiting.pop_front();
        if (of.waiting.empty()) queue.erase(queue.begin());
        return who;
    }
    /// Call this after each turn with the time it took.
    void Took(double seconds) {
        const auto found = households.find(served);
        if (found == households.end()) return;  // the queue was cleared meanwhile
        Household& of = found->second;
        of.lastTurn = seconds;
        if (!of.waiting.empty()) queue.erase({of.given, of.number, served});
        const double given = of.given + seconds;
        of.waiting.empty() ? void(of.given = given) : Place(served, given);
    }
    /// How long the next turn will take if it is like that household's last one.
    double Expected() const { return households.at(std::get<const void*>(*queue.begin())).lastTurn; }

private:
    struct Household {
        std::deque<const void*> waiting;
        double given = 0, lastTurn = 0;  // seconds
        size_t number = 0;               // of households with equal time, the lower number is first
    };

    void Place(const void* household, double given) {
        Household& of = households[household];
        of.given = given;
        of.number = ++joined;
        queue.emplace(given, of.number, household);
    }
    void Tidy() {
        std::erase_if(households,
                      [this](const auto& entry) { return entry.second.waiting.empty() && entry.second.given <= now; });
        untilTidied = 2 * households.size() + 1000;
    }

    std::unordered_map<const void*, Household> households;
    std::set<std::tuple<double, size_t, const void*>> queue;
    const void* served = nullptr;
    double now = 0;  // the time that the served household had been given before
    size_t joined = 0, untilTidied = 1000;
};
