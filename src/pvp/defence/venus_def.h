#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"

class HealthBar;

/// The body of the defender's flytrap: as strong as the opponent has made it, and it can be struck down.
class VenusDef : public Component, public Mind {
public:
    int skin = 0;  ///< one that wears a skin is a level better in everything
    int LevelOf(int level) const { return level + (skin > 0 ? 1 : 0); }

    void Created() override;
    void Enabled() override;

    void Stop() override;
    void Fall(Text motive) override;
    void Struck(Fighter* by) override;

private:
    void ShowStars() const;

    Ref<Fighter> fighter;
    Ref<HealthBar> healthBar;
};
