#include "homemap/daylight.h"

#include "homemap/move_player.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/particles.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"

static const Behaviour known("Daylight", Behaviour::Adds<Daylight>);

namespace {

constexpr Colour white, overcast = Colour::Hex(0xb4c2d2);
constexpr float christmasSnow = 0.4f;  // at Christmas this share of the full snow cover lies even before it snows

/// What each shared tint becomes at night, and on a night with snow: white ground would take on all of the moon's blue.
/// Ants and flowers keep most of their colours, so that they stand out.
constexpr struct {
    const char* name;
    Colour night, snowyNight = night;
} tints[] = {{"ground", Colour::Hex(0x4a67a6), Colour::Hex(0x52627e)},
             {"above", Colour::Hex(0x6a8acc)},
             {"flowers", Colour::Hex(0xa4b9f0)},
             {"ants", Colour::Hex(0xa9bdf2)}};
constexpr Colour shadeOutdoors = Colour::Hex(0x001f27), shadeIndoors = Colour::Hex(0x0d0708);
constexpr Colour rimOfMoonlight = Colour::Hex(0xcfe0ff, 0.85f);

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
                      // Close to the camera: large, and not quite sharp.
                      {.name = "nearsnow",
                       .picture = "light/glow",
                       .perSecond = 0.03f,
                       .life = {3, 5},
                       .speed = {1.6f, 2.6f},
                       .direction = {250, 285},
                       .size = {0.12f, 0.24f},
                       .from = white.Alpha(0.8f),
                       .to = white.Alpha(0.6f),
                       .layer = DrawLayer::Weather,
                       .overView = true},
                      {.name = "fireflies",
                       .picture = "light/firefly",
                       .perSecond = 0.02f,
                       .life = {3, 6},
                       .speed = {0.1f, 0.4f},
                       .size = {0.6f, 1},
                       .to = white.Alpha(0),
                       .overView = true,
                       .adds = true},
                      {.name = "pollen",
                       .picture = "light/glow",
                       .perSecond = 0.025f,
                       .life = {4, 8},
                       .speed = {0.05f, 0.25f},
                       .direction = {40, 140},
                       .size = {0.05f, 0.13f},
                       .from = Colour::Hex(0xffe9a8, 0.75f),
                       .to = Colour::Hex(0xffe9a8, 0),
                       .overView = true,
                       .adds = true}});
    return true;
}();

void Drift(float& share, bool up, float perSecond) {
    share = std::clamp(share + (up ? perSecond : -perSecond) * Clock::Frame(), 0.0f, 1.0f);
}

}  // namespace

Colour Daylight::tint;

void Daylight::Noon() {
    constexpr Colour white;
    for (const char* light : {"ground", "above", "flowers", "ants", "skylight", "sun"}) Tint::Named(light) = white;
    for (const char* dark : {"night", "halo", "moonlight"}) Tint::Named(dark) = white.Alpha(0);
    Tint::Named("edges") = shadeOutdoors;
}

void Daylight::Created() {
    rain = owner.Need("rain");
    rainvert = owner.Need("rainvert");
    snow = owner.Need("snow");
    clouds = owner.Need("clouds");
    fireflies = owner.Need("fireflies");
    pollen = owner.Need("pollen");
    foreground = owner.Need("foreground");
    below = owner.Need("below");
    leaves = owner.Need("foregroundleaves");
}

void Daylight::LateFrame() {
    const MovePlayer* player = MovePlayer::The();
    if (!player) return;
    const bool indoors = player->Indoors(), inSoil = indoors && player->Where() != Place::Hive;
    ShowWeather(!indoors, player->Where() == Place::Tree);
    ShowLight(indoors);
    if (below->Active() != inSoil) below->SetActive(inSoil);
}

/// Only the home map has snow.
void Daylight::Disabled() { MapDrawing::snow = 0; }

void Daylight::ShowLight(bool indoors) {
    const float dark = indoors ? 0 : std::clamp((1 - tint.g) / (1 - Puntos.map.night.g), 0.0f, 1.0f);
    // Until dusk, everything just has the tint of the hour. From dusk on, the night's colours blend in.
    const float dusk = (1 - Puntos.map.dawn.g) / (1 - Puntos.map.night.g);
    const float night = std::clamp((dark - dusk) / (1 - dusk), 0.0f, 1.0f);
    const Colour light = (indoors ? white : tint) * Mix(white, overcast, indoors ? 0 : gloom);
    const float snowy = std::min(1.0f, lyingSnow / christmasSnow);
    for (const auto& row : tints) {
        const Colour dark = Mix(row.night, row.snowyNight, snowy);
        Tint::Named(row.name) = Mix(light, dark * Mix(white, overcast, gloom), night);
    }
    Tint::Named("skylight") = tint * Mix(white, overcast, gloom);  // daylight that falls into the nest
    Tint::Named("edges") = indoors ? shadeIndoors : shadeOutdoors;
    Tint::Named("night") = white.Alpha(dark);
    // At night each ant has a faint light around it. The more ants there are, the fainter it is, or together they would
    // be too bright.
    constexpr float enough = 14;
    const auto walkers = static_cast<float>(std::max(1, MapDrawing::Walkers()));
    Tint::Named("halo") = white.Alpha(dark * std::min(1.0f, enough / walkers));
    // The sun hardly shines through falling snow, and its full light would glare on the ground's snow.
    Tint::Named("sun") = white.Alpha(indoors ? 0 : (1 - dark) * (1 - gloom) * (1 - 0.8f * lyingSnow));
    Tint::Named("moonlight") = rimOfMoonlight.Alpha(rimOfMoonlight.a * dark);
}

/// It rains on the meadow and down the trunk, but not in nests. The sky darkens within seconds; snow stays on the
/// ground for a while after it has stopped falling.
void Daylight::ShowWeather(bool outdoors, bool uptree) {
    const auto show = [](const Ref<Object>& object, bool shown) {
        if (object->Active() != shown) object->SetActive(shown);
    };
    show(rain, Puntos.map.raining && outdoors && !uptree);
    show(rainvert, Puntos.map.raining && outdoors && uptree);
    show(snow, Puntos.map.snowing && outdoors);
    show(clouds, outdoors && !uptree);
    show(foreground, outdoors && !uptree);
    show(leaves, outdoors && uptree);
    show(fireflies, outdoors && Puntos.map.nightmode && !Puntos.map.raining && !Puntos.map.snowing);
    show(pollen, outdoors && !Puntos.map.nightmode && !Puntos.map.raining && !Puntos.map.snowing);
    Drift(gloom, Puntos.map.raining, 0.25f);
    Drift(lyingSnow, Puntos.map.snowing, 0.03f);
    if (Puntos.events.evento == Feast::christmas) lyingSnow = std::max(lyingSnow, christmasSnow);
    // In moonlight, a full snow cover would be one bright blue.
    MapDrawing::snow = outdoors ? lyingSnow * (1 - 0.55f * Tint::Named("night").a) : 0;
}
