#include "homemap/surroundings.h"

#include "homemap/move_player.h"
#include "interface/sound_fxs.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/home_map.h"

static const Behaviour known("Surroundings", Behaviour::Adds<Surroundings>);

void Surroundings::Created() { hive = Stage::FindAlsoInactive("beehiveentrance"); }

void Surroundings::Started() { Start(Thunder()); }

void Surroundings::LateFrame() {
    const MovePlayer* player = MovePlayer::The();
    if (!player) return;
    storm = Puntos.map.raining && !player->Indoors();
    Sound::Loop("rain", storm ? 1 : 0);

    constexpr float hearing = 14;
    const float distance = hive ? Distance(hive->Position(), player->owner.Position()) : hearing;
    SoundFxs::ApproachBees(player->Where() == Place::Hive ? 1 : std::max(0.0f, 1 - distance / hearing));
    HearFeet(*player);
}

// Thunder about twice a minute, sometimes near.
Routine Surroundings::Thunder() {
    while (true) {
        co_await RealSeconds(chance.Between(8, 40));
        if (storm) Sound::Play("thunder", chance.Between(0.3f, 1));
    }
}

void Surroundings::HearFeet(const MovePlayer& player) {
    constexpr float stride = 1, leap = 1;  // more than a `leap` in one frame isn't walking
    const Vec2 now = player.owner.Position();
    const float moved = Distance(std::exchange(before, now), now);
    if (moved < leap) way += moved;
    if (way < stride) return;
    way = 0;
    Sound::Play("step");
}

void Surroundings::Disabled() {
    Sound::Loop("rain", 0);
    SoundFxs::ApproachBees(0);
    // The next scene has neither a hive nor a fire ants' nest.
    const std::string& tune = Music::Playing();
    if (tune == "music/hive" || tune == "music/dungeon") SoundFxs::MusicBG();
}
