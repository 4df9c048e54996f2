#pragma once

#include <charconv>
#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

#include "texts/text.h"

/// A number, a text of the game or any other text, as it is put between words.
/// Numbers never have separators; decimals have a "." and at most seven digits, whatever the language.
class Piece {
public:
    Piece(std::string_view text) : text(text) {}
    Piece(const std::string& text) : text(text) {}
    Piece(const char* text) : text(text) {}
    Piece(Text text) : text(text) {}
    Piece(float number);
    Piece(double number) : Piece(static_cast<float>(number)) {}
    template <std::integral T>
    Piece(T number) : length(std::to_chars(digits, digits + sizeof digits, number).ptr - digits) {}

    std::string_view Read() const { return length ? std::string_view(digits, length) : text; }

private:
    std::string_view text;
    char digits[24];
    size_t length = 0;
};

/// What stands for a placeholder: {"$num", 12}.
struct Filling {
    std::string_view placeholder;
    Piece value;
};

/// The text with its placeholders replaced, wherever they stand. What is put in is never searched itself, so a player
/// called "$num" keeps that name. An empty value takes a blank beside it away. The result is ordinary text.
std::string Fill(std::string_view text, std::initializer_list<Filling> fillings);

/// The same for a line whose label reads tags: the tags of `text` work, those that a player typed into a name do not.
std::string FillRich(std::string_view text, std::initializer_list<Filling> fillings);

/// Texts and numbers one behind the other: Join({Lang::totalworkers, 12}).
std::string Join(std::initializer_list<Piece> pieces);
