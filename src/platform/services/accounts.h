#pragma once

#include <cstdint>
#include <string>

#include "platform/services/ended.h"
#include "platform/stage/answer.h"

/// The service that a player signs in with. The numbers are stored in the device setting "logmethod".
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
    /// `quietly`: without asking the player; fails if nobody has signed in on this device yet.
    virtual Answer<Credential> SignIn(bool quietly) = 0;
    virtual void SignOut() {}

    static SignInKit& For(Provider provider);
    /// Replaces a provider's kit; null restores its own.
    static void Replace(Provider provider, SignInKit* kit);
};

/// Signs the player in to the server with a provider's credential.
class Accounts {
public:
    /// Ends as cancelled or failed when the credential did.
    static Answer<SignedIn> SignIn(Provider provider, const Credential& credential);
    /// Null when nobody is signed in.
    static const Account* Current();
    static void SignOut();
    /// Forgets the account, as at the start of the process, without telling the server.
    static void Reset();
};
