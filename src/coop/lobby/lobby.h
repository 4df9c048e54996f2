#pragma once

#include <string>
#include <vector>

#include "platform/services/database.h"
#include "platform/stage/single.h"

struct RoomRules;

/// The ways from the home map into a room of friends: a new lobby, a code, a search, the clan's own room. One at a
/// time, and whatever comes in between, the next press works.
///
/// All of them end in `Puntos`, which tells CoopRoom who leads and where it is: `cooproom`, `coopmode`, `cooprank`,
/// `coopbd`, `coopname`, and `coopleaderid` or `coopclanleaderid`.
class Lobby : public Single<Lobby> {
public:
    void Started() override;
    /// The player has come into a clan, or left it: from now on its rooms are heard of, or no longer.
    void HearClan();

    /// Also once one is found, until the map is gone.
    bool Busy() const { return busy || leaves; }

    /// A new one, which strangers find unless it is private.
    Handler Create(int room, bool isPrivate);
    /// As it was typed: in small letters too. False when there is no such lobby.
    Answer<bool> JoinByCode(int room, std::string code);
    Handler FindPublicLobby(int room);
    /// Officers open it, all others join them.
    Handler EnterClansRoom(int room);
    /// The game of the clan's leader there may have been killed, and then nobody could open the next one. The world
    /// refuses it while he is there or on his way.
    static Answer<Ended> CloseUnledRoom();
    /// Whether its button can be pressed: while one room is open, nobody gets into the other.
    bool ClansRoomIsFor(int room) const;

private:
    /// Where the player goes, as `Puntos` has it.
    struct Way {
        const RoomRules* rules;
        int mode, rank, number;
        std::string name, leader;
    };
    struct Found {
        std::string code;
        int number;
    };
    static std::vector<Found> Joinable(const std::vector<Listing::Entry>& lobbies, const RoomRules& rules);

    /// With the room's record. False when there is no room any more.
    Answer<bool> JoinLobby(int room, Found lobby, Data record);
    /// Reads the settings of the room, as they are now. False, and the player is told, when it is switched off.
    Answer<bool> CheckVars(int room);
    /// Opens the clan's room, unless somebody else was quicker, and finds out who leads it.
    Answer<bool> MeetClan(int room);
    Handler LoadNextScene(Way way);

    bool busy = false, leaves = false;
    Data clansNews;  ///< `Upds` of the clan's record
    Listener clan;
};
