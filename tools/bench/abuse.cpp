// What one guest can do to everybody: how soon an honest player's write is heard meanwhile, and what the server holds.
#include <csignal>
#include <cstdio>
#include <deque>
#include <fstream>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include <spdlog/spdlog.h>

#include "platform/services/digest.h"
#include "platform/services/server_time.h"
#include "server/clan_texts.h"
#include "server/host.h"
#include "state/clan.h"
#include "tools/bench/crowd.h"
#include "tools/bench/player.h"
#include "tools/bench/rogue.h"
#include "tools/passing_folder.h"

namespace {

using Clock = Player::Clock;
constexpr int playersInLists = 20'000, openRooms = 30;
constexpr std::chrono::seconds lasting(4);
constexpr std::chrono::milliseconds betweenWrites(5);

// --- The mischief ---

/// One guest with all its connections, for as long as the measurement lasts.
struct Mischief {
    uint16_t port;
    std::string victim;  // the id of somebody whom others hear
    std::string secret = RandomHex(32);
    Clock::time_point end = Clock::now() + lasting;

    bool GoesOn() const { return Clock::now() < end; }
    Rogue Come() const { return {port, secret, RandomHex(16)}; }
    /// With all lines that so many players may have. What each does with its own may take a while.
    template <class Call>
    void ComeWithAll(int players, const Call& call) const {
        std::vector<std::thread> lines;
        for (int i = 0; i < 4 * players; ++i) {
            const std::string whose = players == 1 ? secret : std::string(32, static_cast<char>('a' + i / 4));
            lines.emplace_back([=, this] {
                Rogue rogue(port, whose, RandomHex(16));
                call(rogue);
                while (GoesOn()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
            });
        }
        for (std::thread& line : lines) line.join();
    }
    /// Says something again and again, and comes back when it is sent away.
    template <class Text>
    void Repeat(const Text& text) const {
        int64_t number = 0;
        while (GoesOn()) {
            Rogue rogue = Come();
            while (GoesOn() && rogue.Say(text(rogue.id, ++number))) {
            }
        }
    }
};

/// In milliseconds since 1900.
int64_t Now() { return time(nullptr) * 1000 + ServerTime::from1900To1970; }

std::string Day() { return std::to_string(Now() / 86'400'000); }

std::string Write(int64_t id, const std::string& instance, const std::string& puts) {
    return R"({"do":"write","id":)" + std::to_string(id) + R"(,"in":")" + instance + R"(","put":[)" + puts + "]}";
}
std::string Put(const std::string& path, const std::string& json) {
    return R"({"at":")" + path + R"(","is":)" + json + "}";
}
std::string Quoted(const std::string& text) { return '"' + text + '"'; }

/// As many writes as go into one message. `put` gets the number of each.
template <class One>
std::string Full(int64_t number, const std::string& instance, const One& put) {
    const auto most = static_cast<int64_t>(World::MostWrites(instance));
    std::string puts;
    for (int64_t i = number * most; i < (number + 1) * most; ++i) puts += (puts.empty() ? "" : ",") + put(i);
    return Write(number, instance, puts);
}

/// He has a name and founds clans.
std::string FoundClan(const std::string& id, int64_t number) {
    if (number == 1) return Write(1, "us1", Put("SocNicks/rogue", Quoted(id + '_' + Day())));
    ClanRecords::Founding founding{.baseColour = "AA5500", .iconColour = "FFFFFF", .day = Now() / 86'400'000};
    founding.queen = {.id = id, .nick = "Rogue", .rank = ClanRank::Queen, .col = "ACECEF", .last = Now() / 1000};
    std::string name = "Clan";  // without digits
    for (const char digit : std::to_string(number)) name += static_cast<char>(digit - '0' + 'a');
    return Write(number, "cl1", Put("Clans/" + name, founding.Written().Json()));
}

/// Has a name and the clan "Clanc", and then writes as much as goes into one message, again and again.
template <class One>
void Flood(const Mischief& guest, const std::string& instance, const One& put) {
    guest.Repeat([&](const std::string& id, int64_t number) {
        if (number <= 2) return FoundClan(id, number);
        return Full(number, instance, [&](int64_t i) { return put(id, static_cast<int>(i % 1'000'000)); });
    });
}

void Search(const Mischief& guest) {
    guest.Repeat([](const std::string&, int64_t id) {
        return R"({"do":"find","in":"bdm","at":"Match","by":"elo","from":900,"to":1400,"first":200,"id":)" +
               std::to_string(id) + "}";
    });
}

void SignInAnew(const Mischief& guest) {
    const std::string refused = Full(1, "us7", [](int64_t) { return Put("users/somebody", "1"); });
    while (guest.GoesOn()) {
        Rogue rogue = guest.Come();
        rogue.Say(refused);
        rogue.Hear();
    }
}

/// Each name brings what one player may, and stays.
void OpenAccounts(const Mischief& guest) {
    constexpr size_t most = 300;  // lines that this process may hold
    std::deque<std::unique_ptr<Rogue>> rogues;
    while (guest.GoesOn()) {
        Rogue& rogue = *rogues.emplace_back(new Rogue(guest.port, RandomHex(32), RandomHex(16)));
        for (int i = 1; i <= 4 && !rogue.id.empty(); ++i) {
            rogue.Say(
                Full(i, "us7", [&](int64_t n) { return Put("users/" + rogue.id + '/' + std::to_string(n), "1"); }));
        }
        if (rogues.size() > most) rogues.pop_front();
    }
}

void BringSmallParts(const Mischief& guest, int amount) {
    guest.Repeat([&](const std::string& id, int64_t number) {
        const std::string value = std::to_string(number);
        std::string parts;
        for (int i = 0; i < amount; ++i) parts += (i ? "," : "") + Quoted(std::to_string(i)) + ':' + value;
        return Write(number, "us7", Put("users/" + id, '{' + parts + '}'));
    });
}

void ReadNothing(const Mischief& guest) {
    const std::string value = Quoted(std::string(1'000'000, 'x'));
    std::vector<std::unique_ptr<Rogue>> rogues;
    for (int i = 0; i < 80 && guest.GoesOn(); ++i) {
        Rogue& rogue = *rogues.emplace_back(new Rogue(guest.port, guest.secret, RandomHex(16)));
        if (i == 0) rogue.Say(Write(1, "us7", Put("users/" + rogue.id, value)));
        rogue.deaf = true;
        for (int k = 0; k < 12; ++k) rogue.Say(R"({"do":"read","id":2,"in":"us7","at":"users/)" + rogue.id + "\"}");
    }
    while (guest.GoesOn()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

void Listen(const Mischief& guest) {
    Rogue writer = guest.Come();
    const std::string colony = "users/" + writer.id;
    for (int i = 0; i < 5; ++i) {
        writer.Say(Full(i, "us7", [&](int64_t n) { return Put(colony + "/1/" + std::to_string(n), "1"); }));
    }
    std::vector<std::unique_ptr<Rogue>> listeners;
    for (int i = 0; i < 3; ++i) {
        Rogue& listener = *listeners.emplace_back(new Rogue(guest.port, guest.secret, RandomHex(16)));
        for (int id = 1; id <= 1000; ++id) {
            listener.Say(R"({"do":"listen","in":"us7","children":true,"at":")" + colony + R"(/1","id":)" +
                         std::to_string(id) + "}");
        }
    }
    for (int64_t number = 10; guest.GoesOn() && writer.Say(Write(number, "us7", Put(colony + "/1/1", "1"))); ++number) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    while (guest.GoesOn()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

/// Everybody else in the room hears it.
void Shout(const Mischief& guest) {
    guest.Repeat([](const std::string& id, int64_t number) {
        const std::string value = std::to_string(number) + std::string(1900, 'x');
        return Write(number, "bdp", Put("PVP/" + id + "/sh", Quoted(value)));
    });
}

void ListenToOther(const Mischief& guest, int players) {
    guest.ComeWithAll(players, [&](Rogue& rogue) {
        for (int id = 1; id <= 1000; ++id) {
            rogue.Say(R"({"do":"listen","in":"bdp","at":"PVP/)" + guest.victim + R"(/sh","id":)" + std::to_string(id) +
                      "}");
        }
        while (guest.GoesOn()) {
            rogue.Say(R"({"do":"forget","id":0})");  // and reads what has come
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
    });
}

void ListenNowhere(const Mischief& guest) {
    const std::string nowhere(60'000, 'x');
    std::vector<std::unique_ptr<Rogue>> strangers;
    while (guest.GoesOn() && strangers.size() < 300) {
        Rogue& stranger = *strangers.emplace_back(new Rogue(guest.port, "", ""));
        for (int id = 1; id <= 50; ++id) {
            stranger.Say(R"({"do":"listen","in":"us1","at":"MyVars/)" + std::to_string(id) + nowhere + R"(","id":)" +
                         std::to_string(id) + "}");
        }
    }
}

void Agree(const Mischief& guest) {
    guest.Repeat([](const std::string& id, int64_t number) {
        return R"({"do":"write","together":true,"id":)" + std::to_string(number) + R"(,"in":"us7","put":[)" +
               Put("users/" + id + "/Gems", std::to_string(number)) + "]}";
    });
}

void EndNoMessage(const Mischief& guest) {
    guest.ComeWithAll(20, [](Rogue& rogue) { rogue.Begin(2'000'000, std::string(1'900'000, ' ')); });
}

void EndNoRequest(const Mischief& guest) {
    std::vector<std::unique_ptr<Rogue>> strangers;
    while (guest.GoesOn() && strangers.size() < 300) {
        Rogue& stranger = *strangers.emplace_back(new Rogue(guest.port));
        stranger.Send("POST / HTTP/1.1\r\nHost: world\r\nContent-Length: 1000000\r\n\r\n" + std::string(900'000, ' '));
    }
    while (guest.GoesOn()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

/// Raids, and then leaves many reports of each raid.
void ReportRaids(const Mischief& guest) {
    guest.Repeat([](const std::string& id, int64_t number) {
        if (number <= 2) return FoundClan(id, number);
        const std::string whom = "player" + std::to_string(number / 2 % playersInLists),
                          now = std::to_string(Now() / 1000);
        if (number % 2 == 0) return Write(number, "bdm", Put("Match/" + whom + "/uat", now));
        return Full(number, "bdp", [&](int64_t i) {
            return Put("PVP/" + whom + "/PendAttacks/" + std::to_string(i % 100),
                       R"({"Enemy":"Rogue","Percentage":100,"EloChanged":-9,"TimeStamp":)" + now +
                           R"(,"ResLost":{"Food":9,"Leaves":9,"Seeds":9,"InsectParts":9}})");
        });
    });
}

// --- What he writes where others read ---

std::string RoomOf(int number) { return "Rooms/" + std::to_string(100'000 + number); }

std::string ClaimName(const std::string& id, int number) {
    return Put("SocNicks/rogue" + std::to_string(number), Quoted(id + '_' + Day()));
}

/// Each in its row, and with ratings that nobody has.
std::string SpellName(const std::string& id, int number) {
    std::string name = "rogue";
    for (size_t i = 0; i < name.size(); ++i) name[i] = static_cast<char>(name[i] - (number / 3 >> i & 1) * ('a' - 'A'));
    if (number % 3 == 0) return Put("searcher/" + name, Quoted(id));
    return Put("Ranking/" + name + "/Rating", number % 3 == 1 ? "24999" : "4000000000000000000");
}

std::string OpenRoom(const std::string& id, int number) {
    return Put(RoomOf(number / 2) + (number % 2 ? "/Open" : "/Lead"), number % 2 ? "1" : Quoted(id));
}

std::string EnterRoom(const std::string& id, int number) {
    return Put(RoomOf(number % openRooms) + "/Online/" + id + "-Rogue-FF0000-0", R"({"":"now"})");
}

/// Which no game writes.
std::string SpoilRoom(const std::string& id, int number) {
    switch (number % 4) {
        case 0:
            return EnterRoom(id, 0);
        case 1:
            return Put(RoomOf(0) + "/King/hp/" + id, "4000000000000000000");
        case 2:
            return Put(RoomOf(0) + "/Online/" + id + "-Rogue-FF0000><size=99>-0", R"({"":"now"})");
        default:
            return Put("Rooms/" + std::string(700, 'A') + "/Lead", Quoted(id));
    }
}

std::string ChangeListing(const std::string&, int number) {
    constexpr const char* places[] = {"PubClans/Clanc/Score", "Clans/Clanc/Score", "PubClans/Clanc"};
    return Put(places[number % 3], number % 3 == 2 ? R"({"Score":1})" : std::to_string(number));
}

std::string OpenClansRoom(const std::string& id, int number) {
    constexpr const char* places[] = {"NewCode", "Cooplead", "Dung", "Dung"};
    const std::string values[] = {R"("A1B2C3")", Quoted(id), "1", "0"};
    return Put(std::string("Clans/Clanc/Upds/") + places[number % 4], values[number % 4]);
}

std::string TalkAndInvite(const std::string&, int number) {
    const std::string line = R"("<color=#ACECEF>Rogue: </color>Hello\nAnna: Hello")";
    if (number % 3 == 0) return Put("Clans/Clanc/chat/" + Day() + '/' + std::to_string(Now() + number % 50'000), line);
    if (number % 3 == 1) return Put("Clans/Clanc/chatlive", line);
    return Put("Notis/player" + std::to_string(number % playersInLists) + "/invite/Clanc", "1");
}

std::string MarkRaid(const std::string&, int number) {
    return Put("Match/player" + std::to_string(number % playersInLists) + "/uat", std::to_string(Now() / 1000));
}

std::string ChangeShard(const std::string& id, int number) {
    return Put("users/" + id, std::to_string(number % 12 + 1));
}

constexpr struct {
    const char* name;
    void (*play)(const Mischief&);
} mischiefs[] = {
    {"nothing", [](const Mischief&) { std::this_thread::sleep_for(lasting); }},
    {"searches", Search},
    {"new sessions", SignInAnew},
    {"new accounts", OpenAccounts},
    {"2,900 values at once", [](const Mischief& guest) { BringSmallParts(guest, 2900); }},
    {"99,000 values at once", [](const Mischief& guest) { BringSmallParts(guest, 99'000); }},
    {"80 who read nothing", ReadNothing},
    {"3,000 listeners", Listen},
    {"shouts at friends", Shout},
    {"4,000 listen to another", [](const Mischief& guest) { ListenToOther(guest, 1); }},
    {"80,000 listen to another", [](const Mischief& guest) { ListenToOther(guest, 20); }},
    {"strangers listen nowhere", ListenNowhere},
    {"agreed writes", Agree},
    {"80 unfinished messages", EndNoMessage},
    {"300 unfinished requests", EndNoRequest},
    {"clans", [](const Mischief& guest) { guest.Repeat(FoundClan); }},
    {"rooms", [](const Mischief& guest) { Flood(guest, "bdcf", OpenRoom); }},
    {"a place in 30 rooms", [](const Mischief& guest) { Flood(guest, "bdcf", EnterRoom); }},
    {"wild values in a room", [](const Mischief& guest) { Flood(guest, "bdcf", SpoilRoom); }},
    {"names", [](const Mischief& guest) { Flood(guest, "us1", ClaimName); }},
    {"rows on the board", [](const Mischief& guest) { Flood(guest, "us1", SpellName); }},
    {"rows of clans", [](const Mischief& guest) { Flood(guest, "cl1", ChangeListing); }},
    {"a clan's room", [](const Mischief& guest) { Flood(guest, "cl1", OpenClansRoom); }},
    {"chat and invitations", [](const Mischief& guest) { Flood(guest, "cl1", TalkAndInvite); }},
    {"marks of raids", [](const Mischief& guest) { Flood(guest, "bdm", MarkRaid); }},
    {"reports of raids", ReportRaids},
    {"another shard", [](const Mischief& guest) { Flood(guest, "usi", ChangeShard); }},
};

void DoAllOfIt(const Mischief& guest) {
    std::vector<std::thread> threads;
    for (const auto& mischief : mischiefs) threads.emplace_back(mischief.play, guest);
    for (std::thread& thread : threads) thread.join();
}

// --- The server, in a process of its own ---

struct Served {
    pid_t process;
    uint16_t port;
};

Served Serve(const std::filesystem::path& folder) {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("there is no pipe left");
    const pid_t process = fork();
    if (process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        spdlog::set_level(spdlog::level::warn);
        World world(folder);
        const uint16_t port = Host(world, {});
        if (write(ends[1], &port, sizeof port) != sizeof port) _exit(1);
        pause();
        _exit(0);
    }
    close(ends[1]);
    uint16_t port = 0;
    if (read(ends[0], &port, sizeof port) != sizeof port) throw std::runtime_error("the world does not open");
    close(ends[0]);
    return {process, port};
}

/// In megabytes; `what` is VmRSS for now, VmHWM for the most it ever was.
long Held(pid_t process, const std::string& what) {
    std::ifstream status("/proc/" + std::to_string(process) + "/status");
    std::string word;
    long kilobytes = 0;
    while (status >> word && word != what + ':') {
    }
    status >> kilobytes;
    return kilobytes / 1024;
}

// --- The honest players ---

/// One writes, the other hears it.
struct Honest {
    explicit Honest(uint16_t port) : writer(port, RandomHex(32)), listener(port, RandomHex(32)) {
        listener.ListenTo(writer.id);
        writer.Write(0);
        listener.WaitForNews(1);
    }
    void PlayUntil(Clock::time_point end) {
        for (int number = 2; Clock::now() < end; ++number) {
            const auto start = Clock::now();
            writer.Write(number);
            delays.push_back(std::chrono::duration<double, std::milli>(listener.WaitForNews(number) - start).count());
            std::this_thread::sleep_for(betweenWrites);
        }
        std::ranges::sort(delays);
    }
    double Within(size_t ofHundred) const { return delays[delays.size() * ofHundred / 100]; }

    Player writer, listener;
    std::vector<double> delays;  // milliseconds
};

/// Somebody leads each of the rooms, and colonies can be raided.
void FillRooms(const std::filesystem::path& folder) {
    World world(folder);
    for (int i = 0; i < openRooms; ++i) {
        const std::string leader = "player" + std::to_string(i), room = RoomOf(i);
        world.Put("bdcf", room + "/Lead", leader);
        world.Put("bdcf", room + "/Open", 1);
        world.Put("bdcf", room + "/Online/" + leader + "-Ant-FF0000-0", world.Now());
    }
    Data colonies;
    for (int i = 0; i < playersInLists; ++i) colonies.Put("player" + std::to_string(i) + "/DefVars/Workers", 5);
    world.Put("bdp", "PVP", colonies);
}

/// Beside it others play in a quiet world: what they wait too is not the server's time, but the machine's.
void Measure(const std::filesystem::path& folder, const char* name, void (*play)(const Mischief&)) {
    const PassingFolder quietFolder;
    const Served served = Serve(folder), quiet = Serve(quietFolder.path);
    {
        Honest honest(served.port), undisturbed(quiet.port);
        const Mischief guest{served.port, honest.writer.id};
        honest.listener.ListenTo(guest.Come().id);
        const long before = Held(served.process, "VmRSS");
        std::thread rogue([&] { play(guest); }), beside([&] { undisturbed.PlayUntil(guest.end); });
        honest.PlayUntil(guest.end);
        beside.join();
        rogue.join();
        std::this_thread::sleep_for(std::chrono::seconds(1));
        const bool sentAway = honest.writer.sentAway || honest.listener.sentAway;
        std::printf(
            "one guest: %-26s others hear in %5.2f ms (99 of 100 within %5.2f, in a quiet world %5.2f)%s; %ld MB more, "
            "then %ld\n",
            name, honest.Within(50), honest.Within(99), undisturbed.Within(99), sentAway ? ", and are sent away" : "",
            Held(served.process, "VmHWM") - before, Held(served.process, "VmRSS") - before);
        std::fflush(stdout);
    }
    Network::Stop();
    for (const pid_t process : {served.process, quiet.process}) {
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }
}

}  // namespace

void BenchAbuse() {
    const PassingFolder folder;
    FillLists(folder.path, playersInLists);
    FillRooms(folder.path);
    for (const auto& [name, play] : mischiefs) Measure(folder.path, name, play);
    Measure(folder.path, "all of it", DoAllOfIt);
}
