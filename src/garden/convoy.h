#pragma once

#include "platform/stage/single.h"

class Fighter;

/// Ten workers carry the farm's aphids home. A curtain falls and rises, a counter tells who is still alive, and fire
/// ants come after whoever is outside, until all have arrived or died. Who leaves the map meanwhile finds those who
/// still walked at the farm again.
class Convoy : public Single<Convoy> {
public:
    static constexpr int workers = 10;

    void Created() override;
    void Frame() override;

    void Begin();
    /// One of its workers has brought his aphid home, or died.
    static void OneLess(bool arrived);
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
