/*
 * Clears what an earlier player left, then keeps the title screen moving.
 * `Puntos.account.customscreen` picks logo and tune and may become known only after the scene has
 * begun. So Started() shows a picture at once, and ShowSeason() shows it again later, together
 * with the logo and the music.
 */
#include "startup/title_scene.h"

#include "persistence/online.h"
#include "persistence/outbox.h"
#include "platform/services/device.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "startup/device_settings.h"
#include "startup/loading_screen.h"
#include "state/account.h"
#include "state/settings.h"

static const Behaviour known("TitleScene", Behaviour::Adds<TitleScene>);

void TitleScene::Created() {
    startbt = owner.Need("startbt");
    owner.Need<Label>("betatx").SetText(std::string("v") + Device::Version());
}

void TitleScene::Started() {
    // Nothing of an earlier player stays behind.
    const int screen = Puntos.account.customscreen;
    // The season is no player's data, so it is carried over this call.
    Puntos.StartAfresh();
    Puntos.account.customscreen = screen;
    Outbox::Reset();
    Online::Reset();
    ReadDeviceSettings();
    ShowPicture();  // the season's, if the logo scene has found it out already
}

// The start button breathes, and leaves fall from somewhere above.
void TitleScene::Frame() {
    const float time = static_cast<float>(Clock::Real());
    const float size = 1 + 0.035f * std::sin(time * 3);
    startbt->SetLocalScale({size, size});

    // A leaf falls 440 units at 34 a second, so it starts from the top again after about 13
    // seconds.
    constexpr float fall = 34, sky = 400, grass = -40;
    for (Object* leaf : owner.Need("leaves").Children()) {
        const Vec2 place = leaf->LocalPosition();
        const float swing = std::sin(time * 1.4f + place.x);
        const float y = place.y > grass ? place.y - fall * Clock::RealFrame() : sky;
        // Fades over the last 50 units: 1 down to y = 10, 0.5 at -15, 0 at -40.
        leaf->Get<Image>()->alpha = std::min((y - grass) / 50, 1.0f);
        leaf->SetLocalPosition({place.x, y});
        leaf->SetLocalTurn(40 * swing);
    }
}

void TitleScene::ShowPicture() {
    owner.Need<Image>("picture").Show(SeasonsPicture("title/normal"));
    owner.Need<Image>("word").Show(SeasonsWord());
}

void TitleScene::ShowSeason() {
    constexpr int anniversary = 3;
    ShowPicture();
    owner.Need("annivlogo").SetActive(Puntos.account.customscreen == anniversary);
    constexpr std::string_view tunes[] = {"music/title", "music/title_winter", "music/title_halloween"};
    const int season = Puntos.account.customscreen;
    // The anniversary, 3, has a logo but no tune: 3 < 3 fails, and nothing is played from here.
    if (Puntos.settings.music == 1 && season >= 0 && season < std::ssize(tunes)) Music::Play(tunes[season]);
}
