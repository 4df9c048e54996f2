#pragma once

#include <string_view>

#include "coop/framework/room_record.h"
#include "platform/stage/component.h"

/// The name over an ant in a room of friends, in its player's colour, with the leader's crown, the clan, and the
/// boosters bought for this run. The player's own ant has one, and so have the friends' ants. Where ants stand close
/// together, their names are stacked.
class NameTag : public Component {
public:
    void Started() override;
    void LateFrame() override;

    void Show(std::string_view nick, std::string_view colour, std::string_view clan, bool leads);
    void ShowBoosters(const BoosterFlags& boosters);

    /// From now on the button that hides all names hides this one too. It may also be the name of a pet.
    static void Hideable(Object& tag);

private:
    /// Size of name, clan and crown, in points.
    Vec2 Written() const;

    float lowest = 0;  ///< over its ant, in map units
};
