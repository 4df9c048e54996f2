#include "pvp/defence/battle_defense_menu.h"

#include "army/army.h"
#include "army/creature_card.h"
#include "economy/deeds.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/slider.h"
#include "pvp/defence/dragger.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/defence_posts.h"
#include "state/raid.h"
#include "texts/lang.h"
#include "texts/languages.h"
#include "texts/raids.h"

static const Behaviour known("BattleDefenseMenu", Behaviour::Adds<BattleDefenseMenu>);

namespace {

constexpr Colour red = Colour::Hex(0xbc3645), yell = Colour::Hex(0xf8d183);

struct Post {
    const char* name;
    int* percent;
    int DefencePosts::*soldiers;
};
constexpr Post posts[] = {{"out", &Puntos.raid.defsoldierout, &DefencePosts::out},
                          {"in", &Puntos.raid.defsoldierin, &DefencePosts::in},
                          {"queen", &Puntos.raid.defsoldierqueen, &DefencePosts::queen}};

Slider& Slide(const Post& post) { return BattleDefenseMenu::The()->owner.Need(post.name).Need<Slider>("slide"); }

void FreePlaces() {
    for (auto* places : {&Puntos.raid.defposout, &Puntos.raid.defposin, &Puntos.raid.defpos}) places->fill(0);
}

DefencePosts Percent() {
    DefencePosts percent{};
    for (const Post& post : posts) percent.*post.soldiers = static_cast<int>(Slide(post).Value());
    return percent;
}

}  // namespace

void BattleDefenseMenu::Created() {
    owner.Need<Button>("assign").pressed = [this] { AssignDefenders(); };
    owner.Need<Button>("clear").pressed = [this] { ClearPos(); };
    for (const Post& post : posts) {
        Slide(post).changed = [this, &post](float) { LimitSlider(Slide(post)); };
    }
    for (const char* area : {"outcollider", "incollider", "queencollider"}) {
        owner.Need(area).Need<List>("slots").Fill(Army::places, {});
    }
    owner.Need<List>("units").Fill(Army::places,
                                   [this](Object& place, int) { units.emplace_back(&place.Need<Dragger>("unit")); });
    FreePlaces();  // they may still be marked as taken since the map was last open
}

/// Forgets all changes that were not assigned.
void BattleDefenseMenu::Enabled() {
    Puntos.raid.defchanged = false;
    for (const auto& unit : units) unit->creature = nullptr;
    ClearCards();
    // Silently: otherwise each new value would be limited by the old values of the other sliders.
    for (const Post& post : posts) Slide(post).SetSilently(static_cast<float>(*post.percent));
    RefreshArmy();
    Happened(Deed::DefenceSeen);
}

// --- What is seen ---

void BattleDefenseMenu::RefreshArmy() {
    if (!owner.InScene()) return;
    ShowSoldiers();
    const auto belongs = [](size_t number) {
        return number < Puntos.creatures.creatures.size() ? Puntos.creatures.creatures[number] : nullptr;
    };
    std::map<Army::Creature, int> arranged;
    bool shifted = false;  // a new creature comes last and shifts no other card, not even a dragged one
    for (size_t i = 0; i < units.size(); ++i) {
        if (!units[i]->creature) continue;
        arranged[units[i]->creature] = units[i]->position;
        shifted |= units[i]->creature != belongs(i);
    }
    if (shifted) ClearCards();
    for (size_t i = 0; i < units.size(); ++i) {
        Dragger& unit = *units[i];
        const Army::Creature creature = belongs(i);
        unit.owner.SetActive(bool(creature));
        if (creature) ShowCreature(unit.owner.Need("creature"), *creature);
        if (std::exchange(unit.creature, creature) == creature && !shifted) continue;
        const auto known = arranged.find(creature);
        if (creature) unit.AssignPos(known == arranged.end() ? creature->pos : known->second);
    }
}

void BattleDefenseMenu::ClearCards() {
    for (const auto& unit : units) unit->owner.Get<Drag>()->Drop();  // the card may get another creature
    FreePlaces();
    for (const auto& unit : units) unit->Clear();
}

void BattleDefenseMenu::ShowSoldiers() {
    const DefencePosts percent = Percent(), soldiers = DefencePosts::Of(Puntos.colony.antsoldierpop, percent);
    const bool all = percent.Sum() == 100;
    for (const Post& post : posts) {
        const Object& card = owner.Need(post.name);
        card.Need<Label>("snum").SetText(std::to_string(soldiers.*post.soldiers));
        auto& share = card.Need<Label>("num");
        share.SetText(WithPercent(percent.*post.soldiers));
        share.colour = all ? yell : red;
        share.plate = all ? &Pictures::Get("raid/percent") : nullptr;  // without a plate only the red can be read
    }
    owner.Need<Label>("totalsoldiers").SetText(std::to_string(Puntos.colony.antsoldierpop));
}

// --- What the player changes ---

/// Limits the slider, so that all three together never exceed 100 percent.
void BattleDefenseMenu::LimitSlider(Slider& moved) {
    const int others = Percent().Sum() - static_cast<int>(moved.Value());
    moved.SetSilently(std::min(moved.Value(), static_cast<float>(std::max(0, 100 - others))));
    Puntos.raid.defchanged = true;
    ShowSoldiers();
}

void BattleDefenseMenu::ClearPos() {
    Puntos.raid.defchanged = true;
    SoundFxs::MenuClick();
    ClearCards();
    for (const Post& post : posts) Slide(post).SetSilently(0);
    ShowSoldiers();
}

void BattleDefenseMenu::AssignDefenders() {
    if (!std::exchange(Puntos.raid.defchanged, false)) return;
    SoundFxs::MenuClick();
    for (const auto& unit : units) unit->AssignUnit();
    for (const Post& post : posts) *post.percent = static_cast<int>(Slide(post).Value());
    ShowSoldiers();
    Alerts::ShowAlert(Lang::defendersassigned);
    SaveData::SaveArmy();
    RaidRecord::Save();  // the soldiers' posts
    Happened(Deed::DefendersAssigned);
}
