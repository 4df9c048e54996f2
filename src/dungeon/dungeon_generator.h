#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/single.h"

class Fighter;
class GameWindow;

/// A run through the fire ants' nest, from its entrance in the meadow to the way home: what it costs, the chambers with
/// all who live there, what a cleared one brings, and the three ways in which a run ends.
///
/// One class, four files: `dungeon_generator` (the chambers), `dungeon_creatures` (who lives there beside fire ants),
/// `dungeon_entry` (the entrance, and paying for a run), `dungeon_endings` (rewards, and the way out).
class DungeonGenerator : public Single<DungeonGenerator> {
public:
    /// The state of a run. A chamber can only be cleared while Fighting, and the first ending is the one that counts.
    enum class Run : uint8_t { Outside, Changing, Fighting, Cleared, QueenDead, Over };
    enum Ending : uint8_t { ArmyLost = 1, Surrender, QueenDefeated };

    void Created() override;
    void Disabled() override;
    Run Now() const { return run; }

    // --- The entrance ---
    /// Opens the entrance's panel: the player's ant stands in front of it.
    void EntryDungeon();
    /// Closes that panel, for example because the ant has died in front of it.
    void CancelEntry();

    // --- The chambers ---
    /// The ant and its army are in: starts the run.
    void BeginRun();
    /// Goes through the gate, if it is open.
    void Next();
    /// They come out of a hole in the floor, and stay around it. Returns how many have come.
    int GenerateFireAnts(int amount);
    /// The same for a species with so many stars; each creature appears at a point of its own.
    int GenerateCreature(int amount, std::string_view species, int stars);
    // Called by the arena:
    void FireAntDie();
    void CreatureDie();

    // --- The end ---
    /// The queen has fallen: all other fire ants die with her, the run is won, and the player gets the reward.
    void FireAntsDie();
    /// Called a moment later: shows the player the result.
    void DefeatQueen();
    /// Ends the run: everything stands still, and the player reads how far they have come.
    void Freeze(Ending ending);
    /// The ant is on its way home: empties the nest, and shows the meadow's display again.
    void ResetDungAfterExit();

private:
    GameWindow& Entrance() const;
    void Enter();
    void ClickResBT();
    void ClickGemsBT();

    Routine NextLv();
    void Furnish(int chamber);
    void Populate(int chamber);
    void ShowTitle(const std::string& title);
    void ShowDisplay(bool below);
    void LookWhoIsLeft();
    /// Puts a unit on the list of those that are removed at the end of the run.
    void Place(Object& unit);

    void GiveHoneyReward();
    void ShowReward(int honeydew);
    void ShowResult(Ending ending);
    void ContinueBT();

    // The black screen between two places.
    void Darken(float seconds, std::function<void()> then = {});
    void FadeOut();

    int visits = 0;  // to the entrance
    Run run = Run::Outside;
    int fireants = 0;      // alive in this chamber
    int creatures = 0;     // the same
    int honeyamtotal = 0;  // in this run
    std::vector<Ref<Fighter>> placed;
    RoutineHandle change;
};
