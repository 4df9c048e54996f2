#pragma once

#include "platform/stage/component.h"

/// Something that lies in the hive and may be carried about: three treasures, and the geranium. With each new disguise
/// all of them are back in their places, and each treasure can be taken once.
class HiveItem : public Component {
public:
    static void AllBack();

    void Created() override;
    void Started() override;
    /// The player's ant has picked it up, or put it down.
    void SetCarried(bool carried);
    /// Marks it as taken in this disguise. The caller has to save that, for example with `SaveData::SaveResources`.
    void Take() const;

private:
    int Bit() const;
    void GoBack();

    Ref<Object> home;
    Vec2 place;  // where it lies at first
};
