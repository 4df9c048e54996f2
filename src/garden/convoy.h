#pragma once

#include "platform/stage/single.h"

class Fighter;

/// Ten workers carry the farm's aphids home. They appear behind a curtain, a counter shows how many are alive, and fire
/// ants attack those that are still outside, until all have arrived or died. If the player leaves the map meanwhile,
/// those still on their way start again at the farm.
class Convoy : public Single<Convoy> {
public:
    static constexpr int workers = 10;

    void Created() override;
    void Frame() override;

    void Begin();
    /// Called when one of its workers has brought its aphid home, or has died.
    static void OneLess(bool arrived);
    /// A random one of its workers that are still outside; null if there is none.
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
