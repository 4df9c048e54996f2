#pragma once

#include <deque>
#include <unordered_map>

/// Who has something to say and waits for a turn. Households take turns, and in each of them its members: whoever comes
/// with a hundred names holds others up no more than with one.
class Turns {
public:
    bool Empty() const { return households.empty(); }
    void Join(const void* household, const void* who) {
        std::deque<const void*>& members = waiting[household];
        if (members.empty()) households.push_back(household);
        members.push_back(who);
    }
    /// Takes whoever is next out of the line.
    const void* Next() {
        const auto next = waiting.find(households.front());
        households.pop_front();
        const void* who = next->second.front();
        next->second.pop_front();
        next->second.empty() ? void(waiting.erase(next)) : households.push_back(next->first);
        return who;
    }

private:
    std::deque<const void*> households;
    std::unordered_map<const void*, std::deque<const void*>> waiting;
};
