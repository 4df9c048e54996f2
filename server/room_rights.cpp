#include "server/room_rights.h"

#include "platform/services/server_time.h"
#include "server/access.h"
#include "server/room_forms.h"

namespace {

constexpr std::string_view clansRooms = "bdc", practice = "bdxc";
constexpr std::string_view roots[] = {"Rooms", "Rooms2", "Rooms3"};
// Milliseconds. Clients drop somebody a little later than the world thinks him silent.
constexpr int64_t silentAfter = 41'000, deadAfter = 60'000, clocksDiffer = 1000;

bool IsNow(const Attempt& attempt) {
    const auto time = attempt.After().Whole();
    return time && std::abs(*time - attempt.now) <= clocksDiffer;
}

bool IsCode(std::string_view text) {
    return text.size() == 6 && text.find_first_not_of("0123456789ABCDEF") == text.npos;
}

/// A room's record, with the questions that decide who may write into it.
class Room {
public:
    Room(const Attempt& attempt, std::string_view instance, std::string_view root, std::string_view name)
        : attempt(attempt),
          ofClan(instance == clansRooms),
          root(root),
          name(name),
          record(attempt.world(instance)[root][name]) {}
    explicit Room(const Attempt& attempt) : Room(attempt, attempt.instance, attempt.names[0], attempt.names[1]) {}

    /// Empty when nobody leads it.
    std::string_view Leader() const {
        if (!ofClan) return record["Lead"].Text();
        const Data& news = Clan()["Upds"];
        return news["NewCode"].Text() == name.substr(name.rfind('_') + 1) ? news["Cooplead"].Text() : "";
    }
    bool LedByMe() const { return !attempt.member.empty() && Leader() == attempt.member; }
    bool IsIn(std::string_view id) const { return SinceOf(id).has_value(); }
    bool AmIn() const { return !attempt.member.empty() && IsIn(attempt.member); }
    /// Also who is not there.
    bool IsSilent(std::string_view id) const { return !Heard(SinceOf(id), silentAfter); }
    bool Runs() const { return record["King"].Exists(); }

    bool HasPlace() const {
        if (Runs()) return false;
        if (!ofClan) return IsOpen() && Entries() < Places();
        const auto open = Clan()["Upds"]["Dung"].Whole();
        const bool member = Clan()["Membs"][attempt.member].Exists();
        return member && !Leader().empty() && (open == 1 || open == 2) && root == roots[*open - 1];
    }
    /// After a control line, or when more than half of the players miss the leader.
    bool IsOver() const {
        const auto last = RoomLine::Read(record["chat"].Text());
        int64_t players = 0, votes = 0;
        ForEach([&](const std::string& id, int64_t) {
            ++players;
            votes += record["Dyn"][id]["leadafk"].Whole() == 1;
        });
        return (last && last->kind == RoomLine::Ended) || votes * 2 > players;
    }
    /// The leader for any reason; the frog's smoke is let through by whoever stops a second ball.
    bool MayEnd(int why) const {
        const bool frogs = why == RoomLine::Failed || why == RoomLine::Poisoned;
        if (why == RoomLine::Poisoned && Smokes()) return true;
        return LedByMe() && (why <= RoomLine::TimeIsUp || why == RoomLine::Won || (frogs && root == roots[2]));
    }
    /// Nobody was heard for so long, but for the one who is left out.
    bool IsLeft(int64_t longest, std::string_view leftOut = {}) const {
        bool left = true;
        ForEach(
            [&](const std::string& id, int64_t since) { left = left && (id == leftOut || !Heard(since, longest)); });
        return left;
    }
    bool IsOpen() const { return record["Open"].Whole() == 1; }
    /// The frog asks of each player to stop one ball of venom.
    bool Smokes() const { return root == roots[2] && record["King"]["atk"].Text().starts_with("54_"); }
    /// Game masters look in at the frog's rooms alone, and neither at clans' nor at those for practice.
    bool IsMastersAffair() const {
        const bool watched = attempt.instance == "bdcp" || attempt.instance == "bdcf";
        const bool master = attempt.world("us1")["GameMasters"][attempt.member].Whole() == 1;
        return master && watched && root == roots[2] && !Leader().empty();
    }

private:
    const Data& Clan() const { return attempt.world("cl1")["Clans"][name.substr(0, name.rfind('_'))]; }

