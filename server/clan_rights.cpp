#include "server/clan_rights.h"

#include "platform/services/server_time.h"
#include "platform/stage/letters.h"
#include "server/access.h"
#include "server/clan_texts.h"
#include "server/room_forms.h"

namespace {

constexpr int64_t minute = 60, month = 30 * 86'400, silentAfter = 300;  // seconds

int64_t Now(const Attempt& attempt) { return (attempt.now + ServerTime::from1900To1970) / 1000; }
bool IsNow(const Attempt& attempt, std::optional<int64_t> second) {
    return second && std::abs(*second - Now(attempt)) <= minute;
}
/// Also somewhat after midnight the day before.
bool IsToday(const Attempt& attempt, std::optional<int64_t> day) {
    constexpr int64_t length = 86'400;
    return day && *day >= (Now(attempt) - minute) / length && *day <= (Now(attempt) + minute) / length;
}

bool Within(std::optional<int64_t> number, int64_t lowest, int64_t highest) {
    return number && *number >= lowest && *number <= highest;
}
/// Of a key that is a day or a moment.
std::optional<int64_t> NumberOf(std::string_view key) { return Data::FromJson(key).value_or(Data()).Whole(); }
int64_t Letters(std::string_view text) {
    return std::ranges::count_if(text, [](char byte) { return (byte & 0xc0) != 0x80; });
}
bool IsColour(std::string_view text) {
    return text.size() == 6 && text.find_first_not_of("0123456789ABCDEF") == text.npos;
}
bool HoldsName(const Attempt& attempt, std::string_view nick) { return attempt.HolderOf(nick) == attempt.member; }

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
    /// Whether the player may kick and paint a member.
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

/// A single value of a record that stands.
struct Change {
    const Attempt& attempt;
    const Record& clan;
    std::string_view id;  ///< of the member whose value it is
    const Data &before, &after;

    bool IsMine() const { return id == attempt.member; }
    std::optional<int64_t> Number() const { return after.Whole(); }
    /// By how much it has grown in the whole write.
    std::optional<int64_t> Growth() const {
        const auto number = Number();
        return number
                   ? std::optional(*number - attempt.Formerly(attempt.node + '/' + attempt.below).Whole().value_or(0))
                   : std::nullopt;
    }
};

/// Who may write the values of these names, divided by blanks.
struct Rule {
    std::string_view keys;
    bool (*may)(const Change&);
};

template <size_t amount>
bool Permits(const Rule (&rules)[amount], const Attempt& attempt, std::string_view id = {}) {
    const Data& node = attempt.Before();
    const std::string wanted = ' ' + attempt.below + ' ';
    if (!node.Exists() || attempt.below.empty() || attempt.below.find_first_of(" /") != std::string::npos) return false;
    const Record clan(attempt);
    return std::ranges::any_of(rules, [&](const Rule& rule) {
        return (' ' + std::string(rule.keys) + ' ').find(wanted) != std::string::npos &&
               rule.may({attempt, clan, id, node[attempt.below], *attempt.value});
    });
}

// --- What newcomers are asked for, and what is counted ---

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
    const int64_t letters = Letters(name);
    return CleanName(name) == name && letters >= ClanLimits::shortestName && letters <= ClanLimits::longestName;
}

/// What a player tells about the own colony when it comes into a clan, and asks to.
bool IsHonest(const Attempt& attempt, const ClanMember& member) {
    return HoldsName(attempt, member.nick) && member.pts == 0 && member.xp == 0 && member.elo >= 0 && member.qc >= 0 &&
           IsNow(attempt, member.last);
}

bool MayFound(const Attempt& attempt, std::string_view name, const Data& clan) {
    if (!IsProperName(name) || attempt.world("cl1")["names"][LowerCase(name)].Exists()) return false;
    const auto founding = ClanRecords::Founding::Read(clan);
    return founding && founding->Written() == clan && founding->queen.id == attempt.member &&
           founding->queen.rank == ClanRank::Queen && IsHonest(attempt, founding->queen) &&
           IsColour(founding->queen.col) && IsColour(founding->baseColour) && IsColour(founding->iconColour) &&
           Within(founding->emblem, 0, ClanLimits::emblems - 1) && Letters(founding->info) <= ClanLimits::longestInfo &&
           IsToday(attempt, founding->day);
}

// --- Members ---

bool MayJoin(const Attempt& attempt, const Record& clan, const Data& record) {
    const auto member = ClanRecords::ReadMember(record);
    const bool proper = member && ClanRecords::Written(*member) == record && member->rank == ClanRank::Larva &&
                        IsColour(member->col) && IsHonest(attempt, *member);
    const size_t places = ClanState::cllevelmember[clan.Level()];
    const Data& notices = Notices(attempt, attempt.member);
    const bool welcome = clan.clan["Any"].Whole() == 0 || notices["invite"][clan.name].Exists() ||
                         notices["reqaccepted"][clan.name].Exists();
    return proper && welcome && clan.news.Exists() && clan.Members().Children().size() < places;
}

