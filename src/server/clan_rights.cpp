#include "server/clan_rights.h"

#include <deque>
#include <set>
#include <tuple>

#include "platform/stage/characters.h"
#include "platform/stage/letters.h"
#include "server/clan_texts.h"
#include "server/notes.h"
#include "server/raider_rights.h"
#include "server/room_forms.h"
#include "state/clan.h"

namespace {

constexpr int64_t minute = 60, day = 86'400, month = 30 * day, silentAfter = 300;  // seconds
constexpr int64_t daysOfChat = 4;

constexpr auto Within = Attempt::Within;
bool IsNow(const Attempt& attempt, std::optional<int64_t> second) {
    return Within(second, attempt.Seconds() - minute, attempt.Seconds() + minute);
}
/// Within a minute of midnight, both days count.
bool IsToday(const Attempt& attempt, std::optional<int64_t> number) {
    return Within(number, (attempt.Seconds() - minute) / day, (attempt.Seconds() + minute) / day);
}

const Data& Notices(const Attempt& attempt, std::string_view id) { return attempt.world("cl1")["Notis"][id]; }

/// A clan's record, with the questions that decide who may write into it.
class Record {
public:
    Record(const Attempt& attempt, std::string_view name)
        : me(attempt.member), name(name), clan(attempt.world("cl1")["Clans"][name]), news(clan["Upds"]) {}
    explicit Record(const Attempt& attempt) : Record(attempt, attempt.names[0]) {}

    bool IsIn(std::string_view id) const { return !id.empty() && Members()[id].Exists(); }
    bool AmIn() const { return IsIn(me); }
    bool AmQueen() const { return AmIn() && news["Leader"].Text() == me; }
    bool AmOfficer() const { return MyRank() && MyRank()->officer; }
    bool AmChief() const { return MyRank() && MyRank()->chief; }
    /// Whether the player may kick a member and change the member's colour.
    bool Command(std::string_view id) const {
        if (!IsIn(id) || id == me) return false;
        const int64_t mine = RankOf(me);
        return AmQueen() || (mine != ClanRank::Queen && ClanRank::Commands(mine, RankOf(id)));
    }
    bool IsMineAlone() const { return AmQueen() && Members().Children().size() == 1; }

    const Data& Members() const { return clan["Membs"]; }
    int64_t RankOf(std::string_view id) const { return Members()[id]["rank"].Whole().value_or(0); }
    int64_t Others(std::string_view than, int64_t rank) const {
        return std::ranges::count_if(Members().Children(), [&](const auto& member) {
            return member.first != than && member.second["rank"].Whole() == rank;
        });
    }
    int Level() const { return static_cast<int>(std::clamp<int64_t>(news["Lv"].Whole().value_or(1), 1, topLevel)); }
    int64_t FullPoints() const { return ClanState::clmaxpoints[Level()]; }

    static constexpr int topLevel = ClanState::clmaxpoints.Top();

    const std::string_view me, name;
    const Data &clan, &news;

private:
    const ClanRank* MyRank() const { return ClanRank::Find(RankOf(me)); }
};

/// A change of a single value in an existing record.
struct Change {
    const Attempt& attempt;
    const Record& clan;
    std::string_view id;  ///< of the member whose value it is
    const Data &before, &after;

