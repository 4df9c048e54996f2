#pragma once

#include <vector>

#include "platform/stage/component.h"
#include "state/stocks.h"

/// The gift of a new day, the first time the map opens on it: seven days in a row, each with more than the last.
class DailyBonus : public Component {
public:
    void Started() override;
    Handler ClickOK();

private:
    void ShowDays();

    std::vector<Goods> gift;
};
