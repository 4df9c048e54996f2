#pragma once

#include <vector>

#include "platform/stage/single.h"

/// Where aphids live on a thistle, and fire ants guard them. The farm comes to one of its places, with more guards each
/// time. When the last one falls it is conquered, once the game is online; then the `Convoy` sets out, and another
/// farm comes hours later or for gems.
class AphidFarmHandler : public Single<AphidFarmHandler> {
public:
    void Created() override;
    void Started() override;

    /// The first one, when the honeydew chamber is dug.
    void FirstSpawn();
    /// The next one: its time has come, or it was bought.
    void ReSpawn();
    /// A guard has fallen.
    void GuardFallen();
    /// The player has read of the conquest.
    void TriggerConvoy();
    /// The convoy takes those along who still sit there, and these are their places. The thistle stays, deserted.
    std::vector<Vec2> GiveAphids();

private:
    void SpawnFarm(int guards);
    void PopulateSaved();
    void Stand(int guards);
    void ShowFarm(int aphidsThere);
    Routine Conquer();
    void TellConquest();

    Ref<Object> farm, aphids;
    RoutineHandle conquest;
};
