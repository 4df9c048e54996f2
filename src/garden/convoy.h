#pragma once

#include "platform/stage/single.h"

class Fighter;

/// Ten workers carry the farm's aphids home. A curtain falls and rises, a counter tells who is still alive, and fire
/// ants come after whoever is outside, until all have arrived or died. It ends with its scene.
class Convoy : public Single<Convoy> {
public:
    static constexpr int workers = 10;

    /// The counters of one that was left in the middle are cleared.
    void Created() override;
    void Frame() override;

    void Begin();
    /// One of its workers who can still be caught; null when there is none.
    static Fighter* AnyOutside();

private:
    Routine March();
    Routine SetOutBehindCurtain();
    Routine FadeCurtain(float from, float to);
    void SetOut() const;
    static void SendRaider();
    static void SendRaidersAway();

    Ref<Object> curtain, counter;
};
