#include "persistence/playing_device.h"

#include <spdlog/spdlog.h>

#include "persistence/outbox.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "platform/stage/stage.h"
#include "texts/lang.h"
#include "texts/news.h"

namespace {
constexpr const char* key = "pInfo/ID";
}

void PlayingDevice::Claim() { Outbox::Write(key, Device::Id()); }

Answer<Reading> PlayingDevice::Read() { return Outbox::Colony().At(key).Read(); }

Handler PlayingDevice::LookAgain() {
    const Reading device = co_await Read();
    if (device) Look(device.value);
}

Listener PlayingDevice::Watch() { return Outbox::Colony().At(key).OnValue(nullptr, Look); }

void PlayingDevice::Look(const Data& device) {
    if (Outbox::Shut() || !device.IsText() || device.Text() == Device::Id()) return;
    spdlog::warn("Another device plays this colony now");
    Outbox::BeReplaced();
    Notifications::show(Lang::playedelsewhere, "");  // the window closes, and the player may not be looking at it
    Stage::Quit();
}
