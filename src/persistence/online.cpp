#include "persistence/online.h"

#include <spdlog/spdlog.h>

#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "platform/services/outside_clock.h"
#include "platform/services/server_time.h"
#include "platform/services/services.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/dungeon.h"
#include "state/moments.h"
#include "texts/news.h"

namespace {

constexpr float patience = 3, patienceInBackground = 2.5;

/// The answer to the last probe. No other probe is sent until it has arrived.
std::optional<Answer<Ended>> openProbe;
bool askingTime = false;

Listener deviceWatch, gateWatch;
bool watching = false;
bool leaving = false;
int64_t lastSeen = 0;

/// A probe is a write that the server always refuses. Nobody else refuses, so a refusal proves that the server answers.
bool IsServersRefusal(const Ended& ended) {
    const auto says = [&ended](const char* word) { return ended.why.find(word) != std::string::npos; };
    return ended.how == Ended::Refused && (says("denied") || says("permission"));
}

void LookWhoPlays(const Data& device) {
    if (Puntos.account.resettingprogress || !device.IsText() || device.Text() == Device::Id() || Outbox::Replaced())
        return;
    spdlog::warn("Another device plays this colony now");
    Outbox::BeReplaced();
    Notifications::show(Lang::playedelsewhere, "");  // the window closes, and the player may not be looking at it
    Stage::Quit();
}

/// The configuration may close the game while it is played: for maintenance, or because this version is too old or
/// blocked. An incomplete configuration is ignored.
void LookAtGates(const Data& config) try {
    const int databaseMaintained = WholeOf(config["DBMaint"]), maintained = WholeOf(config["Maint"]);
    const float oldest = DecimalOf(config["ForceUpdate"]), blocked = DecimalOf(config["BlockVer"]);
    const float version = DecimalOf(Device::Version());
    if (version < oldest || maintained == 1 || version == blocked) {
        Online::AskToGo();
        Online::GoIfAsked();
    }
    if (databaseMaintained >= 1 && databaseMaintained == Puntos.account.userdb) SaveData::SaveAfterQuit();
} catch (const Unreadable& error) {
    spdlog::warn("The configuration cannot be read: {}", error.what());
}

}  // namespace

/// Checks the connection every few seconds and updates the time. Its object outlives the scenes.
class Link : public Single<Link> {
public:
    void Started() override { Start(Watching()); }
    void Frame() override {
        constexpr double longAbsence = 600;
        const double now = OutsideClock::Steady(), since = now - std::exchange(lastFrame, now);
        if (since > longAbsence) return Online::AskToGo();
        if (leaving) return;  // the map is closing: anything that the clock sets off on it now would be lost
        if (ServerTime::Known()) Puntos.account.nettime = ServerTime::Milliseconds();
        if (!Online::asked) lastSeen = ServerSecond();
    }

private:
    double lastFrame = OutsideClock::Steady();

    Routine Watching() {
        for (;;) {
            co_await RealSeconds(Online::offline ? 2 : 1);
            if (!Device::NetworkReachable()) Online::Look(false);
            bool answered = co_await Online::Probe(patienceInBackground);
            // The player also saves times that others read. So after a broken connection, get the server's time first.
            const bool wasCut = answered && Online::offline && !Outbox::Shut();
            if (wasCut) answered = co_await Online::AskTime(Outbox::Colony(), patienceInBackground);
            Online::Look(answered);
            if (!answered) continue;
            co_await RealSeconds(0.5);
            if (!Online::offline && Online::warning == Online::Warning::Offline) Online::Warn(Online::Warning::None);
            co_await RealSeconds(1.5);
        }
    }
};

Online::Warning Online::warning = Warning::None;
bool Online::offline = false, Online::quitheld = false;
bool Online::asked = false;

void Online::Warn(Warning now, bool asked) {
    warning = now;
    Tell(homeMap.showWarning, WarningText(), asked);
}

Text Online::WarningText() {
    return warning == Warning::None    ? Text()
           : warning == Warning::Guest ? Lang::guestmode
           : Services::DiskFull()      ? Lang::diskfull
                                       : Lang::netstatus;
}

bool Online::HoldsQuit() {
    if (!offline || std::exchange(quitheld, true)) return false;
    Stage::HoldQuit();
    Warn(Warning::Offline, true);
    return true;
}

void Online::Look(bool answered) {
    offline = !answered;
    quitheld = quitheld && offline;
    if (offline && warning == Warning::None) Warn(Warning::Offline);
}

