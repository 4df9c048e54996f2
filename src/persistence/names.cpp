/*
 * Looks up and reserves player names in a registry shared by all players, with one entry for each
 * name: the owner's id, an underscore and the server day of the claim. Check only asks, so a name
 * it approves can still be lost before Claim writes the entry. TakeFirst and Renew therefore claim
 * first and change the nickname in Puntos.account only after that has succeeded. The server's time
 * must be known before an entry is judged or written.
 */
#include "persistence/names.h"

#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/playing_device.h"
#include "platform/services/accounts.h"
#include "platform/services/device.h"
#include "platform/stage/letters.h"
#include "state/account.h"
#include "state/moments.h"
#include "texts/names.h"
#include "texts/news.h"
#include "texts/typed.h"

namespace {

constexpr int daysKept = 300;
constexpr float patience = 5;  // seconds for the server's time, on a slow connection

// Names that differ only in case share one entry.
DataNode Entry(std::string_view name) { return Outbox::Shared() / "SocNicks" / LowerCase(name); }

}  // namespace

bool Names::Taken(const Data& entry, int today) try {
    if (!entry.Exists()) return false;
    const std::string text = PlainText(entry);
    // The first underscore ends the id, so an id must not contain one. An entry without an
    // underscore counts as taken.
    const size_t underscore = text.find('_');
    if (underscore == text.npos) return true;
    // The player's own entry never blocks, however old. Another's blocks for 300 days: claimed on
    // day 1000, it holds through day 1299 and is free on day 1300.
    return text.substr(0, underscore) != Puntos.account.fbid &&
           today - WholeOf(Data(text.substr(underscore + 1))) < daysKept;
} catch (const Unreadable&) {
    // An unreadable entry counts as taken, so that nobody's claim is overwritten.
    return true;
}

Answer<Names::Verdict> Names::Check(std::string name) {
    const Text refused = CheckName(name);
    if (refused != Text()) co_return Verdict{false, refused};
    if (name == Puntos.account.nickname) co_return Verdict{false, Lang::nickinuse};
    // This is a saved colony that has only lost its name. The server accepts its writes from one device only, so this
    // device takes over.
    if (Puntos.account.firstimer && Puntos.account.nickname.empty()) PlayingDevice::Claim();
    if (!Puntos.account.nettime) {
        const bool stamped = co_await Online::AskTime(Outbox::Colony(), patience);
        // Leave nothing here: a new player's colony may end up in another database.
        if (stamped && Puntos.account.nickname.empty()) Outbox::Remove("Time");
    }
    // Without the server's time, ServerDay couldn't tell whether an entry has expired.
    if (!Puntos.account.nettime) co_return Verdict{false, Lang::netstatus};
    const Reading entry = co_await Entry(name).Read();
    if (!entry) co_return Verdict{false, Lang::netstatus};
    if (Taken(entry.value, ServerDay())) co_return Verdict{false, Lang::nickinuse};
    co_return Verdict{true, Lang::nickvalid};
}

Answer<std::optional<std::string>> Names::Holder(std::string name) {
    const auto asked = Entry(name).Read();
    const Reading entry = co_await asked;
    if (!entry) co_return std::nullopt;
    const std::string& text = entry.value.Text();
    // The day is ignored, so an expired entry still names its holder.
    co_return text.substr(0, text.find('_'));
}

Answer<Ended> Names::Claim(std::string name) {
    return Entry(name).SetAndWait(Puntos.account.fbid + "_" + std::to_string(ServerDay()));
}

Answer<Names::Verdict> Names::TakeFirst(std::string name) {
    const Ended claimed = co_await Claim(name);
    if (!claimed) co_return Verdict{false, claimed.how == Ended::Refused ? Lang::nickinuse : Lang::netstatus};

    // Databases 3 to 12 are kept, any other becomes 1: 7 stays 7, 2 gives 1.
    Puntos.account.userdb =
        Puntos.account.currentdb >= 3 && Puntos.account.currentdb <= 12 ? Puntos.account.currentdb : 1;
    // If this fails, the name is already claimed, but trying again works because Taken accepts the
    // player's own entry.
    const Ended indexed = co_await Outbox::Index().SetAndWait(Puntos.account.userdb);
    if (!indexed) co_return Verdict{false, Lang::netstatus};

    Puntos.account.nickname = name;
    // Must come before the writes below, since the server takes them from one device only.
    PlayingDevice::Claim();
    if (const Account* account = Accounts::Current()) {
        Outbox::Write("pInfo/name", account->name);
        Outbox::Write("pInfo/email", account->mail);
    }
    Outbox::Write("pInfo/nickname", name);
    Outbox::Write(Outbox::Shared() / "searcher" / name, Puntos.account.fbid);
    co_return Verdict{true, Lang::nickvalid};
}

Answer<bool> Names::Renew() {
    const std::string before = Puntos.account.nickname;
    std::string name = before, refused;
    for (;;) {
        const Reading entry = co_await Entry(name).Read();
        if (!entry) co_return false;
        if (Taken(entry.value, ServerDay())) {
            name += "_";
            continue;
        }
        const Ended claimed = co_await Claim(name);
        // `refused` holds the name refused last. The first refusal reads the entry again; a second
        // for the same name gives up.
        if (claimed) break;
        // Another player was quicker, which the entry now shows. If it doesn't, another device has taken over.
        if (claimed.how != Ended::Refused || std::exchange(refused, name) == name) co_return false;
    }
    Puntos.account.nickname = name;
    if (name != before) Outbox::Write("pInfo/nickname", name);
    co_return true;
}
