#pragma once

#include <functional>
#include <memory>

#include "platform/stage/answer.h"
#include "state/creatures.h"

/// The creatures that the player owns: an army of twelve, and a storage for all others. Every change of the two lists
/// goes through here, is saved at once and shown.
///
/// Who asks for a change names the record, not its place: lists shift while the player thinks. If it is no longer where
/// it was, or there is no room, nothing happens and the answer is false.
struct Army {
    using Creature = std::shared_ptr<DefInsect>;
    static constexpr size_t places = 12;
    static constexpr int mostStored = 78;

    /// To the army, or to the storage once that is full: behind its last place if need be, since nobody is lost.
    static void Join(const DefInsect& creature);
    /// One that was won with friends joins, once the world has answered: if it is still `earned`, there is room, and
    /// none is being tamed. `pay` takes what it was earned with, and saves that.
    static Answer<bool> Welcome(const DefInsect& creature, std::function<bool()> earned, std::function<void()> pay);
    /// From the army to the storage.
    static bool Store(const Creature& creature);
    /// From the storage to the army.
    static bool TakeOut(const Creature& creature);
    /// Needs no room in either.
    static bool Swap(const Creature& inArmy, const Creature& stored);
    /// Lets it go for good, from wherever it is.
    static bool Release(const Creature& creature);
    /// Stars or skin of a creature are others now, or a change above was made.
    static void Changed();

    /// Whether one more can be taken out. The creature that is being tamed has its place already.
    static bool HasRoom();
    static bool StorageHasRoom();
    /// Whether one more can be tamed.
    static bool HasPlace();
    static bool Has(const Creature& creature);
    static bool Stores(const Creature& creature);
};
