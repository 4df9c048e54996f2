#include "startup/sign_in.h"

#include "loading_fixture.h"
#include "platform/services/device.h"
#include "state/account.h"

namespace {

using Outcome = SignIn::Outcome;

/// Answers each sign-in with the next of the given endings. When there are none left, signing in succeeds.
class Kit : public SignInKit {
public:
    std::vector<Ended::How> quiet, open;
    int quietly = 0, openly = 0;

    Answer<Credential> SignIn(bool quietly) override {
        auto& endings = quietly ? quiet : open;
        ++(quietly ? this->quietly : openly);
        if (endings.empty()) return Credential{{}, std::string(64, 'a'), "Ann", "ann@example.com"};
        const Ended::How how = endings.front();
        endings.erase(endings.begin());
        return Credential{{how, "no luck"}};
    }
};

class SignInTest : public LoadingTest {
protected:
    Kit kit;
    SignInTest() {
        StartGame();
        SignInKit::Replace(Provider::Google, &kit);
    }
    ~SignInTest() override { SignInKit::Replace(Provider::Google, nullptr); }
};

constexpr Ended::How failed = Ended::Failed, cancelled = Ended::Cancelled;

}  // namespace

TEST_F(SignInTest, TheDialogOpensWhenTheQuietWayFailsAndIsTriedThreeTimesMore) {
    const struct {
        const char* what;
        bool quietly;
        std::vector<Ended::How> quiet, open;
        Outcome::How how;
        int timesQuiet, timesOpen;
    } cases[] = {
        {"known here", true, {}, {}, Outcome::Entered, 1, 0},
        {"known elsewhere", true, {failed}, {}, Outcome::Entered, 1, 1},
        {"third retry", false, {}, {failed, failed, failed}, Outcome::Entered, 0, 4},
        {"one too many", false, {}, {failed, failed, failed, failed}, Outcome::Failed, 0, 4},
        {"dialog closed", true, {failed}, {cancelled}, Outcome::Cancelled, 1, 1},
    };
    for (const auto& row : cases) {
        kit = Kit();
        kit.quiet = row.quiet;
        kit.open = row.open;
        Puntos.StartAfresh();
        Settings::Delete("logmethod");
        const Outcome outcome = Wait(SignIn::With(Provider::Google, row.quietly));
        EXPECT_EQ(outcome.how, row.how) << row.what;
        EXPECT_EQ(std::pair(kit.quietly, kit.openly), std::pair(row.timesQuiet, row.timesOpen)) << row.what;
        EXPECT_EQ(outcome.error, row.how == Outcome::Failed ? "Login Error-G no luck" : "") << row.what;
        const bool entered = row.how == Outcome::Entered;
        EXPECT_EQ(Puntos.account.userislogged, entered) << row.what;
        EXPECT_EQ(SignIn::LastProvider(), entered ? std::optional(Provider::Google) : std::nullopt) << row.what;
    }
}

TEST_F(SignInTest, WhileOfflineThePlayerIsNotAsked) {
    Services::SetOffline(true);
    EXPECT_EQ(Wait(SignIn::With(Provider::Google, false)).how, Outcome::Offline);
    EXPECT_EQ(kit.openly, 0);
}

TEST_F(SignInTest, AppleIsThereOnlyWhereASettingOffersIt) {
    Settings::Set("logmethod", 1);
    EXPECT_FALSE(SignIn::LastProvider());
    Settings::Set("applesignin", 1);
    EXPECT_EQ(SignIn::LastProvider(), Provider::Apple);
    ASSERT_EQ(Wait(SignIn::With(Provider::Apple, false)).how, Outcome::Entered);
    EXPECT_TRUE(Puntos.account.userisloggedios);
    EXPECT_FALSE(Puntos.account.userislogged);
}
