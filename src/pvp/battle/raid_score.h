#pragma once

#include <string>

/// So many percent as they are read: to two decimals. What is cut already stays: 0.53 is stored as a little less, and
/// would become 0.52.
float CutPercent(float percent);

/// How much of the raided colony is destroyed, and what that has brought: each kill moves its share of what the
/// opponent offers into the player's loot, piece by piece and in turn.
class RaidScore {
public:
    enum Kill { Worker = 1, Soldier = 2, Creature = 3 };  // the flytrap counts as a creature

    /// From what defends the colony and what it offers at this moment.
    void Begin();
    /// True when loot has moved.
    bool Add(int kill);
    /// The queen is dead: all that is left goes with her.
    void TakeAll();
    /// To two decimals. What is cut off here is lost for good, except against Dr.Quorril.
    void Cut();

    float Destroyed() const { return porcentdestroyed; }
    /// "50.95%", never more than is destroyed
    std::string Text() const;
    /// Both sides have what it takes for insect parts.
    bool InsectParts() const { return insectpactive; }

private:
    bool MovePiece();

    float unitsscore = 0;     // points of all that can be killed
    float resscore = 0;       // all that can be taken
    float porcacumulado = 0;  // percent that have not yet moved anything
    float porcentdestroyed = 0;
    int lastresremoved = 0;  // whose turn it is: fungus, leaves, seeds, insect parts
    bool insectpactive = false;
};
