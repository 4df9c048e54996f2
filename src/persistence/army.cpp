#include "persistence/records.h"
#include "persistence/snapshot.h"
#include "state/creatures.h"
#include "state/raid.h"
#include "state/species.h"
#include "texts/lang.h"

namespace {

int Digit(std::string_view token, size_t i) {
    return WholeOf(Data(i < token.size() ? token.substr(i, 1) : throw Unreadable("half a creature")));
}

void ReadLab(int species, const Data& stored) {
    Upgrades* upgrades = Puntos.creatures.GetCr(species);
    if (!upgrades) throw Unreadable("the lab does not know this species");
    const std::string text = PlainText(stored);
    const Cells cells(text, '_');
    const int hp = cells.Whole(0), atksp = cells.Whole(1), speed = cells.Whole(2);
    const auto level = [](int read) { return std::clamp(read, 0, LabProfile::price1.Top()); };
    upgrades->lvhp = level(hp);
    upgrades->lvatksp = level(atksp);
    upgrades->lvspeed = level(speed);
}

Data Collected(int species) {
    return Puntos.creatures.colnew[species] > 0 ? Data(Puntos.creatures.colnew[species]) : Data();
}
void ReadCollected(int species, const Data& stored) { Puntos.creatures.colnew[species] = WholeOf(stored); }

}  // namespace

std::string StoredToken::Write(const DefInsect& creature) {
    return Join({creature.type < 10 ? "0" : "", creature.type, creature.stars, creature.skin});
}
DefInsect StoredToken::Read(std::string_view text) {
    DefInsect creature{
        .stars = std::clamp(Digit(text, 2), 1, 4), .type = Digit(text, 0) * 10 + Digit(text, 1), .saveddb = true};
    if (text.size() > 3) creature.skin = Digit(text, 3);  // the oldest saved ones had none
    return creature;
}

std::string ArmyToken::Write(const DefInsect& creature) { return Join({StoredToken::Write(creature), creature.pos}); }
DefInsect ArmyToken::Read(std::string_view text) {
    DefInsect creature = StoredToken::Read(text);
    creature.pos = Digit(text, 4);
    return creature;
}

std::string LabText(const Upgrades& species) {
    return Join({species.lvhp, "_", species.lvatksp, "_", species.lvspeed});
}

std::vector<Key> ArmyKeys() {
    using enum Writer;
    const int inLab = allSpecies.back().id, collected = static_cast<int>(Puntos.creatures.colnew.size()) - 1;
    const Loading tamed = With("InsectArmy/Enslaving");
    constexpr Limits percent{0, 100}, places{3, 78};
    return {
        // clang-format off
        {"InsectArmy/Stnum",  &Puntos.creatures.storeplaces,                    Optional, Stays, StorePlaces, places},
        {"InsectArmy/Stored", List<Puntos.creatures, &CreatureState::storedins, StoredToken>,   Optional, Stays, Army},
        {"InsectArmy/Army",   List<Puntos.creatures, &CreatureState::creatures, ArmyToken>,     Optional, Stays, Army},
        {"InsectArmy/Lab/$i", {1, inLab, nullptr, ReadLab},           Optional, Stays, {}},
        {"InsectArmy/Enslaving/type", &Puntos.creatures.tamingspecies, tamed,    Stays, Taming},
        {"InsectArmy/Enslaving/time", &Puntos.creatures.tamingtime,    Optional, Stays, Taming},
        {"InsectArmy/Enslaving/skin", &Puntos.creatures.tamingskin,    Optional, Stays, Taming, {0, 1}},

        {"InsectArmy/Defenders/Soldiers/defendingEntrance", &Puntos.raid.defsoldierout,   Optional, Stays, RaidRecord, percent},
        {"InsectArmy/Defenders/Soldiers/defendingAnthill",  &Puntos.raid.defsoldierin,    Optional, Stays, RaidRecord, percent},
        {"InsectArmy/Defenders/Soldiers/defendingQueen",    &Puntos.raid.defsoldierqueen, Optional, Stays, RaidRecord, percent},

        {"ColNew/$i",         {0, collected, Collected, ReadCollected}, Optional, Stays, Army | Collection},
        // clang-format on
    };
}

// Creatures beyond the twelfth aren't lost: they go to the storage.
void SettleArmy(Snapshot&) {
    constexpr size_t places = 12;
    auto& army = Puntos.creatures.creatures;
    if (army.size() <= places) return;
    const auto first = army.begin() + places;
    Puntos.creatures.storedins.insert(Puntos.creatures.storedins.end(), first, army.end());
    army.erase(first, army.end());
}

// A taming that was saved without its time counts as finished long ago.
void SettleTaming(Snapshot& snapshot) {
    const Data& taming = snapshot.tree.At("InsectArmy/Enslaving");
    if (taming.Exists() && !taming["time"].Exists()) Puntos.creatures.tamingtime = 3333;
}
