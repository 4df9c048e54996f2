#pragma once

#include <string>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// One picture on the map. In layouts any element may carry `picture="leaf/pile3"` with `order`, `tint`, `alpha`,
/// `flip="yes"`, `size="4 2"`, `shares="ground"` (a shared tint), `shadow="8 0.5"` (see Shadow: how high it stands, how
/// dark its shadow is) and `rim="moonlight"` (the shared tint of the light that its upper left edge catches).
class Sprite : public Drawn {
public:
    Sprite() = default;
    explicit Sprite(std::string_view picture) { Show(picture); }

    /// Mirrored along the object's own axes.
    bool flipX = false, flipY = false;
    /// In map units; 0 is the picture's own. A picture with borders is stretched between them.
    Vec2 size;

    /// The colour of the light on its edge, always at the upper left however it is turned. None if `nullptr` or if its
    /// alpha is 0.
    const Colour* rim = nullptr;

    /// Shows that a blow has hit it: for a moment the picture turns white and is thrown back by `way`. The object
    /// itself doesn't move.
    void Recoil(Vec2 way);

    void Show(const Picture& picture);
    void Show(std::string_view picture) { Show(Pictures::Get(picture)); }
    /// The picture that was passed to Show, without the skin.
    const Picture& Shown() const { return *picture; }

    /// Replaces all pictures by those of a skin, while the animation runs on; "" is the ordinary look.
    void SetSkin(std::string_view set);
    const std::string& Skin() const { return skin; }

    void Prepare(const Area& near) const override;
    Area Bounds() const override;
    int Passes() const override { return 1 + (shadow.high > 0) + Rimmed(); }
    void Draw(Painter& painter, int pass) const override;
    size_t Looks() const override;

private:
    bool Rimmed() const { return rim && rim->a > 0; }
    Vec2 Thrown() const;

    const Picture* picture = &Pictures::White();
    const Picture* skinned = picture;
    std::string skin;
    Vec2 recoil;
    double hitAt = -100;  // real seconds: game time stands still after the blow that ends a raid
};
