#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/vec.h"

/// A part of a page of the atlas. Pictures live as long as the program: keep pointers to them freely.
struct Picture {
    std::string name;
    int page = 0;
    Vec2 pixels;             ///< size on the page
    Vec2 low, high;          ///< corners on the page, 0 to 1: lower left and upper right
    Vec2 pivot{0.5f, 0.5f};  ///< the point that stands on the object's place, 0 to 1 from the lower left
    float pixelsPerUnit = 200;
    /// Borders that keep their size when the picture is stretched, in pixels.
    struct {
        float left, right, top, bottom;
    } border{};

    /// In map units for pictures of the map, in points of the canvas for those of the interface.
    Vec2 Size() const { return pixels / pixelsPerUnit; }
    bool Stretches() const { return border.left + border.right + border.top + border.bottom > 0; }
};

/// All pictures of the game by name, as the art was packed: `ant/walk1`, `ui/paper`.
///
/// The index is read when the first picture is asked for, the pages when they are first drawn: a test needs no window.
class Pictures {
public:
    /// A picture that does not exist is a fault of the scene (see Stage::Missing) and shows as a loud pattern.
    static const Picture& Get(std::string_view name);
    /// Null when there is none.
    static const Picture* Find(std::string_view name);
    /// The same picture as another skin has it: `spider/walk1` in the set `spider_gold` is `spider_gold/walk1`.
    /// A skin that lacks it shows the ordinary one.
    static const Picture& InSet(const Picture& picture, std::string_view set);
    /// A picture that can be repeated without a seam, for ground and ribbons: it fills a page of its own, so corners on
    /// the page may lie beyond 0 to 1. Any other picture is a fault of the scene.
    static const Picture& Repeated(std::string_view name);

    /// All pictures whose names have this beginning, in order.
    static std::vector<const Picture*> Under(std::string_view beginning);

    /// A picture that came as a file's bytes (PNG or JPEG), known by `name` from now on and replacing an earlier one of
    /// that name. Null when it is broken or larger than `limit` pixels to a side.
    static const Picture* Decode(std::string_view name, const std::string& bytes, int limit = 1024);

    /// White, for plain colours.
    static const Picture& White();
    /// A white disc whose borders are its quarters: stretched, it is a rectangle with round corners.
    static const Picture& Disc();

    /// Where the atlas lies; set by the main program and by tests before the first picture.
    static std::string folder;
};
