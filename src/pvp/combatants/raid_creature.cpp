/*
 * Fits the common creature to a raid, for both sides. `Dress` turns stars, skin and lab levels
 * into a `Strength` and picks a station: the player's creatures stay beside the ant, while
 * defenders keep a post or roam. After that, `Frame` keeps flight, speed and posture in line with
 * where the creature is. If the ant is on the other side of the nest's door, the player's
 * creatures count as summoned, break off their hunt and go through; `Door` is the one test for
 * that.
 */
#include "pvp/combatants/raid_creature.h"

#include <cmath>

#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/image.h"
#include "pvp/arena/pvp_army_handler.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/combatants/raid_posts.h"
#include "state/creatures.h"
#include "state/raid.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/health_bar.h"

static const Behaviour known("RaidCreature", Behaviour::Adds<RaidCreature>);

using State = Fighter::State;

namespace {

/// A blow, with its damage per star. Families that only bite have these defaults.
struct Bites {
    int damage = 5;
    float strikes = 1;  // seconds between two
    int swoops = 0;
};
Bites BitesOf(const Species& species) {
    // Fields left out keep their defaults: a crab deals 1 per star, once a second, and has no
    // swoop.
    if (species.family == Family::Crab) return {1};
    if (species.family == Family::Frog) return {2};
    if (species.family != Family::Dragonfly) return {};
    return species.Base() ? Bites{3, 1.5f, 20} : Bites{6, 1.2f, 30};
}

void Improve(Strength& strength, const Upgrades& levels, const LabProfile& lab) {
    const auto raised = [](float value, float percent) { return value + value * percent / 100; };
    const auto shortened = [](float& seconds, float percent) { seconds *= 1 - percent / 100; };
    const auto more = lab.bonushp[levels.lvhp] * static_cast<float>(strength.hitpoints) / 100;
    // A bonus of 20 percent on 50 hit points adds 10. The product is rounded to a whole number
    // before it is added.
    strength.hitpoints += static_cast<int>(std::nearbyint(more));
    strength.speed = raised(strength.speed, lab.bonusspeed[levels.lvspeed]);
    strength.speedwalk = raised(strength.speedwalk, lab.bonusspeed[levels.lvspeed]);
    shortened(strength.strikes, lab.bonusatkr[levels.lvatksp]);
    // Staring and resting use another table than the strikes above, though the same lab level
    // picks the entry.
    shortened(strength.stares, lab.bonusatksp[levels.lvatksp]);
    shortened(strength.rests, lab.bonusatksp[levels.lvatksp]);
}

}  // namespace

Strength RaidCreature::StrengthOf(const Species& species, Side side, const DefInsect& creature) {
    const bool base = species.Base(), golden = base && creature.skin > 0;
    // `row` picks the entry in the species' tables, `edge` multiplies the damage. A golden base
    // creature with 2 stars has 3 for both. One of another species with 2 stars has row 2 but edge
    // 3, golden or not.
    const int row = creature.stars + golden, edge = creature.stars + (golden || !base);
    const Bites blow = BitesOf(species);
    const bool heals = species.family == Family::Butterfly;
    // A plain base dragonfly with 2 stars bites for 3 * 2 = 6 and swoops for 20 * 2 = 40. A
    // species without walking speeds of its own walks as fast as it flies.
    Strength strength{.hitpoints = species.hp[row],
                      .speed = species.speed[row],
                      .speedwalk = species.speedwalk.Empty() ? species.speed[row] : species.speedwalk[row],
                      .stares = species.waitatktime[row],
                      .rests = heals ? species.healtime[row] : species.backnormaltime[row],
                      .damage = blow.damage * edge,
                      .heals = 2 * creature.stars,
                      .strikes = blow.strikes,
                      .swoops = blow.swoops * edge,
                      .regains = creature.stars};
    const bool ours = side == Side::Ours;
    const Upgrades* levels = ours ? PVPArmyHandler::GetCr(species.id) : PVPArmyHandler::GetEneCr(species.id);
    if (levels) Improve(strength, *levels, *species.lab);
    // Must follow `Improve`, so that a rest shortened in the lab shortens this too: a rest of 2
    // seconds gives 18.
    strength.cools = strength.rests * 9;
    if (creature.stars > 2) strength.sprays = 2;
    strength.reach = static_cast<float>(5 + creature.stars + creature.skin);
    // Set after `Improve`, so lab levels don't shorten it.
    if (species.family == Family::RhinoBeetle) strength.stares = 1;  // until it strikes back
    if (ours) {
        strength.speed = PVPArmyHandler::GetSpeed(strength.speed);
        strength.speedwalk = PVPArmyHandler::GetSpeed(strength.speedwalk);
    }
    return strength;
}

void RaidCreature::Dress(const Species& species, Side side, const DefInsect& unit) {
    stars = unit.stars;
    skin = unit.skin;
    ours = side == Side::Ours;
    status = ours ? WithPlayer : unit.pos;
    if (!ours && status == 0) status = Random::Whole(Outside, AtQueen + 1);  // its owner has chosen none
    guards = {};
    std::unique_ptr<Station> station;  // without one it roams where it was placed
    if (ours) station = std::make_unique<BesidePlayer>(*this);
    const bool tends = !ours && species.family == Family::Butterfly;
    // Defending butterflies get a post even outside; other defenders outside get none. The test
    // also runs for the player's creatures, so `WithPlayer` must not be greater than `Outside`, or
    // they would lose their place beside the ant.
    if (status > Outside || tends) station = std::make_unique<KeepsPost>(*this);
    owner.Get<Creature>()->Dress(species, Habits::InRaid(species, !ours), StrengthOf(species, side, unit), side,
                                 std::move(station));
    owner.SetLayer(ours ? "OurCreatures" : "Creatures");
    owner.Below<Sprite>()->SetSkin(skin > 0 ? LowerCase(species.tag) + "_gold" : "");
}

