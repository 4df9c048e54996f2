#include "startup/side_entrance.h"

#include <spdlog/spdlog.h>

#include "persistence/outbox.h"
#include "platform/services/services.h"
#include "platform/stage/stage.h"
#include "startup/remote_config.h"
#include "startup/sign_in.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/garden.h"
#include "state/stocks.h"

namespace {

/// Makes the player, who has signed in, the leader of a test room with the great frog.
void BecomeTester() {
    constexpr int leader = 1, publicRoom = 2, frog = 3;
    Puntos.account.nickname = "VarnholtMac";
    Services::Put("us1", "SocNicks/varnholtmac", Puntos.account.fbid);  // allowed, since this is the player's own world
    Puntos.stock.gems = 500;
    Puntos.chambers[Chamber::Queen].level = 12;
    Puntos.garden.activepet = std::make_shared<Pet>();
    Puntos.garden.activepet->name = "Varnholt";
    Puntos.garden.activepet->color = "000000";
    Puntos.garden.activepet->level = 3;
    Puntos.garden.activepet->stat1 = 1;
    Puntos.garden.activepet->stat2 = 2;
    Puntos.coop.frogtestmode = true;
    Puntos.coop.cooprank = leader;
    Puntos.coop.coopmode = publicRoom;
    Puntos.coop.coopbd = 1;
    Puntos.coop.cooproom = frog;
    Puntos.coop.coopname = "TEST";
    Puntos.coop.coopleaderid = Puntos.account.fbid;
}

struct Row {
    std::string_view name;
    bool alone = false;  ///< only in the player's own world
    bool asks = true;    ///< signs in and reads the operators' settings first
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

/// Signs in with this device's account, or a new one, and opens the scene.
Routine SideEntrance::Enter() {
    const auto entering = SignIn::With(SignIn::LastProvider().value_or(Provider::Google), true);
    const SignIn::Outcome outcome = co_await entering;
    if (outcome.how != SignIn::Outcome::Entered) {
        spdlog::error("Signing in failed: {}", outcome.error);
        co_return Stage::Quit();
    }
    const auto asked = (Outbox::Shared() / "MyVars").Read();
    const Reading config = co_await asked;
    if (!config || !RemoteConfig::Take(config.value)) co_return Stage::Quit();
    if (wanted->prepare) wanted->prepare();
    // The way home ends the game: on the map, an empty colony would be saved over the player's own.
    Stage::TeachScene("Scene01", Stage::Quit);
    Stage::OpenScene(wanted->name);
}
