#pragma once

#include <optional>

#include "coop/framework/room_record.h"
#include "platform/stage/component.h"

class Body;
struct RoomMate;

/// A friend's ant, as his game reports it: it walks to where he was last, and comes through doors as he did. It never
/// hurts anybody and tells nobody anything.
class MoveOther : public Component {
public:
    void Created() override;
    void Frame() override;

    /// Whose it is: name, colour, clan and crown.
    void GetInfo(const RoomMate& mate);
    /// What it wears, and how fast it is: `Stat/$id`.
    void UpdateInfo(const Data& stat);
    /// The same again, beside news of his soldiers, changes nothing.
    void GetPos(const AntReport& report);
    /// It was there before the player came.
    void StandAt(Vec2 place);
    /// In the great frog's room: one comes after him, until a small frog has it or he is dead.
    void GetFly(Object& fly);
    void RemoveFly();

private:
    void ComeOut(const AntReport& report);
    void Die();
    void Rise();

    Ref<Body> body;
    Ref<Object> myfly;
    std::optional<AntReport> last;
    Vec2 target;
    bool walks = false, dead = false;
};