    bool IsMine() const { return id == attempt.member; }
    std::optional<int64_t> Number() const { return after.Whole(); }
    /// By how much the value grows in the whole write. Empty if it becomes negative, which no count may be.
    std::optional<int64_t> Growth() const {
        const int64_t before = attempt.Formerly(attempt.node + '/' + attempt.below).Whole().value_or(0);
        return Within(Number(), 0, INT32_MAX) ? std::optional(*Number() - before) : std::nullopt;
    }
};

/// Who may write the values with these keys, which are separated by spaces.
struct Rule {
    std::string_view keys;
    bool (*may)(const Change&);
};

template <size_t amount>
bool Permits(const Rule (&rules)[amount], const Attempt& attempt, std::string_view id = {}) {
    const Data& node = attempt.Standing();
    const std::string wanted = ' ' + attempt.below + ' ';
    if (!node.Exists() || attempt.below.empty() || attempt.below.find_first_of(" /") != std::string::npos) return false;
    const Record clan(attempt);
    return std::ranges::any_of(rules, [&](const Rule& rule) {
        return (' ' + std::string(rule.keys) + ' ').find(wanted) != std::string::npos &&
               rule.may({attempt, clan, id, node[attempt.below], *attempt.value});
    });
}

// --- Requirements for newcomers, and counts ---

constexpr Rule clanRules[] = {
    {"MinQC", [](const Change& c) { return c.clan.AmQueen() && Within(c.Number(), 1, ClanLimits::highestChamber); }},
    {"MinElo",
     [](const Change& c) {
         return c.clan.AmQueen() && Within(c.Number(), ClanLimits::lowestElo, ClanLimits::highestElo);
     }},
    {"Any", [](const Change& c) { return c.clan.AmQueen() && Within(c.Number(), 0, 1); }},
    {"Numm",
     [](const Change& c) {
         return c.clan.AmIn() && c.Number() == static_cast<int64_t>(c.clan.Members().Children().size());
     }},
    {"Score CalcXp", [](const Change& c) { return c.clan.AmIn() && Within(c.Number(), 0, INT32_MAX); }},
};

bool IsProperName(std::string_view name) {
    const int64_t letters = CountCharacters(name);
    return CleanName(name) == name && letters >= ClanLimits::shortestName && letters <= ClanLimits::longestName;
}

/// Checks what a player says about their own colony when joining a clan or asking to join.
bool IsHonest(const Attempt& attempt, const ClanMember& member) {
    return attempt.Holds(member.nick) && member.pts == 0 && member.xp == 0 && member.elo >= 0 && member.qc >= 0 &&
           IsNow(attempt, member.last);
}

/// How many clans the player has founded today.
int64_t FoundedToday(const Attempt& attempt) {
    return Notes::Today(attempt, "Founded", attempt.member).Whole().value_or(0);
}

/// Accounts cost nothing, so a founder needs a colony that others can raid: the game asks for a larger one.
bool MayFound(const Attempt& attempt, std::string_view name, const Data& clan) {
    constexpr int64_t mostOnOneDay = 3;
    if (FoundedToday(attempt) >= mostOnOneDay || !RaiderRights::HasRecord(attempt) || !IsProperName(name) ||
        attempt.world("cl1")["names"][LowerCase(name)].Exists())
        return false;
    const auto founding = ClanRecords::Founding::Read(clan);
    return founding && founding->Written() == clan && founding->queen.id == attempt.member &&
           founding->queen.rank == ClanRank::Queen && IsHonest(attempt, founding->queen) &&
           IsHex(founding->queen.col) && IsHex(founding->baseColour) && IsHex(founding->iconColour) &&
           Within(founding->emblem, 0, ClanLimits::emblems - 1) &&
           CountCharacters(founding->info) <= ClanLimits::longestInfo && IsToday(attempt, founding->day);
}

// --- Members ---

bool MayJoin(const Attempt& attempt, const Record& clan, const Data& record) {
    const auto member = ClanRecords::ReadMember(record);
    const bool proper = member && ClanRecords::Written(*member) == record && member->rank == ClanRank::Larva &&
                        IsHex(member->col) && IsHonest(attempt, *member);
    const size_t places = ClanState::cllevelmember[clan.Level()];
    const Data& notices = Notices(attempt, attempt.member);
    // A player who was kicked may come back on the next day, or earlier if an officer invites or accepts them.
    const bool kicked = Notes::Today(attempt, "Kicked", attempt.member)[clan.name].Exists();
    const bool open = clan.clan["Any"].Whole() == 0 && !kicked;
    const bool wanted = notices["invite"][clan.name].Exists() || notices["reqaccepted"][clan.name].Exists();
    return proper && (open || wanted) && clan.news.Exists() && clan.Members().Children().size() < places;
}

// The queen first makes another member queen, and then steps down.
bool MayRank(const Change& c) {
    if (!c.clan.AmQueen() || !c.Number()) return false;
    const int64_t rank = *c.Number(), otherQueens = c.clan.Others(c.attempt.member, ClanRank::Queen);
    if (c.IsMine()) return rank == ClanRank::Major && otherQueens == 1;
    if (rank == ClanRank::Queen) return otherQueens == 0;
    return ClanRank::Find(rank) &&
           (rank != ClanRank::Supermajor || c.clan.Others(c.id, rank) < ClanRank::mostSupermajors);
}

// "2_60" may become "2_150" while the member still asks for that much.
bool MayGive(const Change& c) {
    if (c.IsMine()) return !c.after.Exists();
    const auto gift = WaitingGift::Read(c.after), before = WaitingGift::Read(c.before);
    const auto request = GiftRequest::Read(c.clan.clan["Dons"][c.id].Text());
    return c.clan.AmIn() && c.after.IsText() && gift && request && gift->type == request->type &&
           gift->total > (before ? before->total : 0) && gift->total <= request->asked;
}

constexpr Rule memberRules[] = {
    {"nick", [](const Change& c) { return c.IsMine() && c.attempt.Holds(c.after.Text()); }},
    {"elo",
     [](const Change& c) {
         const int64_t away = c.attempt.Seconds() - c.clan.Members()[c.id]["last"].Whole().value_or(0);
         return c.IsMine() ? Within(c.Number(), 0, INT32_MAX) : c.clan.AmQueen() && c.Number() == 1000 && away >= month;
     }},
    {"qc", [](const Change& c) { return c.IsMine() && Within(c.Number(), 0, INT32_MAX); }},
    {"last", [](const Change& c) { return c.IsMine() && Within(c.Number(), 0, c.attempt.Seconds() + minute); }},
    {"pts xp",
     [](const Change& c) { return c.IsMine() && Within(c.Number(), c.before.Whole().value_or(0), INT32_MAX); }},
    {"rank", MayRank},
    {"col",
     [](const Change& c) {
         const bool may = c.clan.AmQueen() || c.clan.Command(c.id) || (c.IsMine() && c.clan.AmOfficer());
         return may && IsHex(c.after.Text());
     }},
    {"don", MayGive},
};

// --- What all members share ---

bool IsNewInThisWrite(const Change& c, std::string_view key) {
    return c.attempt.Formerly(c.attempt.node + '/' + std::string(key)) != c.clan.news[key];
}
bool WinsRoom(const Change& c) { return IsNewInThisWrite(c, "DungDay") || IsNewInThisWrite(c, "CrabDay"); }

bool MayRaisePoints(const Change& c) {
    constexpr int64_t usual = 3;
    if (c.Number() == 0 && c.clan.AmChief() && IsNewInThisWrite(c, "Lv")) return true;
    const int64_t most = c.clan.AmChief() && WinsRoom(c) ? ClanState::coclanxp[c.clan.Level()] : usual;
    return c.clan.AmIn() && c.clan.Level() < Record::topLevel && Within(c.Growth(), 1, most) &&
           *c.Number() <= c.clan.FullPoints();
}

bool MayRaiseLevel(const Change& c) {
    return c.clan.AmChief() && c.clan.Level() < Record::topLevel && c.Number() == c.clan.Level() + 1 &&
           c.clan.news["Points"].Whole().value_or(0) >= c.clan.FullPoints();
}

int64_t PriceOfPerk(const Change& c) {
    const int tier = ClanState::TierOf(c.clan.Level());
    const Data& price = c.attempt.world("us1").At("MyVars/Clan/price" + std::to_string(tier + 1));
    return price.Whole().value_or(ClanState().clperksprice[tier]);
}

bool MayChangePool(const Change& c) {
    constexpr int64_t mostOfResin = 99'999, mostOfOthers = 9999, ofWonRoom = 15'000;
    const auto growth = c.Growth();
    if (!c.clan.AmIn() || !growth || !Within(c.Number(), 0, ClanLimits::mostInPool)) return false;
    if (Within(growth, 1, c.attempt.below == "Resin" ? mostOfResin : mostOfOthers)) return true;
    const auto perksGoods = std::span(ClanRecords::pool).first(3);
    if (!c.clan.AmChief() || !std::ranges::count(perksGoods, c.attempt.below)) return false;
    if (*growth > 0) return *growth <= ofWonRoom && c.clan.Level() == Record::topLevel && WinsRoom(c);
    return *growth == -PriceOfPerk(c) &&
           std::ranges::any_of(ClanRecords::perks, [&](std::string_view perk) { return IsNewInThisWrite(c, perk); });
}

bool MayBeginPerk(const Change& c) {
    return c.clan.AmChief() && IsNow(c.attempt, c.Number()) &&
           !ClanRecords::Works(c.before.Whole().value_or(0), c.attempt.Seconds());
}

constexpr Rule newsRules[] = {
    {"Info",
     [](const Change& c) {
         return c.clan.AmOfficer() && c.after.IsText() && CountCharacters(c.after.Text()) <= ClanLimits::longestInfo;
     }},
    {"Col1 Col2", [](const Change& c) { return c.clan.AmQueen() && IsHex(c.after.Text()); }},
    {"ColIx", [](const Change& c) { return c.clan.AmQueen() && Within(c.Number(), 0, ClanLimits::emblems - 1); }},
    {"Leader",
     [](const Change& c) {
         return c.clan.AmQueen() && c.clan.RankOf(c.after.Text()) == ClanRank::Queen &&
                c.clan.RankOf(c.attempt.member) != ClanRank::Queen;
     }},
    {"Lv", MayRaiseLevel},
    {"Points", MayRaisePoints},
    {"Food Leaf Seed Insect Honey Resin", MayChangePool},
    {"clwspeed clpspeed clsspeed clshp clfuse", MayBeginPerk},
    {"DClear", [](const Change& c) { return c.clan.AmChief() && c.Growth() == 1; }},
    {"DungDay CrabDay",
     [](const Change& c) {
         return c.clan.AmChief() && IsToday(c.attempt, c.Number()) &&
                !ClanRecords::IsWon(c.before.Whole().value_or(0), *c.Number());
     }},
};

// --- Chat ---

bool MaySay(const Attempt& attempt, const Record& clan, std::string_view text) {
    const auto line = RoomLine::Read(text);
    if (!clan.AmIn() || !line) return false;
    if (line->kind == RoomLine::Said) {
        return !line->byMaster && CountCharacters(line->text) <= ClanLimits::longestLine && attempt.Holds(line->nick);
    }
    const auto news = ClanNews::Read(*line);
    if (!news || CleanName(news->name) != news->name) return false;
    return news->IsOfficers() ? clan.AmOfficer() : attempt.Holds(news->name);
}

// --- Coming and going ---

void End(const Attempt& attempt, std::string_view name, Sequels& to) {
    const std::string today = std::to_string(attempt.Seconds() / day), clan(name), called = "names/" + LowerCase(clan);
    for (const std::string& path : {"Clans/" + clan, "PubClans/" + clan, called, "Recruit/" + today + '/' + clan}) {
        const Data& stands = attempt.world("cl1").At(path);
        const bool others = path == called && stands.Text() != name;  // of a clan whose name differs only in capitals
        if (stands.Exists() && !others) to.push_back({"cl1", path});
    }
    to.push_back(Notes::Put("Opened", name, {}));
}

/// Closes the clan's room if its leader leaves the clan. A fight that is running there first goes to its end.
void CloseRoomOf(std::string_view id, const Record& clan, Sequels& to) {
    const int64_t room = clan.news["Dung"].Whole().value_or(0);
    if (clan.news["Cooplead"].Text() != id || room == 0 || room == ClanRecords::fights) return;
    to.push_back({"cl1", "Clans/" + std::string(clan.name) + "/Upds/Dung", 0});
}

/// How strong a clan is, without a member who leaves it.
int64_t ScoreOf(const Attempt& attempt, const Record& clan, std::string_view leaver = {}) {
    const int64_t highest = attempt.HighestRating();
    int64_t ratings = 0;
    for (const auto& [id, member] : clan.Members().Children()) {
        if (id != leaver) ratings += std::clamp<int64_t>(member["elo"].Whole().value_or(0), 0, highest);
    }
    return std::min<int64_t>(ratings * clan.Level(), INT32_MAX);
}

/// Members' games write these values too. But perhaps none of them plays when somebody leaves, and the clan would stay
/// full.
void Count(const Attempt& attempt, const Record& clan, Sequels& to, std::string_view leaver = {}) {
    const size_t members = clan.Members().Children().size() - clan.IsIn(leaver);
    for (const char* list : {"Clans/", "PubClans/"}) {
        const std::string entry = list + std::string(clan.name);
        if (!attempt.world("cl1").At(entry).Exists()) continue;
        to.push_back({"cl1", entry + "/Numm", members});
        to.push_back({"cl1", entry + "/Score", ScoreOf(attempt, clan, leaver)});
    }
}

void Leave(const Attempt& attempt, std::string_view name, Sequels& to) {
    const Record clan(attempt, name);
    if (clan.IsMineAlone()) return End(attempt, name, to);
    if (!clan.AmIn() || clan.AmQueen()) return;
    CloseRoomOf(attempt.member, clan, to);
    for (const char* part : {"/Membs/", "/Online/", "/Dons/"}) {
        to.push_back({"cl1", "Clans/" + std::string(name) + part + std::string(attempt.member)});
    }
    Count(attempt, clan, to, attempt.member);
}

void ComeIn(const Attempt& attempt, Sequels& to) {
    const std::string& last = Notes::Of(attempt, "Member", attempt.member).Text();
    if (last == attempt.names[0]) return;
    to.push_back(Notes::Put("Member", attempt.member, attempt.names[0]));
    if (!last.empty()) Leave(attempt, last, to);
}

// --- Chat that gets too long ---

/// The id of the player who wrote a chat message. Empty if the player isn't a member now, and for officers' news, which
/// don't name the officer.
std::string_view SpeakerOf(const Attempt& attempt, const Record& clan, const Data& said) {
    const auto line = RoomLine::Read(said.Text());
    if (!line) return {};
    const auto news = ClanNews::Read(*line);
    if (news && news->IsOfficers()) return {};
    const std::string_view id = attempt.HolderOf(news ? news->name : line->nick);
    return clan.IsIn(id) ? id : std::string_view();
}

/// The messages to remove until `left` bytes remain: always the oldest of the player who has written most.
std::vector<std::string> LinesToDrop(const Attempt& attempt, const Record& clan, const Data& chat, size_t left) {
    struct Said {
        size_t size = 0;
        std::deque<DataMap::const_pointer> lines;
    };
    std::map<std::string_view, Said> speakers;
    for (const auto& line : chat.Children()) {
        Said& said = speakers[SpeakerOf(attempt, clan, line.second)];
        said.size += line.second.Size();
        said.lines.push_back(&line);
    }
    std::vector<std::string> dropped;
    for (size_t size = chat.Size(); size > left;) {
        Said& most =
            std::ranges::max_element(speakers, {}, [](const auto& speaker) { return speaker.second.size; })->second;
        const auto& [moment, line] = *most.lines.front();
        dropped.push_back(moment);
        most.size -= line.Size();
        size -= line.Size();
        most.lines.pop_front();
    }
    return dropped;
}

constexpr size_t mostRequestsSent = 10;  // one player's requests to join that may be open, or arrive at the same time

/// Each request changes several places, so a message with many of them would hold up others. Requests that arrive at
/// the same time are noted at successive milliseconds (see `Notes::Add`), which tells how many there were.
bool AsksTooManyAtOnce(const Attempt& attempt) {
    const DataMap& asked = Notes::Of(attempt, "Asked", attempt.member).Children();
    return !asked.empty() &&
           Within(std::stoll(asked.rbegin()->first) - attempt.now, int64_t{mostRequestsSent} - 1, Notes::mostAhead);
}

}  // namespace

