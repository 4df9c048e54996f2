#pragma once

#include <memory>

#include "platform/stage/component.h"
#include "state/creatures.h"

/// A creature's card on the defence tab. Dragged into one of the three areas it takes the next free place there and
/// stays; dropped anywhere else, or where everything is taken, it goes back to the list.
class Dragger : public Component {
public:
    std::shared_ptr<DefInsect> creature;  ///< null if this place in the army is empty
    int position = 0;                     ///< 0 in the list, 1 outside the nest, 2 inside, 3 with the queen

    void Created() override;
    /// Moves the card into an area, or with 0 back into the list.
    void AssignPos(int pos);
    /// Moves the card back into the list. The caller has to free its place in the area.
    void Clear();
    /// Assigns the creature to the area in which its card lies.
    void AssignUnit();

private:
    void Drop();
    void Settle(Object& place, float size, int pos);

    Ref<Object> origpos;  ///< in the list
    Vec2 listScale;
};
