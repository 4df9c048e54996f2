#pragma once

#include <optional>

#include "coop/framework/room_record.h"
#include "platform/stage/component.h"

class Body;
struct RoomMate;

/// A friend's ant, as the friend's game reports it: it walks to the last reported place and comes through doors where
/// the friend did. It never hurts anybody and reports nothing itself.
class MoveOther : public Component {
public:
    void Created() override;
    void Frame() override;

    /// Shows its player's name, colour, clan and crown.
    void GetInfo(const RoomMate& mate);
    /// Reads its clothes, speed and boosters from `Stat/$id` in the room's record.
    void UpdateInfo(const Data& stat);
    /// Follows a report. The same one also comes again with news of the friend's soldiers, and then changes nothing.
    void GetPos(const AntReport& report);
    /// Puts it there at once, as it was in the room before this player came.
    void StandAt(Vec2 place);
    /// In the great frog's room: this fly follows it until the fly meets a small frog, or the ant dies.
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
