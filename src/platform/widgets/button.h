#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/colour.h"
#include "platform/widgets/callback.h"
#include "platform/widgets/widget.h"

class Image;
class Label;
struct Picture;

/// Something to press. A press counts once for each touch, when the finger is lifted on it.
///
///     <button name="build" at="0 -210" says="confirm"/>
///     <button name="home" look="square" icon="icon/home"/>
///
/// A look is a picture of `ui/`: "button", "button_green", "button_red", "square", "round", "close", "tab", "card", or
/// any other picture by its full name. Its variants `_pressed`, `_off` and `_selected` are used where they exist.
/// `look=""` shows only the text and icon. `says` makes the label "text", `icon` the image "icon".
class Button : public Widget {
public:
    Callback<void()> pressed;
    /// The chosen one among tabs or cards.
    bool selected = false;
    /// Of its text. SetLook sets the one that fits the look.
    Colour colour;

    void SetLook(std::string_view name);
    /// The label and the image on it, made if there are none yet. They share the button's room and stay inside it.
    Label& Text();
    Image& Icon();

    /// As a finger does: nothing happens while it is not pressable.
    void Press();
    /// The button whose `pressed` is running, or null. If `pressed` waits for an answer, it calls BeginWait on it.
    static Button* InPress();
    /// Shows a turning ring and cannot be pressed, until `EndWait` was called as many times. Only what it stands for
    /// now has to wait (see Widget::StandFor): once it stands for something else, it can be pressed for that. Returns
    /// what `EndWait` needs.
    std::string BeginWait();
    void EndWait(const std::string& subject);
    /// A finger is down on it.
    bool Held() const { return held; }

    Vec2 OwnSize() const override;
    void Arrange(Vec2 full) override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    void DrawAbove(Canvas& canvas, const Stand& stand) const override;
    Stand StandIn(const Stand& outer) const override;
    Vec2 Shift() const override;
    bool TakesTouch() const override { return true; }
    bool Pressable() const override { return pressable && !Waits(); }
    bool Has(Vec2 inside, Vec2 full) const override;
    void TouchBegan(Vec2 place) override;
    void TouchMoved(Vec2 place) override;
    void TouchEnded(Vec2 place) override;
    void TouchLost() override;
    void Disabled() override;

private:
    const Picture* Face() const;
    Colour TextColour() const;
    void Fade();
    bool Waits() const { return !awaited.empty() && std::ranges::count(awaited, Subject()); }

    struct {
        const Picture *ordinary = nullptr, *pressed = nullptr, *off = nullptr, *selected = nullptr;
    } look;
    float lift = 0;  // how far its face's middle is above the whole picture's, which has a lip and a shadow
    Ref<Label> text;
    Ref<Image> icon;
    bool touched = false, held = false;
    bool pale = false;                 // whether its texts were darkened (see Fade)
    std::vector<std::string> awaited;  // what it stood for when it began to wait
    double waitsSince = 0;
};
