#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/stage/colour.h"

class Data;
class Object;

/// By what one tells a clan from afar: an emblem in one colour on a cloth in another.
struct ClanBanner {
    int emblem = 0;
    std::string base = "B98352", icon = "FFF6E2";  ///< RRGGBB

    /// From `Upds` or from what everybody sees of a clan.
    static ClanBanner Read(const Data& clan);
    /// Paints the images "clbase" and "clbase/clchange" below an object.
    void Show(const Object& on) const;

    /// Of six hexadecimal digits.
    static std::optional<Colour> ReadColour(std::string_view hex);
    /// White for what is no colour.
    static Colour ColourOf(std::string_view hex) { return ReadColour(hex).value_or(Colour()); }
    static std::string HexOf(const Colour& colour);
};
