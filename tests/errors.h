#pragma once

#include <string>
#include <string_view>
#include <vector>

/// A test fails when a handler of the game ends with an error, unless one of these lives: it expects them and keeps
/// them.
class ExpectErrors {
public:
    ExpectErrors();
    ~ExpectErrors();
    ExpectErrors(const ExpectErrors&) = delete;

    /// Was there one that tells both?
    bool Heard(std::string_view where, std::string_view what) const;
    std::vector<std::string> errors;
};
