/*
 * Turns the creature, sources, carcasses and aphid farm of the home map into saved values, and
 * reads saved records back. MapKeys ties each path to a function that writes it from the live
 * objects, or to a field of Puntos.map. What the map places itself is read separately as plain
 * records, and OrNothing keeps an unreadable one from stopping the rest. While the colony loads,
 * FindChosenSources, RememberTheMap and SettleAphidFarm run after the keys of their sections,
 * because they build on the values those keys have put into Puntos.
 */
#include <spdlog/spdlog.h>

#include "persistence/events.h"
#include "persistence/home_map_calls.h"
#include "persistence/map_records.h"
#include "persistence/outbox.h"
#include "persistence/records.h"
#include "persistence/snapshot.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/list_of.h"
#include "state/moments.h"
#include "state/species.h"
#include "texts/lang.h"
#include "texts/typed.h"

namespace {

// ReadBodies stops at this number and DropOldest removes only above it, so reading and saving keep
// the same limit.
constexpr size_t mostBodies = 5;

// Rounds to the nearest whole number. In the default rounding mode a half goes to the even
// neighbour: 12.5 gives 12, 13.5 gives 14.
int Rounded(float coordinate) { return static_cast<int>(std::nearbyint(coordinate)); }
Data WholeAsText(float coordinate) { return std::to_string(Rounded(coordinate)); }

// --- The wild creature ---

int CreatureType() {
    // Needs a creature on the map, which CreatureOnMap checks first. A creature tagged
    // "Camouflage" is looked up as "Flowerm", and one whose species is unknown or has no wildhp is
    // saved as species 1.
    const std::string& tag = Puntos.map.insectinmap->Tag();
    const Species* species = FindSpecies(tag == "Camouflage" ? "Flowerm" : tag);
    return species && !species->wildhp.Empty() ? species->id : 1;
}

// Three cases: the species while a creature is on the map, no value while the saved one still
// waits to be placed, and 0 when there is none. Giving 0 in the second case would report a
// creature as gone that the map has yet to place.
Data CreatureOnMap() {
    if (Puntos.map.insectinmap) return CreatureType();
    return Puntos.map.insectinmapwaits ? Data() : Data(0);
}
Data OfCreature(Data value) { return Puntos.map.insectinmap ? value : Data(); }
Data CreatureSkin() { return OfCreature(Puntos.map.insectinmapskin); }
Data CreatureHp() { return OfCreature(Puntos.map.insectinmaphp); }
Data CreatureX() { return OfCreature(WholeAsText(Puntos.map.insectinmappos.x)); }
Data CreatureY() { return OfCreature(WholeAsText(Puntos.map.insectinmappos.y)); }

// --- Sources ---

Data SourceRecord(const char* tag, const Ref<Object>& chosen, int i) {
    // The index i counts the tagged objects in the order the stage returns them. An index past the
    // last one gives no value, and so does an amountLeft that isn't set, since the amount would be
    // unknown.
    const std::vector<Object*> sources = Stage::WithTag(tag);
    if (i >= static_cast<int>(sources.size()) || !homeMap.amountLeft) return {};
    const Object& source = *sources[i];
    Data record;
    record.Put("source", chosen == &source ? 1 : 0);
    record.Put("ammount", static_cast<int>(homeMap.amountLeft(source)));
    record.Put("locX", WholeAsText(source.Position().x));
    record.Put("locY", WholeAsText(source.Position().y));
    return record;
}
Data LeafSource(int i) { return SourceRecord("Leaves", Puntos.map.sourceleaf, i); }
Data SeedSource(int i) { return SourceRecord("SeedSource", Puntos.map.sourceseed, i); }
Data ResinSource(int i) { return SourceRecord("ResineSource", Puntos.map.sourceresine, i); }

// The fruit is gathered from as a leaf source, so it is compared with sourceleaf. With several
// fruits, the last one counts.
Data FruitIsSource() {
    const std::vector<Object*> fruits = Stage::WithTag("Fruit");
    return fruits.empty() ? Data() : Data(Puntos.map.sourceleaf == fruits.back() ? 1 : 0);
}

// A carcass that isn't on the map, not yet or no longer, is saved as its record says.
Data Carcasses() {
    // This copies the list but shares its records. Dropping the surplus leaves the list in Puntos
    // as it is, while the source and amount set below also change the records there.
    ListOf<DeadInsect> bodies = Puntos.map.deadresinsects;
    while (DropOldest(bodies)) continue;
    for (const auto& body : bodies) {
        // The flag is left alone only if this carcass isn't on the map and none is gathered from.
        // So a carcass loaded with flag 1 keeps it until the map has placed things; once another
        // carcass is chosen, the flag becomes false.
        if (body->obj || Puntos.map.sourceinsect) body->source = Puntos.map.sourceinsect == body->obj;
        if (!body->obj) continue;
        if (homeMap.amountLeft) body->ammount = static_cast<int>(homeMap.amountLeft(*body->obj));
    }
    return WriteList(bodies);
}

// --- The aphid farm ---

void ReadFarmX(const Data& stored) { Puntos.map.aphidfarmpos.x = DecimalOf(stored); }
void ReadFarmY(const Data& stored) { Puntos.map.aphidfarmpos.y = DecimalOf(stored); }
Data FarmX() { return WholeAsText(Puntos.map.aphidfarmpos.x); }
Data FarmY() { return WholeAsText(Puntos.map.aphidfarmpos.y); }

// --- Reading for the map ---

/// Calls `read`. If it can't read the record, that is logged, and the map opens without it.
template <class Read>
auto OrNothing(const char* what, Read&& read) -> std::optional<decltype(read())> {
    // Only Unreadable is caught; any other exception passes on to the caller. Whatever `read`
    // changed before it threw stays changed, so it should do its reading first.
    try {
        return read();
    } catch (const Unreadable& error) {
        spdlog::warn("{} left out: {}", what, error.what());
        return std::nullopt;
    }
}

Vec2 Place(const Data& x, const Data& y) { return {std::nearbyint(DecimalOf(x)), std::nearbyint(DecimalOf(y))}; }

std::vector<std::optional<SavedSource>> ReadKind(const Data& sources, size_t most) {
    std::vector<std::optional<SavedSource>> read;
    for (const auto& [name, record] : sources.Children()) {
        if (read.size() == most) break;
        // An unreadable record still takes its slot, because the position in the result tells
        // which source it belongs to. If the second of three is bad, the result is first, nullopt,
        // third. A negative amount is read as 0.
        read.push_back(OrNothing("a source", [&record] {
            return SavedSource{WholeOf(record["source"]) == 1, std::max(0, WholeOf(record["ammount"])),
                               Place(record["locX"], record["locY"])};
        }));
    }
    return read;
}

}  // namespace

