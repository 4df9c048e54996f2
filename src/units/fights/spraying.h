#pragma once

#include "platform/stage/ref.h"
#include "units/fight.h"

class Object;
class Warning;

/// Turns its back on its prey and sprays it from afar, again and again until it falls, or only once (see Habits). The
/// cloud harms all others who stand in it, too.
///
/// It carries a "cloud" (see Spray) and an "aim", the Warning before each cloud.
class Spraying : public Fight {
public:
    explicit Spraying(Creature& creature);
    Routine Attack() override;
    void Frame() override;
    void Stop() override;

private:
    Ref<Object> cloud;
    Ref<Warning> aim;
};
