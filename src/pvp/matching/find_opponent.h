#pragma once

#include <string>

#include "platform/stage/single.h"

/// The attack tab of the battle window: finds a colony of like strength and opens the raid against it, for a battle
/// token; shows the own shield and lets the player attack through it. Also begins the raids without a search: the test
/// of the own defence, and the friendly one against a clan mate.
///
/// Searches are numbered: an answer that comes after its search has been given up is nobody's.
class FindOpponent : public Single<FindOpponent> {
public:
    /// The player's rating and league. Called whenever the window opens.
    void ShowAttackSolapa();

    // --- The own shield ---
    /// Reads it anew, and counts it down.
    void CheckShield();
    /// A new one is about to be bought.
    void CancelPreviousShield();

    // --- A search ---
    void ClickConfirmFind();
    /// The shield goes as soon as an opponent is taken.
    void FindAndRemoveShield();
    void CancelFind();

    // --- Without one ---
    void TestDefense();
    void FriendlyAtk(const std::string& id);

    /// A raid is about to begin: no other one may.
    bool loadingbattle = false;
};
