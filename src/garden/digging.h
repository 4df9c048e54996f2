#pragma once

#include "platform/stage/single.h"

/// The spot where seeds lie in the ground, and what a dig brings up. Each dig costs one of the day's, asks the server
/// once, and sends the spot somewhere else.
class Digging : public Single<Digging> {
public:
    /// The ant has dug to the end; 1 to 3 is how good its spade is.
    Handler GetEggRew(int digmode);
    /// To another free place, at least 25 away.
    void RespawnPatch();

    /// One dig more today: the first for an advert, then for gems, each twice as dear as the last.
    static void MoreDailyBT();

    static void AddRedSageSeed(int cant, bool winalert, bool save);
    /// One stack for each kind. A dig never fills one beyond `mostOfAKind`.
    static void Add(int type, int amount);
    static constexpr int mostOfAKind = 99;

    /// What lies there for a spade of this grade: the better it is, the rarer the kinds among them.
    static int Draw(int digmode);

private:
    void BringUp(int type);
};
