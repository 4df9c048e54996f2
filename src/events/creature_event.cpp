#include "events/creature_event.h"

#include "army/creature_card.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/events.h"
#include "state/species.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/feasts.h"
#include "texts/lang.h"
#include "texts/shortages.h"

static const Behaviour known("CreatureEvent", Behaviour::Adds<CreatureEvent>);

namespace {

int Missing() { return ActivityBar::maxbar - Puntos.events.evtcractivity; }

}  // namespace

bool CreatureEvent::Comes(int species) {
    const Species* kind = FindSpecies(species);
    return kind && !kind->Base() && !kind->wildhp.Empty();
}

std::optional<ActivityBar::Counts> CreatureEvent::Counted() {
    if (!Comes(Puntos.events.eventcr)) return std::nullopt;
    return ActivityBar::Counts{.points = &Puntos.events.evtcractivity,
                               .total = &Puntos.events.totalcrspawned,
                               .creature = Puntos.events.eventcr};
}

void CreatureEvent::Started() {
    const auto counts = Counted();
    if (!counts) return;
    Object& hud = *owner.Parent();
    Object& panel = hud.Need("evtcrpanel");
    window = panel.Need<GameWindow>("");
    window->opened = [this] { Show(); };
    panel.Need<Button>("fill/buybt").pressed = [this] { AskForGems(); };
    bar = panel.Need<ActivityBar>("activity");
    bar->attracted = [this] { Show(); };
    bar->Count(*counts);
    hud.Need<Button>("buttons/evtcrbt").Icon().picture = CreatureIcon(Puntos.events.eventcr);
    hud.Need("buttons/evtcrbt").SetActive(true);
    Show();
}

void CreatureEvent::Show() {
    if (!window) return;
    bar->Show();
    const int price = Missing();
    window->owner.Need("fill/buybt").SetActive(price > 0);
    window->owner.Need<Label>("fill/buybt/fillgemtx").SetText(std::to_string(price));
    owner.Parent()->Need<Label>("buttons/evtcrbt/exclam").SetText(bar->Ready() ? "!" : "");
}

// --- The rest of the bar for gems ---

Handler CreatureEvent::AskForGems() {
    SoundFxs::MenuClick();
    if (Puntos.stock.gems < Missing()) co_return Alerts::ShowAlert(Lang::notenoughgems);
    const Question::Asked asked{.text = Join({Lang::fillwithgems, ". ", Lang::areyousure}),
                                .gems = Missing(),
                                .confirm = [this] { return FillWithGems(); }};
    const Answer<bool> answered = window->owner.Need<Question>("confirmPanel").Ask(asked);
    co_await answered;
}

/// The price is what is missing when the server answers, since the bar may have filled further by then.
Answer<bool> CreatureEvent::FillWithGems() {
    if (Missing() == 0) return true;
    const auto possible = [](Till::Deal& deal) {
        deal.price = {{&Puntos.stock.gems, Missing()}};
        return Missing() > 0;
    };
    const auto give = [this] {
        Puntos.events.evtcractivity = ActivityBar::maxbar;
        Show();
    };
    return Till::Close({.possible = possible, .give = give});
}