bool ClanRights::IsMember(const Attempt& attempt) { return Record(attempt).AmIn(); }

bool ClanRights::Clan(const Attempt& attempt) {
    if (!attempt.below.empty()) return Permits(clanRules, attempt);
    if (attempt.value->Exists()) {
        return !attempt.Standing().Exists() && MayFound(attempt, attempt.names[0], *attempt.value);
    }
    return Record(attempt).IsMineAlone();
}

bool ClanRights::Member(const Attempt& attempt) {
    const std::string_view id = attempt.names[1];
    if (!attempt.below.empty()) return Permits(memberRules, attempt, id);
    const Record clan(attempt);
    const bool mine = id == attempt.member;
    if (attempt.value->Exists()) return mine && !clan.AmIn() && MayJoin(attempt, clan, *attempt.value);
    return mine ? !clan.AmQueen() || clan.IsMineAlone() : clan.Command(id);
}

bool ClanRights::AskForGift(const Attempt& attempt) {
    const Record clan(attempt);
    const std::string_view id = attempt.names[1];
    const bool mine = id == attempt.member;
    const Data after = attempt.After();
    if (!after.Exists() && (mine || clan.Command(id))) return true;
    if (!clan.AmIn()) return false;
    if (mine) {
        const auto request = GiftRequest::Read(after.Text());
        return request && attempt.Holds(request->nick) && request->given == 0 &&
               Within(request->asked, 1, ClanLimits::mostAsked);
    }
    // Another member gives goods: the request must count as much as the member gets in the same write.
    auto request = GiftRequest::Read(attempt.Formerly(attempt.node).Text());
    const std::string don = "Clans/" + std::string(clan.name) + "/Membs/" + std::string(id) + "/don";
    const auto had = WaitingGift::Read(attempt.Formerly(don)), has = WaitingGift::Read(clan.Members()[id]["don"]);
    const int64_t given = has ? has->total - (had ? had->total : 0) : 0;
    if (!request || given <= 0 || !attempt.Standing().Exists()) return false;
    request->given += given;
    return after.Exists() ? request->given < request->asked && after.Text() == request->Written()
                          : request->given == request->asked;
}

