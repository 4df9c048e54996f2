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
/// leads it, `ArmyCommand` has its soldiers, `Rebirth` tells how it fights and dies, `PlayerDisguise` what it wears.
///
/// One class, a file for each side of it: `move_player` (its life, speed, arrows), `player_places` (doorways and the
/// cave), `player_selection` (what it touches), `player_carrying`,
/// `player_garden` (digs and plots), `player_army` (what army and death need from the home map), `player_hive` (its way
/// through the maze).
class MovePlayer : public Single<MovePlayer> {
public:
    /// One at a time. Whoever is led elsewhere has forgotten it, unless it carries something.
    enum class Errand : uint8_t {
        None,
        Fetching,     ///< on its way to pick something up
        Approaching,  ///< on its way to gather from something
        Gathering,    ///< the bar runs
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

    // --- What others ask ---
    Errand Doing() const { return errand; }
    Place Where() const;
    /// In a nest, the hive or the dungeon: there is no weather.
    bool Indoors() const;
    bool Dead() const;
    /// What it has in its jaws, or null.
    Object* Carried() const { return carried.Get(); }
    Object* CarryingRock() const;
    /// Out of the hive: what is done with one inside is another matter.
    bool CarryingComb() const;

    // --- Walking ---
    /// The speed that a base speed becomes with everything that helps or hinders the ant.
    float GetSpeed(float base) const;
    /// Lets go of the selection and of a running bar.
    void MoveBt();
    void StopMoving();
    /// Back into the nest, to where the player's egg lies.
    void ResetPos();
    /// From now on it is there: the map shows what lives there, and it walks as one does there.
    void Enter(Place place);

    // --- The buttons of the touch menu ---
    void PickUpBt();
    Handler GatherBt();
    Handler SourceLeafButton();
    void DropBt();

    // --- Carrying ---
    void PickUpObject(Object& object);
    /// Lets it go and sends it where it belongs: to a chamber, to the queen, or to fade away.
    void DropObject(Object& object);
    /// A source ran dry: the menu about it closes.
    void ResDepleted(const Object& source);
    void DropComb();

    // --- In the garden ---
    /// 1 to 3 is how good the spade is.
    void DigBt(int spade);
    void PlantBT();
    void WaterBT();
    void HarvestBT();

    // --- Its army ---
    void Call10Soldiers();
    void AttackBt();
    void CancelAttack();
    void ReleaseArmy();
    void BTDeployDef();
    void DeployDef(Vec2 place);
    bool deploydef = false;  ///< the next tap on the map places the defence point

    // --- Birth ---
    void AfterBorn();
    void SpawnFromEgg();

    /// The shrine's voice has ended.
    void MoveOutsideCave();

    // --- The fire ants' nest ---
    /// A run is paid. From now on the ant is a DungMovePlayer.
    void MoveDungeon();
    /// Back before the entrance.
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
    /// Through the maze, or by `Steering`.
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
    int spade = 1;           // with which it digs
    int fungusdiscount = 0;  // what its last death has cost
    RoutineHandle bar;       // of gathering, apart from the ant's other routines
    Vec2 hiveGoal;
    bool crawling = false;  // through the hive
    bool led = false;       // there, by a finger that was not on the screen before, or a joystick that was let go
    bool shrineSpoke = false;
};
