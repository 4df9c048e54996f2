/*
 * Keeps a colour as hue, strength and brightness and works out red, green and blue when asked. Set
 * and the finger both alter that choice, and changed is called only if the rounded colour differs
 * afterwards. Draw and the touch methods share Field, so a knob stands where the finger chose it.
 */
#include "platform/widgets/picker.h"

#include "platform/picture/canvas.h"

namespace {

constexpr float stripWidth = 30, gap = 14;

float Share(float place, float from, float to) { return std::clamp((place - from) / (to - from), 0.0f, 1.0f); }

/// Colours as they are written down: two hexadecimal digits for each part.
Colour Rounded(const Colour& colour) {
    const auto part = [](float share) { return std::nearbyint(std::clamp(share, 0.0f, 1.0f) * 255) / 255; };
    return {part(colour.r), part(colour.g), part(colour.b), 1};
}

void DrawFrame(Canvas& canvas, const Area& inside) {
    canvas.Draw(Pictures::Get("ui/picker_frame"), {inside.middle, inside.size + Vec2{6, 6}});
}

void DrawKnob(Canvas& canvas, Vec2 place, const Colour& colour) {
    canvas.Draw(Pictures::Get("ui/picker_knob"), {place, {}});
    canvas.Fill({place, {16, 16}}, colour, 8);
}

}  // namespace

// --- The colour ---

Colour Picker::ColourOf(const Choice& choice) {
    // Each part is full up to a sixth of the hue circle away from its own hue and falls to nothing
    // over the next sixth. At hue 0 red gets 2, clamped to 1, while green and blue get 0, so full
    // strength leaves pure red.
    const auto part = [&](float turn) {
        const float way = std::abs(std::fmod(choice.hue * 6 + turn, 6.0f) - 3) - 1;
        return choice.brightness * (1 + choice.strength * (std::clamp(way, 0.0f, 1.0f) - 1));
    };
    return Rounded({part(0), part(4), part(2), 1});
}

Colour Picker::Value() const { return ColourOf(choice); }

void Picker::SetSilently(const Colour& now) {
    const Colour wanted = Rounded(now);
    // The choice is finer than the rounded colour, so an equal colour must not overwrite it.
    if (wanted == Value()) return;
    const auto [least, most] = std::minmax({wanted.r, wanted.g, wanted.b});
    const float range = most - least;
    choice.brightness = most;
    if (most > 0) choice.strength = range / most;
    // Greys, black included, stop here: the division below would be by zero.
    if (range == 0) return;
    const float sixth = most == wanted.r   ? (wanted.g - wanted.b) / range
                        : most == wanted.g ? 2 + (wanted.b - wanted.r) / range
                                           : 4 + (wanted.r - wanted.g) / range;
    // Red 1, green 0 and blue 0.2 give -0.2, which becomes 5.8 sixths.
    choice.hue = (sixth < 0 ? sixth + 6 : sixth) / 6;
}

void Picker::Set(const Colour& now) {
    const Colour last = Value();
    SetSilently(now);
    if (Value() != last && changed) changed(Value());
}

void Picker::Choose(const Choice& now) {
    const Colour last = Value();
    // Stored even if the colour stays the same: on a grey the hue can move without a call.
    choice = now;
    if (Value() != last && changed) changed(Value());
}

// --- The picture ---

Area Picker::Field(Area full) const {
    // Of 320 points the field takes 276, from -160 to 116, and the strip takes the last 30.
    return {full.middle - Vec2{(stripWidth + gap) / 2, 0}, full.size - Vec2{stripWidth + gap, 0}};
}

Area Picker::Strip(Area full) const {
    return {{full.Right() - stripWidth / 2, full.middle.y}, {stripWidth, full.size.y}};
}

void Picker::Draw(Canvas& canvas, const Stand& stand) const {
    const Area field = Field(stand.Box()), strip = Strip(stand.Box());
    canvas.BeginAlpha(pressable ? 1 : 0.5f);
    canvas.Fill(field, ColourOf({choice.hue, 1, 1}));
    canvas.Draw(Pictures::Get("ui/picker_pale"), field);
    canvas.Draw(Pictures::Get("ui/picker_dark"), field);
    DrawFrame(canvas, field);
    canvas.Draw(Pictures::Get("ui/picker_hues"), strip);
    DrawFrame(canvas, strip);
    DrawKnob(canvas,
             {Lerp(field.Left(), field.Right(), choice.strength), Lerp(field.Bottom(), field.Top(), choice.brightness)},
             Value());
    DrawKnob(canvas, {strip.middle.x, Lerp(strip.Bottom(), strip.Top(), choice.hue)}, ColourOf({choice.hue, 1, 1}));
    canvas.EndAlpha();
}

// --- The finger: it keeps changing the part where it came down, even after leaving that ---

void Picker::TouchBegan(Vec2 place) {
    before = choice;
    onStrip = place.x > Field({{}, FullSize()}).Right() + gap / 2;
    TouchMoved(place);
}

void Picker::TouchMoved(Vec2 place) {
    const Area field = Field({{}, FullSize()});
    Choice now = choice;
    if (onStrip) {
        // The strip is as high as the field, so the field's edges serve for both.
        now.hue = Share(place.y, field.Bottom(), field.Top());
    } else {
        now.strength = Share(place.x, field.Left(), field.Right());
        now.brightness = Share(place.y, field.Bottom(), field.Top());
    }
    Choose(now);
}
