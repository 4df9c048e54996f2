/*
 * Runs a creature from its dressing to its fall. Dress gives it its tables, Enabled puts it at its
 * station, and from then on Frame asks its sight for prey and lets either the station or the fight
 * move it, depending on the phase. An engagement is one routine that stares and then attacks;
 * Disengage stops it and is the common way back to the station. Paralysis suspends all this until
 * Recover begins sight and fight anew.
 */
#include "units/creature.h"

#include "platform/physics/collider.h"
#include "platform/picture/animation.h"
#include "platform/picture/drawn.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "state/species.h"
#include "units/body.h"
#include "units/cooldown_bar.h"
#include "units/families.h"
#include "units/flutter.h"
#include "units/health_bar.h"
#include "units/long_body.h"

static const Behaviour known("Creature", Behaviour::Adds<Creature>);

namespace {
constexpr float calm = 4, nimble = 8;  // how quickly it turns: at its station, and in a charge
}

// --- Created and switched on ---

void Creature::Created() {
    body = owner.Get<Body>();
    fighter = owner.Get<Fighter>();
    alarm = owner.Child("chatbubble");
    held = owner.Child("paraicon");
    healthBar = owner.Below<HealthBar>();
    cooldown = owner.Below<CooldownBar>();
}

void Creature::Dress(const Species& species, const Habits& ways, const Strength& numbers, Side side,
                     std::unique_ptr<Station> post) {
    habits = &ways;
    strength = numbers;
    station = std::move(post);
    if (fight) fight->Stop();  // it may still run from an earlier life
    fight = ways.fight ? ways.fight(*this) : nullptr;
    sight = {};
    sight.every = ways.fight ? ways.every : 0;
    sight.takes = ways.takes;
    sight.sees = ways.sees;
    sight.drops = ways.drops;
    sight.flyers = ways.flyers;
    const std::string kind = LowerCase(species.tag);
    owner.Below<Animator>()->SetKind(kind);
    if (auto* pieces = owner.Get<LongBody>()) pieces->Wear(kind);
    // Taken from the object and not from `fighter`, so that this doesn't depend on Created having
    // set it.
    auto& self = *owner.Get<Fighter>();
    self.Become(Kind::Of(species), side);
    self.hitpoints = self.currenthitpoints = strength.hitpoints;
    self.tough = strength.tough;
}

void Creature::Enabled() {
    if (OwnSpecies().Traits().flies) fighter->Enter(Fighter::State::Flying);
    body->speed = strength.speed;
    // A station passed to Dress takes precedence. Otherwise it is made here, because AroundHome
    // needs the position at which the creature is switched on. Switched on again without a new
    // Dress, it keeps the old station and its centre.
    if (!station && habits->settled > 0) station = std::make_unique<Flutter>(*this, AroundHome());
    if (!station) station = std::make_unique<Roam>(AroundHome());
    sight.Begin();
    if (healthBar) healthBar->owner.SetActive(false);
    summoned = false;
    Hold(false);
    ShowCooldown(0);
    // Needs the station from above, which it resumes, and clears the phase that an earlier life
    // may have left.
    Disengage();
    if (fight) fight->Begin();
}

Wander Creature::AroundHome() const {
    Wander wander;
    wander.centre = owner.Position();
    wander.halfWidths = {habits->roams, habits->roams};
    wander.share = habits->pace;
    wander.pause = habits->pause;
    wander.longestPause = habits->longestPause;
    wander.winds = OwnSpecies().creeps;
    wander.indoors = body->place == Place::Dungeon;
    wander.shoulders = 1.2f;
    return wander;
}

// --- Each frame ---

void Creature::Frame() {
    if (fighter->How() >= Fighter::State::Down) return;
    if (fighter->dead) return body->KeepStep(0);  // it stands still until the arena has decided whether it falls
    if (paralysed) return;
    // While absorbed it doesn't even look, so no new prey can end a rest early.
    if (phase != Absorbed && sight.Look(*fighter)) {
        if (sight.Prey()) {
            Engage();
        } else {
            habits->sulks ? Rest() : Disengage();
        }
    }
    const bool hunts = phase != AtItsStation && phase != Absorbed;
    if (hunts && habits->alert && !sight.Reaches(*fighter)) Disengage();
    // `strolls` and `summoned` hand the step to the station in whatever phase it is, and the
    // fight's Frame is then skipped.
    phase == AtItsStation || strolls || summoned ? station->Step(*body) : fight->Frame();
}

void Creature::Engage(float stares) {
    // The old routine ends first, so that two engagements never steer it at once.
    engagement.Stop();
    if (fight) engagement = Start(Engagement(stares));
}

