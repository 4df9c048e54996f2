#pragma once

#include <cstdint>
#include <string_view>

#include "platform/picture/camera.h"
#include "platform/stage/colour.h"
#include "platform/stage/component.h"
#include "platform/stage/tween.h"

class Painter;

/// What lies over what on the map, from the bottom up. Within a layer the `order` decides, then who is older.
/// In layouts: `order="units 3"`, or only the number.
enum class DrawLayer : uint8_t {
    Ground,   ///< "ground": soil, grass, water
    Paths,    ///< "paths": trails, tunnels
    Things,   ///< "things": what lies or stands about; the usual one
    Units,    ///< "units"
    Above,    ///< "above": crowns of trees, whoever flies
    Weather,  ///< "weather"
    Signs,    ///< "signs": bubbles, arrows, target marks
    Map,      ///< "map": marks on the small map, which nobody sees elsewhere
};

/// A colour that many share: recolours all its users at once.
///
///     Tint::Named("ground") = night;
class Tint {
public:
    static Colour& Named(std::string_view name);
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

    /// Takes part in a shared tint: "ground", "ants".
    void ShareTint(std::string_view name) { shared = &Tint::Named(name); }
    Colour FullTint() const { return shared ? tint * *shared * Colour{1, 1, 1, alpha} : tint.Alpha(tint.a * alpha); }

    /// Changes `alpha` over time.
    Tween Fade(float to, float seconds);

    /// What it may cover at most, in the world.
    virtual Area Bounds() const = 0;
    /// Called once for each pass; all first passes of a layer and order come before all second ones.
    virtual void Draw(Painter& painter, int pass) const = 0;
    virtual int Passes() const { return 1; }
    /// Called while it is near what is seen, so that its pictures are there in time.
    virtual void Prepare() const {}

protected:
    Drawn();
    Drawn(const Drawn& other);
    ~Drawn() override;

private:
    friend class MapDrawing;
    const Colour* shared = nullptr;
    size_t place = 0;  // among all that can be drawn
};
