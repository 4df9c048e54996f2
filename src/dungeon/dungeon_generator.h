#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/single.h"

class Fighter;

/// A run through the fire ants' nest, from its entrance in the meadow to the way home: what it costs, the chambers with
/// all who live there, what a cleared one brings, and the three ways in which a run ends.
///
/// One class, four files: `dungeon_generator` (the chambers), `dungeon_creatures` (who lives there beside fire ants),
/// `dungeon_entry` (the entrance, and paying for a run), `dungeon_endings` (rewards, and the way out).
class DungeonGenerator : public Single<DungeonGenerator> {
public:
    /// Where a run stands. Only Fighting can become Cleared, and the first ending is the one that counts.
    enum class Run : uint8_t { Outside, Changing, Fighting, Cleared, QueenDead, Over };
    enum Ending : uint8_t { ArmyLost = 1, Surrender, QueenDefeated };

    void Created() override;
    void Disabled() override;
    Run Now() const { return run; }

    // --- The entrance ---
    /// The player's ant stands before it.
    void EntryDungeon();
    /// Its panel closes, as when the ant dies before it.
    void CancelEntry();

    // --- The chambers ---
    /// The ant and its army are in.
    void BeginRun();
    /// Through the gate, if it is open.
    void Next();
    /// They come out of a hole in the floor, and stay around it. Answers how many there are.
    int GenerateFireAnts(int amount);
    /// The same of a species with so many stars, each at a point of its own.
    int GenerateCreature(int amount, std::string_view species, int stars);
    // Told by the arena:
    void FireAntDie();
    void CreatureDie();

    // --- The end ---
    /// The queen has fallen, and all others with her. The run is won, and what that brings is the player's.
    void FireAntsDie();
    /// A moment later he reads it.
    void DefeatQueen();
    /// Everything stands still, and the player reads how far he has come.
    void Freeze(Ending ending);
    /// The ant is on its way home: the nest is empty again, and the display that of the meadow.
    void ResetDungAfterExit();

private:
    bool MayEnter() const;
    void Enter();
    void ClickResBT();
    void ClickGemsBT();

    Routine NextLv();
    void Furnish(int chamber);
    void Populate(int chamber);
    void ShowTitle(const std::string& title);
    void ShowDisplay(bool below);
    void LookWhoIsLeft();
    /// Whoever the run has placed is on its list, and goes with it.
    void Place(Object& unit);

    void GiveHoneyReward();
    void ShowReward(int honeydew);
    void ShowResult(Ending ending);
    void ContinueBT();

    // The black between two places.
    void Darken(float seconds, std::function<void()> then = {});
    void FadeOut();

    Run run = Run::Outside;
    int fireants = 0;      // of this chamber who are alive
    int creatures = 0;     // the same
    int honeyamtotal = 0;  // in this run
    std::vector<Ref<Fighter>> placed;
    RoutineHandle change;
};
