#pragma once

#include <algorithm>
#include <chrono>
#include <mutex>

/// A budget that refills steadily. It may be overdrawn; the spender then waits until it is back above zero.
/// Thread-safe.
class Allowance {
public:
    struct Terms {
        double most;    ///< that can be saved up
        double refill;  ///< per second
    };
    Allowance(Terms terms) : terms(terms), left(terms.most) {}

    void Spend(double cost) {
        const std::lock_guard held(mutex);
        Refill();
        left -= cost;
    }
    /// How long to wait until more may be spent.
    std::chrono::milliseconds Wait() {
        const std::lock_guard held(mutex);
        Refill();
        return std::chrono::milliseconds(left >= 0 ? 0 : 1 + static_cast<int64_t>(-left / terms.refill * 1000));
    }
    bool Full() {
        const std::lock_guard held(mutex);
        Refill();
        return left == terms.most;
    }

private:
    void Refill() {
        const auto now = std::chrono::steady_clock::now();
        const std::chrono::duration<double> passed = now - std::exchange(refilledAt, now);
        left = std::min(left + passed.count() * terms.refill, terms.most);
    }

    std::mutex mutex;
    const Terms terms;
    double left;
    std::chrono::steady_clock::time_point refilledAt = std::chrono::steady_clock::now();
};
