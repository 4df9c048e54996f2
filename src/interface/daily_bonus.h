#pragma once

#include <vector>

#include "platform/stage/component.h"
#include "state/stocks.h"

/// The daily gift, offered whenever the map opens, until it is claimed. It grows over seven days in a row.
class DailyBonus : public Component {
public:
    void Started() override;
    Handler ClickOK();

private:
    void ShowDays();

    std::vector<Goods> gift;
};
