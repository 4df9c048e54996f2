#pragma once

#include <string>
#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// One picture repeated over an area, without seams: `<tiles picture="ground/grass" size="190 140"/>`.
/// `tile="2"` draws each tile twice as large.
class Tiles : public Drawn {
public:
    void Show(std::string_view picture) { tile = &Pictures::Repeated(picture); }
    Vec2 size{1, 1};
    /// How large one tile is drawn, times its own size.
    float scale = 1;

    Area Bounds() const override;
    void Prepare() const override;
    void Draw(Painter& painter, int pass) const override;

private:
    const Picture* tile = &Pictures::White();
};

/// Small things strewn evenly, never quite regular: tufts, flowers, stones.
///
///     <scatter picture="grass/tuft1,grass/tuft2" amount="300" size="190 140" seed="7" sizes="0.8 1.2"/>
///
/// `keepOff="x y, x y"` with `clear="4"` leaves room around points, `round="yes"` makes the area an oval, `turns="yes"`
/// lays things any way round.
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
    void Strew(Plan plan);
    /// Where they stand, from the object.
    std::vector<Vec2> Places() const;

    Area Bounds() const override;
    void Prepare() const override;
    void Draw(Painter& painter, int pass) const override;

private:
    struct Item {
        Vec2 place;
        float turn, scale;
        const Picture* picture;
    };
    bool Free(Vec2 place) const;

    Plan plan;
    std::vector<Item> items;  // from the top down, so that lower ones stand in front
};
