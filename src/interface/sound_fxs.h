#pragma once

#include <string_view>

#include "platform/stage/vec.h"

/// The short sounds of the interface and of the map, and the choice of music. Both only start if the player has them
/// switched on.
class SoundFxs {
public:
    static void MenuClick();   ///< most buttons
    static void MenuClick2();  ///< something was bought or begun
    static void MenuOpen();
    static void Tick();  ///< a letter appears
    static void Notice();
    static void Hit();
    static void FuseOk();
    static void FuseFail();
    static void Spin();
    static void Secret();

    /// Any sound that comes from a place on the map: loudest in the middle of the screen, unheard from beyond its edge.
    static void From(Vec2 place, std::string_view name);

    /// How near the hive's bees are: 0 out of hearing, 1 all around.
    static void ApproachBees(float nearness);

    static void MusicBG();
    static void MusicDung();
    static void MusicBee();
    static void EndMusicBee();
    static void DisableAllMusic();
    /// Plays the music that suits the place where the player is.
    static void ResumeMusic();
};
