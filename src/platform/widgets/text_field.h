#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/picture/font.h"
#include "platform/widgets/callback.h"
#include "platform/widgets/widget.h"

/// A line of text that the player types: `<field name="nick" size="320 0" limit="12" hint="entername"/>`. The hint is a
/// key; it becomes the label "hint", which is seen while the field is empty.
///
/// With `lines="4"` it shows that many, wraps and scrolls. Enter then begins a new line, and only Escape or a touch
/// elsewhere finishes the edit.
///
/// Letters that no font has can't be typed or pasted, since nobody would see them.
///
/// Lengths and places count characters, not bytes.
class TextField : public Widget {
public:
    /// After every change. It may write a better text back with SetText: the caret stays at its letter, and it is not
    /// called again for that.
    Callback<void(const std::string& text)> changed;
    /// Once for each edit: Enter was typed, or the player touched something else. Never because code set the text or
    /// hid the field. In a field of one line Escape cancels: the text is as before, and this is not called.
    Callback<void(const std::string& text)> finished;
    /// Enter was typed, after `finished`.
    Callback<void()> entered;
    /// Which of the letters that can be seen may be typed or pasted; none set allows all.
    std::function<bool(char32_t)> allows;
    /// The most characters the player can enter; 0 is no limit.
    int limit = 0;
    int lines = 1;

    const std::string& Text() const { return text; }
    void SetText(std::string_view now);

    bool Editing() const;
    /// Begins an edit as a touch does, the caret behind the last character.
    void Edit();
    /// Ends it as a touch elsewhere does.
    void Finish();
    /// The caret stands before this character; what lies between it and `Mark` is selected.
    int Caret() const { return caret; }
    int Mark() const { return mark; }

    Vec2 OwnSize() const override;
    void Arrange(Vec2 full) override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    bool TakesTouch() const override { return true; }
    void TouchBegan(Vec2 place) override;
    void TouchMoved(Vec2 place) override;
    void TouchEnded(Vec2 place) override;
    bool Scrolls() const override { return lines > 1; }
    void Scroll(float points) override;
    void Frame() override;
    void Disabled() override;

private:
    void Do(const struct KeyPress& key);
    void Cancel();
    void MoveCaret(int to, bool selects);
    /// Puts text in the place of what is selected.
    void Replace(std::string_view with);
    std::string Selected() const;
    void TellChange();
    void DrawBar(Canvas& canvas, const Stand& stand) const;
    /// The part of the field that the text can fill.
    Vec2 Room() const;
    const TextBlock& Block() const;
    /// Where the middle of the text stands, counted from the field's.
    Vec2 Middle() const;
    void ShowCaret();

    std::string text, textBefore;  // now, and when the edit began
    int caret = 0, mark = 0;
    bool telling = false;
    mutable std::optional<TextBlock> block;
    mutable float blockWidth = 0;  // to which it was wrapped

    // With several lines: how far the text is scrolled up, and where the finger came down and was last.
    float scrolled = 0, began = 0, finger = 0;
    bool pulled = false;
};
