#pragma once

#include <optional>
#include <string>

#include "platform/services/accounts.h"

/// From the title into an account.
class SignIn {
public:
    struct Outcome {
        enum How {
            Entered,    ///< `Puntos` knows the player: on to the loading scene
            Cancelled,  ///< by the player
            Failed,     ///< however often it was tried
            Offline,    ///< nobody answers
        } how = Entered;
        std::string error;  ///< one line for the player
    };

    /// The way in which somebody signed in on this device before.
    static std::optional<Provider> LastProvider();
    /// Whether the title offers this one.
    static bool Offers(Provider provider);

    /// Quietly: nobody is asked who has signed in here before; if that fails, the provider's dialog opens after all.
    static Answer<Outcome> With(Provider provider, bool quietly);
};
