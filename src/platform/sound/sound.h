#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/stage/vec.h"

/// Short sounds and loops, by their names in `assets/sounds/names.txt`: "press", "rain".
/// Until the sound card is open nothing is heard and nothing fails; a file that is missing is noted once in the log.
class Sound {
public:
    /// Begins to open the sound card. Nobody waits for it: that may take long.
    static void Open();
    static void Close();
    /// Whether it is open.
    static bool Ready();

    /// Plays a sound once, if the player has sounds switched on. If there are several takes of it, they are played in
    /// turn. The same sound asked for many times at once is played only once.
    static void Play(std::string_view name, float volume = 1);
    /// How often Play was called so far, whether anything was heard or not.
    static int Asked();
    /// Plays a sound at a place on the map: loudest in the middle of the screen, silent beyond its edge.
    static void From(Vec2 place, std::string_view name);
    /// Plays a sound in a loop until called with volume 0. Call it in every frame, so that the sound also ends when
    /// the player switches sounds off.
    static void Loop(std::string_view name, float volume);

    /// Whether the player has sounds switched on; set by the game at the start.
    static std::function<bool()> wanted;
    /// Where the files lie; set by the main program.
    static std::string folder;
};

/// Plays one piece of music at a time, in a loop. Pieces are named like sounds: "music/meadow". If a piece has an
/// opening, that is played once before the loop.
class Music {
public:
    /// Plays a piece from its beginning, as soon as the one before has faded out, if the player has music switched on.
    /// Does nothing if the piece is already playing.
    static void Play(std::string_view name, float fadeSeconds = 0.8f);
    /// The same, but a piece that has been heard before is faded in where it was stopped.
    static void GoOn(std::string_view name, float fadeSeconds = 0.8f);
    static void Stop(float fadeSeconds = 0.8f);
    /// "" while no music plays.
    static const std::string& Playing();
    /// Until the piece begins anew.
    static float SecondsLeft();

    /// Whether the player has music switched on; set by the game at the start. Switching it off doesn't end the piece
    /// that is playing: that takes a Stop.
    static std::function<bool()> wanted;
};
