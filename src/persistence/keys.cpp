/*
 * Moves values between the saved tree and the running game, one Key at a time. Keys collects the
 * rows of all topics; Key::Load finds a row's value in the tree and hands it to Field::Read, and
 * Key::Write passes on what Field::Write returns. Both fields and topic files parse through
 * WholeOf and its relatives, which throw Unreadable; Load adds the path to the message.
 */
#include "persistence/keys.h"

#include <charconv>

#include "state/events.h"

namespace {

std::string_view Bare(std::string_view text) {
    const auto strip = [&text](char mark) {
        while (text.starts_with(mark)) text.remove_prefix(1);
        while (text.ends_with(mark)) text.remove_suffix(1);
    };
    // The order counts: quotes around "!" marks come off completely, while quotes inside them stay
    // and make the number unreadable.
    strip('"');
    strip('!');
    return text;
}

/// The digits of a number, which may be saved as a number or as a text.
std::string Digits(const Data& value) {
    if (value.IsNumber()) return value.Json();
    if (value.IsText()) return std::string(Bare(value.Text()));
    throw Unreadable(value.Exists() ? "no number" : "missing");
}

// The whole text must be one number that fits the type: "12a", an empty text, and 3000000000 for
// an int are all refused.
template <class Number>
Number Parse(const Data& value) {
    const std::string digits = Digits(value);
    const char* end = digits.data() + digits.size();
    Number number{};
    const auto [stop, error] = std::from_chars(digits.data(), end, number);
    if (error != std::errc() || stop != end) throw Unreadable("no number that fits: " + digits.substr(0, 40));
    return number;
}

std::string WithNumber(const std::string& path, int i) {
    return path.substr(0, path.size() - 2) + std::to_string(i);  // without "$i"
}

std::string ParentOf(const std::string& path) { return path.substr(0, path.rfind('/')); }

void LoadChildren(const Key& key, const Field::Each& each, const Data& tree) {
    if (key.loading.how == Loading::Demanded) {
        // A demanded node is read by index, so `read` also gets an empty value for each child that
        // is missing.
        for (int i = each.first; i <= each.last; ++i) each.read(i, tree.At(WithNumber(key.path, i)));
        return;
    }
    // Otherwise only the children that exist are read, and a name that is no number or lies
    // outside the range is an error.
    for (const auto& [name, value] : tree.At(ParentOf(key.path)).Children()) {
        const int i = WholeOf(Data(name));
        if (i < each.first || i > each.last) throw Unreadable("no such child: " + name);
        each.read(i, value);
    }
}

}  // namespace

std::string PlainText(const Data& value) {
    // A number comes back as its JSON text; a missing value or a node with children throws.
    if (!value.IsText()) return value.Exists() && !value.HasChildren() ? value.Json() : throw Unreadable("no text");
    std::string_view text = value.Text();
    while (text.starts_with('"')) text.remove_prefix(1);
    while (text.ends_with('"')) text.remove_suffix(1);
    return std::string(text);
}

int64_t LongOf(const Data& value) { return Parse<int64_t>(value); }
int WholeOf(const Data& value) { return Parse<int>(value); }
int WholeOr(int otherwise, const Data& value) { return value.Exists() ? WholeOf(value) : otherwise; }
float DecimalOf(const Data& value) {
    const float number = Parse<float>(value);
    // The parser accepts "inf" and "nan" as floats, so they have to be refused here.
    return std::isfinite(number) ? number : throw Unreadable("no finite number");
}

Data Field::Write() const {
    // A computed field without a writer gives an empty value, which Key::Write drops.
    if (const Worked* worked = std::get_if<Worked>(&place)) return worked->write ? worked->write() : Data();
    return std::visit(
        []<class Place>(Place place) {
            if constexpr (std::is_pointer_v<Place>) return Data(*place);
            return Data();
        },
        place);
}

void Field::Read(const Data& value) const {
    if (auto* whole = std::get_if<int*>(&place)) {
        **whole = WholeOf(value);
    } else if (auto* number = std::get_if<int64_t*>(&place)) {
        **number = LongOf(value);
    } else if (auto* flag = std::get_if<bool*>(&place)) {
        const std::optional<bool> stored = value.Flag();
        **flag = stored ? *stored : throw Unreadable("neither true nor false");
    } else if (auto* decimal = std::get_if<float*>(&place)) {
        **decimal = DecimalOf(value);
    } else if (auto* worked = std::get_if<Worked>(&place); worked && worked->read) {
        // Without a reader the value is ignored, though Load has still checked that it exists.
        worked->read(value);
    }
}

NewDay Becomes(Data value) {
    return [value](const Data&) { return value; };
}

NewDay AtLeast(int value) {
    // Throws if yesterday's value is missing or no number.
    return [value](const Data& yesterday) { return Data(std::max(value, WholeOf(yesterday))); };
}

NewDay StartsAgainFrom(int value) {
    // StartsAgainFrom(7) turns 7 into 0 and keeps 6.
    return [value](const Data& yesterday) { return WholeOf(yesterday) >= value ? Data(0) : yesterday; };
}

std::string_view Key::Group() const {
    if (loading.how != Loading::Demanded) return {};
    // A view into this key's own strings, so it must not outlive the key. Without `with`, a path
    // "A/B" belongs to group "A".
    return loading.with.empty() ? std::string_view(path).substr(0, path.find('/')) : loading.with;
}

void Key::Load(const Data& tree) const {
    if (loading.how == Loading::Elsewhere) return;
    // A group that is missing altogether is no error; once its node exists, each missing member
    // is.
    if (loading.how == Loading::Demanded && !tree.At(Group()).Exists()) return;
    try {
        if (const Field::Each* each = field.Children()) return LoadChildren(*this, *each, tree);
        const Data& value = tree.At(path);
        if (!value.Exists()) return loading.how == Loading::IfThere ? void() : throw Unreadable("missing");
        // A range counts as set when its low end differs from the default. With {0, 3}, a stored 9
        // is loaded as 3.
        const bool limited = limits.low != Limits().low;
        field.Read(limited ? Data(std::clamp(WholeOf(value), limits.low, limits.high)) : value);
    } catch (const Unreadable& error) {
        throw Unreadable(path + ": " + error.what());
    }
}

void Key::Write(const std::function<void(const std::string&, Data)>& write) const {
    const auto pass = [&write](const std::string& path, Data value) {
        if (value.Exists()) write(path, std::move(value));
    };
    const Field::Each* each = field.Children();
    if (!each) return pass(path, field.Write());
    // Each child is written under its own path, and those with an empty value are left out.
    for (int i = each->first; i <= each->last; ++i) pass(WithNumber(path, i), each->write(i));
}

const std::vector<Key>& Keys() {
    // Kept between calls and refilled in place when the event or its first day changes, so
    // references to single keys must not be held across such a change.
    static std::vector<Key> keys;
    static std::pair feastThen{-1, 0};  // an event has a new record each year
    const std::pair feast{Puntos.events.evento, Puntos.events.firsteventday};
    // Stores the current event and compares it with the previous one in a single step.
    if (std::exchange(feastThen, feast) == feast) return keys;
    keys.clear();
    for (auto branch :
         {ColonyKeys, DailyKeys, QuestKeys, MapKeys, ArmyKeys, GardenKeys, EventKeys, CoopKeys, ClanKeys}) {
        std::ranges::move(branch(), std::back_inserter(keys));
    }
    return keys;
}
