#include "colony/bee.h"

#include "colony/black_soldier.h"
#include "homemap/move_player.h"
#include "homemap/player_disguise.h"
#include "interface/sound_fxs.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "state/home_map.h"
#include "units/body.h"
#include "units/caste.h"
#include "units/landmarks.h"

static const Behaviour known("Bee", Behaviour::Adds<Bee>);

namespace {

constexpr float aboutHive = 8, farthestFromHive = 1000;  // half-width; squared distance
constexpr float hurry = 1.2f;                            // factor for its speed while it hunts
constexpr double rest = 0.5;                             // seconds after a sting

Vec2 Hive() { return Landmark("beehiveentrance"); }

/// Creates the bees that fly around its object.
class Swarm : public Component {
public:
    void Started() override {
        constexpr int bees = 6;
        for (int i = 0; i < bees; ++i) {
            Object* bee = Pool::TakeByTag("Bee");
            if (!bee) return;
            bee->SetPosition(Random::Around(owner.Position(), {aboutHive, aboutHive}));
            bee->SetActive(true);
        }
    }
};
const Behaviour swarm("Swarm", Behaviour::Adds<Swarm>);

}  // namespace

void Bee::Created() {
    body = owner.Get<Body>();
    fighter = owner.Get<Fighter>();
}

void Bee::Enabled() {
    const Caste& caste = Caste::Of(Kind::Bee);
    caste.Raise(*fighter, *body, sight);
    body->agility = caste.speed;
    body->Walk(true);
    owner.Below<Sprite>()->SetSkin("");
    wander.centre = Hive();
    wander.halfWidths = {aboutHive, aboutHive};
    wander.share = 1;
    wander.Restart();
    origpos = owner.Position();
    rusher = false;
    called = touched = nullptr;
}

void Bee::Frame() {
    if (sting.Running()) return;
    if (!rusher) sight.Look(*fighter);
    const Fighter* prey = Prey();
    if (!prey) return Roam();
    if (touched == prey) return body->Face(prey->owner.Position());
    body->StepTo(prey->owner.Position(), hurry);
}

Fighter* Bee::Prey() const {
    Fighter* prey = rusher ? called.Get() : sight.Prey();
    return prey && Chases(*prey) ? prey : nullptr;
}

bool Bee::Chases(const Fighter& other) const {
    if (other.dead || rusher) return !other.dead;
    const bool disguised = &other.What() == &Kind::Player && PlayerDisguise::On();
    return !disguised && SquaredDistance(owner.Position(), Hive()) <= farthestFromHive;
}

void Bee::GiveUp() {
    sight.LetGo();
    called = touched = nullptr;
}

/// Flies around the hive. A guard flies back to where it came from, and vanishes.
void Bee::Roam() {
    if (sight.Prey() || called) GiveUp();
    if (!rusher) return wander.Step(*body);
    if (body->StepTo(post)) owner.SetActive(false);
}

void Bee::RushPlayer() {
    MovePlayer* player = MovePlayer::The();
    if (!player) return;
    rusher = true;
    called = Fighter::Of(player->owner);
    post = Random::Around(origpos, {aboutHive, aboutHive});
    owner.Below<Sprite>()->SetSkin("bee_guard");
}

// --- Its sting ---

void Bee::OverlapStay(const Touch& touch) {
    Fighter* other = Fighter::Of(touch.otherCollider);
    if (!other || other != Prey() || sting.Running()) return;
    touched = other;
    // Workers are only frightened.
    if (&other->What() != &Kind::BlackWorker) sting = Start(Sting(other));
}

void Bee::OverlapEnd(const Touch& touch) {
    if (touched && touched == Fighter::Of(touch.other)) touched = nullptr;
}

Routine Bee::Sting(Ref<Fighter> victim) {
    body->Face(victim->owner.Position());
    body->Bite(true);
    SoundFxs::From(owner.Position(), "hit");
    if (BlackSoldier* soldier = victim->owner.Get<BlackSoldier>()) {
        soldier->DeadByFall();
    } else if (&victim->What() != &Kind::Player || !PlayerDisguise::On() || Puntos.map.beemode) {
        // Outside the hive, the disguise protects even from a guard's sting.
        victim->Die(Caste::MotiveOf(*fighter));
    }
    co_await Seconds(rest);
    body->Bite(false);
    GiveUp();
}