// The function amountLeft may be unset, so the code here tests it before each call.
HomeMapCalls homeMap;

// The order of the five parts is the format, and FromText reads them by position: type, amount, x,
// y, and 1 if the workers gather here.
std::string ToText(const DeadInsect& body) {
    return Join({body.type, "_", body.ammount, "_", body.pos.x, "_", body.pos.y, "_", body.source ? 1 : 0});
}
void FromText(std::string_view text, DeadInsect& body) {
    const Cells cells(text, '_');
    // Coordinates are rounded down, unlike in Place: "3_40_12.7_-8.2_1" gives type 3, amount 40,
    // position (12, -9) and source true. A text with fewer than five parts throws Unreadable, and
    // further parts are ignored.
    body = {.type = cells.Whole(0),
            .ammount = cells.Whole(1),
            .pos = {std::floor(cells.Decimal(2)), std::floor(cells.Decimal(3))},
            .source = cells.Flag(4)};
}

std::vector<Key> MapKeys() {
    using enum Writer;
    // The fire ants and both coordinates share this condition on LocX. SettleAphidFarm sets all
    // three when LocX is missing.
    const Loading farm = With("AphidFarm/LocX");
    return {
        // clang-format off
        {"InsectInMap/Type",  CreatureOnMap, ByTheMap, Stays, First | Writer::Creature},
        {"InsectInMap/Skin",  CreatureSkin, ByTheMap, Stays, First | Writer::Creature},
        {"InsectInMap/HP",    CreatureHp, ByTheMap, Stays, First | Writer::Creature},
        {"InsectInMap/LocX",  CreatureX, ByTheMap, Stays, First | Writer::Creature},
        {"InsectInMap/LocY",  CreatureY, ByTheMap, Stays, First | Writer::Creature},

        {"SourcesInMap/Leaves/leaf$i",  {0, 2, LeafSource, nullptr},  ByTheMap, Stays, Stores},
        {"SourcesInMap/Seeds/seed$i",   {0, 0, SeedSource, nullptr},  ByTheMap, Stays, Stores},
        {"SourcesInMap/Resine/resin$i", {0, 0, ResinSource, nullptr}, ByTheMap, Stays, Stores},
        {"SourcesInMap/DeadInsects",    Carcasses,                    ByTheMap, Stays, Stores},
        {"Premium/Fruit/source",        FruitIsSource,                ByTheMap, Stays, Stores},
        {"Premium/DayCycle",            &Puntos.map.daycycle,             Optional, Stays, {}, {0, 3}},

        {"VineInMap/GPrice",            &Puntos.map.vinegemprice,         ByTheMap, Becomes(50), {}},

        {"AphidFarm/Active",            &Puntos.map.aphidfarminmap,       Required, Stays, {}, {0, 1}},
        {"AphidFarm/FireAnts",          &Puntos.map.aphidfarmfireants,    farm,     Stays, {}, {0, 100}},
        {"AphidFarm/LocX",              {FarmX, ReadFarmX},           farm,     Stays, {}},
        {"AphidFarm/LocY",              {FarmY, ReadFarmY},           farm,     Stays, {}},
        {"AphidFarm/LastTimeKilled",    &Puntos.map.aphidtimelast,        Optional, Stays, {}},
        {"AphidFarm/Convoy",            &Puntos.map.aphidworkers,         Optional, Stays, {}, {0, 10}},
        {"AphidFarm/Arrived",           &Puntos.map.aphidworkersarrived,  Optional, Stays, {}, {0, 10}},
        // clang-format on
    };
}

