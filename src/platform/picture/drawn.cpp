#include "platform/picture/drawn.h"

#include "platform/picture/map_drawing.h"
#include "platform/picture/painter.h"
#include "platform/stage/object.h"

Colour& Tint::Named(std::string_view name) {
    static std::map<std::string, Colour, std::less<>> tints;
    const auto found = tints.find(name);
    return found == tints.end() ? tints.emplace(name, Colour{}).first->second : found->second;
}

void Shadow::Draw(Painter& painter, const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, float alpha,
                  bool once) const {
    constexpr Colour shade{0, 0.06f, 0.11f};  // cool, never grey
    const Vec2 start = lowerLeft + Vec2{0.6f, -1} * (high / 100);
    const float covers = 0.89f * dark * alpha, blur = 0.008f + 0.2f * high / 100;
    if (!once) {
        const uint32_t colour = Painter::Packed(shade.Alpha(covers));
        return painter.DrawShape(picture, start, right, up, colour, blur * picture.pixelsPerUnit);
    }
    // Several fainter copies around the place, which together are as dark as a single one.
    constexpr int copies = 7;
    const uint32_t colour = Painter::Packed(shade.Alpha(1 - std::pow(1 - covers, 1.0f / copies)));
    for (int i = 0; i < copies; ++i) {
        const Vec2 aside = i ? Turned({blur, 0}, 360.0f * static_cast<float>(i) / (copies - 1)) : Vec2{};
        painter.DrawShape(picture, start + aside, right, up, colour, 1);
    }
}

Drawn::Drawn() { MapDrawing::Add(*this); }
Drawn::Drawn(const Drawn& other)
    : Component(other),
      layer(other.layer),
      order(other.order),
      tint(other.tint),
      alpha(other.alpha),
      visible(other.visible),
      painted(other.painted),
      adds(other.adds),
      shadow(other.shadow),
      shared(other.shared) {
    MapDrawing::Add(*this);
}
Drawn::~Drawn() { MapDrawing::Remove(*this); }

Colour Drawn::FullTint() const {
    // Painted things get their shared tint when the backdrop is shown.
    const Colour own = tint.Alpha(tint.a * alpha);
    return shared && !painted ? own * *shared : own;
}

uint32_t Drawn::Packed(const Colour& colour) const {
    constexpr uint32_t withoutAlpha = 0xffffff;
    return Painter::Packed(colour) & (adds ? withoutAlpha : ~0u);
}

void Drawn::Expect(Object& bearer) {
    for (Object* part : bearer.Everything()) {
        if (const Drawn* drawn = part->Get<Drawn>()) drawn->Prepare(drawn->Bounds());
    }
}

size_t Drawn::Looks() const {
    size_t looks = 1;
    const auto add = [&](float value) { looks = looks * 0x9e3779b97f4a7c15 + std::hash<float>()(value); };
    const Vec2 place = owner.Position(), scale = owner.Scale();
    for (const float value :
         {place.x, place.y, scale.x, scale.y, owner.Turn(), tint.r, tint.g, tint.b, tint.a, alpha}) {
        add(value);
    }
    return looks;
}

Tween Drawn::Fade(float to, float seconds) {
    return Tweens::Value(*this, "alpha", alpha, to, seconds, [this](float value) { alpha = value; });
}
