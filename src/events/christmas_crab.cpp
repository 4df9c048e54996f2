#include "events/christmas_crab.h"

#include "state/puntos.h"

void ChristmasCrab::CountAttraction() {
    constexpr int christmas = 2;
    if (Puntos.evento != christmas || Puntos.crabtokens + Puntos.totalxcrabs >= maxtotal) return;
    if (++Puntos.tokenbar < tokenprogress) return;
    Puntos.tokenbar = 0;
    ++Puntos.crabtokens;
}
