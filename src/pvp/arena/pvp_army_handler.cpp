#include "pvp/arena/pvp_army_handler.h"

#include "army/creature_card.h"
#include "garden/pets.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "pvp/arena/pvp_pooler.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/combatants/raid_creature.h"
#include "state/creatures.h"
#include "state/raid.h"
#include "state/shops.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/detour.h"
#include "units/walls.h"

static const Behaviour known("PVPArmyHandler", Behaviour::Adds<PVPArmyHandler>);

namespace {

/// Creatures can't stand in the soil or beyond the hedge. So this is the first place on the way from `wanted` to the
/// player's ant that the ant could walk to.
Vec2 FreePlace(Vec2 wanted) {
    constexpr float step = 1, shoulders = 1;  // map units
    const Object& ant = MovePlayerPVP::The()->owner;
    const Vec2 here = ant.Position();
    while (wanted != here && !Detour::Exists(here, wanted, ant.Get<Body>()->place)) {
        wanted = StepToward(wanted, here, step);
    }
    return BesideWalls(wanted, shoulders);
}

}  // namespace

// --- The bar ---

void PVPArmyHandler::Created() {
    Object& bar = owner.Need("armybar");
    for (int i = 0; i < slots; ++i) {
        units[i] = bar.Need("slots/unit" + std::to_string(i));
        units[i]->Need<Button>("creature").pressed = [this, i] { PressingButton(i); };
    }
    plantbt = bar.Need<Button>("plantbt");
    plantbt->pressed = [this] { PressPlant(); };
    deployallbt = bar.Need<Button>("deployallbt");
    deployallbt->pressed = [this] { DeployAll(); };
    plantp = Stage::FindAlsoInactive("plantp");
    if (!plantp) Stage::Missing("\"plantp\"");
}

void PVPArmyHandler::Started() {
    PopulateBar();
    if (MovePlayerPVP* ant = MovePlayerPVP::The()) Pets::ShowFollower(ant->owner);
}

void PVPArmyHandler::Frame() {
    if (initialized || !RaidArena::Begun()) return;
    initialized = true;
    PopulateBar();
}

void PVPArmyHandler::PopulateBar() {
    plantbt->pressable = Puntos.shops.hspplv > 0;
    const auto& army = Puntos.creatures.creatures;
    deployallbt->pressable = !army.empty();
    for (size_t i = 0; i < std::min(army.size(), units.size()); ++i) {
        ShowCreature(units[i]->Need("creature"), *army[i]);
        units[i]->SetActive(true);
    }
}

// --- What is chosen ---

/// While anything is selected, the next tap on the ground deploys it instead of steering the ant.
void PVPArmyHandler::Select(int what) {
    selected = what;
    MovePlayerPVP* ant = MovePlayerPVP::The();
    if (!ant) return;
    ant->deploymode = what != nothing;
    ant->movemode = !ant->deploymode;
}

void PVPArmyHandler::UnselectAll() const {
    for (const auto& unit : units) unit->Need("creature/chosen").SetActive(false);
}

void PVPArmyHandler::PressingButton(int slot) {
    UnselectAll();
    Select(slot == selected ? nothing : slot);
    if (selected == slot) units[slot]->Need("creature/chosen").SetActive(true);
}

void PVPArmyHandler::SelectPlant(bool chosen) {
    plantselected = chosen;
    plantbt->owner.Need("chosen").SetActive(chosen);
}

void PVPArmyHandler::PressPlant() {
    UnselectAll();
    SelectPlant(!plantselected);
    Select(plantselected ? plant : nothing);
}

void PVPArmyHandler::PlayerDieDeselectPlant() {
    if (plantselected) PressPlant();
}

// --- Into the field ---

void PVPArmyHandler::Deployed(Vec2 place) {
    const int chosen = std::exchange(selected, nothing);
    if (chosen == plant) return PlacePlant(place);
    if (chosen == nothing || !units[chosen]->Active()) return;
    DefInsect creature = *Puntos.creatures.creatures[chosen];
    creature.pos = RaidCreature::WithPlayer;  // at home it may have a post
    if (RaidCreature* unit = PVPPooler::Creature(creature, Side::Ours)) {
        unit->owner.SetPosition(FreePlace(place));
        unit->owner.SetActive(true);
    }
    units[chosen]->SetActive(false);
    CheckDeployed();
}

/// It withers by itself.
void PVPArmyHandler::PlacePlant(Vec2 place) {
    plantbt->pressable = false;
    SelectPlant(false);
    plantp->SetPosition(place);
    plantp->SetActive(true);
}

void PVPArmyHandler::DeployAll() {
    const MovePlayerPVP* ant = MovePlayerPVP::The();
    if (!ant || ant->Dead()) return;
    for (int i = 0; i < slots; ++i) {
        if (!units[i]->Active()) continue;
        selected = i;
        Deployed(ant->owner.Position());
    }
    Select(nothing);
    SelectPlant(false);
    deployallbt->owner.SetActive(false);
}

void PVPArmyHandler::CheckDeployed() const {
    if (std::ranges::none_of(units, [](const auto& unit) { return unit->Active(); })) deployallbt->pressable = false;
}

// --- Bonuses of creatures ---

float PVPArmyHandler::GetSpeed(float base) {
    const float speed = WithFlowers(base, FlowerBonus::ArmySpeed);
    return speed + speed * Percent(PetLevelWith(PetStat::ArmySpeed));
}

const Upgrades* PVPArmyHandler::GetCr(int species) { return Puntos.creatures.GetCr(species); }

const Upgrades* PVPArmyHandler::GetEneCr(int species) {
    const auto levels = std::ranges::find(Puntos.raid.enemymejoras, species, [](const auto& each) { return each->cr; });
    return levels == Puntos.raid.enemymejoras.end() ? nullptr : levels->get();
}
