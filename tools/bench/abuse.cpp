// Measures how much harm malicious clients can do. During each attack: how soon an honest player's write reaches
// others, how soon a player with the attackers' address can sign in, and how much memory the server needs. Afterwards:
// whether the data of others is unchanged.
#include "tools/bench/abuse.h"

#include <csignal>
#include <cstdio>
#include <fstream>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <spdlog/spdlog.h>

#include "server/host.h"
#include "tools/bench/crowd.h"
#include "tools/passing_certificate.h"
#include "tools/passing_folder.h"

namespace {

using Clock = Mischief::Clock;
constexpr std::chrono::milliseconds betweenWrites(5), betweenVisits(200), slowness(100);

// --- The server, in a process of its own ---

struct Served {
    pid_t process;
    uint16_t ports[2];  // the second one for encrypted connections
};

Served Serve(const std::filesystem::path& folder) {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("there is no pipe left");
    const pid_t process = fork();
    if (process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        spdlog::set_level(spdlog::level::warn);
        World world(folder);
        const PassingCertificate own(folder);
        const uint16_t ports[2]{Host(world, {}),
                                Host(world, {.address = "::", .certificate = own.certificate, .key = own.key})};
        if (write(ends[1], ports, sizeof ports) != sizeof ports) _exit(1);
        pause();
        _exit(0);
    }
    close(ends[1]);
    Served served{process, {}};
    const auto told = read(ends[0], served.ports, sizeof served.ports);
    close(ends[0]);
    if (told != sizeof served.ports) throw std::runtime_error("the server does not start");
    return served;
}

/// The memory of a process in megabytes. `what` is VmRSS for the current value, VmHWM for the highest so far.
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

/// Two honest players: one writes, and the other listens to it.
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

/// An honest player with the same address as the malicious clients, who already has an account. Over an encrypted
/// connection, only its beginning is measured.
class Neighbour {
public:
    static constexpr const char* id = "neighbour";

