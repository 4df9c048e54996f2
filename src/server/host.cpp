#include "server/host.h"

#include <atomic>
#include <deque>
#include <ranges>
#include <set>

#include <spdlog/spdlog.h>

#include "server/allowance.h"
#include "server/world.h"

namespace {

// What a game may send in one message: its largest batch of writes.
constexpr size_t longestFromMembers = 2 << 20, mostParts = 3000;

// Each client pays for the work that it causes from an allowance, and waits when that is used up. Nobody is
// disconnected for it, least of all for what others do. A player pays for messages and their answers: 1 for each
// message and 1 for each KB, where every part of a message counts like 60 characters or more. A game needs a few per
// second, and a hundred when it connects or saves everything.
constexpr Allowance::Terms saying{.most = 5000, .refill = 1000};
constexpr Allowance::Terms ofStrangers{.most = 200, .refill = 1000};  // for clients that only have to sign in
// The news from places where a player listens is paid for separately.
constexpr Allowance::Terms hearing{.most = 1000, .refill = 4000};
constexpr double shortNews = 0.5;

/// A game uses one connection. But another device may take over, and a broken connection goes unnoticed for a while.
constexpr size_t connectionsEach = 4;

// For everybody at one network address together, since one person can open any number of accounts. There is enough for
// a school: a hundred players who send a few messages per second each, also in the morning when all of them begin.
constexpr Allowance::Terms sayingTogether{.most = 30'000, .refill = 2000};
constexpr Allowance::Terms hearingTogether{.most = 4000, .refill = 20'000};
constexpr Allowance::Terms newAccounts{.most = 100, .refill = 1.0 / 5}, onOneDay{.most = 500, .refill = 500.0 / 86'400};
// New encrypted connections: each may take 4 ms of the network thread's time. A game needs three when it starts.
constexpr Allowance::Terms beginnings{.most = 5, .refill = 40};
constexpr std::chrono::seconds longestWait(2);
// A client that needs no more than this, to play or to sign in, doesn't wait because of others at its address.
constexpr Allowance::Terms little{.most = 200, .refill = 40}, toSignIn{.most = 5, .refill = 1};
constexpr size_t connectionsTogether = 100 * connectionsEach;
// Of these, for clients that have not signed in yet: anybody can open any number of them. Half of that is for clients
// that wait for a new account.
constexpr size_t forStrangers = connectionsTogether / 4, forNewAccounts = forStrangers / 2;

// Bytes that may be kept for all clients at one address: what they have sent until the world has read it, and what they
// are sent until they have taken it. Nobody is disconnected for only a little.
constexpr std::ptrdiff_t keptTogether = 32 << 20, littleKept = 64 << 10;
constexpr std::ptrdiff_t besidesText = 512;  // that a waiting message takes in addition to its text

// A client is sent more only when at most this many bytes are still waiting for it. The lower the limit, the more
// recent is the news on a slow connection.
constexpr std::ptrdiff_t mostUnsent = 8 << 10;

/// What the size of a message costs, besides the 1 for the message itself. Only whole KBs count.
double CostOf(size_t bytes) { return static_cast<double>(bytes / 1024); }

/// What a client has left to spend on what it says and on the news that it hears.
struct Purse {
    Allowance says, hears;
    bool Full() { return says.Full() && hears.Full(); }
};
struct OwnPurse : Purse {
    Allowance little;  // for both together
    bool Full() { return Purse::Full() && little.Full(); }
};

/// A signed-in player, with all connections together: signing in again doesn't refill the purse.
struct Player {
    std::shared_ptr<OwnPurse> purse{new OwnPurse{{saying, hearing}, little}};
    std::deque<std::weak_ptr<Guest>> guests;  // the latest connections, oldest first
};

/// Only used on the world's thread.
class Players {
public:
    /// Adds a connection of a player, and closes the oldest one if there are too many.
    std::shared_ptr<OwnPurse> Admit(const std::string& id, const std::shared_ptr<Guest>& guest) {
        if (players.size() >= untilTidied) Tidy();
        Player& player = players[id];
        std::erase_if(player.guests, [&](const auto& known) { return known.expired() || known.lock() == guest; });
        player.guests.push_back(guest);
        if (player.guests.size() > connectionsEach) {
            if (const auto oldest = player.guests.front().lock()) oldest->Dismiss("Too many connections of one player");
            player.guests.pop_front();
        }
        return player.purse;
    }

private:
    void Tidy() {
        std::erase_if(players, [](const auto& entry) {
            const auto gone = [](const auto& guest) { return guest.expired(); };
            return entry.second.purse->Full() && std::ranges::all_of(entry.second.guests, gone);
        });
        untilTidied = 2 * players.size() + 1000;
    }

    std::unordered_map<std::string, Player> players;
    size_t untilTidied = 1000;
};

class RemoteGuest;

/// The accounts that may still be created from one address. Each of them may store a few MB. Who has waited longest
/// comes first.
class NewAccounts {
public:
    bool Full() { return now.Full() && today.Full(); }

    // --- On the world's thread ---
    /// True if the guest may have one now. Otherwise it joins the queue.
    bool Open(const std::shared_ptr<RemoteGuest>& guest);
    bool MustWait(const RemoteGuest& guest);

private:
    Allowance now{newAccounts}, today{onOneDay};
    std::deque<std::weak_ptr<RemoteGuest>> queue;
};

/// Everybody at one network address: a family, a school, or one person with many accounts.
class Household {
public:
    Purse purse{sayingTogether, hearingTogether};
    NewAccounts accounts;
    Allowance begins{beginnings};

    /// Counts what is kept for a client, or given back.
    void Keep(std::ptrdiff_t bytes) {
        if ((kept += bytes) > keptTogether && bytes > 0) Relieve();
    }

    // --- On the network's thread ---
    void Add(const std::shared_ptr<RemoteGuest>& guest);
    std::optional<std::chrono::milliseconds> MayEncrypt() {
        const auto wait = begins.Wait();
        if (wait > longestWait) return std::nullopt;
        begins.Spend(1);
        return wait;
    }

private:
    void Relieve();

    std::atomic<std::ptrdiff_t> kept = 0;  // for all clients
    std::mutex mutex;
    std::deque<std::weak_ptr<RemoteGuest>> guests;  // oldest first
};

/// Only used on the network's thread. Every guest keeps its household alive.
class Households {
public:
    std::shared_ptr<Household> Find(const std::string& address) {
        if (households.size() >= untilTidied) Tidy();
        auto& household = households[address];
        if (!household) household = std::make_shared<Household>();
        return household;
    }

private:
    void Tidy() {
        std::erase_if(households, [](const auto& entry) {
            const auto& household = entry.second;
            return household.use_count() == 1 && household->purse.Full() && household->accounts.Full() &&
                   household->begins.Full();
        });
        untilTidied = 2 * households.size() + 1000;
    }

    std::unordered_map<std::string, std::shared_ptr<Household>> households;
    size_t untilTidied = 1000;
};

/// Not each of them if there are many: a stranger who comes again and again would fill the host's disk.
void LogDismissal(const std::string& why) {
    static Allowance lines({.most = 100, .refill = 0.1});
    if (lines.Wait().count() > 0) return;
    lines.Spend(1);
    spdlog::info("A client is disconnected: {}", why);
}

/// A guest who came over the network.
class RemoteGuest : public Guest, public std::enable_shared_from_this<RemoteGuest> {
public:
    using Clock = std::chrono::steady_clock;

    RemoteGuest(World& world, std::shared_ptr<Socket> socket, std::shared_ptr<Players> players,
                std::shared_ptr<::Household> household)
        : world(world), socket(std::move(socket)), players(std::move(players)), household(std::move(household)) {}
    ~RemoteGuest() override { household->Keep(-Kept()); }

    // --- On the world's thread ---
    void Deliver(const Data& message) override {
        if (const Data& account = message["account"]; account.Exists()) {
            purse = players->Admit(account["id"].Text(), shared_from_this());
            created = account["created"].Whole().value_or(0);
            signedIn = true;
            socket->Allow(longestFromMembers);
        }
        Pay(&Purse::says, CostOf(message.Size()));
        Send(message.Json());
    }
    void Hear(const News& news, int64_t listener) override {
        Pay(&Purse::hears, shortNews + CostOf(news.Size()));
        Send(news.JsonFor(listener));
    }
    bool MayAsk() override {
        if (dismissed) return true;  // its messages are dropped
        return (left || unsent <= mostUnsent) && !OwesForWords() &&
               !(wantsAccount && household->accounts.MustWait(*this));
    }
    bool OwesForWords() { return Owes(&Purse::says).count() > 0; }
    bool MayHear() override { return unsent <= mostUnsent && Owes(&Purse::hears).count() == 0; }
    void Dismiss(const std::string& why) override {
        if (dismissed.exchange(true)) return;
        LogDismissal(why);
        socket->Close();
    }
    const void* Household() const override { return household.get(); }
    bool MayOpenAccount() override {
        wantsAccount = !household->accounts.Open(shared_from_this());
        return !wantsAccount;
    }

    // --- On the network's thread ---
    bool Dismissed() const { return dismissed; }
    bool SignedIn() const { return signedIn; }
    bool WantsAccount() const { return wantsAccount; }
    /// When the account of the signed-in player was created, in milliseconds since 1970.
    int64_t Created() const { return created; }
    const void* WhoPays() const { return purse.load().get(); }
    std::ptrdiff_t Kept() const { return unread + unsent; }
    /// Since when that has been more than a little.
    Clock::time_point MuchSince() const { return muchSince; }
    /// Messages are paid for as they arrive, even if never finished. Returns how long to pause before reading more.
    std::chrono::milliseconds Arrives(size_t bytes) {
        Pay(&Purse::says, CostOf(begun + bytes) - CostOf(begun));
        begun += bytes;
        Keep(unread, static_cast<std::ptrdiff_t>(bytes));
        return Owes(&Purse::says);
    }
    void Takes(size_t bytes) { Keep(unsent, -static_cast<std::ptrdiff_t>(bytes)); }
    void Leaves() {
        left = true;
        Keep(unsent, -unsent);
        world.Leave(shared_from_this());
    }
    void Says(std::string_view text) {
        if (dismissed) return;
        Pay(&Purse::says, 1);
        begun = 0;
        Keep(unread, besidesText);
        const auto said = std::make_shared<const Unread>(shared_from_this(), std::string(text));
        world.Receive(shared_from_this(), [said] { return said->by->Read(said->text); });
    }

private:
    void Send(const std::string& text) {
        if (!dismissed) Keep(unsent, static_cast<std::ptrdiff_t>(socket->Send(text)));
    }

    struct Unread {
        Unread(std::shared_ptr<RemoteGuest> by, std::string text) : by(std::move(by)), text(std::move(text)) {}
        ~Unread() { by->Keep(by->unread, -(std::ssize(text) + besidesText)); }
        const std::shared_ptr<RemoteGuest> by;
        const std::string text;
    };

    /// The length is already paid for; many small parts cost more.
    std::optional<Data> Read(const std::string& text) {
        if (dismissed) return std::nullopt;
        auto message = Data::FromJson(text, mostParts);
        if (!message) {
            Dismiss("A message is no proper JSON");
        } else {
            Pay(&Purse::says, std::max(CostOf(message->Size()) - CostOf(text.size()), 0.0));
        }
        return message;
    }
    void Keep(std::atomic<std::ptrdiff_t>& part, std::ptrdiff_t bytes) {
        const bool little = Kept() <= littleKept;
        part += bytes;
        if (little && Kept() > littleKept) muchSince = Clock::now();
        household->Keep(bytes);
    }
    void Pay(Allowance Purse::*kind, double cost) {
        const std::shared_ptr<OwnPurse> own = purse;
        (own.get()->*kind).Spend(cost);
        own->little.Spend(cost);
        (household->purse.*kind).Spend(cost);
    }
    std::chrono::milliseconds Owes(Allowance Purse::*kind) {
        const std::shared_ptr<OwnPurse> own = purse;
        return std::max((own.get()->*kind).Wait(), std::min((household->purse.*kind).Wait(), own->little.Wait()));
    }

    World& world;
    std::shared_ptr<Socket> socket;
    std::shared_ptr<Players> players;
    std::shared_ptr<::Household> household;
    std::atomic<std::shared_ptr<OwnPurse>> purse{
        std::shared_ptr<OwnPurse>(new OwnPurse{{ofStrangers, hearing}, toSignIn})};
    size_t begun = 0;  // bytes of an unfinished message
    // Bytes that are kept for the client: its messages that the world has not read yet, and what it has not taken yet.
    std::atomic<std::ptrdiff_t> unread = 0, unsent = 0;
    std::atomic<Clock::time_point> muchSince{};
    std::atomic<bool> signedIn = false, wantsAccount = false, dismissed = false, left = false;
    std::atomic<int64_t> created = 0;
};

bool NewAccounts::Open(const std::shared_ptr<RemoteGuest>& guest) {
    const auto same = [&](const auto& each) { return each.lock() == guest; };
    if (MustWait(*guest)) {
        if (std::ranges::none_of(queue, same)) queue.push_back(guest);
        return false;
    }
    std::erase_if(queue, same);
    now.Spend(1);
    today.Spend(1);
    return true;
}

bool NewAccounts::MustWait(const RemoteGuest& guest) {
    if (std::max(now.Wait(), today.Wait()).count() > 0) return true;
    for (size_t i = queue.size(); i > 0; --i) {
        const auto first = queue.front().lock();
        if (first.get() == &guest) return false;
        if (first && !first->Dismissed() && !first->OwesForWords()) return true;
        queue.pop_front();
        if (first && !first->Dismissed()) queue.push_back(first);  // it couldn't take its turn, so it holds up nobody
    }
    return false;
}

/// If too much is kept, the client for which much has been kept for the longest time is disconnected. A game takes what
/// it asked for as fast as it can, so it is hardly ever the one.
void Household::Relieve() {
    const std::lock_guard held(mutex);
    std::ptrdiff_t together = 0;
    std::shared_ptr<RemoteGuest> slowest;
    for (const auto& known : guests) {
        const auto other = known.lock();
        if (!other || other->Dismissed()) continue;  // what is still kept for a dismissed one is dropped soon
        together += other->Kept();
        if (other->Kept() <= littleKept) continue;
        if (!slowest || other->MuchSince() < slowest->MuchSince()) slowest = other;
    }
    if (together > keptTogether && slowest) slowest->Dismiss("Too much waits for the clients at one address");
}

/// If there are too many connections, one is closed. While strangers take more than their share, it is one of them: the
/// oldest, which had the most time to sign in, or the last that began to wait for a new account. Otherwise it is the
/// oldest of a player who has a newer one, or else that of the youngest account. So nobody can keep known players out,
/// neither with new accounts nor with connections that never sign in.
void Household::Add(const std::shared_ptr<RemoteGuest>& guest) {
    const std::lock_guard held(mutex);
    std::erase_if(guests, [](const auto& known) {
        const auto other = known.lock();
        return !other || other->Dismissed();
    });
    guests.push_back(guest);
    if (guests.size() <= connectionsTogether) return;
    std::shared_ptr<RemoteGuest> silent, hopeful, former, youngest;
    size_t strangers = 0, hopefuls = 0;
    std::set<const void*> players;
    for (const auto& known : std::views::reverse(guests)) {
        const auto other = known.lock();
        if (!other || other == guest) continue;
        if (!other->SignedIn()) {
            ++strangers;
            if (!other->WantsAccount()) {
                silent = other;
            } else if (++hopefuls == 1) {
                hopeful = other;
            }
            continue;
        }
        if (!players.insert(other->WhoPays()).second) former = other;
        if (!youngest || other->Created() > youngest->Created()) youngest = other;
    }
    const auto& stranger = hopefuls > forNewAccounts || !silent ? hopeful : silent;
    const auto& player = former ? former : youngest;
    (strangers >= forStrangers ? stranger : player)->Dismiss("Too many connections from one address");
}

}  // namespace

uint16_t Host(World& world, Network::Door door) {
    const auto households = std::make_shared<Households>();
    door.mayEncrypt = [households](const std::string& address) { return households->Find(address)->MayEncrypt(); };
    door.enter = [&world, players = std::make_shared<Players>(), households](std::shared_ptr<Socket> socket,
                                                                             const std::string& address) {
        const std::shared_ptr<Household> household = households->Find(address);
        const auto guest = std::make_shared<RemoteGuest>(world, socket, players, household);
        household->Add(guest);
        return SocketEvents{[&world, guest] { world.Enter(guest); },
                            [guest](std::string_view text) { guest->Says(text); }, [guest] { guest->Leaves(); },
                            [guest](size_t bytes) { return guest->Arrives(bytes); },
                            [guest](size_t bytes) { guest->Takes(bytes); }};
    };
    door.page = [](std::string_view path, std::string_view from) -> std::string {
        if (path == "/") return worldMarker;
        return path == "/address" ? std::string(from) : "";
    };
    return Network::Listen(std::move(door));
}