Routine Creature::Engagement(float stares) {
    phase = Staring;
    Drawn::Expect(owner);  // the pictures of its weapons
    body->Walk(false);
    ShowAlarm(true);
    co_await Seconds(stares);
    co_await fight->Attack();
    // Reached when the attack has run to its end; whoever breaks it off earlier has to call
    // Disengage or start something else.
    Disengage();
}

void Creature::Rest() {
    // Has to come before the start: afterwards, it would stop the rest that has just begun.
    Disengage();
    engagement = Start(Resting());
}

Routine Creature::Resting() {
    Absorb();
    co_await Seconds(strength.rests);
    Disengage();
}

// Undoes whatever an engagement may have switched on: alarm, jaws, legs, quick turning, strolling.
// Anything new that a phase turns on has to be turned off here too.
void Creature::Disengage() {
    engagement.Stop();
    if (fight) fight->Stop();
    sight.LetGo();
    ShowAlarm(false);
    phase = AtItsStation;
    strolls = false;
    body->agility = calm;
    body->Bite(false);
    body->Walk(false);
    if (station) station->Resume();
}

void Creature::Charge() {
    phase = Charging;
    if (habits->chases) sight.Chase();
    ShowAlarm(false);
    body->agility = nimble;
    body->Walk(true);
}

void Creature::Work() {
    phase = AtWork;
    body->Walk(false);
}

void Creature::Absorb() {
    Work();
    // Set after Work, which would overwrite it with AtWork.
    phase = Absorbed;
}

void Creature::Stroll(bool on) {
    // Only a change has an effect, so a fight may call this each frame without restarting the
    // station's walk.
    if (std::exchange(strolls, on) == on) return;
    body->Walk(false);
    station->Resume();
}

void Creature::ShowAlarm(bool shown) {
    if (alarm) alarm->SetActive(shown);
}

void Creature::ShowHealth() {
    if (healthBar) healthBar->Show(*fighter);
}

void Creature::ShowCooldown(float seconds) {
    if (cooldown) cooldown->Fill(seconds);
}

void Creature::ShowBlow() {
    const bool stings = OwnSpecies().family == Family::Scorpion && Random::Chance(0.5f);
    const bool landed = OwnSpecies().Traits().flies && fighter->How() == Fighter::State::Ground;
    owner.Below<Animator>()->Trigger(stings ? "sting" : landed ? "landed_attack" : "attack");
}

void Creature::Pose(std::string_view clip, bool on) { owner.Below<Animator>()->SetFlag(clip, on); }

// --- Touched, struck, dead ---

void Creature::OverlapStay(const Touch& touch) {
    // A touch at the station starts nothing; in the other phases, resting included, the fight
    // decides what it means.
    if (phase == AtItsStation || fighter->dead) return;
    if (Fighter* other = Fighter::Of(touch.otherCollider)) fight->Touched(*other);
}

void Creature::Struck(Fighter* by) {
    ShowHealth();
    if (fight && !paralysed) fight->WasHit(by);
}

void Creature::Regen() {
    // Stays between 1 and the full number: 95 of 100 with 10 regained ends at 100.
    fighter->currenthitpoints = std::clamp(fighter->currenthitpoints + strength.regains, 1, fighter->hitpoints);
    ShowHealth();
}

/// It dies, however many hit points it has left.
void Creature::Eaten(Object& grip) {
    owner.SetPosition(grip.Position());
    // A hidden creature comes to the ground first, so that it doesn't die in the hidden state.
    if (fighter->How() == Fighter::State::Hidden) fighter->Enter(Fighter::State::Ground);
    fighter->Die();
}

void Creature::Paralyze(float seconds) {
    // A second paralysis during the first is ignored and doesn't prolong it.
    if (paralysed) return;
    Disengage();
    body->Walk(false);
    Hold(true);
    // Not kept in `engagement`, so a Disengage in the meantime doesn't stop the recovery.
    Start(Recover(seconds));
}

void Creature::Hold(bool still) {
    paralysed = still;
    if (held) held->SetActive(still);
}

Routine Creature::Recover(float seconds) {
    // Real seconds, unlike the waits for staring and resting.
    co_await RealSeconds(seconds);
    Hold(false);
    sight.Begin();
    Disengage();
    station->Recover();
    if (fight) fight->Begin();
}

void Creature::Fall(Text) {
    if (healthBar) healthBar->owner.SetActive(false);
    if (held) held->SetActive(false);
    // LieDown and not Die, so the body neither spins nor switches itself off after a while.
    body->LieDown();
}
