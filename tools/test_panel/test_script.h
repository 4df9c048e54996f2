#pragma once

#include <cstdint>
#include <future>
#include <span>
#include <string>
#include <vector>

#include "platform/picture/drawn.h"
#include "platform/stage/single.h"

/// What developers try out by hand: ratings, clocks of other machines, notifications, a blend of colours. Nothing here
/// changes a colony or the server's data. TestPanel has a row for each operation.
class TestScript : public Single<TestScript> {
public:
    // --- Numbers ---
    /// How a raid that destroyed `porc` percent would change the ratings of both players. The returned lines are also
    /// logged. With `old`, there is a bonus that depends on the scores of both.
    static std::vector<std::string> CheckElo(int eelo, int pelo, int escore, int pscore, float porc, bool old);
    /// The speed `num`, increased by `por` percent.
    static float GetSpeed(float num, float por) { return num + num * por / 100; }
    /// The lower four bytes, in reverse order.
    static uint32_t SwapEndianness(uint64_t x) { return __builtin_bswap32(static_cast<uint32_t>(x)); }

    // --- The time on other machines ---
    /// Milliseconds since 1900, or the error that ended the query. Ready within 5 seconds; the game goes on meanwhile.
    using NetworkTime = std::future<int64_t>;
    struct TimeQuery {
        std::string_view name;
        std::string_view server;  ///< the field with its address: "servera", "serverb" or "web"
        int seconds;              ///< time limit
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
    /// Everything drawn with the tint "testmat" turns from white to `dawn`, and then to `night`.
    Routine LerpColor();

private:
    Routine Blend(Colour from, Colour to);
    Colour& mat = Tint::Named("testmat");
};
