#pragma once

#include <string>

/// How something that was asked of the outside ended.
struct Ended {
    enum How { Done, Refused, Cancelled, Failed } how = Done;
    std::string why;  ///< for the log, and for who tells one failure from another

    explicit operator bool() const { return how == Done; }
};
