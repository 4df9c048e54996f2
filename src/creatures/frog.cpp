#include "creatures/frog.h"

#include "creatures/gain.h"
#include "homemap/day_night.h"
#include "homemap/move_player.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "state/coop.h"
#include "state/home_map.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "units/arena.h"
#include "units/fighter.h"
#include "units/frog_tongue.h"

static const Behaviour known("FrogPond", Behaviour::Adds<FrogPond>);

namespace {

constexpr Text motive = Lang::killedbyfrog;
constexpr std::string_view frogLog = "FrogLog";
constexpr float sees = 140, drops = 160;             // squared distances
constexpr float aims = 3, holds = 2, rests = 4;      // seconds
constexpr float shoots = 20, pulls = 50, turns = 4;  // map units a second, and how quickly it turns
constexpr float tip = 0.8f;                          // radius

}  // namespace

void FrogPond::Created() {
    frog = owner.Parent();
    picture = frog->Need("picture");
    alarm = frog->Need("chatbubble");
    fighter = frog->Need<Fighter>("");
    animator = picture->Need<Animator>("");
    sight.takes = Sight::First;
    sight.sees = sees;
    sight.drops = drops;
    strands = owner.Need<FrogTongue>("");
}

void FrogPond::Enabled() {
    tongue = Resting;
    grabbed.clear();
    rock = swallowed = nullptr;
    alarm->SetActive(false);
    animator->Reset();
    picture->Get<Sprite>()->alpha = 1;
    Start(Hunt());
}

// --- The hunt ---

Routine FrogPond::Hunt() {
    while (Puntos.map.frogpond > 0) {
        sight.Begin();
        while (!Aim()) co_await NextFrame{};
        co_await Shoot();
        co_await Hold();
        co_await Retract();
        if (swallowed) {
            co_await Swallow();
        } else {
            co_await Seconds(rests);
        }
    }
}

bool FrogPond::Aim() {
    if (sight.Look(*fighter)) {
        aimed = 0;
        alarm->SetActive(sight.Prey() != nullptr);
        if (sight.Prey()) Sound::From(frog->Position(), "croak");
    }
    if (!alarm->Active()) return false;
    if (const Fighter* prey = sight.Prey()) target = prey->owner.Position();
    frog->SetTurn(LerpTurn(frog->Turn(), TurnOf(target - frog->Position()), turns * Clock::Frame()));
    aimed += Clock::Frame();
    if (aimed < aims) return false;
    alarm->SetActive(false);
    return true;
}

Routine FrogPond::Shoot() {
    grabbed.clear();
    owner.SetPosition(frog->Position());
    tongue = Flying;
    animator->SetFlag("attack", true);
    Sound::From(frog->Position(), "tongue");
    while (SquaredDistance(owner.Position(), target) > 1) {
        owner.SetPosition(StepToward(owner.Position(), target, shoots * Clock::Frame()));
        co_await NextFrame{};
    }
    for (const Collider* under : Physics::InCircle(owner.Position(), tip)) Meet(*under);
    tongue = Holding;
}

void FrogPond::OverlapBegin(const Touch& touch) {
    if (touch.other.Name() == frogLog) rock = touch.other;
    if (tongue == Flying) Meet(touch.otherCollider);
}

void FrogPond::Meet(const Collider& other) {
    Fighter* victim = Fighter::Of(other);
    if (!victim || victim->Whose() != Side::Ours || victim->dead) return;
    const MovePlayer* player = victim->owner.Get<MovePlayer>();
    if (Object* carried = player ? player->CarryingRock() : nullptr) {
        if (!rock) rock = carried;
        return;
    }
    Catch(victim->owner);
    victim->HitBy({Weapon::Touch, motive, 1, fighter.Get()});
}

void FrogPond::Catch(Object& who) { grabbed.push_back({who, who.Position()}); }

Routine FrogPond::Hold() {
    co_await Seconds(holds);
    if (rock) PullAtRock();
}

/// An ant that still holds on to its rock is eaten. Otherwise the frog gets the rock.
void FrogPond::PullAtRock() {
    const MovePlayer* player = MovePlayer::The();
    const Ref<Object> met = std::exchange(rock, nullptr);
    if (player && player->CarryingRock() == met.Get()) {
        grabbed.clear();
        Catch(player->owner);
        Fighter::Of(player->owner)->HitBy({Weapon::Touch, motive, 1, fighter.Get()});
        return;
    }
    if (met->Name() != frogLog) grabbed.clear();
    Catch(*met);
    swallowed = met;
}

Routine FrogPond::Retract() {
    while (owner.Position() != frog->Position()) {
        owner.SetPosition(StepToward(owner.Position(), frog->Position(), pulls * Clock::Frame()));
        std::erase_if(grabbed, [](const Caught& caught) {
            return !caught.who || Distance(caught.who->Position(), caught.place) > tip;
        });
        for (Caught& caught : grabbed) caught.who->SetPosition(caught.place = owner.Position());
        co_await NextFrame{};
    }
    tongue = Resting;
    animator->SetFlag("attack", false);
}

// --- The rock ---

/// While offline the frog isn't beaten, but it keeps the rock, and tries to swallow it again after its next shot.
Routine FrogPond::Swallow() {
    // At dawn, a frog that is beaten with a rock uncovers the path behind it.
    const bool lit = swallowed->Name() != frogLog && Stage::Find("rglow");
    strands->Flash();
    Sound::From(frog->Position(), "fall");
    animator->SetFlag("dead", true);
    co_await Shake();
    const bool online = co_await Online::Check();
    if (online) {
        GetRewards();
        if (lit && DayNight::The()) DayNight::The()->ActivatePath();
        FadeAway();
    } else {
        animator->SetFlag("dead", false);
    }
}

Routine FrogPond::Shake() {
    constexpr float far = 0.2f;
    for (int step = 0; step < 10; ++step) {
        picture->SetPosition(frog->Position() + Vec2{step % 2 ? 0 : far, 0});
        co_await Seconds(0.05);
    }
}

void FrogPond::GetRewards() {
    constexpr int lucky = 425;
    Puntos.map.frogpond = 0;
    if (Random::Whole(0, 1001) == lucky && Puntos.coop.frogbar < Puntos.coop.frogmaxbar) {
        ++Puntos.coop.frogbar;
        const std::string gain = Join({"+1/", Puntos.coop.frogmaxbar});
        if (const MovePlayer* player = MovePlayer::The()) ShowGain(player->owner.Position(), "icon/frog", gain);
    }
    Outbox::Save(Writer::Frog);
}

void FrogPond::FadeAway() {
    constexpr float seconds = 2;
    swallowed->SetActive(false);
    picture->Get<Sprite>()->Fade(0, seconds).Then([this] { frog->SetActive(false); });
}

void FrogPond::LateFrame() { strands->out = tongue != Resting; }
