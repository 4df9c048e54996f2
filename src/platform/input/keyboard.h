#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What was typed: text, or a key that edits it.
struct KeyPress {
    enum Meaning {
        Text,
        Left,
        Right,
        Up,
        Down,
        Home,
        End,
        Backspace,
        Delete,
        Enter,
        Escape,
        SelectAll,
        Copy,
        Cut,
        Paste
    } meaning;
    std::string text;      ///< UTF-8
    bool selects = false;  ///< shift was down
};

/// Keys for text entry; the game itself is played without a keyboard.
class Keyboard {
public:
    /// What came since the last frame, in order.
    static const std::vector<KeyPress>& Typed();

    /// While a text field is edited. A phone shows its keys then.
    static void Open();
    static void Close();

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);

    /// Also played by scripts; counts from the next frame on.
    static void Type(KeyPress key);
    static void Type(std::string_view text) { Type({KeyPress::Text, std::string(text)}); }
    static void Advance();
};
