#pragma once

#include <string>

/// Cuts a percentage to two decimals, as the player sees it. One that has been cut already stays the same: 0.53 is
/// stored as a little less, and would otherwise become 0.52.
float CutPercent(float percent);

/// How much of the raided colony is destroyed, and the loot for it: each kill moves its share of the opponent's goods
/// into the player's loot, piece by piece, taking each kind in turn.
class RaidScore {
public:
    enum Kill { Worker = 1, Soldier = 2, Creature = 3 };  // the flytrap counts as a creature

    /// Starts at 0, with the defenders and the goods that the colony has now.
    void Begin();
    /// Scores a kill. True if loot was due for it, even if nothing was left to take.
    bool Add(int kill);
    /// The queen is dead: all is destroyed, and the player gets all goods that are left.
    void TakeAll();
    /// Cuts the percentage to two decimals for good; against Dr.Quorril it stays as it is.
    void Cut();

    float Destroyed() const { return porcentdestroyed; }
    /// "50.95%", rounded down except against Dr.Quorril
    std::string Text() const;
    /// Whether both colonies have a chamber for insect parts, so that some can be won.
    bool InsectParts() const { return insectpactive; }

private:
    bool MovePiece();

    float unitsscore = 0;     // points of all that can be killed
    float resscore = 0;       // all that can be taken
    float porcacumulado = 0;  // percent destroyed since loot was last moved
    float porcentdestroyed = 0;
    int lastresremoved = 0;  // which goods are next: fungus, leaves, seeds, insect parts
    bool insectpactive = false;
};
