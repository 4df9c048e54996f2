/*
 * Reach hits a fighter only if it isn't in `reached` yet, and PhysicsStep empties that list once
 * in `every` steps.
 */
#include "units/hazard.h"

#include "units/fighter.h"

void Hazard::PhysicsStep() {
    if (++steps % every == 0) reached.clear();
}

void Hazard::Reach(const Collider& met) {
    Fighter* victim = Fighter::Of(met);
    if (!victim || std::ranges::find(reached, victim) != reached.end()) return;
    reached.push_back(victim);
    victim->HitBy({way, motive, damage, Fighter::Of(owner)});
}
