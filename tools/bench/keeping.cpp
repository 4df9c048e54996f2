// How long a full save holds up a frame, and how long it takes to load a colony.
#include <cstdio>

#include "persistence/load.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/accounts.h"
#include "platform/services/server_time.h"
#include "platform/services/services.h"
#include "platform/stage/stage.h"
#include "startup/load_puntos.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/list_of.h"
#include "state/quests.h"
#include "tools/bench/stopwatch.h"
#include "tools/passing_folder.h"

namespace {

constexpr int rounds = 200;

void RunFrame() {
    Stage::RunFrame(1.0 / 60);
    Services::WaitForAnswers();
}

template <class T>
T Wait(const Answer<T>& answer) {
    while (!answer.Ready()) RunFrame();
    return answer.Get();
}

template <class Record>
void Fill(ListOf<Record>& list, int amount, const Record& record) {
    while (std::ssize(list) < amount) list.push_back(std::make_shared<Record>(record));
}

/// As much as one colony can have.
void FillColony() {
    Puntos.StartAfresh();
    Puntos.account.nettime = ServerTime::Milliseconds();
    Puntos.account.userdb = 7;
    LoadPuntos::GenerateUpgrades();
    LoadPuntos::GenerateQuests();
    for (ChamberProgress& chamber : Puntos.chambers.all) chamber.level = chambers[0].TopLevel();
    Puntos.colony.antworkerpop = 150;
    Puntos.colony.antsoldierpop = 80;
    Fill(Puntos.creatures.creatures, 12, {.stars = 4, .type = 26, .pos = 1, .skin = 1});
    Fill(Puntos.creatures.storedins, 50, {.stars = 4, .type = 26});
    Fill(Puntos.garden.flowerinv, 60, {.type = 19, .duration = 5400, .percent = 7.5});
    Fill(Puntos.garden.seedinv, 28, {.type = 24, .amount = 99});
    Fill(Puntos.garden.pets, 24, {.level = 20, .color = "A0B1C2", .stat1 = 8, .stat2 = 9, .name = "Little one"});
    Fill(Puntos.garden.gardenpatch, 6, {.ix = 1, .seedtype = 24, .unlocked = true});
    Fill(Puntos.garden.myplants, 8, {.type = 2, .level = 15, .dmg = 15, .pos = 1});
}

}  // namespace

void BenchKeeping() {
    const PassingFolder folder;
    Services::Start({.folder = folder.path});
    Stage::hooks.answers = Services::DeliverAnswers;
    Stage::hooks.endOfFrame = Services::EndOfFrame;
    FillColony();
    const Credential credential = Wait(SignInKit::For(Provider::Google).SignIn(false));
    Puntos.account.fbid = Wait(Accounts::SignIn(Provider::Google, credential)).account.id;
    Wait(Outbox::Index().SetAndWait(Puntos.account.userdb));

    SaveData::InitialWrite();
    Outbox::Save(Writer::Garden);
    SaveData::SaveArmy();
    for (int i = 0; i < std::ssize(Puntos.quests.misiones); ++i) SaveData::SaveQuests(i);
    for (const auto& upgrades : Puntos.creatures.mejoras) SaveData::SaveCreatureUpgrades(*upgrades);
    double saving = 0;
    for (int i = 0; i < rounds; ++i) {
        saving += Milliseconds([] {
            SaveData::SaveAll(true);
            Services::EndOfFrame();
        });
        RunFrame();
    }
    const Data tree = Wait(Outbox::Colony().Read()).value;
    const double loading = Milliseconds([&tree] {
        for (int i = 0; i < rounds; ++i) LoadColony(tree);
    });
    Services::Stop();
    Stage::hooks = {};
    std::printf("the richest colony: %.2f ms for a full save, %.2f to load its tree of %zu KB\n", saving / rounds,
                loading / rounds, tree.Json().size() / 1024);
}
