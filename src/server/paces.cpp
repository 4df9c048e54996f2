#include "server/paces.h"

#include <array>
#include <set>

#include "server/access.h"
#include "server/notes.h"
#include "server/room_forms.h"

namespace {

/// Something that is done with a message to an instance whose name begins with one of these.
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

// --- Changes of what a clan shares, and its chat ---

/// All members hear of a change in their clan's record. They agree on many of its values: when one of them changes,
/// everybody else's agreement comes late and starts anew. And for each change of an invitation, the invited player's
/// game reads all of them.
bool IsShared(const Data& put) {
    std::string_view path = put["at"].Text();
    const std::string_view root = TakeKey(path);
    TakeKey(path);
    const std::string_view part = TakeKey(path);
    return root == "PubClans" || (root == "Clans" && !part.starts_with("chat")) ||
           (root == "Notis" && part == "invite" && put["is"].Exists());
}
/// The queen's game also removes old days.
bool IsSaid(const Data& put) {
    std::string_view path = put["at"].Text();
    const std::string_view root = TakeKey(path);
    TakeKey(path);
    return root == "Clans" && TakeKey(path).starts_with("chat") && put["is"].Exists();
}
template <bool (*counts)(const Data& put)>
int64_t Count(const Data& message) {
    return std::ranges::count_if(message["put"].Children(), [](const auto& put) { return counts(put.second); });
}
template <bool (*counts)(const Data& put)>
bool Has(const Attempt&, const Data& message) {
    return Count<counts>(message) > 0;
}

double Lines(const Attempt&, const Data& message, const Data&) {
    constexpr double places = 2;  // that each line is written to: one keeps it, and members hear of the other
    return static_cast<double>(Count<IsSaid>(message)) / places;
}
double OncePerChange(const Attempt& attempt, const Data& message, const Data& answer) {
    return answer["late"].Exists() ? 0 : std::max(1.0, Lines(attempt, message, answer));
}

// --- Rooms of friends ---

/// "Online/..." of "Rooms/A1B2C3/Online/...".
std::string_view PlaceInRoom(const Data& put) {
    std::string_view path = put["at"].Text();
    for (int above = 0; above < 2; ++above) TakeKey(path);
    return path;
}
/// The message that ends a run isn't one of these: nobody may wait for it.
bool IsSaidInRoom(const Data& put) {
    const auto line = PlaceInRoom(put) == "chat" ? RoomLine::Read(put["is"].Text()) : std::nullopt;
    return line && line->kind != RoomLine::Ended;
}
/// For each player who comes, the others' games bring in an ant. Who stays writes there too, every few seconds.
bool IsPresence(const Data& put) {
    std::string_view path = PlaceInRoom(put);
    return TakeKey(path) == "Online" && path != RoomEntry::clock;
}
template <bool (*counts)(const Data& put)>
double Each(const Attempt&, const Data& message, const Data&) {
    return static_cast<double>(Count<counts>(message));
}

// --- Codes of private rooms ---

/// The rooms that the player opened last and entered last need no guess, even if they are gone.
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
/// Opening a room is a guess too: it only works while no other room has that code.
bool IsOpening(const Data& put) { return PlaceInRoom(put) == "Lead"; }
bool GuessesRoom(const Attempt& attempt, const Data& message) {
    return Count<IsOpening>(message) > 0 || !Guesses(attempt, message).empty();
}
/// A room that is there costs nothing.
double WrongGuesses(const Attempt& attempt, const Data& message, const Data&) {
    const std::set<std::string> rooms = Guesses(attempt, message);
    const auto wrong = std::ranges::count_if(
        rooms, [&](const std::string& room) { return !attempt.world(attempt.instance).At(room).Exists(); });
    return static_cast<double>(Count<IsOpening>(message) + wrong);
}

// While a message waits, the player's later ones to that instance wait behind it: in a fight, their blows too. So
// nobody may reach these limits just by playing, nor a game by connecting again.
constexpr Kind kinds[] = {
    {{"cl1"}, {.most = 30, .refill = 0.5}, Has<IsShared>, OncePerChange},
    {{"cl1"}, {.most = 30, .refill = 0.5}, Has<IsSaid>, Lines},
    {{"bdcp", "bdxc"}, {.most = 15, .refill = 10.0 / 60}, GuessesRoom, WrongGuesses},
    {{"bdc", "bdxc"}, {.most = 60, .refill = 2}, Has<IsPresence>, Each<IsPresence>},
    {{"bdc", "bdxc"}, {.most = 30, .refill = 1}, Has<IsSaidInRoom>, Each<IsSaidInRoom>},
};

const Kind* KindOf(const Attempt& attempt, const Data& message) {
    if (attempt.member.empty() || !Access::KnowsInstance(attempt.instance)) return nullptr;
    for (const Kind& kind : kinds) {
        const auto begins = [&](std::string_view start) {
            return !start.empty() && attempt.instance.starts_with(start);
        };
        if (std::ranges::any_of(kind.instances, begins) && kind.includes(attempt, message)) return &kind;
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
