// Data saved by earlier versions of the game. The first load converts it, a later one removes it.

#include "persistence/outbox.h"
#include "persistence/records.h"
#include "persistence/snapshot.h"
#include "state/creatures.h"
#include "state/list_of.h"
#include "state/quests.h"
#include "state/skins.h"

namespace {

// Only queues the removal. LoadColony runs the queue once every section has loaded, so a failed
// load deletes nothing. The pointer `node` is kept until then and must stay valid, as a string
// literal does.
void RemoveLater(Snapshot& snapshot, const char* node) {
    if (!snapshot.tree.At(node).Exists()) return;
    snapshot.afterwards.push_back([node] { Outbox::Remove(node); });
}

}  // namespace

// The army used to be saved in one list for each species.
void LoadOldDefenders(Snapshot& snapshot) {
    constexpr std::pair<const char*, int> lists[] = {{"Spiders", 1}, {"Mantis", 2},  {"TBeetle", 3}, {"Bombardier", 4},
                                                     {"Scorp", 5},   {"RBeetle", 6}, {"Dragon", 7},  {"Ghost", 14}};
    // Once the new list exists, the old ones are ignored.
    if (snapshot.tree.At("InsectArmy/Army").Exists()) return;
    ListOf<DefInsect> army;
    for (const auto& [list, species] : lists) {
        for (const auto& [name, creature] : snapshot.tree.At("InsectArmy/Defenders")[list].Children()) {
            // Stars are forced into 1 to 4, so 0 becomes 1 and 9 becomes 4.
            army.push_back(
                std::make_shared<DefInsect>(DefInsect{.stars = std::clamp(WholeOr(1, creature["stars"]), 1, 4),
                                                      .type = species,
                                                      .pos = WholeOr(0, creature["defplace"]),
                                                      .saveddb = true,
                                                      .skin = WholeOr(0, creature["skin"])}));
        }
    }
    // Replaced in one go, so a creature that can't be read leaves the army in memory unchanged.
    Puntos.creatures.creatures = std::move(army);
}

void LoadOldSkins(Snapshot& snapshot) {
    const Data& old = snapshot.tree.At("Premium/Skin2");
    if (snapshot.tree.At("Premium/Skin2New").Exists()) return RemoveLater(snapshot, "Premium/Skin2");
    if (!old.Exists()) return;
    for (const auto& [name, owned] : old.Children()) {
        // Each child is named after the skin's number, except "Sel", which holds the selection. A
        // number outside the list throws, and LoadColony then reports this section as failed.
        if (name != "Sel" && WholeOf(owned) == 1) Puntos.skins.skins2unlocked.at(WholeOf(Data(name))) = 1;
    }
    Puntos.skins.skin2selected = std::clamp(WholeOf(old["Sel"]), -1, SkinState::lastcostume);
    snapshot.afterwards.push_back([] { Outbox::Save(Writer::Skin2Bought); });
}

void LoadOldQuests(Snapshot& snapshot) {
    if (snapshot.tree["QuestsNew"].Exists()) return RemoveLater(snapshot, "Quests");
    constexpr int last = 101;
    for (int i = 0; i <= last; ++i) {
        const Data& old = snapshot.tree["Quests"][std::to_string(i)];
        if (!old.Exists()) continue;
        Quest& quest = *Puntos.quests.misiones.at(i);
        quest.status = WholeOf(old["Completed"]);
        // With a saved quantity the status is kept. Without one, any status but 0 becomes 1:
        // Completed 2 alone gives status 1, but with Quant 5 it gives status 2 and amount 5.
        if (old["Quant"].Exists()) {
            quest.amm = WholeOf(old["Quant"]);
        } else if (quest.status) {
            quest.status = 1;  // reached, and its reward may still be claimed
        }
        // The text is made when the write runs, not here, so it includes what later steps, such as
        // CountDigs, change in the quest.
        snapshot.afterwards.push_back([i] { Outbox::Write("QuestsNew/" + std::to_string(i), QuestText(i)); });
    }
}

void ForgetBattleLog(Snapshot& snapshot) {
    RemoveLater(snapshot, "BattleLog/Attacks");
    RemoveLater(snapshot, "BattleLog/Defends");
}

// The collection used to be a "1" or "0" for each species, in two texts.
void LoadOldCollection(Snapshot& snapshot) {
    if (snapshot.tree["ColNew"].Exists()) return RemoveLater(snapshot, "Col");
    const Data& old = snapshot.tree["Col"];
    if (!old.Exists()) return;
    // The position in the text gives the species: "0101" with firstSpecies 1 marks species 2 and
    // 4. Other characters change nothing, so the collection only grows.
    const auto take = [](const std::string& owned, int firstSpecies) {
        for (size_t i = 0; i < owned.size(); ++i) {
            if (owned[i] == '1') Puntos.creatures.colnew.at(firstSpecies + i) = 1;
        }
    };
    take(PlainText(old["Normal"]), 1);
    // The second text continues at species 13 and may be missing, while "Normal" is read without
    // such a check.
    if (old["Special"].Exists()) take(PlainText(old["Special"]), 13);
    snapshot.afterwards.push_back([] { Outbox::Save(Writer::Collection); });
}
