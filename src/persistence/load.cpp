#include "persistence/load.h"

#include <spdlog/spdlog.h>

#include "persistence/new_day.h"
#include "persistence/outbox.h"
#include "state/account.h"
#include "state/moments.h"
#include "texts/typed.h"

namespace {

/// Nodes that are loaded together. The first error among them ends the section.
struct Section {
    int code;  // shown to the player if the section can't be read
    std::vector<std::string_view> nodes;
    std::vector<void (*)(Snapshot&)> then;
};

// The order matters: the aphid farm needs the honeydew chamber's level, and old colonies count digs in a quest.
const Section sections[] = {
    {1, {"Chambers"}, {TellRaidersTheName}},
    {2, {"NewPhero", "Event", "Resources"}, {SettleCreatureEvent}},
    {3, {"SourcesInMap"}, {FindChosenSources, RememberTheMap}},
    {4, {"InsectArmy"}, {SettleTaming}},
    {5, {"BlackAnts"}, {}},
    {6, {"RedAnts"}, {SettleRedColony}},
    {7, {"AphidFarm"}, {SettleAphidFarm}},
    {8, {"Bonus", "BonusR", "Garden"}, {}},
    {31, {"Frog"}, {SettleFrog}},
    {9, {"InsectArmy/Defenders"}, {LoadOldDefenders, SettleArmy}},
    {30, {}, {LoadOldSkins}},
    {11, {"Premium", "Clan"}, {SettleTermites, TakeDay}},
    {12, {"QuestsNew"}, {LoadOldQuests, CountDigs}},
    {13, {"Tutorial"}, {TakeTutorialStep}},
    {14, {"BattleLog"}, {ForgetBattleLog}},
    {15, {"Stats", "ColNew"}, {CountFusions, LoadOldCollection}},
};

/// The section with the longest node above the key: "InsectArmy/Defenders" has one of its own.
const Section* SectionOf(const Key& key) {
    const Section* found = nullptr;
    size_t longest = 0;
    for (const Section& section : sections) {
        for (std::string_view node : section.nodes) {
            const bool above =
                key.path.starts_with(node) && (key.path.size() == node.size() || key.path[node.size()] == '/');
            if (above && node.size() > longest) {
                longest = node.size();
                found = &section;
            }
        }
    }
    return found;
}

void Load(const Section& section, Snapshot& snapshot) {
    for (const Key& key : Keys()) {
        if (SectionOf(key) == &section) key.Load(snapshot.tree);
    }
    for (auto step : section.then) step(snapshot);
}

}  // namespace

std::vector<int> LoadColony(const Data& tree) {
    Snapshot snapshot{tree, ServerSecond(), ServerDay(), {}};
    Outbox::Know(tree);
    const Data& nickname = tree.At("pInfo/nickname");
    if (nickname.IsText()) Puntos.account.nickname = Decoder(nickname.Text());

    std::vector<int> failed;
    for (const Section& section : sections) {
        try {
            Load(section, snapshot);
        } catch (const std::exception& error) {
            spdlog::error("The saved colony cannot be read, code {}: {}", section.code, error.what());
            failed.push_back(section.code);
        }
    }
    if (!failed.empty()) return failed;
    for (const auto& write : snapshot.afterwards) write();
    BeginDay(snapshot);
    return {};
}
