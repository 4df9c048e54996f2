#include "events/activity_bar.h"

#include "army/creature_card.h"
#include "army/creature_walk.h"
#include "creatures/defeat.h"
#include "economy/deeds.h"
#include "economy/till.h"
#include "events/christmas_crab.h"
#include "events/creature_event.h"
#include "events/seasonal_events.h"
#include "homemap/creature_spawning.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/creatures.h"
#include "state/home_map.h"
#include "state/shops.h"
#include "state/species.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("ActivityBar", Behaviour::Adds<ActivityBar>);

namespace {

constexpr int mostADay = 2;

/// How many points a deed is worth in a seasonal event and in a creature event.
struct Worth {
    Deed deed;
    int season, creature;
    int (*times)() = nullptr;
};
constexpr Worth worths[] = {
    {Deed::AdvertWatched, 1, 1},
    {Deed::FeastPieceStored, 1, 0},
    {Deed::AcornFound, 20, 25},
    {Deed::EasterEggFound, 20, 0},
    {Deed::HoneydewBrought, 1, 1, [] { return Puntos.shops.hshonbonus[Puntos.shops.hshonlv]; }},
    {Deed::PheromoneWon, 1, 1},
    {Deed::RedColonyDefeated, 200, 200},
};

}  // namespace

// --- Counting ---

bool ActivityBar::Counts::Closed() const { return daily && *daily >= mostADay; }
bool ActivityBar::Counts::Full() const { return !Closed() && *points >= maxbar; }

void ActivityBar::Counts::Raise(int amount) const {
    if (!Closed()) *points = std::clamp(*points + amount, 0, maxbar);
}

void ActivityBar::RaiseActivity(Deed deed) {
    const auto worth = std::ranges::find(worths, deed, &Worth::deed);
    if (worth == std::end(worths)) return;
    const int times = worth->times ? worth->times() : 1;
    if (const auto season = SeasonalEvents::Counted()) season->Raise(worth->season * times);
    if (const auto creature = CreatureEvent::Counted()) creature->Raise(worth->creature * times);
    if (SeasonalEvents::The()) SeasonalEvents::The()->Show();
    if (CreatureEvent::The()) CreatureEvent::The()->Show();
}

// --- The bar ---

void ActivityBar::Created() {
    owner.Need<Button>("attractbt").pressed = [this] { AttractCreature(); };
}

void ActivityBar::Count(const Counts& event) {
    counts = event;
    owner.Need<CreatureWalk>("creature").ShowAt(event.feast, *FindSpecies(event.creature));
    owner.Need<Button>("attractbt").Icon().picture = CreatureIcon(event.creature);
    Show();
}

void ActivityBar::Show() {
    const int points = *counts.points;
    const bool closed = counts.Closed();
    owner.Need<Image>("fillbar").fill = closed ? 1 : static_cast<float>(points) / maxbar;
    owner.Need<Label>("bartx").SetText(closed ? std::string(Lang::max) : Join({points, "/", maxbar}));
    owner.Need<Label>("dailytx").SetText(counts.daily ? Join({*counts.daily, "/", mostADay}) : "");
    owner.Need<Button>("attractbt").pressable = Ready();
    owner.Need("attractbt/exclamtx").SetActive(Ready());
    const bool unknown = counts.secret && Puntos.creatures.colnew[static_cast<size_t>(counts.creature)] == 0;
    owner.Need<CreatureWalk>("creature").secret = unknown;
    owner.Need<Button>("attractbt").Icon().tint = unknown ? Colour{0, 0, 0, 0.6f} : Colour{};
}

// --- Attracting ---

bool ActivityBar::Possible() const {
    if (!Ready()) return false;
    const bool taken = Puntos.map.insectinmap || Defeat::Asks() || Puntos.creatures.tamingspecies > 0;
    if (taken) Alerts::ShowAlert(Lang::insectalreadyinmap);
    return !taken;
}

Handler ActivityBar::AttractCreature() {
    SoundFxs::MenuClick();
    if (!Possible()) co_return;
    const Till::Deal deal{.possible = [this](auto&) { return Possible(); }, .give = [this] { Come(); }};
    const Answer<bool> closed = Till::Close(deal);
    co_await closed;
}

/// The creature is spawned first: the bar is only emptied if one has really come.
void ActivityBar::Come() {
    SoundFxs::MenuClick2();
    SpawnCreature(*FindSpecies(counts.creature));
    if (!Puntos.map.insectinmap) return;
    *counts.points = 0;
    ++(*counts.total);
    if (counts.daily) {
        ++(*counts.daily);
        ChristmasCrab::CountAttraction();
        Outbox::Save(Writer::EventOthers);
    }
    SaveData::SaveResForced();
    if (attracted) attracted();
}
