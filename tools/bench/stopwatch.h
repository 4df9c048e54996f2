#pragma once

#include <chrono>

/// How long a call takes.
template <class Call>
double Milliseconds(Call call) {
    const auto start = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}
