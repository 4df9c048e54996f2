#pragma once

#include "platform/stage/component.h"

/// Something that lies in the hive and may be carried about: three treasures, and the geranium. With each new disguise
/// all of them are back in their places.
class HiveItem : public Component {
public:
    static void AllBack();

    void Created() override;
    /// The player's ant has picked it up, or put it down.
    void SetCarried(bool carried);

private:
    void GoBack();

    Ref<Object> home;
    Vec2 place;  // there
};
