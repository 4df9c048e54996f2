#include "platform/widgets/text_field.h"

#include "platform/input/keyboard.h"
#include "platform/picture/canvas.h"
#include "platform/stage/characters.h"
#include "platform/stage/clock.h"
#include "platform/stage/stage.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"

namespace {

constexpr float margin = 14, marginAbove = 9;
constexpr TextStyle style{.size = 22, .align = TextStyle::Left};
constexpr float lineHeight = style.size * style.lineHeight;
constexpr Colour ink = Colour::Hex(0x3d291b), marked = Colour::Hex(0xffc857, 0.6f), bar = Colour::Hex(0xcdb083);

Ref<TextField> edited;

// --- UTF-8 counted in characters ---

int Count(std::string_view text) { return static_cast<int>(CountCharacters(text)); }

/// Where the character with this number begins.
size_t ByteOf(std::string_view text, int character) {
    size_t byte = 0;
    while (byte < text.size() && (!BeginsCharacter(text[byte]) || character-- > 0)) ++byte;
    return byte;
}

}  // namespace

// --- The text ---

void TextField::SetText(std::string_view now) {
    if (text == now) return;
    // If `changed` corrects the text, the caret stays before the same remaining characters.
    const std::string tail = text.substr(ByteOf(text, caret));
    const int length = Count(now), before = std::min(caret, length);
    text = now;
    block.reset();
    const bool kept = now.ends_with(tail);
    caret = mark = !telling ? length : kept ? length - Count(tail) : before;
    Editing() ? ShowCaret() : void(scrolled = 0);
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
        while (end < with.size() && !BeginsCharacter(with[end])) ++end;
        const std::string_view piece = with.substr(byte, end - byte);
        const char32_t letter = SplitCharacters(piece).front();
        byte = end;
        const bool newLine = letter == U'\n' && lines > 1;
        const bool seen = letter >= U' ' && letter != 0x7f && Fonts::Have(letter);
        if (!newLine && (!seen || (allows && !allows(letter)))) continue;
        entered += piece;
        --room;
    }
    if (entered.empty() && first == last) return;
    const size_t from = ByteOf(text, first);
    text.replace(from, ByteOf(text, last) - from, entered);
    block.reset();
    caret = mark = first + Count(entered);
    ShowCaret();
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
    textBefore = text;
    caret = mark = Count(text);
    ShowCaret();
    Keyboard::Open();
}

void TextField::Finish() {
    if (!Editing()) return;
    edited = {};
    scrolled = 0;
    Keyboard::Close();
    if (finished) finished(std::string(text));
}

void TextField::Cancel() {
    edited = {};
    Keyboard::Close();
    SetText(textBefore);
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
    ShowCaret();
}

void TextField::Do(const KeyPress& key) {
    constexpr float farAway = 1e6;
    const auto from = [this](Vec2 way) { return Block().CharacterAt(Block().CaretAt(caret) + way); };
    const bool selection = caret != mark;
    switch (key.meaning) {
        case KeyPress::Text:
            return Replace(key.text);
        case KeyPress::Left:
            return MoveCaret(selection && !key.selects ? std::min(caret, mark) : caret - 1, key.selects);
        case KeyPress::Right:
            return MoveCaret(selection && !key.selects ? std::max(caret, mark) : caret + 1, key.selects);
        case KeyPress::Up:
            return MoveCaret(from({0, lineHeight}), key.selects);
        case KeyPress::Down:
            return MoveCaret(from({0, -lineHeight}), key.selects);
        case KeyPress::Home:
            return MoveCaret(from({-farAway, 0}), key.selects);
        case KeyPress::End:
            return MoveCaret(from({farAway, 0}), key.selects);
        case KeyPress::Backspace:
            if (!selection) MoveCaret(caret - 1, true);
            return Replace("");
        case KeyPress::Delete:
            if (!selection) MoveCaret(caret + 1, true);
            return Replace("");
        case KeyPress::SelectAll:
            mark = 0;
            return MoveCaret(Count(text), true);
        case KeyPress::Cut:
        case KeyPress::Copy:
            if (selection) Keyboard::SetClipboard(Selected());
            if (key.meaning == KeyPress::Cut) Replace("");
            return;
        case KeyPress::Paste:
            return Replace(Keyboard::Clipboard());
        case KeyPress::Enter:
            if (lines > 1) return Replace("\n");
            Finish();
            if (entered) entered();
            return;
        case KeyPress::Escape:
            return lines > 1 ? Finish() : Cancel();
    }
}

