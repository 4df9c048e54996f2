#include "persistence/online.h"

#include <spdlog/spdlog.h>

#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "persistence/playing_device.h"
#include "persistence/reload.h"
#include "persistence/save_data.h"
#include "persistence/time_away.h"
#include "platform/services/device.h"
#include "platform/services/outside_clock.h"
#include "platform/services/server_time.h"
#include "platform/services/services.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/single.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/dungeon.h"
#include "texts/lang.h"
#include "texts/news.h"

namespace {

constexpr float patience = 3, patienceInBackground = 2.5;

/// The answer to the last probe. No other probe is sent until it has arrived.
std::optional<Answer<Ended>> openProbe;
double probed = 0;   // when it was sent
float lastTook = 0;  // seconds until the server last answered
bool askingTime = false;

/// A slow connection isn't a broken one: whose last answer took long is given more time for the next.
float LongEnough(float usual) {
    constexpr float most = 10;
    return std::max(usual, std::min(2 * lastTook, most));
}

Answer<Ended> Timed(Answer<Ended> answer) {
    answer.Then([asked = Clock::Real()](auto&) { lastTook = static_cast<float>(Clock::Real() - asked); });
    return answer;
}

Listener deviceWatch, gateWatch;
bool watching = false;

/// A probe is a write that the server always refuses. Nobody else refuses, so a refusal proves that the server answers.
bool IsServersRefusal(const Ended& ended) {
    const auto says = [&ended](const char* word) { return ended.why.find(word) != std::string::npos; };
    return ended.how == Ended::Refused && (says("denied") || says("permission"));
}

/// It is closing, or about to: nothing on it can be paid any more.
bool MapIsOld() { return SaveData::MapCloses() || (Reload::Asked() && SaveData::AtHome() && !Puntos.dungeon.dungeon); }

}  // namespace

/// Checks the connection every few seconds. Its object outlives the scenes.
class Link : public Single<Link> {
public:
    void Started() override { Start(Watching()); }

private:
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
bool Online::offline = false;

void Online::Warn(Warning now) {
    warning = now;
    Tell(homeMap.showWarning, WarningText());
}

Text Online::WarningText() {
    return warning == Warning::None    ? Text()
           : warning == Warning::Guest ? Lang::guestmode
           : Services::DiskFull()      ? Lang::diskfull
                                       : Lang::netstatus;
}

void Online::Look(bool answered) {
    offline = !answered;
    if (answered) TakeWarningAway();
    if (offline && warning == Warning::None) Warn(Warning::Offline);
}

void Online::Watch() {
    if (Puntos.account.guest) return Warn(Warning::Guest);
    Warn(warning);
    if (!Link::The()) {
        Object& link = Stage::Add("link");
        link.KeepAcrossScenes();
        link.Add<Link>();
        link.Add<TimeAway>();
    }
    if (watching) return;
    watching = true;
    deviceWatch = PlayingDevice::Watch();
    gateWatch = Reload::WatchGates();
}

void Online::StopWatching() {
    deviceWatch.Detach();
    gateWatch.Detach();
    watching = false;
}

/// After a long absence, the old map keeps the time at which the player left. Otherwise, things that last for a day
/// could end on it before the colony is loaded again, and the workers who gathered from them would get nothing.
void Online::TellTime() {
    const bool old = SaveData::MapCloses() || (Reload::Asked() && SaveData::AtHome());
    if (ServerTime::Known() && !old) Puntos.account.nettime = ServerTime::Milliseconds();
}

// --- Is the game online? ---

Answer<bool> Online::Probe(float seconds) {
    if (!openProbe || openProbe->Ready()) {
        openProbe = Timed(Outbox::Shard(Puntos.account.userdb).At("users/test/pInfo/testc").SetAndWait(1));
        probed = Clock::Real();
    }
    // The time since it was sent counts, too: whoever is really offline doesn't wait so long for each press.
    const auto open = static_cast<float>(Clock::Real() - probed);
    const auto ended = co_await Within(std::max(seconds, LongEnough(seconds) - open), *openProbe);
    co_return ended&& IsServersRefusal(*ended);
}

Answer<bool> Online::Check() {
    if (Puntos.account.guest) {
        Warn(Warning::Guest);
        co_return false;
    }
    // The warning stands until the next look, but the connection may be back already.
    constexpr float patienceOffline = 1;
    const float seconds = warning == Warning::None ? patience : patienceOffline;
    bool online = co_await Probe(seconds);
    TellTime();  // the machine may have slept meanwhile
    // Without the time, anything begun now would seem to have begun in 1900.
    if (online && (offline || !Puntos.account.nettime)) online = co_await AskTime(Outbox::Colony());
    if (online) offline = false;
    if (!online || warning != Warning::None) Warn(online ? Warning::None : Warning::Offline);
    co_return online && !MapIsOld();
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
    const auto stamped = co_await Within(LongEnough(seconds), Timed(time.SetAndWait(Data::ServerTime())));
    if (!stamped) {
        Warn(Warning::Offline);
        co_return false;
    }
    if (!*stamped) {
        if (stamped->how == Ended::Refused) PlayingDevice::LookAgain();
        co_return false;
    }
    const double when = OutsideClock::Steady();  // the connection may break before the timestamp is read
    const Reading read = co_await time.Read();
    const std::optional<int64_t> stamp = read.value.Whole();
    if (!read) spdlog::warn("Error retrieving timestamp: {}", read.why);
    if (read && !stamp) spdlog::warn("Timestamp data does not exist in the database.");
    if (!read || !stamp || *stamp < 1) co_return false;
    ServerTime::Learn(*stamp, when);
    TellTime();
    co_return true;
}

void Online::SaveSrvTime() {
    if (Outbox::Shut() || warning != Warning::None || askingTime) return;
    askingTime = true;
    AskTime(Outbox::Colony(), patience).Then([](bool) { askingTime = false; });
}

void Online::Reset() {
    StopWatching();
    if (Link::The()) Link::The()->owner.Destroy();
    openProbe.reset();
    lastTook = 0;
    askingTime = offline = false;
    TakeWarningAway();
    Reload::Reset();
    TimeAway::Reset();
    warning = Warning::None;
}
