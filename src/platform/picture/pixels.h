#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// Pixels in rows from the top, 4 bytes each: red, green, blue and alpha. The colours are multiplied by their alpha, so
/// that nothing gets a dark seam when it is drawn smaller. Letters have only their alpha, in one byte.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint8_t> bytes;

    /// One of the game's own files; throws when it cannot be read. May be called from any thread.
    static Pixels Read(const std::string& file);
    /// A PNG or JPEG that came from outside; an empty image when it is broken, or larger than `limit` to a side.
    static Pixels Decode(const std::string& bytes, int limit);

    /// Width and height as the first bytes of a PNG or JPEG tell them, without unpacking it; 0 when they do not.
    struct Size {
        int width = 0, height = 0;
    };
    static Size SizeIn(std::string_view bytes);
};
