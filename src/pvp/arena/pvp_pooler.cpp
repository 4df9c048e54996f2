/*
 * Takes units from the pool by tag; creatures share one template and get species, side and values
 * afterwards, so an unknown species is turned down before any copy is taken.
 */
#include "pvp/arena/pvp_pooler.h"

#include "platform/stage/pool.h"
#include "pvp/combatants/raid_creature.h"
#include "state/creatures.h"
#include "state/species.h"

Object& PVPPooler::GetPooledObject(std::string_view tag) {
    Object* object = Pool::TakeByTag(tag);
    if (!object) throw std::runtime_error("the scene has no template for \"" + std::string(tag) + "\"");
    return *object;
}

RaidCreature* PVPPooler::Creature(const DefInsect& creature, Side side) {
    const Species* species = FindSpecies(creature.type);
    if (!species) return nullptr;
    auto* unit = GetPooledObject("Creature").Get<RaidCreature>();
    unit->Dress(*species, side, creature);
    return unit;
}
