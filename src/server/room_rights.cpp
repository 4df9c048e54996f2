#include "server/room_rights.h"

#include "platform/stage/characters.h"
#include "platform/stage/letters.h"
#include "server/clan_texts.h"
#include "server/notes.h"
#include "server/room_forms.h"
#include "state/clan.h"

namespace {

constexpr std::string_view clansRooms = "bdc", practice = "bdxc", lobbies = "bdclist";
constexpr std::string_view roots[] = {"Rooms", "Rooms2", "Rooms3"};
constexpr int64_t silentAfter = RoomEntry::silentAfter;
constexpr int64_t deadAfter = 60'000, forgottenAfter = 3'600'000, clocksDiffer = 1000;  // milliseconds
constexpr int64_t shutOutFor = 60'000;

bool IsNow(const Attempt& attempt) {
    return Attempt::Within(attempt.After().Whole(), attempt.now - clocksDiffer, attempt.now + clocksDiffer);
}

/// How many milliseconds ago a moment was. One that lies ahead was noted before the server's clock was set back, and
/// counts as past, or a room would wait for a lost player until then.
int64_t Since(const Attempt& attempt, int64_t moment) { return std::abs(attempt.now - moment); }

/// A room's code, or the name of a room for trials, such as "TEST".
bool IsName(std::string_view text) {
    return !text.empty() && text.size() <= 6 &&
           std::ranges::all_of(text, [](unsigned char sign) { return std::isdigit(sign) || std::isupper(sign); });
}

/// A place in a room, as it is written in the notes: "bdcf/Rooms/A1B2C3/Online/...".
struct Place {
    std::string_view instance, root, room, below;

    explicit Place(std::string_view noted) {
        for (std::string_view* key : {&instance, &root, &room}) {
            const size_t end = std::min(noted.find('/'), noted.size());
            *key = noted.substr(0, end);
            noted.remove_prefix(std::min(end + 1, noted.size()));
        }
        below = noted;
    }
};

/// A room's record, with the questions that decide who may write into it.
class Room {
public:
    Room(const Attempt& attempt, std::string_view instance, std::string_view root, std::string_view name)
        : instance(instance),
          attempt(attempt),
          ofClan(instance == clansRooms),
          root(root),
          name(name),
          record(attempt.world(instance)[root][name]) {}
    explicit Room(const Attempt& attempt) : Room(attempt, attempt.instance, attempt.names[0], attempt.names[1]) {}
    Room(const Attempt& attempt, const Place& place) : Room(attempt, place.instance, place.root, place.room) {}

    std::string Path() const { return std::string(root) + '/' + std::string(name); }
    /// "bdcf/Rooms/A1B2C3"
    std::string Noted() const { return std::string(instance) + '/' + Path(); }
    bool Exists() const { return record.Exists(); }

    /// Empty when nobody leads it.
    std::string_view Leader() const {
        if (!ofClan) return record["Lead"].Text();
        const Data& news = Clan()["Upds"];
        const std::string_view leader = news["Cooplead"].Text();
        return news["NewCode"].Text() == name.substr(name.rfind('_') + 1) ? leader : "";
    }
    bool LedByMe() const { return !attempt.member.empty() && Leader() == attempt.member; }
    bool IsIn(std::string_view id) const { return SinceOf(id).has_value(); }
    bool AmIn() const { return !attempt.member.empty() && IsIn(attempt.member); }
    /// Also true for a player who isn't in the room.
    bool IsSilent(std::string_view id) const { return !Heard(SinceOf(id), silentAfter); }
    bool Runs() const { return record["King"].Exists(); }
    /// Whether the others wait for this player: the door to the boss opens when all are ready.
    bool WaitsFor(std::string_view id) const { return !Runs() && record["Dyn"][id]["rdy"].Whole() != 1; }

