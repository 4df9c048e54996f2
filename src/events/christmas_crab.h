#pragma once

#include "platform/stage/single.h"

class GameWindow;

/// The crab that joins the army at Christmas. It costs three wins with friends on its beach, and a token, which the
/// player earns by attracting creatures. A card in the Christmas event's window leads there.
class ChristmasCrab : public Single<ChristmasCrab> {
public:
    static constexpr int tokenprogress = 5;  ///< creatures attracted for a token
    static constexpr int xprogress = 3;      ///< wins for a crab
    static constexpr int maxtotal = 8;       ///< crabs in one Christmas event, unused tokens included

    void Started() override;

    /// To be called when the seasonal event's creature was attracted. The caller saves the result.
    static void CountAttraction();
    /// Whether another win would count. After three wins, the player has to take the crab first.
    static bool WantsWins();

private:
    void ClickCoop();
    /// Refreshes bars and tokens.
    void UpdateXcrabInfo();
    Handler AddXCrab();

    Ref<GameWindow> window;
};
