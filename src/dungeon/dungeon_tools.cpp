#include "dungeon/dungeon_tools.h"

#include "dungeon/dung_move_player.h"
#include "dungeon/dungeon_generator.h"
#include "economy/skin_manager.h"
#include "platform/input/touch.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/shops.h"
#include "units/fighter.h"
#include "units/rebirth.h"
#include "units/shine.h"
#include "units/steering.h"

static const Behaviour known("DungeonTools", Behaviour::Adds<DungeonTools>);

void DungeonTools::Created() {
    invbut = owner.Need<Button>("invbt");
    invbut->pressed = [this] { PressInvinc(); };
    parabut = owner.Need<Button>("parabt");
    parabut->pressed = [this] { PressPlant(); };
    plantp = Stage::FindAlsoInactive("plantp");
    if (!plantp) Stage::Missing("\"plantp\"");
}

void DungeonTools::Renew() {
    invbut->pressable = Puntos.shops.hsiplv > 0;
    parabut->pressable = Puntos.shops.hspplv > 0;
    SelectPlant(false);
}

void DungeonTools::End() {
    if (shield.Running()) Shield(false);
    shield.Stop();
    Steering::The()->owner.Get<Shine>()->HideWreath();
    plantp->SetActive(false);
    SelectPlant(false);
}

// --- Lavender ---

void DungeonTools::PressInvinc() {
    const Object& ant = Steering::The()->owner;
    if (ant.Get<Fighter>()->dead || DungeonGenerator::The()->Now() == DungeonGenerator::Run::Changing) return;
    ant.Get<Rebirth>()->LeaveFight();
    DungMovePlayer::The()->RecomputeSpeed();
    invbut->pressable = false;
    shield = Start(StayInvincible(ShopState::hsipbonus[Puntos.shops.hsiplv]));
}

/// On the real clock. The wreath stays until the ant takes a gate.
Routine DungeonTools::StayInvincible(int seconds) {
    auto& left = invbut->owner.Need<Label>("seconds");
    Shield(true);
    for (; seconds > 0; --seconds) {
        left.SetText(std::to_string(seconds));
        co_await RealSeconds(1);
    }
    Shield(false);
}

void DungeonTools::Shield(bool on) {
    const Object& ant = Steering::The()->owner;
    ant.Get<Fighter>()->Enter(on ? Fighter::State::Invincible : Fighter::State::Ground);
    ant.Get<Shine>()->Show(on);
    if (on) return;
    SkinManager::Dress(ant);
    invbut->owner.Need<Label>("seconds").SetText("");
}

// --- Chrysanthemum ---

void DungeonTools::PressPlant() {
    if (DungeonGenerator::The()->Now() != DungeonGenerator::Run::Changing) SelectPlant(!plantselected);
}

void DungeonTools::SelectPlant(bool chosen) {
    plantselected = chosen;
    parabut->owner.Need("chosen").SetActive(chosen);
}

bool DungeonTools::TakesTap(const Object& under, Vec2 place) {
    if (!plantselected) return false;
    if (Touches::Pressed() && under.Tag() != "ChamberWall") Deployed(place);
    return true;
}

/// It withers by itself.
void DungeonTools::Deployed(Vec2 place) {
    if (DungeonGenerator::The()->Now() == DungeonGenerator::Run::Changing) return;
    SelectPlant(false);
    parabut->pressable = false;
    plantp->SetPosition(place);
    plantp->SetActive(true);
}
