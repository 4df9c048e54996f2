#include "pvp/defence/pend_attacks.h"

#include "interface/colours.h"
#include "interface/game_window.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "pvp/defence/raids_suffered.h"
#include "server/raid_report.h"
#include "state/account.h"
#include "state/moments.h"
#include "state/raid.h"
#include "texts/lang.h"
#include "texts/languages.h"
#include "texts/raids.h"
#include "texts/times.h"

static const Behaviour known("PendAttacks", Behaviour::Adds<PendAttacks>);

namespace {

/// "03d 04h 05m ago"
std::string Ago(uint64_t timestamp) {
    constexpr int64_t tenDays = 864'000;
    const int64_t seconds = std::max<int64_t>(0, ServerSecond() - static_cast<int64_t>(timestamp));
    const std::string time = Duration(static_cast<double>(seconds), TimeUnit::Day, TimeUnit::Minute);
    return Join({seconds < tenDays ? "0" : "", time, " ", Lang::ago});
}

void ShowRow(const Object& row, const RaidsSuffered::Row& suffered) {
    const Attacks& raid = suffered.raid;
    const bool lost = raid.percdestroyed >= RaidReport::victory;
    const std::pair<const char*, std::string> texts[] = {{"result", lost ? Lang::defeat : Lang::victory},
                                                         {"ago", Ago(raid.timestamp)},
                                                         {"nick", raid.nick},
                                                         {"clan", raid.clan},
                                                         {"perc", WithPercent(raid.percdestroyed)},
                                                         {"elo", std::to_string(raid.elochange)},
                                                         {"fung", std::to_string(raid.funguslost)},
                                                         {"leaf", std::to_string(raid.leaflost)},
                                                         {"seed", std::to_string(raid.seedlost)},
                                                         {"ins", std::to_string(raid.insectplost)}};
    for (const auto& [name, text] : texts) row.Need<Label>(name).SetText(text);
    row.Need<Label>("result").colour = lost ? alarmColour : wonColour;
    row.Need<Label>("elo").colour = raid.elochange < 0 ? alarmColour : inkColour;
    row.Need("phero").SetActive(suffered.earned);
}

}  // namespace

void PendAttacks::Created() {
    owner.Need<Button>("okbt").pressed = [this] { CloseWin(); };
}

void PendAttacks::UpdateResources() {
    const auto newest = RaidsSuffered::Settle().newest;
    if (newest.empty()) return;
    constexpr float around = 153, row = 111;
    owner.Get<Widget>()->size.y = around + row * static_cast<float>(newest.size());
    owner.Get<GameWindow>()->Open();
    owner.Need<List>("raids").Fill(static_cast<int>(newest.size()), [&](const Object& row, int number) {
        ShowRow(row, newest[static_cast<size_t>(number)]);
    });
}

void PendAttacks::CloseWin() { owner.Get<GameWindow>()->Toggle(); }
