#pragma once

#include <string_view>

#include "platform/stage/single.h"

class Animator;
class Collider;
class MapBar;
class PhysicsBody;
struct Portal;

/// The ant that the player steers: where it goes, what it selects, gathers and carries, how it is born.
///
/// One class, a file for each side of it: `move_player` (its life, walking, speed), `player_input` (fingers and
/// joystick), `player_places` (doorways), `player_selection` (what it touches), `player_carrying`.
class MovePlayer : public Single<MovePlayer> {
public:
    float fixedspeed = 4;
    float speed = 4;
    Vec2 targetPosition;
    bool moving = false;
    bool insideanthill = true, insideredanthill = false, uptree = false, insidebeehive = false;
    bool carrying = false, carryingcomb = false;
    bool pickingup = false;  ///< on the way to pick `selectedobj` up
    bool gathering = false;  ///< on the way to gather from it
    bool gathernow = false;  ///< the bar runs
    bool armymode = false, armyattacking = false, deploydef = false;
    bool fighting = false, dead = false;
    bool dungentryopen = false, beeinvi = false;
    bool showedsecrettx = false;
    Ref<Object> selectedobj, carryingobj;

    void Created() override;
    void Started() override;
    void Frame() override;
    void PhysicsStep() override;
    void OverlapBegin(const Touch& touch) override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;
    void ContactStay(const Touch& touch) override;

    // --- Walking ---
    /// The speed that a base speed becomes with everything that helps or hinders the ant.
    float GetSpeed(float base) const;
    /// After the clan's perks changed.
    void UpdateSpeed();
    /// Lets go of the selection and of a running bar.
    void MoveBt();
    void StopMoving();
    /// Back into the nest, to where the player's egg lies.
    void ResetPos();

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
    Object* CarryingRock() const;

    // --- Birth ---
    /// A death's message was closed: the ant lies in its egg again.
    void Reborn();
    void AfterBorn();
    void SpawnFromEgg();

    /// The shrine's voice has ended.
    void MoveOutsideCave();

private:
    // Life and walking.
    void Walk(bool walking);
    void Face(Vec2 way);
    float Step(Vec2 way);
    void RecomputeSpeed();
    void CancelGathering();
    void StepToTarget();
    void HideMarker();
    void PointArrow(std::string_view arrow, const Object* target, bool wanted);
    void ShowArrows();

    // Input.
    bool TakesInput() const;
    void ReadInput();
    void SteerByJoystick();
    void TapMap();
    void MoveStickToFinger();
    void DragMap();
    void WalkTo(Vec2 point);
    void ReadHiveInput();
    Vec2 HiveDirection() const;

    // Places.
    void GoThrough(const Portal& portal);
    void MoveInsideCave();
    void PutAt(Vec2 position, Vec2 camera);
    void ShowTree(bool shown);

    // Selection.
    void Select(Object& object);
    void CompleteApproach(Object& object);

    // Carrying.
    Routine GatherBar();
    void TakeYield(Object& source);

    Ref<Object> ant, mouth, clicker;
    Ref<Animator> animator;
    Ref<Collider> collider;
    Ref<MapBar> gatherbar;
    RoutineHandle bar;  // of gathering, apart from the ant's other routines
    Vec2 prevpos;
    float prevtimer = 0;
};
