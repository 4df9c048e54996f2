#pragma once

#include "platform/picture/camera.h"
#include "platform/stage/component.h"
#include "platform/stage/tween.h"
#include "platform/widgets/tap_guard.h"

class Canvas;

/// A part of the interface: something that lies over the map, at a place counted in points of the canvas (see Canvas).
///
/// A place counts from the middle of the parent (at top level, of the canvas) to the middle of the widget. With an
/// anchor it counts from that edge of the parent to the same edge of the widget: `anchor="right top" at="-20 -20"`
/// keeps 20 points away from the upper right corner, in a window of any shape. Later siblings lie above earlier ones.
///
/// *Shown* and *pressable* are two things: a widget that is not pressable is still seen, and still lets no finger
/// through. To remove a widget with everything in it, make its object inactive.
///
/// In layouts all widgets know `size`, `anchor`, `covers="yes"`, `alpha`, `pressable="no"`, `touch="no"`,
/// `quick="yes"`, `yields="yes"` and, at top level, `order`.
class Widget : public Component {
public:
    /// In points. 0: as large as its picture or text needs.
    Vec2 size;
    /// -1 left or bottom, 0 the middle, 1 right or top.
    Vec2 anchor;
    /// As large as its parent, whatever `size` says.
    bool covers = false;
    /// For itself and everything in it.
    float alpha = 1;
    /// No: hides its own picture, but not the widgets in it.
    bool shown = true;
    bool pressable = true;
    /// No: fingers go through it.
    bool touchable = true;
    /// For fights: answers to every press at once, with everything in it (see TapGuard).
    bool quick = false;
    /// Once it has gone, the next tap in its place is meant for the map, however soon it comes.
    bool yields = false;
    /// At top level, widgets with a higher order lie above the others.
    int order = 0;

    /// Says whom or what it stands for now, with everything in it: a player's id, a chamber and its level. Call it
    /// where a row or page is filled that may change under a finger: a finger that came down for something else is lost
    /// then. Saying the same again changes nothing.
    void StandFor(std::string_view what);
    /// What was said of it and of all that it lies in.
    std::string Subject() const;
    TapGuard::Change LastChange() const { return change; }
    /// It is in the scene, but isn't drawn yet.
    void StaysUnseen() { change.StaysUnseen(); }

    /// It was moved, with everything in it, but not by a finger. If that is as far as a row, nobody can press it for a
    /// moment; a finger that is already down stays with it.
    void MovedByItself(float points);
    /// Puts it to its place in a list. It moves when the row above it has gone.
    void SettleAt(Vec2 place);

    /// Changes `alpha` over time, on the real clock.
    Tween Fade(float to, float seconds);

    /// Where something is on the canvas. `size` is its size before scaling.
    struct Stand {
        Vec2 middle;
        Vec2 size;
        float scale = 1;
        float turn = 0;

        Area Box() const { return {middle, size}; }
        Vec2 ToCanvas(Vec2 inside) const { return middle + Turned(inside * scale, turn); }
        Vec2 ToInside(Vec2 canvas) const { return Turned(canvas - middle, -turn) / std::max(scale, 0.001f); }
    };
    /// Also of objects without a widget: they only group others.
    static Stand StandOf(const Object& object);
    /// The same, if the stand of its parent is already known. `widget` is the object's own or null.
    static Stand StandOf(const Object& object, const Widget* widget, const Stand& outer);
    /// What it covers on the canvas now.
    Area Place() const;

    // --- For each kind of widget to override ---

    /// Its width and height where `size` is 0.
    virtual Vec2 OwnSize() const { return {}; }
    Vec2 FullSize() const;
    /// Draws the widget itself, before those in it.
    virtual void Draw(Canvas&, const Stand&) const {}
    /// Draws over the widgets in it.
    virtual void DrawAbove(Canvas&, const Stand&) const {}
    virtual Stand StandIn(const Stand& outer) const;
    /// The stand from which the places of the widgets in it count.
    Stand Inside(Stand own) const {
        own.middle = own.ToCanvas(Shift());
        return own;
    }
    virtual float Opacity() const { return alpha; }
    /// How far the widgets in it are moved: in a list that was scrolled, on the face of a pressed button.
    virtual Vec2 Shift() const { return {}; }
    /// Puts the widgets in it into place, before they are drawn or touched.
    virtual void Arrange(Vec2 /*full*/) {}
    /// Whether the widgets in it are cut off at its edges.
    virtual bool Clips() const { return false; }
    /// Whether it lies over everything else, whatever its parent: the options of a drop-down list.
    virtual bool OnTop() const { return false; }
    /// Whether its place is on the map, not in its parent.
    virtual bool OnMap() const { return false; }

    /// Whether a place, counted from its middle, is on it. `full` is its size now.
    virtual bool Has(Vec2 inside, Vec2 full) const { return shown && Area{{}, full}.Has(inside); }
    /// Whether it handles touches. Other widgets leave them to their parents.
    virtual bool TakesTouch() const { return false; }
    /// Whether it handles touches now.
    virtual bool Pressable() const { return pressable; }
    // A finger that came down on it belongs to it until it is lifted. Places count from its middle.
    virtual void TouchBegan(Vec2) {}
    virtual void TouchMoved(Vec2) {}
    virtual void TouchEnded(Vec2) {}
    /// Something else took the finger over, such as a list that is scrolled.
    virtual void TouchLost() {}
    /// Whether it can be scrolled: then it takes over fingers that pull up or down, and the mouse wheel.
    virtual bool Scrolls() const { return false; }
    virtual void Scroll(float /*points*/) {}

    // Overrides must call these, too.
    void Enabled() override;
    void Disabled() override;

    /// All that are in the scene, in no order.
    static const std::vector<Widget*>& InScene();

private:
    std::string standsFor;
    TapGuard::Change change;
    std::optional<Vec2> settled;
    size_t place = 0;  // its index in InScene()
};
