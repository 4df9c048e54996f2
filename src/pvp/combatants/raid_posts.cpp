#include "pvp/combatants/raid_posts.h"

#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/combatants/raid_creature.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/landmarks.h"
#include "units/walls.h"

// --- Beside the player's ant ---

void BesidePlayer::Step(Body& body) {
    constexpr float covers = 1.5f, nearest = 5, farthest = 7, follows = 9, slowOnes = 8;
    const MovePlayerPVP* player = MovePlayerPVP::The();
    if (!player) return body.Walk(false);
    if (unit.GoesThrough()) return Resume();
    const Vec2 ant = player->owner.Position();
    const float apart = Distance(body.owner.Position(), ant);
    if (way == Standing && (apart > leash || apart < covers)) way = Choosing;
    if (way == Standing) {
        constexpr float hovers = 7.5f;              // seconds, of a dragonfly
        unit.guards = body.owner.Position() - ant;  // the ant may have walked on
        stood += Clock::Frame();
        if (stood < hovers || !unit.Hovers()) return;
        way = Choosing;
    }
    if (way == Choosing) {
        unit.guards = Choose(ant, body.place == Place::RedNest);
        target = ant + unit.guards;
        body.Walk(true);
        way = Walking;
    }
    if (apart > follows) {
        if (WallBetween(ant, ant + unit.guards)) unit.guards = Choose(ant, body.place == Place::RedNest);
        target = ant + unit.guards;
    }
    if (!body.StepTo(target)) return;
    body.Walk(false);
    way = Standing;
    stood = 0;
    const float drawn = unit.GuardsRight() ? Random::Between(slowOnes, follows) : Random::Between(nearest, farthest);
    leash = std::max(drawn, apart + 1);  // in a crowd it may stand far out, and stays there
}

/// Tries a few random places and takes the one with the most room, since a whole army may be called at once.
Vec2 BesidePlayer::Choose(Vec2 ant, bool inNest) const {
    constexpr int attempts = 24;
    constexpr float enough = 3.5f, aside = 3, shoulders = 1;  // map units
    constexpr float innermost = 1.5f, outermost = 6.5f;       // any closer, and it would cover the ant
    const float reach = inNest ? 1.5f : 4, ownSide = unit.GuardsRight() ? 1 : -1;
    const std::vector<Vec2> taken = Taken(ant);
    Vec2 best;
    float most = -1;
    for (int attempt = 0; attempt < attempts && most < enough; ++attempt) {
        const bool walled = most < 0 && attempt >= attempts / 2;  // the ant stands beside a hedge
        const float side = walled ? -ownSide : ownSide;
        Vec2 place{side * Random::Between(reach / 3, reach), Random::Between(-reach, reach)};
        if (attempt > 0) place = Random::Around(place, {aside, aside});
        if (inNest) place = BesideWalls(ant + place, shoulders) - ant;
        const float apart = place.Length();
        float room = apart + 1;  // the ant itself needs less
        for (const Vec2 other : taken) room = std::min(room, Distance(place, other));
        if (room <= most || apart < innermost || apart > outermost || WallBetween(ant, ant + place)) continue;
        best = place;
        most = room;
    }
    return best;
}

/// Flyers count, too, since a unit below one can't be seen.
std::vector<Vec2> BesidePlayer::Taken(Vec2 ant) const {
    std::vector<Vec2> places;
    for (const Fighter* other : Fighter::All()) {
        if (other->dead) continue;
        if (&other->What() == &Kind::Venus) places.push_back(other->owner.Position() - ant);
        const auto* guard = other->Whose() == Side::Ours ? other->owner.Get<RaidCreature>() : nullptr;
        if (guard && guard != &unit) places.push_back(guard->guards);
    }
    return places;
}

// --- In the nest ---

void KeepsPost::Step(Body& body) {
    const Creature& creature = *body.owner.Get<Creature>();
    if (rest > 0) {
        rest -= Clock::Frame();
        return;
    }
    if (!walking || post != unit.status) {  // the queen may call it at any time
        Choose(body.owner.Position());
        post = unit.status;
        walking = true;
        body.Walk(true);
    }
    const Habits& habits = creature.OwnHabits();
    if (!body.StepTo(target, post == RaidCreature::InNest ? habits.patrols * haste : 1)) return;
    walking = false;
    if (post != RaidCreature::InNest) {
        rest = Random::Between(habits.pause, habits.longestPause);
        if (rest > 0) body.Walk(false);
        return;
    }
    goingup = !goingup;
    // Flyers have to walk in the nest, but they patrol at the pace of their flying speed.
    haste = Random::Between(0.5f, 1) * creature.strength.speed / unit.OwnSpeed();
}

void KeepsPost::Resume() {
    walking = false;
    rest = 0;
    haste = 1;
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
