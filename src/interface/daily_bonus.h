#pragma once

#include <vector>

#include "platform/stage/component.h"
#include "state/stocks.h"

/// The daily gift, offered when the map opens for the first time on a new day. It grows over seven days in a row.
class DailyBonus : public Component {
public:
    void Started() override;
    Handler ClickOK();

private:
    void ShowDays();

    std::vector<Goods> gift;
};
