#include "platform/widgets/slider.h"

#include "platform/picture/canvas.h"

namespace {
const Picture& Knob() { return Pictures::Get("ui/knob"); }
// How far the knob's middle can move from the slider's: the whole knob stays inside.
float Reach(float width) { return width / 2 - Knob().Size().x / 2; }
}  // namespace

float Slider::Allowed(float wanted) const { return std::nearbyint(std::clamp(wanted, least, std::max(least, most))); }

void Slider::Set(float now) {
    const float before = value;
    SetSilently(now);
    if (value != before && changed) changed(value);
}

void Slider::SetLimits(float from, float to) {
    least = from;
    most = to;
    SetSilently(value);
}

Vec2 Slider::OwnSize() const { return {240, Knob().Size().y}; }

void Slider::Draw(Canvas& canvas, const Stand& stand) const {
    const float reach = Reach(stand.size.x), share = most > least ? (value - least) / (most - least) : 0;
    const float knob = stand.middle.x - reach + 2 * reach * share;
    const Colour tint = Colour().Alpha(pressable ? 1 : 0.5f);
    const Picture &groove = Pictures::Get("ui/slider"), &filled = Pictures::Get("ui/slider_fill");
    const Area line{stand.middle, {stand.size.x, groove.Size().y}};
    canvas.Draw(groove, line, tint);
    const float length = knob - line.Left();
    canvas.Draw(filled, {{line.Left() + length / 2, line.middle.y}, {length, line.size.y}}, tint);
    canvas.Draw(Knob(), {{knob, stand.middle.y}, {}}, pressable ? Colour() : Colour{0.85f, 0.83f, 0.8f, 1});
}

bool Slider::Has(Vec2 inside, Vec2 full) const {
    return shown && Area{{}, {full.x, std::max(full.y, 44.0f)}}.Has(inside);
}

void Slider::TouchBegan(Vec2 place) {
    before = value;
    TouchMoved(place);
}

void Slider::TouchMoved(Vec2 place) {
    const float reach = Reach(FullSize().x);
    Set(least + (most - least) * std::clamp((place.x + reach) / (2 * reach), 0.0f, 1.0f));
}
