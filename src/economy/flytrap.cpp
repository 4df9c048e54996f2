#include "economy/flytrap.h"

#include <cmath>

#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "state/shops.h"

static const Behaviour known("Flytrap", Behaviour::Adds<Flytrap>);

void Flytrap::Frame() {
    constexpr double between = 6, shut = 1.4;  // seconds
    const bool full = std::fmod(Clock::Real(), between) > between - shut;
    const char* picture = full ? "flytrap/snap" : "flytrap/open";
    owner.Get<Image>()->Show(Puntos.shops.rsvhplv > 0 ? picture : "");
}
