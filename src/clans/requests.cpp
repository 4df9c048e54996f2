#include "clans/requests.h"

#include "clans/clan_change.h"
#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "clans/clan_window.h"
#include "clans/finding.h"
#include "clans/join.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/press.h"
#include "persistence/names.h"
#include "persistence/online.h"
#include "platform/stage/characters.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/clan.h"
#include "texts/clans.h"
#include "texts/lang.h"
#include "texts/names.h"

static const Behaviour known("JoinRequests", Behaviour::Adds<JoinRequests>);
static const Behaviour panelKnown("RequestPanel", Behaviour::Adds<RequestPanel>);
static const Behaviour inviteKnown("InvitePanel", Behaviour::Adds<InvitePanel>);
static const Behaviour listKnown("Invitations", Behaviour::Adds<Invitations>);

namespace {

/// If the player isn't an officer, an alert says so.
bool IsOfficer() {
    const ClanRank* rank = ClanRank::Find(Puntos.clan.clanrank);
    if (rank && rank->officer) return true;
    Alerts::ShowAlert(Lang::nopermission);
    return false;
}

bool HasPlace() {
    if (!ClanMirror::The()->Full()) return true;
    Alerts::ShowAlert(Lang::clanfull);
    return false;
}

}  // namespace

// --- Other clans' answers and invitations ---

void JoinRequests::Forget() {
    accepted.Detach();
    invited.Detach();
    clans.clear();
    clinv.clear();
    ClanWindow::Mark({"reqexclam", "icoexclamgreen"}, false);
}

void JoinRequests::Entered() { Forget(); }

void JoinRequests::Alone() {
    Forget();
    accepted = (ClanPlaces::Notices() / "reqaccepted").OnChildren(this, [this](const std::string& clan, const Data&) {
        clans.push_back(clan);
        CheckReqsAccepted();
    });
    invited =
        (ClanPlaces::Notices() / "invite").OnValue(this, [this](const Data& notices) { ReadInvitations(notices); });
}

/// Tries one clan after the other, since the first may be full by now.
Handler JoinRequests::CheckReqsAccepted() {
    if (std::exchange(checking, true)) co_return;
    while (!clans.empty()) {
        const ClanInvite clan{.name = clans.front()};
        clans.erase(clans.begin());
        const Answer<bool> asked = Joining::Through(Joining::Accepted, clan);
        co_await asked;
    }
    checking = false;
}

/// Also removes the invitations of clans that no longer exist.
Handler JoinRequests::ReadInvitations(Data notices) {
    std::vector<std::pair<std::string, Answer<Reading>>> asked;
    for (const auto& [clan, notice] : notices.Children()) {
        if (notice.Whole() == 1) asked.emplace_back(clan, ClanPlaces::Public(clan).Read());
    }
    std::vector<ClanInvite> found;
    for (const auto& [clan, answer] : asked) {
        const Reading shown = co_await answer;
        if (shown && !shown.value.Exists()) (ClanPlaces::Notices() / "invite" / clan).Remove();
        if (const auto read = Finding::ReadClan(clan, shown.value)) found.push_back(*read);
    }
    if (Puntos.clan.hasclan) co_return;
    clinv = std::move(found);
    ClanMirror::The()->Touch();
}

void Invitations::Show() {
    const auto& clans = ClanMirror::The()->owner.Get<JoinRequests>()->Invitations();
    owner.Need<List>("").Fill(static_cast<int>(clans.size()), [&](Object& row, int number) {
        const ClanInvite& clan = clans[static_cast<size_t>(number)];
        row.Need<Widget>("").StandFor(clan.name);
        Finding::ShowClan(row, clan);
        row.Need<Button>("Accept").pressed = [name = clan.name] { Joining::Through(Joining::Invited, {.name = name}); };
        row.Need<Button>("Reject").pressed = [name = clan.name] { ClickReject(name); };
    });
}

Handler Invitations::ClickReject(std::string clan) {
    const Press press;
    const bool online = co_await Online::Check();
    if (online) (ClanPlaces::Notices() / "invite" / clan).Remove();
}

// --- Players who ask to join ---

void JoinRequests::Changed() {
    ClanWindow::Mark({"reqexclam", "icoexclamgreen"}, !ClanMirror::The()->Requests().empty());
}

void RequestPanel::ClickReqBT() {
    if (ClanMirror::The()->Requests().empty()) return Alerts::ShowAlert(Lang::norequests);
    owner.Need<GameWindow>("").Open();
}

