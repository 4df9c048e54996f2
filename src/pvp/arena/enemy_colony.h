#pragma once

#include "platform/stage/component.h"
#include "server/data.h"

/// The colony that is raided: it comes to stand in the opponent's fields of `Puntos` once the raid's scene has opened,
/// and `pvpfinishloading` tells that it does. It is filled from another player's record or made up for Dr.Quorril;
/// nobody after that asks which.
///
/// When a record does not come, the player is back home after ten seconds, with the token.
class EnemyColony : public Component {
public:
    void Started() override;

    /// From `PVP/ID`, whatever it holds: each value is brought into its bounds, and what is no number counts as
    /// missing. An opponent who has been away for ten days is half defended.
    static void LoadPVPPuntos(const Data& record);
    /// Larger ones for players who have tamed more creatures.
    static void LoadBotPuntos();

private:
    Routine Fetch();
    Routine LosePatience();
    void GoHome();
};
