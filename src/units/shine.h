#pragma once

#include "platform/stage/component.h"

class Sprite;

/// What is seen of the player's ant while lavender shields it: a shine over it, in place of what it wears, and a wreath
/// that turns around it.
///
/// It sits on the ant, which has "ant/skinwhite" and "inviflower" for that.
class Shine : public Component {
public:
    void Created() override;
    void LateFrame() override;

    /// Whoever switches it off dresses the ant again. The wreath stays until it is hidden.
    void Show(bool shines);
    void HideWreath();

private:
    Ref<Sprite> ant, white;  // the one lies over the other
    Ref<Object> wreath;
};
