/*
 * Holds a tree of values that can be copied cheaply, and reads and writes it as JSON. FromJson
 * lets a Boost parser call JsonReader, which puts each finished value into its parent; Json and
 * Print go the other way. Children and longer texts lie in a Shared that copies have in common,
 * and OwnChildren separates a node from its copies before Put changes it. Put also removes nodes
 * that become empty, and keeps a running count of bytes in step with the children.
 */
#include "server/data.h"

#include <charconv>
#include <cmath>
#include <vector>

#include <boost/json/basic_parser_impl.hpp>
#include <boost/json/src.hpp>

#include "platform/stage/characters.h"

namespace {

constexpr size_t largestWrite = 1 << 20;  // bytes
constexpr int deepestNode = 32;
constexpr size_t deepest = deepestNode + 8;  // levels in a message, which has some around the value that it carries
constexpr size_t longestKey = 768;
constexpr std::ptrdiff_t longestPath = 256;  // bytes; a world's file holds the whole path of each value
constexpr size_t longestBrief = 64;          // bytes; longer texts are shared by their copies
constexpr size_t mostDigits = 32;            // enough for every number, and more would take long to compare
constexpr std::string_view now = "now";      // the placeholder's value under the empty key, which no node can have

// Lookups return a reference to this when they find nothing, so callers can chain them without
// checking each step.
const Data nothing;

template <class Number>
std::string Digits(Number number) {
    // The longest results, about 20 characters for an integer and 24 for a double, fit. Decimals
    // get the shortest form that reads back as the same number.
    char digits[32];
    return {digits, std::to_chars(digits, std::end(digits), number).ptr};
}

template <class Number>
std::optional<Number> Parse(std::string_view text) {
    Number number;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must fill the whole text, so "12a" is refused, as is a number too large for the
    // type.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

/// Whether a key is a whole number that is written in the usual way.
bool IsNumber(std::string_view key) {
    const bool negative = key.starts_with('-');
    const std::string_view digits = key.substr(negative);
    // Each number has just one accepted spelling: "007" and "-0" are ordinary words. At most 18
    // characters, sign included, also means that the value fits into 64 bits.
    if (digits.empty() || key.size() > 18 || (digits[0] == '0' && key.size() > 1)) return false;
    return std::ranges::all_of(digits, [](char digit) { return digit >= '0' && digit <= '9'; });
}

/// How many bytes the escapes add when a text is written as JSON.
size_t EscapesIn(std::string_view text) {
    size_t more = 0;
    for (const char c : text) {
        const auto byte = static_cast<uint8_t>(c);
        // A control character becomes a backslash, a "u" and four digits, six bytes for one. A
        // line break is counted the same way although PrintText writes it in two, so the sum may
        // be too high.
        more += byte < ' ' || byte == 127 ? 5 : c == '"' || c == '\\' ? 1 : 0;
    }
    return more;
}

// The bytes of characters beyond ASCII fail this test whether char is signed or not, so PrintText
// looks at them as whole characters.
bool IsPlain(char c) { return c >= ' ' && c < 127 && c != '"' && c != '\\'; }

void PrintText(std::string& to, std::string_view text) {
    to += '"';
    // Each round copies a run of plain characters at once and then handles the one special
    // character that ended it.
    while (true) {
        const auto special = std::ranges::find_if_not(text, IsPlain);
        to.append(text.begin(), special);
        text.remove_prefix(static_cast<size_t>(special - text.begin()));
        if (text.empty()) break;
        const size_t size = CharacterSize(text);
        const char c = text.front();
        if (size == 0) {
            to += "\uFFFD";
        } else if (size > 1) {
            to += text.substr(0, size);
        } else if (c == '\n') {
            to += "\\n";
        } else if (c == '"' || c == '\\') {
            to += {'\\', c};
        } else {
            constexpr char hex[] = "0123456789abcdef";
            // The two halves of the byte give the last two digits: a tab, 9, ends in "09", and 127
            // ends in "7f".
            to += {'\\', 'u', '0', '0', hex[c >> 4], hex[c & 15]};
        }
        // An unreadable byte has size 0 but must still be skipped, or the loop would never end.
        text.remove_prefix(std::max<size_t>(size, 1));
    }
    to += '"';
}

}  // namespace

// What copies of a node have in common. It belongs to a node with children or to one with a long
// text, so one of the two fields stays empty.
struct Data::Shared {
    DataMap children;
    std::string text;
};

/// Builds a value while the text is parsed. The callbacks return false, which stops the parser, at the first thing that
/// no node can hold.
class JsonReader {
public:
    explicit JsonReader(size_t most) : room(most) {}
    Data result;

