/*
 * Turns calls from the interface and the map into the names of sounds and tracks for `Sound` and
 * `Music`, and keeps no state of its own. `ResumeMusic` alone makes a choice, from the dungeon and
 * the bee mode in `Puntos`.
 */
#include "interface/sound_fxs.h"

#include "platform/sound/sound.h"
#include "state/dungeon.h"
#include "state/home_map.h"

// `Sound` itself checks whether the player has sounds switched on.
void SoundFxs::MenuClick() { Sound::Play("press"); }
void SoundFxs::MenuClick2() { Sound::Play("build_start"); }
void SoundFxs::MenuOpen() { Sound::Play("open"); }
void SoundFxs::Tick() { Sound::Play("tick"); }
void SoundFxs::Notice() { Sound::Play("notice"); }
void SoundFxs::Hit() { Sound::Play("hit"); }
void SoundFxs::FuseOk() { Sound::Play("fuse_ok"); }
void SoundFxs::FuseFail() { Sound::Play("fuse_fail"); }
void SoundFxs::Spin() { Sound::Play("spin"); }
void SoundFxs::Secret() { Sound::Play("secret"); }

void SoundFxs::From(Vec2 place, std::string_view name) { Sound::From(place, name); }

void SoundFxs::ApproachBees(float nearness) {
    constexpr float beebuzz = 0.619f;
    Sound::Loop("bees", beebuzz * nearness);
}

void SoundFxs::MusicBG() { Music::GoOn("music/meadow"); }
void SoundFxs::MusicDung() { Music::Play("music/dungeon"); }
void SoundFxs::MusicBee() { Music::Play("music/hive"); }
void SoundFxs::EndMusicBee() { MusicBG(); }
void SoundFxs::DisableAllMusic() { Music::Stop(); }

void SoundFxs::ResumeMusic() {
    if (Puntos.dungeon.dungeon) return MusicDung();
    if (Puntos.map.beemode) return MusicBee();
    // The hive's track is left playing here even when bee mode is off; `EndMusicBee` is what
    // switches back to the meadow.
    if (Music::Playing() != "music/hive") MusicBG();
}