bool ClanRights::BeOnline(const Attempt& attempt) {
    const Record clan(attempt);
    const Data after = attempt.After();
    if (attempt.names[1] == attempt.member) return !after.Exists() || (clan.AmIn() && IsNow(attempt, after.Whole()));
    return !after.Exists() && clan.AmIn() && attempt.Seconds() - attempt.Standing().Whole().value_or(0) >= silentAfter;
}

bool ClanRights::AskToJoin(const Attempt& attempt) {
    const Record clan(attempt);
    const Data after = attempt.After();
    if (!after.Exists()) return clan.AmOfficer();
    const auto member = ClanRecords::ReadMember(after);
    return attempt.names[1] == attempt.member && clan.news.Exists() && !clan.AmIn() && member &&
           ClanRecords::Written(*member) == after && member->rank == 0 && member->col.empty() &&
           IsHonest(attempt, *member) && !AsksTooManyAtOnce(attempt);
}

bool ClanRights::SpeakLive(const Attempt& attempt) { return MaySay(attempt, Record(attempt), attempt.After().Text()); }

// chat/$day/$ms
bool ClanRights::Speak(const Attempt& attempt) {
    const auto time = NumberIn(attempt.names[2]);
    return time && IsNow(attempt, *time / 1000) && attempt.names[1] == std::to_string(*time / 1000 / day) &&
           !attempt.Standing().Exists() && SpeakLive(attempt);
}

