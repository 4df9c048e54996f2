#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/stage/vec.h"

/// Short sounds and loops, by their names in `assets/sounds/names.txt`: "press", "rain".
/// Before Open nothing is heard and nothing fails; a file that is missing is noted once in the log.
class Sound {
public:
    /// Takes the sound card, or an imagined one on a machine without.
    static void Open();
    static void Close();

    /// Once, if the player wants to hear sounds; the next of its takes. Many of a kind at the same moment sound as one.
    static void Play(std::string_view name, float volume = 1);
    /// How many have been asked for so far.
    static int Asked();
    /// From a place on the map: loudest in the middle of the screen, unheard from beyond its edge.
    static void From(Vec2 place, std::string_view name);
    /// Without end until its volume is 0 again. Told anew in every frame, it falls silent with the player's switch.
    static void Loop(std::string_view name, float volume);

    /// The player's switch; given by the game at start.
    static std::function<bool()> wanted;
    /// Where the files lie; set by the main program.
    static std::string folder;
};

/// One piece of music at a time, without end. Names are as those of sounds: "music/meadow". An opening belongs to its
/// piece and is not asked for.
class Music {
public:
    /// From its first beat, as soon as the piece before it has faded away; if the player wants to hear music. What
    /// plays already goes on undisturbed.
    static void Play(std::string_view name, float fadeSeconds = 0.8f);
    /// The same, but a piece that has been heard before is faded in where it was stopped.
    static void GoOn(std::string_view name, float fadeSeconds = 0.8f);
    static void Stop(float fadeSeconds = 0.8f);
    /// "" while there is none.
    static const std::string& Playing();
    /// Until it begins anew.
    static float SecondsLeft();

    /// The player's switch; given by the game at start. What plays when it is switched off goes on until Stop.
    static std::function<bool()> wanted;
};
