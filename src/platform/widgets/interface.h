#pragma once

#include <string>
#include <string_view>

#include "platform/stage/vec.h"

class Object;
class Widget;

/// All widgets together: draws them and gives them the fingers.
class Interface {
public:
    /// Takes its place in the frame (see Stage) and on the canvas; after the window was opened.
    static void Open();

    /// The front-most widget at a screen place; one that lets fingers through does not count.
    static Widget* At(Vec2 screen);
    /// The widget that gets a finger put on this one: the button under a label.
    static Widget* TouchedWith(Widget* front);

    /// Whether a finger came down in this frame on anything but an object and what is in it.
    static bool TouchedOutside(const Object& object);

    /// What a script finds when it wants to touch something.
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
