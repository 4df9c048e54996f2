#pragma once

/// The crab that joins the army at Christmas: for three wins with friends, and a token.
class ChristmasCrab {
public:
    static constexpr int tokenprogress = 5;  ///< creatures attracted for a token
    static constexpr int xprogress = 3;      ///< wins for a crab
    static constexpr int maxtotal = 8;       ///< crabs of one feast, with the tokens for them

    /// A creature of the feast was attracted. What saves that saves this, too.
    static void CountAttraction();
};
