#include "server/access.h"

#include <charconv>

#include "platform/stage/characters.h"
#include "platform/stage/letters.h"
#include "server/clan_rights.h"
#include "server/epoch.h"
#include "server/raider_rights.h"
#include "server/room_rights.h"

namespace {

/// Names of instances, separated by spaces.
constexpr std::string_view general = "us1", index = "usi", raids = "bdp", matches = "bdm",
                           colonies = "us1 us3 us4 us5 us6 us7 us8 us9 us10 us11 us12",
                           everywhere = "us1 usi us3 us4 us5 us6 us7 us8 us9 us10 us11 us12 bdp bdm",
                           rooms = "bdc bdcp bdcf bdc2 bdc3 bdc4 bdc5 bdc6 bdc7 bdc8 bdc9 bdxc", lobbies = "bdclist",
                           practice = "bdxc", clans = "cl1", clansRooms = rooms.substr(0, 3),
                           otherRooms = rooms.substr(4);
static_assert(clansRooms == "bdc");

template <class Call>
constexpr bool AnyOf(std::string_view instances, const Call& call) {
    while (!instances.empty()) {
        const size_t blank = std::min(instances.find(' '), instances.size());
        if (call(instances.substr(0, blank))) return true;
        instances.remove_prefix(std::min(blank + 1, instances.size()));
    }
    return false;
}

/// Takes the first key off a path.
std::string_view TakeKey(std::string_view& path) {
    const size_t slash = path.find('/');
    const std::string_view key = path.substr(0, slash);
    path = slash == path.npos ? "" : path.substr(slash + 1);
    return key;
}

// --- Conditions: small questions that the rows combine ---

using Condition = bool (*)(const Attempt&);

template <Condition... each>
bool All(const Attempt& attempt) {
    return (each(attempt) && ...);
}
template <Condition... each>
bool Any(const Attempt& attempt) {
    return (each(attempt) || ...);
}

bool Nobody(const Attempt&) { return false; }
/// Only the nodes below can be written, which have rows of their own. Unlike `Nobody`, this doesn't keep anything when
/// a node above is removed.
bool OnlyBelow(const Attempt&) { return false; }
bool Everybody(const Attempt&) { return true; }
bool SignedIn(const Attempt& attempt) { return !attempt.member.empty(); }
bool Removes(const Attempt& attempt) { return !attempt.After().Exists(); }

/// Whether the first "$" key is the player's own id.
bool Own(const Attempt& attempt) {
    return SignedIn(attempt) && !attempt.names.empty() && attempt.names[0] == attempt.member;
}

/// Whether the player uses the device on which the colony is played. Any device will do while the colony names none.
bool FromItsDevice(const Attempt& attempt) {
    const Data& device = attempt.AccountOf(attempt.member)["ID"];
    return !device.Exists() || device.Text() == attempt.device;
}

/// An operator may bar a player from clans. That is stored in the colony that the player had at that time, so all
/// instances are searched: players can change their index entry themselves.
bool IsNotBarred(const Attempt& attempt) {
    return !AnyOf(colonies, [&](std::string_view shard) {
        return attempt.world(shard)["users"][attempt.member].At("pInfo/Cb").Exists();
    });
}

bool NamesShard(const Attempt& attempt) {
    const Data after = attempt.After();
    const auto shard = after.Whole();
    return !after.Exists() || (shard && *shard >= 1 && *shard <= 12);
}

/// A colony is stored in the instance that the index names. Anywhere else, players can only remove things.
bool IsAtHome(const Attempt& attempt) {
    return !attempt.value->Exists() || attempt.instance == attempt.HomeOf(attempt.member);
}
/// The index entry can't name another instance while anything of the colony is left in the current one, except what an
/// operator has written.
bool LeavesNoColony(const Attempt& attempt) {
    const std::string home = attempt.HomeOf(attempt.member);
    const Data &left = attempt.world(home)["users"][attempt.member], &account = left["pInfo"];
    const bool onlyBar = left.Children().size() == 1 && account.Children().size() == 1 && account["Cb"].Exists();
    return !left.Exists() || onlyBar || home == Attempt::ShardOf(attempt.After());
}

// A nickname's entry says who holds it and since which day: "id_45299". Without a day, it is held for ever.
struct Claim {
    std::string_view holder;
    int64_t day = INT64_MAX;
};
Claim ReadClaim(const Data& entry) {
    const std::string_view text = entry.Text();
    const size_t underscore = text.find('_');
    Claim claim{text.substr(0, underscore)};
    if (underscore != text.npos) std::from_chars(text.data() + underscore + 1, text.data() + text.size(), claim.day);
    return claim;
}
/// The key of such an entry. Players may write a text of any length where a nickname belongs.
std::string KeyOfName(std::string_view name) {
    constexpr size_t longest = 256;  // bytes, and more than any nickname has
    return LowerCase(name.substr(0, longest));
}
int64_t Today(const Attempt& attempt) { return attempt.Seconds() / 86'400; }

constexpr int64_t daysANameIsKept = 300;

bool NameIsFree(const Attempt& attempt) {
    const Data& entry = attempt.Standing();
    const Claim claim = ReadClaim(entry);
    return !entry.Exists() || claim.holder == attempt.member || Today(attempt) - claim.day >= daysANameIsKept;
}
bool ClaimsFromToday(const Attempt& attempt) {
    const Data after = attempt.After();
    const auto isFrom = [&](int64_t day) {
        return after.Text() == std::string(attempt.member) + '_' + std::to_string(day);
    };
    const int64_t today = Today(attempt);
    return isFrom(today) || isFrom(today - 1) || isFrom(today + 1);  // the client's day may differ around midnight
}
/// A name as players can enter it, with at least two characters besides "!" and "_".
bool IsName(const Attempt& attempt) {
    constexpr size_t longest = 64;  // bytes; names that players can type have at most 32
    const std::string_view name = attempt.names.front();
    const int64_t signs = std::ranges::count(name, '!') + std::ranges::count(name, '_');
    return CleanName(name) == name && CountCharacters(name) - signs >= 2 && name.size() <= longest;
}
bool InLowerCase(const Attempt& attempt) { return LowerCase(attempt.names.front()) == attempt.names.front(); }
bool HeldByMe(const Attempt& attempt) { return ReadClaim(attempt.Standing()).holder == attempt.member; }

/// The first "$" key is a nickname that the player holds.
bool HoldsName(const Attempt& attempt) { return attempt.Holds(attempt.names.front()); }

/// An entry under which others find the player. Entries of former names stay, so their number is limited.
bool PointsToMe(const Attempt& attempt) {
    constexpr size_t mostNames = 100;
    const bool known = attempt.Standing().Text() == attempt.member;
    return attempt.After().Text() == attempt.member && (known || attempt.namesIn("searcher").size() < mostNames);
}
/// Whether the name is spelled as in the entry under which others find the player.
bool IsSpelledSo(const Attempt& attempt) {
    return attempt.world("us1")["searcher"][attempt.names.front()].Text() == attempt.member;
}

// --- What others see of a player ---

/// Low values are allowed, since the game writes the rating before it raises it to the lowest one.
bool IsRating(const Data& value, const Attempt& attempt) {
    return Attempt::Within(value.Whole(), -attempt.HighestRating(), attempt.HighestRating());
}
bool IsOwnClan(const Data& value, const Attempt& attempt) {
    return value.Text() == " " || attempt.IsInClan(value.Text());
}
bool IsRankingRow(const Attempt& attempt) {
    const Data written = attempt.Written();
    return written.HasChildren() && std::ranges::all_of(written.Children(), [&](const auto& member) {
               const auto& [key, value] = member;
               if (key == "Clan") return IsOwnClan(value, attempt);
               return key == "Rating" ? IsRating(value, attempt)
                                      : key == "Wins" && Attempt::Within(value.Whole(), 0, INT32_MAX);
           });
}
bool TellsOwnClan(const Attempt& attempt) { return IsOwnClan(attempt.After(), attempt); }

/// Raiders read the owner's name and clan in this record, so both must be true.
bool IsRaidRecord(const Attempt& attempt) {
    const Data written = attempt.Written();
    const Data &name = written["Nickname"], &clan = written["Clan"];
    return (!name.Exists() || attempt.Holds(name.Text())) && (!clan.Exists() || IsOwnClan(clan, attempt));
}
/// Anybody may write the value that is already there: a raider's game also writes what the server has computed by then.
bool StandsThere(const Attempt& attempt) {
    return attempt.value->Exists() && attempt.Standing().At(attempt.below) == *attempt.value;
}

/// A match record only holds timestamps, hours and points. Searches go by "elo", so that needs a colony to raid.
bool IsMatch(const Attempt& attempt) {
    constexpr int64_t most = 100'000'000'000;
    const Data written = attempt.Written();
    const auto isGood = [](const auto& member) { return Attempt::Within(member.second.Whole(), -most, most); };
    return !written.Exists() || (written.HasChildren() && std::ranges::all_of(written.Children(), isGood) &&
                                 (!written["elo"].Exists() || RaiderRights::HasRecord(attempt)));
}

// --- Changes that result from a write ---

/// A player has one nickname, and two while it is being changed.
void GiveBackNames(const Attempt& attempt, Sequels& to) {
    std::vector<std::string> names = attempt.namesIn("SocNicks");
    std::erase(names, attempt.names[0]);
    if (names.size() <= 1) return;
    // The game may have ended after a name was claimed and before it was used. The name in use is kept.
    const std::string borne = KeyOfName(attempt.AccountOf(attempt.member)["nickname"].Text());
    const auto kept = std::ranges::find(names, borne);
    names.erase(kept == names.end() ? names.begin() : kept);
    for (const std::string& name : names) to.push_back({std::string(general), "SocNicks/" + name});
}

/// A player has one row on the leaderboard, however the name is spelled.
void KeepOneRow(const Attempt& attempt, Sequels& to) {
    if (!HoldsName(attempt) || !attempt.Standing().Exists()) return;
    for (const std::string& name : attempt.namesIn("searcher")) {
        const bool other = name != attempt.names[0] && attempt.world(general)["Ranking"][name].Exists();
        if (other) to.push_back({std::string(general), "Ranking/" + name});
    }
}

// --- How large a row's node may grow ---

// Anybody can open a hundred accounts and fill all of these, so they leave room for only a few times what a game needs.
// In a clan's room, sixty players may fight.
constexpr size_t colony = 1 << 17, raidRecord = 1 << 16, room = 1 << 16, clansRoom = 1 << 18, someOfEach = 1 << 14,
                 fewValues = 2048;
constexpr size_t allChat = 1 << 24, wholeClan = allChat + (1 << 22);  // a full chat leaves room for the rest

/// The limit for a node that is cut to a size after each write: it may be larger for a moment.
constexpr size_t CutTo(size_t size) { return size + 2 * fewValues; }

/// A node that is already too large may still shrink.
bool StaysSmall(const Attempt& attempt, size_t largest) {
    const Data& before = attempt.Standing();
    const size_t size = before.Size() - before.At(attempt.below).Size() + attempt.below.size() + attempt.value->Size();
    return size <= largest || size < before.Size();
}

/// The owner of the first "$" key, and others under a condition.
template <Condition others>
constexpr Condition OwnerOr = All<SignedIn, FromItsDevice, Any<Own, others>>;
/// A player on the device on which the colony is played, under a condition.
template <Condition condition>
constexpr Condition Playing = All<SignedIn, FromItsDevice, condition>;
/// The same for clans, from which an operator may bar players.
template <Condition condition>
constexpr Condition InClans = Playing<All<IsNotBarred, condition>>;
/// A notice that others leave for the owner of the first "$" key, who may always delete it.
template <Condition others>
constexpr Condition Notice = InClans<Any<ClanRights::ClearNotices, others>>;

// --- The table ---

/// Whether those who may read this node may also read and search the node above. Only where it is `Heard` may they
/// listen there, since each change of a list then costs as much as the whole list.
enum Listing { Closed, Listed, Heard };

/// A path, and who may read and write it and everything below. "$" keys stand for any key. The longest path decides,
/// and a path that matches no row is refused. A player who may read a node sees everything below it. A row with
/// `Nobody` as its writer keeps its content when a node above it is replaced or removed. After a write, `follows` is
/// called for its row and for all rows above it.
struct Row {
    std::string_view instances;
    std::string_view path;
    Listing listing;
    Condition read;
    Condition write;
    size_t largest = colony;
    void (*follows)(const Attempt&, Sequels&) = nullptr;
};

constexpr Row rows[] = {
    // The game takes this refusal as proof that it is online.
    {everywhere, "users/test/pInfo/testc", Closed, Nobody, Nobody},

    {general, "MyVars", Closed, Everybody, Nobody},
    {general, "Pub", Closed, Everybody, Nobody},

    {colonies, "users/$id", Closed, Own, All<Own, IsAtHome, FromItsDevice>},
    {colonies, "users/$id/pInfo/ID", Closed, Own, All<Own, IsAtHome>, fewValues},
    {colonies, "users/$id/pInfo/Cb", Closed, Own, Nobody},
    {index, "users/$id", Closed, Own, All<Own, NamesShard, LeavesNoColony>, fewValues},

    {general, "SocNicks/$name", Closed, SignedIn,
     All<SignedIn, FromItsDevice, InLowerCase,
         Any<All<NameIsFree, ClaimsFromToday, Any<IsName, HeldByMe>>, All<HeldByMe, Removes>>>,
     fewValues, GiveBackNames},
    {general, "searcher/$name", Listed, SignedIn, All<HoldsName, FromItsDevice, Any<Removes, PointsToMe>>, fewValues},
    {general, "Ranking/$name", Listed, SignedIn,
     Playing<Any<All<HoldsName, Any<Removes, All<IsSpelledSo, RaiderRights::HasRecord, IsRankingRow>>>, StandsThere>>,
     fewValues, KeepOneRow},
    // From older versions: nothing is added to these any more.
    {general, "globalnicknames/$name", Listed, SignedIn, All<HoldsName, FromItsDevice, Removes>},
    {general, "globalnicknameslower/$name", Listed, SignedIn, All<HoldsName, FromItsDevice, Removes>},

    {raids, "PVP/$id", Listed, SignedIn, Playing<Any<All<Own, IsRaidRecord>, StandsThere>>, raidRecord,
     RaiderRights::KeepFindable},
    {matches, "Match/$id", Listed, SignedIn, Playing<Any<All<Own, IsMatch>, StandsThere>>, fewValues,
     RaiderRights::NoteRaidable},

    // What a raider changes in the records of the raided player.
    {raids, "PVP/$id/PendAttacks/$n", Closed, SignedIn, OwnerOr<RaiderRights::LeaveReport>, fewValues,
     RaiderRights::Settle},
    {matches, "Match/$id/uat", Closed, SignedIn, OwnerOr<RaiderRights::MarkRaid>, fewValues, RaiderRights::KeepOneMark},

    // Players who may speak in rooms that they only watch. The operator appoints them.
    {general, "GameMasters/$id", Closed, Own, Nobody},
    // Rooms of friends, and the lists in which they are found.
    {otherRooms, "$root/$room", Closed, SignedIn, Playing<RoomRights::Remove>, room, RoomRights::TakeOffList},
    {clansRooms, "$root/$room", Closed, SignedIn, Playing<RoomRights::Remove>, clansRoom, RoomRights::TakeOffList},
    {rooms, "$root/$room/Lead", Closed, SignedIn, Playing<RoomRights::Lead>, fewValues, RoomRights::KeepOneRoom},
    {rooms, "$root/$room/Open", Closed, SignedIn, Playing<RoomRights::Open>, fewValues},
    {rooms, "$root/$room/Online/$key", Closed, SignedIn, Playing<RoomRights::Enter>, fewValues,
     RoomRights::KeepOnePlace},
    {rooms, "$root/$room/Online/Time", Closed, SignedIn, Playing<RoomRights::TellTime>, fewValues},
    {rooms, "$root/$room/Stat/$id", Closed, SignedIn, Playing<RoomRights::TellOwn>, fewValues},
    {rooms, "$root/$room/Dyn/$id", Closed, SignedIn, Playing<RoomRights::TellOwn>, fewValues},
    {rooms, "$root/$room/King", Closed, SignedIn, OnlyBelow, 2 * someOfEach},
    {rooms, "$root/$room/King/$what", Closed, SignedIn, Playing<RoomRights::MoveBoss>, someOfEach},
    {rooms, "$root/$room/King/hp/$id", Closed, SignedIn, Playing<RoomRights::Strike>, fewValues},
    {rooms, "$root/$room/King/sh/$id", Closed, SignedIn, Playing<RoomRights::StrikeShield>, fewValues},
    {rooms, "$root/$room/King/Puddles", Closed, SignedIn, Playing<RoomRights::LayPuddle>, fewValues},
    {rooms, "$root/$room/Queen", Closed, SignedIn, OnlyBelow, 2 * someOfEach},
    {rooms, "$root/$room/Queen/$what", Closed, SignedIn, Playing<RoomRights::MoveBoss>, someOfEach},
    {rooms, "$root/$room/Queen/hp/$id", Closed, SignedIn, Playing<RoomRights::Strike>, fewValues},
    {rooms, "$root/$room/chat", Closed, SignedIn, Playing<RoomRights::Speak>, fewValues},
    {lobbies, "$root/$code", Listed, SignedIn, Playing<RoomRights::List>, fewValues},
    {practice, "List/$root/$code", Listed, SignedIn, Playing<RoomRights::List>, fewValues},

    // Clans. Everybody can read the list of members, so that players learn that they were kicked.
    {clans, "names/$name", Closed, SignedIn, InClans<ClanRights::TakeName>, fewValues},
    {clans, "PubClans/$clan", Listed, SignedIn, InClans<ClanRights::Publish>, fewValues, ClanRights::KeepScore},
    {clans, "Clans/$clan", Closed, ClanRights::IsMember, InClans<ClanRights::Clan>, wholeClan, ClanRights::BeginOrEnd},
    {clans, "Clans/$clan/Membs", Closed, SignedIn, OnlyBelow},
    {clans, "Clans/$clan/Membs/$id", Closed, SignedIn, InClans<ClanRights::Member>, fewValues, ClanRights::KeepOneClan},
    {clans, "Clans/$clan/Dons/$id", Closed, ClanRights::IsMember, InClans<ClanRights::AskForGift>, fewValues},
    {clans, "Clans/$clan/Online/$id", Closed, ClanRights::IsMember, InClans<ClanRights::BeOnline>, fewValues},
    {clans, "Clans/$clan/Reqs/$id", Closed, ClanRights::IsMember, InClans<ClanRights::AskToJoin>, fewValues,
     ClanRights::KeepFewRequests},
    {clans, "Clans/$clan/chat", Closed, ClanRights::IsMember, OnlyBelow, allChat},
    {clans, "Clans/$clan/chat/$day", Closed, ClanRights::IsMember, InClans<ClanRights::ForgetDay>,
     CutTo(ClanRights::largestDay), ClanRights::MakeRoomInChat},
    {clans, "Clans/$clan/chat/$day/$ms", Closed, ClanRights::IsMember, InClans<ClanRights::Speak>, fewValues},
    {clans, "Clans/$clan/chatlive", Closed, ClanRights::IsMember, InClans<ClanRights::SpeakLive>, fewValues},
    {clans, "Clans/$clan/Upds", Closed, ClanRights::IsMember, InClans<Any<RoomRights::OpenForClan, ClanRights::Update>>,
     someOfEach, RoomRights::NoteOpening},
    {clans, "Recruit/$day/$clan", Heard, SignedIn, InClans<ClanRights::Shout>, fewValues, ClanRights::ForgetShouts},
    {clans, "Notis/$id", Closed, Own, InClans<ClanRights::ClearNotices>, 4 * someOfEach},
    {clans, "Notis/$id/hasclan", Closed, SignedIn, Notice<ClanRights::TellHasClan>, fewValues},
    {clans, "Notis/$id/reqaccepted", Closed, SignedIn, InClans<ClanRights::ClearNotices>, someOfEach},
    {clans, "Notis/$id/reqaccepted/$clan", Closed, SignedIn, Notice<ClanRights::Accept>, fewValues},
    {clans, "Notis/$id/invite/$clan", Closed, Own, Notice<ClanRights::Invite>, fewValues, ClanRights::KeepFewInvited},
    {clans, "Notis/$id/bill", Closed, Own, InClans<Own>, fewValues},
    {clans, "Notis/$id/kicked/$clan", Closed, Own, Notice<ClanRights::TellKicked>, fewValues},
    {general, "Ranking/$name/Clan", Closed, SignedIn,
     All<SignedIn, FromItsDevice,
         Any<All<HoldsName, Any<Removes, All<IsSpelledSo, RaiderRights::HasRecord, TellsOwnClan>>>,
             All<IsNotBarred, ClanRights::LeaveBoard>>>,
     fewValues},
};

// --- Finding the row that decides ---

/// The rows of an instance. They are sorted only once, since each write needs them several times.
const std::vector<Row>& RowsOf(std::string_view instance) {
    static const auto sorted = [] {
        std::map<std::string_view, std::vector<Row>> sorted;
        for (const Row& row : rows) {
            AnyOf(row.instances, [&](std::string_view each) {
                sorted[each].push_back(row);
                return false;
            });
        }
        return sorted;
    }();
    static const std::vector<Row> none;
    const auto found = sorted.find(instance);
    return found == sorted.end() ? none : found->second;
}

struct Match {
    const Row* row = nullptr;
    int keys = 0, literal = 0;
    std::vector<std::string_view> names;
    size_t length = 0;  // of the part of the path that the row matches
};

Match Compare(const Row& row, std::string_view path) {
    Match match;
    match.row = &row;
    std::string_view pattern = row.path, rest = path;
    while (!pattern.empty()) {
        if (rest.empty()) return {};
        const std::string_view wanted = TakeKey(pattern), key = TakeKey(rest);
        ++match.keys;
        if (wanted.starts_with('$')) {
            match.names.push_back(key);
        } else if (wanted == key) {
            ++match.literal;
        } else {
            return {};
        }
    }
    match.length = rest.empty() ? path.size() : path.size() - rest.size() - 1;
    return match;
}

/// Calls `call` for each row that matches a path or a node above it.
template <class Call>
void ForEachAbove(std::string_view instance, std::string_view path, const Call& call) {
    for (const Row& row : RowsOf(instance)) {
        if (Match match = Compare(row, path); match.row) call(std::move(match));
    }
}

Match Deciding(std::string_view instance, std::string_view path) {
    Match best;
    ForEachAbove(instance, path, [&](Match&& match) {
        if (std::pair(match.keys, match.literal) > std::pair(best.keys, best.literal)) best = std::move(match);
    });
    return best;
}

void Fill(Attempt& attempt, const Match& match, std::string_view path) {
    attempt.node = path.substr(0, match.length);
    attempt.names = match.names;
    attempt.below = match.length < path.size() ? path.substr(match.length + 1) : "";
}

}  // namespace

Data Attempt::After() const {
    Data after = Standing();
    after.Put(below, *value);
    return after;
}

Data Attempt::Written() const {
    Data written;
    written.Put(below, *value);
    return written;
}

Data Attempt::Formerly(const std::string& path) const { return formerly ? formerly(path) : world(instance).At(path); }

int64_t Attempt::Seconds() const { return (now + from1900To1970) / 1000; }

std::string Attempt::ShardOf(const Data& inIndex) {
    const auto shard = inIndex.Whole();
    return "us" + std::to_string(Within(shard, 3, 12) ? *shard : 1);
}

std::string_view Attempt::HolderOf(std::string_view name) const {
    return ReadClaim(world("us1")["SocNicks"][KeyOfName(name)]).holder;
}

bool Access::KnowsInstance(std::string_view instance) { return !RowsOf(instance).empty(); }

Access::Readers Access::ReadersOf(std::string_view instance, const std::string& path, bool listen) {
    for (const Row& row : RowsOf(instance)) {
        if (row.listing == Closed) continue;
        Row list = row;
        list.path = row.path.substr(0, row.path.rfind('/'));
        const Match match = Compare(list, path);
        if (match.row && match.length == path.size()) return row.listing == Heard || !listen ? row.read : Nobody;
    }
    const auto place = std::make_shared<const std::string>(path);  // `match.names` points into it
    const Match match = Deciding(instance, *place);
    if (!match.row) return Nobody;
    return [place, match](Attempt attempt) {
        Fill(attempt, match, *place);
        return match.row->read(attempt);
    };
}

bool Access::MayWrite(Attempt attempt, std::string_view path, const Data& value) {
    const Match match = Deciding(attempt.instance, path);
    if (!match.row) return false;
    Fill(attempt, match, path);
    attempt.value = &value;
    if (!match.row->write(attempt)) return false;
    bool small = true;  // the nodes above are checked too, or a list could grow entry by entry
    ForEachAbove(attempt.instance, path, [&](const Match& above) {
        Fill(attempt, above, path);
        small = small && StaysSmall(attempt, above.row->largest);
    });
    return small;
}

Data Access::Spared(const Attempt& attempt, std::string_view path, Data value) {
    for (const Row& row : RowsOf(attempt.instance)) {
        if (row.write != Nobody) continue;
        std::string_view pattern = row.path, rest = path;
        bool above = true;
        while (above && !rest.empty()) {
            const std::string_view wanted = TakeKey(pattern), key = TakeKey(rest);
            above = !pattern.empty() && (wanted == key || wanted.starts_with('$'));
        }
        if (above) value.Put(pattern, attempt.world(attempt.instance).At(path).At(pattern));
    }
    return value;
}

Sequels Access::Follows(Attempt attempt, std::string_view path, const Data& value) {
    Sequels sequels;
    attempt.value = &value;
    for (const Row& row : RowsOf(attempt.instance)) {
        if (!row.follows) continue;
        const Match match = Compare(row, path);
        if (!match.row || Deciding(attempt.instance, path.substr(0, match.length)).row != &row) continue;
        Fill(attempt, match, path);
        row.follows(attempt, sequels);
    }
    return sequels;
}

bool Access::HasColony(const Attempt& attempt, std::string_view id) {
    return AnyOf(colonies, [&](std::string_view shard) { return attempt.world(shard)["users"][id].Exists(); });
}

Sequels Access::Abandoned(Attempt attempt, size_t corner) {
    size_t left = corner % (static_cast<size_t>(std::ranges::count(rooms, ' ')) + 1);
    AnyOf(rooms, [&](std::string_view instance) {
        attempt.instance = instance;
        return left-- == 0;
    });
    return RoomRights::Abandoned(attempt);
}
