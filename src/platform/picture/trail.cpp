#include "platform/picture/trail.h"

#include "platform/picture/ribbon.h"
#include "platform/picture/textures.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

namespace {

/// How one of the bands looks that a trail is made of.
struct BandLook {
    float soft;  ///< width of the fading edge
    Colour colour = {};
    std::string_view picture = {};  ///< strung along the trail and repeated, instead of a plain colour
    float shown = 1;                ///< share of the trail's width, from the middle
};

const std::vector<BandLook>& StyleNamed(std::string_view name) {
    static const std::map<std::string_view, std::vector<BandLook>> styles = {
        // The middle lies once more on top, so that where two trails meet, no edge crosses the other one's floor.
        {"sand", {{.soft = 0.2f, .picture = "trail/sand"}, {.soft = 0.1f, .picture = "trail/sand", .shown = 0.65f}}},
        {"undergrowth", {{.soft = 2.4f, .colour = Colour::Hex(0x2c5a2a)}}},
    };
    const auto found = styles.find(name);
    if (found != styles.end()) return found->second;
    Stage::Missing("trail style \"" + std::string(name) + "\"");
    static const std::vector<BandLook> none;
    return none;
}

}  // namespace

void Trail::Lay(std::string_view style, std::vector<Vec2> points, float width, bool smooth) {
    if (smooth) points = Smooth(points, 0.3f);
    bands.clear();
    for (const BandLook& look : StyleNamed(style)) {
        auto ribbon = std::make_shared<Ribbon>();
        if (!look.picture.empty()) ribbon->String(Pictures::Repeated(look.picture), width);
        ribbon->Lay(points, width * look.shown, look.soft);
        bands.push_back({look.colour, ribbon});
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