    void ComeUntil(Clock::time_point end, const Mischief& rogues, bool encrypted) {
        const auto isIn = [&] {
            if (encrypted) return Rogue(rogues.securePort).Encrypts();
            return Rogue(rogues.port, Mischief::SecretOf(id), RandomHex(16), slowness).id == id;
        };
        do {
            const auto start = Clock::now();
            while (!isIn() && Clock::now() < end) {
            }
            longest = std::max(longest, Clock::now() - start);
            std::this_thread::sleep_for(betweenVisits);
        } while (Clock::now() < end);
    }
    double Longest() const { return std::chrono::duration<double, std::milli>(longest).count(); }

private:
    Clock::duration longest{};
};

/// Reads what a world has stored at places such as "bdm/Match/player5".
Data Look(const std::filesystem::path& folder, const std::vector<std::string>& places) {
    Data found;
    Store store(folder / "world.db");
    for (const std::string& place : places) {
        const size_t slash = place.find('/');
        found.Put(place, store.Look(place.substr(0, slash), place.substr(slash + 1)));
    }
    return found;
}

/// Adds the accounts of the neighbour and of the known rogues, each with a nickname.
void AddMembers(const std::filesystem::path& folder) {
    std::vector<std::string> ids{Neighbour::id};
    for (int i = 0; i < Mischief::known; ++i) ids.push_back("rogue" + std::to_string(i));
    Store store(folder / "world.db");
    int64_t created = 0;  // the neighbour's account is the oldest
    for (const std::string& id : ids) {
        store.AddMember(Sha256("bench " + Mischief::SecretOf(id)),
                        {.id = id, .provider = "bench", .created = ++created});
        store.Change("us1", "SocNicks/" + id, {}, id + '_' + Day());
    }
    store.Commit();
}

void DoAllOfIt(const Mischief& guest) {
    std::vector<std::thread> threads;
    for (const Prank& prank : PranksOfOne()) threads.emplace_back(prank.play, guest);
    for (std::thread& thread : threads) thread.join();
}

/// Opens the rooms, each with a leader.
void FillRooms(const std::filesystem::path& folder) {
    World world(folder);
    for (int i = 0; i < openRooms; ++i) {
        const std::string leader = "player" + std::to_string(i), room = RoomOf(i);
        world.Put("bdcf", room + "/Lead", leader);
        world.Put("bdcf", room + "/Open", 1);
        world.Put("bdcf", room + "/Online/" + leader + "-Ant-FF0000-0", world.Now());
    }
}

/// At the same time, two other players use a second server that nobody attacks. If they have to wait as well, it is the
/// machine that is slow, not the attacked server.
void Measure(const std::filesystem::path& prepared, const Prank& prank) {
    const PassingFolder own, quietFolder;
    const std::filesystem::path& folder = own.path;
    copy(prepared, folder, std::filesystem::copy_options::recursive);
    if (prank.prepare) {
        World world(folder);
        prank.prepare(world);
    }
    const Data had = Look(folder, prank.kept);
    const Served served = Serve(folder), quiet = Serve(quietFolder.path);
    {
        Honest honest(served.ports[0]), undisturbed(quiet.ports[0]);
        Neighbour neighbour;
        const Mischief guest{served.ports[0], served.ports[1], honest.writer.id};
        honest.listener.ListenTo(guest.Come().id);
        const long before = Held(served.process, "VmRSS");
        std::thread rogue([&] {
            // Real attackers have machines of their own. These, and the threads they start, only get what is left.
            setpriority(PRIO_PROCESS, static_cast<id_t>(gettid()), 19);
            prank.play(guest);
        }),
            beside([&] { undisturbed.PlayUntil(guest.end); }),
            next([&] { neighbour.ComeUntil(guest.end, guest, prank.encrypted); });
        honest.PlayUntil(guest.end);
        next.join();
        beside.join();
        rogue.join();
        std::this_thread::sleep_for(std::chrono::seconds(1));
        const bool sentAway = honest.writer.sentAway || honest.listener.sentAway;
        std::printf(
            "%-26s others hear in %5.2f ms (99 of 100 within %5.2f, in a quiet world %5.2f; all within %.0f)%s; a "
            "neighbour is in after %.0f ms; %ld MB more, then %ld\n",
            prank.name, honest.Within(50), honest.Within(99), undisturbed.Within(99), honest.delays.back(),
            sentAway ? ", and are sent away" : "", neighbour.Longest(), Held(served.process, "VmHWM") - before,
            Held(served.process, "VmRSS") - before);
    }
    Network::Stop();
    for (const pid_t process : {served.process, quiet.process}) {
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }
    for (const std::string& place : prank.kept) {
        const Data now = Look(folder, {place});
        if (now.At(place) != had.At(place))
            std::printf("    %s has changed to %.200s\n", place.c_str(), now.At(place).Json().c_str());
    }
    std::fflush(stdout);
}

}  // namespace

/// In a process of its own, since the network of a process can't be changed back.
static void MeasureIPv6Home(const std::filesystem::path& prepared) {
    std::fflush(stdout);
    const pid_t process = fork();
    if (process == 0) {
        const Prank prank = PrankFromIPv6Home();
        MoveToIPv6Home() ? Measure(prepared, prank) : void(std::printf("%-26s only for root\n", prank.name));
        std::fflush(stdout);
        _exit(0);
    }
    waitpid(process, nullptr, 0);
}

void BenchAbuse() {
    std::signal(SIGPIPE, SIG_IGN);  // from encrypted connections that the server has closed
    const PassingFolder folder;
    FillLists(folder.path, playersInLists);
    AddMembers(folder.path);
    FillRooms(folder.path);
    MeasureIPv6Home(folder.path);
    for (const auto& pranks :
         {PranksAtTheDoor(), PranksOfOne(), PranksOfMany(), PranksInRooms(), PranksInClans(), PranksInRaids()}) {
        for (const Prank& prank : pranks) Measure(folder.path, prank);
    }
    Measure(folder.path, {"all that one guest can do", DoAllOfIt});
}
