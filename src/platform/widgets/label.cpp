#include "platform/widgets/label.h"

#include "platform/picture/canvas.h"
#include "platform/stage/stage.h"
#include "platform/widgets/rich_text.h"

std::function<std::optional<std::string>(std::string_view)> Label::textOf;

namespace {

/// Calls `each` with every key, and `between` with the text between them.
template <class Each, class Between>
void ReadPattern(std::string_view pattern, Each each, Between between) {
    if (pattern.find('{') == pattern.npos) return each(pattern);
    while (!pattern.empty()) {
        const size_t open = pattern.find('{'), close = pattern.find('}', open);
        between(pattern.substr(0, close == pattern.npos ? pattern.npos : open));
        if (close == pattern.npos) return;
        each(pattern.substr(open + 1, close - open - 1));
        pattern.remove_prefix(close + 1);
    }
}

/// The text in the same number of lines, but about equally long: no word is left alone on the last one. `layOut` takes
/// a width.
template <class LayOut>
TextBlock Balanced(const TextBlock& block, float least, float most, LayOut layOut) {
    while (most - least > 4) {
        const float width = (least + most) / 2;
        (layOut(width).Lines() > block.Lines() ? least : most) = width;
    }
    return layOut(most);
}

}  // namespace

std::string Label::Read(std::string_view keyOrPattern) {
    std::string text;
    ReadPattern(
        keyOrPattern,
        [&](std::string_view key) {
            const auto found = textOf ? textOf(key) : std::nullopt;
            text += found ? *found : std::string(key);
        },
        [&](std::string_view between) { text += between; });
    return text;
}

std::vector<std::string> Label::UnknownKeys(std::string_view keyOrPattern) {
    std::vector<std::string> unknown;
    if (!textOf || keyOrPattern.empty()) return unknown;
    ReadPattern(
        keyOrPattern,
        [&](std::string_view key) {
            if (!textOf(key)) unknown.emplace_back(key);
        },
        [](std::string_view) {});
    return unknown;
}

void Label::RefreshAll() {
    for (Object* top : Stage::TopLevel()) {
        for (Object* object : top->Everything()) {
            auto* label = object->Get<Label>();
            if (label && !label->says.empty()) label->Say(std::string(label->says));
        }
    }
}

void Label::Say(std::string_view keyOrPattern) {
    SetText(Read(keyOrPattern));
    says = keyOrPattern;
}

void Label::SetText(std::string_view now) {
    says.clear();
    if (text == now) return;
    text = now;
    laid.reset();
}

TextBlock Label::LayOut(Vec2 room, float height) const {
    TextStyle style{.font = font, .size = height, .width = room.x, .outline = outline, .outlineColour = outlineColour};
    style.align = align.x < 0 ? TextStyle::Left : align.x > 0 ? TextStyle::Right : TextStyle::Middle;
    const bool oneLine = room.y > 0 && room.y < 2 * style.lineHeight * height;
    if (oneLine) style.width = 0;
    if (!rich) return TextBlock(text, style, colour);
    return TextBlock(RichText::Read(text, colour, height, sprites), style);
}

/// The width of the longest word at the full height of the letters.
float Label::LongestWord() const {
    std::string words = text;
    std::ranges::replace(words, ' ', '\n');
    return TextBlock(words, {.font = font, .size = letters}).Size().x;
}

const TextBlock& Label::Laid(Vec2 room) const {
    const Look look{room, align, letters, outline, colour, outlineColour, font, rich};
    if (laid && laid->first == look) return laid->second;
    TextBlock block = LayOut(room, letters);
    if (room.x > 0 && room.y > 0) {
        const float longest = rich ? 0 : LongestWord();
        float height = letters;
        const auto fits = [&] {
            return block.Size().x <= room.x + 0.5f && block.Size().y <= room.y + 0.5f &&
                   longest * height <= (room.x + 0.5f) * letters;
        };
        for (; !fits() && height > letters / 2; block = LayOut(room, height)) height *= 0.94f;
        if (align.x == 0 && !rich && block.Lines() > 1) {
            block = Balanced(block, std::min(longest * height / letters, room.x), room.x, [&](float width) {
                return LayOut({width, room.y}, height);
            });
        }
    }
    laid.emplace(look, std::move(block));
    return laid->second;
}

/// How much larger than the text its plate is.
Vec2 Label::Margin() const { return plate ? Vec2{1.4f, 0.9f} * letters : Vec2{}; }

// A `size` that is given is for the text alone, without the plate's margin.
Vec2 Label::OwnSize() const {
    if (text.empty()) return {};
    const Vec2 margin = Margin();
    return Laid(size).Size() + Vec2{size.x > 0 ? 0 : margin.x, size.y > 0 ? 0 : margin.y};
}

Widget::Stand Label::StandIn(const Stand& outer) const {
    Stand stand = Widget::StandIn(outer);
    const Vec2 free{size.x == 0 && anchor.x == 0 ? 1.0f : 0.0f, size.y == 0 && anchor.y == 0 ? 1.0f : 0.0f};
    if (!covers) stand.middle = stand.ToCanvas(-align * free * stand.size / 2);
    return stand;
}

bool Label::Has(Vec2 inside, Vec2 full) const {
    const Vec2 written = Laid(covers ? full : size).Size();
    return shown && Area{align * (full - written) / 2, written}.Has(inside);
}

void Label::Draw(Canvas& canvas, const Stand& stand) const {
    if (text.empty()) return;
    const TextBlock& block = Laid(covers ? stand.size : size);
    const Vec2 middle = stand.middle + align * (stand.size - block.Size()) / 2;
    if (plate) {
        const float shadow = letters / 7;  // along the plate's lower edge
        canvas.Draw(*plate, {middle - Vec2{0, shadow}, block.Size() + Margin()});
    }
    canvas.Draw(block, middle);
}
