#include "platform/picture/sprite.h"

#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"

namespace {

// Seconds after a blow.
constexpr float white = 0.05f, thrown = 0.08f, back = 0.3f;
constexpr double seen = 0.4;  // between two blows that show: a creature must stay recognisable while fifty ants bite it

}  // namespace

void Sprite::Recoil(Vec2 way) {
    if (Clock::Real() - hitAt < seen) return;
    recoil = way;
    hitAt = Clock::Real();
}

Vec2 Sprite::Thrown() const {
    const auto passed = static_cast<float>(Clock::Real() - hitAt);
    if (passed < 0 || passed > back) return {};
    const float left = (back - passed) / (back - thrown);
    return recoil * (passed < thrown ? passed / thrown : left * left);
}

void Sprite::Show(const Picture& shown) {
    picture = &shown;
    skinned = skin.empty() ? picture : &Pictures::InSet(*picture, skin);
}

void Sprite::SetSkin(std::string_view set) {
    skin = set;
    Show(*picture);
}

void Sprite::Prepare(const Area&) const { Textures::Prepare(skinned->page); }

Area Sprite::Bounds() const {
    const Vec2 scale = owner.Scale();
    const Vec2 full = (size.x > 0 ? size : skinned->Size()) * scale;
    // Large enough for every turn and every pivot.
    const float reach = 2 * (std::abs(full.x) + std::abs(full.y));
    return {owner.Position(), {reach, reach}};
}

void Sprite::Draw(Painter& painter, int pass) const {
    const Vec2 scale = owner.Scale() * Vec2{flipX ? -1.0f : 1.0f, flipY ? -1.0f : 1.0f};
    const Vec2 full = size.x > 0 ? size : skinned->Size();
    const float turn = owner.Turn() / degreesPerRadian;
    const float cosine = std::cos(turn), sine = std::sin(turn);
    const Vec2 right = Vec2{cosine, sine} * (full.x * scale.x);
    const Vec2 up = Vec2{-sine, cosine} * (full.y * scale.y);
    const Vec2 lowerLeft = owner.Position() + Thrown() - right * skinned->pivot.x - up * skinned->pivot.y;
    // First pass: the shadows of all sprites; then their rims; last the sprites themselves.
    const bool last = pass + 1 == Passes();
    if (!last && pass == 0 && shadow.high > 0)
        return shadow.Draw(painter, *skinned, lowerLeft, right, up, alpha, painted);
    if (!last) {
        constexpr Vec2 aside{-0.026f, 0.026f};
        const uint32_t light = Painter::Packed(rim->Alpha(rim->a * alpha));
        return painter.DrawShape(*skinned, lowerLeft + aside, right, up, light);
    }
    const uint32_t colour = Packed();
    if (size.x > 0 && skinned->Stretches()) {
        painter.DrawStretched(*skinned, lowerLeft, right, up, full, colour);
    } else {
        painter.Draw(*skinned, lowerLeft, right, up, colour);
    }
    const double passed = Clock::Real() - hitAt;
    if (passed >= 0 && passed < white) painter.DrawShape(*skinned, lowerLeft, right, up, Painter::Packed({}));
}

size_t Sprite::Looks() const {
    const auto shown = reinterpret_cast<size_t>(skinned) + 2 * flipX + flipY;
    return Drawn::Looks() ^ (shown * 31 + std::hash<float>()(size.x + 7 * size.y));
}
