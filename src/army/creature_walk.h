#pragma once

#include <vector>

#include "platform/widgets/widget.h"

struct Clip;
struct Picture;
struct Species;

/// A window on a creature that walks through the place where it would live: `<creature name="imagen" size="400 180"/>`.
/// The ground goes by below it, and it winds a little on its way.
class CreatureWalk : public Widget {
public:
    void Show(const Species& species);
    /// The same in the scenery of a seasonal event, given by its `SeasonalEvent::name`.
    void ShowAt(std::string_view feast, const Species& species);
    /// Loads the pictures of a species that may be shown soon.
    static void Expect(const Species& species);

    bool secret = false;  ///< only its shape is seen

    void Draw(Canvas& canvas, const Stand& stand) const override;

private:
    struct Habitat;
    /// From the map to the canvas.
    struct View {
        Vec2 middle;
        float scale;   // canvas points per map unit
        float walked;  // map units
        Vec2 ToCanvas(Vec2 map) const { return middle + (map - Vec2{walked, 0}) * scale; }
    };

    void DrawGround(Canvas& canvas, const View& view, const Area& box) const;
    void DrawThings(Canvas& canvas, const View& view, const Area& box) const;
    void DrawCreature(Canvas& canvas, const View& view) const;
    void DrawPiece(Canvas& canvas, const View& view, const Picture& piece, float number, bool shadow) const;

    const Habitat* habitat = nullptr;
    const Clip* walking = nullptr;
    std::vector<const Clip*> pieces;  ///< of a long body, from the neck on
    bool flies = false;
    double since = 0;
};
