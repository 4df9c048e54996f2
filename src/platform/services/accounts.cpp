#include "platform/services/accounts.h"

#include <array>
#include <fstream>

#include "platform/services/client.h"
#include "platform/services/device.h"
#include "platform/services/device_file.h"
#include "platform/services/services.h"
#include "platform/stage/digest.h"

namespace {

std::optional<Account> current;

const char* NameOf(Provider provider) {
    return provider == Provider::Apple ? "apple" : provider == Provider::Google ? "google" : "facebook";
}

/// What a server on another machine gets instead of the secret. It is different for each host, so that nobody who hosts
/// a world can sign in as its players elsewhere.
std::string SecretFor(const std::string& host, const std::string& secret) {
    return host.empty() ? secret : Sha256(secret + ' ' + host);
}

/// Stands in for a provider: a random secret in a file that only its owner can read. With a copy of the file in another
/// device's folder, the same player signs in there.
class LocalKit : public SignInKit {
public:
    explicit LocalKit(Provider provider) : name(NameOf(provider)) {}

    Answer<Credential> SignIn(bool quietly) override {
        const std::filesystem::path place = Device::Folder() / (name + ".account");
        if (!std::filesystem::exists(place)) {
            if (quietly) return Credential{{Ended::Failed, "Nobody has signed in on this device"}};
            if (!Create(place)) return Credential{{Ended::Failed, "The account cannot be kept in " + place.string()}};
        }
        std::ifstream file(place);
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        const auto kept = Data::FromJson(text);
        if (!kept || (*kept)["secret"].Text().empty())
            return Credential{{Ended::Failed, "The account's file is broken"}};
        const std::string secret = SecretFor(Services::DistantHost(), (*kept)["secret"].Text());
        return Credential{{}, secret, (*kept)["name"].Text(), (*kept)["mail"].Text()};
    }

private:
    bool Create(const std::filesystem::path& place) const {
        Data account;
        account.Put("secret", RandomHex(32));
        account.Put("name", "Player " + RandomHex(2));
        account.Put("mail", "");
        return WritePrivately(place, account.Json() + '\n');
    }

    std::string name;
};

std::array<SignInKit*, 4> replaced{};

}  // namespace

SignInKit& SignInKit::For(Provider provider) {
    static LocalKit own[] = {LocalKit(Provider::Apple), LocalKit(Provider::Google), LocalKit(Provider::Facebook)};
    const auto number = static_cast<size_t>(provider);
    return replaced[number] ? *replaced[number] : own[number - 1];
}

void SignInKit::Replace(Provider provider, SignInKit* kit) { replaced[static_cast<size_t>(provider)] = kit; }

Answer<SignedIn> Accounts::SignIn(Provider provider, const Credential& credential) {
    if (!credential) return SignedIn{credential, {}};
    Data message;
    message.Put("do", "signin");
    message.Put("provider", NameOf(provider));
    message.Put("secret", credential.secret);
    message.Put("name", credential.name);
    message.Put("mail", credential.mail);
    Answer<SignedIn> signedIn;
    Client::For("local").Ask(message, [message, signedIn](const Data& answer) {
        const Data& account = answer["account"];
        if (!account.Exists()) return signedIn.Give({{Ended::Refused, answer["refused"].Text()}, {}});
        current = {account["id"].Text(), account["name"].Text(), account["mail"].Text(),
                   account["created"].Whole().value_or(0)};
        Client::For("local").IntroduceAs(message);
        signedIn.Give({{}, *current});
    });
    return signedIn;
}

const Account* Accounts::Current() { return current ? &*current : nullptr; }

void Accounts::Reset() { current.reset(); }

void Accounts::SignOut() {
    if (!current) return;
    current.reset();
    Data message;
    message.Put("do", "signout");
    Client::For("local").IntroduceAs({});
    Client::For("local").Ask(message, [](const Data&) {});
}