    bool HasPlace() const {
        if (Runs()) return false;
        if (!ofClan) return IsOpen() && Entries() < Places();
        const auto open = Clan()["Upds"]["Dung"].Whole();
        const bool member = Clan()["Membs"][attempt.member].Exists();
        return member && !Leader().empty() && (open == 1 || open == 2) && root == roots[*open - 1];
    }
    /// After a message that ends the run.
    bool IsEnded() const {
        const auto last = RoomLine::Read(record["chat"].Text());
        return last && last->kind == RoomLine::Ended;
    }
    /// Also when the leader is silent and more than half of the players have reported it (`leadafk`).
    bool IsOver() const {
        int64_t players = 0, votes = 0;
        ForEach([&](const std::string& id, int64_t) {
            ++players;
            votes += record["Dyn"][id]["leadafk"].Whole() == 1;
        });
        return IsEnded() || (votes * 2 > players && IsSilent(Leader()));
    }
    /// The leader may end the run for any reason that exists in this room. During the great frog's smoke attack, any
    /// player may end it as `Poisoned`: an ant that stops a second ball lets the smoke through.
    bool MayEnd(int why) const {
        const bool frogs = why == RoomLine::Failed || why == RoomLine::Poisoned;
        if (why == RoomLine::Poisoned && Smokes()) return true;
        return LedByMe() && (why <= RoomLine::TimeIsUp || why == RoomLine::Won || (frogs && root == roots[2]));
    }
    int64_t Entries() const {
        int64_t entries = 0;
        ForEach([&](const std::string&, int64_t) { ++entries; });
        return entries;
    }
    /// Whether no player was heard for `longest` milliseconds, not counting `leftOut`.
    bool IsLeft(int64_t longest, std::string_view leftOut = {}) const {
        bool left = true;
        ForEach(
            [&](const std::string& id, int64_t since) { left = left && (id == leftOut || !Heard(since, longest)); });
        return left;
    }
    bool IsOpen() const { return record["Open"].Whole() == 1; }
    /// Whether the great frog's smoke attack is on, in which each player has to stop one ball.
    bool Smokes() const { return root == roots[2] && record["King"]["atk"].Text().starts_with("54_"); }
    /// Whether the player is a game master and may watch this room: only the great frog's, and neither clans' rooms nor
    /// those for practice.
    bool IsMastersAffair() const {
        const bool watched = attempt.instance == "bdcp" || attempt.instance == "bdcf";
        const bool master = attempt.world("us1")["GameMasters"][attempt.member].Whole() == 1;
        return master && watched && root == roots[2] && !Leader().empty();
    }

    const std::string_view instance;

private:
    const Data& Clan() const { return attempt.world("cl1")["Clans"][name.substr(0, name.rfind('_'))]; }

    template <class Call>
    void ForEach(const Call& call) const {
        for (const auto& [key, since] : record["Online"].Children()) {
            if (key != RoomEntry::clock) call(RoomEntry::Read(key).id, since.Whole().value_or(0));
        }
    }
    std::optional<int64_t> SinceOf(std::string_view player) const {
        std::optional<int64_t> found;
        ForEach([&](const std::string& id, int64_t since) {
            if (id == player) found = since;
        });
        return found;
    }
    bool Heard(std::optional<int64_t> since, int64_t longest) const {
        return since && Since(attempt, *since) < longest;
    }
    int64_t Places() const {
        constexpr int64_t ofFrog = 8, usual = 10;
        return root == roots[2] ? ofFrog : attempt.world("us1").At("MyVars/Coop/lobbylimit").Whole().value_or(usual);
    }

