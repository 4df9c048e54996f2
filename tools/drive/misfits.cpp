#include "tools/drive/misfits.h"

#include <spdlog/fmt/fmt.h>

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/rich_text.h"
#include "platform/widgets/walk.h"

namespace {

constexpr float leastLetters = 10.5f;  // points
constexpr float slack = 2;             // points that nobody sees

struct Written {
    const Label* label;
    Area area;  // of the letters, on the canvas
};

std::string Describe(const Label& label) {
    std::string text = label.Text();
    std::ranges::replace(text, '\n', ' ');
    return fmt::format("{} \"{}\"", label.owner.Path(), text);
}

bool Belongs(const Object& object, const Object& to) {
    for (const Object* each = &object; each; each = each->Parent()) {
        if (each == &to) return true;
    }
    return false;
}

/// How far two areas overlap, horizontally or vertically: the smaller of the two.
float Common(const Area& a, const Area& b) {
    const float x = std::min(a.Right(), b.Right()) - std::max(a.Left(), b.Left());
    const float y = std::min(a.Top(), b.Top()) - std::max(a.Bottom(), b.Bottom());
    return std::min(x, y);
}

/// How far the first area sticks out of the second.
float Beyond(const Area& inner, const Area& outer) {
    return std::max({outer.Left() - inner.Left(), inner.Right() - outer.Right(), outer.Bottom() - inner.Bottom(),
                     inner.Top() - outer.Top()});
}

Area AreaOf(const Label& label, const Widget::Stand& stand) {
    const Vec2 written = label.covers ? stand.size : label.OwnSize();
    return {stand.middle + label.align * (stand.size - written) / 2 * stand.scale,
            Vec2{written.x, written.y * 0.7f} * stand.scale};  // without the empty space above and below the letters
}

TextBlock LayOut(std::string_view text, const Label& label, float letters, float width) {
    const TextStyle style{.font = label.font, .size = letters, .width = width};
    if (!label.rich) return {text, style};
    return {RichText::Read(text, {}, letters, label.sprites), style};
}

/// The largest letters with which the text fits into a space, but no larger than the label's own.
float LettersIn(Vec2 room, const Label& label) {
    std::string words = label.Text();
    if (!label.rich) std::ranges::replace(words, ' ', '\n');  // tags contain spaces, too
    const float longest = label.rich ? 0 : LayOut(words, label, label.letters, 0).Size().x;
    float letters = std::min(label.letters, label.letters * (room.x + slack) / std::max(longest, 1.0f));
    if (room.y == 0) return letters;
    for (; letters > 1; letters *= 0.97f) {
        const Vec2 needed = LayOut(label.Text(), label, letters, room.y < 2.5f * letters ? 0 : room.x).Size();
        if (needed.x <= room.x + slack && needed.y <= room.y + slack) break;
    }
    return letters;
}

/// What is wrong with how a text fits into its label; "" if nothing is.
std::string InItsPlace(const Label& label, Vec2 full, float scale) {
    const Vec2 room = label.covers ? full : label.size;
    if (room.x == 0) return "";
    const float letters = LettersIn(room, label);
    // A label shrinks its letters to half their size at most, and a label without a height doesn't shrink them.
    if (letters < label.letters * (room.y > 0 ? 0.5f : 1)) return "does not fit";
    if (letters < label.letters * 0.95f && letters * scale < leastLetters) {
        return fmt::format("has letters of {:.1f} points", letters * scale);
    }
    if (letters > label.letters * 0.65f) return "";
    return fmt::format("has letters of {:.1f} points instead of {:g}", letters, label.letters);
}

/// What it is written on: the nearest plate, card, button or window around it.
const Widget* PlateOf(const Label& label) {
    for (const Object* each = label.owner.Parent(); each; each = each->Parent()) {
        if (const auto* button = each->Get<Button>()) return button;
        const auto* panel = each->Get<Panel>();
        if (panel && (panel->picture || panel->colour.a > 0)) return panel;
    }
    return nullptr;
}

std::string Faults(const Label& label, const Widget::Stand& stand) {
    std::string fault = InItsPlace(label, stand.size, stand.scale);
    // A text with a plate or an outline of its own can be read anywhere, such as captions at the edges of buttons.
    const Widget* plate = label.outline == 0 && !label.plate ? PlateOf(label) : nullptr;
    if (!plate || !fault.empty()) return fault;
    const Area area = AreaOf(label, stand), below = plate->Place();
    const float out = Beyond(area, below);
    if (out <= slack || Common(area, below) <= 0) return "";
    return fmt::format("stands {:.0f} points out of {}", out, plate->owner.Path());
}

}  // namespace

std::vector<std::string> Misfits() {
    std::vector<std::string> found;
    std::vector<Written> texts;
    const Area canvas{{}, Canvas::Size()};
    const Walk walk;
    for (const auto& [widget, stand, alpha, clip, above, closing] : walk.entries) {
        if (above || closing || !widget->shown || alpha < 0.3f) continue;
        const Area box{stand.middle, stand.size * stand.scale};
        const auto* panel = dynamic_cast<const Panel*>(widget);
        const bool covers = panel && (panel->picture || panel->dims || panel->colour.a > 0);
        if (covers)
            std::erase_if(texts, [&](const Written& text) { return panel->dims || Common(text.area, box) > 0; });
        if (dynamic_cast<const Button*>(widget)) {
            for (const Written& text : texts) {
                const float common = Common(text.area, box);
                if (common <= slack || Belongs(text.label->owner, widget->owner)) continue;
                if (Beyond(text.area, box) < slack) continue;  // the button covers all of the text
                found.push_back(fmt::format("{} reaches {:.0f} points below {}", Describe(*text.label), common,
                                            widget->owner.Path()));
            }
        }
        const auto* label = dynamic_cast<const Label*>(widget);
        if (!label || label->Text().empty() || widget->OnMap()) continue;
        const Area area = AreaOf(*label, stand);
        if (clip && Beyond(area, *clip) > slack) continue;  // half scrolled away
        if (const auto fault = Faults(*label, stand); !fault.empty()) found.push_back(Describe(*label) + " " + fault);
        if (Beyond(area, canvas) > 0) found.push_back(Describe(*label) + " runs off the screen");
        for (const Written& other : texts) {
            const float common = Common(area, other.area);
            if (common <= slack) continue;
            found.push_back(
                fmt::format("{} lies {:.0f} points over {}", Describe(*label), common, Describe(*other.label)));
        }
        texts.push_back({label, area});
    }
    return found;
}

std::vector<std::string> MisfitsIn(Object& top) {
    std::vector<std::string> found;
    for (Object* object : top.Everything()) {
        auto* widget = object->Get<Widget>();
        if (!widget) continue;
        const Widget::Stand stand = Widget::StandOf(*object);
        widget->Arrange(stand.size);
        const auto* label = dynamic_cast<const Label*>(widget);
        if (!label || label->Text().empty() || label->OnMap()) continue;
        const auto fault = Faults(*label, stand);
        if (!fault.empty()) found.push_back(Describe(*label) + " " + fault);
    }
    return found;
}
