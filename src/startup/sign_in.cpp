/*
 * Turns a provider's credential into a signed-in account and records it in Puntos and in this
 * device's settings. With gets the credential, hands it to the server and tries again after a
 * failure, while a cancelled dialog or a silent server ends it at once. The table of ways ties
 * each provider to its login flag and to the setting that may hide it.
 */
#include "startup/sign_in.h"

#include <spdlog/spdlog.h>

#include "platform/services/device.h"
#include "platform/services/services.h"
#include "state/account.h"

namespace {

// These come after the first attempt, so there are at most four.
constexpr int retries = 3;
constexpr float patience = 10;  // seconds for the server to look the player up

struct Way {
    Provider provider;
    bool* flag;
    std::string_view setting{};  // if there is one, this way is only offered on devices where it is 1
};
constexpr Way ways[] = {
    {Provider::Google, &Puntos.account.userislogged},
    {Provider::Facebook, &Puntos.account.userislogged},
    {Provider::Apple, &Puntos.account.userisloggedios, "applesignin"},
};
const Way& WayOf(Provider provider) { return *std::ranges::find(ways, provider, &Way::provider); }

void Enter(const Way& way, const Account& account) {
    Puntos.account.guest = false;
    *way.flag = true;
    Puntos.account.fbid = account.id;
    // LastProvider reads this back. It is the enum's number, so renumbering Provider would change
    // the meaning of settings already kept.
    Settings::Set("logmethod", static_cast<int>(way.provider));
}

/// The quiet way fails if nobody has signed in on this device yet. Then the provider's dialog opens.
Answer<Credential> Ask(Provider provider, bool quietly) {
    if (quietly) {
        const Credential known = co_await SignInKit::For(provider).SignIn(true);
        if (known) co_return known;
    }
    co_return co_await SignInKit::For(provider).SignIn(false);
}

}  // namespace

std::optional<Provider> SignIn::LastProvider() {
    const int kept = Settings::Whole("logmethod");
    const auto way = std::ranges::find(ways, static_cast<Provider>(kept), &Way::provider);
    // The check against the end must come first, since the rest dereferences way. A provider that
    // this device doesn't offer gives nothing, even if it was the last one.
    return way != std::end(ways) && Offers(way->provider) ? std::optional(way->provider) : std::nullopt;
}

bool SignIn::Offers(Provider provider) {
    const std::string_view setting = WayOf(provider).setting;
    return setting.empty() || Settings::Whole(setting) == 1;
}

Answer<SignIn::Outcome> SignIn::With(Provider provider, bool quietly) {
    const bool connected = co_await Services::Reachable();
    if (!connected) co_return Outcome{Outcome::Offline};
    std::string error;
    for (int attempt = 0; attempt <= retries; ++attempt) {
        // After a failure the dialog opens directly, instead of handing in the same quiet sign-in
        // again.
        const Credential credential = co_await Ask(provider, quietly && attempt == 0);
        // Checked before the general failure, so that closing the dialog doesn't open it once
        // more.
        if (credential.how == Ended::Cancelled) co_return Outcome{Outcome::Cancelled};
        if (!credential) {
            error = "Login Error-G " + credential.why;
        } else {
            // The outer result is empty if no answer came within 10 seconds, and that isn't
            // retried. The inner one tells whether the server accepted the credential.
            const auto signedIn = co_await Within(patience, Accounts::SignIn(provider, credential));
            if (!signedIn) co_return Outcome{Outcome::Offline};
            if (*signedIn) {
                Enter(WayOf(provider), signedIn->account);
                co_return Outcome{};
            }
            error = "Login Error DBEx:" + signedIn->why;
        }
        spdlog::warn("{}", error);
    }
    co_return Outcome{Outcome::Failed, error};
}