bool ClanRights::ForgetDay(const Attempt& attempt) {
    return attempt.below.empty() && !attempt.value->Exists() && Record(attempt).AmQueen() &&
           Within(NumberIn(attempt.names[1]), 0, attempt.Seconds() / day - daysOfChat);
}

bool ClanRights::Update(const Attempt& attempt) { return Permits(newsRules, attempt); }

// --- What everybody sees ---

bool ClanRights::TakeName(const Attempt& attempt) {
    const Data &before = attempt.Standing(), after = attempt.After();
    if (!after.Exists()) return Record(attempt, before.Text()).IsMineAlone();
    return !before.Exists() && LowerCase(after.Text()) == attempt.names[0] && Record(attempt, after.Text()).AmQueen();
}

// Written as a whole or value by value: an entry with missing parts would be on no list.
bool ClanRights::Publish(const Attempt& attempt) {
    const Record clan(attempt);
    if (!attempt.value->Exists()) return attempt.below.empty() && clan.IsMineAlone();
    if (!clan.AmIn()) return false;
    if (attempt.below == "Score") return attempt.value->Whole().has_value();
    Data entry = ClanRecords::PublicEntry(clan.clan), written = *attempt.value;
    if (!attempt.below.empty()) return written == entry[attempt.below];
    for (Data* each : {&entry, &written}) each->Put("Score", {});
    return written == entry;
}