    const Attempt& attempt;
    bool ofClan;
    std::string_view root, name;
    const Data& record;
};

/// Whether no instance has a room with this code yet. The list of lobbies has one entry for each code, so the leader of
/// a second room could take the first one off the list. A private room that isn't listed doesn't count: a refusal would
/// tell strangers its code.
bool IsCodeFree(const Attempt& attempt) {
    const auto listing = RoomListing::Read(attempt.world(lobbies)[attempt.names[0]][attempt.names[1]].Text());
    for (int64_t number = 0;; ++number) {
        const std::string instance = RoomListing{.number = number}.Instance();
        if (!Access::KnowsInstance(instance)) return true;
        const bool canBeFound = number > 0 || (listing && listing->Instance() == instance);
        if (canBeFound && Room(attempt, instance, attempt.names[0], attempt.names[1]).Exists()) return false;
    }
}

/// Whether the entry shows the player's own name and clan.
bool IsHonest(const Attempt& attempt, const RoomEntry& entry) {
    if (attempt.instance == clansRooms) return attempt.names[2] == entry.id;
    const Data& clan = attempt.world("cl1")["Clans"][entry.clan];
    return attempt.Holds(entry.nick) && IsHex(entry.colour) &&
           (entry.clan == "0" || clan["Membs"][attempt.member].Exists());
}

/// Whether a value is short and has no markup, since other players' games show it.
bool IsPlain(const Data& value) {
    constexpr size_t longest = 200;
    const std::string& text = value.Text();
    return !value.HasChildren() && text.size() <= longest && text.find_first_of("<>") == text.npos;
}

/// Whether a text is no longer than players can type in a room.
bool IsShort(std::string_view text) {
    constexpr std::ptrdiff_t longest = 120;
    return CountCharacters(text) <= longest;
}

/// Milliseconds in which the termites or the crab must be beaten, and a minute for the way home.
int64_t LongestFight(const Attempt& attempt) {
    constexpr int64_t usual = 600, home = 60;
    return 1000 * (attempt.world("us1").At("MyVars/Coop/dungsegs").Whole().value_or(usual) + home);
}

// --- Removing rooms and entries ---

void TakeOffList(const Attempt& attempt, const Room& room, Sequels& to) {
    const bool apart = room.instance == practice;
    const std::string list(apart ? practice : lobbies), path = (apart ? "List/" : "") + room.Path();
    const auto listing = RoomListing::Read(attempt.world(list).At(path).Text());
    if (listing && (apart || listing->Instance() == room.instance)) to.push_back({list, path});
}

void Close(const Attempt& attempt, const Room& room, Sequels& to) {
    if (!room.Exists()) return;
    to.push_back({std::string(room.instance), room.Path()});
    TakeOffList(attempt, room, to);
}

/// Removes what a player has told the others. Otherwise strangers who come and go could fill a room.
void Forget(const Room& room, const std::string& id, Sequels& to) {
    for (const char* told : {"/Stat/", "/Dyn/"}) to.push_back({std::string(room.instance), room.Path() + told + id});
}

/// Removes what a player left behind in a room before entering another one, for example when the game was killed.
void Leave(const Attempt& attempt, const Place& entry, Sequels& to) {
    const Room room(attempt, entry);
    if (!attempt.world(entry.instance).At(room.Path()).At(entry.below).Exists()) return;
    if (room.Entries() == 1) return Close(attempt, room, to);
    to.push_back({std::string(room.instance), room.Path() + '/' + std::string(entry.below)});
    Forget(room, std::string(attempt.member), to);
}

}  // namespace

bool RoomRights::Remove(const Attempt& attempt) {
    if (attempt.After().Exists() || !std::ranges::count(roots, attempt.names[0])) return false;
    const Room room(attempt);
    return room.LedByMe() || room.IsLeft(deadAfter) ||
           (room.AmIn() && (room.IsOver() || room.IsLeft(silentAfter, attempt.member)));
}

bool RoomRights::Lead(const Attempt& attempt) {
    const Data &before = attempt.Standing(), after = attempt.After();
    return attempt.instance != clansRooms && std::ranges::count(roots, attempt.names[0]) && IsName(attempt.names[1]) &&
           after.Text() == attempt.member && (before.Exists() ? before == after : IsCodeFree(attempt));
}

bool RoomRights::Open(const Attempt& attempt) {
    const auto open = attempt.After().Whole();
    return attempt.instance != clansRooms && Room(attempt).LedByMe() && (open == 0 || open == 1);
}

bool RoomRights::Enter(const Attempt& attempt) {
    const Room room(attempt);
    const RoomEntry entry = RoomEntry::Read(attempt.names[2]);
    const bool own = entry.id == attempt.member;
    if (!attempt.After().Exists()) {
        return own || (room.LedByMe() && (room.IsSilent(entry.id) || room.WaitsFor(entry.id)));
    }
    if (!own || !IsNow(attempt)) return false;
    const auto sentAway = Notes::Of(attempt, "SentAway", attempt.member).At(room.Noted()).Whole();
    const bool welcome = Since(attempt, sentAway.value_or(0)) >= shutOutFor;
    return attempt.Standing().Exists() || (welcome && !room.AmIn() && room.HasPlace() && IsHonest(attempt, entry));
}

