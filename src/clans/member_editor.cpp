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

bool AreSupermajorsEnough() {
    return std::ranges::count(Puntos.clan.clmembers, ClanRank::Supermajor, [](auto& member) { return member->rank; }) >=
           ClanRank::mostSupermajors;
}

/// Makes the changes that `puts` returns for the member's current name: they may have another one than the list shows.
/// Answers the name, or nothing if the changes weren't made, as when the member has left.
Answer<std::string> ChangeMember(const std::string& id, std::function<std::vector<Put>(const std::string& nick)> puts) {
    const auto nick = std::make_shared<std::string>();
    const Answer<bool> agreed =
        ClanChange::Make({ClanPlaces::Member(id) / "nick"}, [=](const std::vector<Data>& now) -> std::vector<Put> {
            *nick = now[0].Text();
            return now[0].Exists() ? puts(*nick) : std::vector<Put>();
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
    hexcolormem = member->col;
    painted = false;
    const auto rank = std::ranges::find(given, member->rank, &ClanRank::number);
    if (rank != given.end()) owner.Need<DropDown>("dropmem").SetSilently(static_cast<int>(rank - given.begin()));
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
    owner.Need<Button>("kickbt").pressable = commands;
    owner.Need<Button>("transferbt").pressable = queen;
}

void MemberEditor::ShowColour() { owner.Need<Image>("memcolbt/memdotimg").tint = ClanBanner::ColourOf(hexcolormem); }

Handler MemberEditor::ConfirmMemEdit() {
    const Press press(actioning);
    const ClanMember* before = ClanMirror::Find(id);
    if (!press || !before) co_return;
    const std::string who = id, colour = hexcolormem;
    const bool paints = painted;
    const int former = before->rank;
    int rank = former;
    const bool ranks = owner.Need("dropmem").Active();
    if (ranks) rank = given[static_cast<size_t>(owner.Need<DropDown>("dropmem").Value())].number;
    if (ranks && rank == ClanRank::Supermajor && AreSupermajorsEnough()) {
        Alerts::ShowAlert(Lang::limitreach);
        rank = former;
    }
    const DataNode record = ClanPlaces::Member(who);
    std::vector<Put> puts;  // only what was changed here, since another officer may have changed the rest
    if (paints) puts.push_back({record / "col", colour});
    if (rank != former) puts.push_back({record / "rank", rank});
    if (puts.empty()) co_return owner.Need<GameWindow>("").Close();
    const Answer<std::string> saved = ChangeMember(who, [puts = std::move(puts)](auto&) { return puts; });
    const std::string nick = co_await saved;
    if (nick.empty()) co_return;

    if (ClanRank::Promotes(former, rank)) ClanChat::Tell({ClanNews::Promoted, nick});
    if (ClanMember* member = ClanMirror::Find(who)) {
        member->rank = rank;
        if (paints) member->col = colour;
        ClanMirror::The()->Touch();
    }
    if (paints && who == Puntos.account.fbid && Puntos.clan.clancolor != colour) {
        Puntos.clan.clancolor = colour;
        SaveData::SaveClanInfo(true, Puntos.clan.clanname, Puntos.clan.clanrank, colour);
    }
    if (who == id) owner.Need<GameWindow>("").Close();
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
    const DataNode his = ClanPlaces::Member(who), mine = ClanPlaces::Member(), clan = ClanPlaces::Clan(),
                   shown = ClanPlaces::Public();
    constexpr int first = ClanRank::Queen, former = ClanRank::Major;
    const Answer<std::string> agreed = ChangeMember(who, [=](const std::string& nick) -> std::vector<Put> {
        return {
            {his / "rank", first}, {mine / "rank", former}, {clan / "Upds" / "Leader", who}, {shown / "Lead", nick}};
    });
    const std::string nick = co_await agreed;
    if (nick.empty()) co_return false;
    ClanChat::Tell({ClanNews::NewQueen, nick});
    owner.Need<GameWindow>("").Close();
    co_return true;
}
