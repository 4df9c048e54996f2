#include "events/event_item.h"

#include <spdlog/fmt/fmt.h>

#include "economy/till.h"
#include "events/seasonal_events.h"
#include "homemap/source.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "interface/today.h"
#include "persistence/events.h"
#include "persistence/map_records.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/events.h"
#include "state/moments.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/shortages.h"
#include "texts/times.h"

static const Behaviour known("EventItem", Behaviour::Adds<EventItem>);

namespace {

const Ref<Object>& Item() { return *RunningEvent()->item; }
bool Lies() { return Item() && Item()->Active(); }
bool EverUsed() { return RunningEvent()->Progress().timer > 0; }

int64_t SecondsLeft() {
    return SavedItem::lasts - std::max<int64_t>(SecondsSince(RunningEvent()->Progress().timer), 0);
}

void BeginDay() {
    SaveData::SaveEventTimer(true);
    EventItem::ShowTimer();
}

}  // namespace

void EventItem::Started() {
    if (!RunningEvent()) return;
    if (Item()) Item()->Need(RunningEvent()->name).SetActive(true);
    window = owner.Parent()->Need<GameWindow>("eventpanel");
    window->owner.Need<Button>("item/buypumpbt").pressed = [this] { AskForGems(); };
    ShowTimer();
}

Answer<bool> EventItem::BeginItsDay() {
    if (!RunningEvent() || EverUsed()) return true;
    const auto possible = [](auto&) { return Lies() && !EverUsed() && LoadedToday(); };
    return Till::Close({.possible = possible, .give = BeginDay});
}

// --- Its day ---

void EventItem::ShowTimer() {
    EventItem* shown = The();
    if (!shown || !shown->window) return;
    shown->StopRoutines();
    shown->ShowCard();
    if (Lies() && EverUsed()) shown->Start(shown->CountDown());
}

Routine EventItem::CountDown() {
    const Object& card = window->owner.Need("item");
    auto &time = card.Need<Label>("pumptimertx"), &onButton = card.Need<Label>("buypumpbt/again/pumpbttimertx");
    do {
        co_await NextFrame();
        if (!window->IsOpen()) continue;
        const int64_t left = SecondsLeft(), hours = left / 3600, minutes = left / 60 % 60;
        time.SetText(fmt::format("{:02}{} {:02}{} {:02}{}", hours, Lang::h, minutes, Lang::m, left % 60, Lang::s));
        onButton.SetText(fmt::format("{:02}:{:02}", hours, minutes));
    } while (SecondsLeft() > 0);
    Item()->Get<Source>()->Depleted(RunningEvent()->Progress().timer);
    SaveData::SaveEventTimer(false);
    ShowCard();
}

/// From the first use on, the card shows how much time is left, and then the price of the next item.
void EventItem::ShowCard() {
    const Object& card = window->owner.Need("item");
    const bool used = EverUsed(), lies = Lies();
    card.Need("pumptimertx").SetActive(used && lies);
    card.Need("buypumpbt").SetActive(used);
    card.Need<Button>("buypumpbt").pressable = !lies;
    card.Need("buypumpbt/price").SetActive(!lies);
    card.Need<Label>("buypumpbt/price/gems").SetText(std::to_string(price));
    card.Need("buypumpbt/again").SetActive(lies);
}

// --- Another day for gems ---

Handler EventItem::AskForGems() {
    SoundFxs::MenuClick();
    if (Puntos.stock.gems < price) co_return Alerts::ShowAlert(Lang::notenoughgems);
    const SeasonalEvent& event = *RunningEvent();
    const Object& panel = window->owner.Need("confirmPanel");
    panel.Need<Image>("icon").Show(event.icon);
    panel.Need<Label>("conftitle").SetText(event.itemname);
    panel.Need<Label>("conftip").SetText(event.itemtip);
    // The item disappears with its event, so who buys one on the last day has less of it.
    const int64_t left = SeasonalEvents::SecondsLeft();
    const bool lastDay = left > 0 && left < SavedItem::lasts;
    const Question::Asked asked{.text = Join({lastDay ? SeasonalEvents::TimeLeft() + "\n" : "", Lang::areyousure}),
                                .gems = price,
                                .confirm = Buy};
    const Answer<bool> answered = panel.Need<Question>("").Ask(asked);
    co_await answered;
}

Answer<bool> EventItem::Buy() {
    const auto possible = [](auto&) { return Item() && !Lies() && LoadedToday(); };
    const auto give = [] {
        Item()->SetActive(true);
        BeginDay();
    };
    return Till::Close({.price = {{&Puntos.stock.gems, price}}, .possible = possible, .give = give});
}
