/*
 * Keeps the frog's shield, which spit wears down and time restores. GettingShot handles this
 * player's spit and just reports it to the room. The strength changes through GetShield, which
 * subtracts damage and tells the room what is left, or through GetShieldNoLead, which takes over
 * such a remainder. Both start Regen, and all changes go through Set so that the bar follows the
 * number.
 */
#include "coop/fighters/frog/frog_shield.h"

#include <cmath>

#include "coop/fighters/boss_health.h"
#include "coop/framework/room_link.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/coop.h"
#include "units/bonuses.h"

static const Behaviour known("FrogShield", Behaviour::Adds<FrogShield>);

namespace {

constexpr int soaks = 5;   // times as much as spit does to other bosses
constexpr double wet = 3;  // real seconds until this player's next spit counts
constexpr int steps = 50;  // seconds from nothing to full

/// Halves are rounded to the even neighbour, as on all other screens.
int Nearest(float number) { return static_cast<int>(std::nearbyint(number)); }

}  // namespace

void FrogShield::Created() { bar = owner.Need<Image>("HpCanvas/HPBarShield"); }

void FrogShield::Enabled() {
    own = 0;
    hurt = false;
    Set(Puntos.coop.frogshieldhpfinal);
}

float FrogShield::Share() const {
    // The limit of 1 avoids dividing by zero while the full strength is 0.
    return static_cast<float>(Puntos.coop.frogshieldhp) /
           static_cast<float>(std::max(Puntos.coop.frogshieldhpfinal, 1));
}

// One point gets through in full and the shield takes its share of the rest. A damage of 11 counts
// 1 against a full shield, 0.5 * 10 + 1 = 6 against half of one, and 11 against none.
int FrogShield::Weaken(int damage) const { return Nearest((1 - Share()) * static_cast<float>(damage - 1) + 1); }

void FrogShield::GettingShot(int damage) {
    // Spit within three real seconds of the last one that counted is ignored, and doesn't prolong
    // the wait.
    if (Puntos.coop.frogshieldhp < 1 || Clock::Real() < dries || owner.Get<BossHealth>()->Dead()) return;
    dries = Clock::Real() + wet;
    damage = WithPet(damage * soaks);
    hurt = true;
    own += damage;
    RoomLink::The()->SendKingShieldHp(damage, own);
}

void FrogShield::GetShield(int damage) {
    if (damage < 1 || owner.Get<BossHealth>()->Dead()) return;
    Set(std::max(Puntos.coop.frogshieldhp - damage, 0));
    hurt = true;
    // Regen runs until the frog is dead, so a second one would double the speed of recovery.
    if (!regen.Running()) regen = Start(Regen());
    RoomLink::The()->Tell(RoomRecord::shield, {Puntos.coop.frogshieldhp});
}

void FrogShield::GetShieldNoLead(int left) {
    if (!owner.InScene() || owner.Get<BossHealth>()->Dead()) return;
    Set(std::min(left, Puntos.coop.frogshieldhpfinal));
    hurt = true;
    if (!regen.Running()) regen = Start(Regen());
}

Routine FrogShield::Regen() {
    while (!owner.Get<BossHealth>()->Dead()) {
        co_await RealSeconds(1);
        // With a full strength of 1000 this is 20 points a second, so an empty shield is full
        // after 50 seconds.
        const int step = Nearest(static_cast<float>(Puntos.coop.frogshieldhpfinal) / steps);
        Set(std::min(Puntos.coop.frogshieldhp + step, Puntos.coop.frogshieldhpfinal));
    }
}

void FrogShield::Set(int left) {
    Puntos.coop.frogshieldhp = left;
    bar->fill = Share();
}

void FrogShield::ShowDealt(const Object& row, int total) {
    row.Need<Label>("dmgbar/shielddmg").SetText("(" + std::to_string(total) + ")");
}
