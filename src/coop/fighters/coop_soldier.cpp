#include "coop/fighters/coop_soldier.h"

#include "coop/framework/room_link.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/body.h"

static const Behaviour known("CoopSoldier", Behaviour::Adds<CoopSoldier>);

namespace {

constexpr float ownSpeed = 3.5f;
constexpr float leash = 5, doorway = 14;  // farther behind than this, its ant has gone through a door
constexpr float reach = 3.2f;             // from the middle of a boss
constexpr float apart = 17;               // degrees, around a boss

}  // namespace

void CoopSoldier::Created() {
    body = owner.Need<Body>("");
    body->death = {.spins = 1, .turns = 40, .lies = 1};
}

void CoopSoldier::Init(Object& ant, int number, const Outfit& outfit, int faster, Colour colour) {
    index = number;
    owner.SetActive(true);
    SkinManager::Dress(owner, "soldier", outfit);
    owner.Need<Sprite>("print").tint = colour;
    body->speed = ownSpeed * (1 + static_cast<float>(faster) / 100);
    guard.leader = ant;
    guard.halfWidth = 2.4f;
    guard.leash = leash;
    Revive();
    revived = false;
}

void CoopSoldier::Obey(Object* at) {
    if (dead || boss == at) return;
    boss = at;
    guard.Resume();
}

void CoopSoldier::Frame() {
    if (dead || !guard.leader) return;
    const Vec2 ant = guard.leader->Position();
    if (boss && boss->InScene()) {
        // In an arc, on the side from which its ant leads them.
        const Vec2 middle = boss->Position();
        const float turn = TurnOf(ant - middle) + apart * static_cast<float>((index + 1) / 2 * (index % 2 ? 1 : -1));
        const bool there = body->StepTo(middle + Turned({reach, 0}, turn));
        if (there) body->Face(middle);
        return body->Walk(!there);
    }
    if (Distance(owner.Position(), ant) > doorway) {
        owner.SetPosition(ant);
        guard.Resume();
    }
    guard.Step(*body);
}

// --- Death and revival ---

void CoopSoldier::Fall(int) {
    if (dead) return;
    LieDown();
    RoomLink::The()->DieSelfSoldier(owner);
}

void CoopSoldier::DieOther() {
    if (!dead) LieDown();
}

void CoopSoldier::LieDown() {
    dead = true;
    boss = nullptr;
    body->Die();
}

void CoopSoldier::Revive() {
    if (Fighter* fighter = owner.Get<Fighter>(); fighter && fighter->dead) fighter->Rise();
    owner.SetActive(true);
    body->Rise();
    dead = false;
    revived = true;
    boss = nullptr;
    if (guard.leader) owner.SetPosition(guard.leader->Position());
    guard.Resume();
}
