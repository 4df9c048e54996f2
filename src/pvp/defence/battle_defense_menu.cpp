#include "pvp/defence/battle_defense_menu.h"

#include "army/army.h"
#include "army/creature_card.h"
#include "economy/deeds.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/slider.h"
#include "pvp/defence/dragger.h"
#include "state/defence_posts.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "texts/languages.h"

static const Behaviour known("BattleDefenseMenu", Behaviour::Adds<BattleDefenseMenu>);

namespace {

constexpr Colour red = Colour::Hex(0xbc3645), yell = Colour::Hex(0xf8d183);

struct Post {
    const char* name;
    int GameState::*percent;
    int DefencePosts::*soldiers;
};
constexpr Post posts[] = {{"out", &GameState::defsoldierout, &DefencePosts::out},
                          {"in", &GameState::defsoldierin, &DefencePosts::in},
                          {"queen", &GameState::defsoldierqueen, &DefencePosts::queen}};

Slider& Slide(const Post& post) { return BattleDefenseMenu::The()->owner.Need(post.name).Need<Slider>("slide"); }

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
    owner.Need<List>("units").Fill(Army::places, [this](Object& place, int number) {
        auto& unit = place.Need<Dragger>("unit");
        unit.opindex = number;
        units.emplace_back(&unit);
    });
}

void BattleDefenseMenu::Enabled() {
    laidOut ? RefreshArmy() : LoadInitialData();
    Happened(Deed::DefenceSeen);
}

// --- What is seen ---

void BattleDefenseMenu::RefreshArmy() {
    if (!owner.InScene()) return;
    // Silently: one after the other they would take each other's share.
    for (const Post& post : posts) Slide(post).SetSilently(static_cast<float>(Puntos.*post.percent));
    ShowSoldiers();
    for (size_t i = 0; i < units.size(); ++i) {
        const bool there = i < Puntos.creatures.size();
        units[i]->owner.SetActive(there);
        if (there) ShowCreature(units[i]->owner.Need("creature"), *Puntos.creatures[i]);
    }
}

void BattleDefenseMenu::LoadInitialData() {
    laidOut = owner.InScene();
    if (!laidOut) return;
    RefreshArmy();
    FreeAllPlaces();
    for (size_t i = 0; i < std::min(units.size(), Puntos.creatures.size()); ++i) {
        units[i]->AssignPos(Puntos.creatures[i]->pos);
    }
}

void BattleDefenseMenu::FreeAllPlaces() {
    for (auto* places : {&Puntos.defposout, &Puntos.defposin, &Puntos.defpos}) places->fill(0);
    for (const auto& unit : units) unit->Clear();
}

void BattleDefenseMenu::ShowSoldiers() {
    const DefencePosts percent = Percent(), soldiers = DefencePosts::Of(Puntos.antsoldierpop, percent);
    const bool all = percent.Sum() == 100;
    for (const Post& post : posts) {
        const Object& card = owner.Need(post.name);
        card.Need<Label>("snum").SetText(std::to_string(soldiers.*post.soldiers));
        auto& share = card.Need<Label>("num");
        share.SetText(WithPercent(percent.*post.soldiers));
        share.colour = all ? yell : red;
        share.plate = all ? &Pictures::Get("raid/percent") : nullptr;  // on paper only the red can be read
    }
    owner.Need<Label>("totalsoldiers").SetText(std::to_string(Puntos.antsoldierpop));
}

// --- What the player changes ---

/// Together they share out no more than there is.
void BattleDefenseMenu::LimitSlider(Slider& moved) {
    const int others = Percent().Sum() - static_cast<int>(moved.Value());
    moved.SetSilently(std::min(moved.Value(), static_cast<float>(std::max(0, 100 - others))));
    Puntos.defchanged = true;
    ShowSoldiers();
}

void BattleDefenseMenu::ClearPos() {
    Puntos.defchanged = true;
    SoundFxs::MenuClick();
    FreeAllPlaces();
    for (const Post& post : posts) Slide(post).SetSilently(0);
    ShowSoldiers();
}

void BattleDefenseMenu::AssignDefenders() {
    if (!std::exchange(Puntos.defchanged, false)) return;
    SoundFxs::MenuClick();
    for (const auto& unit : units) unit->AssignUnit();
    for (const Post& post : posts) Puntos.*post.percent = static_cast<int>(Slide(post).Value());
    ShowSoldiers();
    Alerts::ShowAlert(Lang.defendersassigned);
    SaveData::SaveArmy();
    SaveData::SavePVPData();  // the soldiers' posts
    Happened(Deed::DefendersAssigned);
}
