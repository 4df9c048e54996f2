#pragma once

#include <string_view>

#include "platform/stage/component.h"
#include "platform/stage/vec.h"

class Follow;

/// The poison that the great frog leaves once it sits in its second arena: small puddles anywhere in there, and large
/// ones under players whom it has marked before.
class FrogPuddles : public Component {
public:
    void Created() override;

    /// From now on the frog in the leader's game lays them.
    void Begin();
    /// No new ones from now on.
    void Stop();
    /// Marks the player with this id for a large one. Where it will lie is reported by that player's own game.
    void GetDeathPuddle(std::string_view id);
    /// The room reports a new puddle, also when this game has sent it.
    void SpawnPoisonPuddle(Vec2 place, bool large);

private:
    Routine DeathPuddle();
    Routine DeathPuddleSmall();
    Routine Mark(Ref<Object> ant);
    bool Pauses() const;

    Ref<Follow> icon;
    int marks = 0;  // players marked here whose puddle has not appeared yet
};
