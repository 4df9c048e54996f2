#pragma once

#include <string_view>

#include "platform/stage/component.h"
#include "platform/stage/vec.h"

class Follow;

/// The poison that the great frog leaves once it sits in its second arena: small puddles anywhere in there, and large
/// ones, each where somebody stands whom it has marked before.
class FrogPuddles : public Component {
public:
    void Created() override;

    /// The leader's lays them from now on.
    void Begin();
    /// No new ones.
    void Stop();
    /// The player with this id is to get a large one: he lays it himself, wherever he is by then.
    void GetDeathPuddle(std::string_view id);
    /// Told by the room, on every screen, this one's own too.
    void SpawnPoisonPuddle(Vec2 place, bool large);

private:
    Routine DeathPuddle();
    Routine DeathPuddleSmall();
    Routine Mark(Ref<Object> ant);
    bool Pauses() const;

    Ref<Follow> icon;
    int marks = 0;  // that were seen here, and have no puddle yet
};
