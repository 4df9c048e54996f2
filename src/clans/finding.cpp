#include "clans/finding.h"

#include "clans/banner.h"
#include "clans/clan_places.h"
#include "clans/join.h"
#include "interface/alerts.h"
#include "interface/press.h"
#include "persistence/online.h"
#include "platform/stage/characters.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/clan.h"
#include "texts/clans.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/names.h"

static const Behaviour known("Finding", Behaviour::Adds<Finding>);

namespace {

constexpr int most = 120;

void Write(const Object& row, const char* label, const std::string& text) { row.Need<Label>(label).SetText(text); }

}  // namespace

void Finding::Created() {
    auto& field = owner.Need<TextField>("sentrada");
    field.finished = [this](const std::string& name) { FinishEditSearchClan(name); };
    owner.Need<Button>("resultpanel/clear").pressed = [this] { SearchClearBt(); };
}

void Finding::Enabled() {
    owner.Need("sloadtx").SetActive(Puntos.clan.clsearchers.empty());
    LoadSearch();
}

void Finding::ShowDoor(const Object& row, Joining::Door door, const ClanInvite& clan) const {
    auto& button = row.Need<Button>("Join");
    button.owner.SetActive(door == Joining::Search || !done->contains(clan.name));
    button.pressed = [door, clan, done = done, button = Ref<Button>(button)] {
        Joining::Through(door, clan).Then([name = clan.name, done, button](bool through) {
            if (!through) return;
            done->insert(name);
            // The list may have been sorted anew, and the row may belong to another clan by now.
            const bool stillShown = button && button->owner.Parent()->Need<Label>("name").Text() == name;
            if (stillShown) button->owner.SetActive(false);
        });
    };
}

// --- The strongest ---

Handler Finding::LoadSearch() {
    const auto asked = (ClanPlaces::Root() / "PubClans").Find({.by = "Score", .last = most});
    const Listing found = co_await asked;
    if (!found) co_return;
    ListOf<ClanInvite> clans;
    for (const auto& [name, open] : found.children) {
        if (const auto clan = ReadClan(name, open)) clans.push_back(std::make_shared<ClanInvite>(*clan));
    }
    std::ranges::stable_sort(clans, std::greater(), [](const auto& clan) { return clan->score; });
    auto& rows = owner.Need<List>("searchers");
    if (rows.Entries().size() > clans.size()) rows.Fill(static_cast<int>(clans.size()), {});
    Puntos.clan.clsearchers = std::move(clans);
    shown = 0;
    owner.Need("sloadtx").SetActive(false);
}

/// Adds a few rows in each frame: all of them at once would make the game stutter.
void Finding::Frame() {
    constexpr int atOnce = 6;
    if (shown == Puntos.clan.clsearchers.size()) return;
    auto& rows = owner.Need<List>("searchers");
    const std::vector<Object*> there = rows.Entries();
    for (int i = 0; i < atOnce && shown < Puntos.clan.clsearchers.size(); ++i) {
        Object& row = shown < there.size() ? *there[shown] : rows.AddEntry();
        const ClanInvite& clan = *Puntos.clan.clsearchers[shown++];
        Write(row, "rank", std::to_string(shown));
        row.Need<Widget>("").StandFor(clan.name);
        ShowClan(row, clan);
        ShowDoor(row, Joining::List, clan);
    }
}

// --- By name ---

Handler Finding::FinishEditSearchClan(std::string name) {
    if (name.empty()) co_return;
    const Press press;
    auto& field = owner.Need<TextField>("sentrada");
    field.SetText("");
    if (SplitCharacters(name).size() < ClanLimits::shortestName) co_return Alerts::ShowAlert(Lang::nick3letters);
    const bool online = co_await Online::Check();
    if (!online && field.Text().empty()) field.SetText(name);  // for another try
    if (!online) co_return;
    const auto askedName = ClanPlaces::Name(name).Read();
    const Reading spelled = co_await askedName;
    if (spelled.how == Ended::Refused) co_return;
    if (!spelled.value.Exists()) co_return Alerts::ShowAlert(Lang::clannotfound);
    const auto asked = ClanPlaces::Public(spelled.value.Text()).Read();
    const Reading shown = co_await asked;
    if (!shown) co_return;
    const auto clan = ReadClan(spelled.value.Text(), shown.value);
    clan ? ShowResult(*clan) : Alerts::ShowAlert(Lang::clannotfound);
}

void Finding::ShowResult(const ClanInvite& clan) {
    Object& panel = owner.Need("resultpanel");
    panel.SetActive(true);
    Object& row = panel.Need("clan");
    Write(row, "rank", "");
    row.Need<Widget>("").StandFor(clan.name);
    ShowClan(row, clan);
    ShowDoor(row, Joining::Search, clan);
}

void Finding::SearchClearBt() {
    owner.Need<TextField>("sentrada").SetText("");
    owner.Need("resultpanel").SetActive(false);
}

// --- A clan, as others see it ---

std::optional<ClanInvite> Finding::ReadClan(std::string_view name, const Data& shown) {
    ClanInvite clan{.name = std::string(name),
                    .leader = shown["Lead"].Text(),
                    .cl1 = shown["Col1"].Text(),
                    .cl2 = shown["Col2"].Text()};
    const struct {
        const char* key;
        int& to;
        int lowest, highest;
    } numbers[] = {{"Lv", clan.lv, 1, ClanState::topLevel},
                   {"Numm", clan.mn, 0, INT32_MAX},
                   {"ColIx", clan.clx, 0, ClanLimits::emblems - 1},
                   {"Score", clan.score, 0, INT32_MAX},
                   {"MinQC", clan.minqc, 1, ClanLimits::highestChamber},
                   {"MinElo", clan.minelo, 0, ClanLimits::highestElo},
                   {"Any", clan.any, 0, 1}};
    for (const auto& [key, to, lowest, highest] : numbers) {
        const auto number = shown[key].Whole();
        if (!number) return {};
        to = static_cast<int>(std::clamp<int64_t>(*number, lowest, highest));
    }
    return clan;
}

void Finding::ShowClan(const Object& row, const ClanInvite& clan) {
    ClanBanner{clan.clx, clan.cl1, clan.cl2}.Show(row.Need("banner"));
    Write(row, "name", clan.name);
    Write(row, "name/leader", Join({Lang::queen, ": ", clan.leader}));
    Write(row, "lvtx", Join({Lang::level, clan.lv}));
    Write(row, "score/scoretx", std::to_string(clan.score));
    Write(row, "mn/mntx", Join({clan.mn, "/", ClanState::cllevelmember[clan.lv]}));
    if (!row.Child("Join")) return;  // invitations don't show requirements
    Write(row, "name/reqqc", std::to_string(clan.minqc));
    Write(row, "name/reqelo", std::to_string(clan.minelo));
    row.Need<Image>("Join/img").Show(clan.any ? "icon/join_request" : "icon/join_free");
}
