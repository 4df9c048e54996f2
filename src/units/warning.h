#pragma once

#include "platform/stage/component.h"

/// Marks the ground on which a blow is about to fall. What grows in the mark fills it at the moment when it falls.
///
/// Its object has the picture of the mark and below it "growing", which fills it at its full size.
class Warning : public Component {
public:
    /// The blow falls so many seconds later.
    void Show(float seconds);
    void Hide();
};
