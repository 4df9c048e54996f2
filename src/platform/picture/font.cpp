/*
 * Lays text out once, so that drawing and caret work only look places up. The constructor has
 * Spell turn the runs into one glyph per character, lets Break cut these into lines, then measures
 * the block and gives each glyph its place. The order matters: Break needs the advances that Spell
 * leaves behind, and the places need the widths of the finished lines. CaretAt and CharacterAt
 * read those places back.
 */
#include "platform/picture/font.h"

#include "platform/picture/letters.h"
#include "platform/stage/characters.h"

namespace {
// Half the height of a capital, as a share of the type size: lines are centred on their capitals.
constexpr float halfCapital = 0.35f;
}  // namespace

TextBlock::TextBlock(std::string_view text, const TextStyle& style, Colour colour)
    : TextBlock(std::array{TextRun{std::string(text), colour}}, style) {}

TextBlock::TextBlock(std::span<const TextRun> runs, const TextStyle& style) : style(style) {
    Spell(runs);
    const auto broken = Break();
    lines = static_cast<int>(broken.size());
    for (const Line& line : broken) size = {std::max(size.x, line.width), size.y + line.height};
    float top = size.y / 2;
    for (const Line& line : broken) {
        // Left, Middle and Right count 0, 1 and 2, so a line moves by none, half or all of the
        // spare width. In a block 100 wide, a centred line of 60 starts at -50 + 40 * 0.5 = -30.
        float x = -size.x / 2 + (size.x - line.width) * 0.5f * static_cast<float>(style.align);
        const float base = top - line.height / 2 - halfCapital * style.size;
        for (size_t i = line.first; i < line.end; ++i) {
            glyphs[i].place = {x, base};
            x += glyphs[i].advance;
        }
        top -= line.height;
    }
}

void TextBlock::Spell(std::span<const TextRun> runs) {
    const auto faceOf = [&](const TextRun& run) {
        if (!run.bold) return style.font;
        return style.font == Font::Text ? Font::TextBold : Font::Title;
    };
    for (const TextRun& run : runs) {
        const float runSize = style.size * run.scale;
        if (run.picture) {
            const Vec2 shape = run.picture->pixels;
            glyphs.push_back(
                {U'\xfffc', style.font, runSize, run.colour, run.picture, runSize * shape.x / shape.y, {}});
        }
        for (const char32_t letter : SplitCharacters(run.text)) {
            const std::optional<Font> known = Letters::With(faceOf(run), letter);
            const Font font = known.value_or(faceOf(run));
            if (!glyphs.empty() && glyphs.back().font == font && !glyphs.back().picture) {
                glyphs.back().advance += runSize * Letters::Kerning(font, glyphs.back().letter, letter);
            }
            const float advance = letter == U'\n' || !known ? 0 : runSize * Letters::Advance(font, letter);
            // A letter that no font has stays as an empty glyph without width, so that the numbers
            // of the characters after it still match the text.
            const char32_t seen = letter == U'\n' || known ? letter : 0;
            glyphs.push_back({seen, font, runSize, run.colour, nullptr, advance, {}});
        }
    }
    // Gives the caret a place behind the last character, and a height to empty text and to the
    // line after a final line break.
    glyphs.push_back({0, style.font, style.size, {}, nullptr, 0, {}});
}

std::vector<TextBlock::Line> TextBlock::Break() const {
    std::vector<Line> all;
    size_t first = 0, wordStart = 0;
    float x = 0;
    const auto finish = [&](size_t end) {
        all.push_back(Measured(first, end));
        first = wordStart = end;
        x = 0;
    };
    for (size_t i = 0; i < glyphs.size(); ++i) {
        const Glyph& glyph = glyphs[i];
        // Blanks may hang over the edge. `i > first` leaves at least one glyph on a line, even if
        // that glyph is wider than the line.
        if (!glyph.Blank() && style.width > 0 && x + glyph.advance > style.width && i > first) {
            // A word that is longer than the line is broken where the line ends.
            finish(wordStart > first ? wordStart : i);
            // The part of the word that was already passed now counts towards the new line.
            for (size_t k = first; k < i; ++k) x += glyphs[k].advance;
        }
        x += glyph.advance;
        if (glyph.letter == U' ') wordStart = i + 1;
        if (glyph.letter == U'\n') finish(i + 1);
    }
    finish(glyphs.size());
    return all;
}

TextBlock::Line TextBlock::Measured(size_t first, size_t end) const {
    Line line{first, end, 0, 0};
    float x = 0;
    for (size_t i = first; i < end; ++i) {
        x += glyphs[i].advance;
        // Blanks at the end don't count, or they would push centred and right-aligned lines to the
        // left.
        if (!glyphs[i].Blank()) line.width = x;
        line.height = std::max(line.height, glyphs[i].size * style.lineHeight);
    }
    return line;
}

Vec2 TextBlock::CaretAt(int character) const {
    if (glyphs.empty()) return {};
    const Glyph& glyph = glyphs[static_cast<size_t>(std::clamp(character, 0, Characters()))];
    return glyph.place + Vec2{0, halfCapital * style.size};
}

int TextBlock::CharacterAt(Vec2 place) const {
    // The nearest line first, then the nearest gap between letters.
    const auto distance = [&](int character) {
        const Vec2 way = CaretAt(character) - place;
        return std::pair{std::abs(way.y), std::abs(way.x)};
    };
    int nearest = 0;
    for (int i = 1; i <= Characters(); ++i) {
        if (distance(i) < distance(nearest)) nearest = i;
    }
    return nearest;
}
