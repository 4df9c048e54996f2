#include "coop/fighters/frog_devices.h"

#include "coop/fighters/frog/frog_fly.h"
#include "coop/fighters/frog/leaves.h"
#include "coop/fighters/frog/smoke_balls.h"
#include "coop/framework/room_link.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/picture/particles.h"
#include "platform/stage/object.h"
#include "server/room_forms.h"
#include "units/bonuses.h"
#include "units/fighter.h"

void FrogDevices::Created() { fighter = owner.Need<Fighter>(""); }

void FrogDevices::OverlapBegin(const Touch& touch) {
    if (const auto* leaf = touch.other.Get<BearingLeaf>()) StepOn(leaf->number);
    if (fighter->dead) return;
    if (touch.other.Get<FrogFly>() && !HasFlower(FlowerBonus::SafeFromFlies)) {
        touch.other.SetActive(false);
        fighter->Die();
    }
    if (const auto* launcher = touch.other.Above<SmokeLauncher>(); launcher && launcher->Ball()) {
        Block(launcher->Ball());
    }
}

void FrogDevices::OverlapStay(const Touch& touch) {
    if (touch.other.Name() == "Poison") fighter->Die();
}

void FrogDevices::OverlapEnd(const Touch& touch) {
    const auto* leaf = touch.other.Get<BearingLeaf>();
    if (leaf && leaf->number == curleaf) StepOn(0);
}

void FrogDevices::StepOn(int leaf) {
    curleaf = leaf;
    RoomLink::The()->Tell(RoomRecord::leaf, leaf);
}

void FrogDevices::Mecha1Finish() {
    if (fighter->dead || !Coop3Manager::The()->CheckIfIDiedMecha1(curleaf)) return;
    Particles::Burst("frog_splash", owner.Position());
    fighter->Die();
}

/// Each ant can stop one ball. A second one kills it and fails the run for all players.
void FrogDevices::Block(int ball) {
    RoomLink::The()->SendPlayerM3poison(ball);
    if (++m3blocked < 2) return;
    Coop3Manager::The()->RunFail(RoomLine::Poisoned);
    fighter->Die();
}