    template <class Call>
    void ForEach(const Call& call) const {
        for (const auto& [key, since] : record["Online"].Children()) {
            if (key != "Time") call(RoomEntry::Read(key).id, since.Whole().value_or(0));
        }
    }
    int64_t Entries() const {
        int64_t entries = 0;
        ForEach([&](const std::string&, int64_t) { ++entries; });
        return entries;
    }
    std::optional<int64_t> SinceOf(std::string_view player) const {
        std::optional<int64_t> found;
        ForEach([&](const std::string& id, int64_t since) {
            if (id == player) found = since;
        });
        return found;
    }
    bool Heard(std::optional<int64_t> since, int64_t longest) const { return since && attempt.now - *since < longest; }
    int64_t Places() const {
        constexpr int64_t ofFrog = 8, usual = 10;
        return root == roots[2] ? ofFrog : attempt.world("us1").At("MyVars/Coop/lobbylimit").Whole().value_or(usual);
    }

    const Attempt& attempt;
    bool ofClan;
    std::string_view root, name;
    const Data& record;
};

bool HasName(const Attempt& attempt, std::string_view nick) { return attempt.HolderOf(nick) == attempt.member; }

/// A player stands there under his own name and clan.
bool IsHonest(const Attempt& attempt, const RoomEntry& entry) {
    if (attempt.instance == clansRooms) return entry.nick.empty();
    const Data& clan = attempt.world("cl1")["Clans"][entry.clan];
    return HasName(attempt, entry.nick) && (entry.clan == "0" || clan["Membs"][attempt.member].Exists());
}

}  // namespace

bool RoomRights::Remove(const Attempt& attempt) {
    if (attempt.After().Exists() || !std::ranges::count(roots, attempt.names[0])) return false;
    const Room room(attempt);
    return room.LedByMe() || room.IsLeft(deadAfter) ||
           (room.AmIn() && (room.IsOver() || room.IsLeft(silentAfter, attempt.member)));
}

bool RoomRights::Lead(const Attempt& attempt) {
    const Data &before = attempt.Before(), after = attempt.After();
    return attempt.instance != clansRooms && std::ranges::count(roots, attempt.names[0]) &&
           after.Text() == attempt.member && (!before.Exists() || before == after);
}

bool RoomRights::Open(const Attempt& attempt) {
    const auto open = attempt.After().Whole();
    return attempt.instance != clansRooms && Room(attempt).LedByMe() && (open == 0 || open == 1);
}

bool RoomRights::Enter(const Attempt& attempt) {
    const Room room(attempt);
    const RoomEntry entry = RoomEntry::Read(attempt.names[2]);
    const bool own = entry.id == attempt.member;
    if (!attempt.After().Exists()) return own || (room.LedByMe() && room.IsSilent(entry.id));
    if (!own || !IsNow(attempt)) return false;
    return attempt.Before().Exists() || (!room.AmIn() && room.HasPlace() && IsHonest(attempt, entry));
}

bool RoomRights::TellTime(const Attempt& attempt) { return Room(attempt).AmIn() && IsNow(attempt); }

bool RoomRights::TellOwn(const Attempt& attempt) {
    const Room room(attempt);
    const std::string_view id = attempt.names[2];
    if (id == attempt.member) return room.AmIn() || !attempt.After().Exists();
    return room.LedByMe() && !attempt.After().Exists() && room.IsSilent(id);
}

