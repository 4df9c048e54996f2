#pragma once

#include <string>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// One picture on the map. In layouts any element may carry `picture="leaf/pile3"` with `order`, `tint`, `alpha`,
/// `flip="yes"`, `size="4 2"` and `shares="ground"` (a shared tint).
class Sprite : public Drawn {
public:
    Sprite() = default;
    explicit Sprite(std::string_view picture) { Show(picture); }

    /// Mirrored along the object's own axes.
    bool flipX = false, flipY = false;
    /// In map units; 0 is the picture's own. A picture with borders is stretched between them.
    Vec2 size;

    void Show(const Picture& picture);
    void Show(std::string_view picture) { Show(Pictures::Get(picture)); }
    /// The picture that was asked for, whatever the skin makes of it.
    const Picture& Shown() const { return *picture; }

    /// Replaces all pictures by those of a skin, while the animation runs on; "" is the ordinary look.
    void SetSkin(std::string_view set);
    const std::string& Skin() const { return skin; }

    void Prepare() const override;
    Area Bounds() const override;
    void Draw(Painter& painter, int pass) const override;

private:
    const Picture* picture = &Pictures::White();
    const Picture* skinned = picture;
    std::string skin;
};
