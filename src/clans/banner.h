#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/stage/colour.h"

class Data;
class Object;

/// A clan's banner: an emblem in one colour on a cloth in another.
struct ClanBanner {
    int emblem = 0;
    std::string base = "B98352", icon = "FFF6E2";  ///< RRGGBB

    bool operator==(const ClanBanner&) const = default;

    /// From a clan's `Upds` or its public entry.
    static ClanBanner Read(const Data& clan);
    /// Paints the images "clbase" and "clbase/clchange" below an object.
    void Show(const Object& on) const;

    /// Reads six hexadecimal digits; empty if it is anything else.
    static std::optional<Colour> ReadColour(std::string_view hex);
    /// The same, but white if it is no colour.
    static Colour ColourOf(std::string_view hex) { return ReadColour(hex).value_or(Colour()); }
    static std::string HexOf(const Colour& colour);
};
