#include "persistence/new_day.h"

#include "persistence/events.h"
#include "persistence/outbox.h"
#include "state/events.h"
#include "state/moments.h"
#include "state/quests.h"
#include "state/stocks.h"

namespace {

// A key that may be missing is only changed if it exists, any other if its top node does.
bool StandsIn(const Data& tree, const Key& key) {
    const bool itself = key.loading.how == Loading::IfThere;
    return tree.At(itself ? key.path : key.path.substr(0, key.path.find('/'))).Exists();
}

void DrawNewDailies() {
    Puntos.quests.diariasix.clear();
    Puntos.quests.diariascompleted = 0;
    Puntos.quests.generatenewdailies = true;
    Puntos.quests.retrievedailiesdata = false;
    Outbox::Remove("Premium/Q");
}

}  // namespace

bool DayIsOver() { return Puntos.events.lastday && Puntos.events.lastday != ServerDay(); }

bool QuestsToClaim() {
    constexpr int claimable = 1, allClaimed = 4;
    const QuestState& quests = Puntos.quests;
    const auto pays = [&](int i) {
        if (i >= std::ssize(quests.diarias)) return false;
        const Quest& quest = *quests.diarias[i];
        return quest.status == claimable && Stocks::HasPlace(questGoods[quest.rewardid].stock);
    };
    return quests.diariascompleted == allClaimed || std::ranges::any_of(quests.diariasix, pays);
}

int LastDay(const Snapshot& snapshot) {
    const int stored = WholeOf(snapshot.tree.At("Premium/CurrentDay"));
    return stored > snapshot.today ? snapshot.today - 1 : stored;  // the server's clock was ahead for a while
}

void BeginDay(const Snapshot& snapshot) {
    if (!snapshot.tree.At("Premium/CurrentDay").Exists()) return;
    const int lastDay = LastDay(snapshot);
    OpenCalendar(lastDay < snapshot.today);
    if (lastDay == snapshot.today) return;

    DrawNewDailies();
    std::vector<std::pair<const Key*, Data>> changed;
    for (const Key& key : Keys()) {
        if (!key.newDay) continue;
        Data fresh = key.newDay(key.field.Write());
        key.field.Read(fresh);
        if (StandsIn(snapshot.tree, key) && snapshot.tree.At(key.path) != fresh) changed.emplace_back(&key, fresh);
    }
    // Only after all values in memory have changed, since a write may also write other keys of its group.
    for (const auto& [key, fresh] : changed) Outbox::Write(key->path, fresh);
}
