#pragma once

/// What other windows of the home map ask of the social window. It keeps nothing itself: see EntryPanel, Boosters and
/// Lobby.
class ClanManager {
public:
    /// Shuts the cards of the rooms and switches everything off that was chosen there. Not while a way in is being
    /// looked for.
    static void CloseCoopPanels();
    /// The tab with the rooms opens: prices and rewards as the world has them now.
    static void UpdateVars();
    static void DeactivateBoosters();
    static void DeactivateFBoosters();
    static void ScrollTop();
    /// How much faster ant and soldiers are in a room: `coopextrapspeed`, `coopextrasspeed`.
    static void CalculateExtraSpeeds();
};
