#include "persistence/online.h"

#include <spdlog/spdlog.h>

#include "persistence/home_map_calls.h"
#include "persistence/new_day.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "platform/services/outside_clock.h"
#include "platform/services/server_time.h"
#include "platform/services/services.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/dungeon.h"
#include "state/moments.h"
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

/// The warning of closing the game. It only counts while the player can read it.
struct {
    Ref<Object> shown;
    double second = 0;  ///< when it appeared
    uint64_t frame = 0;
} warned;

void TakeWarningAway() {
    if (warned.shown) warned.shown->Destroy();
    warned = {};
}

Listener deviceWatch, gateWatch;
bool watching = false;

/// Seconds for which the home map stood still, and for which nobody has been paid yet. After a raid, opening the map
/// pays for them too, unless all of it together was too short.
double unpaid = 0;
int64_t paidUntil = 0;
/// Workers are only paid for more than ten minutes. Shorter gaps add up, except for those in which a machine was busy.
constexpr double leastPaid = 11 * 60, leastGap = 60;

void CountPaid() {
    if (ServerTime::Known()) paidUntil = ServerTime::Seconds() - static_cast<int64_t>(unpaid);
}

/// A probe is a write that the server always refuses. Nobody else refuses, so a refusal proves that the server answers.
bool IsServersRefusal(const Ended& ended) {
    const auto says = [&ended](const char* word) { return ended.why.find(word) != std::string::npos; };
    return ended.how == Ended::Refused && (says("denied") || says("permission"));
}

void LookWhoPlays(const Data& device) {
    if (Outbox::Shut() || !device.IsText() || device.Text() == Device::Id()) return;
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

/// A new day and the news of raids suffered only come when the colony is loaded. So it is loaded again if there is
/// either when the player comes back, even after a short time.
Handler LookForNews() {
    constexpr float patience = 10;
    if (NewDayWaits()) co_return Online::AskToGo();
    if (Puntos.chambers[Chamber::Queen].level < 2) co_return;
    const auto asked = Within(patience, (Outbox::Raids() / "PendAttacks").Read());
    const std::optional<Reading> raids = co_await asked;
    if (raids && raids->value.HasChildren()) Online::AskToGo();
}

}  // namespace

/// Checks the connection every few seconds and updates the time. Its object outlives the scenes.
class Link : public Single<Link> {
public:
    void Started() override { Start(Watching()); }
    void Frame() override {
        const double now = OutsideClock::Steady(), gap = now - std::exchange(lastFrame, now);
        if (gap >= leastPaid) Online::AskToGo();
        if (SaveData::MapCloses()) return;  // nobody works any more
        const bool cameBack = gap >= leastGap && SaveData::AtHome();
        if (cameBack) unpaid += gap;
        Online::TellTime();
        CountPaid();
        if (cameBack) LookForNews();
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
bool Online::offline = false;
bool Online::asked = false;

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

bool Online::HoldsQuit() {
    if (!offline) return false;
    constexpr double doubleClick = 0.5;
    constexpr uint64_t drawn = 3;  // frames: after a long one, the player has seen nothing yet
    if (warned.shown && Clock::Real() >= warned.second + doubleClick && Clock::Count() >= warned.frame + drawn)
        return false;
    Stage::HoldQuit();
    if (!warned.shown) WarnOfClosing();
    return true;
}

/// Above everything else, whatever the scene shows, and on the desktop: a window that is being closed may be hidden.
void Online::WarnOfClosing() {
    constexpr float readable = 10;
    Warn(Warning::Offline);
    const Text reason = WarningText();
    Object& warning = Layout::Load("panels/closing_loses");
    warning.Need<Label>("").SetText(Join({reason, "\n", Lang::closingloses}));
    warned = {warning, Clock::Real(), Clock::Count()};
    AfterRealSeconds(readable).Then([shown = warned.shown](auto) {
        if (shown) TakeWarningAway();
    });
    Notifications::show(reason, Lang::closingloses);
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
    }
    if (watching) return;
    watching = true;
    deviceWatch = Outbox::Colony().At("pInfo/ID").OnValue(nullptr, LookWhoPlays);
    gateWatch = (Outbox::Shared() / "MyVars").OnValue(nullptr, LookAtGates);
}

void Online::StopWatching() {
    deviceWatch.Detach();
    gateWatch.Detach();
    watching = false;
}

void Online::GoIfAsked() {
    if (asked && !Outbox::Shut() && SaveData::CloseMap()) OpenAnew();
}

/// Waits for the server first, since a laptop wakes before its network does. Another device may have played meanwhile.
/// If there is no answer, the loading scene says so and lets the player try again.
Handler Online::OpenAnew() {
    constexpr float untilNetworkIsAwake = 30;
    const auto read = Within(untilNetworkIsAwake, Outbox::Colony().At("pInfo/ID").Read());
    const std::optional<Reading> device = co_await read;
    if (device) LookWhoPlays(device->value);
    asked = false;
    if (!Outbox::Replaced()) Stage::OpenScene("LoadingScene");
}

// --- While the player is away ---

int64_t Online::PaidUntil() { return paidUntil ? paidUntil : ServerSecond(); }

bool Online::HasToPay() { return asked || unpaid >= leastPaid; }

int64_t Online::TakeTimeAway() {
    if (asked) return 0;
    const int64_t seconds = static_cast<int64_t>(unpaid) / 60 * 60;  // only whole minutes are paid for
    unpaid -= static_cast<double>(seconds);
    CountPaid();
    return seconds;
}

/// After a long absence, the old map keeps the time at which the player left. Otherwise, things that last for a day
/// could end on it before the colony is loaded again, and the workers who gathered from them would get nothing.
void Online::TellTime() {
    const bool old = SaveData::MapCloses() || (asked && SaveData::AtHome());
    if (ServerTime::Known() && !old) Puntos.account.nettime = ServerTime::Milliseconds();
}

bool Online::MapIsOld() { return SaveData::MapCloses() || (asked && SaveData::AtHome() && !Puntos.dungeon.dungeon); }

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
    TellTime();
    co_return true;
}

void Online::SaveSrvTime() {
    if (Outbox::Shut() || warning != Warning::None || askingTime) return;
    askingTime = true;
    AskTime(Outbox::Colony(), patience).Then([](bool) { askingTime = false; });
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
    lastTook = 0;
    askingTime = asked = offline = false;
    TakeWarningAway();
    unpaid = 0;
    paidUntil = 0;
    warning = Warning::None;
}
