#include "units/impact.h"

#include "platform/picture/jolt.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "units/side_rings.h"

static const Behaviour known("Impact", Behaviour::Adds<Impact>);

namespace {

/// By strength.
struct Feel {
    float back;    // map units that the struck one's picture flies
    float burst;   // times its picture
    float amount;  // of earth, sparks and dust, times the table's
    float stops;   // seconds
};
constexpr Feel feels[] = {{0.2f, 0.45f, 0.5f, 0}, {0.42f, 0.9f, 1, 0.04f}, {0.42f, 1.5f, 3.4f, 0.04f}};

constexpr double flash = 2.0 / 60, blade = 0.12, leftovers = 1.4, cracksStay = 2;  // seconds
constexpr float cracksFade = 0.5f;

const bool taught = [] {
    Particles::Teach({{.name = "hitsparks",
                       .picture = "effect/spark",
                       .atOnce = 8,
                       .life = {0.12f, 0.3f},
                       .speed = {3.5f, 8},
                       .size = {0.5f, 1.1f},
                       .grows = 0.3f,
                       .ahead = true,
                       .spread = {0.3f, 0.3f}},
                      {.name = "hitearth",
                       .picture = "effect/clod",
                       .atOnce = 6,
                       .life = {0.7f, 1.3f},
                       .speed = {0.7f, 2.4f},
                       .size = {0.35f, 0.9f},
                       .grows = 0.8f,
                       .spin = {-300, 300},
                       .leap = {2, 4.6f},
                       .spread = {0.4f, 0.3f},
                       .to = Colour().Alpha(0),
                       .between = {Colour(), Colour(), Colour()}},
                      {.name = "hitdust",
                       .picture = "effect/puff",
                       .atOnce = 18,
                       .life = {0.24f, 0.34f},
                       .speed = {3, 4.4f},
                       .size = {0.16f, 0.42f},
                       .grows = 0.5f,
                       .spread = {0.3f, 0.24f},
                       .from = Colour::Hex(0xe3cba4, 0.9f),
                       .to = Colour::Hex(0xe3cba4, 0.2f),
                       .outlined = 0.025f,
                       .layer = DrawLayer::Things}});
    return true;
}();

bool Seen(Vec2 place) {
    const Camera* camera = Camera::The();
    return camera && Area{camera->View().middle, camera->View().size + Vec2{2, 2}}.Has(place);
}

}  // namespace

Impact* Impact::At(Vec2 place) {
    // Whatever scene it is: its first blow brings what all of them need.
    if (!Pool::Template("Impact")) Layout::Load("parts/impact");
    Object* taken = Pool::Take("Impact");
    if (!taken) return nullptr;  // enough is flying about
    taken->SetPosition(place);
    return taken->Get<Impact>();
}

void Impact::Hit(Object& struck, Vec2 from, Strength strength) {
    const Vec2 place = struck.Position(), way = (place - from).Unit();
    if (!Seen(place)) return;
    for (Object* part : struck.Everything()) {
        Sprite* sprite = part->Get<Sprite>();
        if (sprite && sprite->layer == DrawLayer::Units) sprite->Recoil(way * feels[strength].back);
    }
    Impact* impact = At(place - way * 0.3f);
    SideRings::FightAt(place);
    if (!impact) return;
    impact->owner.SetTurn(TurnOf(way));
    impact->Show(strength, strength == Heavy);
}

void Impact::Strike(Vec2 place, Strength strength) {
    if (!Seen(place)) return;
    if (Impact* impact = At(place)) impact->Show(strength, false);
}

void Impact::Show(Strength strength, bool sickle) {
    const Feel& feel = feels[strength];
    for (const char* part : {"sparks", "earth", "dust"}) owner.Need<Particles>(part).strength = feel.amount;
    owner.Need("burst").SetLocalScale({feel.burst, feel.burst});
    owner.SetActive(true);
    Start(Last(strength, sickle));
    if (feel.stops > 0) Jolt::Hold(feel.stops);
    if (strength == Heavy) Jolt::Shake(6, 0.15f);
}

Routine Impact::Last(Strength strength, bool sickle) {
    Object &burst = owner.Need("burst"), &blow = owner.Need("sickle"), &cracks = owner.Need("cracks");
    burst.SetActive(true);
    blow.SetActive(sickle);
    cracks.SetActive(strength == Heavy);
    cracks.Get<Sprite>()->alpha = 1;
    co_await Seconds(flash);
    burst.SetActive(false);
    co_await Seconds(blade);
    blow.SetActive(false);
    co_await Seconds(strength == Heavy ? cracksStay : leftovers);
    if (strength == Heavy) {
        cracks.Get<Sprite>()->Fade(0, cracksFade);
        co_await Seconds(cracksFade);
    }
    owner.SetActive(false);
}
