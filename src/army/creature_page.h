#pragma once

#include "platform/stage/component.h"

struct Picture;
struct Species;

/// The icon of the seasonal event at which a species appears; null for one that is there all year.
const Picture* EventSign(const Species& species);

/// A page about one species: how it walks, what it is, how it compares with all others, and the lab that improves it.
/// Arrows lead to the other species that the player has owned.
class CreaturePage : public Component {
public:
    void Created() override;

    /// Opens it at the first of its two tabs.
    void ClickCard(const Species& species);

private:
    void Step(int direction);
    /// The next species that the player has owned, backwards (-1) or forwards (1); the same one if there is no other.
    const Species& Next(int direction) const;
    void UpdateCreature(const Species& species);
    void ShowBars();
    void ShowAbilities();
    void ShowGolden();
    void ShowLab(bool shown);

    const Species* shown = nullptr;
};
