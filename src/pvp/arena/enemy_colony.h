#pragma once

#include "platform/stage/component.h"
#include "server/data.h"

/// Loads the colony that is raided into the opponent's fields of `Puntos` once the raid's scene has opened, and then
/// sets `pvpfinishloading`. The colony is read from another player's record, or made up for Dr.Quorril.
///
/// If there is no record, or none arrives within ten seconds, the player returns home and keeps the battle token.
class EnemyColony : public Component {
public:
    void Started() override;

    /// Reads the record at `PVP/ID`, whatever it holds: each number is clamped to its bounds, and anything else in its
    /// place counts as missing. The colony of a player who has been away for ten days is half defended.
    static void LoadPVPPuntos(const Data& record);
    /// Makes up Dr.Quorril's colony: the more creatures the player has tamed, the larger it is.
    static void LoadBotPuntos();

private:
    Routine Fetch();
    Routine LosePatience();
    void GoHome();
};
