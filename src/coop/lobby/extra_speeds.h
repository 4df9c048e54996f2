#pragma once

/// How much faster ant and soldiers are in a room of friends, by all that the player has: `Puntos.coop.coopextrapspeed`
/// and `coopextrasspeed`, in percent.
void CalculateExtraSpeeds();
