/*
 * Lets a creature wander around the spot where it was switched on, with strength and speed taken
 * from the species that its tag names.
 */
#include "creatures/wild_creature.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/puntos.h"
#include "state/species.h"
#include "units/body.h"

static const Behaviour known("WildCreature", Behaviour::Adds<WildCreature>);

void WildCreature::Created() { body = owner.Get<Body>(); }

const Species& WildCreature::Kind() const {
    const Species* species = FindSpecies(owner.Tag());
    // An unknown tag falls back to the first species, so callers always get a valid reference.
    return species ? *species : allSpecies.front();
}

void WildCreature::Restore() { hitpoints = currenthitpoints = Kind().wildhp[Puntos.queenchamberlv]; }

void WildCreature::Enabled() {
    dead = false;
    body->place = Place::Outside;
    body->speed = Kind().wildspeed;
    // Wounds survive being switched off and on.
    if (currenthitpoints <= 0) Restore();
    // Its home for as long as it lives; the saved map knows the place.
    wander.centre = Puntos.insectinmappos = owner.Position();
    wander.halfWidths = {8, 8};
}

void WildCreature::Frame() {
    if (!dead) wander.Step(*body);
}
