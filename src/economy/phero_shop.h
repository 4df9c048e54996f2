#pragma once

#include "platform/stage/component.h"

class GameWindow;
struct Attraction;
struct Conversion;

/// The pheromone tab: what the player's rating is worth, who can be attracted to the meadow, and how lower grades of
/// pheromones become the league's own.
class PheroShop : public Component {
public:
    void Created() override;
    void Enabled() override;

private:
    void ShowIcons();
    void ShowAmounts();
    Handler Attract(const Attraction& wanted);

    void ClickConvert();
    void ShowConversion(const Conversion& conversion);
    Handler Convert();

    Ref<GameWindow> convpanel;
};
