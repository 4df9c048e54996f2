#include "server/paces.h"

#include <array>
#include <set>

#include "server/access.h"
#include "server/notes.h"

namespace {

/// Something that is done with a message to one of these instances.
struct Kind {
    std::array<std::string_view, 2> instances;
    Allowance::Terms terms;
    /// Whether a message is one of these. Asked before it is handled.
    bool (*includes)(const Attempt& attempt, const Data& message);
    /// What it costs. Asked after it was handled.
    double (*cost)(const Attempt& attempt, const Data& message, const Data& answer);
};

std::string_view TakeKey(std::string_view& path) {
    const std::string_view key = path.substr(0, path.find('/'));
    path.remove_prefix(std::min(key.size() + 1, path.size()));
    return key;
}

// --- Changes of what a clan shares ---

/// Members agree on these values: when one of them changes, everybody else's agreement comes late and starts anew.
bool IsShared(std::string_view path) {
    const std::string_view root = TakeKey(path);
    TakeKey(path);
    const std::string_view part = TakeKey(path);
    return root == "PubClans" || (root == "Clans" && (part == "Upds" || part == "Membs"));
}
bool ChangesClan(const Attempt&, const Data& message) {
    return std::ranges::any_of(message["put"].Children(),
                               [](const auto& put) { return IsShared(put.second["at"].Text()); });
}
double OncePerChange(const Attempt&, const Data&, const Data& answer) { return answer["late"].Exists() ? 0 : 1; }

// --- Codes of private rooms ---

/// A room that the player is in or leads needs no guess.
bool KnowsRoom(const Attempt& attempt, const std::string& room) {
    const std::string noted = std::string(attempt.instance) + '/' + room;
    return Notes::Of(attempt, "Leads", attempt.member).Text() == noted ||
           Notes::Of(attempt, "Stands", attempt.member).Text().starts_with(noted + '/');
}

/// The rooms that the message names and the player doesn't know: "Rooms/A1B2C3".
std::set<std::string> Guesses(const Attempt& attempt, const Data& message) {
    std::set<std::string> rooms;
    const auto look = [&](const Data& place) {
        std::string_view path = place["at"].Text();
        const std::string root(TakeKey(path)), code(TakeKey(path)), room = root + '/' + code;
        if (!code.empty() && root.starts_with("Rooms") && !KnowsRoom(attempt, room)) rooms.insert(room);
    };
    look(message);
    for (const char* list : {"put", "if"}) {
        for (const auto& [number, place] : message[list].Children()) look(place);
    }
    return rooms;
}
bool GuessesRoom(const Attempt& attempt, const Data& message) { return !Guesses(attempt, message).empty(); }
/// A room that is there costs nothing.
double WrongGuesses(const Attempt& attempt, const Data& message, const Data&) {
    const std::set<std::string> rooms = Guesses(attempt, message);
    return static_cast<double>(std::ranges::count_if(
        rooms, [&](const std::string& room) { return !attempt.world(attempt.instance).At(room).Exists(); }));
}

constexpr Kind kinds[] = {
    {{"cl1"}, {.most = 30, .refill = 0.5}, ChangesClan, OncePerChange},
    {{"bdcp", "bdxc"}, {.most = 10, .refill = 10.0 / 60}, GuessesRoom, WrongGuesses},
};

const Kind* KindOf(const Attempt& attempt, const Data& message) {
    if (attempt.member.empty() || attempt.instance.empty()) return nullptr;
    for (const Kind& kind : kinds) {
        if (std::ranges::count(kind.instances, attempt.instance) && kind.includes(attempt, message)) return &kind;
    }
    return nullptr;
}

std::string KeyOf(const Attempt& attempt, const Kind& kind) {
    return std::string(attempt.member) + '/' + std::to_string(&kind - kinds);
}

}  // namespace

std::shared_ptr<Allowance> Paces::Owes(const Attempt& attempt, const Data& message) {
    const Kind* kind = KindOf(attempt, message);
    const auto found = kind ? allowances.find(KeyOf(attempt, *kind)) : allowances.end();
    return found != allowances.end() && found->second->Wait().count() > 0 ? found->second : nullptr;
}

void Paces::Pay(const Attempt& attempt, const Data& message, const Data& answer) {
    const Kind* kind = KindOf(attempt, message);
    const double cost = kind ? kind->cost(attempt, message, answer) : 0;
    if (cost == 0) return;
    if (allowances.size() >= untilTidied) Tidy();
    auto& allowance = allowances[KeyOf(attempt, *kind)];
    if (!allowance) allowance = std::make_shared<Allowance>(kind->terms);
    allowance->Spend(cost);
}

void Paces::Tidy() {
    std::erase_if(allowances, [](const auto& entry) { return entry.second->Full(); });
    untilTidied = 2 * allowances.size() + 1000;
}
