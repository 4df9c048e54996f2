#include "platform/picture/trail.h"

#include "platform/picture/ribbon.h"
#include "platform/picture/textures.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

namespace {

// A picture along the whole trail, and its middle part once more on top: so where two trails meet, the edge of one
// doesn't cross the floor of the other.
std::vector<TrailBand> Strung(std::string_view picture) {
    const std::string name(picture);
    return {{.soft = 0.2f, .picture = name}, {.soft = 0.1f, .picture = name, .shown = 0.65f}};
}

std::map<std::string, std::vector<TrailBand>, std::less<>>& Styles() {
    constexpr Colour outline = Colour::Hex(0x1d120b), rim = Colour::Hex(0x6b4a31), floor = Colour::Hex(0x8d6746);
    static std::map<std::string, std::vector<TrailBand>, std::less<>> styles = {
        {"sand", Strung("trail/sand")},
        {"chamber",
         {{0.56f, outline}, {0.38f, rim}, {0, floor}, {.colour = Colour::Hex(0xa67c55), .soft = 3, .shown = 0.6f}}},
        {"undergrowth", {{.colour = Colour::Hex(0x2c5a2a), .soft = 2.4f}}},
        {"water", {{0.5f, Colour::Hex(0x6f8b3d)}, {0.2f, Colour::Hex(0x3b84b4)}, {0, Colour::Hex(0x4fa6d8)}}},
    };
    return styles;
}

const std::vector<TrailBand>& StyleNamed(std::string_view name) {
    const auto found = Styles().find(name);
    if (found != Styles().end()) return found->second;
    if (!Pictures::Find(name)) Stage::Missing("trail style \"" + std::string(name) + "\"");
    return Styles().emplace(name, Strung(name)).first->second;
}

}  // namespace

void Trail::Lay(std::string_view style, std::vector<Vec2> points, float width, bool smooth, float growth) {
    if (smooth) points = Smooth(points, 0.3f);
    bands.clear();
    for (const TrailBand& band : StyleNamed(style)) {
        auto ribbon = std::make_shared<Ribbon>();
        if (!band.picture.empty()) ribbon->String(Pictures::Repeated(band.picture), width);
        ribbon->Lay(points, width * band.shown + band.wider, band.soft, growth);
        bands.push_back({band.colour, ribbon});
    }
}

void Trail::LayOval(std::string_view style, Vec2 size) {
    bands.clear();
    for (const TrailBand& band : StyleNamed(style)) {
        auto ribbon = std::make_shared<Ribbon>();
        ribbon->LayOval(size * band.shown + Vec2{band.wider, band.wider}, band.soft);
        bands.push_back({band.colour, ribbon});
    }
}

Area Trail::Bounds() const {
    if (bands.empty()) return {};
    Area bounds = bands[0].ribbon->Bounds();
    bounds.middle += owner.Position();
    return bounds;
}

void Trail::Prepare(const Area&) const {
    for (const Band& band : bands) Textures::Prepare(band.ribbon->Shown().page);
}

void Trail::Draw(Painter& painter, int pass) const {
    const Band& band = bands[static_cast<size_t>(pass)];
    band.ribbon->Draw(painter, owner.Position(), band.colour * FullTint());
}
