#pragma once

#include <charconv>
#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

#include "texts/text.h"

/// A number, a text of the game or any other text, as a part of a sentence.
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

/// A placeholder and the value that replaces it: {"$num", 12}.
struct Filling {
    std::string_view placeholder;
    Piece value;
};

/// The text with all its placeholders replaced. The values themselves aren't searched for placeholders, so a player
/// called "$num" keeps that name. An empty value also removes a space beside it. For labels that read markup, use
/// FillRich.
std::string Fill(std::string_view text, std::initializer_list<Filling> fillings);

/// The same for labels that read markup. Tags in `text` work, tags in the values (a player's name) are shown as typed.
std::string FillRich(std::string_view text, std::initializer_list<Filling> fillings);

/// Texts and numbers, one after the other: Join({Lang::totalworkers, 12}).
std::string Join(std::initializer_list<Piece> pieces);
