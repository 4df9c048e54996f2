#pragma once

#include "platform/widgets/widget.h"

/// Holds widgets of a unit on the map that lie on the screen all the same, wherever the unit is and however it turns.
///
///     <overlay name="HpCanvas" anchor="top" at="0 -56" size="480 62"><bar name="HPBar" size="460 20"/></overlay>
class Overlay : public Widget {
public:
    Stand StandIn(const Stand& outer) const override;
};
