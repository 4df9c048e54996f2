#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "server/allowance.h"
#include "server/data.h"

struct Attempt;

/// What a member may do many times, but not all the time. Beyond some at once, the next ones wait their turn. None is
/// refused: after an outage, a game sends everything at once, and doesn't repeat what was refused.
///
/// All connections of a member count together. Only used on the world's thread.
class Paces {
public:
    /// The allowance that has to be refilled before the member may send this message; null if it needn't wait.
    std::shared_ptr<Allowance> Owes(const Attempt& attempt, const Data& message);
    /// Call this after each message, with the answer to it.
    void Pay(const Attempt& attempt, const Data& message, const Data& answer);

private:
    void Tidy();

    std::unordered_map<std::string, std::shared_ptr<Allowance>> allowances;  // by member, and number of the kind
    size_t untilTidied = 1000;
};