// Recruit/$day/$clan
bool ClanRights::Shout(const Attempt& attempt) {
    const Record clan(attempt, attempt.names[1]);
    const auto shout = ClanShout::Read(attempt.After().Text());
    return clan.AmQueen() && IsToday(attempt, NumberIn(attempt.names[0])) && shout && shout->clan == clan.name;
}

bool ClanRights::LeaveBoard(const Attempt& attempt) {
    return attempt.After().Text() == " " && Record(attempt, attempt.Standing().Text()).AmOfficer();
}

// --- Notices ---

bool ClanRights::ClearNotices(const Attempt& attempt) {
    return attempt.names[0] == attempt.member && !attempt.value->Exists();
}

bool ClanRights::TellHasClan(const Attempt& attempt) {
    const auto has = attempt.After().Whole();
    if (attempt.names[0] == attempt.member) return Within(has, 0, 1);
    const DataMap& kicked = Notices(attempt, attempt.names[0])["kicked"].Children();
    return has == 0 && std::ranges::any_of(kicked, [&](const auto& notice) {
               return Record(attempt, notice.first).Command(attempt.names[0]);
           });
}

bool ClanRights::Accept(const Attempt& attempt) {
    const Record clan(attempt, attempt.names[1]);
    return attempt.After().Whole() == 1 && clan.AmOfficer() && clan.clan["Reqs"][attempt.names[0]].Exists();
}

