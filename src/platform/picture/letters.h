#pragma once

#include "platform/picture/font.h"

/// Letters as they are drawn: each is rendered once for every size in which it is seen, and kept on a page.
class Letters {
public:
    struct Letter {
        Picture picture;
        Vec2 shift;  ///< from the place on the base line to the lower left corner, in pixels
    };
    /// The largest that is rendered; what is larger is drawn by stretching it.
    static constexpr int largest = 300;
    /// `outline` in pixels: the letter made thicker by it, to stand behind the letter itself.
    static const Letter& Get(Font font, int pixels, char32_t letter, int outline = 0);

    /// Times the size of the type.
    static float Advance(Font font, char32_t letter);
    static float Kerning(Font font, char32_t left, char32_t right);
    /// The font that has the letter, if any: `wanted` if it can.
    static std::optional<Font> With(Font wanted, char32_t letter);

    /// Starts over when too many sizes were seen, or the window that had them is gone; only between frames.
    static void TidyUp();
};
