#pragma once

#include <string>

#include "platform/stage/vec.h"

/// The game's one window, or a picture in memory where there is no display.
///
/// *Screen* places are pixels from the lower left corner, y up; *viewport* places run from 0 to 1 over the same area.
class Window {
public:
    struct Settings {
        std::string title = "Burrowick";
        int width = 1280;
        int height = 720;
        bool visible = true;    ///< no: draws into memory, for scripts and tests
        bool resizable = true;  ///< no: scripts get exactly the size they ask for
    };
    /// Opens the window and has every frame drawn in it (see Stage). If that isn't possible, throws an error whose text
    /// is for the player.
    static void Open(const Settings& settings);
    static void Open() { Open(Settings()); }
    static void Close();
    /// Takes it from the screen while the game still has something to finish.
    static void Hide();
    static bool IsOpen();
    /// Whether this machine could show a window; finds out without opening one.
    static bool HasDisplay();

    /// In pixels.
    static Vec2 Size();

    /// The screen place of a mouse or finger event, which SDL counts in points from the upper left.
    static Vec2 FromPointer(float x, float y);

    /// Shows what was drawn.
    static void Present();
    /// Writes the last drawn picture as PNG; throws when the file cannot be written.
    static void SaveScreenshot(const std::string& file);
};
