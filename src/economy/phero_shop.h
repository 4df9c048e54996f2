#pragma once

#include <vector>

#include "platform/stage/component.h"
#include "state/stocks.h"

class GameWindow;
struct Attraction;
struct Conversion;

/// The pheromone tab: it shows what the player's league is worth, attracts creatures to the meadow, and converts lower
/// grades of pheromones into the league's own.
class PheroShop : public Component {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;

private:
    void ShowIcons();
    void ShowAmounts();
    Handler Attract(const Attraction& wanted);

    void ClickConvert();
    void ShowConversion(const Conversion& conversion);
    Handler Convert(const Conversion& conversion, std::vector<Goods> price, Goods into);

    Ref<GameWindow> convpanel;
};
