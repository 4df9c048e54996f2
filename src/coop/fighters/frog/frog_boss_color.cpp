/*
 * Runs the act in which ants bring flies to the small frogs. SendFlies takes the cannons away,
 * gives friends' avatars their flies, shows the small frogs and the player's own fly at 3 seconds,
 * hides them at 21, and at 22 asks the room's manager for the result. Each small frog flips its
 * shade on a timer and judges just the player's own fly in OverlapBegin; the result of a friend's
 * fly comes in through ShowFlashOthers. Both paths end in Flash, and `served` tells them apart
 * from frogs that still accept the player's fly.
 */
#include "coop/fighters/frog/frog_boss_color.h"

#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/frog_fly.h"
#include "coop/fighters/frog/leaves.h"
#include "coop/fighters/frog/mecha_banner.h"
#include "coop/fighters/move_other.h"
#include "coop/framework/room_link.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "units/landmarks.h"
#include "units/steering.h"

static const Behaviour known("FrogBossColor", Behaviour::Adds<FrogBossColor>);

// --- The small frogs ---

FrogBossColor& FrogBossColor::Of(int number) {
    return Stage::FindAlsoInactive("Colorfrog" + std::to_string(number))->Need<FrogBossColor>("");
}

void FrogBossColor::Created() {
    // The first child becomes number 1. Of() finds frogs by the number in their name, so the order
    // of the children and their names must agree.
    number = owner.SiblingIndex() + 1;
    anim = owner.Need<Animator>("");
    sprite = owner.Need<Sprite>("");
    answer = owner.Need<Sprite>("answer");
}

void FrogBossColor::Enabled() {
    sprite->tint = {};
    answer->owner.SetActive(false);
    Start(Blink());
}

/// All begin together: even ones are dark when odd ones are light.
Routine FrogBossColor::Blink() {
    constexpr double each = 2;
    // Frog 2 starts dark and frog 1 light; after two seconds both swap.
    for (dark = number % 2 == 0;; dark = !dark) {
        anim->SetFlag("black", dark);
        co_await RealSeconds(each);
    }
}

/// Reported at once: a moment later the time may be over.
void FrogBossColor::OverlapBegin(const Touch& touch) {
    const auto* fly = touch.other.Get<FrogFly>();
    // The exchange comes second so that touching something other than a fly doesn't use up this
    // frog. After one own fly, matching or not, it takes no other from this player.
    if (!fly || std::exchange(served, true)) return;
    touch.other.SetActive(false);
    // The shade is compared before Flash starts, as Blink goes on and may flip it during the
    // flashes.
    const bool matches = fly->dark == dark;
    RoomLink::The()->SendPlayerM2color(number, matches);
    Start(Flash(matches));
}

void FrogBossColor::ShowFlashOthers(bool matches, Object* ant) {
    // A friend's miss leaves the frog open for the player's own fly, while a friend's match closes
    // it.
    served = served || matches;
    if (MoveOther* avatar = ant ? ant->Get<MoveOther>() : nullptr) avatar->RemoveFly();
    if (owner.InScene()) return void(Start(Flash(matches)));
    if (matches) owner.SetActive(false);  // after a broken connection this may be reported before the frogs appear
}

/// It flashes green and disappears, or flashes red and waits for another player's fly.
Routine FrogBossColor::Flash(bool matches) {
    constexpr int flashes = 4;
    constexpr double half = 0.1;
    constexpr float goes = 0.25f;
    const Colour shown = matches ? Colour::Hex(0x65d47c) : Colour::Hex(0xea6d70);
    Sound::From(owner.Position(), matches ? "match" : "miss");
    if (matches) Particles::Burst("joy", owner.Position());
    answer->tint = shown;
    for (int flash = 0; flash < flashes; ++flash) {
        sprite->tint = shown;
        answer->owner.SetActive(true);
        co_await RealSeconds(half);
        sprite->tint = {};
        answer->owner.SetActive(false);
        // The last pause is left out: four flashes and three pauses of 0.1 seconds take 0.7
        // seconds, and the shrinking follows at once.
        if (flash + 1 < flashes) co_await RealSeconds(half);
    }
    if (!matches) co_return;
    Tweens::Scale(owner, {}, goes).Curve(Ease::In).Then([this] { owner.SetActive(false); });
}

// --- The flies ---

static Routine BringFly(MoveOther& avatar) {
    co_await RealSeconds(3);
    avatar.GetFly(*Pool::Take("flier"));
}

void FrogBossColor::AssignFlies() {
    for (const FrogHunter& hunter : Coop3Manager::The()->Hunters()) {
        Object* ant = Coop3Manager::The()->AntOf(hunter.id);
        MoveOther* avatar = ant ? ant->Get<MoveOther>() : nullptr;
        if (avatar) avatar->Start(BringFly(*avatar));
    }
}

namespace {

constexpr double fliesCome = 3, isOver = 21, ends = 22;  // seconds

void HideFlies() {
    for (const char* part : {"fly", "mecha2colorgroup", "tile1mecha1"}) ShowScenery(part, false);
    for (Object* flier : Stage::WithTag("Flier")) flier->SetActive(false);
}

void EndFlies(FrogBoss&) {
    HideFlies();
    RoomLink::The()->HideShowCannons(true);
}

void SendOwnFly() {
    if (!Steering::The()) return;
    auto& fly = Stage::FindAlsoInactive("fly")->Need<FrogFly>("");
    // Each game draws the shade of its own fly. It has to be set before the fly can touch a frog,
    // which compares it with its own shade.
    fly.dark = Random::Chance(0.5f);
    fly.owner.Need<Animator>("bee").SetFlag("black", fly.dark);
    fly.FlyFollowPlayer(Steering::The()->owner);
}

Routine SendFlies(FrogBoss& frog, std::string) {
    RoomLink::The()->HideShowCannons(false);
    MechaBanner::ShowMechaCue(MechaBanner::Flies);
    // BringFly counts its three seconds from this call and not from the beginning of the act, so
    // in a late game these flies would come after the others.
    if (!frog.Late()) FrogBossColor::AssignFlies();
    co_await frog.Until(fliesCome);
    ShowScenery("mecha2colorgroup", true);
    DarkenGround();
    Sound::Play("warning_frog");
    SendOwnFly();
    // Players have 18 seconds, from 3 to 21, to deliver their flies.
    co_await frog.Until(isOver);
    HideFlies();
    co_await frog.Until(ends);
    // The check comes a second after the flies are gone, so no new touch can change the result by
    // then.
    Coop3Manager::The()->CheckIfMecha2IsSuccess();
    RoomLink::The()->HideShowCannons(true);
    co_await frog.Rest(4);
}

}  // namespace

// EndFlies repeats the clearing up of SendFlies, which doesn't reach its own last lines if the act
// is cut short.
constinit const FrogAct FrogAct::flies{.code = Flies, .play = SendFlies, .clear = EndFlies};
