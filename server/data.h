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
/// None unless the key is written as one would write the number: others would be many names for one thing.
std::optional<int64_t> NumberIn(std::string_view key);

/// What a node of a kept tree holds: nothing, a number, a text, a flag, or children in the order of their keys.
/// Copies share what they hold until one of them changes, so a copy of a whole colony costs nothing.
class Data {
public:
    /// Nothing: a node that holds it does not exist. The empty text does.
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
    /// None when the text is no JSON, too deep, or has a key that no node may have. Lists become children "0", "1", ...
    /// And none when it has more parts than `most`: each takes far more memory than its few letters.
    static std::optional<Data> FromJson(std::string_view text, size_t most = SIZE_MAX);
    /// Raw JSON, texts with their quotes and escapes; "null" for nothing.
    std::string Json() const;

    bool Exists() const { return kind != Kind::Nothing; }
    bool IsNumber() const { return kind == Kind::Number; }
    bool IsText() const { return kind == Kind::Text; }
    bool IsServerTime() const { return kind == Kind::ServerTime; }
    bool HasChildren() const { return kind == Kind::Children; }

    /// None unless it is a number without decimals that fits.
    std::optional<int64_t> Whole() const;
    std::optional<double> Decimal() const;
    std::optional<bool> Flag() const;
    /// Empty unless it is a text.
    const std::string& Text() const;

    const DataMap& Children() const;
    /// A child; nothing when there is none.
    const Data& operator[](std::string_view key) const;
    /// What stands further down, keys joined by "/".
    const Data& At(std::string_view path) const;

    /// Changes what stands at a path; the nodes above it come and go with it. The path is written by the game:
    /// a name that a player typed becomes a key only after `IsKey`.
    void Put(std::string_view path, Data value);

    bool operator==(const Data& other) const;

    /// About how much room it takes: the bytes of its JSON, and `nodeCost` for each node.
    size_t Size() const { return text.size() + nodeCost + below; }
    /// Whether a world takes it in one write at a path: at most 1 MB, and at most 32 nodes below one another.
    bool Fits(std::string_view path) const;

    /// Not empty, no "/", no control character, proper UTF-8, at most 768 bytes.
    static bool IsKey(std::string_view key);
    /// Keys joined by "/".
    static bool IsPath(std::string_view path);

private:
    int Depth() const;
    enum class Kind : uint8_t { Nothing, Flag, Number, Text, ServerTime, Children };
    struct Number {
        int64_t value;
    };
    explicit Data(Number number);
    friend class JsonReader;
    void Print(std::string& to) const;
    DataMap& OwnChildren();

    static constexpr size_t nodeCost = 64;  // or a player could hide twenty times as much in many small ones

    Kind kind = Kind::Nothing;
    std::string text;  // of a number: its digits as they were written
    std::shared_ptr<DataMap> children;
    size_t below = 0;  // the size of all children with their keys; of a text: what its escapes add
};
