#include "coop/framework/room_record.h"

#include <charconv>
#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "platform/stage/letters.h"
#include "state/skins.h"

namespace {

struct Limits {
    double lowest, highest;
};
constexpr Limits coordinate{-500, 500}, clockSeconds{0, 36'000}, strengths{0, 1e9};
constexpr int mostSoldiers = 20;
constexpr int ofEach = 8;  // cannons, leaves and small frogs around the great one

/// Numbers may be stored as numbers or as texts.
std::string Plain(const Data& value) { return value.IsText() ? value.Text() : value.IsNumber() ? value.Json() : ""; }

std::optional<double> Number(std::string_view text, Limits limits) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool whole = error == std::errc() && end == text.data() + text.size();
    return whole && number >= limits.lowest && number <= limits.highest ? std::optional(number) : std::nullopt;
}

std::vector<std::string> Split(const std::string& text, char between) {
    std::vector<std::string> parts(1);
    for (const char sign : text) sign == between ? void(parts.emplace_back()) : parts.back().push_back(sign);
    return parts;
}

/// Reads as many numbers as there are limits, or at least `least` if that isn't 0; missing ones are 0 then. Empty if
/// there are too few or too many, or if one is outside its limits.
std::vector<double> Numbers(const Data& value, char between, std::initializer_list<Limits> limits, size_t least = 0) {
    const auto parts = Split(Plain(value), between);
    if (parts.size() > limits.size() || parts.size() < (least ? least : limits.size())) return {};
    std::vector<double> numbers;
    for (const std::string& part : parts) {
        const auto number = Number(part, limits.begin()[numbers.size()]);
        if (!number) return {};
        numbers.push_back(*number);
    }
    numbers.resize(limits.size());
    return numbers;
}

/// Rounds to hundredths; halves go to the even neighbour.
double Hundredths(float number) { return std::nearbyint(static_cast<double>(number) * 100) / 100; }
std::string PlaceText(Vec2 place) { return fmt::format("{}_{}", Hundredths(place.x), Hundredths(place.y)); }
Vec2 PlaceOf(const std::vector<double>& numbers) {
    return {static_cast<float>(numbers[0]), static_cast<float>(numbers[1])};
}

// --- Forms: how a value is read and written ---

template <int lowest, int highest>
struct Whole {
    static std::optional<int> Read(const Data& value) {
        const auto number = Number(Plain(value), {lowest, highest});
        return number && *number == std::floor(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
    }
    static Data Write(const int& number) { return std::clamp(number, lowest, highest); }
};

/// A name of at most `longest` bytes, without markup.
template <size_t longest>
struct Name {
    static std::optional<std::string> Read(const Data& value) {
        const std::string name = Plain(value);
        const bool good = !name.empty() && name.size() <= longest && name.find_first_of("<>") == name.npos;
        return good ? std::optional(name) : std::nullopt;
    }
    static Data Write(const std::string& name) { return name; }
};

struct ColourText {
    static std::optional<std::string> Read(const Data& value) {
        const std::string colour = Plain(value);
        return IsColour(colour) ? std::optional(colour) : std::nullopt;
    }
    static Data Write(const std::string& colour) { return colour; }
};

struct Line {
    static std::optional<RoomLine> Read(const Data& value) { return RoomLine::Read(value.Text()); }
    static Data Write(const RoomLine& line) { return line.Written(); }
};

struct ThreeFlags {
    static std::optional<BoosterFlags> Read(const Data& value) {
        const auto flags = Numbers(value, '-', {{0, 1}, {0, 1}, {0, 1}});
        if (flags.empty()) return {};
        return BoosterFlags{flags[0] == 1, flags[1] == 1, flags[2] == 1};
    }
    static Data Write(const BoosterFlags& on) { return fmt::format("{:d}-{:d}-{:d}", on[0], on[1], on[2]); }
};

struct Point {
    static std::optional<Vec2> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {coordinate, coordinate});
        return numbers.empty() ? std::nullopt : std::optional(PlaceOf(numbers));
    }
    static Data Write(const Vec2& place) { return PlaceText(place); }
};

struct Ant {
    static std::optional<AntReport> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {coordinate, coordinate, {0, 17}, clockSeconds}, 3);
        if (numbers.empty()) return {};
        return AntReport{PlaceOf(numbers), static_cast<int>(numbers[2]), static_cast<int>(numbers[3])};
    }
    static Data Write(const AntReport& ant) {
        const bool shoots = ant.code == AntReport::Spits || ant.code >= AntReport::FiresCannon;
        const std::string seconds = shoots ? fmt::format("_{}", ant.seconds) : "";
        return fmt::format("{}_{}{}", PlaceText(ant.place), ant.code, seconds);
    }
};

