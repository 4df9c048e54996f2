/*
 * Lists the save rows of the running seasonal event and of the creature event, and settles both
 * once a save is loaded. EventKeys adds the rows of SeasonalKeys only if RunningEvent finds a
 * season; the creature rows are there either way. EventPath and ItemIsSource dereference
 * RunningEvent unchecked, so they need a running season. SettleCreatureEvent and OpenCalendar
 * change values that the rows load, so they must come after loading, which would otherwise put the
 * old values back.
 */
#include "persistence/events.h"

#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "persistence/snapshot.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"

namespace {

Data ItemIsSource() {
    if (!homeMap.amountLeft) return {};  // unknown while away from home, and until the map is complete
    const Ref<Object>& item = *RunningEvent()->item;
    // Testing `item` first keeps two null references from counting as a match.
    return item && Puntos.map.sourceleaf == item ? 1 : 0;
}

// These are only saved while the event of a single creature runs.
Data WhileCreature(int value) { return Puntos.events.eventcr ? Data(value) : Data(); }
Data CreaturePoints() { return WhileCreature(Puntos.events.evtcractivity); }
Data CreatureKind() { return WhileCreature(Puntos.events.eventcr); }
Data CreatureTotal() { return WhileCreature(Puntos.events.totalcrspawned); }
// Unlike the write side, reading doesn't ask whether a creature event runs, so old points can
// arrive here; SettleCreatureEvent clears them.
void ReadCreaturePoints(const Data& stored) { Puntos.events.evtcractivity = WholeOf(stored); }
void ReadCreatureTotal(const Data& stored) { Puntos.events.totalcrspawned = WholeOf(stored); }

std::vector<Key> SeasonalKeys(const SeasonalEvent& event) {
    using enum Writer;
    FeastProgress& own = event.Progress();
    const Writers points = Resources | ResForced;
    const Writers counters = event.evento == Feast::summer ? Resources | EventOthers : Resources | EventOthers | Army;
    const std::string daily = EventPath(event.dailykey), gifts = EventPath("BD");
    // Once the daily key is in the tree, "Tot" must be there too, or loading fails; "BDClaim"
    // depends on "BD" in the same way. A stored "BD" of -1 passes the range and is turned into 0
    // by OpenCalendar.
    std::vector<Key> keys = {
        // clang-format off
        {EventPath("source"),     ItemIsSource,   ByTheMap,    Stays,      Resources},
        {EventPath("Points"),     &own.activity,  Optional,    Stays,      points,     {0, 1000}},
        {EventPath(event.daykey), &own.day,       Optional,    Stays,      EventTimer},
        {daily,                   &own.daily,     With(daily), Becomes(0), counters,   {0, 2}},
        {EventPath("Tot"),        &own.total,     With(daily), Stays,      counters},
        {gifts,                   &own.claimed,   With(gifts), Stays,      EventDaily, {-1, CalendarGifts::amount + 1}},
        {EventPath("BDClaim"),    &own.unlocked,  With(gifts), Stays,      EventDaily, {-1, CalendarGifts::amount}},
        // clang-format on
    };
    if (event.evento == Feast::easter) {
        keys.push_back({EventPath("Eggs"), &Puntos.events.eaeggs, Optional, Becomes(0), points, {0, 10}});
    }
    if (event.evento == Feast::christmas) {
        // "Tokens" decides for all four rows of the table: if it is in the tree, the other three
        // must be as well. "Crabtries" stays optional.
        const Loading tokens = With(EventPath("Tokens"));
        const struct {
            const char* key;
            int* value;
            int most;
        } crabs[] = {{"Tokens", &Puntos.events.crabtokens, 8},
                     {"Totcrabs", &Puntos.events.totalxcrabs, 8},
                     {"Crabpts", &Puntos.events.xcrabbar, 3},
                     {"Tokenpts", &Puntos.events.tokenbar, 5}};
        keys.push_back({EventPath("Crabtries"), &Puntos.events.xcrabtries, Optional, Becomes(0), counters, {0, 1}});
        for (const auto& row : crabs) {
            keys.push_back({EventPath(row.key), row.value, tokens, Stays, counters, {0, row.most}});
        }
    }
    return keys;
}

}  // namespace

const SeasonalEvent* RunningEvent() {
    const auto event = std::ranges::find(seasonalEvents, Puntos.events.evento, &SeasonalEvent::evento);
    return event == std::end(seasonalEvents) ? nullptr : &*event;
}

std::string EventPath(std::string_view key) {
    return "Event/" + RunningEvent()->Record(Puntos.events.firsteventday) + "/" + std::string(key);
}

std::vector<Key> EventKeys() {
    using enum Writer;
    std::vector<Key> keys;
    if (const SeasonalEvent* event = RunningEvent()) keys = SeasonalKeys(*event);
    const Writers creature = Resources | ResForced;
    const Loading points = With("Event/Creature/Points");
    keys.push_back({"Event/Creature/Points", {CreaturePoints, ReadCreaturePoints}, points, Stays, creature, {0, 1000}});
    // Has no reader: loading only checks that the value is there, and SettleCreatureEvent takes it
    // from the snapshot.
    keys.push_back({"Event/Creature/CurEvt", CreatureKind, points, Stays, creature});
    keys.push_back({"Event/Creature/Tot", {CreatureTotal, ReadCreatureTotal}, points, Stays, creature});
    return keys;
}

void SettleCreatureEvent(Snapshot& snapshot) {
    const Data& stored = snapshot.tree.At("Event/Creature/CurEvt");
    // Without a stored creature, or with the same one as now, the loaded points still count.
    if (!stored.Exists() || WholeOf(stored) == Puntos.events.eventcr) return;
    Puntos.events.evtcractivity = 0;
    if (!Puntos.events.eventcr) return;
    // Queued in the snapshot instead of written here. The creature is looked up when the step
    // runs, not when it is queued.
    snapshot.afterwards.push_back([] {
        Outbox::Write("Event/Creature/CurEvt", Puntos.events.eventcr);
        Outbox::Write("Event/Creature/Points", 0);
    });
}

void OpenCalendar(bool newDay) {
    constexpr int gifts = 10;
    const SeasonalEvent* event = RunningEvent();
    if (!event) return;
    FeastProgress& feast = event->Progress();
    // On a new day anything below 1 starts the calendar with the first gift unlocked; on the same
    // day only a negative value does, so a claimed count of 0 is left alone.
    if (feast.claimed < (newDay ? 1 : 0)) {
        feast.claimed = 0;
        feast.unlocked = 1;
    }
    // Taken before the step past the last gift below, so with 10 claimed it stays 10 while
    // `claimed` becomes 11.
    feast.ticked = feast.claimed;
    if (!newDay || feast.claimed < 1) return;
    if (feast.claimed == gifts) {
        feast.claimed = gifts + 1;
    } else if (feast.claimed == feast.unlocked) {
        // With 3 claimed and 3 unlocked, a new day unlocks gift 4. With 2 claimed and 3 unlocked
        // nothing moves: an unclaimed gift holds back the next one.
        ++feast.unlocked;
        Outbox::Write(EventPath("BDClaim"), feast.unlocked);
    }
}