// The map places the creature and the carcasses later. Until then, saving must not treat them as gone.
void RememberTheMap(Snapshot& snapshot) {
    const auto creature = ReadCreature(snapshot.tree);
    // A record that is missing, unreadable or of type 0 leaves the flag false, and CreatureOnMap
    // then gives 0 instead of no value.
    Puntos.map.insectinmapwaits = creature && creature->type >= 1;
    // If no list was saved, the carcasses in Puntos stay. A list that was saved but can't be read
    // replaces them with an empty one.
    if (const auto bodies = ReadBodies(snapshot.tree)) Puntos.map.deadresinsects = *bodies;
}

void FindChosenSources(Snapshot& snapshot) {
    const auto oneChosen = [&snapshot](const char* kind) {
        // True only if exactly one record of the kind is marked; none or two give false. Nothing
        // is caught here, so a mark that isn't a number makes the entire section fail, unlike in
        // ReadKind.
        return std::ranges::count_if(snapshot.tree.At(kind).Children(),
                                     [](const auto& source) { return WholeOf(source.second["source"]) == 1; }) == 1;
    };
    Puntos.map.sourcleaf = oneChosen("SourcesInMap/Leaves");
    Puntos.map.sourcseed = oneChosen("SourcesInMap/Seeds");
}

// Either there is a farm, or a new one is due: some time after one was conquered, or if there never was one.
void SettleAphidFarm(Snapshot& snapshot) {
    const Data& farm = snapshot.tree["AphidFarm"];
    if (!farm.Exists()) {
        // Without a saved farm, the first one is due as soon as the honeydew chamber has level 1.
        // The chambers must be loaded by then.
        Puntos.map.aphidfarmrespawn = Puntos.chambers[Chamber::Honeydew].level >= 1;
        return;
    }
    // A farm saved without a place gets a fixed one, and 15 fire ants if it is active, otherwise
    // 0.
    if (!farm["LocX"].Exists()) {
        Puntos.map.aphidfarmfireants = Puntos.map.aphidfarminmap ? 15 : 0;
        Puntos.map.aphidfarmpos = {109, 89};
    }
    // A recorded conquest decides alone: a new farm is due only when more than aphidtimer seconds
    // have passed, not at exactly that many. The lines below are for a farm without such a record.
    if (farm["LastTimeKilled"].Exists() && Puntos.map.aphidtimelast >= 1) {
        Puntos.map.aphidfarmrespawn = SecondsSince(Puntos.map.aphidtimelast) > Puntos.map.aphidtimer;
        return;
    }
    Puntos.map.aphidfarmrespawn = !Puntos.map.aphidfarminmap;
    // An active farm that was saved with 0 fire ants gets one.
    if (Puntos.map.aphidfarminmap && !Puntos.map.aphidfarmfireants) Puntos.map.aphidfarmfireants = 1;
}

