#include "pvp/combatants/raid_posts.h"

#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/combatants/raid_creature.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/landmarks.h"

// --- Beside the player's ant ---

void BesidePlayer::Step(Body& body) {
    constexpr float nearest = 5, farthest = 7, follows = 9, slowOnes = 8;
    const MovePlayerPVP* player = MovePlayerPVP::The();
    if (!player) return body.Walk(false);
    if (unit.GoesThrough()) return Resume();
    const Vec2 ant = player->owner.Position();
    const float apart = Distance(body.owner.Position(), ant);
    if (way == Standing && apart > leash) way = Choosing;
    if (way == Standing) {
        constexpr float hovers = 7.5f;  // seconds, of a dragonfly
        stood += Clock::Frame();
        if (stood < hovers || !unit.Hovers()) return;
        way = Choosing;
    }
    if (way == Choosing) {
        offset = Choose(body, ant) - ant;
        target = ant + offset;
        body.Walk(true);
        way = Walking;
    }
    if (apart > follows) target = ant + offset;
    if (!body.StepTo(target)) return;
    body.Walk(false);
    way = Standing;
    stood = 0;
    leash = unit.GuardsRight() ? Random::Between(slowOnes, follows) : Random::Between(nearest, farthest);
}

/// Others of its family want room, too.
Vec2 BesidePlayer::Choose(const Body& body, Vec2 ant) const {
    const bool inNest = body.place == Place::RedNest;
    const float reach = inNest ? 1.5f : 4, room = 2, aside = inNest ? 1 : 3;
    const float side = unit.GuardsRight() ? 1 : -1;
    const Vec2 place = ant + Vec2{side * Random::Between(reach / 3, reach), Random::Between(-reach, reach)};
    const Fighter* self = body.owner.Get<Fighter>();
    const bool taken = std::ranges::any_of(Fighter::All(), [&](const Fighter* other) {
        return other != self && other->Whose() == self->Whose() && other->What().species && !other->dead &&
               other->What().species->family == self->What().species->family &&
               Distance(other->owner.Position(), place) < room;
    });
    return taken ? Random::Around(place, {aside, aside}) : place;
}

// --- In the nest ---

void KeepsPost::Step(Body& body) {
    const Creature& creature = *body.owner.Get<Creature>();
    if (rest > 0) {
        rest -= Clock::Frame();
        return;
    }
    if (!walking) {
        Choose(body.owner.Position());
        walking = true;
        body.Walk(true);
    }
    if (!body.StepTo(target, unit.status == RaidCreature::InNest ? 0.5f : 1)) return;
    walking = false;
    if (unit.status != RaidCreature::InNest) {
        rest = Random::Between(creature.OwnHabits().pause, creature.OwnHabits().longestPause);
        if (rest > 0) body.Walk(false);
        return;
    }
    goingup = !goingup;
    body.speed = unit.OwnSpeed() * Random::Between(0.5f, 1);
}

void KeepsPost::Choose(Vec2 here) {
    constexpr float wide = 7, close = 2;
    if (unit.status != RaidCreature::Outside) {
        const char* marker = unit.status == RaidCreature::AtQueen ? "bluequeenpos"
                             : goingup                            ? "anthilltop"
                                                                  : "anthillbot";
        target = Random::Around(Landmark(marker), {close, close});
        return;
    }
    if (!home) home = here;
    const Fighter* hurt = RaidArena::ToHeal(here);
    target = hurt ? Random::Around(hurt->owner.Position(), {close, close}) : Random::Around(*home, {wide, wide});
}
