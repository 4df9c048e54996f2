#pragma once

/// What lies in the colony's stores.
struct StockState {
    int fungusammount = 0;
    int leafammount = 0;
    int seedammount = 0;
    int insectammount = 0;
    int honeyammount = 0;
    int resineammount = 0;
    int waterammount = 0;
    int gems = 0;

    int pheroammount = 0;
    int pherogoldammount = 0;
    int pheroplatammount = 0;
    int pherodiaammount = 0;
};
