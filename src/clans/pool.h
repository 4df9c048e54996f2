#pragma once

#include <vector>

#include "clans/clan_part.h"
#include "state/clan.h"
#include "state/stocks.h"

class TextField;

/// What a clan gathers: points for its level, and goods that pay for its perks.
///
/// Points that are won in a raid or room are sent to the server from there. If the game is offline, they wait until the
/// player is on the home map again.
class ClanPool : public ClanPart {
public:
    void Entered() override;
    /// Shows chiefs a "!" while they can raise the clan's level.
    void Changed() override;
    void Frame() override;
    void Alone() override;

    /// Adds to the clan's points, up to the level's maximum. With `self`, the player gets as much experience.
    static void RaisePoints(int amount, bool self);
    /// The player has led the clan's room 1 or 2 to a win. Saves the day, the reward and the number of wins together.
    static void WinRoom(int room);

    /// The player may raise the level and buy perks.
    static bool IsChief();
    /// The player may raise the level, and there are enough points for the next one.
    static bool CanRise();
    /// Adds to the player's own points or experience in ClanMirror, which has no listener for them.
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
    /// One field for each of the goods.
    std::vector<TextField*> Inputs() const;
    /// The amounts in the fields, at most what the player has.
    std::vector<Goods> Typed() const;

    bool donating = false;
};
