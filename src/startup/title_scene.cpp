#include "startup/title_scene.h"

#include "interface/sound_fxs.h"
#include "platform/services/device.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "startup/device_settings.h"
#include "startup/load_puntos.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("TitleScene", Behaviour::Adds<TitleScene>);

void TitleScene::Created() {
    startbt = owner.Need("startbt");
    startbt->Need<Button>("").pressed = [this] { Buttonchecklogged(); };
    owner.Need<Button>("loginpanel/guestbt").pressed = [this] { GuestBT(); };
    owner.Need<Label>("betatx").SetText(std::string("v") + Device::Version());
}

void TitleScene::Started() {
    // Nothing of an earlier player stays behind.
    const int screen = Puntos.customscreen;
    Puntos = {};
    Puntos.customscreen = screen;
    ReadDeviceSettings();
    if (Puntos.music == 1) Music::Play("music/title");
}

// The start button breathes, and leaves fall from somewhere above.
void TitleScene::Frame() {
    const float time = static_cast<float>(Clock::Real());
    const float size = 1 + 0.035f * std::sin(time * 3);
    startbt->SetLocalScale({size, size});

    constexpr float fall = 34, sky = 400, grass = -40;
    for (Object* leaf : owner.Need("leaves").Children()) {
        const Vec2 place = leaf->LocalPosition();
        const float swing = std::sin(time * 1.4f + place.x);
        const float y = place.y > grass ? place.y - fall * Clock::RealFrame() : sky;
        leaf->Get<Image>()->alpha = std::min((y - grass) / 50, 1.0f);
        leaf->SetLocalPosition({place.x, y});
        leaf->SetLocalTurn(40 * swing);
    }
}

void TitleScene::Buttonchecklogged() {
    SoundFxs::MenuClick();
    startbt->SetActive(false);
    owner.Need("loginpanel").SetActive(true);
}

void TitleScene::GuestBT() {
    if (std::exchange(leaving, true)) return;
    SoundFxs::MenuClick2();
    Puntos.guest = true;
    Puntos.nickname = Lang.guest;
    LoadPuntos::GenerateUpgrades();
    LoadPuntos::GenerateQuests();
    Stage::OpenScene("Scene01");
}
