#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "platform/stage/answer.h"

class Component;

/// A wait in game seconds, for `co_await` inside a Routine. It never ends in the frame in which it began. The time by
/// which it was too long, up to one frame, is taken off the next wait: many short waits take as long as one long wait.
struct Seconds {
    explicit constexpr Seconds(double seconds) : length(seconds) {}
    double length;
};
/// The same on the real clock, which the time scale does not touch.
struct RealSeconds {
    explicit constexpr RealSeconds(double seconds) : length(seconds) {}
    double length;
};
struct NextFrame {};

/// A sequence of steps over time: a function that returns a Routine and waits with `co_await` for seconds, the next
/// frame, an answer or another routine. It does nothing until a component starts it with `Start(...)`.
/// Arguments are copied into it; a lambda's captures are not (they die with the lambda): pass them as arguments.
class Routine {
public:
    struct Task;
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct WaitForChild;
    struct WaitForTime {
        double length;
        enum { Game, Real, Frame } clock;
        bool await_ready() const noexcept { return false; }
        void await_suspend(Handle handle) const;
        void await_resume() const noexcept {}
    };

    struct promise_type {
        Task* task = nullptr;
        Handle parent;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() const noexcept { return {}; }
        struct Finish {
            bool await_ready() const noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle handle) const noexcept;
            void await_resume() const noexcept {}
        };
        Finish final_suspend() const noexcept { return {}; }
        void return_void() const noexcept {}
        void unhandled_exception();
        void ResumeAfterAnswer();

        WaitForTime await_transform(Seconds wait) const { return {wait.length, WaitForTime::Game}; }
        WaitForTime await_transform(RealSeconds wait) const { return {wait.length, WaitForTime::Real}; }
        WaitForTime await_transform(NextFrame) const { return {0, WaitForTime::Frame}; }
        WaitForChild await_transform(Routine child) const;
        template <class T>
        typename Answer<T>::Wait await_transform(const Answer<T>& answer) const {
            return answer.operator co_await();
        }
    };

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

private:
    friend class Routines;
    explicit Routine(Handle handle) : handle(handle) {}
    Handle handle;
};

struct Routine::WaitForChild {
    Routine child;
    bool await_ready() const noexcept { return false; }
    Handle await_suspend(Handle parent) const;
    void await_resume() const noexcept {}
};

inline Routine::WaitForChild Routine::promise_type::await_transform(Routine child) const { return {std::move(child)}; }

/// Refers to a started routine, and may be kept after that has ended.
class RoutineHandle {
public:
    bool Running() const;
    /// Stopping one that has ended, or none, does nothing.
    void Stop();

private:
    friend class Routines;
    std::weak_ptr<Routine::Task> task;
};

/// All running routines; the stage drives them once a frame.
class Routines {
public:
    static RoutineHandle Start(Component& owner, Routine routine);
    static void StopAll(Component& owner);
    /// Continues those whose wait is over, in the order in which they were started.
    static void RunDue();
    /// Ends the waits of AfterRealSeconds.
    static void RunRealTimers();
    static void Clear();

private:
    friend struct Routine::promise_type;
    friend class RoutineHandle;
    static void Resume(Routine::Task& task);
    static void Stop(Routine::Task& task);
    static void End(Routine::Task& task);
};
