#pragma once

/// What the rest of the game asks of the social window. It keeps nothing itself: see EntryPanel, Boosters and Lobby,
/// and for the clan ClanStart and ClanPool.
class ClanManager {
public:
    /// Shuts the cards of the rooms and switches everything off that was chosen there. Not while a way in is being
    /// looked for.
    static void CloseCoopPanels();
    /// The tab with the rooms opens: prices and rewards as the world has them now.
    static void UpdateVars();
    /// How much faster ant and soldiers are in a room: `coopextrapspeed`, `coopextrasspeed`.
    static void CalculateExtraSpeeds();

    // --- The clan ---
    /// The colony has been read: `Puntos` knows in which clan the player is.
    static void Init();
    /// A raid was won. With `self` the player's own experience grows as much.
    static void RaisePoints(int amount, bool self);
    /// An advert was watched to its end.
    static void Delay();
    /// The player led a room of the clan, and it was won.
    static void SaveClanDungDay();
    static void SaveClanCrabDay();
};
