#pragma once

#include <cstdint>
#include <future>
#include <span>
#include <string>
#include <vector>

#include "platform/picture/drawn.h"
#include "platform/stage/single.h"

/// What a developer tries by hand: ratings, clocks of other machines, notifications, a blend of colours. None of it
/// touches a colony or a world. TestPanel has a row for each.
class TestScript : public Single<TestScript> {
public:
    // --- Numbers ---
    /// What a raid that destroyed `porc` percent would change in two ratings. The lines say so in the log, too.
    /// With `old` the scores of both add a bonus.
    static std::vector<std::string> CheckElo(int eelo, int pelo, int escore, int pscore, float porc, bool old);
    /// A speed with so many percent more.
    static float GetSpeed(float num, float por) { return num + num * por / 100; }
    /// The lower four bytes, the other way round.
    static uint32_t SwapEndianness(uint64_t x) { return __builtin_bswap32(static_cast<uint32_t>(x)); }

    // --- The time, as others have it ---
    /// Milliseconds since 1900, or the error that ended the query: within 5 seconds, and beside the frames.
    using NetworkTime = std::future<int64_t>;
    struct TimeQuery {
        std::string_view name;
        std::string_view server;  ///< whom it asks: "servera", "serverb" or "web"
        int seconds;              ///< at most
        NetworkTime (*ask)(const std::string& address, int seconds);
    };
    static std::span<const TimeQuery> TimeQueries();

    // --- Notifications of the desktop ---
    static void ShowNoti(const std::string& title, const std::string& texto, int seconds, int id);
    static void CancelNoti(int id);

    // --- Colours ---
    float duration = 15;      ///< game seconds from one colour to the next
    float smoothness = 0.2f;  ///< game seconds between two steps
    Colour dawn, night;
    /// What wears this tint turns from white to `dawn`, and then to `night`.
    Routine LerpColor();

private:
    Routine Blend(Colour from, Colour to);
    Colour& mat = Tint::Named("testmat");
};
