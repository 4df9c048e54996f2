#include "coop/fighters/gunner.h"

#include <cmath>

#include "coop/fighters/frog/coop_cannon.h"
#include "coop/fighters/spitting.h"
#include "coop/framework/room_link.h"
#include "coop/framework/room_record.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/coop.h"
#include "units/fighter.h"

namespace {

constexpr float edge = 32, points = 4;  // where the arrow's scale ends, and canvas points for each unit of it

/// How well a shot was aimed, best first: the arrow was between `from` and `to`, both excluded.
constexpr struct {
    float from, to;
    int quality;
    const char* says;
} grades[] = {{-3.5f, 3.5f, 6, "perfect"},
              {-7.4f, 7.6f, 4, "excellent"},
              {-15.6f, 15.6f, 2, "nice"},
              {-2 * edge, 2 * edge, 1, "good"}};

}  // namespace

void Gunner::Created() {
    fighter = owner.Need<Fighter>("");
    spitting = owner.Need<Spitting>("");
}

void Gunner::Started() {
    Object* panel = Stage::FindAlsoInactive("chargeobj");
    const Object* button = Stage::FindAlsoInactive("cannonbt");
    if (!panel || !button) return Stage::Missing("\"chargeobj\" and \"cannonbt\"");
    chargeobj = panel;
    arrowbar = panel->Need("arrowbar");
    chargebar = panel->Need<Image>("chargebar");
    chargetx = panel->Need<Label>("chargetx");
    cannonbt = button->Need<Button>("");
    cannonbt->pressed = [this] { CannonShot(); };
}

void Gunner::Show(bool shown) const {
    chargeobj->SetActive(shown);
    cannonbt->owner.SetActive(shown);
}

// --- Holding a cannon ---

void Gunner::OverlapBegin(const Touch& touch) {
    auto* cannon = touch.other.Above<CoopCannon>();
    if (!cannon || curcannon || fighter->dead || Coop3Manager::The()->IsTaken(cannon->number)) return;
    curcannon = cannon;
    spitting->Lose();
    RoomLink::The()->SendPlayerCannon(cannon->number, true);
    Show(true);
    charging = Start(Charge());
}

/// Also called when the cannon is hidden, or the ant has died.
void Gunner::OverlapEnd(const Touch& touch) {
    const auto* cannon = touch.other.Above<CoopCannon>();
    if (!cannon || curcannon != cannon) return;
    RoomLink::The()->SendPlayerCannon(cannon->number, false);
    curcannon = nullptr;
    charging.Stop();
    consecutiveshots = 0;
    Show(false);
}

// --- Aiming ---

void Gunner::PutArrow(float place) {
    arrow = place;
    arrowbar->SetLocalPosition({place * points, arrowbar->LocalPosition().y});
}

Routine Gunner::Charge() {
    constexpr float sweep = 0.7f;  // seconds from edge to edge
    const float lasts = Puntos.coop.boostcannon ? 0.5f : 3;
    chargetx->Say("charging");
    cannonbt->pressable = false;
    PutArrow(-edge);
    for (float since = 0; since < lasts; since += Clock::Frame()) {
        chargebar->fill = since / lasts;
        co_await NextFrame();
    }
    chargebar->fill = 1;
    chargetx->Say("rdy");
    cannonbt->pressable = true;
    Sound::Play("cannon_charge");
    for (float since = 0;; since += Clock::Frame()) {
        const float way = std::fmod(since / sweep, 2.0f);
        PutArrow(edge * (1 - 2 * std::abs(1 - way)));
        co_await NextFrame();
    }
}

Routine Gunner::ChargeAgain() {
    co_await RealSeconds(0.5);
    co_await Charge();
}

void Gunner::CannonShot() {
    if (!curcannon || fighter->dead || !Coop3Manager::Canshoot()) return;
    const auto hits = [this](const auto& grade) { return arrow > grade.from && arrow < grade.to; };
    const auto& grade = *std::ranges::find_if(grades, hits);
    chargetx->Say(grade.says);
    cannonbt->pressable = false;
    charging.Stop();
    charging = Start(ChargeAgain());
    curcannon->Fire(grade.quality);
    if (std::exchange(from, owner.Position()) != owner.Position()) consecutiveshots = 0;
    RoomLink::The()->Tell(RoomRecord::place,
                          {from + Vec2{0, consecutiveshots}, AntReport::FiresCannon - 1 + curcannon->number});
    consecutiveshots += 0.1f;
}
