/*
 * Each frame sends a living soldier either after its boss or back into formation around its ant.
 * Obey only sets the target; the overlap callbacks then turn contact into fighting, through Blows
 * if the soldier has them and the boss has a Fighter, or else into biting, which `there` records.
 * Both ways of dying meet in LieDown, and Revive undoes it. Init comes first, as it gives the
 * formation its leader.
 */
#include "coop/fighters/coop_soldier.h"

#include "coop/framework/room_link.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "units/blows.h"
#include "units/body.h"

static const Behaviour known("CoopSoldier", Behaviour::Adds<CoopSoldier>);

namespace {

constexpr float ownSpeed = 3.5f;
constexpr float doorway = 14;            // farther behind than this, its ant has gone through a door
constexpr float rim = 1.8f, apart = 27;  // around a boss's middle: map units, and degrees from one to the next
constexpr float graveAbove = 0.6f;

bool Alive(const Object& boss) {
    const Fighter* fighter = boss.Get<Fighter>();
    return boss.InScene() && !(fighter && fighter->dead);
}

}  // namespace

void CoopSoldier::Created() {
    body = owner.Need<Body>("");
    body->death = {.spins = 1, .turns = 40, .lies = 1};
    blows = owner.Get<Blows>();
    fighter = owner.Get<Fighter>();
}

void CoopSoldier::Init(Object& ant, int number, const Outfit& outfit, float pace, Colour colour) {
    index = number;
    owner.SetActive(true);
    SkinManager::Dress(owner, "soldier", outfit);
    owner.Need<Sprite>("print").tint = colour;
    body->speed = ownSpeed * pace;
    formation.Join(ant, number);
    Revive();
    // Revive has just set this, but the first life is not a bought one.
    revived = false;
}

void CoopSoldier::Obey(Object* at) {
    // Repeating the current order changes nothing, so blows already under way go on.
    if (dead || boss == at) return;
    if (blows) blows->Stop();
    if (there) Leave();
    boss = at;
    formation.Resume();
}

void CoopSoldier::Frame() {
    if (dead || (fighter && fighter->dead)) return;
    // The boss is tested anew each frame, so once it dies or leaves the scene the soldier returns
    // to its ant without another order.
    boss&& Alive(*boss) ? GoFor(*boss) : Follow();
}

// --- At its ant ---

void CoopSoldier::Follow() {
    if (there) Leave();
    if (!formation.leader) return;
    const Vec2 ant = formation.leader->Position();
    if (Distance(owner.Position(), ant) > doorway) {
        owner.SetPosition(ant);
        formation.Resume();
    }
    formation.Step(*body);
}

// --- At a boss ---

/// The squad stands side by side around the boss, on the side where its ant is.
void CoopSoldier::GoFor(const Object& at) {
    if (blows && blows->Fighting()) return blows->StayClose();
    const Vec2 middle = at.Position();
    if (there) return body->Face(middle);
    // Places alternate outwards from the ant's direction: index 0 adds 0 degrees, 1 adds 27, 2
    // subtracts 27, 3 adds 54.
    const float turn = TurnOf(formation.leader->Position() - middle) +
                       apart * static_cast<float>((index + 1) / 2 * (index % 2 ? 1 : -1));
    body->Walk(!body->StepTo(middle + Turned({rim, 0}, turn)));
}

void CoopSoldier::OverlapStay(const Touch& touch) {
    if (there || dead || &touch.other != boss.Get() || !Alive(touch.other)) return;
    if (Fighter* enemy = touch.other.Get<Fighter>(); enemy && blows) return void(blows->Begin(*enemy));
    // From here on GoFor only turns it towards the boss's middle, until the overlap ends or Leave
    // is called for another reason.
    there = true;
    body->Walk(false);
    body->Bite(true);
}

void CoopSoldier::OverlapEnd(const Touch& touch) {
    if (there && &touch.other == boss.Get()) Leave();
}

void CoopSoldier::Leave() {
    there = false;
    body->Bite(false);
}

// --- Death and revival ---

void CoopSoldier::Stop() {
    blows->Stop();
    body->Walk(false);
}

void CoopSoldier::Fall(Text) {
    if (dead) return;
    // This sets `dead` before the room is told, so a DieOther for the same soldier would then do
    // nothing.
    LieDown();
    RoomLink::The()->DieSelfSoldier(owner);
}

void CoopSoldier::DieOther() {
    if (!dead) LieDown();
}

void CoopSoldier::LieDown() {
    dead = true;
    boss = nullptr;
    body->Bite(false);
    body->Die();
    if (Object* grave = Pool::Take("RipIcon")) {
        grave->SetPosition(owner.Position() + Vec2{0, graveAbove});
        grave->SetActive(true);
    }
}

void CoopSoldier::Revive() {
    if (fighter && fighter->dead) fighter->Rise();
    owner.SetActive(true);
    body->Rise();
    dead = there = false;
    revived = true;
    boss = nullptr;
    if (formation.leader) owner.SetPosition(formation.leader->Position());
    formation.Resume();
}
