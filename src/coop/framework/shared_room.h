#pragma once

#include "coop/framework/room_link.h"
#include "coop/framework/room_record.h"
#include "platform/services/database.h"
#include "platform/stage/single.h"

struct RoomMate;
struct RoomRules;

/// A room of friends as everybody sees it who looks in: who comes and goes, and what they tell. The parts beside it
/// (see RoomPart) share the work. Who plays there has a CoopRoom, which adds what he does himself.
class SharedRoom : public Single<SharedRoom>, public RoomLink {
public:
    using Single<SharedRoom>::The;

    void Created() override;

    const RoomRules& Rules() const;
    /// Where its players write. See RoomRecord.
    const DataNode& Record() const { return record; }
    bool OfClan() const;
    /// What its players tell is heard, and the result is still open.
    bool IsIn() const { return entered && !returning; }
    /// Players who find a place. In layouts: `lobbylimit="2"`; otherwise as the room's rules say.
    int Places() const;
    int lobbylimit = 0;

    /// Nobody writes nor hears anything from here on.
    void FallSilent();
    /// The fight has begun, on this screen too.
    void Begin();
    /// The run is over, for the reason that RoomLine::Code or the clock gives.
    virtual void End(int why) = 0;

    void HideShowCannons(bool shown) override;

protected:
    /// From now on everybody is heard. `reports` is what stands under `Dyn` by now: who was there before does not walk
    /// in.
    void Listen(const Data& reports);
    /// A friend is there. Null when he was already.
    RoomMate* Add(const RoomEntry& entry);
    /// Somebody has come or gone.
    virtual void PlayersChanged();

    DataNode record;
    bool returning = false;

private:
    void Came(const std::string& key);
    void Went(const std::string& key);
    Routine GetToKnow(std::string id);
    void Heard(std::string_view id, const Data& reports);
    void ShowPlayers() const;

    template <class Call>
    void ForEachPart(const Call& call) const;

    Data antsThen;  ///< where everybody was then
    bool entered = false;
};
