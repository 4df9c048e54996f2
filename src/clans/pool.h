#pragma once

#include <vector>

#include "clans/clan_part.h"
#include "state/clan.h"
#include "state/stocks.h"

/// What a clan gathers: points for its level, and goods that pay for its perks.
///
/// What a raid or a room brings goes out from there. Without a connection it waits for the next time at home.
class ClanPool : public ClanPart {
public:
    void Entered() override;
    /// Tells the clan's chiefs that it can rise.
    void Changed() override;
    void Frame() override;
    void Alone() override;

    /// Up to the level's maximum, and with `self` as much experience for the player.
    static void RaisePoints(int amount, bool self);
    /// The player led a room of the clan, 1 or 2, and it was won: the day, what it gives, and the count, together.
    static void WinRoom(int room);

    /// The player may raise the level and buy perks.
    static bool IsChief();
    /// He may, and there are points enough for the next level.
    static bool CanRise();
    /// The player's own points or experience have grown in the clan: nobody tells him.
    static void Earned(int ClanMember::*what, int amount);

private:
    bool marked = false;
};

/// The tab with the level, the pool and what the player gives to it.
class PoolPage : public ClanPage {
public:
    void Created() override;

    Handler ClickDonate();
    Handler LvlUp();

protected:
    void Show() override;

private:
    /// What stands in the fields, at most what the player has.
    std::vector<Goods> Typed() const;

    bool donating = false;
};