/// Written as a plain 0 until the first move.
struct Move {
    static std::optional<BossMove> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {{0, 99}, {-1000, 1000}, clockSeconds}, 1);
        if (numbers.empty()) return {};
        return BossMove{static_cast<int>(numbers[0]), static_cast<int>(numbers[1]), static_cast<int>(numbers[2])};
    }
    static Data Write(const BossMove& move) {
        if (move.attack == 0 && move.variant == 0 && move.seconds == 0) return 0;
        return fmt::format("{}_{}_{}", move.attack, move.variant, move.seconds);
    }
};

struct Strengths {
    static std::optional<BossStrength> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {strengths, strengths}, 1);
        if (numbers.empty()) return {};
        return BossStrength{static_cast<int>(numbers[0]), static_cast<int>(numbers[1])};
    }
    static Data Write(const BossStrength& bosses) {
        return bosses.second ? Data(fmt::format("{}_{}", bosses.first, bosses.second)) : Data(bosses.first);
    }
};

/// "010-1210": for each soldier its index, whether it lives, and its target.
struct Squad {
    static std::optional<SquadReport> Read(const Data& value) {
        const std::string text = Plain(value);
        SquadReport squad;
        if (text.empty()) return squad;
        for (const std::string& part : Split(text, '-')) {
            const auto whole = Number(part, {0, mostSoldiers * 100});
            if (!whole || part.size() < 3 || part.size() > 4) return {};
            const int number = static_cast<int>(*whole), alive = number / 10 % 10, target = number % 10;
            if (number / 100 >= mostSoldiers || alive > 1 || target > 2 || squad.size() == mostSoldiers) return {};
            squad.push_back({number / 100, alive == 1, target});
        }
        return squad;
    }
    static Data Write(const SquadReport& squad) {
        std::string text;
        for (const SoldierReport& soldier : squad) {
            text += fmt::format("{}{}{:d}{}", text.empty() ? "" : "-", soldier.index, soldier.alive, soldier.target);
        }
        return text;
    }
};

// --- The great frog's room ---

/// "3_1": the third cannon is held.
struct Cannon {
    static std::optional<CannonReport> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {{1, ofEach}, {0, 1}});
        if (numbers.empty()) return {};
        return CannonReport{static_cast<int>(numbers[0]), numbers[1] == 1};
    }
    static Data Write(const CannonReport& report) { return fmt::format("{}_{:d}", report.cannon, report.holds); }
};

/// "-1_-1" until the player's fly has met a small frog.
struct Shade {
    static std::optional<ShadeReport> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {{-1, ofEach}, {-1, 1}});
        if (numbers.empty()) return {};
        return ShadeReport{static_cast<int>(numbers[0]), numbers[1] == 1};
    }
    static Data Write(const ShadeReport& report) {
        return report.frog < 1 ? "-1_-1" : fmt::format("{}_{:d}", report.frog, report.matches);
    }
};

/// "54_11231-23111-11123-31121_600": attack, variant and seconds. A variant that is a player's id may contain a "_"
/// too.
struct ActOfFrog {
    static std::optional<FrogMove> Read(const Data& value) {
        const std::string text = Plain(value);
        const size_t first = text.find('_'), last = text.rfind('_');
        if (first == text.npos || first == last) return {};
        const auto attack = Number(text.substr(0, first), {0, 99}),
                   seconds = Number(text.substr(last + 1), clockSeconds);
        if (!attack || !seconds) return {};
        return FrogMove{static_cast<int>(*attack), text.substr(first + 1, last - first - 1),
                        static_cast<int>(*seconds)};
    }
    static Data Write(const FrogMove& move) { return fmt::format("{}_{}_{}", move.attack, move.variant, move.seconds); }
};

struct ShieldHit {
    static std::optional<ShieldReport> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {strengths, clockSeconds, strengths});
        if (numbers.empty()) return {};
        return ShieldReport{static_cast<int>(numbers[0]), static_cast<int>(numbers[1]), static_cast<int>(numbers[2])};
    }
    static Data Write(const ShieldReport& hit) { return fmt::format("{}_{}_{}", hit.amount, hit.seconds, hit.total); }
};

struct Shield {
    static std::optional<ShieldLeft> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {strengths, clockSeconds});
        if (numbers.empty()) return {};
        return ShieldLeft{static_cast<int>(numbers[0]), static_cast<int>(numbers[1])};
    }
    static Data Write(const ShieldLeft& shield) { return fmt::format("{}_{}", shield.left, shield.seconds); }
};

struct Puddle {
    static std::optional<PuddleReport> Read(const Data& value) {
        const auto numbers = Numbers(value, '_', {coordinate, coordinate, {0, 1}});
        if (numbers.empty()) return {};
        return PuddleReport{PlaceOf(numbers), numbers[2] == 1};
    }
    static Data Write(const PuddleReport& puddle) {
        return fmt::format("{}_{:d}", PlaceText(puddle.place), puddle.large);
    }
};

std::vector<RoomRecord::Row> rows;