void RequestPanel::Show() {
    const auto& requests = ClanMirror::The()->Requests();
    if (requests.empty()) return owner.Need<GameWindow>("").Close();
    owner.Need<List>("requests").Fill(static_cast<int>(requests.size()), [&](Object& row, int number) {
        const ClanMember& player = requests[static_cast<size_t>(number)];
        row.Need<Widget>("").StandFor(player.id);
        row.Need<Label>("name").SetText(player.nick);
        row.Need<Label>("score/scoretx").SetText(std::to_string(player.elo));
        row.Need<Label>("qc/tx").SetText(std::to_string(player.qc));
        row.Need<Button>("Accept").pressed = [id = player.id] { ClickReqAccept(id); };
        row.Need<Button>("Reject").pressed = [id = player.id] { ClickReqReject(id); };
    });
}

/// Leaves a notice for the accepted player, whose game then joins the clan. If two officers answer, the first answer
/// counts.
Handler RequestPanel::ClickReqAccept(std::string id) {
    if (!IsOfficer() || !HasPlace()) co_return;
    const Press press;
    const DataNode request = ClanPlaces::Clan() / "Reqs" / id, notices = ClanPlaces::Notices(id),
                   accepted = notices / "reqaccepted";
    const auto elsewhere = std::make_shared<bool>(false);
    const auto decide = [=,
                         notice = accepted / Puntos.clan.clanname](const std::vector<Data>& now) -> std::vector<Put> {
        if (!now[0].Exists()) return {};
        *elsewhere = now[1].Exists() || now[2].Whole() == 1;
        if (*elsewhere) return {{request, {}}};
        return {{notice, 1}, {request, {}}};  // removed last: only players with a request may be accepted
    };
    const Answer<bool> answered = ClanChange::Make({request, accepted, notices / "hasclan"}, decide);
    const bool done = co_await answered;
    if (done && *elsewhere) Alerts::ShowAlert(Lang::playerinclan);
}

Handler RequestPanel::ClickReqReject(std::string id) {
    if (!IsOfficer()) co_return;
    const Press press;
    const Answer<bool> answered = ClanChange::Make({{ClanPlaces::Clan() / "Reqs" / id, {}}});
    co_await answered;
}

// --- Inviting a player ---

void InvitePanel::Created() {
    auto& name = owner.Need<TextField>("invientrada");
    name.changed = [this](auto&) { Tell(""); };
    name.finished = [this](const std::string& typed) { Invite(typed); };
    owner.Need<Button>("inviconfirmbt").pressed = [this] { ConfirmInvite(); };
}

void InvitePanel::ClickInvite() {
    if (!IsOfficer() || !HasPlace()) return;
    owner.Need<TextField>("invientrada").SetText("");
    Tell("");
    owner.Need<GameWindow>("").Open();
}

/// Shows a tip about the typed name. `id` is the player with exactly this name; without it, nobody can be invited.
void InvitePanel::Tell(const std::string& tip, const std::string& id) {
    constexpr Colour wrong = Colour::Hex(0xc23c1e), right = Colour::Hex(0x3f7f2b);
    playertoinviteid = id;
    auto& label = owner.Need<Label>("invitiptx");
    label.colour = id.empty() ? wrong : right;
    label.SetText(tip);
    owner.Need<Button>("inviconfirmbt").pressable = !id.empty();
}

Handler InvitePanel::Invite(std::string name) {
    auto& field = owner.Need<TextField>("invientrada");
    // A player who was found stays found until the name is edited, so that "Confirm" can still be pressed.
    if (name.empty() || !playertoinviteid.empty()) co_return;
    Tell("");
    if (SplitCharacters(name).size() < ClanLimits::shortestName) co_return Alerts::ShowAlert(Lang::nick3letters);
    const Press press;
    const bool online = co_await Online::Check();
    if (!online) co_return;
    const auto asked = Names::Holder(name);
    const std::optional<std::string> id = co_await asked;
    if (!id || field.Text() != name) co_return;
    if (id->empty()) field.SetText("");
    Tell(id->empty() ? Lang::playernotfoundcl : Lang::nickvalid, *id);
}

Handler InvitePanel::ConfirmInvite() {
    const Press press;
    const std::string invited = playertoinviteid;
    const DataNode notices = ClanPlaces::Notices(invited), hasclan = notices / "hasclan";
    const auto taken = std::make_shared<bool>(false);
    const auto decide = [=, notice = notices / "invite" / Puntos.clan.clanname](const std::vector<Data>& now) {
        *taken = now[0].Whole() == 1;
        return *taken ? std::vector<Put>() : std::vector<Put>{{notice, 1}};
    };
    const Answer<bool> sent = ClanChange::Make({hasclan}, decide);
    const bool done = co_await sent;
    if (done) Alerts::ShowAlert(Lang::invisent);
    if (playertoinviteid != invited) {  // the next name is being typed
        if (*taken) Alerts::ShowAlert(Lang::playerinclan);
        co_return;
    }
    if (*taken) {
        owner.Need<TextField>("invientrada").SetText("");
        Tell(Lang::playerinclan);
    }
    if (done) owner.Need<GameWindow>("").Close();
}
