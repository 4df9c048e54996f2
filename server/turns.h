#pragma once

#include <algorithm>
#include <deque>
#include <set>
#include <tuple>
#include <unordered_map>

/// Who has something to say and waits for a turn. It is the household's that has been given the least time so far, and
/// in it whoever came first: nobody holds others up more with a hundred names than with one, or with long messages than
/// with short ones.
class Turns {
public:
    bool Empty() const { return line.empty(); }

    void Join(const void* household, const void* who) {
        if (households.size() >= untilTidied) Tidy();
        Household& of = households[household];
        if (of.waiting.empty()) Place(household, std::max(of.given, now));  // what was not used before is not saved up
        of.waiting.push_back(who);
    }

    /// Takes whoever is next out of the line.
    const void* Next() {
        served = std::get<const void*>(*line.begin());
        Household& of = households[served];
        now = of.given;
        const void* who = of.waiting.front();
        of.waiting.pop_front();
        if (of.waiting.empty()) line.erase(line.begin());
        return who;
    }
    /// How long the turn has taken.
    void Took(double seconds) {
        const auto found = households.find(served);
        if (found == households.end()) return;  // the line was cleared meanwhile
        Household& of = found->second;
        of.lastTurn = seconds;
        if (!of.waiting.empty()) line.erase({of.given, of.number, served});
        const double given = of.given + seconds;
        of.waiting.empty() ? void(of.given = given) : Place(served, given);
    }
    /// How long the next one will take, if it is like that household's last.
    double Expected() const { return households.at(std::get<const void*>(*line.begin())).lastTurn; }

private:
    struct Household {
        std::deque<const void*> waiting;
        double given = 0, lastTurn = 0;  // seconds
        size_t number = 0;               // of equals the one that joined first
    };

    void Place(const void* household, double given) {
        Household& of = households[household];
        of.given = given;
        of.number = ++joined;
        line.emplace(given, of.number, household);
    }
    void Tidy() {
        std::erase_if(households,
                      [this](const auto& entry) { return entry.second.waiting.empty() && entry.second.given <= now; });
        untilTidied = 2 * households.size() + 1000;
    }

    std::unordered_map<const void*, Household> households;
    std::set<std::tuple<double, size_t, const void*>> line;
    const void* served = nullptr;
    double now = 0;  // what the household that is served had been given
    size_t joined = 0, untilTidied = 1000;
};
