#pragma once

#include <string>
#include <string_view>

#include "platform/stage/vec.h"

class Object;
class Widget;

/// Draws all widgets and passes the player's touches to them.
class Interface {
public:
    /// Connects the interface to the frame (see Stage::Hooks) and to the canvas; call it after the window was opened.
    static void Open();

    /// The front-most widget at a screen place; one that lets fingers through does not count.
    static Widget* At(Vec2 screen);
    /// The widget that gets the touches on this one: the button under a label.
    static Widget* TouchedWith(Widget* front);

    /// Whether a finger is heard that comes down there now: neither a widget nor the map notices one that comes too
    /// soon (see TapGuard).
    static bool Hears(Vec2 screen);

    /// Whether a finger came down in this frame anywhere outside of an object and the widgets in it.
    static bool TouchedOutside(const Object& object);

    /// Where a script can press a widget, or why it cannot.
    struct Aim {
        Widget* widget = nullptr;
        /// Why a finger cannot press it: it is hidden, covered (by what), not pressable. "" when it can.
        std::string obstacle;
        /// Where to put the finger, on the screen.
        Vec2 screen;
    };
    /// `path` is the path of an object or its tail: "build" or "BuildWindow/build". Scrolls lists, as a player would.
    static Aim PressPath(std::string_view path);
    /// The object with such a path: one in the scene if possible, else a hidden one, else null.
    static Object* Find(std::string_view path);
};