// The queen names another one first, and steps down then.
bool MayRank(const Change& c) {
    if (!c.clan.AmQueen() || !c.Number()) return false;
    const int64_t rank = *c.Number(), otherQueens = c.clan.Others(c.attempt.member, ClanRank::Queen);
    if (c.IsMine()) return rank == ClanRank::Major && otherQueens == 1;
    if (rank == ClanRank::Queen) return otherQueens == 0;
    return ClanRank::Find(rank) &&
           (rank != ClanRank::Supermajor || c.clan.Others(c.id, rank) < ClanRank::mostSupermajors);
}

// "2_60" becomes "2_150", while the member still asks for that much.
bool MayGive(const Change& c) {
    if (c.IsMine()) return !c.after.Exists();
    const auto gift = WaitingGift::Read(c.after), before = WaitingGift::Read(c.before);
    const auto request = GiftRequest::Read(c.clan.clan["Dons"][c.id].Text());
    return c.clan.AmIn() && c.after.IsText() && gift && request && gift->type == request->type &&
           gift->total > (before ? before->total : 0) && gift->total <= request->asked;
}

constexpr Rule memberRules[] = {
    {"nick", [](const Change& c) { return c.IsMine() && HoldsName(c.attempt, c.after.Text()); }},
    {"elo",
     [](const Change& c) {
         const int64_t away = Now(c.attempt) - c.clan.Members()[c.id]["last"].Whole().value_or(0);
         return c.IsMine() ? Within(c.Number(), 0, INT32_MAX) : c.clan.AmQueen() && c.Number() == 1000 && away >= month;
     }},
    {"qc", [](const Change& c) { return c.IsMine() && Within(c.Number(), 0, INT32_MAX); }},
    {"last", [](const Change& c) { return c.IsMine() && Within(c.Number(), 0, Now(c.attempt) + minute); }},
    {"pts xp",
     [](const Change& c) { return c.IsMine() && Within(c.Number(), c.before.Whole().value_or(0), INT32_MAX); }},
    {"rank", MayRank},
    {"col",
     [](const Change& c) {
         const bool may = c.clan.AmQueen() || c.clan.Command(c.id) || (c.IsMine() && c.clan.AmOfficer());
         return may && IsColour(c.after.Text());
     }},
    {"don", MayGive},
};

// --- What the clan has together ---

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
    const int64_t ends = c.before.Whole().value_or(0) + ClanLimits::perkLasts;
    return c.clan.AmChief() && IsNow(c.attempt, c.Number()) && ends - Now(c.attempt) <= 1;
}

constexpr Rule newsRules[] = {
    {"Info",
     [](const Change& c) {
         return c.clan.AmOfficer() && c.after.IsText() && Letters(c.after.Text()) <= ClanLimits::longestInfo;
     }},
    {"Col1 Col2", [](const Change& c) { return c.clan.AmQueen() && IsColour(c.after.Text()); }},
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
         return c.clan.AmChief() && IsToday(c.attempt, c.Number()) && *c.Number() > c.before.Whole().value_or(0);
     }},
};

// --- Chat ---

bool MaySay(const Attempt& attempt, const Record& clan, std::string_view text) {
    const auto line = RoomLine::Read(text);
    if (!clan.AmIn() || !line) return false;
    if (line->kind == RoomLine::Said) {
        return !line->byMaster && Letters(line->text) <= ClanLimits::longestLine && HoldsName(attempt, line->nick);
    }
    const auto news = ClanNews::Read(*line);
    if (!news) return false;
    switch (news->what) {
        case ClanNews::Promoted:
        case ClanNews::Kicked:
        case ClanNews::LevelUp:
        case ClanNews::NewQueen:
        case ClanNews::BonusActivated:
            return clan.AmOfficer();
        default:
            return HoldsName(attempt, news->name);
    }
}

}  // namespace

bool ClanRights::IsNotBarred(const Attempt& attempt) { return !attempt.AccountOf(attempt.member)["Cb"].Exists(); }
bool ClanRights::IsMember(const Attempt& attempt) { return Record(attempt).AmIn(); }

bool ClanRights::Clan(const Attempt& attempt) {
    if (!attempt.below.empty()) return Permits(clanRules, attempt);
    if (attempt.value->Exists()) {
        return !attempt.Before().Exists() && MayFound(attempt, attempt.names[0], *attempt.value);
    }
    return Record(attempt).IsMineAlone();
}

