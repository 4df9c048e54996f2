#include "platform/widgets/text_field.h"

#include "platform/input/keyboard.h"
#include "platform/picture/canvas.h"
#include "platform/stage/clock.h"
#include "platform/stage/stage.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"

namespace {

constexpr float margin = 14;
constexpr TextStyle style{.size = 22, .align = TextStyle::Left};
constexpr Colour ink = Colour::Hex(0x3d291b), marked = Colour::Hex(0xffc857, 0.6f);

Ref<TextField> edited;

// --- UTF-8 counted in characters ---

bool Begins(char byte) { return (byte & 0xc0) != 0x80; }

int Count(std::string_view text) { return static_cast<int>(std::ranges::count_if(text, Begins)); }

/// Where the character with this number begins.
size_t ByteOf(std::string_view text, int character) {
    size_t byte = 0;
    while (byte < text.size() && (!Begins(text[byte]) || character-- > 0)) ++byte;
    return byte;
}

}  // namespace

// --- The text ---

void TextField::SetText(std::string_view now) {
    if (text == now) return;
    // A text that was written back keeps what stands behind the caret behind it.
    const std::string tail = text.substr(ByteOf(text, caret));
    const int length = Count(now), before = std::min(caret, length);
    text = now;
    block.reset();
    const bool kept = now.ends_with(tail);
    caret = mark = !telling ? length : kept ? length - Count(tail) : before;
    if (!telling) TellChange();
}

void TextField::TellChange() {
    telling = true;
    Stage::Guard(*this, "changed", [&] {
        if (changed) changed(std::string(text));
    });
    telling = false;
}

void TextField::Replace(std::string_view with) {
    const int first = std::min(caret, mark), last = std::max(caret, mark);
    int room = limit > 0 ? std::max(0, limit - (Count(text) - (last - first))) : Count(with);
    std::string entered;
    for (size_t byte = 0; byte < with.size() && room > 0;) {
        size_t end = byte + 1;
        while (end < with.size() && !Begins(with[end])) ++end;
        const std::string_view piece = with.substr(byte, end - byte);
        const char32_t letter = SplitCharacters(piece).front();
        byte = end;
        if (letter < U' ' || letter == 0x7f || (allows && !allows(letter))) continue;
        entered += piece;
        --room;
    }
    if (entered.empty() && first == last) return;
    const size_t from = ByteOf(text, first);
    text.replace(from, ByteOf(text, last) - from, entered);
    block.reset();
    caret = mark = first + Count(entered);
    TellChange();
}

std::string TextField::Selected() const {
    const size_t first = ByteOf(text, std::min(caret, mark));
    return text.substr(first, ByteOf(text, std::max(caret, mark)) - first);
}

// --- Editing ---

bool TextField::Editing() const { return edited == this; }

void TextField::Edit() {
    if (Editing() || !owner.InScene()) return;
    if (edited) edited->Finish();
    edited = *this;
    caret = mark = Count(text);
    Keyboard::Open();
}

void TextField::Finish() {
    if (!Editing()) return;
    edited = {};
    Keyboard::Close();
    if (finished) finished(std::string(text));
}

void TextField::Disabled() {
    Widget::Disabled();
    if (!Editing()) return;
    edited = {};
    Keyboard::Close();
}

void TextField::Frame() {
    if (!Editing()) return;
    for (const KeyPress& key : Keyboard::Typed()) {
        if (Editing()) Do(key);
    }
    if (Editing() && Interface::TouchedOutside(owner)) Finish();
}

void TextField::MoveCaret(int to, bool selects) {
    caret = std::clamp(to, 0, Count(text));
    if (!selects) mark = caret;
}

void TextField::Do(const KeyPress& key) {
    const int end = Count(text);
    const bool selection = caret != mark;
    switch (key.meaning) {
        case KeyPress::Text:
            return Replace(key.text);
        case KeyPress::Left:
            return MoveCaret(selection && !key.selects ? std::min(caret, mark) : caret - 1, key.selects);
        case KeyPress::Right:
            return MoveCaret(selection && !key.selects ? std::max(caret, mark) : caret + 1, key.selects);
        case KeyPress::Home:
            return MoveCaret(0, key.selects);
        case KeyPress::End:
            return MoveCaret(end, key.selects);
        case KeyPress::Backspace:
            if (!selection) MoveCaret(caret - 1, true);
            return Replace("");
        case KeyPress::Delete:
            if (!selection) MoveCaret(caret + 1, true);
            return Replace("");
        case KeyPress::SelectAll:
            mark = 0;
            return MoveCaret(end, true);
        case KeyPress::Cut:
        case KeyPress::Copy:
            if (selection) Keyboard::SetClipboard(Selected());
            if (key.meaning == KeyPress::Cut) Replace("");
            return;
        case KeyPress::Paste:
            return Replace(Keyboard::Clipboard());
        case KeyPress::Enter:
            Finish();
            if (entered) entered();
            return;
        case KeyPress::Escape:
            return Finish();
    }
}

// --- The picture ---

const TextBlock& TextField::Block() const {
    if (!block) block.emplace(text, style, ink);
    return *block;
}

// Places in the block count from its middle; letters begin at minus half its width.
float TextField::Hidden(float room) const {
    return std::max(0.0f, Block().CaretAt(caret).x + Block().Size().x / 2 - room);
}

Vec2 TextField::OwnSize() const { return {280, 46}; }

void TextField::Arrange(Vec2 full) {
    Object* hint = owner.Child("hint");
    auto* label = hint ? hint->Get<Label>() : nullptr;
    if (!label) return;
    label->shown = text.empty();
    label->size = full - Vec2{2 * margin, 10};
}

void TextField::Draw(Canvas& canvas, const Stand& stand) const {
    canvas.Draw(Pictures::Get(Editing() ? "ui/field_active" : "ui/field"), stand.Box());
    const Area room{stand.middle, stand.size - Vec2{2 * margin - 4, 6}};
    const float left = room.Left() + 2 - (Editing() ? Hidden(room.size.x - 4) : 0);
    const auto xOf = [&](int character) { return left + Block().CaretAt(character).x + Block().Size().x / 2; };
    canvas.BeginClip(room);
    if (Editing() && caret != mark) {
        const float from = xOf(std::min(caret, mark)), to = xOf(std::max(caret, mark));
        canvas.Fill({{(from + to) / 2, stand.middle.y}, {to - from, style.size * 1.3f}}, marked);
    }
    canvas.Draw(Block(), {left + Block().Size().x / 2, stand.middle.y}, Colour().Alpha(pressable ? 1 : 0.5f));
    const bool blinks = std::fmod(Clock::Real(), 1.0) < 0.55;
    if (Editing() && blinks) canvas.Fill({{xOf(caret), stand.middle.y}, {2, style.size * 1.2f}}, ink);
    canvas.EndClip();
}

void TextField::TouchEnded(Vec2 place) {
    const Vec2 full = FullSize();
    if (!Has(place, full)) return;
    const float hidden = Editing() ? Hidden(full.x - 2 * margin) : 0;
    Edit();
    const float x = place.x + full.x / 2 - margin + hidden - Block().Size().x / 2;
    caret = mark = Block().CharacterAt({x, Block().CaretAt(0).y});
}
