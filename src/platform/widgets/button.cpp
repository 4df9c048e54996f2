#include "platform/widgets/button.h"

#include "platform/picture/canvas.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/press_sound.h"
#include "platform/widgets/waiting.h"

namespace {

constexpr float leastTouch = 44;  // points: a fingertip
constexpr Vec2 ordinarySize{150, 52};
constexpr Vec2 margin{12, 8};
constexpr float iconShare = 0.62f;  // of the smaller side
constexpr Colour ink = Colour::Hex(0x3d291b), paper = Colour::Hex(0xfff6e2), faded = Colour::Hex(0x8b7a62);
constexpr Colour asleep{0.72f, 0.7f, 0.66f, 0.75f};  // for looks without an `_off` picture

Ref<Button> inPress;

}  // namespace

void Button::SetLook(std::string_view name) {
    look = {};
    colour = name == "button_green" || name == "button_red" || name == "tab" ? paper : ink;
    lift = name.starts_with("button") ? 3 : name == "square" || name == "round" ? 2 : 0;
    if (name.empty()) return;
    const std::string full = name.find('/') == name.npos ? "ui/" + std::string(name) : std::string(name);
    // While they are not pressable, buttons of all colours look the same.
    look = {&Pictures::Get(full), Pictures::Find(full + "_pressed"),
            Pictures::Find(name.starts_with("button_") ? "ui/button_off" : full + "_off"),
            Pictures::Find(full + "_selected")};
}

Label& Button::Text() {
    if (!text) {
        Object* child = owner.Child("text");
        text = child ? child->Get<Label>() : nullptr;
    }
    if (!text) {
        text = owner.AddChild("text").Add<Label>();
        text->font = Font::Title;
    }
    return *text;
}

Image& Button::Icon() {
    if (!icon) {
        Object* child = owner.Child("icon");
        icon = child ? child->Get<Image>() : nullptr;
    }
    if (!icon) icon = owner.AddChild("icon").Add<Image>();
    return *icon;
}

Vec2 Button::OwnSize() const {
    if (!look.ordinary) return {leastTouch, leastTouch};
    if (!look.ordinary->Stretches() || !text) return look.ordinary->Size();
    return ordinarySize;
}

// Icon and text stand side by side; alone, each has the middle.
void Button::Arrange(Vec2 full) {
    const Vec2 room = full - margin * 2;
    const float side = icon && icon->owner.Active() ? iconShare * std::min(full.x, full.y) : 0;
    if (text && side > 0) {
        text->size = {room.x - side - 6, room.y};
        text->owner.SetLocalPosition({(side + 6) / 2, 0});
        icon->owner.SetLocalPosition({(side - room.x) / 2, 0});
    } else if (text) {
        text->size = room;
    }
    if (text) text->colour = TextColour();
    if (icon) icon->size = {side, side};
    Fade();
}

/// Darkens the light texts on it while it is not pressable, since they could not be read on its pale face.
void Button::Fade() {
    if (colour != paper || !look.off || std::exchange(pale, !pressable) == !pressable) return;
    for (Object* part : owner.Everything()) {
        Label* label = part->Get<Label>();
        if (label && label->colour == (pale ? paper : faded)) label->colour = pale ? faded : paper;
    }
}

// The pictures of selected buttons are light, whatever the others are.
Colour Button::TextColour() const {
    if (!pressable && look.off) return faded;
    return selected && look.selected ? ink : colour;
}

const Picture* Button::Face() const {
    if (!pressable && look.off) return look.off;
    if (held && look.pressed) return look.pressed;
    return selected && look.selected ? look.selected : look.ordinary;
}

void Button::Draw(Canvas& canvas, const Stand& stand) const {
    const Picture* face = Face();
    if (face) canvas.Draw(*face, stand.Box(), !pressable && !look.off ? asleep : Colour());
}

// Draws the ring on the button's face, which is drawn again over the text and icon. Both fade in, so that nothing
// flashes when the answer comes at once.
void Button::DrawAbove(Canvas& canvas, const Stand& stand) const {
    constexpr double appears = 0.12;  // seconds
    if (!Waits()) return;
    const auto seen = static_cast<float>(std::min((Clock::Real() - waitsSince) / appears, 1.0));
    if (const Picture* face = Face()) canvas.Draw(*face, stand.Box(), Colour().Alpha(0.9f * seen));
    const float side = std::min({stand.size.x, stand.size.y, 64.0f}) * 0.6f;
    Waiting::DrawRing(canvas, {stand.middle + Vec2{0, lift}, {side, side}}, colour.Alpha(seen));
}

// A look without a `_pressed` picture gets a little smaller under the finger.
Widget::Stand Button::StandIn(const Stand& outer) const {
    Stand stand = Widget::StandIn(outer);
    if (held && !look.pressed) stand.scale *= 0.94f;
    return stand;
}

Vec2 Button::Shift() const { return {0, held && look.pressed ? lift - 3 : lift}; }

bool Button::Has(Vec2 inside, Vec2 full) const {
    return shown && Area{{}, {std::max(full.x, leastTouch), std::max(full.y, leastTouch)}}.Has(inside);
}

void Button::Press() {
    if (!Pressable()) return;
    const PressSound sound;
    const struct Current {
        Ref<Button> before;
        explicit Current(Button& button) : before(std::exchange(inPress, button)) {}
        ~Current() { inPress = before; }
    } current(*this);
    // A copy, since the handler may give the button another one.
    if (const auto handler = pressed.Kept()) handler();
}

Button* Button::InPress() { return inPress.Get(); }

std::string Button::BeginWait() {
    if (!Waits()) waitsSince = Clock::Real();
    return awaited.emplace_back(Subject());
}

void Button::EndWait(const std::string& subject) {
    const auto ended = std::ranges::find(awaited, subject);
    if (ended != awaited.end()) awaited.erase(ended);
}

void Button::TouchBegan(Vec2) { touched = held = true; }
void Button::TouchMoved(Vec2 place) { held = touched && Has(place, FullSize()); }
void Button::TouchEnded(Vec2 place) {
    const bool counts = touched && Has(place, FullSize());
    touched = held = false;
    if (counts) Press();
}
void Button::TouchLost() { touched = held = false; }

void Button::Disabled() {
    Widget::Disabled();
    touched = held = false;
}
