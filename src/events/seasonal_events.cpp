#include "events/seasonal_events.h"

#include <spdlog/fmt/fmt.h>

#include "army/creature_walk.h"
#include "economy/claims.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/events.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/account.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/moments.h"
#include "state/species.h"
#include "state/stocks.h"
#include "texts/feasts.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "texts/shortages.h"
#include "texts/times.h"

static const Behaviour known("SeasonalEvents", Behaviour::Adds<SeasonalEvents>);

int64_t SeasonalEvents::SecondsLeft() {
    return std::max<int64_t>(int64_t{Puntos.events.lasteventday} * 86'400 - ServerSecond(), 0);
}

std::string SeasonalEvents::TimeLeft() {
    const int64_t minutes = SecondsLeft() / 60;
    return fmt::format("{}{}{} {:02}{} {:02}{}", Lang::timeleft, minutes / 1440, Lang::d, minutes / 60 % 24, Lang::h,
                       minutes % 60, Lang::m);
}

std::optional<ActivityBar::Counts> SeasonalEvents::Counted() {
    const SeasonalEvent* event = RunningEvent();
    if (!event) return std::nullopt;
    FeastProgress& feast = event->Progress();
    return ActivityBar::Counts{&feast.activity, &feast.total,  &feast.daily,
                               event->creature, event->secret, event->name};
}

void SeasonalEvents::Started() {
    event = RunningEvent();
    if (!event) return;
    Object& hud = *owner.Parent();
    Object& panel = hud.Need("eventpanel");
    window = panel.Need<GameWindow>("");
    window->opened = [this] {
        WriteTexts();
        Show();
        StopRoutines();
        Start(WhileOpen());
    };
    panel.Need<Button>("claimbt").pressed = [this] { ClaimDaily(); };
    bar = panel.Need<ActivityBar>("activity");
    bar->attracted = [this] { Show(); };
    bar->Count(*Counted());
    Decorate();
    Show();
    hud.Need("buttons/eventbt").SetActive(true);
}

/// Sets what doesn't change while this event runs.
void SeasonalEvents::Decorate() {
    owner.Parent()->Need<Button>("buttons/eventbt").Icon().Show(event->icon);
    const Object& panel = window->owner;
    panel.Need(event->name).SetActive(true);
    panel.Need<Image>("item/icon").Show(event->icon);
    panel.Need("activity/ways/pieces").SetActive(true);
    panel.Need<Image>("activity/ways/pieces/icon").Show(std::string(event->icon) + "_piece");
    if (event->evento == Feast::anniversary) ShowNewCostumes();
}

/// These costumes are only sold during the anniversary.
void SeasonalEvents::ShowNewCostumes() {
    auto& button = window->owner.Need<Button>("skinnew");
    button.pressed = [hud = Ref<Object>(owner.Parent())] {
        hud->Need<GameWindow>("gempanel").Toggle();
        hud->Need<GameWindow>("gempanel/skinpanel").Open();
    };
    ShowOwnButton(button);
}

void SeasonalEvents::ShowOwnButton(Button& button) {
    button.owner.SetActive(true);
    Object& claim = window->owner.Need("claimbt");  // without the other button it is in the middle
    const float middle = window->owner.Need("days").LocalPosition().x;
    claim.SetLocalPosition({2 * middle - button.owner.LocalPosition().x, claim.LocalPosition().y});
}

/// The player may have changed the language since the last time.
void SeasonalEvents::WriteTexts() {
    const std::pair<const char*, Text> texts[] = {{"titletx", event->title},
                                                  {"item/pumptitle", event->itemname},
                                                  {"activity/tiptx", Lang::haltipfill},
                                                  {"activity/ways/pieces/text", event->gathers}};
    for (const auto& [label, text] : texts) window->owner.Need<Label>(label).SetText(text);
    // Without its empty lines the card has room for larger letters.
    std::string tip(event->itemtip);
    for (size_t gap; (gap = tip.find("\n\n")) != std::string::npos;) tip.erase(gap, 1);
    window->owner.Need<Label>("item/tip").SetText(tip);
}

void SeasonalEvents::Show() {
    if (!window) return;
    bar->Show();
    ShowCalendar();
    const bool waits = bar->Ready() || Claimable();
    owner.Parent()->Need<Label>("buttons/eventbt/exclam").SetText(waits ? "!" : "");
}

// --- The calendar ---

void SeasonalEvents::ShowCalendar() {
    const Object& panel = window->owner;
    panel.Need<List>("days").Fill(CalendarGifts::amount, [this](Object& door, int day) {
        const Goods gift = event->gifts.Of(day);
        door.Need<Label>("number").SetText(std::to_string(day + 1));
        door.Need<Image>("icon").Show(Stocks::IconOf(gift.stock));
        door.Need<Label>("amount").SetText(std::to_string(gift.amount));
        const bool today = Claimable() && day == event->Progress().claimed, opened = day < event->Progress().ticked;
        door.Need<Image>("door").Show(Join({event->name, opened ? "/door_open" : today ? "/door_today" : "/door"}));
        door.Need("check").SetActive(opened);
        door.Need("icon").SetLocalScale({1, 1});
    });
    panel.Need<Button>("claimbt").pressable = Claimable();
}

bool SeasonalEvents::Claimable() const {
    const int claimed = event->Progress().claimed;
    return claimed >= 0 && claimed < CalendarGifts::amount && claimed < event->Progress().unlocked;
}

Routine SeasonalEvents::WhileOpen() {
    auto& time = window->owner.Need<Label>("timeleft");
    auto& days = window->owner.Need<List>("days");
    for (; window->IsOpen(); co_await NextFrame()) {
        time.SetText(TimeLeft());
        if (!Claimable()) continue;
        const float size = 1.08f + 0.12f * std::sin(static_cast<float>(Clock::Real()) * 5);
        days.Entries()[static_cast<size_t>(event->Progress().claimed)]->Need("icon").SetLocalScale({size, size});
    }
}

Handler SeasonalEvents::ClaimDaily() {
    SoundFxs::MenuClick();
    if (!Claimable()) co_return;
    const Goods gift = event->gifts.Of(event->Progress().claimed);
    if (!Stocks::HasPlace(gift.stock)) co_return Alerts::ShowAlert(Lang::cantstore);
    const Till::Deal deal{.possible = [this](auto&) { return Claimable(); }, .give = [this] { Claim(); }};
    const Answer<bool> closed = Claims::Take({gift}, deal);
    co_await closed;
}

void SeasonalEvents::Claim() {
    SaveData::SaveEventDaily();
    SaveData::SaveResForced();
    Alerts::ShowAlert(Lang::rewobtained);
    Show();
}
