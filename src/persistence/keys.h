#pragma once

#include <functional>
#include <limits>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "server/data.h"

/// Occasions on which keys are saved: see `Outbox::Save`.
enum class Writer : uint8_t {
    First,  // the first chamber of a new account
    ChamberLevels,
    Resources,  // the stocks, and everything that is saved along with them
    ResForced,  // the stocks, right after something was paid
    Gems,
    Stats,
    Jobs,
    RedAnts,
    NewPheros,
    PheroDailies,
    DailyBonus,
    Beetries,
    Dailies,
    SkinChosen,
    SkinBought,
    Skin2Chosen,
    Skin2Bought,
    Tutorial,
    RaidRecord,
    RaidOutcome,
    Creature,
    Supplies,  // the stocks, and only what must be saved together with them
    Army,
    Collection,
    StorePlaces,
    Taming,
    Garden,
    Seeds,
    DefPlants,
    EventOthers,
    EventTimer,
    EventDaily,
    Frog,
    FrogDay,
    Tertries,
    Crabtries,
    CrabPts,
    ClanBans,
    ClanAsk,
    ClanDons,
};

/// A set of occasions: `Writer::Garden | Writer::Seeds`.
class Writers {
public:
    constexpr Writers() = default;
    constexpr Writers(Writer one) : bits(uint64_t{1} << static_cast<int>(one)) {}
    constexpr bool Share(Writers other) const { return bits & other.bits; }
    constexpr Writers With(Writers other) const {
        Writers both;
        both.bits = bits | other.bits;
        return both;
    }

private:
    uint64_t bits = 0;
};
constexpr Writers operator|(Writer a, Writer b) { return Writers(a).With(b); }
constexpr Writers operator|(Writers a, Writer b) { return a.With(b); }
/// All occasions on which stocks are saved. The stocks, the sources that fill them and the ants that they feed are
/// saved together: otherwise a game that is killed in between could count a piece twice, or lose it.
constexpr Writers Stores = Writer::Resources | Writer::ResForced | Writer::Supplies;

/// Thrown when saved data is not what the game would have written.
struct Unreadable : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// All saved values are read with these: a number may have been saved as a text, quoted once more or between "!".
std::string PlainText(const Data& value);
int64_t LongOf(const Data& value);
int WholeOf(const Data& value);
float DecimalOf(const Data& value);
/// The same, or `otherwise` if there is no value.
int WholeOr(int otherwise, const Data& value);

/// Where the value of a key is while the game runs: in a member of `Puntos`, or behind functions that compute it and
/// take it back. If `write` returns an empty value, the key isn't written.
class Field {
public:
    constexpr Field(int* whole) : place(whole) {}
    constexpr Field(int64_t* number) : place(number) {}
    constexpr Field(bool* flag) : place(flag) {}
    constexpr Field(float* decimal) : place(decimal) {}
    constexpr Field(Data (*write)(), void (*read)(const Data&) = nullptr) : place(Worked{write, read}) {}
    /// One value for each child `first` to `last` of a node; the path of such a key ends in "$i". `write` is only
    /// needed if the key is saved on some occasion, and `read` if it is loaded with the others.
    constexpr Field(int first, int last, Data (*write)(int), void (*read)(int, const Data&))
        : place(Each{first, last, write, read}) {}

    Data Write() const;
    void Read(const Data& value) const;

    struct Each {
        int first, last;
        Data (*write)(int);
        void (*read)(int, const Data&);
    };
    const Each* Children() const { return std::get_if<Each>(&place); }

private:
    struct Worked {
        Data (*write)();
        void (*read)(const Data&);
    };
    std::variant<int*, int64_t*, bool*, float*, Worked, Each> place;
};

/// What loading does with a key.
struct Loading {
    enum How { IfThere, Demanded, Elsewhere } how;
    std::string with;  ///< demanded if this path is in the tree; empty: if the key's top node is
};
inline const Loading Optional{Loading::IfThere}, Required{Loading::Demanded};
/// Not read with the other keys, but by the home map, by sign-in or by a loading step of its own.
inline const Loading ByTheMap{Loading::Elsewhere}, ByItself{Loading::Elsewhere};
inline Loading With(std::string key) { return {Loading::Demanded, std::move(key)}; }

/// Computes the value that a key gets when a new day begins. `Stays`: it keeps the old one.
using NewDay = std::function<Data(const Data& yesterday)>;
inline const NewDay Stays;
NewDay Becomes(Data value);
NewDay AtLeast(int value);
/// Back to 0 once it has reached `value`.
NewDay StartsAgainFrom(int value);

struct Limits {
    int low = std::numeric_limits<int>::min(), high = std::numeric_limits<int>::max();
};

/// One key of the player's saved tree. Saving, loading and the new day all work from these rows.
struct Key {
    std::string path;  ///< below the player's node
    Field field;
    Loading loading;
    NewDay newDay;
    Writers writers;
    Limits limits;  ///< for numbers that index a table: loading clamps them to this range

    /// Keys that loading demands together form a group, named after the node that makes loading demand them. Empty for
    /// all other keys.
    std::string_view Group() const;
    /// Throws Unreadable.
    void Load(const Data& tree) const;
    /// Calls `write` with each of its paths and their current values.
    void Write(const std::function<void(const std::string& path, Data value)>& write) const;
};

/// All keys, including those of the seasonal event that runs.
const std::vector<Key>& Keys();

// The keys by topic. The file of a topic has its rows, the text forms of its records, and its loading steps.
std::vector<Key> ColonyKeys();
std::vector<Key> DailyKeys();
std::vector<Key> QuestKeys();
std::vector<Key> MapKeys();
std::vector<Key> ArmyKeys();
std::vector<Key> GardenKeys();
std::vector<Key> EventKeys();
std::vector<Key> CoopKeys();
std::vector<Key> ClanKeys();
