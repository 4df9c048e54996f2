#pragma once

#include "platform/stage/single.h"

class Camera;
struct Portal;

/// The camera of the home map and of raids: follows the ant that is steered, looks farther near the frog, pans to a
/// discovery, obeys a pinch.
class FollowPlayer : public Single<FollowPlayer> {
public:
    void Created() override;
    void LateFrame() override;

    /// To a spot and back, on real time.
    static void ShortPan(Object& to);
    /// At once, when the ant changes its place.
    static void JumpTo(Vec2 position);
    /// Somebody else's ant, and goes such a share of the way that is left to it in a frame of 1/60 s. Null: the
    /// player's.
    static void Watch(Object* ant, float share = 0.4f);
    /// From now on it shows him, too, while the ant is near him, and looks so far for that.
    static void KeepInSight(Object& whom, float farthest = 10.5f);
    /// All of the place around this, until it is told null.
    static void LookFarther(Object* around);
    /// In the hive one sees less far. Outside it is as before.
    static void VisitHive(bool inside);
    /// Two fingers, or the wheel.
    static void ZoomCam();
    /// The zoom that was chosen on the home map. Rooms of friends are seen as they were laid out: bosses are large.
    static void RecallZoom();
    /// Keeps it on the device.
    static void SavePrefZoom();

private:
    Routine Pan(Ref<Object> to);
    Vec2 Aim(Vec2 player) const;
    void Zoom(Vec2 player);
    float SizeForBoth(Vec2 player);
    void LookThroughDoors(const Object& player) const;

    Ref<Camera> camera;
    Ref<Object> frog;
    Ref<Object> beside, around;        ///< what it shows besides the ant
    Ref<Object> other;                 ///< whom it follows instead of the player,
    float ofOther = 0;                 ///< and how fast
    std::vector<const Portal*> doors;  ///< that this map has
    float cursize = 5;                 ///< the player's own zoom
    float camsizepend = 5;             ///< before it went into the hive
    float farthestBeside = 0;
    float sizeforboth = 0;    ///< as it was last wanted for ant and boss
    bool recoverpos = false;  ///< the frog or a boss changed it, and it must come back
    bool following = true;
};
