#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/picture/font.h"
#include "platform/widgets/widget.h"

/// A text of the interface: either one that the game has in every language, named by its key, or any other.
///
///     <text name="title" says="upgrade" font="title" letters="30"/>
///     <text name="hint" says="{difficulty}: {easy}" size="400 0" align="left"/>
///
/// If `size` has a width, the text wraps; if it also has a height, the letters get smaller until the text fits, down to
/// half their height. Text is laid out again only when it changed.
///
/// `on="ui/pill"` draws a picture behind the text, as large as the text needs and hidden while there is none. Every
/// text that would lie directly on the map needs one.
class Label : public Widget {
public:
    /// Height of the letters, in points.
    float letters = 22;
    Colour colour = Colour::Hex(0x3d291b);
    Font font = Font::Text;
    /// -1 left or bottom, 0 middle, 1 right or top.
    Vec2 align;
    float outline = 0;  ///< in points
    Colour outlineColour = Colour::Hex(0x2b1d14);
    const Picture* plate = nullptr;  ///< drawn behind the text
    /// Yes: tags have an effect (see RichText). No: they are shown as text.
    bool rich = false;
    /// What `<sprite index=n>` shows.
    std::vector<const Picture*> sprites;

    /// A key, or a pattern with keys in braces; read again whenever the language changes.
    void Say(std::string_view keyOrPattern);
    /// Any text, such as a player's name; it stays as it is when the language changes.
    void SetText(std::string_view text);
    const std::string& Text() const { return text; }

    /// The text behind a key, none for an unknown key; given by the game at start.
    static std::function<std::optional<std::string>(std::string_view key)> textOf;
    /// The text of a key or pattern in the current language. An unknown key is returned as it is.
    static std::string Read(std::string_view keyOrPattern);
    /// The keys in it that `textOf` does not know.
    static std::vector<std::string> UnknownKeys(std::string_view keyOrPattern);
    /// The language changed: all labels of the game read their keys again, hidden ones too.
    static void RefreshAll();

    Vec2 OwnSize() const override;
    Stand StandIn(const Stand& outer) const override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    bool Has(Vec2 inside, Vec2 full) const override;

private:
    /// Everything besides the text that affects its layout.
    struct Look {
        Vec2 room, align;
        float letters, outline;
        Colour colour, outlineColour;
        Font font;
        bool rich;
        bool operator==(const Look&) const = default;
    };
    const TextBlock& Laid(Vec2 room) const;
    TextBlock LayOut(Vec2 room, float height) const;
    float LongestWord() const;
    Vec2 Margin() const;

    std::string text, says;
    mutable std::optional<std::pair<Look, TextBlock>> laid;
};
