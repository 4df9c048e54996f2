#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

/// Logs the error that ended a handler or routine; called from a catch block.
void LogHandlerError(std::string_view where);
/// Called with each of these errors as well; tests set it, to fail on errors that they did not expect.
extern std::function<void(const std::string& error)> heardError;

/// Owns the waiting handlers of one component (or of anything else that may end before its answers come).
class HandlerHome {
public:
    HandlerHome() = default;
    HandlerHome(const HandlerHome&) {}
    HandlerHome& operator=(const HandlerHome&) { return *this; }
    ~HandlerHome() { DropHandlers(); }

    /// Ends all that still wait. Must not be called while one of them runs.
    void DropHandlers();
    /// Calls LogHandlerError with this object's name.
    virtual void LogError() const { LogHandlerError("a waiting handler"); }

private:
    template <class T>
    friend class Answer;
    std::vector<std::coroutine_handle<>> waiting;
};

/// A result that comes later: of a read, a sign-in, a press that checks with the server first.
///
/// An answer is made by a function that uses `co_await` and `co_return`, or by hand: keep an `Answer<T>`,
/// return a copy, and `Give` it its value later (on the main thread, at the point of the frame where answers arrive).
/// Waiting for an answer that is already there does not yield. A function that is a member of a component ends
/// silently with it; a class that is no HandlerHome must outlive its waiting functions.
///
/// Keep `co_await` out of conditions: GCC 12 may evaluate an operand twice, or crash in a function without variables.
///
///     const bool sure = co_await Asked();
///     if (!sure) co_return;
template <class T>
class Answer {
    static constexpr bool empty = std::is_void_v<T>;
    using Value = std::conditional_t<empty, std::monostate, T>;

    struct Waiter {
        std::function<void()> resume;
        const void* who;
    };
    struct State {
        std::optional<Value> value;
        std::exception_ptr error;
        std::vector<Waiter> waiters;

        bool Done() const { return value || error; }
        void Wake() {
            while (!waiters.empty()) {
                auto resume = std::move(waiters.front().resume);
                waiters.erase(waiters.begin());
                try {
                    resume();
                } catch (...) {  // must not reach the code that gives the answer
                    LogHandlerError("an answer");
                }
            }
        }
    };
    std::shared_ptr<State> state = std::make_shared<State>();

public:
    using ValueType = T;

    Answer() = default;
    /// An answer that is there from the start.
    Answer(Value value) requires(!empty) { state->value = std::move(value); }

    bool Ready() const { return state->Done(); }
    /// The value; only when `Ready`.
    const Value& Get() const {
        if (state->error) std::rethrow_exception(state->error);
        return *state->value;
    }

    /// The first value counts, later ones are ignored.
    void Give(Value value = {}) const {
        if (state->Done()) return;
        auto kept = state;
        kept->value = std::move(value);
        kept->Wake();
    }

    /// Calls `then` when the answer comes, at once if it is there.
    void Then(std::function<void(const Value&)> then) const {
        if (Ready()) return state->error ? void() : then(*state->value);
        state->waiters.push_back({[kept = std::weak_ptr<State>(state), then = std::move(then)] {
                                      auto state = kept.lock();
                                      if (state && state->value) then(*state->value);
                                  },
                                  nullptr});
    }

    struct Wait {
        std::shared_ptr<State> state;
        ~Wait() {
            std::erase_if(state->waiters, [this](const Waiter& waiter) { return waiter.who == this; });
        }
        bool await_ready() const { return state->Done(); }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> handle) {
            if constexpr (requires { handle.promise().ResumeAfterAnswer(); }) {
                state->waiters.push_back({[handle] { handle.promise().ResumeAfterAnswer(); }, this});
            } else {
                state->waiters.push_back({[handle] { handle.resume(); }, this});
            }
        }
        T await_resume() const {
            if (state->error) std::rethrow_exception(state->error);
            if constexpr (!empty) return *state->value;
        }
    };
    Wait operator co_await() const { return {state}; }

    // --- An answer made by a function with co_await in it ---

    struct Common {
        std::shared_ptr<State> state = std::make_shared<State>();
        HandlerHome* home = nullptr;

        Common() = default;
        template <class Self, class... Arguments>
        explicit Common(Self& self, Arguments&...) {
            if constexpr (std::is_base_of_v<HandlerHome, Self>) home = &self;
        }
        Answer get_return_object() {
            Answer answer;
            answer.state = state;
            return answer;
        }
        std::suspend_never initial_suspend() const noexcept { return {}; }
        void unhandled_exception() {
            home ? home->LogError() : LogHandlerError("a waiting handler");
            state->error = std::current_exception();
        }
    };

    // Resumes the waiting callers only after the function's own variables are destroyed: a lock that it held is free.
    template <class Promise>
    struct Finish {
        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<Promise> handle) const noexcept {
            auto state = handle.promise().state;
            if (HandlerHome* home = handle.promise().home) std::erase(home->waiting, std::coroutine_handle<>(handle));
            handle.destroy();
            state->Wake();
        }
        void await_resume() const noexcept {}
    };

    struct WithValue : Common {
        using Common::Common;
        void return_value(Value value) { this->state->value = std::move(value); }
    };
    struct WithoutValue : Common {
        using Common::Common;
        void return_void() { this->state->value.emplace(); }
    };
    struct promise_type : std::conditional_t<empty, WithoutValue, WithValue> {
        using Base = std::conditional_t<empty, WithoutValue, WithValue>;
        promise_type() { Enter(); }
        template <class Self, class... Arguments>
        explicit promise_type(Self& self, Arguments&... arguments) : Base(self, arguments...) {
            Enter();
        }
        void Enter() {
            if (this->home) this->home->waiting.push_back(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        Finish<promise_type> final_suspend() const noexcept { return {}; }
    };
};

/// A press or another call that may have to wait for an answer, while its caller does not wait for it.
using Handler = Answer<void>;

/// The answer, or `nullopt` if it takes longer than `realSeconds`. A late answer is ignored.
template <class T>
Answer<std::optional<T>> Within(float realSeconds, Answer<T> answer);

/// Ends after real seconds, whatever the game's time does.
Handler AfterRealSeconds(float seconds);

template <class T>
Answer<std::optional<T>> Within(float realSeconds, Answer<T> answer) {
    Answer<std::optional<T>> first;
    answer.Then([first](const T& value) { first.Give(value); });
    if (!first.Ready()) AfterRealSeconds(realSeconds).Then([first](auto) { first.Give(std::nullopt); });
    return first;
}
