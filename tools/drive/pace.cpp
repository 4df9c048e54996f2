#include "tools/drive/pace.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cstdint>
#include <ctime>
#include <dlfcn.h>
#include <limits>
#include <new>
#include <pthread.h>
#include <stdexcept>
#include <sys/mman.h>
#include <sys/syscall.h>
#include <sys/timerfd.h>
#include <unistd.h>

namespace {

// In nanoseconds, as all times here.
constexpr int64_t second = 1'000'000'000, tick = 200'000;
constexpr int64_t longestFrame = second / 20;
// While a game is late, time passes at this share of its speed. It never stops, since that game may be waiting itself.
constexpr double crawls = 0.05;

constexpr int64_t never = std::numeric_limits<int64_t>::max();

/// Shared by all processes. Only `Run` makes it pass.
struct Time {
    double speed = 1;
    std::array<int64_t, CLOCK_BOOTTIME + 1> begun{};  // what the machine's clocks showed at the start
    std::atomic<int64_t> passed = 0;
    std::array<std::atomic<int64_t>, 16> frames;  // when each game began its last frame
};
Time* shared = nullptr;
size_t own = 0;
time_t ahead = 0;  // seconds from the machine's date to the one that is shown

int64_t From(const timespec& time) { return time.tv_sec * second + time.tv_nsec; }
timespec To(int64_t time) { return {time / second, time % second}; }
int64_t Shortened(int64_t time) { return static_cast<int64_t>(static_cast<double>(time) / shared->speed); }

int64_t Machine(clockid_t clock) {
    timespec time{};
    syscall(SYS_clock_gettime, clock, &time);
    return From(time);
}

void Sleep(int64_t machine) {
    const timespec time = To(std::max(machine, tick / 4));
    syscall(SYS_nanosleep, &time, nullptr);
}

bool SomebodyIsLate() {
    const int64_t latest = shared->passed - longestFrame;
    return std::ranges::any_of(shared->frames, [latest](const auto& begun) { return begun < latest; });
}

}  // namespace

void Pace::BeginAtNoon() { ahead = firstMoment / 1000 - Machine(CLOCK_REALTIME) / second; }

void Pace::Begin(double speed) {
    void* memory = mmap(nullptr, sizeof(Time), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::runtime_error("there is no memory left");
    auto* time = new (memory) Time;
    time->speed = speed;
    for (size_t clock = 0; clock < time->begun.size(); ++clock) time->begun[clock] = Machine(static_cast<int>(clock));
    time->begun[CLOCK_REALTIME] += ahead * second;
    for (auto& frame : time->frames) frame = never;
    shared = time;
}

std::jthread Pace::Run() {
    if (!shared) return {};
    return std::jthread([](const std::stop_token& over) {
        for (int64_t before = Machine(CLOCK_MONOTONIC); !over.stop_requested(); Sleep(tick)) {
            const int64_t now = Machine(CLOCK_MONOTONIC), passed = std::min(now - std::exchange(before, now), 5 * tick);
            const double speed = SomebodyIsLate() ? crawls * shared->speed : shared->speed;
            shared->passed += static_cast<int64_t>(static_cast<double>(passed) * speed);
        }
    });
}

void Pace::Join(int game) { own = static_cast<size_t>(game); }

void Pace::Frame() {
    if (shared) shared->frames.at(own) = shared->passed.load();
}

void Pace::Leave() {
    if (shared) shared->frames.at(own) = never;
}

// These take the place of the C library's own, for every library of this process.
extern "C" {

int clock_gettime(clockid_t clock, timespec* time) noexcept {
    const bool ofProcess = clock == CLOCK_PROCESS_CPUTIME_ID || clock == CLOCK_THREAD_CPUTIME_ID;
    if (!shared || ofProcess || clock < 0 || clock > CLOCK_BOOTTIME) {
        const int failed = static_cast<int>(syscall(SYS_clock_gettime, clock, time));
        if (!failed && clock == CLOCK_REALTIME) time->tv_sec += ahead;
        return failed;
    }
    *time = To(shared->begun[static_cast<size_t>(clock)] + shared->passed);
    return 0;
}

int nanosleep(const timespec* time, timespec* rest) {
    if (!shared) return static_cast<int>(syscall(SYS_nanosleep, time, rest));
    const int64_t end = shared->passed + From(*time);
    while (shared->passed < end) Sleep(Shortened(end - shared->passed));
    return 0;
}

// The callers of these two check the clock afterwards, and wait again if it was too early.

int timerfd_settime(int timer, int flags, const itimerspec* time, itimerspec* before) noexcept {
    itimerspec sooner = *time;
    const int64_t wait = From(time->it_value);
    if (shared && !(flags & TFD_TIMER_ABSTIME) && wait > 0) sooner.it_value = To(1 + Shortened(wait));
    return static_cast<int>(syscall(SYS_timerfd_settime, timer, flags, &sooner, before));
}

int pthread_cond_clockwait(pthread_cond_t* condition, pthread_mutex_t* mutex, clockid_t clock, const timespec* end) {
    static const auto wait =
        reinterpret_cast<decltype(&pthread_cond_clockwait)>(dlsym(RTLD_NEXT, "pthread_cond_clockwait"));
    if (!shared) return wait(condition, mutex, clock, end);
    const int64_t left = From(*end) - shared->begun[static_cast<size_t>(clock)] - shared->passed;
    const timespec sooner = To(Machine(clock) + Shortened(std::max(left, int64_t{0})));
    return wait(condition, mutex, clock, &sooner);
}
}
