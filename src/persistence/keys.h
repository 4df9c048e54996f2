#pragma once

#include <functional>
#include <limits>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "server/data.h"

/// Occasions on which something is kept: see `Outbox::Save`.
enum class Writer : uint8_t {
    First,  // the first chamber of a new account
    ChamberLevels,
    Resources,  // all that goes with the stocks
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
    Supplies,  // the stocks, and no more than must go with them
    Army,
    Collection,
    StorePlaces,
    Taming,
    Garden,
    Seeds,
    Patches,
    Digs,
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

/// Several of them: `Writer::Garden | Writer::Seeds`.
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
/// The stores, what they are filled from, and whom they have fed: written one by one, a piece could be in two of them
/// after a pulled plug, or in none.
constexpr Writers Stores = Writer::Resources | Writer::ResForced | Writer::Supplies;

/// Something in the tree is not what the game once wrote there.
struct Unreadable : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// How the tree is read, everywhere: a number may stand there as a text, quoted once more or between "!".
std::string PlainText(const Data& value);
int64_t LongOf(const Data& value);
int WholeOf(const Data& value);
float DecimalOf(const Data& value);
/// The same for a number that need not be there.
int WholeOr(int otherwise, const Data& value);

/// What a key holds while the game runs: a member of `Puntos`, or small functions where the value is worked out.
/// A function that answers with nothing leaves the key alone.
class Field {
public:
    constexpr Field(int* whole) : place(whole) {}
    constexpr Field(int64_t* number) : place(number) {}
    constexpr Field(bool* flag) : place(flag) {}
    constexpr Field(float* decimal) : place(decimal) {}
    constexpr Field(Data (*write)(), void (*read)(const Data&) = nullptr) : place(Worked{write, read}) {}
    /// One value for each child `first` to `last` of a node; the path of such a key ends in "$i".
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
    std::string with;  ///< demanded once this stands in the tree; empty: once the key's own top node does
};
inline const Loading Optional{Loading::IfThere}, Required{Loading::Demanded};
/// Read by the home map, by sign-in or by a step of its own.
inline const Loading ByTheMap{Loading::Elsewhere}, ByItself{Loading::Elsewhere};
inline Loading With(std::string key) { return {Loading::Demanded, std::move(key)}; }

/// What becomes of a value when a new day begins.
using NewDay = std::function<Data(const Data& yesterday)>;
inline const NewDay Stays;
NewDay Becomes(Data value);
NewDay AtLeast(int value);
/// Back to 0 once it has come that far.
NewDay StartsAgainFrom(int value);

struct Limits {
    int low = std::numeric_limits<int>::min(), high = std::numeric_limits<int>::max();
};

/// One key of the player's saved tree. Writers, the loader and the new day all go by these rows.
struct Key {
    std::string path;  ///< below the player's node
    Field field;
    Loading loading;
    NewDay newDay;
    Writers writers;
    Limits limits;  ///< for numbers that index a table: what loading makes of any other

    /// Keys that loading demands together are a group, known by the node that makes it demand them. Empty for the
    /// others.
    std::string_view Group() const;
    /// Throws Unreadable.
    void Load(const Data& tree) const;
    /// Calls `write` for each path and value that stands for it.
    void Write(const std::function<void(const std::string& path, Data value)>& write) const;
};

/// All keys, with those of the seasonal event that runs.
const std::vector<Key>& Keys();

// The branches; each file holds its rows, the texts of its records and its own steps of loading.
std::vector<Key> ColonyKeys();
std::vector<Key> DailyKeys();
std::vector<Key> QuestKeys();
std::vector<Key> MapKeys();
std::vector<Key> ArmyKeys();
std::vector<Key> GardenKeys();
std::vector<Key> EventKeys();
std::vector<Key> CoopKeys();
std::vector<Key> ClanKeys();
