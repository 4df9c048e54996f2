#include "platform/picture/foreground.h"

#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/stage/clock.h"

namespace {

Area Seen() {
    const Camera* camera = Camera::The();
    return camera ? camera->View() : Area{};
}

/// 0 in an oval in the middle of the screen, 1 in the corners.
float Far(Vec2 share) {
    const float far = Vec2{share.x - 0.5f, share.y - 0.5f}.Length() / 0.7072f;
    return std::pow(std::clamp((far - 0.54f) / 0.46f, 0.0f, 1.0f), 1.3f);
}

// Set in every frame by the scene's EdgeShade. If it is older than the last frame, the scene has none.
struct {
    uint64_t frame = 0;
    Area view;
    float strength = 0;
} shade;

}  // namespace

// --- Leaves in the corners ---

Area Foreground::Bounds() const { return Seen(); }

void Foreground::Prepare(const Area&) const {
    for (const Thing& thing : things) Textures::Prepare(thing.picture->page);
}

void Foreground::Draw(Painter& painter, int) const {
    const Area& view = painter.View();
    const float pixel = view.size.y / 720;
    constexpr float pixelsAUnit = 80;  // of the art
    for (const Thing& thing : things) {
        const Vec2 place = view.At((thing.corner + Vec2{1, 1}) / 2) - thing.corner * thing.inwards * pixel;
        const Vec2 size = thing.picture->Size() * (pixelsAUnit * pixel * thing.scale);
        const Vec2 right = Turned({size.x, 0}, thing.turn), up = Turned({0, size.y}, thing.turn);
        const Vec2 pivot = thing.picture->pivot;
        painter.Draw(*thing.picture, place - right * pivot.x - up * pivot.y, right, up, Packed());
    }
}

// --- Shade ---

Colour EdgeShade::LightAt(Vec2 place) {
    if (shade.frame + 1 < Clock::Count() || shade.strength <= 0) return {};
    const float dark = shade.strength * Far(shade.view.ShareOf(place));
    return {1 - dark, 1 - 0.75f * dark, 1 - 0.7f * dark, 1};
}

void EdgeShade::LateFrame() { shade = {Clock::Count(), Seen(), strength * FullTint().a}; }

Area EdgeShade::Bounds() const { return Seen(); }

void EdgeShade::Draw(Painter& painter, int) const {
    constexpr int columns = 16, rows = 9;
    const Area& view = painter.View();
    const Colour colour = FullTint();
    const auto corner = [&](int column, int row) {
        const Vec2 share{static_cast<float>(column) / columns, static_cast<float>(row) / rows};
        return Painter::Corner{view.At(share), {0.5f, 0.5f}, Packed(colour.Alpha(colour.a * strength * Far(share)))};
    };
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const Painter::Corner corners[] = {corner(column, row), corner(column + 1, row),
                                               corner(column + 1, row + 1), corner(column, row + 1)};
            // Each quad is cut into triangles along the diagonal whose ends are about equally dark.
            const bool falling = (column < columns / 2) == (row < rows / 2);
            Painter::Corner* quad = painter.Quad(Pictures::White().page);
            for (int i = 0; i < 4; ++i) quad[i] = corners[(i + falling) % 4];
        }
    }
}
