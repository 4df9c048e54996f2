#include "pvp/defence/venus_atk.h"

#include <limits>

#include "platform/picture/animation.h"
#include "platform/picture/line.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "pvp/defence/venus_def.h"
#include "state/raid.h"
#include "state/species.h"

static const Behaviour known("VenusAtk", Behaviour::Adds<VenusAtk>);

namespace {

constexpr float surface = -40;              // it does not reach into the nest
constexpr float lunges = 20, returns = 15;  // map units a second
constexpr float touches = 0.5f;
constexpr float watching = 4, striking = 6;  // how quickly it turns

/// Its head sits on a stalk that stretches.
constexpr struct {
    float width;
    Colour colour;
} stalk[] = {{0.34f, Colour::Hex(0x24502a)}, {0.24f, Colour::Hex(0x6dae46)}, {0.08f, Colour::Hex(0xb9e56e)}};

/// The unit's place in the order in which the flytrap chooses its prey; 0 if it is safe from the flytrap.
int OrderOf(const Fighter& unit) {
    const Species* species = unit.What().species;
    if (!species || unit.dead || unit.Whose() != Side::Ours) return 0;
    if (unit.How() == Fighter::State::Flying) return species->trapflyorder;
    return unit.How() == Fighter::State::Ground ? species->traporder : 0;
}

}  // namespace

void VenusAtk::Created() {
    plantbase = owner.Parent()->Need("plantbase");
    alarm = owner.Parent()->Need("chatbubble");
    swallow = owner.Parent()->Need("swallow");
    effector = owner.Need("effector");
    anim = owner.Need<Animator>("mouth");
    origpos = owner.Position();
    for (const auto& [width, colour] : stalk) {
        auto& line = plantbase->AddChild("stalk").Add<Line>();
        line.layer = DrawLayer::Units;
        line.width = width;
        line.tint = colour;
        line.Between({plantbase, Ref<Object>(owner)});
    }
}

void VenusAtk::Enabled() {
    const auto& body = *owner.Above<VenusDef>();
    range = RaidState::venusrange[body.LevelOf(Puntos.raid.currentenemyvrange)];
    waituntilattacktime = RaidState::venusatkspeed[body.LevelOf(Puntos.raid.currentenemyvatk)];
    backtonormaltime = RaidState::venuseatspeed[body.LevelOf(Puntos.raid.currentenemyvatk)];
    CancelAllAttacks();
}

void VenusAtk::Die() {
    StopRoutines();
    LetGo();
    anim->SetFlag("dead", true);
}

void VenusAtk::CancelAllAttacks() {
    hunt.Stop();
    hunt = Start(Hunt());
}

void VenusAtk::LetGo() {
    phase = Idle;
    closest = nullptr;
    alarm->SetActive(false);
    owner.SetPosition(origpos);
    for (const char* flag : {"detect", "bite"}) anim->SetFlag(flag, false);
}

// --- The hunt ---

Routine VenusAtk::Hunt() {
    for (;;) {
        LetGo();
        do {
            co_await Seconds(1);
        } while (!FindPrey());
        co_await Seconds(waituntilattacktime);
        alarm->SetActive(false);
        phase = Lunging;
        while (!Reach(closest->owner.Position(), lunges)) co_await NextFrame();
        co_await EatDelay();
        if (!closest) continue;
        co_await CarryBack();
        Swallow();
        co_await BackToNormal();
    }
}

/// The first in its order, not the nearest.
bool VenusAtk::FindPrey() {
    int best = std::numeric_limits<int>::max();
    for (Fighter* unit : Fighter::All()) {
        const int order = OrderOf(*unit);
        if (order == 0 || order >= best || !InRange(*unit)) continue;
        best = order;
        closest = unit;
    }
    if (!closest) return false;
    phase = Watching;
    looked = 0;
    alarm->SetActive(true);
    anim->SetFlag("detect", true);
    return true;
}

bool VenusAtk::InRange(const Fighter& unit) const {
    return SquaredDistance(unit.owner.Position(), plantbase->Position()) < range;
}

bool VenusAtk::Hunts() const {
    return closest && closest->owner.InScene() && OrderOf(*closest) > 0 && closest->owner.Position().y >= surface;
}

void VenusAtk::Frame() {
    if (phase != Watching && phase != Lunging) return;
    if (!Hunts()) return CancelAllAttacks();
    if (phase == Lunging) return;
    Face(closest->owner.Position(), watching);
    looked += Clock::Frame();
    if (looked < 1) return;
    looked -= 1;
    if (!InRange(*closest)) CancelAllAttacks();
}

// --- The meal ---

/// Holds the prey for a real second before killing it. Prey that others kill or that escapes into the nest during that
/// second is let go.
Routine VenusAtk::EatDelay() {
    phase = Eating;
    anim->SetFlag("bite", true);
    Sound::From(owner.Position(), "bite");
    for (double held = 0; held < 1; held += Clock::RealFrame()) {
        if (Hunts()) Reach(closest->owner.Position(), lunges);
        co_await NextFrame();
    }
    if (!Hunts()) closest = nullptr;
    if (closest) closest->Eaten(*effector);
}

Routine VenusAtk::CarryBack() {
    while (!Reach(origpos, returns) || owner.Position() != origpos) {
        if (closest) closest->owner.SetPosition(effector->Position());
        co_await NextFrame();
    }
}

/// The prey dies, however many hit points it has left.
void VenusAtk::Swallow() {
    if (!closest) return;
    closest->Die();
    closest->owner.SetActive(false);
    closest = nullptr;
    swallow->SetActive(true);
    Sound::From(owner.Position(), "eat");
}

Routine VenusAtk::BackToNormal() {
    constexpr float shut = 0.6f;  // of the time
    co_await Seconds(backtonormaltime * shut);
    anim->SetFlag("bite", false);
    co_await Seconds(backtonormaltime * (1 - shut));
}

// --- The head ---

bool VenusAtk::Reach(Vec2 place, float speed) {
    Face(place, striking);
    owner.SetPosition(StepToward(owner.Position(), place, speed * Clock::Frame()));
    return Distance(owner.Position(), place) < touches;
}

void VenusAtk::Face(Vec2 place, float agility) {
    const Vec2 way = place - owner.Position();
    if (way.Squared() > 0.01f) owner.SetTurn(LerpTurn(owner.Turn(), TurnOf(way), agility * Clock::Frame()));
}
