#pragma once

#include <functional>
#include <memory>

#include "platform/stage/answer.h"
#include "state/creatures.h"

/// The creatures that the player owns: an army of twelve, and a storage for all others. Every change of the two lists
/// goes through here, is saved at once and shown.
///
/// Changes take the creature's record, not its place in the list: lists shift while the player thinks. If the creature
/// is no longer in the expected list, or there is no room, nothing happens and the result is false.
struct Army {
    using Creature = std::shared_ptr<DefInsect>;
    static constexpr size_t places = 12;
    static constexpr int mostStored = 78;

    /// Adds a creature to the army, or to the storage if the army is full. If that is full too, it is stored beyond the
    /// last place, so that it isn't lost.
    static void Join(const DefInsect& creature);
    /// A creature that was earned with friends or in an event joins once the server has answered, if it is still
    /// `earned`, there is room, and no creature is being tamed. `pay` takes what it was earned with, and saves that.
    static Answer<bool> Welcome(const DefInsect& creature, std::function<bool()> earned, std::function<void()> pay);
    /// From the army to the storage.
    static bool Store(const Creature& creature);
    /// From the storage to the army.
    static bool TakeOut(const Creature& creature);
    /// Needs no room in either.
    static bool Swap(const Creature& inArmy, const Creature& stored);
    /// Removes it for good, from the army or the storage.
    static bool Release(const Creature& creature);
    /// Saves and shows a change of a creature's stars or skin. The functions above do so by themselves.
    static void Changed();

    /// Whether one more can be taken out of the storage. A place is kept for the creature that is being tamed.
    static bool HasRoom();
    static bool StorageHasRoom();
    /// Whether one more can be tamed.
    static bool HasPlace();
    static bool Has(const Creature& creature);
    static bool Stores(const Creature& creature);
};
