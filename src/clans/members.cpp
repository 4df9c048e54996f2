#include "clans/members.h"

#include "clans/clan_mirror.h"
#include "clans/member_editor.h"
#include "coop/framework/room_mates.h"
#include "platform/services/device.h"
#include "platform/services/server_time.h"
#include "platform/stage/characters.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "pvp/matching/find_opponent.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/dungeon.h"
#include "state/leagues.h"
#include "state/list_of.h"
#include "texts/clans.h"
#include "texts/lang.h"
#include "texts/times.h"

static const Behaviour known("MemberList", Behaviour::Adds<MemberList>);

namespace {

using Member = ClanMember;

/// Sorts "Édith" between "Dora" and "Emil". Names can't have other accents than these.
std::u32string Alphabetical(std::string_view nick) {
    constexpr std::u32string_view accented = U"äáãëéïíöóõüúñç", plain = U"aaaeeiiooouunc";
    std::u32string letters = SplitCharacters(LowerCase(nick));
    for (char32_t& letter : letters) {
        if (const size_t at = accented.find(letter); at != accented.npos) letter = plain[at];
    }
    return letters;
}

/// The index is what the setting "clansort" stores.
constexpr bool (*orders[])(const Member&, const Member&) = {
    [](auto&, auto&) { return false; },
    [](auto& a, auto& b) { return Alphabetical(a.nick) < Alphabetical(b.nick); },
    [](auto& a, auto& b) { return a.elo > b.elo; },
    [](auto& a, auto& b) { return a.pts > b.pts; },
    [](auto& a, auto& b) { return a.xp > b.xp; },
    [](auto& a, auto& b) { return a.qc > b.qc; },
    [](auto& a, auto& b) { return a.last > b.last; },
    [](auto& a, auto& b) { return ClanRank::Find(a.rank) < ClanRank::Find(b.rank); },
};
constexpr int lastOrder = std::ssize(orders) - 1;

/// "3d", "5h"; nothing for less than an hour.
std::string Away(int64_t seconds) {
    constexpr int64_t day = 86'400, hour = 3600;
    if (seconds > day) return Join({seconds / day, Lang::d});
    return seconds > hour ? Join({seconds / hour, Lang::h}) : "";
}

void Write(const Object& row, const char* label, const std::string& text) { row.Need<Label>(label).SetText(text); }

void ShowMember(const Object& row, const Member& member) {
    row.Need<Widget>("").StandFor(member.id);
    const bool online = ClanMirror::The()->IsOnline(member.id);
    row.Need("onlineico").SetActive(online);
    Write(row, "lasttx", online ? "" : Away(ServerTime::Seconds() - member.last));
    MemberList::ShowRank(member.rank, row.Need<Image>("rankico"), row.Need<Label>("name/rank"));
    Write(row, "name", member.nick);
    row.Need<Image>("name/coloricon").tint = RoomMates::Readable(member.col);
    row.Need<Image>("phero").Show(LeagueOf(member.elo).badge);
    for (const auto& [label, number] : {std::pair("phero/elotext", member.elo),
                                        {"pts/ptstx", member.pts},
                                        {"xp/xptx", member.xp},
                                        {"qc", member.qc}}) {
        Write(row, label, std::to_string(number));
    }
    row.Need<Button>("editbt").pressed = [id = member.id] {
        Stage::FindAlsoInactive("memeditpanel")->Need<MemberEditor>("").EditMember(id);
    };
    auto& attack = row.Need<Button>("atkbt");
    attack.pressable = member.id != Puntos.account.fbid && member.qc > 1 && !Puntos.dungeon.dungeon;
    attack.pressed = [id = member.id] { FindOpponent::The()->FriendlyAtk(id); };
}

}  // namespace

void MemberList::Created() {
    sortmode = std::clamp(Settings::Whole("clansort"), 0, lastOrder);
    owner.Need<Button>("sortbt").pressed = [this] { RearrangeClanMembersBt(); };
}

void MemberList::Enabled() {
    if (ClanMirror::The()->Loaded()) ClanMirror::The()->ReadMembers();
    owner.Need<List>("members").ScrollTo(0);
    ClanPage::Enabled();
}

void MemberList::RearrangeClanMembersBt() {
    sortmode = sortmode % lastOrder + 1;
    Settings::Set("clansort", sortmode);
    Show();
}

void MemberList::Show() {
    ListOf<Member> members = Puntos.clan.clmembers;
    for (int mode = 1; mode <= sortmode; ++mode) {  // members that are equal in one order keep the previous one
        std::ranges::stable_sort(members, [mode](auto& a, auto& b) { return orders[mode](*a, *b); });
    }
    owner.Need<Image>("sortbt/sortico").Show("icon/clan_order" + std::to_string(sortmode));
    owner.Need<List>("members").Fill(static_cast<int>(members.size()),
                                     [&](Object& row, int number) { ShowMember(row, *members[number]); });
}

void MemberList::ShowRank(int number, Image& sign, Label& name) {
    static constexpr std::pair<const char*, Text> signs[] = {{"icon/rank_queen", Lang::queen},
                                                             {"icon/rank_supermajor", Lang::supermajor},
                                                             {"icon/rank_major", Lang::major},
                                                             {"icon/rank_worker", Lang::worker},
                                                             {"icon/rank_larva", Lang::larva}};
    static_assert(std::size(signs) == std::size(clanRanks));
    const ClanRank* rank = ClanRank::Find(number);
    const auto [picture, text] = rank ? signs[rank - clanRanks] : std::pair<const char*, Text>("", {});
    sign.Show(picture);
    name.SetText(std::string(text));
}
