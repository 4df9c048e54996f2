#pragma once

#include "platform/widgets/widget.h"

/// Holds widgets over a unit on the map, upright: names, bars, bubbles.
///
///     <follow name="HPBar" above="1.8"><bar name="life" size="70 12"/></follow>
///
/// It follows its parent, or the object that SetTarget names. Everything in it lies below the rest of the interface.
class Follow : public Widget {
public:
    /// Map units from the unit's place.
    float above = 0;
    /// Yes: it grows and shrinks with the map, and has the size of its layout at camera size 5. No: always that size.
    bool zooms = false;
    /// `stays="yes"`: it never leaves the screen, so that it can be read wherever the unit is.
    bool stays = false;

    /// While the unit is deleted or not in the scene, the widget is hidden with everything in it.
    void SetTarget(Object& unit);
    Object* Target() const;

    Stand StandIn(const Stand& outer) const override;
    float Opacity() const override;
    bool OnMap() const override { return true; }

private:
    Ref<Object> target;
    bool chosen = false;
};
