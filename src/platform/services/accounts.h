#pragma once

#include <cstdint>
#include <string>

#include "platform/services/ended.h"
#include "platform/stage/answer.h"

/// Who vouches for a player. The numbers are those of the device setting "logmethod".
enum class Provider { Apple = 1, Google = 2, Facebook = 3 };

/// What a provider hands out for a player who signed in there. Never logged and never shown.
struct Credential : Ended {
    std::string secret;
    std::string name, mail;
};

struct Account {
    std::string id;  ///< the same on every device; longer than 5 characters, only letters and digits
    std::string name, mail;
    int64_t created = 0;  ///< milliseconds since 1970
};

struct SignedIn : Ended {
    Account account;
};

/// The sign-in kit of one provider.
class SignInKit {
public:
    virtual ~SignInKit() = default;
    /// Quietly: without asking the player; fails where nobody has signed in before.
    virtual Answer<Credential> SignIn(bool quietly) = 0;
    virtual void SignOut() {}

    static SignInKit& For(Provider provider);
    /// Puts another kit in the place of a provider's; null: its own again.
    static void Replace(Provider provider, SignInKit* kit);
};

/// Turns a provider's credential into the account that the world knows.
class Accounts {
public:
    /// Ends as cancelled or failed when the credential did.
    static Answer<SignedIn> SignIn(Provider provider, const Credential& credential);
    /// Null when nobody is signed in.
    static const Account* Current();
    static void SignOut();
    /// As at the start of the process; the world is told nothing.
    static void Reset();
};