// --- The picture ---

Vec2 TextField::Room() const { return FullSize() - Vec2{margin, lines > 1 ? marginAbove : 0} * 2; }

const TextBlock& TextField::Block() const {
    const float width = lines > 1 ? Room().x : 0;
    if (!block || blockWidth != width) {
        blockWidth = width;
        TextStyle wrapped = style;
        wrapped.width = width;
        block.emplace(text, wrapped, ink);
    }
    return *block;
}

// Places in the block count from its middle; letters begin at minus half its width.
Vec2 TextField::Middle() const {
    const Vec2 room = Room(), half = Block().Size() / 2;
    if (lines > 1) return {half.x - room.x / 2, room.y / 2 - half.y + scrolled};
    const float hidden = Editing() ? std::max(0.0f, Block().CaretAt(caret).x + half.x - room.x) : 0;
    return {half.x - room.x / 2 - hidden, 0};
}

Vec2 TextField::OwnSize() const { return {280, 46 + static_cast<float>(lines - 1) * lineHeight}; }

void TextField::Arrange(Vec2 full) {
    Object* hint = owner.Child("hint");
    auto* label = hint ? hint->Get<Label>() : nullptr;
    if (!label) return;
    label->shown = text.empty();
    label->size = lines > 1 ? Room() : full - Vec2{2 * margin, 10};
}

void TextField::Draw(Canvas& canvas, const Stand& stand) const {
    canvas.Draw(Pictures::Get(Editing() ? "ui/field_active" : "ui/field"), stand.Box());
    const Vec2 middle = stand.middle + Middle();
    const auto placeOf = [&](int character) { return middle + Block().CaretAt(character); };
    canvas.BeginClip({stand.middle, stand.size - Vec2{2 * margin - 4, lines > 1 ? 2 * marginAbove : 6}});
    if (Editing()) {
        const int last = std::max(caret, mark);
        for (int first = std::min(caret, mark), end = first; first < last; first = ++end) {
            const Vec2 from = placeOf(first);
            while (end < last && placeOf(end + 1).y == from.y) ++end;
            const float length = placeOf(end).x - from.x;
            canvas.Fill({from + Vec2{length / 2, 0}, {length, style.size * 1.3f}}, marked);
        }
    }
    canvas.Draw(Block(), middle, Colour().Alpha(pressable ? 1 : 0.5f));
    const bool blinks = std::fmod(Clock::Real(), 1.0) < 0.55;
    if (Editing() && blinks) canvas.Fill({placeOf(caret), {2, style.size * 1.2f}}, ink);
    canvas.EndClip();
    DrawBar(canvas, stand);
}

// The scroll bar, if the text has more lines than fit.
void TextField::DrawBar(Canvas& canvas, const Stand& stand) const {
    const float view = Room().y, whole = Block().Size().y;
    if (lines == 1 || whole <= view) return;
    const float length = view * view / whole, top = stand.middle.y + view / 2 - view * scrolled / whole;
    canvas.Fill({{stand.Box().Right() - 8, top - length / 2}, {4, length}}, bar, 2);
}

// --- The finger ---

void TextField::Scroll(float points) {
    scrolled = std::clamp(scrolled + points, 0.0f, std::max(0.0f, Block().Size().y - Room().y));
}

void TextField::ShowCaret() {
    if (lines == 1) return;
    const float above = Block().Size().y / 2 - Block().CaretAt(caret).y - lineHeight / 2 - scrolled;
    Scroll(std::min(above, 0.0f) + std::max(above + lineHeight - Room().y, 0.0f));
}

void TextField::TouchBegan(Vec2 place) {
    began = finger = place.y;
    pulled = false;
}

void TextField::TouchMoved(Vec2 place) {
    constexpr float pullLength = 12;
    pulled = pulled || (lines > 1 && std::abs(place.y - began) > pullLength);
    if (pulled) Scroll(place.y - std::exchange(finger, place.y));
}

void TextField::TouchEnded(Vec2 place) {
    if (pulled || !Has(place, FullSize())) return;
    const int touched = Block().CharacterAt(place - Middle());
    const float seen = scrolled;
    Edit();
    scrolled = seen;
    MoveCaret(touched, false);
}
