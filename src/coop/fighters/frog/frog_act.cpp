/*
 * Lists the frog's acts and finds one by its code.
 */
#include "coop/fighters/frog/frog_act.h"

std::span<const FrogAct* const> FrogAct::All() {
    static constexpr const FrogAct* all[] = {&spread, &spin,   &croak, &tongue, &deathPuddle,
                                             &sweep,  &leaves, &flies, &change, &smoke};
    return all;
}

const FrogAct* FrogAct::Of(int code) {
    // The codes have gaps, such as from 3 to 15, so they can't serve as positions.
    const auto act = std::ranges::find(All(), code, [](const FrogAct* each) { return each->code; });
    return act == All().end() ? nullptr : *act;
}
