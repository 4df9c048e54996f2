#pragma once

#include "platform/picture/font.h"

/// Letters as they are drawn: each is rendered once for every size in which it is seen, and kept on a page.
class Letters {
public:
    struct Letter {
        Picture picture;
        Vec2 shift;  ///< from the place on the base line to the lower left corner, in pixels
    };
    /// The largest size that is rendered, in pixels; larger letters are stretched.
    static constexpr int largest = 300;
    /// With an `outline` (in pixels) the letter is made thicker by it, to be drawn behind the letter itself.
    static const Letter& Get(Font font, int pixels, char32_t letter, int outline = 0);

    /// Both are shares of the type size.
    static float Advance(Font font, char32_t letter);
    static float Kerning(Font font, char32_t left, char32_t right);
    /// A font that has the letter, if any: `wanted` if possible.
    static std::optional<Font> With(Font wanted, char32_t letter);

    /// Discards all letters if they fill too many pages, or if the window that they were made for was closed. Only
    /// between frames.
    static void TidyUp();
};
