#include "platform/picture/pixels.h"

#include <stdexcept>

#include <SDL2/SDL_image.h>

namespace {

Pixels Taken(SDL_Surface* surface) {
    // Pages are large and several are unpacked at once, so there is no more copying than needed.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_FreeSurface(std::exchange(surface, SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0)));
    }
    if (!surface) return {};
    Pixels image{surface->w, surface->h, {}};
    const auto stride = static_cast<size_t>(4 * surface->w);
    image.bytes.resize(stride * static_cast<size_t>(surface->h));
    for (size_t row = 0; row < static_cast<size_t>(surface->h); ++row) {
        const auto* from = static_cast<const uint8_t*>(surface->pixels) + row * static_cast<size_t>(surface->pitch);
        uint8_t* to = &image.bytes[row * stride];
        for (size_t i = 0; i < stride; i += 4) {
            const unsigned alpha = from[i + 3];
            for (size_t c = 0; c < 3; ++c) to[i + c] = static_cast<uint8_t>((from[i + c] * alpha + 127) / 255);
            to[i + 3] = static_cast<uint8_t>(alpha);
        }
    }
    SDL_FreeSurface(surface);
    return image;
}

Pixels::Size SizeInJpeg(std::string_view bytes) {
    const auto byte = [&](size_t at) { return at < bytes.size() ? static_cast<uint8_t>(bytes[at]) : 0; };
    const auto number = [&](size_t at) { return byte(at) << 8 | byte(at + 1); };
    // Skips segments up to the one that holds the size: C0 to CF, except three that mean something else.
    for (size_t at = 2; byte(at) == 0xff && at < bytes.size();) {
        const int kind = byte(at + 1);
        if (kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc) {
            return {number(at + 7), number(at + 5)};
        }
        at += kind == 0xff ? 1 : 2 + static_cast<size_t>(number(at + 2));
    }
    return {};
}

}  // namespace

Pixels Pixels::Read(const std::string& file) {
    Pixels image = Taken(IMG_Load(file.c_str()));
    if (image.bytes.empty()) throw std::runtime_error("The picture " + file + " cannot be read.");
    return image;
}

Pixels Pixels::Decode(const std::string& bytes, int limit) {
    // A few bytes can claim a picture that fills all memory: its size is looked at before it is unpacked.
    const Size size = SizeIn(bytes);
    if (size.width <= 0 || size.height <= 0 || size.width > limit || size.height > limit) return {};
    return Taken(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
}

Pixels::Size Pixels::SizeIn(std::string_view bytes) {
    if (bytes.starts_with("\xff\xd8")) return SizeInJpeg(bytes);
    if (!bytes.starts_with("\x89PNG\r\n\x1a\n") || bytes.size() < 24) return {};
    const auto number = [&](size_t at) {
        int value = 0;
        for (size_t i = at; i < at + 4; ++i) value = (value & 0x7fffff) << 8 | static_cast<uint8_t>(bytes[i]);
        return value;
    };
    return {number(16), number(20)};
}
