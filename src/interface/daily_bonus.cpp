#include "interface/daily_bonus.h"

#include "economy/claims.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/colony.h"
#include "state/events.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/news.h"

static const Behaviour known("DailyBonus", Behaviour::Adds<DailyBonus>);

namespace {

constexpr int lastDay = 7;

/// The more workers there are, the more they find.
std::vector<Goods> GiftOf(int day) {
    const int workers = std::clamp(Puntos.colony.antworkerpop, 1, 150);
    const int harvest = std::clamp(workers * day / 2, 5, 525);
    int parts = 0;
    if (day == 3) parts = std::clamp(workers / 5, 5, 30);
    if (day == lastDay) parts = std::clamp(workers / 3, 15, 50);
    const int precious = day == lastDay ? 10 : 0;
    std::vector<Goods> gift = {{&Puntos.stock.fungusammount, harvest}, {&Puntos.stock.leafammount, harvest},
                               {&Puntos.stock.seedammount, harvest},   {&Puntos.stock.insectammount, parts},
                               {&Puntos.stock.pheroammount, precious}, {&Puntos.stock.gems, precious}};
    for (Goods& part : gift) part.amount = Stocks::HasPlace(part.stock) ? part.amount : 0;
    return gift;
}

void Keep() {
    if (Puntos.events.bonusday == lastDay) ++Puntos.statistics.day7rew;
    SaveData::SaveDailyBonus();
    SaveData::SaveResources();
    SaveData::SaveStats();
    Alerts::ShowAlert(Lang::rewclaimed);
}

}  // namespace

void DailyBonus::Started() {
    if (Puntos.events.bonusday <= 0) return;
    gift = GiftOf(Puntos.events.bonusday);
    Object& panel = owner.Need("dailypanel");
    const char* amounts[] = {"foodamm", "leafamm", "seedamm", "insectamm", "pheroamm", "gemamm"};
    for (size_t i = 0; i < gift.size(); ++i) {
        panel.Need<Label>(amounts[i]).SetText(std::to_string(gift[i].amount));
    }
    panel.Need<Button>("claimbt").pressed = [this] { ClickOK(); };
    panel.Need("close").SetActive(false);
    ShowDays();
    panel.SetActive(true);
}

void DailyBonus::ShowDays() {
    for (int day = 1; day <= lastDay; ++day) {
        Object& tile = owner.Need("dailypanel/day" + std::to_string(day));
        tile.Need("today").SetActive(day == Puntos.events.bonusday);
        tile.Need("check").SetActive(day < Puntos.events.bonusday);
    }
}

Handler DailyBonus::ClickOK() {
    SoundFxs::MenuClick();
    const Till::Deal deal{.possible = [](auto&) { return Puntos.events.bonusday > 0; }, .give = Keep};
    const Answer<bool> closed = Claims::Take(gift, deal);
    const bool claimed = co_await closed;
    Object& panel = owner.Need("dailypanel");
    if (claimed) co_return panel.SetActive(false);
    // While offline, or to make room first, the player may close the panel. It is there again when the map opens next.
    panel.Need("close").SetActive(true);
    panel.Need<Label>("note").Say("rewardswait");
}
