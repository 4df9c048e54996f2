#pragma once

#include "platform/stage/single.h"

/// The spot where the ant can dig for seeds. Each dig uses up one of the day's digs, asks the server once, and moves
/// the spot somewhere else.
class Digging : public Single<Digging> {
public:
    /// Called when the ant has finished digging; `digmode` is how good its spade is, 1 to 3.
    Handler Dug(int digmode);
    /// Moves the spot to another free place, at least 25 away.
    void RespawnPatch();

    /// Whether the colony can dig at all. If not, the player is told which chamber it needs.
    static bool HasChamber();
    /// Offers another dig for today: the first for an advert, the others for gems, each at twice the price of the last.
    static void MoreDailyBT();

    static void AddRedSageSeed(int cant, bool winalert, bool save);
    /// Adds seeds to the bag, in one stack for each type. Digging never fills a stack beyond `mostOfAKind`.
    static void Add(int type, int amount);
    static constexpr int mostOfAKind = 99;

    /// Draws the type of seed that a spade of this grade finds. Better spades also find rarer kinds.
    static int Draw(int digmode);

private:
    void BringUp(int type);
};
