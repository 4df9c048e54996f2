#include "persistence/records.h"
#include "persistence/snapshot.h"
#include "texts/lang.h"

namespace {

int Digit(std::string_view token, size_t i) {
    return WholeOf(Data(i < token.size() ? token.substr(i, 1) : throw Unreadable("half a creature")));
}

Upgrades* InLab(int species) {
    for (const auto& upgrades : Puntos.mejoras) {
        if (upgrades->cr == species) return upgrades.get();
    }
    return nullptr;
}

Data Lab(int species) {
    const Upgrades* upgrades = InLab(species);
    return upgrades ? Data(LabText(*upgrades)) : Data();
}
void ReadLab(int species, const Data& stored) {
    Upgrades* upgrades = InLab(species);
    if (!upgrades) throw Unreadable("the lab does not know this species");
    const std::string text = PlainText(stored);
    const Cells cells(text, '_');
    const int hp = cells.Whole(0), atksp = cells.Whole(1), speed = cells.Whole(2);
    upgrades->lvhp = hp;
    upgrades->lvatksp = atksp;
    upgrades->lvspeed = speed;
}

Data Collected(int species) { return Puntos.colnew[species] > 0 ? Data(Puntos.colnew[species]) : Data(); }
void ReadCollected(int species, const Data& stored) { Puntos.colnew[species] = WholeOf(stored); }

}  // namespace

std::string StoredToken::Write(const DefInsect& creature) {
    return Join({creature.type < 10 ? "0" : "", creature.type, creature.stars, creature.skin});
}
DefInsect StoredToken::Read(std::string_view text) {
    DefInsect creature{
        .stars = std::clamp(Digit(text, 2), 1, 4), .type = Digit(text, 0) * 10 + Digit(text, 1), .saveddb = true};
    if (text.size() > 3) creature.skin = Digit(text, 3);  // the oldest ones had none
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
    using State = GameState;
    constexpr int species = 120, inLab = 36;
    const Loading tamed = With("InsectArmy/Enslaving");
    constexpr Limits percent{0, 100};
    return {
        // clang-format off
        {"InsectArmy/Stnum",  &State::storeplaces,                    Optional, Stays, StorePlaces},
        {"InsectArmy/Stored", List<&State::storedins, StoredToken>,   Optional, Stays, Army},
        {"InsectArmy/Army",   List<&State::creatures, ArmyToken>,     Optional, Stays, Army},
        {"InsectArmy/Lab/$i", {1, inLab, Lab, ReadLab},               Optional, Stays, {}},
        {"InsectArmy/Enslaving/type", &State::insectinslavechamber,   tamed,    Stays, Taming},
        {"InsectArmy/Enslaving/time", &State::slavingtime,            Optional, Stays, Taming},
        {"InsectArmy/Enslaving/skin", &State::slaveskin,              Optional, Stays, Taming},

        {"InsectArmy/Defenders/Soldiers/defendingEntrance", &State::defsoldierout,   Optional, Stays, RaidRecord, percent},
        {"InsectArmy/Defenders/Soldiers/defendingAnthill",  &State::defsoldierin,    Optional, Stays, RaidRecord, percent},
        {"InsectArmy/Defenders/Soldiers/defendingQueen",    &State::defsoldierqueen, Optional, Stays, RaidRecord, percent},

        {"ColNew/$i",         {0, species, Collected, ReadCollected}, Optional, Stays, Army | Collection},
        // clang-format on
    };
}

// Without a time the taming was finished long ago.
void SettleTaming(Snapshot& snapshot) {
    const Data& taming = snapshot.tree.At("InsectArmy/Enslaving");
    if (taming.Exists() && !taming["time"].Exists()) Puntos.slavingtime = 3333;
}
