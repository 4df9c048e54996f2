#include "server/memories.h"

namespace {

constexpr int64_t lasts = 600'000;    // how long a player is remembered after the latest write
constexpr int64_t onItsWay = 60'000;  // a client that waits longer for an answer has lost its connection
constexpr size_t sessionsEach = 8;    // one is enough, unless the game is started again and again

// Bytes, for one session and for all.
constexpr size_t largest = 64 << 10, largestTogether = 64 << 20;
constexpr size_t empty = 512, eachInstance = 64;

}  // namespace

std::optional<Data> Memories::Recall(const std::string& member, const std::string& session, const std::string& instance,
                                     int64_t message) const {
    const auto player = byMember.find(member);
    if (player == byMember.end()) return std::nullopt;
    const auto known = std::ranges::find(player->second->sessions, session, &Session::name);
    if (known == player->second->sessions.end()) return std::nullopt;
    const auto last = known->done.find(instance);
    if (last == known->done.end() || message > last->second) return std::nullopt;
    const auto refusal = std::ranges::find(known->refusals, message, &Refusal::message);
    if (refusal != known->refusals.end()) return Data::FromJson(refusal->answer);
    Data done;
    done.Put("done", true);
    return done;
}

void Memories::Remember(const std::string& member, const std::string& name, const std::string& instance,
                        int64_t message, const Data& answer, int64_t now) {
    Session& session = Find(member, name, now);
    const auto [last, isNew] = session.done.insert_or_assign(instance, message);
    if (isNew) Resize(session, session.size + eachInstance);
    if (answer["refused"].Exists()) {
        session.refusals.push_back({message, now, answer.Json()});
        Resize(session, session.size + session.refusals.back().answer.size());
    }
    while (!session.refusals.empty() && (session.size > largest || session.refusals.front().time < now - onItsWay)) {
        Resize(session, session.size - session.refusals.front().answer.size());
        session.refusals.pop_front();
    }
    while (players.front().used < now - lasts || (size > largestTogether && players.size() > 1)) ForgetFirst();
}

Memories::Session& Memories::Find(const std::string& member, const std::string& name, int64_t now) {
    auto& place = byMember.try_emplace(member, players.end()).first->second;
    if (place == players.end()) place = players.insert(place, {member, {}, 0});
    players.splice(players.end(), players, place);
    place->used = now;

    auto& sessions = place->sessions;
    const auto known = std::ranges::find(sessions, name, &Session::name);
    if (known != sessions.end()) return *known;
    if (sessions.size() == sessionsEach) {
        Resize(sessions.front(), 0);
        sessions.pop_front();
    }
    Resize(sessions.emplace_back(Session{name}), empty);
    return sessions.back();
}

void Memories::Resize(Session& session, size_t bytes) {
    size += bytes - session.size;
    session.size = bytes;
}

void Memories::ForgetFirst() {
    for (Session& session : players.front().sessions) Resize(session, 0);
    byMember.erase(players.front().member);
    players.pop_front();
}
