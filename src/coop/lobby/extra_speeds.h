#pragma once

/// Sets how much faster the player's ant and soldiers are in a room of friends, from all bonuses that the player has:
/// `Puntos.coop.coopextrapspeed` and `coopextrasspeed`, in percent.
void CalculateExtraSpeeds();