    // --- Called by the parser; what comes in several parts is gathered first ---
    using Text = boost::json::string_view;
    using Error = boost::system::error_code;
    // Boost's parser requires these limits of its handler. What is limited here is the number of
    // values, by room, and the length of keys, by IsKey.
    static constexpr size_t max_object_size = SIZE_MAX, max_array_size = SIZE_MAX, max_key_size = SIZE_MAX,
                            max_string_size = SIZE_MAX;

    bool on_document_begin(Error&) { return true; }
    bool on_document_end(Error&) { return true; }
    bool on_object_begin(Error&) { return Open(false); }
    bool on_object_end(size_t, Error&) { return Close(); }
    bool on_array_begin(Error&) { return Open(true); }
    bool on_array_end(size_t, Error&) { return Close(); }

    // A null still uses up room, but Put treats it as a removal: after {"a":1,"a":null}, there is
    // no "a".
    bool on_null(Error&) { return Add({}); }
    bool on_bool(bool flag, Error&) { return Add(flag); }
    bool on_int64(int64_t number, Text, Error&) { return AddNumber(Digits(number)); }
    bool on_uint64(uint64_t number, Text, Error&) { return AddNumber(Digits(number)); }
    bool on_double(double number, Text end, Error&) {
        std::string digits = Whole(end);
        // Decimals keep the spelling they came with, such as "0.10", unless it is too long; then
        // the parsed number is written anew.
        if (digits.size() > mostDigits) digits = Digits(number);
        return std::isfinite(number) && AddNumber(std::move(digits));
    }
    bool on_string(Text text, size_t, Error&) { return Add(Whole(text)); }
    bool on_key(Text text, size_t, Error&) {
        levels.back().key = Whole(text);
        // An empty key passes for now, because it may introduce the placeholder for the server's
        // time. Add decides once the value is known.
        return levels.back().key.empty() || Data::IsKey(levels.back().key);
    }

    bool on_number_part(Text part, Error&) { return Gather(part); }
    bool on_string_part(Text part, size_t, Error&) { return Gather(part); }
    bool on_key_part(Text part, size_t, Error&) { return Gather(part); }
    bool on_comment_part(Text, Error&) { return false; }
    bool on_comment(Text, Error&) { return false; }

private:
    struct Level {
        Data data;
        std::string key;
        int next;  // in a list, the number of the next child; else -1
    };
    // The objects and lists that are still open, innermost last. A value that arrives while this
    // is empty is the whole result.
    std::vector<Level> levels;
    size_t room;
    std::string gathered;

