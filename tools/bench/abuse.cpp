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
constexpr int playersInLists = 20'000;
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

std::string Write(int64_t id, const std::string& instance, const std::string& puts) {
    return R"({"do":"write","id":)" + std::to_string(id) + R"(,"in":")" + instance + R"(","put":[)" + puts + "]}";
}
std::string Put(const std::string& path, const std::string& json) {
    return R"({"at":")" + path + R"(","is":)" + json + "}";
}
std::string Puts(const std::string& node, int amount, int64_t value) {
    std::string puts;
    for (int i = 0; i < amount; ++i) {
        puts += (i ? "," : "") + Put(node + "/" + std::to_string(i), std::to_string(value));
    }
    return puts;
}

void Search(const Mischief& guest) {
    guest.Repeat([](const std::string&, int64_t id) {
        return R"({"do":"find","in":"bdm","at":"Match","by":"elo","from":900,"to":1400,"first":200,"id":)" +
               std::to_string(id) + "}";
    });
}

void SignInAnew(const Mischief& guest) {
    const std::string refused = Puts("users/somebody", 1400, 1);
    while (guest.GoesOn()) {
        Rogue rogue = guest.Come();
        rogue.Say(Write(1, "us7", refused));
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
            rogue.Say(Write(i, "us7", Puts("users/" + rogue.id, 2000, i)));
        }
        if (rogues.size() > most) rogues.pop_front();
    }
}

void BringSmallParts(const Mischief& guest, int amount) {
    guest.Repeat([&](const std::string& id, int64_t number) {
        return Write(number, "us7", Puts("users/" + id, amount, number));
    });
}

