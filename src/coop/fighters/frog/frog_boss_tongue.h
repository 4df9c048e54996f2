#pragma once

#include <string>
#include <string_view>

#include "platform/stage/component.h"

class Follow;
class FrogBoss;
class FrogTongue;

/// The tip of the great frog's tongue. It marks one ant, then shoots to where the ant is at that moment. A log on its
/// way is pulled in, and hurts the frog.
class FrogBossTongue : public Component {
public:
    void Created() override;

    /// It comes for the player with this id.
    Routine Strike(FrogBoss& frog, std::string id);
    /// `target`, the player it came for, reports that it has caught a log.
    void ForceHitRock(std::string_view target);
    /// Puts it back into the frog's mouth, and the log back to where it lay.
    void Withdraw();

private:
    Routine Shoot(FrogBoss& frog, Vec2 goal);
    void Meet(FrogBoss& frog);
    void Catch(Object& log);
    void BringLog();
    void Swallow(FrogBoss& frog);

    Ref<Follow> arrow;
    Ref<FrogTongue> strands;
    std::string target;
    Ref<Object> rock;      // the log that it has met
    Vec2 logorigpos;       // where that log lay
    bool hitrock = false;  // it brings a log, which the target's game decides
};
