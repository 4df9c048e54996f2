#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/picture/font.h"

/// Text with tags: `<color=#RRGGBB>`, `<size=n>` (points), `<b>` and `<sprite index=n>`, closed by `</color>`,
/// `</size>` and `</b>` in any order. Everything else in angle brackets is ordinary text.
class RichText {
public:
    /// `size` is that of the surrounding text. A sprite that is not there shows nothing.
    static std::vector<TextRun> Read(std::string_view text, Colour colour, float size,
                                     std::span<const Picture* const> sprites = {});
    /// The same text with its tags disabled: for text that a player typed, when it is put between tags.
    /// Do not store the result.
    static std::string Escaped(std::string_view text);
};
