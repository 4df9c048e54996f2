#pragma once

#include "platform/stage/single.h"
#include "units/portals.h"

class ArmyCommand;
class Body;
class Fighter;
class MapBar;
class Rebirth;
class Steering;

/// The player's ant on the home map: what it selects, gathers and carries, where it is, how it is born. `Steering`
/// moves it, `ArmyCommand` leads its soldiers, `Rebirth` decides how it fights and dies, `PlayerDisguise` disguises it
/// as a bee.
///
/// One class in several files: `move_player` (its life, speed, arrows), `player_places` (doorways and the cave),
/// `player_selection` (what it touches), `player_carrying`, `player_garden` (digs and plots), `player_army` (what army
/// and death need from the home map), `player_hive` (its way through the maze).
class MovePlayer : public Single<MovePlayer> {
public:
    /// What the ant is doing for the player. Sent elsewhere, it gives this up, unless it carries something.
    enum class Errand : uint8_t {
        None,
        Fetching,     ///< on its way to pick something up
        Approaching,  ///< on its way to gather from something
        Gathering,    ///< while the progress bar runs
        Carrying,
    };

    void Created() override;
    void Started() override;
    void Frame() override;
    void PhysicsStep() override;
    void Disabled() override;
    void OverlapBegin(const Touch& touch) override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    // --- Its state ---
    Errand Doing() const { return errand; }
    Place Where() const;
    /// In a nest, the hive or the dungeon, where there is no weather.
    bool Indoors() const;
    bool Dead() const;
    /// What it has in its jaws, or null.
    Object* Carried() const { return carried.Get(); }
    Object* CarryingRock() const;
    /// Whether it carries a honeycomb outside the hive. False in the hive.
    bool CarryingComb() const;

    // --- Walking ---
    /// `base` with all bonuses, and less while the ant carries something.
    float GetSpeed(float base) const;
    /// Clears the selection and its menu, and cancels gathering.
    void MoveBt();
    void StopMoving();
    /// Back into the nest, to where the player's egg lies.
    void ResetPos();
    /// Sets the place that the ant is in. The map shows that place, and the ant moves by its rules.
    void Enter(Place place);

    // --- The buttons of the touch menu ---
    void PickUpBt();
    Handler GatherBt();
    Handler SourceLeafButton();
    void DropBt();

    // --- Carrying ---
    void PickUpObject(Object& object);
    /// Puts it down. The queen or its chamber takes it, or it fades away; rocks and flowers stay where they are.
    void DropObject(Object& object);
    /// Called when a source has run dry: closes the menu about it.
    void ResDepleted(const Object& source);
    void DropComb();

    // --- In the garden ---
    /// 1 to 3 is how good the spade is.
    void DigBt(int spade);
    void PlantBT();
    void WaterBT();
    void HarvestBT();

    // --- Its army ---
    void CallSoldiers();
    void AttackBt();
    void CancelAttack();
    void ReleaseArmy();
    /// Also true when it is about to: an enemy that it can attack is near.
    bool ArmyFights() const;
    void BTDeployDef();
    void DeployDef(Vec2 place);
    bool deploydef = false;  ///< the next tap on the map places the defence point

    // --- Birth ---
    void AfterBorn();
    void SpawnFromEgg();

    /// Called when the shrine has finished speaking.
    void MoveOutsideCave();

    // --- The fire ants' nest ---
    /// Called when the player has paid for a run. From now on `DungMovePlayer` controls the ant.
    void MoveDungeon();
    /// Puts the ant back in front of the entrance.
    void ReturnFromDung();

private:
    // Life and walking.
    void SetOff();
    void CancelGathering();
    void PointArrow(std::string_view arrow, const Object* target, bool wanted);
    void ShowArrows();

    // Places.
    const Portal* DoorOf(const Object& area);
    void HasPassed(const Portal& door);
    void MoveInsideCave();
    void JumpTo(Vec2 place);
    /// In the hive it walks by physics, everywhere else by `Steering`.
    void WalkTo(Vec2 place);
    void VisitHive(bool inside);
    void ReadHiveInput();
    Vec2 HiveDirection() const;

    // Selection.
    void Select(Object& object);
    void CompleteApproach(Object& object);

    // The garden.
    void Tend(Object& ground);

    // Army and death.
    void TakeCommand();
    void PrepareForDeath();
    bool MayCall() const;
    void ShowArmy();
    void LeadArmyThrough(const Portal& door);
    bool PlacesDefence(Vec2 point);
    void LieInEgg();
    Routine ShowLoss(int fungus);

    // Carrying.
    Routine GatherBar();
    void TakeYield(Object& source);

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Steering> steering;
    Ref<ArmyCommand> army;
    Ref<Rebirth> rebirth;
    Ref<Object> ant;  // its picture, hidden while it lies in its egg
    Ref<MapBar> gatherbar;
    Errand errand = Errand::None;
    Ref<Object> selected, carried;
    int spade = 1;           // grade of the spade that it digs with
    int fungusdiscount = 0;  // fungus that its last death has cost
    RoutineHandle bar;       // the progress bar, which can be stopped without the ant's other routines
    Vec2 hiveGoal;
    bool crawling = false;  // it walks through the hive
    bool led = false;       // the finger or joystick that led it into the hive was released: from then on input counts
    bool shrineSpoke = false;
};
