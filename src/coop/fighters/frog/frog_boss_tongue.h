#pragma once

#include <string>
#include <string_view>

#include "platform/stage/component.h"

class Follow;
class FrogBoss;
class FrogTongue;

/// The tip of the great frog's tongue. It marks one ant, and shoots to where that one was; a log on its way is pulled
/// in, and hurts the frog.
class FrogBossTongue : public Component {
public:
    void Created() override;

    /// It comes for the player with this id.
    Routine Strike(FrogBoss& frog, std::string id);
    /// On the screen of whom it came for it has caught a log.
    void ForceHitRock(std::string_view target);
    /// It lies in the frog's mouth, and the log where it was.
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
    Vec2 logorigpos;       // where that one lay
    bool hitrock = false;  // it brings a log: the target's game says so
};
