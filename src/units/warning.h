#pragma once

#include "platform/stage/component.h"

/// Marks the ground on which a blow is about to fall. A shape grows inside the mark, and fills it when the blow falls.
///
/// Its object shows the mark, and has a child "growing", which fills the mark at its full size.
class Warning : public Component {
public:
    /// The blow falls so many seconds later.
    void Show(float seconds);
    void Hide();
};
