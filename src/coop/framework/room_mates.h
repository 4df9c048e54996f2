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

/// Somebody else in the room: all that this game knows and shows of him. When it goes, all of it goes.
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

/// Who is in the room: the list at the upper left, the own row first, and the friends behind it.
class RoomMates : public Single<RoomMates> {
public:
    void Started() override;

    /// Null when he is there already.
    RoomMate* Add(const RoomEntry& entry, bool leads);
    /// What he brings, as `Stat/$id` tells it: his ant's clothes, his queen's chamber, his pet.
    static void Dress(RoomMate& mate, const Data& stat);
    void Remove(RoomMate& mate);
    RoomMate* Find(std::string_view id) const;
    /// The others, by who came first.
    const std::vector<std::unique_ptr<RoomMate>>& All() const { return mates; }
    /// With the player, unless he only watches.
    int Players() const { return static_cast<int>(mates.size()) + (ownRow ? 1 : 0); }
    /// The player's own; null when he only watches.
    Object* OwnRow() const { return ownRow.Get(); }

    /// The name of a pet hides with all the others.
    static void NamePet(const Object& pet);

    /// A colour as it can be read on dark ground; white for what is none.
    static Colour Readable(std::string_view colour);

private:
    std::vector<std::unique_ptr<RoomMate>> mates;
    Ref<Object> ownRow;
};
