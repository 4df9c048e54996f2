#include "homemap/daylight.h"

#include "homemap/move_player.h"
#include "platform/picture/ground.h"
#include "platform/picture/particles.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"

static const Behaviour known("Daylight", Behaviour::Adds<Daylight>);

namespace {

constexpr Colour white, overcast = Colour::Hex(0xb4c2d2);
constexpr float moonshine = 0.22f, snowiness = 0.62f;

const bool taught = [] {
    Particles::Teach({{.name = "raindrops",
                       .picture = "effect/splash",
                       .perSecond = 0.5f,
                       .life = {0.25f, 0.4f},
                       .size = {0.3f, 0.7f},
                       .grows = 1.6f,
                       .from = white.Alpha(0.7f),
                       .to = white.Alpha(0),
                       .layer = DrawLayer::Things,
                       .overView = true},
                      {.name = "fireflies",
                       .picture = "effect/sparkle",
                       .perSecond = 0.03f,
                       .life = {2.5f, 5},
                       .speed = {0.2f, 0.7f},
                       .size = {0.35f, 0.8f},
                       .grows = 0.4f,
                       .spin = {-40, 40},
                       .from = Colour::Hex(0xeaff8a),
                       .to = Colour::Hex(0xeaff8a, 0),
                       .overView = true}});
    return true;
}();

void Drift(float& share, bool up, float perSecond) {
    share = std::clamp(share + (up ? perSecond : -perSecond) * Clock::Frame(), 0.0f, 1.0f);
}

}  // namespace

Colour Daylight::tint;

void Daylight::Created() {
    rain = owner.Need("rain");
    rainvert = owner.Need("rainvert");
    snow = owner.Need("snow");
    clouds = owner.Need("clouds");
    fireflies = owner.Need("fireflies");
    moonlight = owner.Need("moonlight");
    snowcover = Stage::Find("snowcover");
}

void Daylight::LateFrame() {
    const MovePlayer* player = MovePlayer::The();
    if (!player) return;
    const bool indoors = player->insideanthill || player->insideredanthill || player->insidebeehive || Puntos.dungeon;
    ShowWeather(!indoors, player->uptree);
    const Colour light = tint * Mix(white, overcast, gloom);
    Tint::Named("ground") = light;
    Tint::Named("ants") = indoors ? white : Mix(light, white, 0.5f);  // seen at night; the nest knows no hours
    // The darker it is, the more of the moon.
    const float dark = std::clamp((1 - tint.g) / (1 - Puntos.night.g), 0.0f, 1.0f);
    moonlight->Get<Tiles>()->alpha = indoors ? 0 : dark * moonshine;
}

/// It rains on the meadow and down the trunk, and in no nest. Clouds draw up within seconds; snow lies a while longer
/// than it falls.
void Daylight::ShowWeather(bool outdoors, bool uptree) {
    const auto show = [](const Ref<Object>& object, bool shown) {
        if (object->Active() != shown) object->SetActive(shown);
    };
    show(rain, Puntos.raining && outdoors && !uptree);
    show(rainvert, Puntos.raining && outdoors && uptree);
    show(snow, Puntos.snowing && outdoors);
    show(clouds, outdoors && !uptree);
    show(fireflies, outdoors && Puntos.nightmode && !Puntos.raining && !Puntos.snowing);
    Drift(gloom, Puntos.raining, 0.25f);
    Drift(lyingSnow, Puntos.snowing, 0.03f);
    if (snowcover) snowcover->Get<Tiles>()->alpha = lyingSnow * snowiness;
}
