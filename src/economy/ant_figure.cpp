#include "economy/ant_figure.h"

#include "platform/picture/animation.h"
#include "platform/picture/canvas.h"
#include "platform/picture/textures.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

struct AntElement {
    static void Make(const Layout::Element& element) {
        auto& figure = element.object.Add<AntFigure>();
        if (element.Has("of")) figure.ant = element.Text("of");
        figure.size = element.Pair("size");
        figure.unit = element.Number("unit", figure.unit);
        figure.walks = element.Flag("walks");
        figure.outfit.costume = static_cast<int>(element.Number("wears", -1));
    }
};

static const bool taught = [] {
    Layout::TeachElement("ant", AntElement::Make);
    return true;
}();

namespace {

constexpr float pace = 0.5f;  // share of the walking animation's normal speed

/// Whether a picture can be drawn now. If not, it is being loaded in the background.
bool AtHand(const Picture& picture) {
    Textures::Prepare(picture.page);
    return Textures::Ready(picture.page);
}

}  // namespace

void AntFigure::Draw(Canvas& canvas, const Stand& stand) const {
    const auto& frames = Animation::ClipNamed(ant + "/walking").frames;
    const double step = walks ? Clock::Real() * pace * Animation::ClipNamed(ant + "/walking").framesPerSecond : 0;
    const Picture& plain = walks ? *frames[static_cast<size_t>(step) % frames.size()] : Pictures::Get(ant + "/idle1");
    const Picture& painted = Pictures::InSet(plain, SkinManager::CoatFor(ant, outfit.colour));
    const Picture& body = AtHand(painted) ? painted : plain;
    const Picture* costume = outfit.costume < 0 ? nullptr : &SkinManager::CostumeFor(ant, outfit.costume);
    const bool dressed = costume && AtHand(*costume);  // before the next check, so that both load together
    if (!AtHand(body)) return;
    Lay(canvas, stand, body, true);
    Lay(canvas, stand, body, false);
    if (dressed) Lay(canvas, stand, *costume, false);
}

void AntFigure::Lay(Canvas& canvas, const Stand& stand, const Picture& piece, bool shadow) const {
    constexpr Vec2 aside{0.05f, -0.08f};  // map units
    const float scale = unit * stand.scale;
    const Vec2 size = piece.Size() * scale;
    Vec2 middle = stand.middle + Turned((Vec2{0.5f, 0.5f} - piece.pivot) * size, stand.turn);
    if (shadow) middle += aside * scale;
    const Colour tint = shadow ? Colour{0, 0, 0, 0.28f} : Colour{};
    canvas.Draw(piece, {middle, size}, Canvas::Look{.tint = tint, .turn = stand.turn});
}