    bool Gather(Text part) {
        gathered.append(part.data(), part.size());
        return true;
    }
    std::string Whole(Text end) {
        Gather(end);
        return std::exchange(gathered, {});
    }
    bool AddNumber(std::string digits) {
        Data data(0);
        data.brief = std::move(digits);
        return Add(std::move(data));
    }
    bool Open(bool list) {
        levels.push_back({{}, {}, list ? 0 : -1});
        return true;
    }
    bool Close() {
        Data data = std::move(levels.back().data);
        levels.pop_back();
        // A finished object or list is added to its parent like any other value. An empty one has
        // become nothing by now, so {"a":{}} leaves no "a".
        return Add(std::move(data));
    }
    bool Add(Data data) {
        // Objects, lists and nulls count too: {"a":1,"b":2} needs room for three values.
        if (room-- == 0) return false;
        if (levels.empty()) {
            result = std::move(data);
            return true;
        }
        Level& level = levels.back();
        // Lists become children with numbers as keys. The number advances for a null as well, so
        // [null,"b"] keeps "b" under "1".
        if (level.next >= 0) level.key = Digits(level.next++);
        if (level.key.empty()) {
            // The placeholder has to stand alone in its object, so it is refused after another
            // child.
            if (data.Text() != now || level.data.Exists()) return false;
            level.data = Data::ServerTime();
            return true;
        }
        // Refuses children that follow the placeholder; otherwise Put would discard it to make way
        // for them.
        if (level.data.IsServerTime()) return false;
        // Put takes a path, but on_key has refused any "/", so this creates exactly one child. Of
        // two equal keys, the later one wins.
        level.data.Put(level.key, std::move(data));
        return true;
    }
};

bool KeyOrder::operator()(std::string_view a, std::string_view b) const {
    // A first byte above "9" can't begin a number, so two such keys need no closer look. The cast
    // keeps characters beyond ASCII on this side where char is signed.
    const auto isWord = [](std::string_view key) { return !key.empty() && static_cast<uint8_t>(key[0]) > '9'; };
    if (isWord(a) && isWord(b)) return a < b;  // the usual case
    const bool numberA = IsNumber(a), numberB = IsNumber(b);
    // Whole numbers come before all other keys.
    if (numberA != numberB) return numberA;
    if (!numberA) return a < b;
    const bool negativeA = a[0] == '-', negativeB = b[0] == '-';
    if (negativeA != negativeB) return negativeA;
    // Of two negative numbers, the one with the larger digits is smaller: for "-12" and "-5", the
    // swap compares "-5" with "-12", and the shorter one makes "-12" come first.
    if (negativeA) std::swap(a, b);
    return a.size() != b.size() ? a.size() < b.size() : a < b;  // more digits are a larger number
}

std::optional<int64_t> NumberIn(std::string_view key) { return IsNumber(key) ? Parse<int64_t>(key) : std::nullopt; }

Data::Data(bool flag) : kind(Kind::Flag), brief(flag ? "true" : "false") {}
Data::Data(Number number) : kind(Kind::Number), brief(Digits(number.value)) {}
// JSON can't express infinity or NaN, so they become 0.
Data::Data(float number) : kind(Kind::Number), brief(std::isfinite(number) ? Digits(number) : "0") {}
Data::Data(double number) : kind(Kind::Number), brief(std::isfinite(number) ? Digits(number) : "0") {}
Data::Data(std::string text) : kind(Kind::Text), more(EscapesIn(text)) {
    // The length alone decides where a text is kept, so equal texts are stored alike, as
    // operator== needs.
    if (text.size() <= longestBrief) {
        brief = std::move(text);
    } else {
        more += text.size();
        shared = std::make_shared<Shared>(Shared{{}, std::move(text)});
    }
}

Data Data::ServerTime() {
    Data data;
    data.kind = Kind::ServerTime;
    return data;
}

std::optional<Data> Data::FromJson(std::string_view text, size_t most) {
    boost::json::parse_options options;
    options.max_depth = deepest;
    boost::json::basic_parser<JsonReader> parser(options, most);
    JsonReader::Error error;
    const size_t read = parser.write_some(false, text.data(), text.size(), error);
    // The parser may stop early without an error, since JsonReader's callbacks only return false.
    // Hence the text must also be read to its end, which rules out "1 2", and the value must be
    // complete.
    if (error || read != text.size() || !parser.done()) return std::nullopt;
    return std::move(parser.handler().result);
}

std::string Data::Json() const {
    std::string json;
    json.reserve(Size());
    Print(json);
    return json;
}

void Data::Print(std::string& to) const {
    if (kind == Kind::Nothing) {
        to += "null";
    } else if (kind == Kind::Text) {
        PrintText(to, Text());
    } else if (kind == Kind::ServerTime) {
        to.append("{\"\":\"").append(now).append("\"}");
    } else if (kind == Kind::Children) {
        // The first child writes the opening brace. That works because Put never leaves a node
        // with an empty set of children.
        char before = '{';
        for (const auto& [key, child] : shared->children) {
            to += before;
            PrintText(to, key);
            to += ':';
            child.Print(to);
            before = ',';
        }
        to += '}';
    } else {
        to += brief;
    }
}

std::optional<int64_t> Data::Whole() const {
    if (!IsNumber()) return std::nullopt;
    if (const auto whole = Parse<int64_t>(brief)) return whole;
    const auto decimal = Decimal();  // "1e3" and "5.0"
    // Up to 9e15, a double holds every whole number exactly; beyond that, the result could be off
    // by some units. "2.5" fails the comparison with its floor.
    if (!decimal || std::abs(*decimal) > 9e15 || *decimal != std::floor(*decimal)) return std::nullopt;
    return static_cast<int64_t>(*decimal);
}

std::optional<double> Data::Decimal() const { return IsNumber() ? Parse<double>(brief) : std::nullopt; }

std::optional<bool> Data::Flag() const {
    if (kind != Kind::Flag) return std::nullopt;
    return brief == "true";
}

// Empty for anything that is no text, numbers included.
const std::string& Data::Text() const { return !IsText() ? nothing.brief : shared ? shared->text : brief; }

const DataMap& Data::Children() const {
    static const DataMap none;
    return shared ? shared->children : none;
}

const Data& Data::operator[](std::string_view key) const {
    // The key is taken as it is, so "a/b" finds nothing here; At follows paths.
    const DataMap& children = Children();
    const auto found = children.find(key);
    return found == children.end() ? nothing : found->second;
}

const Data& Data::At(std::string_view path) const {
    const Data* place = this;
    // Stops at the first missing node and returns it, however much of the path remains. An empty
    // path gives the node itself.
    while (!path.empty() && place->Exists()) {
        const size_t slash = path.find('/');
        place = &(*place)[path.substr(0, slash)];
        path = slash == path.npos ? "" : path.substr(slash + 1);
    }
    return *place;
}

DataMap& Data::OwnChildren() {
    // A node that held a plain value loses it when it gets children.
    if (kind != Kind::Children) *this = {};
    kind = Kind::Children;
    if (!shared) {
        shared = std::make_shared<Shared>();
    } else if (shared.use_count() > 1) {
        // Copies only this level, as the children keep sharing theirs. A change at "a/b/c" thus
        // copies the maps along that path and leaves the siblings shared.
        shared = std::make_shared<Shared>(*shared);
    } else {
        std::atomic_thread_fence(std::memory_order_acquire);  // the last other holder may have been another thread
    }
    return shared->children;
}

void Data::Put(std::string_view path, Data value) {
    if (path.empty()) {
        *this = std::move(value);
        return;
    }
    // This also protects plain values: removing "a/b" while "a" is 5 leaves the 5 in place.
    if (!value.Exists() && !At(path).Exists()) return;  // or copies would stop sharing for nothing
    const size_t slash = path.find('/');
    const std::string_view key = path.substr(0, slash);
    DataMap& own = OwnChildren();
    auto place = own.lower_bound(key);
    if (place == own.end() || place->first != key) {
        place = own.emplace_hint(place, key, Data());
    } else {
        // The old size has to be subtracted before the child changes. The 4 bytes beside the key
        // are its two quotes, the colon and a comma or brace.
        more -= key.size() + 4 + place->second.Size();
    }
    place->second.Put(slash == path.npos ? "" : path.substr(slash + 1), std::move(value));
    if (place->second.Exists()) {
        more += key.size() + 4 + place->second.Size();
    } else {
        own.erase(place);
    }
    // Lets removals travel upwards: when "a/b" was the only value, "a" becomes nothing, its parent
    // erases it and may become nothing in turn.
    if (own.empty()) *this = {};
}

bool Data::operator==(const Data& other) const {
    // The cheap comparisons come first and spare most walks through the tree. Numbers are compared
    // by their digits, so 5 and 5.0 are different.
    return kind == other.kind && brief == other.brief && more == other.more &&
           (shared == other.shared || (shared && other.shared && shared->text == other.shared->text &&
                                       shared->children == other.shared->children));
}

bool Data::StaysWithin(std::ptrdiff_t levels, std::ptrdiff_t bytes) const {
    // Going down a level costs the key and one "/". With 6 bytes left, a key of 5 still fits and
    // one of 6 doesn't. The counts are signed so that overspending shows as a negative number.
    return levels >= 0 && bytes >= 0 && std::ranges::all_of(Children(), [&](const auto& child) {
               return child.second.StaysWithin(levels - 1, bytes - 1 - std::ssize(child.first));
           });
}

bool Data::Fits(std::string_view path) const {
    return Size() <= largestWrite &&
           StaysWithin(deepestNode - 1 - std::ranges::count(path, '/'), longestPath - std::ssize(path));
}

bool Data::IsKey(std::string_view key) {
    if (key.empty() || key.size() > longestKey) return false;
    for (size_t i = 0; i < key.size();) {
        const size_t size = CharacterSize(key.substr(i));
        const auto byte = static_cast<uint8_t>(key[i]);
        const bool control = byte < ' ' || byte == 127 || (byte == 0xc2 && static_cast<uint8_t>(key[i + 1]) < 0xa0);
        // A "/" would split the key in two when it is used in a path.
        if (size == 0 || control || byte == '/') return false;
        i += size;
    }
    return true;
}

bool Data::IsPath(std::string_view path) {
    for (size_t slash = 0; (slash = path.find('/')) != path.npos; path.remove_prefix(slash + 1)) {
        if (!IsKey(path.substr(0, slash))) return false;
    }
    // The last part is checked like the others, so "", "/a", "a//b" and "a/" are all refused for
    // their empty keys.
    return IsKey(path);
}