bool ClanRights::Invite(const Attempt& attempt) {
    return attempt.After().Whole() == 1 && Record(attempt, attempt.names[1]).AmOfficer();
}

bool ClanRights::TellKicked(const Attempt& attempt) {
    return attempt.After().Text() == "1" && Record(attempt, attempt.names[1]).Command(attempt.names[0]);
}

// --- Resulting changes ---

void ClanRights::ForgetShouts(const Attempt& attempt, Sequels& to) {
    for (const auto& [day, shouts] : attempt.world("cl1")["Recruit"].Children()) {
        if (!IsToday(attempt, NumberIn(day))) to.push_back({"cl1", "Recruit/" + day});
    }
}

void ClanRights::BeginOrEnd(const Attempt& attempt, Sequels& to) {
    if (!attempt.below.empty()) return KeepScore(attempt, to);
    if (!attempt.value->Exists()) {
        to.push_back(Notes::Put("Member", attempt.member, {}));
        return End(attempt, attempt.names[0], to);
    }
    to.push_back(Notes::PutToday(attempt, "Founded", attempt.member, FoundedToday(attempt) + 1));
    ComeIn(attempt, to);
    KeepScore(attempt, to);
}

void ClanRights::KeepScore(const Attempt& attempt, Sequels& to) {
    const bool written = attempt.below.empty() || attempt.below == "Score";
    if (!written || !attempt.Standing().Exists()) return;
    const Data score = ScoreOf(attempt, Record(attempt));
    if (attempt.Standing()["Score"] != score) to.push_back({"cl1", attempt.node + "/Score", score});
}

void ClanRights::KeepOneClan(const Attempt& attempt, Sequels& to) {
    if (!attempt.below.empty()) return;
    const Record clan(attempt);
    const std::string_view id = attempt.names[1];
    const std::string name(clan.name), notices = "Notis/" + std::string(id);
    Count(attempt, clan, to);
    if (attempt.Standing().Exists()) {
        to.push_back({"cl1", "Clans/" + name + "/Reqs/" + std::string(id)});
        to.push_back({"cl1", notices + "/kicked"});  // a member with too many notices couldn't be kicked
        return ComeIn(attempt, to);
    }
    if (Notes::Of(attempt, "Member", id).Text() == clan.name) to.push_back(Notes::Put("Member", id, {}));
    if (id != attempt.member) {
        Data kicked = Notes::Today(attempt, "Kicked", id);
        kicked.Put(name, 1);
        to.push_back(Notes::PutToday(attempt, "Kicked", id, std::move(kicked)));
        for (const char* welcome : {"/invite/", "/reqaccepted/"}) to.push_back({"cl1", notices + welcome + name});
    }
    clan.Members().Exists() ? CloseRoomOf(id, clan, to) : End(attempt, clan.name, to);
}

void ClanRights::MakeRoomInChat(const Attempt& attempt, Sequels& to) {
    constexpr size_t atOnce = 16 << 10, mostTogether = daysOfChat * largestDay;
    const Record clan(attempt);
    // A full clan may fill `largestDay`. Anybody can found clans that are nearly empty.
    const size_t most = std::min(largestDay, (4 + clan.Members().Children().size()) * atOnce);
    const Data &today = attempt.Standing(), &all = clan.clan["chat"];
    if (attempt.below.empty()) return;
    if (today.Size() > most) {
        for (const std::string& moment : LinesToDrop(attempt, clan, today, most - atOnce)) {
            to.push_back({"cl1", attempt.node + '/' + moment});
        }
    }
    if (all.Size() > mostTogether) {
        to.push_back({"cl1", "Clans/" + std::string(clan.name) + "/chat/" + all.Children().begin()->first});
    }
}

