#pragma once

#include "coop/framework/room_link.h"
#include "coop/framework/room_record.h"
#include "platform/services/database.h"
#include "platform/stage/single.h"

struct RoomMate;
struct RoomRules;

/// A room of friends, as players and watching game masters both see it: who comes and goes, and what the players
/// report. The parts beside it (see RoomPart) share the work. Players have a CoopRoom, which adds what they do
/// themselves.
class SharedRoom : public Single<SharedRoom>, public RoomLink {
public:
    using Single<SharedRoom>::The;

    void Created() override;

    const RoomRules& Rules() const;
    /// Where its players write. See RoomRecord.
    const DataNode& Record() const { return record; }
    bool OfClan() const;
    /// The player has entered the room, has not left it, and no result is shown yet.
    bool IsIn() const { return entered && !returning; }
    /// How many players the room holds. Layouts may set it with `lobbylimit="2"`; otherwise the room's rules do.
    int Places() const;
    int lobbylimit = 0;

    /// From here on nothing is reported to the others, and nothing that they report is handled.
    void FallSilent();
    /// The fight has begun, on this screen too.
    void Begin();
    /// The run is over. `why` is a RoomResults::Why; the codes in RoomLine have the same numbers.
    virtual void End(int why) = 0;

    void HideShowCannons(bool shown) override;

protected:
    /// Begins to listen to the other players. `reports` is the current content of `Dyn`: ants that are already there
    /// appear in their places instead of walking in.
    void Listen(const Data& reports);
    /// Adds a friend who has arrived. Null if they are there already.
    RoomMate* Add(const RoomEntry& entry);
    /// A player has arrived or left.
    virtual void PlayersChanged();

    DataNode record;
    bool returning = false;

private:
    const DataNode* WritableRecord() const override { return IsIn() && !Watches() ? &record : nullptr; }
    void Came(const std::string& key);
    void Went(const std::string& key);
    Routine GetToKnow(std::string id);
    void Heard(std::string_view id, const Data& reports);
    void ShowPlayers() const;

    template <class Call>
    void ForEachPart(const Call& call) const;

    Data antsThen;  ///< where everybody was when the player entered
    bool entered = false;
};
