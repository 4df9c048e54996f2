#include "units/spray.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/fighter.h"

static const Behaviour known[] = {
    {"Spray", Behaviour::Adds<Spray>},
    {"Healer", [](Object& object) { object.Add<Spray>(Weapon::Healing); }},
    {"PlayerSpit", [](Object& object) { object.Add<Spray>(Weapon::Spit); }},
    {"Paralyzer", [](Object& object) { object.Add<Spray>(Weapon::Pollen); }},
};

namespace {

// --- Whom they touch ---

struct Row {
    Weapon::Way way;
    Side side;  ///< of the fighter that it belongs to
    std::vector<std::string_view> layers;
};
constexpr std::string_view ourBoxes = "OurHitBoxes", rivalBoxes = "RivalHitBoxes";

const Row wild{Weapon::Spray, Side::Wild, {"Player", "Ants", "Rivals"}};
const Row playerShooter{Weapon::Spray, Side::Ours, {rivalBoxes, "Rivals"}};
const Row enemyShooter{Weapon::Spray, Side::Rivals, {ourBoxes, "Ants", "Player"}};
const Row playerHealer{Weapon::Healing, Side::Ours, {ourBoxes}};
const Row enemyHealer{Weapon::Healing, Side::Rivals, {rivalBoxes}};
const Row playerSpit{Weapon::Spit, Side::Ours, {rivalBoxes}};
const Row paralyzer{Weapon::Pollen, Side::Ours, {rivalBoxes}};

const Row* const rows[] = {&wild, &playerShooter, &enemyShooter, &playerHealer, &enemyHealer, &playerSpit, &paralyzer};

// --- How they look ---

/// White hot where it leaves, then fire, then steam.
ParticleKind Fire(std::string_view name, float reach, float half = 15) {
    constexpr float speed = 8;  // map units a second
    return {.name = name,
            .picture = "effect/puff",
            .perSecond = 150,
            .life = {reach / speed, reach / speed},
            .speed = {speed, speed},
            .direction = {-half, half},
            .size = {0.26f, 0.42f},
            .grows = 4.4f,
            .from = Colour::Hex(0xfffbe0),
            .to = Colour::Hex(0xb4acba, 0.5f),
            .between = {Colour::Hex(0xffe27a), Colour::Hex(0xffb53c), Colour::Hex(0xf4873c), Colour::Hex(0xdc8a68),
                        Colour::Hex(0xccaaa0)},
            .outlined = 0.035f,
            .radius = 0.3f,
            .each = 3};
}

/// An ant in front covers those behind it, and an army that crosses the jet isn't wiped out in a second.
ParticleKind Jet(std::string_view name, float reach, float half) {
    ParticleKind jet = Fire(name, reach, half);
    jet.stops = true;
    jet.radius = 0.1f;  // it touches and shows no more than the ground that was marked
    jet.grows = 2;
    jet.each = 75;  // only two of them a second can hit
    return jet;
}

const bool taught = [] {
    Particles::Teach({Fire("fire", 7.5f),
                      Fire("tailfire", 5),
                      Fire("kingsfire", 7, 10),
                      Jet("firejet", 5.5f, 4),
                      // Hangs over the plant that paralyses.
                      {.name = "pollencloud",
                       .picture = "effect/smoke",
                       .perSecond = 90,
                       .atOnce = 30,
                       .life = {1, 1.8f},
                       .speed = {0.5f, 1.9f},
                       .size = {0.8f, 1.5f},
                       .grows = 1.7f,
                       .from = Colour::Hex(0xffd21c),
                       .to = Colour::Hex(0xe8a81c, 0),
                       .between = {Colour::Hex(0xf7c21c, 0.95f), Colour::Hex(0xf2b81c, 0.7f)},
                       .radius = 0.4f,
                       .each = 2},
                      {.name = "spit",
                       .picture = "effect/puff",
                       .perSecond = 110,
                       .life = {0.55f, 0.55f},
                       .speed = {9, 9},
                       .direction = {-8, 8},
                       .size = {0.16f, 0.3f},
                       .grows = 2.6f,
                       .from = Colour::Hex(0xf2ffb0),
                       .to = Colour::Hex(0x8fc83a, 0.3f),
                       .between = {Colour::Hex(0xc8f060)},
                       .outlined = 0.03f,
                       .radius = 0.3f},
                      // What a healer sheds on its own side.
                      {.name = "healcloud",
                       .picture = "effect/heal",
                       .atOnce = 26,
                       .life = {1, 1.6f},
                       .speed = {0.8f, 2.2f},
                       .size = {0.7f, 1.4f},
                       .grows = 0.6f,
                       .to = Colour().Alpha(0),
                       .between = {Colour(), Colour()},
                       .radius = 0.3f},
                      {.name = "wisps",
                       .picture = "effect/puff",
                       .life = {0.4f, 0.9f},
                       .speed = {0.4f, 1.6f},
                       .grows = 0.5f,
                       .from = Colour::Hex(0xd8ccca, 0.55f),
                       .to = Colour::Hex(0xe6e0de, 0)}});
    return true;
}();

}  // namespace

void Spray::Created() {
    auto& cloud = *owner.Get<Particles>();  // drawn below the units, so that it hides nobody
    cloud.layer = DrawLayer::Units;
    cloud.order = -1;
}

/// A cloud without a fighter above it belongs to a plant that the player has placed, and is on our side.
void Spray::Enabled() {
    const Fighter* bearer = Fighter::Of(owner);
    const Side side = bearer ? bearer->Whose() : Side::Ours;
    const auto row =
        std::ranges::find_if(rows, [&](const Row* each) { return each->way == way && each->side == side; });
    if (row != std::end(rows)) owner.Get<Particles>()->meets = (*row)->layers;
}

void Spray::Disabled() {
    if (owner.Active() || !owner.Parent()) return;  // it left the scene with its bearer
    Object* wisps = owner.Parent()->Child("wisps");
    if (!wisps) return;
    wisps->SetActive(true);
    wisps->Get<Particles>()->Inherit(*owner.Get<Particles>());
}
