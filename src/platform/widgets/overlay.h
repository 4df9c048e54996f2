#pragma once

#include "platform/widgets/widget.h"

/// Holds widgets that belong to a unit on the map, but keep their place on the screen wherever it goes or turns.
///
///     <overlay name="HpCanvas" anchor="top" at="0 -56" size="480 62"><bar name="HPBar" size="460 20"/></overlay>
class Overlay : public Widget {
public:
    Stand StandIn(const Stand& outer) const override;
};
