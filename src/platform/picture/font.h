#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/picture/pictures.h"
#include "platform/stage/colour.h"
#include "platform/stage/vec.h"

enum class Font : uint8_t { Text, TextBold, Title, TitleRegular };

/// A piece of text in one style. A picture stands in the line like a letter.
struct TextRun {
    std::string text;
    Colour colour;
    float scale = 1;  ///< of the text's size
    bool bold = false;
    const Picture* picture = nullptr;
};

struct TextStyle {
    Font font = Font::Text;
    float size = 24;  ///< of the type, in points
    float width = 0;  ///< wraps at word ends to this width; 0 never wraps
    enum { Left, Middle, Right } align = Middle;
    float lineHeight = 1.25f;  ///< from line to line, times size
    float outline = 0;         ///< in points
    Colour outlineColour = Colour::Hex(0x2b1d14);
};

/// Text that has been laid out: measured once, drawn often. Places count from the middle of the block, y up.
class TextBlock {
public:
    TextBlock() = default;
    TextBlock(std::span<const TextRun> runs, const TextStyle& style);
    TextBlock(std::string_view text, const TextStyle& style, Colour colour = Colour::Hex(0x2b1d14));

    /// What the letters take up; a block that wraps is still only as wide as its widest line.
    Vec2 Size() const { return size; }
    int Lines() const { return lines; }
    /// Where a caret stands before the character with this number; counts characters, not bytes.
    Vec2 CaretAt(int character) const;
    int CharacterAt(Vec2 place) const;
    int Characters() const { return std::max(0, static_cast<int>(glyphs.size()) - 1); }

private:
    friend class Canvas;
    struct Glyph {
        char32_t letter;
        Font font;
        float size;
        Colour colour;
        const Picture* picture;
        float advance;
        Vec2 place;  // on the base line, left

        bool Blank() const { return letter == U' ' || letter == U'\n' || letter == 0; }
    };
    struct Line {
        size_t first, end;
        float width, height;
    };
    void Spell(std::span<const TextRun> runs);
    std::vector<Line> Break() const;
    Line Measured(size_t first, size_t end) const;

    std::vector<Glyph> glyphs;  // one for each character, and one for the end
    TextStyle style;
    Vec2 size;
    int lines = 0;
};

/// The game's fonts: `folder` holds title.ttf, title-regular.ttf, text.ttf and text-bold.ttf.
class Fonts {
public:
    static std::string folder;
    /// Whether any font has this character. Those that none has, such as emoji, are left out of every text.
    static bool Have(char32_t letter);
};