SavedSources ReadSources(const Data& tree) {
    // The limits match the indexes in MapKeys: leaf 0 to 2 makes three, and seed and resin have
    // only index 0.
    return {ReadKind(tree.At("SourcesInMap/Leaves"), 3), ReadKind(tree.At("SourcesInMap/Seeds"), 1),
            ReadKind(tree.At("SourcesInMap/Resine"), 1)};
}

std::optional<ListOf<DeadInsect>> ReadBodies(const Data& tree) {
    const Data& stored = tree.At("SourcesInMap/DeadInsects");
    if (!stored.Exists()) return std::nullopt;
    // The text needs a variable of its own, because the parts in `records` are views into it.
    const std::string text = OrNothing("the carcasses", [&stored] { return PlainText(stored); }).value_or("");
    const Cells records(text, UsualForm<DeadInsect>::between);
    ListOf<DeadInsect> bodies;
    for (size_t i = 0; i < records.Count() && bodies.size() < mostBodies; ++i) {
        // An empty text still yields one empty part, which is passed over here without a warning.
        // Skipped and unreadable records don't count towards the limit, so the first five good
        // ones are kept.
        if (records.Text(i).size() < 3) continue;
        const auto body = OrNothing("a carcass", [&] { return UsualForm<DeadInsect>::Read(records.Text(i)); });
        if (body) bodies.push_back(std::make_shared<DeadInsect>(*body));
    }
    return bodies;
}

std::shared_ptr<DeadInsect> DropOldest(ListOf<DeadInsect>& bodies) {
    if (bodies.size() <= mostBodies) return nullptr;
    const auto& oldest = bodies.front()->obj;
    // The comparison adds 0 or 1, so the second oldest goes if the oldest is being gathered from.
    // Testing `oldest` for null matters: otherwise a carcass that isn't on the map would match an
    // empty sourceinsect. The size check above ensures that a second one exists.
    const auto drop = bodies.begin() + (oldest && oldest == Puntos.map.sourceinsect);
    // Copied before erase, which destroys the list's own pointer.
    const auto dropped = *drop;
    bodies.erase(drop);
    return dropped;
}

std::optional<SavedCreature> ReadCreature(const Data& tree) {
    const Data& stored = tree["InsectInMap"];
    if (!stored.Exists()) return std::nullopt;
    return OrNothing("the wild creature", [&stored] {
        SavedCreature creature{.type = WholeOf(stored["Type"])};
        if (stored["LastTimeKilled"].Exists()) creature.lastKilled = LongOf(stored["LastTimeKilled"]);
        // Without a living creature the other fields aren't needed, and reading them could discard
        // the record. The time of the last kill is read before this, so it is kept.
        if (creature.type < 1) return creature;
        creature.hp = WholeOf(stored["HP"]);
        creature.skin = WholeOr(0, stored["Skin"]);
        creature.pos = Place(stored["LocX"], stored["LocY"]);
        return creature;
    });
}

