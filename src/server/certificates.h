#pragma once

#include <array>
#include <chrono>
#include <climits>
#include <filesystem>
#include <string>

#include "server/wire.h"

/// For connections to servers, which have to prove who they are. `authority` names a certificate file to trust besides
/// the system's.
Wire::Certificates TrustFor(const std::string& authority);

/// The certificate of an open world, and its key. Both are read again when they were renewed, as the server may run for
/// longer than they are valid.
class OwnCertificate {
public:
    using Clock = std::chrono::steady_clock;

    /// Throws if the files can't be used. Without a certificate, connections aren't encrypted.
    OwnCertificate(std::string certificate, std::string key);
    /// Null if connections aren't encrypted. While renewed files can't be used, it is the one before.
    const Wire::Certificates& Now(Clock::time_point now = Clock::now());

private:
    using Versions = std::array<std::filesystem::file_time_type, 2>;  // of the certificate and its key
    Versions Written() const;
    void Read();
    void TellIfItRunsOut();

    const std::string file, key;
    Wire::Certificates current;
    Versions used, seen;
    Clock::time_point nextLook, seenAt;
    bool told = false;       // in the log, that the files don't fit
    int toldDays = INT_MAX;  // how many days were left when the log last told that it runs out
};