bool RaidCreature::GuardsRight() const { return creature->OwnSpecies().family == Family::RhinoBeetle; }

bool RaidCreature::Hovers() const {
    return creature->OwnSpecies().family == Family::Dragonfly && creature->fighter->How() == State::Flying;
}

float RaidCreature::OwnSpeed() const {
    const Strength& strength = creature->strength;
    // A summoned creature uses its walking speed even in the air.
    return creature->fighter->How() == State::Ground || creature->summoned ? strength.speedwalk : strength.speed;
}

void RaidCreature::Created() {
    creature = owner.Get<Creature>();
    body = owner.Get<Body>();
}

void RaidCreature::Enabled() {
    // The slant of an earlier use must not remain, since only crabs correct it in `Frame`.
    slant = 0;
    owner.Below<Sprite>()->owner.SetLocalTurn(0);
    TakeOffOrLand();
    creature->ShowHealth();
    ShowStrength();
}

void RaidCreature::ShowStrength() const {
    // Cut off just below 10/3 and 20/3, so that rounding can't cost a badge: levels that add up to
    // 10 have a mean of 3.333 and earn silver, 20 earn gold. A mean of 0 hides the badge.
    constexpr float silver = 3.33f, gold = 6.66f;  // mean levels of the lab
    Object& bar = owner.Need("HpCanvas");
    bar.Need<Image>("HPBar").Show(ours ? "ui/bar_fill" : "ui/bar_fill_red");
    bar.Get<HealthBar>()->ShowStars(stars);
    const int id = creature->OwnSpecies().id;
    const Upgrades* levels = ours ? PVPArmyHandler::GetCr(id) : PVPArmyHandler::GetEneCr(id);
    const float mean = levels ? static_cast<float>(levels->lvhp + levels->lvatksp + levels->lvspeed) / 3 : 0;
    auto& badge = bar.Need<Image>("labp");
    badge.owner.SetActive(mean > 0);
    badge.Show(mean >= gold ? "icon/labp3" : mean >= silver ? "icon/labp2" : "icon/labp1");
}

void RaidCreature::Frame() {
    // The check on the routine keeps a fallen creature from starting a new wait in each frame.
    if (creature->fighter->How() == State::Down && !leaving.Running()) leaving = Start(Leave());
    if (creature->fighter->dead) return;
    if (creature->OwnSpecies().family == Family::Crab) WalkSideways();
    // Only at its station, so that an attack isn't disturbed by a change between air and ground.
    if (creature->Doing() == Creature::AtItsStation && !creature->Paralysed()) TakeOffOrLand();
    if (ours) return FollowPlayer();
    // This goes one way: the guard stays with the queen even when the attack on her ends.
    if (status == InNest && Puntos.raid.pvpqueenunderattack) status = AtQueen;
}

const Portal* RaidCreature::Door() const {
    const RaidArena* arena = RaidArena::The();
    const bool inside = body->place == Place::RedNest;
    // With the ant in the nest and the creature outside, this is the way in; with both on the same
    // side, or without an arena, it is null.
    return arena && arena->insideredanthill != inside ? Portal::Of(inside ? "Outredanthill" : "INredanthill") : nullptr;
}

/// On its way to the door it hunts nobody.
void RaidCreature::FollowPlayer() {
    const Portal* door = Door();
    body->FadeAt(door);
    // Set anew in each frame, so it ends by itself once both are on the same side again.
    creature->summoned = door != nullptr;
    if (!door) return;
    creature->sight.Begin();
    const bool answers = creature->OwnHabits().touchy;  // a counter-attack goes on meanwhile
    if (creature->Doing() != Creature::AtItsStation && !answers) creature->Disengage();
}

bool RaidCreature::GoesThrough() {
    const Portal* door = Door();
    if (!door) return body->ComesOut();
    body->Walk(true);
    // Landing depends on the body's place, which the door changes, so it is checked after this
    // step: flyers go on foot in the nest.
    if (body->HeadFor(*door)) TakeOffOrLand();
    return true;
}

Routine RaidCreature::Leave() {
    constexpr double lies = 5;
    co_await Seconds(lies);
    owner.SetActive(false);
}

/// A crab walks sideways, and turns its claws forward only toward prey.
void RaidCreature::WalkSideways() {
    constexpr float aside = 90, quickly = 5;
    const bool walks = creature->Doing() == Creature::AtItsStation;
    // Eases toward the wanted angle: at 50 frames a second a tenth of the rest each time, from 0
    // to 9 and then 17.1 degrees. The limit of 1 prevents overshooting in frames longer than 0.2
    // seconds.
    slant += ((walks ? aside : 0) - slant) * std::min(quickly * Clock::Frame(), 1.0f);
    owner.Below<Sprite>()->owner.SetLocalTurn(slant);
}

void RaidCreature::TakeOffOrLand() {
    if (!creature->OwnSpecies().Traits().flies) return;
    // Defenders with a post in the nest or at the queen stay on the ground wherever they are; the
    // player's flyers take off whenever they are outside.
    const bool flies = body->place == Place::Outside && (ours || status == Outside);
    const State how = flies ? State::Flying : State::Ground;
    // The state is entered only on a change, because `Frame` comes here again and again.
    if (creature->fighter->How() != how) creature->fighter->Enter(how);
    // Has to follow the change of state, which `OwnSpeed` reads to choose between walking and
    // flying.
    body->speed = OwnSpeed();
}
