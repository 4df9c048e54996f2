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

/// One large picture of a whole area, in pages that are loaded when they come near: `<tones picture="tones/meadow"/>`.
/// The art draws it around the middle of the map, so that it needs no place; where a page is missing there is nothing.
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
/// or as the art has planned them for a whole area: `<scatter list="meadow" shadow="3"/>`.
///
/// Strewn things keep off points, `keepOff="x y, x y"` with `clear="4"`; `round="yes"` makes the area an oval,
/// `turns="yes"` lays them any way round. `sways="2"` lets things move in the wind by so many degrees, `fades="0.9"`
/// lets one be seen through while somebody walks within so many units of its middle; `fades="0.9 0.2"` leaves less.
/// Things give way where there is a Clearing, but for `yields="no"`.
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
    /// One thing at a place from the object.
    void Put(const Picture& picture, Vec2 place, float scale = 1, float turn = 0);
    /// Where they stand, from the object.
    std::vector<Vec2> Places() const;

    float sways = 0, fades = 0;
    float covering = 0.4f;  ///< what is left of one while somebody is below
    /// Leaves out what stands in a Clearing.
    bool yields = false;
    /// Another one draws the things themselves.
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
        float reach;      // from its place, with its shadow
        float shown = 1;  // less while somebody is below
        bool Meets(const Area& area, Vec2 origin) const { return area.Meets({origin + place, {2 * reach, 2 * reach}}); }
        /// Of what is seen: a bough stands on its stalk.
        Vec2 Middle() const {
            return place + Turned((Vec2{0.5f, 0.5f} - picture->pivot) * picture->Size() * scale, turn);
        }
    };
    void DrawItem(Painter& painter, const Item& item, bool asShadow) const;

    std::vector<Item> items;  // the last ones in front
    Area bounds;              // around the object
};

/// Where scattered things give way, so far around the object: `clears="2.4"`. The clearing moves with it.
class Clearing : public Component {
public:
    float reach = 1;
    static bool Has(Vec2 place);

    ~Clearing() override { Disabled(); }
    void Enabled() override;
    void Disabled() override;
};
