#pragma once

#include <cstdint>
#include <string_view>

#include "platform/picture/camera.h"
#include "platform/stage/colour.h"
#include "platform/stage/component.h"
#include "platform/stage/tween.h"

class Painter;
struct Picture;

/// What lies over what on the map, from the bottom up. Within a layer the `order` decides, then who is older.
/// In layouts: `order="units 3"`, or only the number.
enum class DrawLayer : uint8_t {
    Ground,   ///< "ground": soil, grass, water
    Paths,    ///< "paths": trails, tunnels
    Light,    ///< "light": shade and light on all that lies below, put together in one coarse picture
    Things,   ///< "things": what lies or stands about; the usual one
    Units,    ///< "units"
    Above,    ///< "above": crowns of trees, whoever flies
    Weather,  ///< "weather"
    Signs,    ///< "signs": bubbles, arrows, target marks
    Map,      ///< "map": on the small map alone: marks, and the ground below all else ("map -1")
};

/// A colour that many share: recolours all its users at once.
///
///     Tint::Named("ground") = night;
class Tint {
public:
    static Colour& Named(std::string_view name);
};

/// What a thing that stands up throws on the ground: its own shape, dark, to the lower right.
struct Shadow {
    /// How high it stands, in hundredths of a unit: clover 2, ant 8, stone 9, grass 18, flower 22, bough 42, flyer 50.
    /// Higher is farther away and softer. 0 throws none.
    float high = 0;
    float dark = 0.36f;

    /// `once`: it is painted once and may take longer, which makes thin shadows softer.
    void Draw(Painter& painter, const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, float alpha,
              bool once) const;
};

/// A component that can be seen on the map while its object is in the scene.
class Drawn : public Component {
public:
    DrawLayer layer = DrawLayer::Things;
    int order = 0;
    Colour tint;
    /// Multiplied with `tint`; for fades.
    float alpha = 1;
    bool visible = true;
    /// Never moves nor fades: it is painted once, together with all around it (see Backdrop).
    bool painted = false;
    /// Its colours are added to what is below: light.
    bool adds = false;
    Shadow shadow;

    /// Takes part in a shared tint: "ground", "ants".
    void ShareTint(std::string_view name) { shared = &Tint::Named(name); }
    Colour FullTint() const;
    /// As the painter wants it.
    uint32_t Packed(const Colour& colour) const;
    uint32_t Packed() const { return Packed(FullTint()); }

    /// Changes `alpha` over time.
    Tween Fade(float to, float seconds);

    /// What it may cover at most, in the world.
    virtual Area Bounds() const = 0;
    /// Called once for each pass; all first passes of a layer and order come before all second ones.
    virtual void Draw(Painter& painter, int pass) const = 0;
    virtual int Passes() const { return 1; }
    /// Ground that is large enough to be seen on the small map.
    virtual bool OnSmallMap() const { return layer <= DrawLayer::Paths; }
    /// Called while it is `near` what is seen, so that its pictures are there in time.
    virtual void Prepare(const Area&) const {}
    /// Hidden parts of an object will be shown in a moment: their pictures are there in time, too.
    static void Expect(Object& bearer);
    /// Something that changes whenever it looks different, for what is painted.
    virtual size_t Looks() const;

protected:
    Drawn();
    Drawn(const Drawn& other);
    ~Drawn() override;

private:
    friend class MapDrawing;
    friend class Backdrop;
    const Colour* shared = nullptr;
    size_t place = 0;         // among all that can be drawn
    size_t paintedLooks = 0;  // as it stands on the backdrop; 0 when it does not
    Area paintedBounds;
};
