#pragma once

struct DefInsect;

/// The creatures that the player owns: an army of twelve, and a storage for all others.
struct ArmyMenu {
    /// Is there a place for one more, here or there?
    static bool HasPlace();
    /// To the army, or to the storage once that is full. Saves both.
    static void Join(const DefInsect& creature);
    /// To the storage, whether it has a place or not: who gives one away looks before.
    static void StorefromCapture(const DefInsect& creature);
};
