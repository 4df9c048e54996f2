#pragma once

#include "platform/stage/single.h"

class GameWindow;

/// The crab that joins the army at Christmas: for three wins with friends on its beach, and a token that attracted
/// creatures bring. A card in the feast's window opens the way there.
class ChristmasCrab : public Single<ChristmasCrab> {
public:
    static constexpr int tokenprogress = 5;  ///< creatures attracted for a token
    static constexpr int xprogress = 3;      ///< wins for a crab
    static constexpr int maxtotal = 8;       ///< crabs of one feast, with the tokens for them

    void Started() override;

    /// A creature of the feast was attracted. What saves that saves this, too.
    static void CountAttraction();
    /// Whether another win still counts: three wait for their crab first.
    static bool WantsWins();

private:
    void ClickCoop();
    /// Writes bars and tokens anew.
    void UpdateXcrabInfo();
    Handler AddXCrab();

    Ref<GameWindow> window;
};