bool RoomRights::TellTime(const Attempt& attempt) { return Room(attempt).AmIn() && IsNow(attempt); }

bool RoomRights::TellOwn(const Attempt& attempt) {
    const Room room(attempt);
    const std::string_view id = attempt.names[2];
    const bool removes = !attempt.After().Exists(), one = attempt.below.find('/') == std::string::npos;
    if (id == attempt.member) return removes || (room.AmIn() && one && IsPlain(*attempt.value));
    return room.LedByMe() && removes && (room.IsSilent(id) || room.WaitsFor(id));
}

// The leader begins the fight by writing -1, or the first damage if the connection was broken meanwhile: then only the
// last value arrives. From then on, each player's total only grows. Blows that come after the message that ends the run
// don't count, so that all games agree on whether the boss fell in time.
bool RoomRights::Strike(const Attempt& attempt) {
    constexpr int64_t mostDamage = 1'000'000'000;
    const Room room(attempt);
    if (attempt.names[2] != attempt.member || !room.AmIn() || room.IsEnded()) return false;
    const std::string totals = attempt.node.substr(0, attempt.node.rfind('/'));
    const bool begins = !attempt.world(attempt.instance).At(totals).Exists();
    const int64_t least = begins ? -1 : std::max<int64_t>(attempt.Standing().Whole().value_or(0), 0);
    return (!begins || room.LedByMe()) && Attempt::Within(attempt.After().Whole(), least, mostDamage);
}

bool RoomRights::MoveBoss(const Attempt& attempt) {
    const bool playersOwn = attempt.names[2] == "hp" || attempt.names[2] == "sh";
    const Room room(attempt);
    return !playersOwn && room.LedByMe() && room.AmIn();
}

// --- The great frog's room ---

bool RoomRights::StrikeShield(const Attempt& attempt) {
    const Room room(attempt);
    return attempt.names[2] == attempt.member && room.AmIn() && room.Runs() && IsPlain(attempt.After());
}

// A player whom the frog has marked leaves a large puddle behind: "12.5_-20_1". Only the leader lays small ones.
bool RoomRights::LayPuddle(const Attempt& attempt) {
    const Room room(attempt);
    const Data after = attempt.After();
    return room.AmIn() && IsPlain(after) && (room.LedByMe() || (room.Runs() && after.Text().ends_with("_1")));
}

bool RoomRights::Speak(const Attempt& attempt) {
    const Room room(attempt);
    const auto line = RoomLine::Read(attempt.After().Text());
    if (!line || !IsShort(line->text) || room.IsEnded()) return false;
    if (line->byMaster) return room.IsMastersAffair();
    if (!room.AmIn()) return false;
    if (line->kind == RoomLine::Ended) return room.MayEnd(line->code);
    const bool drops = line->kind == RoomLine::News && line->code == RoomLine::Dropped;
    return drops ? room.LedByMe() : attempt.Holds(line->nick);
}

// --- Lobbies ---

bool RoomRights::List(const Attempt& attempt) {
    constexpr int64_t minute = 60;
    const Data &before = attempt.Standing(), after = attempt.After();
    const auto listing = RoomListing::Read((after.Exists() ? after : before).Text());
    if (!listing) return !after.Exists();
    const std::string instance = attempt.instance == practice ? std::string(practice) : listing->Instance();
    const Room room(attempt, instance, attempt.names[0], attempt.names[1]);
    const int64_t age = attempt.Seconds() - listing->seconds;
    if (room.LedByMe()) return !after.Exists() || age > -minute;
    return !after.Exists() && (age >= RoomListing::keeps || !room.IsOpen());
}

// --- Clans ---

