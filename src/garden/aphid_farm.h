#pragma once

#include <vector>

#include "platform/stage/single.h"

/// The aphid farm: a thistle with aphids, guarded by fire ants. It appears in one of several places, with more guards
/// each time. Once the last guard has fallen and the game is online, the farm is conquered. Then the `Convoy` sets out,
/// and another farm appears hours later, or sooner for gems.
class AphidFarmHandler : public Single<AphidFarmHandler> {
public:
    void Created() override;
    void Started() override;

    /// The first farm appears, when the honeydew chamber is dug.
    void FirstSpawn();
    /// The next farm appears, because its time has come or because the player has bought it.
    void ReSpawn();
    /// Called when a guard has fallen.
    void GuardFallen();
    /// Called when the player has read the news of the conquest.
    void TriggerConvoy();
    /// Removes the aphids that the convoy takes along, and returns their places. The thistle stays.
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
