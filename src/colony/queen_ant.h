#pragma once

#include "platform/stage/single.h"

class Animator;
class MapBar;

/// The colony's queen: eats a piece of fungus and lays a worker's egg, or lays a soldier's on command.
class QueenAnt : public Single<QueenAnt> {
public:
    bool readytoreceivefood = false;  ///< she is hungry, as a bubble shows
    bool layingeggs = false;          ///< she eats or lays, one thing at a time

    void Created() override;
    void Started() override;

    /// Starts eating when she is hungry and a piece lies on her bed.
    void CheckIfFoodNearby();
    /// The free piece of fungus on her bed, or null.
    Object* FindFood() const;
    /// Checks again whether she is hungry. At the worker limit, it advises the player to upgrade the fungus chamber.
    void CheckIfCanLayEggs();
    void CheckIfCanLayEggsAfterSoldierIsBorn();

    /// The breed button, and the toggle for automatic breeding.
    void BreedSoldiers();
    void AutoBreed();
    /// Whether a soldier could be bred now. If not, `tell` shows why.
    bool CanBreed(bool tell) const;

    /// Sells all missing soldiers for gems, if the player confirms it.
    Handler ClickBornWithGems();

private:
    void EmptyTheNursery();
    void SetHungry(bool hungry);
    void BecomeHungryAfterAnEgg();
    bool WantsWorkers() const;
    static void SuggestLargerChamber();
    void BreedOneSoldier();
    void StopAutoBreeding();
    void BearSoldiers(int amount);

    Routine Eat(Ref<Object> fungus);
    Routine Lay(bool soldier);
    Routine KeepBreeding();
    Routine FillButton();
    void PlaceEgg(bool soldier);

    Ref<Object> mouth, bubble, eggPlace, eggSpots, lastPlace;
    Ref<MapBar> eggBar;
    Ref<Animator> animator;
    RoutineHandle breeding;  // runs during automatic breeding
    bool autobreeding = false, buyingwithgems = false;
    int workersHatched = 0, soldiersHatched = 0;  // while the map was closed
};
