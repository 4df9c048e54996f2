#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "coop/framework/room_part.h"
#include "platform/services/database.h"
#include "platform/stage/colour.h"
#include "platform/stage/single.h"

class MoveOther;
struct RoomEntry;

/// Another player in the room: all that this game knows and shows of them. Its destructor removes all that is shown.
struct RoomMate : Living {
    std::string id, nick, clan;
    std::string colour;  ///< RRGGBB
    bool leads = false;

    Ref<MoveOther> ant;
    Ref<Object> row;  ///< in the list of players
    Ref<Object> pet;
    std::vector<Ref<Object>> squad;  ///< by their index, fallen ones too

    bool ready = false;
    bool missesLeader = false;
    int soldiers = 0;             ///< alive
    std::array<int, 2> damage{};  ///< to each boss
    Listener reports;

    ~RoomMate() override;
};

/// The players in the room, and the list of them at the upper left: the player's own row first, then the friends.
class RoomMates : public Single<RoomMates> {
public:
    void Started() override;
    void LateFrame() override;

    /// Null if that player is there already.
    RoomMate* Add(const RoomEntry& entry, bool leads);
    /// Shows what a friend brings, as read from `Stat/$id`: the ant's looks, the level of the queen's chamber, the pet.
    static void Dress(RoomMate& mate, const Data& stat);
    void Remove(RoomMate& mate);
    RoomMate* Find(std::string_view id) const;
    /// The other players, in order of arrival.
    const std::vector<std::unique_ptr<RoomMate>>& All() const { return mates; }
    /// The number of players, including this one unless they only watch.
    int Players() const { return static_cast<int>(mates.size()) + (ownRow ? 1 : 0); }
    /// The player's own row; null when they only watch.
    Object* OwnRow() const { return ownRow.Get(); }

    /// The button that hides all names hides this pet's name too.
    static void NamePet(const Object& pet);

    /// The colour, brightened so that it can be read on a dark background; white if the text is no colour.
    static Colour Readable(std::string_view colour);

private:
    std::vector<std::unique_ptr<RoomMate>> mates;
    Ref<Object> ownRow;
};