std::optional<SavedVine> ReadVine(const Data& tree) {
    const Data& stored = tree["VineInMap"];
    if (!stored.Exists()) return std::nullopt;
    return OrNothing("the vine", [&stored] {
        SavedVine vine{.active = WholeOf(stored["Active"]) >= 1, .gemPrice = WholeOr(50, stored["GPrice"])};
        if (stored["LastKilled"].Exists()) vine.lastKilled = LongOf(stored["LastKilled"]);
        // The place is only read for an active vine, so an inactive one can be saved without it.
        if (vine.active) vine.pos = Place(stored["LocX"], stored["LocY"]);
        return vine;
    });
}

std::optional<SavedItem> ReadStrawberry(const Data& tree) {
    const Data& stored = tree.At("Premium/Fruit");
    if (!stored.Exists()) return std::nullopt;
    return OrNothing("the strawberry", [&stored] {
        return SavedItem{LongOf(stored["Timer"]), WholeOf(stored["Type"]) == 1, WholeOf(stored["source"]) == 1};
    });
}

static std::optional<SavedItem> ReadItem(const Data& record, const SeasonalEvent& event) {
    // No timer means that the item was never laid out: a default SavedItem with since 0. That
    // differs from std::nullopt, which here stands for a record that can't be read.
    if (!record[event.timerkey].Exists()) return SavedItem{};
    return OrNothing("the event's item", [&] {
        return SavedItem{LongOf(record[event.timerkey]), WholeOf(record["Active"]) == 1,
                         WholeOr(0, record["source"]) == 1};
    });
}

std::optional<SavedItem> ReadEventItem(const Data& tree) {
    const SeasonalEvent* event = RunningEvent();
    if (!event) return std::nullopt;
    return ReadItem(tree["Event"][event->Record(Puntos.events.firsteventday)], *event);
}

int64_t ReadChosenItem(const Data& tree) {
    std::vector items = {ReadStrawberry(tree)};
    for (const auto& [name, record] : tree["Event"].Children()) {
        // A record doesn't say which event it belongs to, so each is tried with the timer key of
        // every seasonal event. This also finds items of events that are over.
        for (const SeasonalEvent& event : seasonalEvents) items.push_back(ReadItem(record, event));
    }
    int64_t since = 0;
    for (const auto& item : items) {
        // If several items are marked as chosen, the latest counts: 1000 and 5000 give 5000.
        if (item && item->chosen) since = std::max(since, item->since);
    }
    return since;
}

// The chamber must be a valid index into `chambers`; it isn't checked here. An unreadable time
// counts as no upgrade.
int64_t ReadUpgradeStart(const Data& tree, int chamber) {
    const Data& stored = tree["Chambers"][chambers[chamber].node]["time"];
    if (!stored.Exists()) return 0;
    return OrNothing("an upgrade", [&stored] { return LongOf(stored); }).value_or(0);
}

void ReadClan(const Data& tree) {
    const Data& stored = tree["Clan"];
    if (!stored["has"].Exists()) return;
    OrNothing("the clan", [&stored] {
        if (WholeOf(stored["has"]) != 1) return false;
        const int rank = WholeOf(stored["rank"]);
        // Everything that can fail is read before the first change to Puntos.clan, and hasclan is
        // set last. So an unreadable record leaves the clan as it was, never half filled.
        const std::string name = Decoder(PlainText(stored["name"])), color = PlainText(stored["color"]);
        Puntos.clan.lastdayjoinedclan = WholeOr(Puntos.clan.lastdayjoinedclan, stored["lastday"]);
        Puntos.clan.clanname = name;
        Puntos.clan.clancolor = color;
        Puntos.clan.clanrank = rank;
        return Puntos.clan.hasclan = true;
    });
}
