#include "events/seasonal_events.h"

#include <spdlog/fmt/fmt.h>

#include "army/creature_walk.h"
#include "economy/till.h"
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
#include "state/puntos.h"
#include "state/species.h"
#include "texts/lang.h"

static const Behaviour known("SeasonalEvents", Behaviour::Adds<SeasonalEvents>);

namespace {

/// "12d 03h 20m"; an operator may let a feast go on beyond its end.
std::string TimeLeft() {
    const int64_t minutes = (int64_t{Puntos.lasteventday} * 86'400 - Puntos.nettime / 1000) / 60;
    return fmt::format("{}{}{} {:02}{} {:02}{}", Lang.timeleft, minutes / 1440, Lang.d, minutes / 60 % 24, Lang.h,
                       minutes % 60, Lang.m);
}

const char* IconOf(int StockState::*stock) {
    if (stock == &StockState::insectammount) return "icon/parts";
    if (stock == &StockState::resineammount) return "icon/resin";
    return stock == &StockState::honeyammount ? "icon/honeydew" : "icon/gem";
}

}  // namespace

std::optional<ActivityBar::Counts> SeasonalEvents::Counted() {
    const SeasonalEvent* event = RunningEvent();
    if (!event) return std::nullopt;
    return ActivityBar::Counts{event->activity, event->total, event->daily, event->creature, event->secret};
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

/// What stays as it is while this feast runs.
void SeasonalEvents::Decorate() {
    owner.Parent()->Need<Button>("buttons/eventbt").Icon().Show(event->icon);
    const Object& panel = window->owner;
    panel.Need(event->name).SetActive(true);
    panel.Need<Image>("item/icon").Show(event->icon);
    panel.Need("activity/ways/pieces").SetActive(true);
    panel.Need<Image>("activity/ways/pieces/icon").Show(event->icon);
    if (event->finds != Lang.afindacorns) panel.Need<Image>("activity/ways/acorn/icon").Show(event->icon);
}

/// The player may have changed the language since the last time.
void SeasonalEvents::WriteTexts() {
    const std::pair<const char*, Text> texts[] = {{"titletx", event->title},
                                                  {"item/pumptitle", event->itemname},
                                                  {"item/tip", event->itemtip},
                                                  {"activity/tiptx", Lang.haltipfill},
                                                  {"activity/ways/pieces/text", event->gathers},
                                                  {"activity/ways/acorn/text", event->finds}};
    for (const auto& [label, text] : texts) window->owner.Need<Label>(label).SetText(text);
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
        door.Need<Image>("icon").Show(IconOf(gift.stock));
        door.Need<Label>("amount").SetText(std::to_string(gift.amount));
        door.Need("today").SetActive(Claimable() && day == Puntos.*event->claimed);
        door.Need("check").SetActive(day < Puntos.*event->ticked);
        door.Need("icon").SetLocalScale({1, 1});
    });
    panel.Need<Button>("claimbt").pressable = Claimable();
}

bool SeasonalEvents::Claimable() const {
    const int claimed = Puntos.*event->claimed;
    return claimed >= 0 && claimed < CalendarGifts::amount && claimed < Puntos.*event->unlocked;
}

Routine SeasonalEvents::WhileOpen() {
    auto& time = window->owner.Need<Label>("timeleft");
    auto& days = window->owner.Need<List>("days");
    for (; window->IsOpen(); co_await NextFrame()) {
        time.SetText(TimeLeft());
        if (!Claimable()) continue;
        const float size = 1.08f + 0.12f * std::sin(static_cast<float>(Clock::Real()) * 5);
        days.Entries()[static_cast<size_t>(Puntos.*event->claimed)]->Need("icon").SetLocalScale({size, size});
    }
}

Handler SeasonalEvents::ClaimDaily() {
    SoundFxs::MenuClick();
    const auto possible = [this](auto&) {
        if (!Claimable()) return false;
        const Goods gift = event->gifts.Of(Puntos.*event->claimed);
        const bool place = gift.stock == &StockState::gems || Stocks::HasPlace(gift.stock);
        if (!place) Alerts::ShowAlert(Lang.cantstore);
        return place;
    };
    const Till::Deal deal{.possible = possible, .give = [this] { Claim(); }};
    const Answer<bool> closed = Till::Close(deal);
    co_await closed;
}

/// What there is no room for is lost.
void SeasonalEvents::Claim() {
    Till::Credit(event->gifts.Of(Puntos.*event->claimed));
    SaveData::SaveEventDaily();
    SaveData::SaveResForced();
    Alerts::ShowAlert(Lang.rewobtained);
    Show();
}