// If two officers open a room at once, the second one's request is checked after the first one's was written, and
// refused.
bool RoomRights::OpenForClan(const Attempt& attempt) {
    const std::string_view name = attempt.names[0];
    const Data& members = attempt.world("cl1")["Clans"][name]["Membs"];
    const Data &now = attempt.Standing(), after = attempt.After().At(attempt.below);
    const std::string& leader = now["Cooplead"].Text();
    const bool mine = leader == attempt.member;
    if (mine && attempt.below == "Dung" && after.Whole() == 0) return true;  // even if no longer a member
    const Data& member = members[attempt.member];
    if (!member.Exists()) return false;
    const ClanRank* rank = ClanRank::Find(member["rank"].Whole().value_or(0));
    const bool mayOpen = rank && rank->chief && (mine || now["Dung"].Whole().value_or(0) == 0);
    if (attempt.below == "NewCode") return mayOpen && IsHex(after.Text());
    if (attempt.below == "Cooplead") return mayOpen && after.Text() == attempt.member;
    if (attempt.below != "Dung") return false;
    const auto room = after.Whole();
    if (room == 1 || room == 2) return mayOpen && mine;
    if (room == ClanRecords::fights) return mine;
    if (room != 0) return false;
    // A leader who is still on the way there gets as much time as one who has fallen silent. One who has left the clan
    // can't hold the room for longer than a fight takes.
    const std::string code = std::string(name) + '_' + now["NewCode"].Text();
    const auto misses = [&](std::string_view root) { return Room(attempt, clansRooms, root, code).IsSilent(leader); };
    const int64_t since = Since(attempt, Notes::Of(attempt, "Opened", name).Whole().value_or(0));
    const bool over = !members[leader].Exists() && since >= LongestFight(attempt);
    return over || (since >= silentAfter && std::ranges::all_of(roots, misses));
}

// --- Resulting changes ---

void RoomRights::KeepOneRoom(const Attempt& attempt, Sequels& to) {
    const std::string& last = Notes::Of(attempt, "Leads", attempt.member).Text();
    const std::string now = Room(attempt).Noted();
    if (last == now) return;
    to.push_back(Notes::Put("Leads", attempt.member, now));
    if (last.empty()) return;
    const Room earlier(attempt, Place(last));
    if (earlier.IsLeft(deadAfter, attempt.member)) Close(attempt, earlier, to);
}

void RoomRights::KeepOnePlace(const Attempt& attempt, Sequels& to) {
    const Room room(attempt);
    const std::string id = RoomEntry::Read(attempt.names[2]).id;
    if (attempt.Standing().Exists()) {
        const std::string entry = std::string(room.instance) + '/' + attempt.node;
        const std::string& last = Notes::Of(attempt, "Stands", id).Text();
        if (last == entry) return;
        to.push_back(Notes::Put("Stands", id, entry));
        if (!last.empty()) Leave(attempt, Place(last), to);
        return;
    }
    const int64_t heard = attempt.Formerly(attempt.node).Whole().value_or(0);
    if (id != attempt.member && attempt.now - heard < silentAfter) {
        Data note;
        note.Put(room.Noted(), attempt.now);
        to.push_back(Notes::Put("SentAway", id, std::move(note)));
    }
    if (room.Entries() == 0) return Close(attempt, room, to);
    if (!room.IsIn(id)) Forget(room, id, to);
}

void RoomRights::TakeOffList(const Attempt& attempt, Sequels& to) {
    const Room room(attempt);
    if (!room.Exists()) ::TakeOffList(attempt, room, to);
}

void RoomRights::NoteOpening(const Attempt& attempt, Sequels& to) {
    if (attempt.below != "Dung") return;
    const int64_t before = attempt.Formerly(attempt.node + "/Dung").Whole().value_or(0),
                  now = attempt.value->Whole().value_or(0);
    if (now != before) to.push_back(Notes::Put("Opened", attempt.names[0], now ? Data(attempt.now) : Data()));
}

// A room is kept longer while its leader may come back, but not if the leader has opened another one since.
Sequels RoomRights::Abandoned(const Attempt& attempt) {
    constexpr size_t atOnce = 20;  // the others wait for the next time, since players wait meanwhile
    Sequels to;
    for (const std::string_view root : roots) {
        for (const auto& [name, record] : attempt.world(attempt.instance)[root].Children()) {
            if (to.size() >= atOnce) return to;
            const Room room(attempt, attempt.instance, root, name);
            const std::string& leads = Notes::Of(attempt, "Leads", room.Leader()).Text();
            const bool his = leads.empty() || leads == room.Noted() || attempt.instance == clansRooms;
            const bool isLed = his && !room.Leader().empty();
            if (room.IsLeft(isLed ? forgottenAfter : deadAfter)) Close(attempt, room, to);
        }
    }
    return to;
}