void ClanRights::KeepFewInvited(const Attempt& attempt, Sequels& to) {
    constexpr size_t mostSent = 20, mostWaiting = 50;
    const std::string whom(attempt.names[0]), clan(attempt.names[1]), invitation = whom + '/' + clan;
    if (whom == attempt.member || !attempt.Standing().Exists()) return;
    // An invitation that is sent again stays on its first sender's list, or others could withdraw it.
    if (attempt.Formerly(attempt.node).Exists()) return;
    const Data& notices = attempt.world("cl1")["Notis"];
    const auto takeBack = [&](const std::string& id, const std::string& into) {
        to.push_back({"cl1", "Notis/" + id + "/invite/" + into});
        to.push_back(Notes::Put("Inbox", id + '/' + into, {}));
    };
    const auto divided = [](const std::string& sent) {
        const size_t slash = sent.find('/');
        return std::pair(sent.substr(0, slash), sent.substr(slash + 1));
    };
    const auto waits = [&](int64_t, const std::string& sent) {
        const auto [id, into] = divided(sent);
        return sent != invitation && notices[id]["invite"][into].Exists();
    };
    for (const std::string& oldest : Notes::Add(attempt, "Invited", attempt.member, invitation, mostSent, waits, to)) {
        const auto [id, into] = divided(oldest);
        takeBack(id, into);
    }
    to.push_back(Notes::Put("Inbox", invitation, attempt.now));

    // By the day on which the clan was founded: who floods a player with invitations needs many new clans.
    std::set<std::tuple<int64_t, int64_t, std::string>> others;  // the last one makes room first
    for (const auto& [into, notice] : notices[whom]["invite"].Children()) {
        const Record from(attempt, into);
        const int64_t founded = from.clan.Exists() ? from.clan["CreationDay"].Whole().value_or(0) : INT64_MAX;
        const int64_t sent = Notes::Of(attempt, "Inbox", whom)[into].Whole().value_or(0);
        if (into != clan) others.emplace(founded, sent, into);
    }
    for (; others.size() >= mostWaiting; others.erase(std::prev(others.end()))) {
        takeBack(whom, std::get<std::string>(*others.rbegin()));
    }
}

void ClanRights::KeepFewRequests(const Attempt& attempt, Sequels& to) {
    const std::string clan(attempt.names[0]), id(attempt.names[1]);
    if (!attempt.Standing().Exists()) return;
    const auto takeBack = [&](const std::string& from, const std::string& whose) {
        to.push_back({"cl1", "Clans/" + from + "/Reqs/" + whose});
    };
    const auto waits = [&](int64_t, const std::string& asked) {
        return asked != clan && Record(attempt, asked).clan["Reqs"][id].Exists();
    };
    for (const std::string& oldest : Notes::Add(attempt, "Asked", id, clan, mostRequestsSent, waits, to))
        takeBack(oldest, id);

    // Leaves room for one more request.
    std::set<std::tuple<size_t, int64_t, std::string>> others;  // the last one makes room first
    for (const auto& [other, request] : Record(attempt).clan["Reqs"].Children()) {
        const size_t asked = Notes::Of(attempt, "Asked", other).Children().size();
        if (other != id) others.emplace(asked, attempt.created(other).value_or(INT64_MAX), other);
    }
    for (; others.size() + 2 > ClanLimits::mostRequests; others.erase(std::prev(others.end()))) {
        takeBack(clan, std::get<std::string>(*others.rbegin()));
    }
}

void ClanRights::Forget(const Attempt& attempt, Sequels& to) {
    const std::string& name = Notes::Of(attempt, "Member", attempt.member).Text();
    const Record clan(attempt, name);
    to.push_back({"cl1", "Notis/" + std::string(attempt.member)});
    if (!clan.AmIn()) return;
    const bool deserted = std::ranges::none_of(
        clan.Members().Children(), [&](const auto& member) { return attempt.created(member.first).has_value(); });
    deserted ? End(attempt, name, to) : Leave(attempt, name, to);
}
