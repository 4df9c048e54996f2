#pragma once

#include "platform/stage/component.h"

/// Something that lies in the hive and may be carried about: three treasures, and the geranium. With each new disguise
/// all of them are in their places again, and each treasure can be taken once. One that the player has already carried
/// out stays outside, and the hive has another.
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
    bool Taken() const;
    void BeginDisguise();
    void GoBack();

    Ref<Object> home;  // null for one that doesn't belong to the hive any more
    Vec2 place;        // where it lies at first
};
