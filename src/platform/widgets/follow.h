#pragma once

#include "platform/widgets/widget.h"

/// Holds widgets over a unit on the map, upright: names, bars, bubbles.
///
///     <follow name="HPBar" above="1.8"><bar name="life" size="70 12"/></follow>
///
/// It follows the object to which it belongs, or any other. Everything in it lies below the rest of the interface.
class Follow : public Widget {
public:
    /// Map units from the unit's place.
    float above = 0;
    /// Grows and shrinks with the map, and is as large as in its layout at camera size 5; else always as large.
    bool zooms = false;
    /// `stays="yes"`: it goes no further than the screen's edges, so that it is read wherever the unit is.
    bool stays = false;

    /// While the unit is gone or not in the scene, nothing of it is seen.
    void SetTarget(Object& unit);
    Object* Target() const;

    Stand StandIn(const Stand& outer) const override;
    float Opacity() const override;
    bool OnMap() const override { return true; }

private:
    Ref<Object> target;
    bool chosen = false;
};
