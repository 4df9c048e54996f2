#pragma once

#include "platform/stage/single.h"

class Camera;
struct Portal;

/// The camera that follows the player's ant. It zooms out near the frog and in fights against bosses, pans to
/// discoveries, and lets the player zoom.
class FollowPlayer : public Single<FollowPlayer> {
public:
    void Created() override;
    void LateFrame() override;

    /// Pans to an object and back, in real time.
    static void ShortPan(Object& to);
    /// Moves the camera there at once, as when the ant goes through a door.
    static void JumpTo(Vec2 position);
    /// Follows another player's ant, covering this `share` of the remaining distance every 1/60 s. With `nullptr` it
    /// follows the player's own ant again.
    static void Watch(Object* ant, float share = 0.4f);
    /// From now on the camera also keeps this boss in view while the ant is near it. For that it zooms out as far as
    /// `farthest`.
    static void KeepInSight(Object& whom, float farthest = 10.5f);
    /// Shows the whole place around this object, until it is called with `nullptr`.
    static void LookFarther(Object* around);
    /// In the hive the player can't zoom out as far. Outside, the zoom is what it was before.
    static void VisitHive(bool inside);
    /// Zooms by a pinch of two fingers, or by the mouse wheel.
    static void ZoomCam();
    /// Restores the zoom that the player chose on the home map. Not used in co-op rooms, whose layouts set a wider view
    /// for large bosses.
    static void RecallZoom();
    /// Saves the player's zoom on the device.
    static void SavePrefZoom();

private:
    Routine Pan(Ref<Object> to);
    Vec2 Aim(Vec2 player) const;
    void Zoom(Vec2 player);
    float SizeForBoth(Vec2 player);
    void LookThroughDoors(const Object& player) const;

    Ref<Camera> camera;
    Ref<Object> frog;
    Ref<Object> beside, around;        ///< what it shows together with the ant
    Ref<Object> other;                 ///< the ant that it follows instead of the player's,
    float ofOther = 0;                 ///< and its `share`, see Watch
    std::vector<const Portal*> doors;  ///< the doors of this map
    float cursize = 5;                 ///< the player's own zoom
    float camsizepend = 5;             ///< the zoom before the ant went into the hive
    float farthestBeside = 0;
    float sizeforboth = 0;    ///< the zoom last needed for ant and boss
    bool recoverpos = false;  ///< the frog or a boss changed the zoom: it must go back to `cursize`
    bool following = true;
};
