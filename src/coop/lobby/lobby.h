#pragma once

#include <string>
#include <vector>

#include "platform/services/database.h"
#include "platform/stage/single.h"

struct RoomRules;

/// The ways from the home map into a room of friends: a new lobby, a code, a search, the clan's own room. One at a
/// time; however an attempt ends, the next press works.
///
/// All of them put their result into `Puntos`, which tells CoopRoom who leads and where the room is: `cooproom`,
/// `coopmode`, `cooprank`, `coopbd`, `coopname`, and `coopleaderid` or `coopclanleaderid`.
class Lobby : public Single<Lobby> {
public:
    void Started() override;
    /// Listens for news of the clan's rooms, if there is a clan. To be called when the player has joined or left one.
    void HearClan();

    /// A way into a room is being looked for, or was found and the map is about to close.
    bool Busy() const;

    /// Ends the search for a way into a room: the player has closed its window. On the way there, it does nothing.
    void CallOff();

    /// Opens a new lobby, which strangers can find unless it is private.
    Handler Create(int room, bool isPrivate);
    /// `code` is as the player typed it, also in small letters. False if there is no such lobby.
    Answer<bool> JoinByCode(int room, std::string code);
    Handler FindPublicLobby(int room);
    /// Officers can open the room; all others can only join it.
    Handler EnterClansRoom(int room);
    /// Closes the clan's room if its leader's game was killed, as otherwise nobody could open the next one. The server
    /// refuses this while the leader is there or on the way.
    static Answer<Ended> CloseUnledRoom();
    /// Whether the button for the clan's own room can be pressed. The clan has only one open at a time: while it is the
    /// termites', nobody can enter the crab's.
    bool ClansRoomIsFor(int room) const;

private:
    /// Where the player goes, as `Puntos` stores it.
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

    /// `record` is the room's. False if the room no longer exists.
    Answer<bool> JoinLobby(int room, Found lobby, Data record);
    /// Reads the current settings of the room, and waits until everything pressed before is paid. If the room is
    /// switched off or the player can't pay for it any more, tells them so and returns false.
    Answer<bool> CheckVars(int room);
    /// Closes the clan's room if this player leads it, since nobody does so from the map. False if there was none.
    bool CloseOwnRoom() const;
    /// Tells the player that the clan meets in its room.
    Handler CallToRoom(int64_t room);
    /// Opens the clan's room, unless somebody else was quicker, and finds out who leads it.
    Answer<bool> MeetClan(int room);
    Handler LoadNextScene(Way way);

    bool busy = false;
    Data clansNews;  ///< `Upds` of the clan's record
    Listener clan;
};
