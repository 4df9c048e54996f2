#include "economy/quest_window.h"

#include "economy/claims.h"
#include "economy/quests.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/tween.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/account.h"
#include "state/quests.h"
#include "state/settings.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "texts/shops.h"
#include "texts/shortages.h"

static const Behaviour known("QuestWindow", Behaviour::Adds<QuestWindow>);

namespace {

enum Status { Open, Claimable, Claimed };

constexpr int dailiesADay = 4, withBonus = 5;  // claimed today
constexpr Goods bonus[] = {
    {&Puntos.stock.honeyammount, 150}, {&Puntos.stock.resineammount, 1500}, {&Puntos.stock.gems, 10}};
constexpr const char* bonusLabels[] = {"honeydew", "resin", "gems"};

const Quest& Story(int questindex) { return *Puntos.quests.misiones[static_cast<size_t>(questindex)]; }
const QuestGoods& GoodsOf(const Quest& quest) { return questGoods[quest.rewardid]; }

bool CanStore(const Quest& quest) {
    const bool can = Stocks::HasPlace(GoodsOf(quest).stock);
    if (!can) Alerts::ShowAlert(Lang::cantstore);
    return can;
}

/// Pays the reward, once. `claimed` is called to count and save the claim.
Answer<bool> Claim(std::shared_ptr<Quest> quest, std::function<void()> claimed) {
    SoundFxs::MenuClick();
    if (Till::TurnsAwayGuest() || !CanStore(*quest)) return false;
    const auto pay = [quest, claimed] {
        quest->status = Claimed;
        claimed();
        SaveData::SaveResources();
    };
    const auto possible = [quest](auto&) { return quest->status == Claimable && CanStore(*quest); };
    return Claims::Take({{GoodsOf(*quest).stock, quest->rewardammount}}, {.possible = possible, .give = pay});
}

/// The frame spins, and the tick lands on it.
void Celebrate(const Ref<Object>& row) {
    if (!row || !row->InScene()) return;
    Object& square = row->Need("square");
    Tweens::Value(square, "spin", 360, 0, 0.5f, [&square](float turn) { square.SetLocalTurn(turn); })
        .Curve(Ease::Out)
        .RealTime();
    Object& tick = row->Need("square/rewChecked");
    tick.SetLocalScale({2.4f, 2.4f});
    Tweens::Scale(tick, {1, 1}, 0.45f).Curve(Ease::Back).RealTime();
}

}  // namespace

/// The order is needed before the window is first opened, since quests that can be claimed already move to the top.
QuestWindow::QuestWindow() {
    for (int i = 0; i < std::ssize(Puntos.quests.misiones); ++i) order.push_back(i);
}

void QuestWindow::Created() {
    owner.Need<GameWindow>("").opened = [this] {
        Arrange();
        owner.Need<List>("storypanel/quests").ScrollTo(0);
    };
    owner.Need<Button>("dailypanel/all/claimallbt").pressed = [this] { ClaimAll(); };
}

void QuestWindow::LateFrame() {
    if (!std::exchange(stale, false)) return;
    WriteStory();
    WriteDailies();
    WriteBonus();
    WriteMarks();
}

void QuestWindow::Refresh() {
    if (The()) The()->stale = true;
}

void QuestWindow::Progressed(int questindex) {
    Refresh();
    if (!The() || Story(questindex).status != Claimable) return;
    auto& order = The()->order;
    const auto place = std::ranges::find(order, questindex);
    if (place != order.end()) std::rotate(order.begin(), place, place + 1);
}

/// Quests that can be claimed come first, the latest at the top; claimed ones come last, or are hidden.
void QuestWindow::Arrange() {
    const int all = static_cast<int>(order.size());
    const auto place = [all](int questindex) {
        const int status = Story(questindex).status;
        return status == Claimable ? -1 : status == Claimed ? all + questindex : questindex;
    };
    std::ranges::stable_sort(order, {}, place);
    open = static_cast<size_t>(std::ranges::lower_bound(order, all, {}, place) - order.begin());
    const bool nothingLeft = open == 0;
    listed = Puntos.settings.showcompletedq == 1 || nothingLeft ? order.size() : open;
    stale = true;
}

// --- Filling in the window ---

void QuestWindow::WriteStory() {
    owner.Need<List>("storypanel/quests").Fill(static_cast<int>(listed), [this](Object& row, int number) {
        const int questindex = order[static_cast<size_t>(number)];
        row.Get<Widget>()->StandFor(std::to_string(questindex));
        WriteRow(row, Story(questindex), Quests::TextOf(questindex));
        row.Get<Widget>()->alpha = static_cast<size_t>(number) < open ? 1 : 0.6f;
        row.Need<Button>("ClaimBT").pressed = [this, questindex] { ClaimQuest(questindex); };
    });
}

