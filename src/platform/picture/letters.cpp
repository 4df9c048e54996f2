/*
 * Renders letters with SDL_ttf and packs them in rows onto square texture pages. Letters::Get
 * looks for a letter under its key; if it is new, it is drawn, cut to its visible part, written to
 * the page with room and remembered. Advance and Kerning measure at one fixed size and answer in
 * shares of it, so they need no page. `pages`, `next` and `letters` must agree with each other, so
 * TidyUp resets them together.
 */
#include "platform/picture/letters.h"

#include <stdexcept>

#include <SDL2/SDL_ttf.h>

#include "platform/picture/textures.h"

std::string Fonts::folder = "assets/fonts";

namespace {

constexpr int pageSize = 1024;
// Pages are counted from 0, so TidyUp discards the letters once a seventh page has been begun.
// Within a frame there may be more pages than this.
constexpr size_t mostPages = 6;
constexpr int measuredAt = 128;  // pixels; widths are kept as shares of the size

std::vector<int> pages;
// If `page` equals the size of `pages`, that page is yet to be made, as at the very start.
struct {
    size_t page = 0;  // of `pages`
    int x = 0, y = 0, rowHeight = 0;
} next;  // where there is room
std::unordered_map<uint64_t, Letters::Letter> letters;
std::unordered_map<uint64_t, float> measures;

uint64_t Key(Font font, char32_t letter, int pixels, int outline) {
    // The letter takes bits 0 to 20, enough for all of Unicode, the font 21 to 23, the pixels 24
    // to 39, and the outline those from 40 on. Font 1, 'A', 32 pixels and outline 2 give
    // 0x20020200041. A value too large for its bits would mix with its neighbour.
    return static_cast<uint64_t>(letter) | static_cast<uint64_t>(font) << 21 | static_cast<uint64_t>(pixels) << 24 |
           static_cast<uint64_t>(outline) << 40;
}

// Each font has one face, opened at first use and then shared by all sizes. The next Open of that
// font may change its size, so call this again before each use instead of keeping the pointer.
TTF_Font* Open(Font font, int pixels) {
    static constexpr const char* names[] = {"text", "text-bold", "title", "title-regular"};
    static struct {
        TTF_Font* face;
        int pixels;
    } open[std::size(names)];
    auto& [face, size] = open[static_cast<size_t>(font)];
    if (!face) {
        if (!TTF_WasInit() && TTF_Init() != 0) throw std::runtime_error("No type can be drawn.");
        const std::string file = Fonts::folder + "/" + names[static_cast<size_t>(font)] + ".ttf";
        face = TTF_OpenFont(file.c_str(), pixels);
        if (!face) throw std::runtime_error("The font " + file + " cannot be read.");
        TTF_SetFontHinting(face, TTF_HINTING_LIGHT_SUBPIXEL);
        size = pixels;
    }
    if (std::exchange(size, pixels) != pixels) TTF_SetFontSize(face, pixels);
    return face;
}

// The part of a rendered letter that is not empty, with a clear rim for smooth scaling.
struct Cut {
    Pixels image;
    int x = 0, y = 0;
};
Cut CutOut(SDL_Surface* surface) {
    // Blended glyphs have 32 bits per pixel with alpha in the highest eight. Rows are `pitch`
    // bytes apart, which can be more than the width needs.
    const auto alpha = [&](int x, int y) {
        const auto* row = static_cast<const uint8_t*>(surface->pixels) + y * surface->pitch;
        return reinterpret_cast<const uint32_t*>(row)[x] >> 24;
    };
    int left = surface->w, right = -1, top = surface->h, bottom = -1;
    for (int y = 0; y < surface->h; ++y) {
        for (int x = 0; x < surface->w; ++x) {
            if (!alpha(x, y)) continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = std::max(bottom, y);
        }
    }
    // Nothing was visible, as with a space. The empty image tells the callers that there is
    // nothing to keep.
    if (right < 0) return {};
    // One clear pixel is added on each side: with left 5 and right 14 the letter is 10 wide, and
    // the image is 12 wide and starts at 4. If the letter touches the edge of the surface, x or y
    // becomes -1.
    Cut cut{{right - left + 3, bottom - top + 3, {}}, left - 1, top - 1};
    for (int y = cut.y; y < cut.y + cut.image.height; ++y) {
        for (int x = cut.x; x < cut.x + cut.image.width; ++x) {
            // The rim may lie outside the surface, so alpha is only read for places inside.
            const bool inside = x >= left && x <= right && y >= top && y <= bottom;
            cut.image.bytes.push_back(inside ? static_cast<uint8_t>(alpha(x, y)) : 0);
        }
    }
    return cut;
}

/// A new empty page, or the page `used`, emptied.
int EmptyPage(int used = -1) {
    const auto empty = [] { return Pixels{pageSize, pageSize, std::vector<uint8_t>(pageSize * pageSize)}; };
    return Textures::Add(empty, Textures::Use::Letters, used);
}

void MakeRoom(int width, int height) {
    // First a new row, then a new page if that row is too low. At x 1000 a letter 40 wide would
    // end at 1040, so it starts a row beneath the tallest letter of the last one. The page
    // advances by one at most, so one new page is enough.
    if (next.x + width > pageSize) next.x = 0, next.y += std::exchange(next.rowHeight, 0);
    if (next.y + height > pageSize) next = {next.page + 1};
    if (next.page == pages.size()) pages.push_back(EmptyPage());
}

Picture Keep(const Pixels& image) {
    // Such a letter would not fit on an empty page either, and MakeRoom could not help.
    if (image.width > pageSize || image.height > pageSize) throw std::runtime_error("A letter is too large.");
    MakeRoom(image.width, image.height);
    const int page = pages[next.page];
    Textures::Write(page, next.x, next.y, image);
    constexpr float side = pageSize;
    const Vec2 upperLeft{static_cast<float>(next.x), static_cast<float>(next.y)};
    const Vec2 size{static_cast<float>(image.width), static_cast<float>(image.height)};
    Picture picture;
    picture.page = page;
    picture.pixels = size;
    // Rows of a page are counted downwards, but `low` is the lower left corner, so it gets the
    // larger y. A letter of 12 by 16 at (100, 200) has low (100, 216) and high (112, 200), both
    // divided by 1024.
    picture.low = Vec2{upperLeft.x, upperLeft.y + size.y} / side;
    picture.high = Vec2{upperLeft.x + size.x, upperLeft.y} / side;
    next.x += image.width;
    next.rowHeight = std::max(next.rowHeight, image.height);
    return picture;
}

Cut Draw(TTF_Font* face, char32_t letter) {
    SDL_Surface* surface = TTF_RenderGlyph32_Blended(face, letter, {255, 255, 255, 255});
    if (!surface) return {};
    Cut cut = CutOut(surface);
    SDL_FreeSurface(surface);
    return cut;
}

Letters::Letter Render(Font font, int pixels, char32_t letter) {
    TTF_Font* face = Open(font, pixels);
    const Cut cut = Draw(face, letter);
    if (cut.image.bytes.empty()) return {};
    int left = 0;
    TTF_GlyphMetrics32(face, letter, &left, nullptr, nullptr, nullptr, nullptr);
    // SDL_ttf moves a letter that begins left of the pen to the right, so that much is taken off
    // again. Upwards, the surface begins at the ascent: with ascent 30, cut.y 8 and height 20, the
    // lower edge is 2 above the base line.
    return {Keep(cut.image),
            {static_cast<float>(cut.x - std::max(0, -left)),
             static_cast<float>(TTF_FontAscent(face) - cut.y - cut.image.height)}};
}

// The thickened letter has the same middle as the plain one.
Letters::Letter RenderOutline(const Letters::Letter& plain, Font font, int pixels, char32_t letter, int outline) {
    TTF_Font* face = Open(font, pixels);
    TTF_SetFontOutline(face, outline);
    const Cut cut = Draw(face, letter);
    // The face is shared, so the outline must be taken off before anyone draws or measures plain
    // letters with it.
    TTF_SetFontOutline(face, 0);
    if (cut.image.bytes.empty()) return {};
    const Picture picture = Keep(cut.image);
    // If the plain letter is 20 wide with shift 2 and the thick one 26 wide, the shift becomes 2 +
    // (20 - 26) / 2 = -1.
    return {picture, plain.shift + (plain.picture.pixels - picture.pixels) / 2};
}

}  // namespace

