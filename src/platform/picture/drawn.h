#pragma once

#include <cstdint>
#include <string_view>

#include "platform/picture/camera.h"
#include "platform/stage/colour.h"
#include "platform/stage/component.h"
#include "platform/stage/tween.h"

class Painter;
struct Picture;

/// The layers of the map, from the bottom up. Within a layer the higher `order` lies on top, then the younger thing.
/// In layouts: `order="units 3"`, or only the number.
enum class DrawLayer : uint8_t {
    Ground,   ///< "ground": soil, grass, water
    Paths,    ///< "paths": trails, tunnels
    Light,    ///< "light": shade and light on all that lies below, put together in one coarse picture
    Things,   ///< "things": things that lie or stand about; the default
    Units,    ///< "units"
    Above,    ///< "above": treetops, flying creatures
    Weather,  ///< "weather"
    Signs,    ///< "signs": bubbles, arrows, target marks
    Map,      ///< "map": only on the small map: marks, and ground below everything else ("map -1")
};

/// A colour that many things share: changing it recolours them all at once.
///
///     Tint::Named("ground") = night;
class Tint {
public:
    static Colour& Named(std::string_view name);
};

/// The shadow that a thing throws on the ground: its own shape, dark, to the lower right.
struct Shadow {
    /// How high the thing is, in hundredths of a unit: clover 2, ant 8, stone 9, grass 18, flower 22, bough 42, flyer
    /// 50. The higher it is, the farther away and softer its shadow. 0 throws none.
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
    /// It never moves or fades, so it is painted once, together with everything around it (see Backdrop).
    bool painted = false;
    /// Its colours are added to those below it, as light does.
    bool adds = false;
    Shadow shadow;

    /// Uses a shared tint, such as "ground" or "ants".
    void ShareTint(std::string_view name) { shared = &Tint::Named(name); }
    Colour FullTint() const;
    /// In the painter's format.
    uint32_t Packed(const Colour& colour) const;
    uint32_t Packed() const { return Packed(FullTint()); }

    /// Changes `alpha` over time.
    Tween Fade(float to, float seconds);

    /// The largest area of the map that it may cover.
    virtual Area Bounds() const = 0;
    /// Called once for each pass; all first passes of a layer and order come before all second ones.
    virtual void Draw(Painter& painter, int pass) const = 0;
    virtual int Passes() const { return 1; }
    /// Whether the small map shows it: by default only ground and paths.
    virtual bool OnSmallMap() const { return layer <= DrawLayer::Paths; }
    /// Called while it is near the part of the map that is seen, so that its pictures are loaded in time.
    virtual void Prepare(const Area&) const {}
    /// Loads the pictures of an object's hidden parts, which will be shown in a moment.
    static void Expect(Object& bearer);
    /// A hash that changes whenever it looks different, so that painted things are painted anew.
    virtual size_t Looks() const;

protected:
    Drawn();
    Drawn(const Drawn& other);
    ~Drawn() override;

private:
    friend class MapDrawing;
    friend class Backdrop;
    const Colour* shared = nullptr;
    size_t place = 0;         // its index in MapDrawing::All
    size_t paintedLooks = 0;  // its Looks as painted on the backdrop; 0 if it isn't there
    Area paintedBounds;
};
