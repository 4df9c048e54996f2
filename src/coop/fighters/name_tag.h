#pragma once

#include <string_view>

#include "coop/framework/room_record.h"
#include "platform/stage/component.h"

/// The name over an ant in a room of friends, in its player's colour, with the leader's crown, the clan, and what was
/// bought for this run. One for the player's own ant and for those of the others. Where ants stand on one spot, the
/// names stand above one another.
class NameTag : public Component {
public:
    void Started() override;
    void LateFrame() override;

    void Show(std::string_view nick, std::string_view colour, std::string_view clan, bool leads);
    void ShowBoosters(const BoosterFlags& boosters);

    /// From now on the button that hides all names hides this one too, whatever it belongs to.
    static void Hideable(Object& tag);

private:
    /// What is written there, in points.
    Vec2 Written() const;

    float lowest = 0;  ///< over its ant, in map units
};