// The leader's -1 begins the fight. From then on each total only grows.
bool RoomRights::Strike(const Attempt& attempt) {
    const Room room(attempt);
    if (attempt.names[2] != attempt.member || !room.AmIn()) return false;
    const std::string totals = attempt.node.substr(0, attempt.node.rfind('/'));
    const auto before = attempt.Before().Whole(), after = attempt.After().Whole();
    if (!attempt.world(attempt.instance).At(totals).Exists()) return room.LedByMe() && after == -1;
    return after && *after >= std::max<int64_t>(before.value_or(0), 0);
}

bool RoomRights::MoveBoss(const Attempt& attempt) {
    const bool playersOwn = attempt.names[2] == "hp" || attempt.names[2] == "sh";
    return !playersOwn && Room(attempt).LedByMe();
}

// --- The great frog's room ---

bool RoomRights::StrikeShield(const Attempt& attempt) {
    const Room room(attempt);
    return attempt.names[2] == attempt.member && room.AmIn() && room.Runs();
}

// Whoever is marked leaves a large puddle behind: "12.5_-20_1". Small ones are the leader's.
bool RoomRights::LayPuddle(const Attempt& attempt) {
    const Room room(attempt);
    const Data after = attempt.After();
    return room.LedByMe() || (room.AmIn() && room.Runs() && after.Text().ends_with("_1"));
}

bool RoomRights::Speak(const Attempt& attempt) {
    const Room room(attempt);
    const auto line = RoomLine::Read(attempt.After().Text()), last = RoomLine::Read(attempt.Before().Text());
    if (!line || (last && last->kind == RoomLine::Ended)) return false;
    if (line->byMaster) return room.IsMastersAffair();
    if (!room.AmIn()) return false;
    if (line->kind == RoomLine::Ended) return room.MayEnd(line->code);
    const bool drops = line->kind == RoomLine::News && line->code == RoomLine::Dropped;
    return drops ? room.LedByMe() : HasName(attempt, line->nick);
}

// --- Lobbies ---

bool RoomRights::List(const Attempt& attempt) {
    constexpr int64_t minute = 60;
    const Data &before = attempt.Before(), after = attempt.After();
    const auto listing = RoomListing::Read((after.Exists() ? after : before).Text());
    if (!listing) return !after.Exists();
    const std::string instance = attempt.instance == practice ? std::string(practice) : listing->Instance();
    const Room room(attempt, instance, attempt.names[0], attempt.names[1]);
    const int64_t now = (attempt.now + ServerTime::from1900To1970) / 1000, age = now - listing->seconds;
    if (room.LedByMe()) return !after.Exists() || age > -minute;
    return !after.Exists() && (age >= RoomListing::keeps || !room.IsOpen());
}

// --- Clans ---

// Two officers open at once: what the first one has written is there when the second one's turn comes.
bool RoomRights::OpenForClan(const Attempt& attempt) {
    constexpr int64_t fights = 99;
    const Data& clan = attempt.world("cl1")["Clans"][attempt.names[0]];
    if (!clan["Membs"][attempt.member].Exists()) return false;
    const Data &now = attempt.Before(), after = attempt.After().At(attempt.below);
    const bool mine = now["Cooplead"].Text() == attempt.member;
    const auto rank = clan["Membs"][attempt.member]["rank"].Whole();
    const bool mayOpen = (rank == 1 || rank == 5) && (mine || now["Dung"].Whole().value_or(0) == 0);
    if (attempt.below == "NewCode") return mayOpen && IsCode(after.Text());
    if (attempt.below == "Cooplead") return mayOpen && after.Text() == attempt.member;
    if (attempt.below != "Dung") return false;
    const auto room = after.Whole();
    if (room == 1 || room == 2) return mayOpen && mine;
    if (room == fights) return mine;
    const std::string name = std::string(attempt.names[0]) + '_' + now["NewCode"].Text();
    const auto leaderless = [&](std::string_view root) {
        return Room(attempt, clansRooms, root, name).IsSilent(now["Cooplead"].Text());
    };
    return room == 0 && (mine || std::ranges::all_of(roots, leaderless));
}
