#include "interface/daily_bonus.h"

#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "interface/storage_chamber.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("DailyBonus", Behaviour::Adds<DailyBonus>);

namespace {

constexpr int lastDay = 7;

/// The more workers there are, the more they find.
std::vector<Goods> GiftOf(int day) {
    const int workers = std::clamp(Puntos.antworkerpop, 1, 150);
    const int harvest = std::clamp(workers * day / 2, 5, 525);
    int parts = 0;
    if (day == 3) parts = std::clamp(workers / 5, 5, 30);
    if (day == lastDay) parts = std::clamp(workers / 3, 15, 50);
    if (!Stocks::HasPlace(&StockState::insectammount)) parts = 0;
    const int precious = day == lastDay ? 10 : 0;
    return {{&StockState::fungusammount, harvest}, {&StockState::leafammount, harvest},
            {&StockState::seedammount, harvest},   {&StockState::insectammount, parts},
            {&StockState::pheroammount, precious}, {&StockState::gems, precious}};
}

void Give(const std::vector<Goods>& gift) {
    for (const Goods& part : gift) Till::Credit(part);
    FoodChamber::StoreFood();
    if (Puntos.bonusday == lastDay) ++Puntos.day7rew;
    SaveData::SaveDailyBonus();
    SaveData::SaveResources();
    SaveData::SaveStats();
    Alerts::ShowAlert(Lang.rewclaimed);
}

}  // namespace

void DailyBonus::Started() {
    if (Puntos.bonusday <= 0) return;
    gift = GiftOf(Puntos.bonusday);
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
        tile.Need("today").SetActive(day == Puntos.bonusday);
        tile.Need("check").SetActive(day < Puntos.bonusday);
    }
}

Handler DailyBonus::ClickOK() {
    SoundFxs::MenuClick();
    const Till::Deal deal{.possible = [](auto&) { return Puntos.bonusday > 0; }, .give = [this] { Give(gift); }};
    const Answer<bool> closed = Till::Close(deal);
    const bool claimed = co_await closed;
    Object& panel = owner.Need("dailypanel");
    // Without a line nobody has to wait in front of it; whoever puts it away does without.
    claimed ? panel.SetActive(false) : panel.Need("close").SetActive(true);
}