void ReadNothing(const Mischief& guest) {
    const std::string value = '"' + std::string(1'000'000, 'x') + '"';
    std::vector<std::unique_ptr<Rogue>> rogues;
    for (int i = 0; i < 80 && guest.GoesOn(); ++i) {
        Rogue& rogue = *rogues.emplace_back(new Rogue(guest.port, guest.secret, RandomHex(16)));
        if (i == 0) rogue.Say(Write(1, "us7", Put("users/" + rogue.id, value)));
        rogue.deaf = true;
        for (int k = 0; k < 12; ++k) rogue.Say(R"({"do":"read","id":2,"in":"us7","at":"users/)" + rogue.id + "\"}");
    }
    while (guest.GoesOn()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

void ClaimNames(const Mischief& guest) {
    const std::string day = std::to_string(Now() / 86'400'000);
    guest.Repeat([&](const std::string& id, int64_t number) {
        const std::string name = "rogue" + std::to_string(number);
        return Write(number, "us1",
                     Put("SocNicks/" + name, '"' + id + '_' + day + '"') + ',' +
                         Put("searcher/" + name, '"' + id + '"') + ',' +
                         Put("Ranking/" + name + "/Clan", '"' + std::string(900'000, 'x') + '"'));
    });
}

void Listen(const Mischief& guest) {
    Rogue writer = guest.Come();
    const std::string colony = "users/" + writer.id;
    for (int i = 0; i < 5; ++i) {
        writer.Say(Write(i, "us7", Puts(colony + '/' + std::to_string(i), 2000, 1)));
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
        return Write(number, "bdp", Put("PVP/" + id + "/sh", '"' + value + '"'));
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

void OpenRooms(const Mischief& guest) {
    guest.Repeat([](const std::string& id, int64_t number) {
        const std::string room = "Rooms/" + std::to_string(100'000 + number % 900'000);
        return Write(number, "bdcf", Put(room + "/Lead", '"' + id + '"') + ',' + Put(room + "/Open", "1"));
    });
}

/// Has a name and founds clans.
std::string FoundClan(const std::string& id, int64_t number) {
    const int64_t day = Now() / 86'400'000;
    if (number == 1) return Write(1, "us1", Put("SocNicks/rogue", '"' + id + '_' + std::to_string(day) + '"'));
    ClanRecords::Founding founding{.baseColour = "AA5500", .iconColour = "FFFFFF", .day = day};
    founding.queen = {.id = id, .nick = "Rogue", .rank = ClanRank::Queen, .col = "ACECEF", .last = Now() / 1000};
    std::string name = "Clan";  // without digits
    for (const char digit : std::to_string(number)) name += static_cast<char>(digit - '0' + 'a');
    return Write(number, "cl1", Put("Clans/" + name, founding.Written().Json()));
}

void TalkAndInvite(const Mischief& guest) {
    guest.Repeat([](const std::string& id, int64_t number) {
        if (number <= 2) return FoundClan(id, number);
        const std::string day = std::to_string(Now() / 86'400'000), moment = std::to_string(Now() + number % 1000);
        const std::string line = R"("<color=#ACECEF>Rogue: </color>Hello")";
        return Write(number, "cl1",
                     Put("Clans/Clanc/chat/" + day + '/' + moment, line) + ',' + Put("Clans/Clanc/chatlive", line) +
                         ',' + Put("Notis/player" + std::to_string(number % playersInLists) + "/invite/Clanc", "1"));
    });
}

void MarkRaids(const Mischief& guest) {
    guest.Repeat([](const std::string&, int64_t number) {
        const std::string player = "player" + std::to_string(number % playersInLists);
        return Write(number, "bdm", Put("Match/" + player + "/uat", std::to_string(Now() / 1000)));
    });
}

void DoAllOfIt(const Mischief& guest) {
    std::vector<std::thread> threads;
    for (const auto play : {Search, SignInAnew, OpenAccounts, ReadNothing, ClaimNames, Listen, Shout, ListenNowhere,
                            Agree, EndNoMessage, EndNoRequest, OpenRooms, TalkAndInvite, MarkRaids}) {
        threads.emplace_back(play, guest);
    }
    BringSmallParts(guest, 2000);
    for (std::thread& thread : threads) thread.join();
}

constexpr struct {
    const char* name;
    void (*play)(const Mischief&);
} mischiefs[] = {
    {"nothing", [](const Mischief&) { std::this_thread::sleep_for(lasting); }},
    {"searches", Search},
    {"new sessions", SignInAnew},
    {"new accounts", OpenAccounts},
    {"2,000 writes at once", [](const Mischief& guest) { BringSmallParts(guest, 2000); }},
    {"99,000 writes at once", [](const Mischief& guest) { BringSmallParts(guest, 99'000); }},
    {"80 who read nothing", ReadNothing},
    {"names", ClaimNames},
    {"3,000 listeners", Listen},
    {"shouts at friends", Shout},
    {"4,000 listen to another", [](const Mischief& guest) { ListenToOther(guest, 1); }},
    {"80,000 listen to another", [](const Mischief& guest) { ListenToOther(guest, 20); }},
    {"strangers listen nowhere", ListenNowhere},
    {"agreed writes", Agree},
    {"80 unfinished messages", EndNoMessage},
    {"300 unfinished requests", EndNoRequest},
    {"rooms", OpenRooms},
    {"clans", [](const Mischief& guest) { guest.Repeat(FoundClan); }},
    {"chat and invitations", TalkAndInvite},
    {"marks of raids", MarkRaids},
    {"all of it", DoAllOfIt},
};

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

std::vector<double> Delays(Player& writer, Player& listener, Clock::time_point end) {
    std::vector<double> delays;
    for (int number = 2; Clock::now() < end; ++number) {
        const auto start = Clock::now();
        writer.Write(number);
        delays.push_back(std::chrono::duration<double, std::milli>(listener.WaitForNews(number) - start).count());
        std::this_thread::sleep_for(betweenWrites);
    }
    std::ranges::sort(delays);
    return delays;
}

}  // namespace

void BenchAbuse() {
    const PassingFolder folder;
    FillLists(folder.path, playersInLists);
    for (const auto& [name, play] : mischiefs) {
        const Served served = Serve(folder.path);
        {
            Player writer(served.port, RandomHex(32)), listener(served.port, RandomHex(32));
            const Mischief guest{served.port, writer.id};
            listener.ListenTo(writer.id);
            writer.Write(0);
            listener.WaitForNews(1);
            listener.ListenTo(guest.Come().id);
            const long before = Held(served.process, "VmRSS");
            std::thread rogue([&] { play(guest); });
            const std::vector<double> delays = Delays(writer, listener, guest.end);
            rogue.join();
            std::this_thread::sleep_for(std::chrono::seconds(1));
            std::printf("one guest: %-26s others hear in %5.2f ms (99 of 100 within %.2f)%s; %ld MB more, then %ld\n",
                        name, delays[delays.size() / 2], delays[delays.size() * 99 / 100],
                        writer.sentAway || listener.sentAway ? ", and are sent away" : "",
                        Held(served.process, "VmHWM") - before, Held(served.process, "VmRSS") - before);
            std::fflush(stdout);
        }
        Network::Stop();
        kill(served.process, SIGKILL);
        waitpid(served.process, nullptr, 0);
    }
}
