#include "events/christmas_map.h"

#include "homemap/move_player.h"
#include "platform/picture/depth.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"

static const Behaviour known("ChristmasMap", Behaviour::Adds<ChristmasMap>);

namespace {

struct Glass {
    const char* picture;
    Colour light;
};
constexpr Glass lights[] = {{"christmas/light1", Colour::Hex(0xff4a2e)},
                            {"christmas/light2", Colour::Hex(0xffb23a)},
                            {"christmas/light3", Colour::Hex(0x4fd25a)},
                            {"christmas/light4", Colour::Hex(0x4a9dff)},
                            {"christmas/light5", Colour::Hex(0xd66bff)}};

}  // namespace

void ChristmasMap::Started() {
    SetSwitchedOn(Puntos.events.evento == Feast::christmas);
    if (!SwitchedOn()) return;
    const Object& scenery = Layout::Load("areas/christmas");
    eyes = scenery.Need("frozenpond/sleeper");
    garlands = scenery.Need("garlands");
    Freeze();
    Start(FloatObject(eyes));
    Start(Twinkle());
}

void ChristmasMap::Freeze() {
    const Object& outside = *Stage::Find("outside");
    for (const char* summery :
         {"pond/water", "pond/dark", "pond/frogspad", "pond/pads", "pond/hunter", "spring/ripple"}) {
        outside.Need(summery).SetActive(false);
    }
    outside.Need<Sprite>("water1").visible = false;  // the block of ice lies there
    Stage::Find("meadow")->Need<Sprite>("small").Show("tones/small_snow");
    Stage::FindAlsoInactive("treebg")->Need<Depth>("wood").Show("tree/winter");
}

/// Both eyes look at the player's ant.
void ChristmasMap::MovePupils() {
    constexpr float reach = 0.2f;
    const MovePlayer* player = MovePlayer::The();
    if (!player) return;
    for (const char* side : {"leftEye", "rightEye"}) {
        const Object& eye = eyes->Need(side);
        const Vec2 way = player->owner.Position() - eye.Position();
        eye.Need("pupil").SetPosition(eye.Position() + way.Unit() * std::min(reach, way.Length()));
    }
}

/// Up and down, as in slow water.
Routine ChristmasMap::FloatObject(Ref<Object> object) {
    const Vec2 start = object->Position();
    while (true) {
        const auto now = static_cast<float>(Clock::Game());
        const Vec2 goal = start + Vec2{0, 0.4f * std::sin(2 * now)};
        object->SetPosition(Lerp(object->Position(), goal, 5 * Clock::Frame()));
        co_await NextFrame();
    }
}

Routine ChristmasMap::Twinkle() {
    while (true) {
        ShowLights(Puntos.map.nightmode);
        co_await Seconds(2);
    }
}

void ChristmasMap::ShowLights(bool lit) {
    for (const Object* garland : garlands->Children()) {
        for (const Object* light : garland->Need("treelights").Children()) {
            const Glass& glass = lights[chance.Whole(std::size(lights))];
            light->Get<Sprite>()->Show(lit ? glass.picture : "christmas/light0");
            auto& glow = light->Need<Sprite>("glow");
            glow.owner.SetActive(lit);
            glow.tint = glass.light.Alpha(glow.tint.a);
        }
    }
}