bool ClanRights::Member(const Attempt& attempt) {
    const std::string_view id = attempt.names[1];
    if (!attempt.below.empty()) return Permits(memberRules, attempt, id);
    const Record clan(attempt);
    const bool mine = id == attempt.member;
    if (attempt.value->Exists()) return mine && !clan.AmIn() && MayJoin(attempt, clan, *attempt.value);
    return mine ? !clan.AmQueen() : clan.Command(id);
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
        return request && HoldsName(attempt, request->nick) && request->given == 0 &&
               Within(request->asked, 1, ClanLimits::mostAsked);
    }
    // Somebody gives: as much as the member gets in the same write.
    auto request = GiftRequest::Read(attempt.Formerly(attempt.node).Text());
    const std::string don = "Clans/" + std::string(clan.name) + "/Membs/" + std::string(id) + "/don";
    const auto had = WaitingGift::Read(attempt.Formerly(don)), has = WaitingGift::Read(clan.Members()[id]["don"]);
    const int64_t given = has ? has->total - (had ? had->total : 0) : 0;
    if (!request || given <= 0 || !attempt.Before().Exists()) return false;
    request->given += given;
    return after.Exists() ? request->given < request->asked && after.Text() == request->Written()
                          : request->given == request->asked;
}

bool ClanRights::BeOnline(const Attempt& attempt) {
    const Record clan(attempt);
    const Data after = attempt.After();
    if (attempt.names[1] == attempt.member) return !after.Exists() || (clan.AmIn() && IsNow(attempt, after.Whole()));
    return !after.Exists() && clan.AmIn() && Now(attempt) - attempt.Before().Whole().value_or(0) >= silentAfter;
}

bool ClanRights::AskToJoin(const Attempt& attempt) {
    const Record clan(attempt);
    const Data after = attempt.After();
    if (!after.Exists()) return clan.AmOfficer();
    const Data& requests = clan.clan["Reqs"];
    const size_t others = requests.Children().size() - attempt.Before().Exists();
    const auto member = ClanRecords::ReadMember(after);
    return attempt.names[1] == attempt.member && clan.news.Exists() && !clan.AmIn() && member &&
           ClanRecords::Written(*member) == after && member->rank == 0 && member->col.empty() &&
           IsHonest(attempt, *member) && others < ClanLimits::mostRequests;
}

bool ClanRights::SpeakLive(const Attempt& attempt) { return MaySay(attempt, Record(attempt), attempt.After().Text()); }

// chat/$day/$ms
bool ClanRights::Speak(const Attempt& attempt) {
    constexpr int64_t day = 86'400'000;
    const auto time = NumberOf(attempt.names[2]);
    return time && IsNow(attempt, *time / 1000) && attempt.names[1] == std::to_string(*time / day) &&
           !attempt.Before().Exists() && SpeakLive(attempt);
}

bool ClanRights::ForgetDay(const Attempt& attempt) {
    constexpr int64_t kept = 4, length = 86'400;
    const auto day = NumberOf(attempt.names[1]);
    return attempt.below.empty() && !attempt.value->Exists() && Record(attempt).AmQueen() && day &&
           Now(attempt) / length - *day >= kept;
}

bool ClanRights::Update(const Attempt& attempt) { return Permits(newsRules, attempt); }

// --- What everybody sees ---

bool ClanRights::TakeName(const Attempt& attempt) {
    const Data &before = attempt.Before(), after = attempt.After();
    if (!after.Exists()) return Record(attempt, before.Text()).IsMineAlone();
    return !before.Exists() && LowerCase(after.Text()) == attempt.names[0] && Record(attempt, after.Text()).AmQueen();
}

bool ClanRights::Publish(const Attempt& attempt) {
    const Record clan(attempt);
    if (!attempt.value->Exists()) return attempt.below.empty() && clan.IsMineAlone();
    Data written;
    written.Put(attempt.below, *attempt.value);
    const Data entry = ClanRecords::PublicEntry(clan.clan);
    return clan.AmIn() && written.HasChildren() && std::ranges::all_of(written.Children(), [&](const auto& value) {
               return value.second == entry[value.first];
           });
}

// Recruit/$day/$clan
bool ClanRights::Shout(const Attempt& attempt) {
    const Record clan(attempt, attempt.names[1]);
    const auto shout = ClanShout::Read(attempt.After().Text());
    return clan.AmQueen() && IsToday(attempt, NumberOf(attempt.names[0])) && shout && shout->clan == clan.name;
}

bool ClanRights::LeaveBoard(const Attempt& attempt) {
    return attempt.After().Text() == " " && Record(attempt, attempt.Before().Text()).AmOfficer();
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
