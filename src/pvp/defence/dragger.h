#pragma once

#include "platform/stage/component.h"

/// A creature's card on the defence tab. Dragged into one of the three areas it takes the next free place there and
/// stays; dropped anywhere else it goes back to the list.
class Dragger : public Component {
public:
    int opindex = 0;   ///< its creature's place in the army
    int position = 0;  ///< 0 in the list, 1 outside the nest, 2 inside, 3 with the queen

    /// Into an area, or with 0 back into the list. A full area takes nobody.
    void AssignPos(int pos);
    /// What is shown becomes what its creature defends.
    void AssignUnit();
};