// The reference stays valid while other letters are added, until TidyUp clears the map. Letters
// without a picture are remembered too, so they aren't rendered again.
const Letters::Letter& Letters::Get(Font font, int pixels, char32_t letter, int outline) {
    const uint64_t key = Key(font, letter, pixels, outline);
    const auto found = letters.find(key);
    if (found != letters.end()) return found->second;
    const Letter made = outline > 0 ? RenderOutline(Get(font, pixels, letter), font, pixels, letter, outline)
                                    : Render(font, pixels, letter);
    return letters[key] = made;
}

float Letters::Advance(Font font, char32_t letter) {
    // Size and outline are 0 in the key, because one measure serves all sizes: an advance of 64 at
    // 128 pixels is kept as 0.5, which makes 15 at size 30.
    const auto [found, isNew] = measures.try_emplace(Key(font, letter, 0, 0));
    if (isNew) {
        int advance = 0;
        TTF_GlyphMetrics32(Open(font, measuredAt), letter, nullptr, nullptr, nullptr, nullptr, &advance);
        found->second = static_cast<float>(advance) / measuredAt;
    }
    return found->second;
}

float Letters::Kerning(Font font, char32_t left, char32_t right) {
    return static_cast<float>(TTF_GetFontKerningSizeGlyphs32(Open(font, measuredAt), left, right)) / measuredAt;
}

std::optional<Font> Letters::With(Font wanted, char32_t letter) {
    for (const Font font : {wanted, Font::Text, Font::Title}) {
        if (TTF_GlyphIsProvided32(Open(font, measuredAt), letter)) return font;
    }
    return {};
}

bool Fonts::Have(char32_t letter) { return Letters::With(Font::Text, letter).has_value(); }

void Letters::TidyUp() {
    // The first page stands for all of them.
    const bool lost = !pages.empty() && !Textures::Holds(pages.front());
    if (next.page < mostPages && !lost) return;
    // The pages keep their numbers and are filled again from the first, so `pages` itself stays as
    // it is.
    for (const int page : pages) EmptyPage(page);
    letters.clear();
    next = {};
}
