#include "startup/side_entrance.h"

#include <spdlog/spdlog.h>

#include "persistence/outbox.h"
#include "platform/services/services.h"
#include "platform/stage/stage.h"
#include "startup/remote_config.h"
#include "startup/sign_in.h"
#include "state/puntos.h"

namespace {

/// Leads a room of the great frog, for trial, under the id that signing in has given.
void BecomeTester() {
    constexpr int leader = 1, publicRoom = 2, frog = 3;
    Puntos.nickname = "VarnholtMac";
    Services::Put("us1", "SocNicks/varnholtmac", Puntos.fbid);  // only its own world is asked to
    Puntos.gems = 500;
    Puntos.queenchamberlv = 12;
    Puntos.activepet = std::make_shared<Pet>();
    Puntos.activepet->name = "Varnholt";
    Puntos.activepet->color = "000000";
    Puntos.activepet->level = 3;
    Puntos.activepet->stat1 = 1;
    Puntos.activepet->stat2 = 2;
    Puntos.frogtestmode = true;
    Puntos.cooprank = leader;
    Puntos.coopmode = publicRoom;
    Puntos.coopbd = 1;
    Puntos.cooproom = frog;
    Puntos.coopname = "TEST";
    Puntos.coopleaderid = Puntos.fbid;
}

struct Row {
    std::string_view name;
    bool alone = false;  ///< only in one's own world
    bool asks = true;    ///< the world: for an account, and for what the operators have set
    void (*prepare)() = nullptr;
};
constexpr Row scenes[] = {{.name = "CoopRoom3", .alone = true, .prepare = BecomeTester},
                          {.name = "TestCoop3"},
                          {.name = "Trailer", .asks = false}};

const Row* wanted = nullptr;

}  // namespace

bool SideEntrance::Knows(std::string_view scene, bool ownWorld) {
    return std::ranges::any_of(scenes, [&](const Row& row) { return row.name == scene && (ownWorld || !row.alone); });
}

void SideEntrance::Open(std::string_view scene) {
    wanted = std::ranges::find(scenes, scene, &Row::name);
    if (!wanted->asks) return Stage::OpenScene(scene);
    Stage::TeachScene("SideEntrance", [] { Stage::Add("sideentrance").Add<SideEntrance>(); });
    Stage::OpenScene("SideEntrance");
}

/// With this device's account, or a new one.
Routine SideEntrance::Enter() {
    const auto entering = SignIn::With(SignIn::LastProvider().value_or(Provider::Google), true);
    const SignIn::Outcome outcome = co_await entering;
    if (outcome.how != SignIn::Outcome::Entered) {
        spdlog::error("Nobody could sign in {}", outcome.error);
        co_return Stage::Quit();
    }
    const auto asked = (Outbox::Shared() / "MyVars").Read();
    const Reading config = co_await asked;
    if (!config || !RemoteConfig::Take(config.value)) co_return Stage::Quit();
    if (wanted->prepare) wanted->prepare();
    // An empty colony would be saved over the player's own.
    Stage::TeachScene("Scene01", Stage::Quit);
    Stage::OpenScene(wanted->name);
}
