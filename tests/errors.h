#pragma once

#include <string>
#include <string_view>
#include <vector>

/// A test fails when one of the game's handlers ends with an error. While an `ExpectErrors` exists, it collects such
/// errors instead.
class ExpectErrors {
public:
    ExpectErrors();
    ~ExpectErrors();
    ExpectErrors(const ExpectErrors&) = delete;

    /// Whether one of the errors contains both texts.
    bool Heard(std::string_view where, std::string_view what) const;
    std::vector<std::string> errors;
};
