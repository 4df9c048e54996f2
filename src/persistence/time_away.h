#pragma once

#include <cstdint>

#include "platform/services/outside_clock.h"
#include "platform/stage/component.h"

/// While the player is away from the home map, nothing moves there, and the workers are paid for that time afterwards.
/// The component notices when the player comes back.
class TimeAway : public Component {
public:
    void Frame() override;

    /// The server second up to which their time is paid. What is saved together with the stocks, so that no time is
    /// ever paid twice or lost.
    static int64_t PaidUntil();
    /// Looks at other windows add up to more than ten minutes.
    static bool HasToPay();
    /// The seconds to pay for now, which count as paid from then on; 0 if loading will pay for them.
    static int64_t Take();
    /// As at the start of the process.
    static void Reset();

private:
    double lastFrame = OutsideClock::Steady();
};
