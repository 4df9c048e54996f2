#pragma once

#include "platform/stage/component.h"

class Sprite;

/// How the player's ant looks while lavender shields it: a white shine in place of its costume, and a wreath that turns
/// around it.
///
/// It sits on the ant, which has "ant/skinwhite" and "inviflower" for that.
class Shine : public Component {
public:
    void Created() override;
    void LateFrame() override;

    /// After switching it off, the caller has to dress the ant again. The wreath stays until HideWreath.
    void Show(bool shines);
    void HideWreath();

private:
    Ref<Sprite> ant, white;  // `white` lies over `ant`
    Ref<Object> wreath;
};
