#pragma once

#include <string>

/// The outcome of a request to the server or another service outside the game.
struct Ended {
    enum How { Done, Refused, Cancelled, Failed } how = Done;
    std::string why;  ///< for the log, and to tell failures apart

    explicit operator bool() const { return how == Done; }
};
