#pragma once

#include <cstdint>

#include "platform/stage/vec.h"

class Object;
class Widget;

/// Decides which presses count, so that players only set off what they have read. It guards all widgets and the map:
///
/// - What comes by itself can't be pressed for half a second. What a press opens answers at once, unless the server had
///   to be asked first.
/// - Quick presses on one spot belong to what the first of them met. So a double click on a card doesn't also confirm
///   the question that the card opens.
/// - A finger only does what it came down for. If the button stands for something else by now (see Widget::StandFor),
///   lifting the finger does nothing.
///
/// Buttons for fights always answer at once (see Widget::quick). Only a double click doesn't also press the button that
/// takes the first one's place: "Retreat" after "Attack". After "Drop", the player walks on (see Widget::yields).
class TapGuard {
public:
    /// A widget has come into the scene, has moved, or stands for something else.
    struct Change {
        uint64_t number = 0;  ///< each has its own
        bool byPress = false;
        double at = 0;  ///< on this class's clock; 0 if a press caused it

        static Change Now();
        /// To be called in every frame in which the widget is not drawn yet.
        void StaysUnseen();
    };

    /// What a press sets off. All presses on the map are the same.
    struct Target {
        const Widget* widget = nullptr;  // only compared, since it may be gone
        uint64_t change = 0;             // the latest one, of the widget or of anything around it
        bool operator==(const Target&) const = default;
    };
    static Target TargetOf(const Widget* widget);

    /// Begins a frame.
    static void Advance();
    /// Whether a finger is heard that comes down now. `widget` is the one under it, null for the map; `place` is on the
    /// canvas.
    static bool Hears(const Widget* widget, Vec2 place);
    /// A finger has come down: answers the same, and remembers it.
    static bool Press(Widget* widget, Vec2 place);
    static void Lift(Vec2 place);
    static void Forget();

    /// While one exists, the object handles a finger, and what changes was caused by that.
    class Handling {
    public:
        explicit Handling(const Object& touched);
        ~Handling();
        Handling(const Handling&) = delete;
        Handling& operator=(const Handling&) = delete;

    private:
        bool quick;
    };
};