/// If the player gets no daily quests, a text says what is needed for them.
void QuestWindow::WriteDailies() {
    auto& why = owner.Need<Label>("dailypanel/why");
    why.owner.SetActive(Puntos.account.guest || Puntos.quests.diariasix.empty());
    why.Say(Puntos.account.guest ? "guestmode" : "q0");
    for (size_t i = 0; i < dailiesADay; ++i) {
        Object& row = owner.Need("dailypanel/day" + std::to_string(i + 1) + "/quest");
        const bool given = i < Puntos.quests.diariasix.size() && !Puntos.account.guest;
        row.SetActive(given);
        if (!given) continue;
        const int questindex = Puntos.quests.diariasix[i];
        WriteRow(row, *Puntos.quests.diarias[static_cast<size_t>(questindex)], Quests::DailyTextOf(questindex));
        row.Need<Button>("ClaimBT").pressed = [this, questindex, row = Ref<Object>(row)] {
            ClaimDaily(questindex, row);
        };
    }
}

void QuestWindow::WriteRow(Object& row, const Quest& quest, const std::string& text) {
    const bool claimed = quest.status == Claimed;
    row.Need<Label>("questtext").SetText(text);
    row.Need<Image>("square/rewIcon").Show(claimed ? "" : GoodsOf(quest).icon);
    row.Need<Label>("square/rewNumb").SetText(claimed ? "" : Join({"x", quest.rewardammount}));
    row.Need("square/rewChecked").SetActive(claimed);
    row.Need<Image>("pbarMid").fill = static_cast<float>(quest.amm) / static_cast<float>(quest.quant);
    row.Need<Label>("progresstext").SetText(Join({quest.amm, "/", quest.quant}));
    auto& button = row.Need<Button>("ClaimBT");
    button.pressable = quest.status == Claimable;
    button.Text().SetText(claimed ? Lang::completed : Lang::claim);
}

void QuestWindow::WriteBonus() {
    Object& all = owner.Need("dailypanel/all");
    all.SetActive(!Puntos.account.guest && !Puntos.quests.diariasix.empty());
    const int claimed = std::min(Puntos.quests.diariascompleted, dailiesADay);
    const bool paid = Puntos.quests.diariascompleted >= withBonus;
    all.Need<Image>("allbar").fill = static_cast<float>(claimed) / dailiesADay;
    all.Need<Label>("allbartx").SetText(Join({claimed, "/", dailiesADay}));
    all.Need("rewgroup").SetActive(!paid);
    for (size_t i = 0; i < std::size(bonus); ++i) {
        const int amount = Stocks::HasPlace(bonus[i].stock) ? bonus[i].amount : 0;
        all.Need("rewgroup").Need<Label>(bonusLabels[i]).SetText(std::to_string(amount));
    }
    all.Need("checkcomplete").SetActive(paid);
    auto& button = all.Need<Button>("claimallbt");
    button.pressable = Puntos.quests.diariascompleted == dailiesADay;
    button.Text().SetText(paid ? Lang::completed : Lang::claim);
}

void QuestWindow::WriteMarks() {
    const auto claimable = [](const auto& quest) { return quest->status == Claimable; };
    const bool story = std::ranges::any_of(Puntos.quests.misiones, claimable);
    const bool today =
        Puntos.quests.diariascompleted == dailiesADay || std::ranges::any_of(Puntos.quests.diarias, claimable);
    owner.Need("storytab/exclam").SetActive(story);
    owner.Need("dailytab/exclam").SetActive(today && !Puntos.account.guest);
}

// --- Claims ---

Handler QuestWindow::ClaimQuest(int questindex) {
    const Answer<bool> claimed = Claim(Puntos.quests.misiones[static_cast<size_t>(questindex)],
                                       [questindex] { SaveData::SaveQuests(questindex); });
    const bool paid = co_await claimed;
    Refresh();
    // The quest may be in another row by now.
    const auto place = static_cast<size_t>(std::ranges::find(order, questindex) - order.begin());
    const auto rows = owner.Need<List>("storypanel/quests").Entries();
    if (paid && place < rows.size()) Celebrate(*rows[place]);
}

Handler QuestWindow::ClaimDaily(int questindex, Ref<Object> row) {
    const Answer<bool> claimed = Claim(Puntos.quests.diarias[static_cast<size_t>(questindex)], [] {
        ++Puntos.quests.diariascompleted;
        Outbox::Save(Writer::Dailies);
    });
    const bool paid = co_await claimed;
    Refresh();
    if (paid) Celebrate(row);
}

Handler QuestWindow::ClaimAll() {
    SoundFxs::MenuClick();
    const auto pay = [] {
        Puntos.quests.diariascompleted = withBonus;
        ++Puntos.statistics.drewarded;
        Outbox::Save(Writer::Dailies);
        SaveData::SaveResources();
        Alerts::ShowAlert(Lang::rewclaimed);
    };
    const auto possible = [](auto&) { return Puntos.quests.diariascompleted == dailiesADay; };
    const Till::Deal deal{.possible = possible, .give = pay};
    const Answer<bool> closed = Claims::Take({std::begin(bonus), std::end(bonus)}, deal);
    co_await closed;
    Refresh();
}
