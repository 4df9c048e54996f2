#pragma once

#include <concepts>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

class Data;

/// Keys that read as whole numbers come first, as numbers; then the others as texts.
struct KeyOrder {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const;
};
using DataMap = std::map<std::string, Data, KeyOrder>;
/// The number that a key stands for. Empty unless it is written in the usual way ("7", not "07"): otherwise one thing
/// could have many names.
std::optional<int64_t> NumberIn(std::string_view key);

/// The value of a node in a stored tree: nothing, a number, a text, a flag, or children in the order of their keys.
/// Copies share what they hold until one of them changes, so a copy costs nothing, be it a whole colony or a long text.
class Data {
public:
    /// Nothing: a node with this value does not exist. A node with an empty text does.
    Data() = default;
    Data(bool flag);
    template <std::integral Whole>
    requires(!std::same_as<Whole, bool>) Data(Whole number) : Data(Number{static_cast<int64_t>(number)}) {}
    /// Written with the fewest digits that read back as the same number, each in its own precision.
    Data(float number);
    Data(double number);
    Data(const char* text) : Data(std::string(text)) {}
    Data(std::string_view text) : Data(std::string(text)) {}
    Data(std::string text);

    /// A placeholder: the server puts its own time there, in milliseconds since 1970.
    static Data ServerTime();
    /// Empty if the text is no JSON, is too deep, has a key that no node may have, or has more than `most` parts: each
    /// part takes far more memory than its few characters. Lists become children "0", "1", ...
    static std::optional<Data> FromJson(std::string_view text, size_t most = SIZE_MAX);
    /// Raw JSON, texts with their quotes and escapes; "null" for nothing.
    std::string Json() const;

    bool Exists() const { return kind != Kind::Nothing; }
    bool IsNumber() const { return kind == Kind::Number; }
    bool IsText() const { return kind == Kind::Text; }
    bool IsServerTime() const { return kind == Kind::ServerTime; }
    bool HasChildren() const { return kind == Kind::Children; }

    /// Empty unless it is a whole number that fits.
    std::optional<int64_t> Whole() const;
    std::optional<double> Decimal() const;
    std::optional<bool> Flag() const;
    /// Empty unless it is a text.
    const std::string& Text() const;

    const DataMap& Children() const;
    /// A child; nothing when there is none.
    const Data& operator[](std::string_view key) const;
    /// The value at a path: keys joined by "/".
    const Data& At(std::string_view path) const;

    /// Sets the value at a path. Nodes above it are created when needed, and removed when they are empty. The path
    /// isn't checked: a name that a player typed must pass `IsKey` before it becomes a key.
    void Put(std::string_view path, Data value);

    bool operator==(const Data& other) const;

    /// About how much room it takes: the bytes of its JSON, and what each node costs besides.
    size_t Size() const { return brief.size() + nodeCost + (shared ? sharedCost : 0) + more; }
    /// Whether a world accepts it in one write at a path: at most 1 MB, and at most 32 levels of nodes, whose paths
    /// have at most 256 bytes.
    bool Fits(std::string_view path) const;

    /// Not empty, no "/", no control character, proper UTF-8, at most 768 bytes.
    static bool IsKey(std::string_view key);
    /// Keys joined by "/".
    static bool IsPath(std::string_view path);

private:
    enum class Kind : uint8_t { Nothing, Flag, Number, Text, ServerTime, Children };
    struct Number {
        int64_t value;
    };
    explicit Data(Number number);
    friend class JsonReader;
    /// Whether the nodes below have at most so many levels, and add at most so many bytes to the path.
    bool StaysWithin(std::ptrdiff_t levels, std::ptrdiff_t bytes) const;
    void Print(std::string& to) const;
    DataMap& OwnChildren();

    // Otherwise many small nodes could take twenty times the memory that is counted.
    static constexpr size_t nodeCost = 64, sharedCost = 192;

    struct Shared;

    Kind kind = Kind::Nothing;
    std::string brief;               // a short text; of a number: its digits as they were written
    std::shared_ptr<Shared> shared;  // children, or a long text
    size_t more = 0;  // besides `brief`: the size of all children with their keys, or of a long text and its escapes
};