void Online::Watch() {
    HasLeft();
    if (Puntos.account.guest) return Warn(Warning::Guest);
    Warn(warning);
    if (!Link::The()) {
        Object& link = Stage::Add("link");
        link.KeepAcrossScenes();
        link.Add<Link>();
    }
    if (watching) return;
    watching = true;
    deviceWatch = Outbox::Colony().At("pInfo/ID").OnValue(nullptr, LookWhoPlays);
    gateWatch = (Outbox::Shared() / "MyVars").OnValue(nullptr, LookAtGates);
}

void Online::HasLeft() { leaving = false; }

void Online::StopWatching() {
    deviceWatch.Detach();
    gateWatch.Detach();
    watching = false;
}

int64_t Online::LastSeen() { return lastSeen ? lastSeen : ServerSecond(); }

void Online::GoIfAsked() {
    if (!asked || leaving || Puntos.dungeon.dungeon || Outbox::Shut()) return;
    leaving = true;
    SaveData::SaveBeforeLeaving();
    OpenAnew();
}

/// Waits for the server first, since a laptop wakes before its network does. Another device may have played meanwhile.
Handler Online::OpenAnew() {
    const Reading device = co_await Outbox::Colony().At("pInfo/ID").Read();
    LookWhoPlays(device.value);
    asked = false;
    if (!Outbox::Replaced()) Stage::OpenScene("LoadingScene");
}

Answer<bool> Online::Probe(float seconds) {
    if (!openProbe || openProbe->Ready()) {
        openProbe = Outbox::Shard(Puntos.account.userdb).At("users/test/pInfo/testc").SetAndWait(1);
    }
    const auto ended = co_await Within(seconds, *openProbe);
    co_return ended&& IsServersRefusal(*ended);
}

Answer<bool> Online::Check() {
    if (warning != Warning::None) {
        Warn(warning);  // the player gets an answer to every press
        co_return false;
    }
    if (Puntos.account.guest) {
        Warn(Warning::Guest);
        co_return false;
    }
    bool online = co_await Probe(patience);
    if (ServerTime::Known())
        Puntos.account.nettime = ServerTime::Milliseconds();  // the machine may have slept meanwhile
    // Without the time, anything begun now would seem to have begun in 1900.
    if (online && !Puntos.account.nettime) online = co_await AskTime(Outbox::Colony());
    if (!online) Warn(Warning::Offline);
    co_return online && !leaving;  // what is paid on a map that is closing would be lost
}

void Online::WhenAnswered(std::function<void()> action) {
    if (Puntos.account.guest) return;
    Outbox::Shard(Puntos.account.userdb)
        .At("users/test/pInfo/testc")
        .SetAndWait(1)
        .Then([action = std::move(action)](const Ended& ended) {
            if (IsServersRefusal(ended)) action();
        });
}

Answer<bool> Online::AskTime(DataNode player, float seconds) {
    const DataNode time = player / "Time";
    const auto stamped = co_await Within(seconds, time.SetAndWait(Data::ServerTime()));
    if (!stamped) {
        Warn(Warning::Offline);
        co_return false;
    }
    if (!*stamped) {
        if (stamped->how == Ended::Refused) LookAtDevice();
        co_return false;
    }
    const double when = OutsideClock::Steady();  // the connection may break before the timestamp is read
    const Reading read = co_await time.Read();
    const std::optional<int64_t> stamp = read.value.Whole();
    if (!read) spdlog::warn("Error retrieving timestamp: {}", read.why);
    if (read && !stamp) spdlog::warn("Timestamp data does not exist in the database.");
    if (!read || !stamp || *stamp < 1) co_return false;
    ServerTime::Learn(*stamp, when);
    Puntos.account.nettime = ServerTime::Milliseconds();
    co_return true;
}

void Online::SaveSrvTime() {
    if (Outbox::Shut() || warning != Warning::None || askingTime) return;
    askingTime = true;
    AskTime(Outbox::Colony()).Then([](bool) { askingTime = false; });
}

// After a refused write: the server accepts a colony's writes only from the device that plays it.
Handler Online::LookAtDevice() {
    const Reading device = co_await Outbox::Colony().At("pInfo/ID").Read();
    if (device) LookWhoPlays(device.value);
}

void Online::ClaimDevice() { Outbox::Write("pInfo/ID", Device::Id()); }

void Online::Reset() {
    StopWatching();
    if (Link::The()) Link::The()->owner.Destroy();
    openProbe.reset();
    askingTime = asked = leaving = offline = quitheld = false;
    lastSeen = 0;
    warning = Warning::None;
}
