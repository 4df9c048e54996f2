#pragma once

#include <functional>

#include "platform/widgets/widget.h"

/// Entries below each other or in a grid, scrolled by finger or wheel when there are more than fit.
///
///     <list name="army" size="560 320" columns="4" gap="12">
///       <button name="creature" look="card" size="120 150"> ... </button>
///     </list>
///
/// The first child is the template of all entries and stays hidden. With `fixed="yes"` there is no template: the
/// children are the entries, for example one long text. Inactive entries leave no gap. `centred="yes"` puts a last row
/// that is not full in the middle.
class List : public Widget {
public:
    int columns = 1;
    Vec2 gap{8, 8};
    bool fixed = false;
    bool centred = false;

    /// Adds a copy of the template after the last entry. Its name is its number, from 0 on: "army/3/name".
    Object& AddEntry();
    /// Exactly `amount` entries, each written by `write`. Those that are there already are used again.
    void Fill(int amount, const std::function<void(Object& entry, int number)>& write);
    void Clear() { Fill(0, {}); }
    /// In order, inactive ones included.
    std::vector<Object*> Entries() const;

    /// Whether its content is higher than the list itself.
    bool TooLong() const { return content > view + 0.5f; }
    /// In points from the top.
    float Scrolled() const { return scrolled; }
    void ScrollTo(float points);
    /// Scrolls to the end once the entries have their places, new ones included: for chats.
    void ScrollToEnd() { toEnd = true; }
    /// Whether its end is seen.
    bool AtEnd() const { return scrolled + view + 1 > content; }
    /// Scrolls only as far as needed to show something in the list.
    void Reveal(const Object& inside);
    /// Holds it if it still glides after a pull. True if it was too fast for anybody to aim at an entry.
    bool Halt();

    void DrawAbove(Canvas& canvas, const Stand& stand) const override;
    void Arrange(Vec2 full) override;
    Vec2 Shift() const override { return {0, scrolled}; }
    bool Clips() const override { return true; }
    /// A short list on a button leaves the finger to that.
    bool TakesTouch() const override { return TooLong(); }
    void TouchBegan(Vec2 place) override;
    void TouchMoved(Vec2 place) override;
    void TouchEnded(Vec2) override;
    void TouchLost() override { held = false; }
    bool Scrolls() const override { return true; }
    void Scroll(float points) override { ScrollTo(scrolled + points); }
    void Created() override { Template(); }
    void Frame() override;

private:
    Object* Template();
    /// The part of the scroll bar that can be pulled, counted from the list's middle.
    Area Knob() const;

    Ref<Object> entry;
    float scrolled = 0, content = 0, view = 0, width = 0;
    float finger = 0, speed = 0;  // points a second, after the finger has let go
    double moved = 0;             // when the finger last moved, on the real clock
    bool held = false, onKnob = false, toEnd = false;
};
