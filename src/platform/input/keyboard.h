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
    /// The key presses since the last frame, in order.
    static const std::vector<KeyPress>& Typed();

    /// Called when the player begins and ends editing a text field. A phone shows its keyboard in between.
    static void Open();
    static void Close();

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);

    /// Adds a key press, real or from a script. It counts from the next frame on.
    static void Type(KeyPress key);
    static void Type(std::string_view text) { Type({KeyPress::Text, std::string(text)}); }
    static void Advance();
};
