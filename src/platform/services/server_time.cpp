#include "platform/services/server_time.h"

#include "server/epoch.h"

namespace {

int64_t lastStamp = 0;  // milliseconds since 1970
double learnedAt = 0;

}  // namespace

void ServerTime::Learn(int64_t stamp, double when) {
    lastStamp = stamp;
    learnedAt = when;
}

bool ServerTime::Known() { return lastStamp > 0; }
void ServerTime::Forget() { lastStamp = 0; }

int64_t ServerTime::Milliseconds() {
    if (!Known()) return 0;
    return lastStamp + static_cast<int64_t>((OutsideClock::Steady() - learnedAt) * 1000) + from1900To1970;
}
