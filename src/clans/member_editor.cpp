#include "clans/member_editor.h"

#include "clans/banner.h"
#include "clans/clan_change.h"
#include "clans/clan_chat.h"
#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "clans/clan_question.h"
#include "clans/colour_window.h"
#include "clans/members.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/press.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/drop_down.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/clan.h"
#include "texts/clans.h"
#include "texts/lang.h"

static const Behaviour known("MemberEditor", Behaviour::Adds<MemberEditor>);

namespace {

bool MayEdit(const ClanMember& member) {
    const ClanRank* mine = ClanRank::Find(Puntos.clan.clanrank);
    return mine && mine->officer &&
           (member.id == Puntos.account.fbid || ClanRank::Commands(Puntos.clan.clanrank, member.rank));
}

/// The ranks that can be given: all but the queen's.
const auto given = std::span(clanRanks).subspan(1);

/// `members` are the server's records: the answer to an earlier promotion may not have come yet.
bool AreSupermajorsEnough(const Data& members) {
    return std::ranges::count_if(members.Children(), [](const auto& member) {
               return member.second["rank"].Whole() == ClanRank::Supermajor;
           }) >= ClanRank::mostSupermajors;
}

/// A Database::Agree about a member, in which `decide` gets their current name, then the values of `places`: the name
/// may be another one than the list shows. Answers the name, or nothing if no changes were made, as when the member has
/// left.
Answer<std::string> ChangeMember(const std::string& id, Database::Decide decide, std::vector<DataNode> places = {}) {
    const auto nick = std::make_shared<std::string>();
    places.insert(places.begin(), ClanPlaces::Member(id) / "nick");
    const Answer<bool> agreed =
        ClanChange::Make(std::move(places), [=](const std::vector<Data>& now) -> std::vector<Put> {
            *nick = now[0].Text();
            return now[0].Exists() ? decide(now) : std::vector<Put>();
        });
    const bool done = co_await agreed;
    co_return done ? *nick : "";
}

}  // namespace

void MemberEditor::Created() {
    owner.Need<GameWindow>("").closed = [] {
        // They may have been opened for this member.
        ColourWindow::The()->Close();
        ClanQuestion::The()->Close();
    };
    owner.Need<Button>("memcolbt").pressed = [this] {
        ColourWindow::The()->Pick(ClanBanner::ColourOf(hexcolormem), [this](const Colour& colour) {
            hexcolormem = ClanBanner::HexOf(colour);
            painted = true;
            ShowColour();
        });
    };
    owner.Need<Button>("save").pressed = [this] { ConfirmMemEdit(); };
    const auto asks = [this](ClanQuestion::About about, Answer<bool> (MemberEditor::*confirm)(std::string)) {
        return [=, this] {
            const ClanMember* member = ClanMirror::Find(id);
            if (member)
                ClanQuestion::The()->Ask(about, member->nick, [=, this, who = id] { return (this->*confirm)(who); });
        };
    };
    owner.Need<Button>("kickbt").pressed = asks(ClanQuestion::Kick, &MemberEditor::ConfirmMemKick);
    owner.Need<Button>("transferbt").pressed = asks(ClanQuestion::Transfer, &MemberEditor::ConfirmTransfer);
}

void MemberEditor::EditMember(const std::string& who) {
    const ClanMember* member = ClanMirror::Find(who);
    if (!member) return;
    if (!MayEdit(*member)) return Alerts::ShowAlert(Lang::nopermission);
    id = who;
    owner.Need<Widget>("").StandFor(id);
    hexcolormem = member->col;
    painted = false;
    rank = 0;
    ShowColour();
    owner.Need<GameWindow>("").Open();
}

void MemberEditor::Show() {
    const ClanMember* member = ClanMirror::Find(id);
    if (!member || !MayEdit(*member)) return owner.Need<GameWindow>("").Close();
    const bool commands = ClanRank::Commands(Puntos.clan.clanrank, member->rank) && id != Puntos.account.fbid;
    const bool queen = commands && Puntos.clan.clanrank == ClanRank::Queen;
    owner.Need<Label>("memnametx").SetText(member->nick);
    MemberList::ShowRank(member->rank, owner.Need<Image>("rankico"), owner.Need<Label>("memranktx"));
    owner.Need("dropmem").SetActive(queen);
    if (rank != member->rank) {
        rank = member->rank;
        const auto option = std::ranges::find(given, rank, &ClanRank::number);
        if (option != given.end())
            owner.Need<DropDown>("dropmem").SetSilently(static_cast<int>(option - given.begin()));
    }
    owner.Need<Button>("kickbt").pressable = commands;
    owner.Need<Button>("transferbt").pressable = queen;
}

