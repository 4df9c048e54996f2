/*
 * Runs a garden plant that shoots. `Initialize` works out its values from type, level and growth;
 * switching it on then starts a search that runs once a second until the plant dies. A find sets
 * `target` and starts the shooting loop, while `Frame` turns the flower toward that target. The
 * loop ends when the target can't be aimed at any more, and the search ends it when the target
 * leaves the range; both go through `CancelAllAttacks`, which clears target, alarm and animation
 * together.
 */
#include "pvp/combatants/pvp_cannon.h"

#include "platform/physics/collider.h"
#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/pool.h"
#include "platform/widgets/label.h"
#include "pvp/combatants/cannon_ball.h"
#include "pvp/combatants/plant_type.h"
#include "state/garden.h"
#include "state/raid.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "units/health_bar.h"

static const Behaviour known("PVPCannon", Behaviour::Adds<PVPCannon>);

namespace {

constexpr int unknownsHp = 10;
constexpr float holdsOn = 5;  // squared: how much farther it sees a target that it already has

/// Each point of growth raises a value by 1/140.
float Grown(int growth) { return static_cast<float>(growth) / 140 + 1; }

}  // namespace

// --- Its life ---

void PVPCannon::Initialize(const Defplant& plant) {
    type = PlantType::Of(plant.type);
    level = plant.level;
    auto& self = *owner.Get<Fighter>();
    self.hitpoints = self.currenthitpoints = unknownsHp;
    // A plant of an unknown type keeps the few hit points set above and no damage. The null `type`
    // also keeps `Enabled` from starting the search, which would read it.
    if (!type) return;
    const auto high = static_cast<float>(level), quick = static_cast<float>(plant.atkrate);
    // At level 4 with 70 points of growth, this is 1.5 * 4 = 6 times the type's hit points.
    self.hitpoints = self.currenthitpoints = Round(Grown(plant.hp) * type->hp * high);
    damage = Round(Grown(plant.dmg) * type->damage * high * 0.5f);
    // Each level takes a twentieth of a second off and each point of `atkrate` a hundredth, before
    // the type's factor: level 4 with 10 points saves 0.3 seconds, or 1.5 for a type with pace 5.
    const float pace = (RaidState::pvpcnormalatkrate - high / 20 - quick / 100) * type->pace;
    atkrate = static_cast<float>(Round(pace * 100)) / 100;
    // A squared length, like the type's range: each level adds 4 to the square, not to the length.
    rango = static_cast<float>(Round(Grown(plant.range) * (high * 4 + type->range)));
}

void PVPCannon::Created() {
    fighter = owner.Get<Fighter>();
    flower = owner.Need<Animator>("flower");
    alarm = owner.Need("chatbubble");
    healthBar = owner.Need<HealthBar>("HpCanvas");
}

void PVPCannon::Enabled() {
    healthBar->Show(*fighter);
    healthBar->owner.Need<Label>("hptext").SetText(Join({Lang::level, level}));
    alarm->SetActive(false);
    if (!type) return;
    const int number = type->Number();
    // The first type has no number in its picture's name: type 1 is "flower", type 3 is "flower3".
    const std::string kind = number > 1 ? "flower" + std::to_string(number) : "flower";
    flower->SetKind(kind);
    owner.Need<Sprite>("flower/grey").Show(kind + "/grey");
    Start(FindPrey());
}

void PVPCannon::Struck(Fighter*) { healthBar->Show(*fighter); }

void PVPCannon::Fall(Text) {
    healthBar->owner.SetActive(false);
    owner.Get<Collider>()->SetOn(false);
    flower->speed = 0;
    Start(Wither());
}

/// It withers, and then its place can be walked on.
Routine PVPCannon::Wither() {
    constexpr float withers = 1, lies = 3;
    for (const char* part : {"leaves/grey", "flower/grey"}) {
        Sprite& grey = owner.Need<Sprite>(part);
        // Starts unseen, so that the grey fades in over the coloured part instead of appearing at
        // once.
        grey.alpha = 0;
        grey.owner.SetActive(true);
        grey.Fade(1, withers);
    }
    co_await Seconds(withers + lies);
    // The grey pictures lie beneath these parts in the tree, so they vanish with them.
    for (const char* part : {"leaves", "flower"}) owner.Need(part).SetActive(false);
    owner.SetTag("TerrainToWalk");
}

// --- Whom it aims at ---

Routine PVPCannon::FindPrey() {
    while (!fighter->dead) {
        co_await Seconds(1);
        FindBlackAnts();
    }
}

float PVPCannon::SquaredWayTo(const Fighter& unit) const {
    return SquaredDistance(unit.owner.Position(), owner.Position());
}

void PVPCannon::FindBlackAnts() {
    if (fighter->dead) return;
    // While it shoots, it keeps its target even if another comes nearer; this only checks whether
    // the target has left the range.
    if (shoot.Running()) {
        // A lost target counts as distance 0. That stops a type with a blind zone here; for the
        // others the shooting loop notices it.
        const float far = target ? SquaredWayTo(*target) : 0;
        // The margin keeps a unit at the edge from starting and stopping the attack again and
        // again: with a `rango` of 30, it is seen up to 30 and dropped beyond 35.
        if (far > rango + holdsOn || far < type->blind) CancelAllAttacks();
        return;
    }
    auto seen = type->aims();
    std::erase_if(seen, [this](const Fighter* unit) {
        const float far = SquaredWayTo(*unit);
        return far > rango || far < type->blind;
    });
    if (seen.empty()) return;
    target = *std::ranges::min_element(seen, {}, [this](const Fighter* unit) { return SquaredWayTo(*unit); });
    alarm->SetActive(true);
    shoot = Start(ShootLoop());
}

bool PVPCannon::Aims() const {
    using State = Fighter::State;
    if (!target || !target->owner.InScene() || target->dead) return false;
    return target->How() == State::Ground || (target->How() == State::Flying && type->meets == PlantType::Flyers);
}

void PVPCannon::CancelAllAttacks() {
    shoot.Stop();
    target = nullptr;
    alarm->SetActive(false);
    flower->SetFlag("charge", false);
}

/// It turns to its target, and swells until the shot is due.
void PVPCannon::Frame() {
    if (!target || fighter->dead) return;
    constexpr float agility = 2;
    Object& head = flower->owner;
    const float wanted = TurnOf(target->owner.Position() - owner.Position());
    // Covers a share of the remaining angle: at 50 frames a second 2 * 0.02, or 4 percent, so the
    // turn slows down toward its end.
    head.SetTurn(LerpTurn(head.Turn(), wanted, agility * Clock::Frame()));
    // The swelling stretches with the wait: an `atkrate` of 2 gives half speed. The shot itself
    // plays at normal speed.
    flower->speed = flower->Triggered("shot") ? 1 : 1 / atkrate;
}

// --- Shots ---

Routine PVPCannon::ShootLoop() {
    while (Aims()) {
        flower->SetFlag("charge", true);
        co_await Seconds(atkrate);
        // The target may have died or left during the wait, and `Fire` reads its position.
        if (!Aims()) break;
        flower->Trigger("shot");
        Fire();
    }
    CancelAllAttacks();
}

void PVPCannon::Fire() const {
    Sound::From(owner.Position(), "shot");
    Object* ball = Pool::Take("CannonBall");
    ball->SetPosition(flower->owner.Need("muzzle").Position());
    // The ball is given the target's present place, not the target, so a unit that moves on can
    // escape it.
    ball->Get<CannonBall>()->Aim(*type, damage, *fighter, target->owner.Position());
    ball->SetActive(true);
}
