#pragma once

#include <string>
#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"
#include "platform/stage/ref.h"

/// One picture repeated over an area, without seams: `<tiles picture="ground/snow" size="190 140"/>`.
/// `tile="2"` draws each tile twice as large.
class Tiles : public Drawn {
public:
    void Show(std::string_view picture) { tile = &Pictures::Repeated(picture); }
    Vec2 size{1, 1};
    /// How large one tile is drawn, times its own size.
    float scale = 1;

    Area Bounds() const override;
    void Prepare(const Area& near) const override;
    bool OnSmallMap() const override { return false; }
    void Draw(Painter& painter, int pass) const override;

private:
    const Picture* tile = &Pictures::White();
};

/// One large picture of a whole area, in pages that are loaded when the view comes near them:
/// `<tones picture="tones/meadow"/>`. It is made to lie around the middle of the map, so the element needs no place;
/// where a page is missing, nothing is drawn.
class Tones : public Drawn {
public:
    void Show(std::string_view picture);

    Area Bounds() const override { return bounds; }
    void Prepare(const Area& near) const override;
    bool OnSmallMap() const override { return false; }
    void Draw(Painter& painter, int pass) const override;

private:
    struct Page {
        Area area;
        const Picture* picture;
    };
    std::vector<Page> pages;
    Area bounds;
};

/// Many small things in one: tufts, flowers, stones. Either strewn evenly, never quite regular,
///
///     <scatter picture="grass/tuft1,grass/tuft2" amount="300" size="190 140" seed="7" sizes="0.8 1.2"/>
///
/// or placed by hand, each `picture x y [scale [turn]]` from the object, the last ones in front:
///
///     <scatter things="grass/clover1 -1.7 -2.8, stone/big1 2.5 0.9 0.4" shadow="9"/>
///
/// or placed by a list that was made along with the pictures of a whole area: `<scatter list="meadow" shadow="3"/>`.
///
/// Strewn things stay `clear="4"` units away from the points `keepOff="x y, x y"`; `round="yes"` makes the area an
/// oval, `turns="yes"` turns them any way round. `sways="2"` lets things sway in the wind by so many degrees.
/// `fades="0.9"` makes a thing translucent while a creature is within so many units of its middle, `fades="0.9 0.2"`
/// even fainter. Things in a Clearing are left out, unless `yields="no"`.
class Scatter : public Drawn {
public:
    struct Plan {
        std::vector<const Picture*> pictures;
        int amount = 0;
        Vec2 size;  ///< of the area around the object
        uint64_t seed = 1;
        bool turns = false;  ///< any way round, instead of upright
        float smallest = 0.8f, largest = 1.2f;
        std::vector<Vec2> keepOff;
        float clear = 0;
        bool round = false;  ///< the area is an oval
    };
    void Strew(const Plan& plan);
    /// Adds one thing at a place relative to the object.
    void Put(const Picture& picture, Vec2 place, float scale = 1, float turn = 0);
    /// Where the things are, relative to the object.
    std::vector<Vec2> Places() const;

    float sways = 0, fades = 0;
    float covering = 0.4f;  ///< alpha of a thing while a creature is below it
    /// Leaves out things in a Clearing.
    bool yields = false;
    /// Draws only the shadows: another Scatter draws the things themselves.
    bool onlyShadows = false;

    Area Bounds() const override;
    void Prepare(const Area& near) const override;
    void LateFrame() override;
    bool OnSmallMap() const override { return false; }
    int Passes() const override { return shadow.high > 0 && !onlyShadows ? 2 : 1; }
    void Draw(Painter& painter, int pass) const override;

private:
    struct Item {
        Vec2 place;
        float turn, scale;
        const Picture* picture;
        float reach;      // how far it extends from its place, including its shadow
        float shown = 1;  // alpha: less while a creature is below it
        bool Meets(const Area& area, Vec2 origin) const { return area.Meets({origin + place, {2 * reach, 2 * reach}}); }
        /// The middle of its picture. `place` may be at the picture's edge: that of a bough is the end of its stalk.
        Vec2 Middle() const {
            return place + Turned((Vec2{0.5f, 0.5f} - picture->pivot) * picture->Size() * scale, turn);
        }
    };
    void DrawItem(Painter& painter, const Item& item, bool asShadow) const;

    std::vector<Item> items;  // the last ones in front
    Area bounds;              // around the object
};

/// Keeps scattered things from being drawn within `reach` of its object, also when that moves: `clears="2.4"`.
class Clearing : public Component {
public:
    float reach = 1;
    static bool Has(Vec2 place);

    ~Clearing() override { Disabled(); }
    void Enabled() override;
    void Disabled() override;
};
