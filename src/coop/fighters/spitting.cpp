#include "coop/fighters/spitting.h"

#include "coop/fighters/boss_health.h"
#include "coop/framework/room_link.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_rules.h"
#include "platform/physics/collider.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/coop.h"
#include "units/army_command.h"
#include "units/fighter.h"
#include "units/spray.h"

static const Behaviour known("Spitting", Behaviour::Adds<Spitting>);

namespace {

constexpr float fill = 3;                // seconds
constexpr float reach = 6, skin = 1.2f;  // map units: how far an ant spits, and from a boss's middle to its skin

const bool taught = [] {
    constexpr float speed = 11;  // map units a second
    Particles::Teach({{.name = "waterspit",
                       .picture = "effect/puff",
                       .perSecond = 120,
                       .life = {reach / speed, reach / speed},
                       .speed = {speed, speed},
                       .direction = {-5, 5},
                       .size = {0.2f, 0.36f},
                       .grows = 2,
                       .from = Colour::Hex(0xf0fcff),
                       .to = Colour::Hex(0x2f7fd0, 0.5f),
                       .between = {Colour::Hex(0x8fdcff), Colour::Hex(0x4fa6e8)},
                       .outlined = 0.035f,
                       .layer = DrawLayer::Above,
                       .radius = 0.3f,
                       .stops = true},
                      {.name = "drench",
                       .picture = "effect/puff",
                       .atOnce = 34,
                       .life = {0.35f, 0.7f},
                       .speed = {1.5f, 5},
                       .size = {0.16f, 0.5f},
                       .grows = 0.4f,
                       .from = Colour::Hex(0xe8f9ff),
                       .to = Colour::Hex(0x2f7fd0, 0.6f),
                       .between = {Colour::Hex(0x7fd2ff), Colour::Hex(0x4fa6e8)},
                       .outlined = 0.04f}});
    return true;
}();

/// The boss in reach of an ant at this place; null if there is none.
Object* BossNear(Vec2 ant) {
    Object* found = nullptr;
    for (const int number : {1, 2}) {
        const BossHealth* boss = BossHealth::Of(number);
        if (!boss || !boss->owner.InScene()) continue;
        if (Distance(boss->owner.Position(), ant) < reach + skin) found = &boss->owner;
    }
    return found;
}

/// The jet that an ant spits. It keeps pointing at the boss while the ant walks on, and splashes on it. Only the jet of
/// the player's own ant costs hit points here: see RoomArena.
class SpitStream : public Spray {
public:
    SpitStream() : Spray(Weapon::Spit) {}

    void Enabled() override {
        constexpr double lasts = 0.7;
        Spray::Enabled();
        splashed = false;
        boss = BossNear(owner.Position());
        Sound::From(owner.Position(), "splash");
        After(lasts, [this] { owner.Get<Particles>()->Stop(); });
    }
    void Frame() override {
        if (boss) owner.SetTurn(TurnOf(boss->Position() - owner.Position()));
    }
    void ParticleHit(Collider& met) override {
        const auto* health = met.owner.Above<BossHealth>();
        if (health && !std::exchange(splashed, true)) {
            const Vec2 middle = health->owner.Position();
            Particles::Burst("drench", middle + (owner.Position() - middle).Unit() * skin);
            Sound::From(middle, "splash");
            health->Splashed();
        }
        Spray::ParticleHit(met);
    }

private:
    Ref<Object> boss;
    bool splashed = false;
};
const Behaviour stream("SpitStream", Behaviour::Adds<SpitStream>);

}  // namespace

void Spitting::Created() {
    fighter = owner.Need<Fighter>("");
    army = owner.Get<ArmyCommand>();
}

void Spitting::Started() {
    Object* bar = Stage::FindAlsoInactive("drinkobj");
    const Object* button = Stage::FindAlsoInactive("spitbt");
    if (!bar || !button) return Stage::Missing("\"drinkobj\" and \"spitbt\"");
    drinkobj = bar;
    drinkbar = bar->Need<Image>("drinkbar");
    drinktx = bar->Need<Label>("drinktx");
    spitbt = button->Need<Button>("");
    spitbt->pressed = [this] { Spit(); };
    Show(false);
}

// --- Drinking ---

bool Spitting::Thirsty() const {
    const bool may = !RoomRules::Now().soldiers || Puntos.coop.boostspit || !army || !army->armymode;
    return may && !full && !drinking.Running() && !fighter->dead;
}

void Spitting::OverlapStay(const Touch& touch) {
    if (touch.other.Name() == "Puddle" && Thirsty()) drinking = Start(Drink());
}

/// An ant that leaves before it is full loses what it has drunk.
void Spitting::OverlapEnd(const Touch& touch) {
    if (touch.other.Name() == "Puddle" && !full) Lose();
}

Routine Spitting::Drink() {
    drinktx->Say("drinking");
    spitbt->pressable = false;
    Show(true);
    for (float drunk = 0; drunk < fill; drunk += Clock::Frame()) {
        drinkbar->fill = drunk / fill;
        co_await NextFrame();
    }
    drinkbar->fill = 1;
    drinktx->Say("full");
    spitbt->pressable = true;
    full = true;
    Sound::Play("notice");
}

void Spitting::Lose() {
    drinking.Stop();
    full = false;
    Show(false);
}

void Spitting::Show(bool shown) const {
    drinkobj->SetActive(shown);
    spitbt->owner.SetActive(shown);
}

// --- Spitting ---

void Spitting::Spit() {
    if (!full || fighter->dead) return;
    Lose();
    Shoot(owner);
    RoomLink::The()->Tell(RoomRecord::place, {owner.Position(), AntReport::Spits});
}

/// The ant first turns to the boss. Reports don't say which way an ant looks, so this way all screens show the same.
void Spitting::Shoot(Object& ant) {
    if (const Object* boss = BossNear(ant.Position())) ant.SetTurn(TurnOf(boss->Position() - ant.Position()));
    Object& shooting = ant.Need("shooting");
    shooting.SetActive(false);
    shooting.SetActive(true);
}
