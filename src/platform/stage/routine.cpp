/*
 * Runs coroutines as tasks that belong to components. Start runs a routine up to its first wait;
 * the awaiters note in its Task which coroutine waits and until when, and RunDue later resumes
 * that one. A child routine shares its parent's task and is held in the parent's frame, so
 * destroying the root ends the whole chain. A stopped task stays in the list until RunDue or Clear
 * removes it, so that indexes hold while routines run.
 */
#include "platform/stage/routine.h"

#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

// The promises point to it without owning it, so RunDue drops it only after `root` has been
// destroyed.
struct Routine::Task {
    Component* owner;  // stops its tasks before it is deleted
    Handle root;       // the routine that was started
    Handle leaf;       // the innermost one that waits
    bool waitsForTime = false;
    decltype(WaitForTime::clock) clock = WaitForTime::Game;
    double due = 0;
    uint64_t begun = 0;    // the frame in which the wait began
    double overshoot = 0;  // of the wait that ended in frame `overshootAt`
    uint64_t overshootAt = 0;
    bool running = false;
    bool stopped = false;
};

namespace {

using Task = Routine::Task;

constexpr double tolerance = 1e-6;  // seconds; the rounding error of summed waits stays below it

std::vector<std::shared_ptr<Task>> tasks;

struct RealTimer {
    double due;
    Handler answer;
};
std::vector<RealTimer> timers;

/// How long ago a wait should have ended; negative while it goes on.
double Late(const Task& task) {
    if (task.clock == Routine::WaitForTime::Frame) return 0;
    return (task.clock == Routine::WaitForTime::Real ? Clock::Real() : Clock::Game()) - task.due;
}

// Even a wait of length 0 passes over the frame in which it began. A task that waits for an answer
// has waitsForTime false and is left alone.
bool IsDue(const Task& task) { return task.waitsForTime && task.begun != Clock::Count() && Late(task) >= -tolerance; }

}  // namespace

void Routine::WaitForTime::await_suspend(Handle handle) const {
    Task& task = *handle.promise().task;
    // Must be read before task.clock changes below. If a wait of 0.1 s was due at 1.00 and ended
    // at 1.01, the overshoot is 0.01; the next 0.1 s, begun in the same frame, are due at 1.01 +
    // 0.1 - 0.01 = 1.10.
    const bool goesOn = task.overshootAt == Clock::Count() && task.clock == clock;
    task.leaf = handle;
    task.waitsForTime = true;
    task.clock = clock;
    task.begun = Clock::Count();
    task.due = (clock == Real ? Clock::Real() : Clock::Game()) + std::max(length, 0.0) - (goesOn ? task.overshoot : 0);
}

Routine::Handle Routine::WaitForChild::await_suspend(Handle parent) const {
    auto& promise = child.handle.promise();
    // The child joins the parent's task and becomes its leaf; returning its handle starts it at
    // once.
    promise.task = parent.promise().task;
    promise.parent = parent;
    promise.task->leaf = child.handle;
    return child.handle;
}

std::coroutine_handle<> Routine::promise_type::Finish::await_suspend(Handle handle) const noexcept {
    const auto& promise = handle.promise();
    // Without a parent this is the root: control goes back to Resume, which sees done() and ends
    // the task.
    if (!promise.parent) return std::noop_coroutine();
    promise.task->leaf = promise.parent;
    return promise.parent;
}

// Passes the error on to Resume, which logs it and ends the whole task.
void Routine::promise_type::unhandled_exception() { throw; }

void Routine::promise_type::ResumeAfterAnswer() {
    task->leaf = Handle::from_promise(*this);
    Routines::Resume(*task);
}

bool RoutineHandle::Running() const {
    const auto alive = task.lock();
    return alive && !alive->stopped;
}

void RoutineHandle::Stop() {
    if (const auto alive = task.lock()) Routines::Stop(*alive);
}

RoutineHandle Routines::Start(Component& owner, Routine routine) {
    RoutineHandle name;
    if (!owner.owner.InScene()) return name;
    auto task = std::make_shared<Task>();
    task->owner = &owner;
    // The task takes the coroutine over, so that the Routine's destructor does not destroy it as
    // well.
    task->root = task->leaf = std::exchange(routine.handle, {});
    task->root.promise().task = task.get();
    ++owner.routines;
    // Listed before its first steps run, so that StopAll finds it if those steps stop the owner's
    // routines.
    tasks.push_back(task);
    name.task = task;
    Resume(*task);
    return name;
}

void Routines::Resume(Task& task) {
    // While this is set, Stop only marks the task, since a coroutine must not be destroyed while
    // it executes. End follows below, once it has suspended.
    task.running = true;
    task.waitsForTime = false;
    bool failed = false;
    try {
        task.leaf.resume();
    } catch (...) {
        failed = true;
        Stage::LogError(*task.owner, "a routine");
    }
    task.running = false;
    if (task.stopped || failed || task.root.done()) End(task);
}

void Routines::Stop(Task& task) {
    if (task.stopped) return;
    task.stopped = true;
    if (!task.running) End(task);
}

void Routines::End(Task& task) {
    task.stopped = true;
    if (!task.root) return;
    --task.owner->routines;
    std::exchange(task.root, {}).destroy();
}

void Routines::StopAll(Component& owner) {
    if (!owner.routines) return;
    for (size_t i = 0, amount = tasks.size(); i < amount; ++i) {
        if (tasks[i]->owner == &owner) Stop(*tasks[i]);
    }
}

void Routines::RunDue() {
    // The amount is fixed, so routines started meanwhile wait for the next call. They may move the
    // list, hence the index and the copied pointer.
    for (size_t i = 0, amount = tasks.size(); i < amount; ++i) {
        const auto task = tasks[i];
        if (task->stopped || !IsDue(*task)) continue;
        const double frame = task->clock == Routine::WaitForTime::Real ? Clock::RealFrame() : Clock::Frame();
        // A wait may end early by the tolerance, which counts as 0; at most one frame is carried
        // over.
        task->overshoot = std::clamp(Late(*task), 0.0, frame);
        task->overshootAt = Clock::Count();
        Resume(*task);
    }
    std::erase_if(tasks, [](const auto& task) { return task->stopped && !task->root; });
}

void Routines::RunRealTimers() {
    for (size_t i = 0; i < timers.size();) {
        if (timers[i].due > Clock::Real() + tolerance) {
            ++i;
            continue;
        }
        // Copied and taken off the list first, since giving the answer may add timers. The index
        // stays, as the next timer has moved into this place.
        const Handler answer = timers[i].answer;
        timers.erase(timers.begin() + static_cast<long>(i));
        answer.Give();
    }
}

void Routines::Clear() {
    // The size is read anew each time, so that routines started by destructors meanwhile are
    // stopped too.
    for (size_t i = 0; i < tasks.size(); ++i) Stop(*tasks[i]);
    tasks.clear();
    timers.clear();
}

Handler AfterRealSeconds(float seconds) {
    Handler answer;
    timers.push_back({Clock::Real() + seconds, answer});
    return answer;
}

void HandlerHome::DropHandlers() {
    while (!waiting.empty()) {
        const auto handle = waiting.back();
        waiting.pop_back();
        handle.destroy();
    }
}
