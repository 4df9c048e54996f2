#include "clans/settings.h"

#include "clans/banner_editor.h"
#include "clans/clan_change.h"
#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/press.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"
#include "state/clan.h"
#include "texts/clans.h"
#include "texts/lang.h"

static const Behaviour known("ClanSettings", Behaviour::Adds<ClanSettings>);

namespace {

/// Writes the clan's own record before its public entry: the server only accepts an entry that matches the record.
std::vector<Put> Saved(const std::vector<std::pair<std::string, Data>>& terms,
                       const std::vector<std::pair<std::string, Data>>& banner) {
    std::vector<Put> puts;
    for (const auto& [key, value] : terms) puts.push_back({ClanPlaces::Clan() / key, value});
    for (const auto& [key, value] : banner) puts.push_back({ClanPlaces::Clan() / "Upds" / key, value});
    for (const auto* part : {&terms, &banner}) {
        for (const auto& [key, value] : *part) puts.push_back({ClanPlaces::Public() / key, value});
    }
    return puts;
}

}  // namespace

void ClanSettings::Created() {
    owner.Need<GameWindow>("").opened = [this] {
        if (!saving) ClickEdit();
    };
    owner.Need<Button>("save").pressed = [this] { ConfirmEdit(); };
}

void ClanSettings::ClickEdit() {
    const ClanMirror& clan = *ClanMirror::The();
    owner.Need<TextField>("edminqc").SetText(std::to_string(clan.terms.qc));
    owner.Need<TextField>("edminelo").SetText(std::to_string(clan.terms.elo));
    owner.Need<Toggle>("toginv").SetSilently(clan.terms.byRequest);
    owner.Need<BannerEditor>("colours").Edit(ClanBanner::Read(clan.Upds()));
}

Handler ClanSettings::ConfirmEdit() {
    const auto typed = [this](const char* field) {
        const std::string& digits = owner.Need<TextField>(field).Text();  // at most five
        return digits.empty() ? std::nullopt : std::optional(std::atoi(digits.c_str()));
    };
    const auto qc = typed("edminqc"), elo = typed("edminelo");
    if (!qc || !elo) co_return;
    const bool good = *qc >= 1 && *qc <= ClanLimits::highestChamber && *elo >= ClanLimits::lowestElo &&
                      *elo <= ClanLimits::highestElo;
    if (!good) co_return Alerts::ShowAlert(Lang::wrongvalues);

    const Press press(saving);
    if (!press) co_return;
    const ClanMirror::Terms terms{*qc, *elo, owner.Need<Toggle>("toginv").On()};
    const ClanBanner banner = owner.Need<BannerEditor>("colours").Chosen();
    const std::vector<std::pair<std::string, Data>> looks{
        {"Col1", banner.base}, {"Col2", banner.icon}, {"ColIx", banner.emblem}};
    const Answer<bool> saved =
        ClanChange::Make(Saved({{"MinQC", terms.qc}, {"MinElo", terms.elo}, {"Any", terms.byRequest ? 1 : 0}}, looks));
    const bool done = co_await saved;
    if (!done) co_return;
    ClanMirror::The()->terms = terms;
    for (const auto& [key, value] : looks) ClanMirror::The()->Foresee(key, value);
    // The queen may have gone on changing it while the server was asked.
    const bool changed = typed("edminqc") != qc || typed("edminelo") != elo ||
                         owner.Need<Toggle>("toginv").On() != terms.byRequest ||
                         owner.Need<BannerEditor>("colours").Chosen() != banner;
    if (!changed) owner.Need<GameWindow>("").Close();
}