void MemberEditor::ShowColour() { owner.Need<Image>("memcolbt/memdotimg").tint = ClanBanner::ColourOf(hexcolormem); }

int MemberEditor::ChosenRank() const {
    const auto& ranks = owner.Need<DropDown>("dropmem");
    return ranks.owner.Active() ? given[static_cast<size_t>(ranks.Value())].number : rank;
}

Handler MemberEditor::ConfirmMemEdit() {
    const Press press;
    const GameWindow::Opening opening(owner.Need<GameWindow>(""));
    const std::string who = id, colour = hexcolormem;
    const bool paints = painted;
    const int former = rank, wanted = ChosenRank();
    const bool ranks = wanted != former;
    if (!paints && !ranks) co_return opening.Close();

    std::vector<DataNode> members;  // only where they matter, since they change often
    if (ranks && wanted == ClanRank::Supermajor) members = {ClanPlaces::Clan() / "Membs"};
    const auto gets = std::make_shared<int>(wanted);
    const auto decide = [=, record = ClanPlaces::Member(who)](const std::vector<Data>& now) {
        *gets = now.size() > 1 && AreSupermajorsEnough(now[1]) ? former : wanted;
        std::vector<Put> puts;  // only what was changed here, since another officer may have changed the rest
        if (paints) puts.push_back({record / "col", colour});
        if (ranks) puts.push_back({record / "rank", *gets});
        return puts;
    };
    const Answer<std::string> saved = ChangeMember(who, decide, members);
    const std::string nick = co_await saved;
    if (nick.empty()) co_return;

    if (*gets != wanted) Alerts::ShowAlert(Lang::limitreach);
    if (ClanRank::Promotes(former, *gets)) ClanChat::Tell({ClanNews::Promoted, nick});
    if (ClanMember* member = ClanMirror::Find(who)) {
        if (ranks) member->rank = *gets;
        if (paints) member->col = colour;
        ClanMirror::The()->Touch();
    }
    if (paints && who == Puntos.account.fbid && Puntos.clan.clancolor != colour) {
        Puntos.clan.clancolor = colour;
        SaveData::SaveClanInfo(true, Puntos.clan.clanname, Puntos.clan.clanrank, colour);
    }
    opening.Close();
}

// The member's record is removed last, since the officer may only write the others while it exists.
Answer<bool> MemberEditor::ConfirmMemKick(std::string who) {
    const ClanMember* found = ClanMirror::Find(who);
    if (!found) co_return true;  // the member has already left
    const bool ranked = found->qc > 1;
    const DataNode notices = ClanPlaces::Notices(who);
    const std::vector<Put> puts{{notices / "kicked" / Puntos.clan.clanname, "1"},
                                {notices / "hasclan", 0},
                                {ClanPlaces::Clan() / "Dons" / who, {}},
                                {ClanPlaces::Member(who), {}}};
    const Answer<std::string> kicked = ChangeMember(who, [puts](auto&) { return puts; });
    const std::string nick = co_await kicked;
    if (nick.empty()) co_return false;
    if (ranked) SaveData::SaveMemKickedRanking(nick);
    ClanChat::Tell({ClanNews::Kicked, nick});
    co_return true;
}

Answer<bool> MemberEditor::ConfirmTransfer(std::string who) {
    const GameWindow::Opening opening(owner.Need<GameWindow>(""));
    const DataNode his = ClanPlaces::Member(who), mine = ClanPlaces::Member(), clan = ClanPlaces::Clan(),
                   shown = ClanPlaces::Public();
    constexpr int first = ClanRank::Queen, former = ClanRank::Major;
    const Answer<std::string> agreed = ChangeMember(who, [=](const std::vector<Data>& now) -> std::vector<Put> {
        return {
            {his / "rank", first}, {mine / "rank", former}, {clan / "Upds" / "Leader", who}, {shown / "Lead", now[0]}};
    });
    const std::string nick = co_await agreed;
    if (nick.empty()) co_return false;
    ClanChat::Tell({ClanNews::NewQueen, nick});
    opening.Close();
    co_return true;
}
