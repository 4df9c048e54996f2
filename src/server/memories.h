#pragma once

#include <deque>
#include <list>
#include <map>
#include <string>
#include <unordered_map>

#include "server/data.h"

/// Remembers the latest writes of each player, so that a write that is sent again after a broken connection is done
/// only once. Each start of the game is a session, which numbers its messages in ascending order. Those to one instance
/// are done in this order, but some wait while later ones to other instances are done. Times are in milliseconds.
class Memories {
public:
    /// The answer to a write that was done before; empty for a new one.
    std::optional<Data> Recall(const std::string& member, const std::string& session, const std::string& instance,
                               int64_t message) const;
    void Remember(const std::string& member, const std::string& session, const std::string& instance, int64_t message,
                  const Data& answer, int64_t now);

private:
    struct Refusal {
        int64_t message, time;
        std::string answer;  // as JSON, which takes the least room
    };
    struct Session {
        std::string name;
        std::map<std::string, int64_t, std::less<>> done{};  // the latest message to each instance
        std::deque<Refusal> refusals{};                      // the latest answers that were not simply "done"
        size_t size = 0;                                     // in bytes
    };
    struct Player {
        std::string member;
        std::deque<Session> sessions;
        int64_t used = 0;
    };
    Session& Find(const std::string& member, const std::string& name, int64_t now);
    void Resize(Session& session, size_t bytes);
    void ForgetFirst();

    std::list<Player> players;  // in the order of their latest writes
    std::unordered_map<std::string, std::list<Player>::iterator> byMember;
    size_t size = 0;  // of all sessions
};
