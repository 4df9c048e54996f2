#include "persistence/reload.h"

#include <spdlog/spdlog.h>

#include "persistence/keys.h"
#include "persistence/new_day.h"
#include "persistence/outbox.h"
#include "persistence/playing_device.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/chambers.h"

bool Reload::asked = false;

void Reload::GoIfAsked() {
    if (asked && !Outbox::Shut() && SaveData::CloseMap()) OpenAnew();
}

/// Waits for the server first, since a laptop wakes before its network does. Another device may have played meanwhile.
/// If there is no answer, the loading scene says so and lets the player try again.
Handler Reload::OpenAnew() {
    constexpr float untilNetworkIsAwake = 30;
    const auto read = Within(untilNetworkIsAwake, PlayingDevice::Read());
    const std::optional<Reading> device = co_await read;
    if (device) PlayingDevice::Look(device->value);
    asked = false;
    if (!Outbox::Replaced()) Stage::OpenScene("LoadingScene");
}

Handler Reload::LookForNews() {
    constexpr float patience = 10;
    if (NewDayWaits()) co_return Ask();
    if (Puntos.chambers[Chamber::Queen].level < 2) co_return;
    const auto read = Within(patience, (Outbox::Raids() / "PendAttacks").Read());
    const std::optional<Reading> raids = co_await read;
    if (raids && raids->value.HasChildren()) Ask();
}

Listener Reload::WatchGates() { return (Outbox::Shared() / "MyVars").OnValue(nullptr, LookAtGates); }

/// An incomplete configuration is ignored.
void Reload::LookAtGates(const Data& config) try {
    const int databaseMaintained = WholeOf(config["DBMaint"]), maintained = WholeOf(config["Maint"]);
    const float oldest = DecimalOf(config["ForceUpdate"]), blocked = DecimalOf(config["BlockVer"]);
    const float version = DecimalOf(Device::Version());
    if (version < oldest || maintained == 1 || version == blocked) {
        Ask();
        GoIfAsked();
    }
    if (databaseMaintained >= 1 && databaseMaintained == Puntos.account.userdb) SaveData::SaveAfterQuit();
} catch (const Unreadable& error) {
    spdlog::warn("The configuration cannot be read: {}", error.what());
}
