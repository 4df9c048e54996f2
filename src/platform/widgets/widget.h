#pragma once

#include "platform/picture/camera.h"
#include "platform/stage/component.h"
#include "platform/stage/tween.h"

class Canvas;

/// A part of the interface: something that lies over the map, at a place counted in points of the canvas (see Canvas).
///
/// Places count from the middle of what it stands in. One that is anchored to an edge counts from there, and so does
/// its own edge: `anchor="right top" at="-20 -20"` keeps 20 points away from the upper right corner, in a window of any
/// shape. Siblings later in order lie above earlier ones.
///
/// *Shown* and *pressable* are two things: what is not pressable still lies there and lets no finger through.
/// To take something away with all that is in it, make its object inactive.
///
/// In layouts all widgets know `size`, `anchor`, `covers="yes"`, `alpha`, `shown="no"`, `pressable="no"`, `touch="no"`
/// and, at top level, `order`.
class Widget : public Component {
public:
    /// In points. 0 is what it needs by itself: the size of its picture, of its text.
    Vec2 size;
    /// -1 left or bottom, 0 the middle, 1 right or top.
    Vec2 anchor;
    /// As large as what it stands in, whatever `size` says.
    bool covers = false;
    /// Of itself and all that is in it.
    float alpha = 1;
    /// Only its own picture; what is in it stays.
    bool shown = true;
    bool pressable = true;
    /// No: fingers go through it.
    bool touchable = true;
    /// Of those at top level the higher lies above.
    int order = 0;

    /// Changes `alpha` over time, on the real clock.
    Tween Fade(float to, float seconds);

    /// How something stands on the canvas. Its size counts before it is scaled.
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
    /// The same, where the stand of what it belongs to is known already. `widget` is the object's own or null.
    static Stand StandOf(const Object& object, const Widget* widget, const Stand& outer);
    /// What it covers on the canvas now.
    Area Place() const;

    // --- What a kind of widget makes of itself ---

    /// What it takes up where `size` is 0.
    virtual Vec2 OwnSize() const { return {}; }
    Vec2 FullSize() const;
    /// Draws itself; what is in it follows.
    virtual void Draw(Canvas&, const Stand&) const {}
    /// Draws over what is in it.
    virtual void DrawAbove(Canvas&, const Stand&) const {}
    virtual Stand StandIn(const Stand& outer) const;
    /// Where places of what is in it count from.
    Stand Inside(Stand own) const {
        own.middle = own.ToCanvas(Shift());
        return own;
    }
    virtual float Opacity() const { return alpha; }
    /// How far what is in it is moved: contents that were scrolled, the face of a pressed button.
    virtual Vec2 Shift() const { return {}; }
    /// Puts what is in it into place, before it is drawn or touched.
    virtual void Arrange(Vec2 /*full*/) {}
    /// What is in it shows only inside of it.
    virtual bool Clips() const { return false; }
    /// Lies over everything else, wherever it stands: the options of a drop-down list.
    virtual bool OnTop() const { return false; }
    /// Stands on the map, not on what its object belongs to.
    virtual bool OnMap() const { return false; }

    /// Whether a place, counted from its middle, is on it. `full` is its size now.
    virtual bool Has(Vec2 inside, Vec2 full) const { return shown && Area{{}, full}.Has(inside); }
    /// Whether it does something with fingers. Others leave them to what they stand in.
    virtual bool TakesTouch() const { return false; }
    /// Whether it does so now.
    virtual bool Pressable() const { return pressable; }
    // A finger that came down on it belongs to it until it is lifted. Places count from its middle.
    virtual void TouchBegan(Vec2) {}
    virtual void TouchMoved(Vec2) {}
    virtual void TouchEnded(Vec2) {}
    /// Something else took the finger over, such as a list that is scrolled.
    virtual void TouchLost() {}
    /// Whether it is a list, which takes over fingers that pull, and turns of the wheel.
    virtual bool Scrolls() const { return false; }
    virtual void Scroll(float /*points*/) {}

    // Those who override these call them too.
    void Enabled() override;
    void Disabled() override;

    /// All that are in the scene, in no order.
    static const std::vector<Widget*>& InScene();

private:
    size_t place = 0;  // among those in the scene
};
