#pragma once

#include <optional>
#include <string>

#include "platform/services/accounts.h"

/// Signs the player in to an account.
class SignIn {
public:
    struct Outcome {
        enum How {
            Entered,    ///< `Puntos` knows the player: on to the loading scene
            Cancelled,  ///< by the player
            Failed,     ///< however often it was tried
            Offline,    ///< the server doesn't answer
        } how = Entered;
        std::string error;  ///< one line for the player
    };

    /// The provider with which a player last signed in on this device.
    static std::optional<Provider> LastProvider();
    /// Whether the title offers this one.
    static bool Offers(Provider provider);

    /// `quietly`: a player who has signed in here before isn't asked again. If that fails, the provider's dialog opens
    /// after all.
    static Answer<Outcome> With(Provider provider, bool quietly);
};