/// Makes a key, and its row in the table. Static objects of other files may refer to a key but not read it: it may not
/// have been made yet.
template <class Form>
auto Key(std::string_view path, RoomWriter writer) {
    using Value = typename decltype(Form::Read({}))::value_type;
    rows.push_back({path, writer});
    return RoomKey<Value>{path, Form::Read, Form::Write};
}

using enum RoomWriter;
using Flag = Whole<0, 1>;
using Percent = Whole<0, 1000>;
using Damage = Whole<-1, 1'000'000'000>;

}  // namespace

const RoomKey<std::string> RoomRecord::lead = Key<Name<64>>("Lead", Leader);
const RoomKey<int> RoomRecord::open = Key<Flag>("Open", Leader);
const RoomKey<RoomLine> RoomRecord::chat = Key<Line>("chat", WhoeverIsIn);

const RoomKey<int> RoomRecord::skinType = Key<Whole<0, 2>>("Stat/$id/skintype", Owner);
const RoomKey<int> RoomRecord::skin = Key<Whole<0, SkinState::lastcostume>>("Stat/$id/skinsel", Owner);
const RoomKey<std::string> RoomRecord::petColour = Key<ColourText>("Stat/$id/petcolor", Owner);
const RoomKey<std::string> RoomRecord::petName = Key<Name<64>>("Stat/$id/petname", Owner);
const RoomKey<BoosterFlags> RoomRecord::boosters = Key<ThreeFlags>("Stat/$id/boosts", Owner);
const RoomKey<int> RoomRecord::antSpeed = Key<Percent>("Stat/$id/clpspeed", Owner);
const RoomKey<int> RoomRecord::soldierSpeed = Key<Percent>("Stat/$id/clsspeed", Owner);
const RoomKey<int> RoomRecord::queenChamber = Key<Whole<0, 99>>("Stat/$id/qc", Owner);
const RoomKey<int> RoomRecord::soldiers = Key<Whole<0, mostSoldiers>>("Stat/$id/sol", Owner);

const RoomKey<AntReport> RoomRecord::place = Key<Ant>("Dyn/$id/Pos", Owner);
const RoomKey<int> RoomRecord::ready = Key<Flag>("Dyn/$id/rdy", Owner);
const RoomKey<int> RoomRecord::missesLeader = Key<Flag>("Dyn/$id/leadafk", Owner);
const RoomKey<SquadReport> RoomRecord::squad = Key<Squad>("Dyn/$id/sol", Owner);
const RoomKey<int> RoomRecord::damage = Key<Whole<0, 0>>("Dyn/$id/dmg", Owner);

const RoomKey<BossStrength> RoomRecord::strength = Key<Strengths>("King/tothp", Leader);
const RoomKey<Vec2> RoomRecord::bossPlace = Key<Point>("King/pos", Leader);
const RoomKey<int> RoomRecord::waypoint = Key<Whole<0, 99>>("King/pos", Leader);
const RoomKey<BossMove> RoomRecord::move = Key<Move>("King/atk", Leader);
const RoomKey<BossMove> RoomRecord::secondMove = Key<Move>("Queen/atk", Leader);
const RoomKey<int> RoomRecord::hits = Key<Damage>("King/hp/$id", Owner);
const RoomKey<int> RoomRecord::secondHits = Key<Damage>("Queen/hp/$id", Owner);

const RoomKey<int> RoomRecord::lives = Key<Whole<-1, 99>>("Dyn/$id/lives", Owner);
const RoomKey<CannonReport> RoomRecord::cannon = Key<Cannon>("Dyn/$id/Cannon", Owner);
const RoomKey<int> RoomRecord::leaf = Key<Whole<0, ofEach>>("Dyn/$id/M1leaf", Owner);
const RoomKey<ShadeReport> RoomRecord::shade = Key<Shade>("Dyn/$id/M2color", Owner);
const RoomKey<int> RoomRecord::ball = Key<Whole<0, 43>>("Dyn/$id/M3poison", Owner);
const RoomKey<int> RoomRecord::hitLog = Key<Flag>("Dyn/$id/hitrock", Owner);

const RoomKey<FrogMove> RoomRecord::frogMove = Key<ActOfFrog>("King/atk", Leader);
const RoomKey<ShieldReport> RoomRecord::shieldHits = Key<ShieldHit>("King/sh/$id", Owner);
const RoomKey<ShieldLeft> RoomRecord::shield = Key<Shield>("King/shnolead", Leader);
const RoomKey<PuddleReport> RoomRecord::puddle = Key<Puddle>("King/Puddles", WhoeverIsIn);

int64_t RoomRecord::LastHeard(const Data& online, std::string_view id) {
    int64_t last = 0;
    for (const auto& [key, heard] : online.Children()) {
        if (RoomEntry::Read(key).id == id) last = std::max(last, heard.Whole().value_or(0));
    }
    return last;
}

std::span<const RoomRecord::Row> RoomRecord::Rows() { return rows; }
