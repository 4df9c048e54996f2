/*
 * Takes a signed-in player from the title to the map. `Started` clears what an earlier map left
 * and sets three things going side by side: the search for the IP address, the watch over the
 * connection, and `Load`. `Load` works in a fixed order: configuration, database number, account
 * record, time, colony, raids. A step that fails waits for `ErrorPanel::Stop`, which never
 * returns, so the code after it may count on success. Trying again opens the whole scene anew.
 */
#include "startup/load_puntos.h"

#include <arpa/inet.h>

#include <spdlog/spdlog.h>

#include "persistence/account.h"
#include "persistence/keys.h"
#include "persistence/load.h"
#include "persistence/names.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/playing_device.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/services/services.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "startup/error_panel.h"
#include "startup/loading_screen.h"
#include "startup/remote_config.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/creatures.h"
#include "state/leagues.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/species.h"
#include "state/story_quests.h"
#include "texts/lang.h"
#include "texts/typed.h"

static const Behaviour known("LoadPuntos", Behaviour::Adds<LoadPuntos>);

namespace {

/// What the error panel shows; the parts of a saved colony have codes of their own.
enum NetCode {
    // The panel treats 0 specially: it tells of the connection or a full disk instead of
    // unreadable data.
    noConnection = 0,
    raidsLost = 16,
    configLost = 41,
    indexLost = 42,
    accountLost = 43,
    treeLost = 44,
    timeLost = 45
};

/// Never answers: a function that waits for this ends with the scene.
Handler Forever() { return {}; }

/// Finds out the player's IP address, as the server sees it.
Handler GetIp() {
    // `Started` doesn't wait for this, so a slow answer holds nothing up. After three seconds, or
    // if the text isn't an IPv4 address, `ip` keeps its earlier value.
    const std::optional<std::string> address = co_await Within(3, Services::PublicAddress());
    in_addr parsed;
    if (!address || inet_pton(AF_INET, address->c_str(), &parsed) != 1) co_return;
    Puntos.account.ip = *address;
    std::ranges::replace(Puntos.account.ip, '.', '-');
}

// The `try` covers the whole function, so one unreadable field makes it return false. Fields taken
// before that one stay changed; the caller stops loading then.
bool TakeAccount(const Data& info) try {
    Puntos.clan.clanban = info["Cb"].Exists();
    Puntos.account.firstday = WholeOr(0, info["FirstDay"]);
    Puntos.account.firstimer = WholeOr(0, info["FirstTime"]);
    // A missing name becomes an empty one, which makes `Load` ask for it.
    Puntos.account.nickname = info["nickname"].Exists() ? Decoder(PlainText(info["nickname"])) : "";
    // The rating has no fallback here, so it is only read if `firstimer` isn't 0.
    if (Puntos.account.firstimer) Puntos.leagues.elorating = WholeOf(info["Rating"]);
    return true;
} catch (const Unreadable& error) {
    spdlog::error("The account's record cannot be read: {}", error.what());
    return false;
}

}  // namespace

void LoadPuntos::GenerateUpgrades() {
    // Starts from an empty list, since a second loading in the same process would otherwise add
    // every species twice.
    Puntos.creatures.mejoras.clear();
    for (const Species& species : allSpecies) {
        Puntos.creatures.mejoras.push_back(
            std::make_shared<Upgrades>(Upgrades{.cr = species.id, .profile = species.lab}));
    }
}

void LoadPuntos::GenerateQuests() {
    Puntos.quests.misiones.clear();
    for (const StoryQuest& row : storyQuests) {
        Puntos.quests.misiones.push_back(std::make_shared<Quest>(
            Quest{.quant = row.quant, .rewardid = row.rewardid, .rewardammount = row.rewardammount}));
    }
}

void LoadPuntos::Created() {
    netwpanel = owner.Need<ErrorPanel>("netwpanel");
    // Reopening the scene also gets past `stopped`, which the panel doesn't clear itself.
    netwpanel->again = [] { Stage::OpenScene("LoadingScene"); };
    owner.Need("nickpanel");
    owner.Need<Button>("updatepanel/updatebt").pressed = [] {
        Device::OpenInBrowser(Settings::Text("storepage", "https://burrowick.example/get"));
        Stage::Quit();
    };
    owner.Need<Button>("maintpanel/ok").pressed = Stage::Quit;
}

void LoadPuntos::Started() {
    Clock::scale = 1;                          // a map that was left has stopped the clock
    Puntos.account.resettingprogress = false;  // a reset that was cut off is recognised by its mark in the colony
    Puntos.raid.pendattacks.clear();
    Puntos.raid.pendattackexist = false;
    Puntos.raid.pendattackelo = 0;
    Puntos.creatures.creatures.clear();
    Puntos.account.loading = 0;
    Progress(1);
    GetIp();
    // The watch has to run before `Load` begins, so that a connection lost during any step is
    // noticed.
    Start(netwpanel->CheckNet());
    Load();
}

// What the colony has won before it was loaded again may still wait for the connection.
void LoadPuntos::QuitAsked() {
    if (Online::IsOffline() && !Online::HoldsQuit()) SaveData::SaveAndQuit();
}

// --- From the title to the map ---

Handler LoadPuntos::Load() {
    const bool connected = co_await ErrorPanel::IsConnected();
    if (!connected) co_await netwpanel->Stop(noConnection);
    Progress(2);
    co_await CheckUpdates();
    co_await CheckUserDB();
    Progress(3);

    // Generated before it is known whether there is a colony to load: if `firstimer` isn't 1,
    // `LoadMainData` is skipped and these fresh lists go to the map.
    GenerateUpgrades();
    GenerateQuests();
    const Data info = co_await netwpanel->Read(Outbox::Colony().At("pInfo"), accountLost);
    if (!TakeAccount(info)) co_await netwpanel->Stop(accountLost);
    // `FinishReset` doesn't come back, so the record read above is not used any further.
    if (ColonyAccount::ResetBegan(info)) co_await FinishReset();
    if (Puntos.account.firstimer)
        Puntos.account.currentdb = Puntos.account.userdb;  // a colony that lost its name stays in its database
    // `Load` ends here for a player without a name. It isn't resumed after an answer; the scene
    // has to be opened again.
    if (Puntos.account.nickname.empty()) co_await Ask("nickpanel");

    PlayingDevice::Claim();
    const bool timed = co_await Online::AskTime(Outbox::Colony(), ErrorPanel::patience);
    if (!timed) co_await netwpanel->Stop(timeLost);
    if (Puntos.account.firstimer == 1) co_await LoadMainData();
    // The watch may have stopped the panel during a step that doesn't ask it, such as renewing the
    // name. Without this line, the map would open over the error message.
    if (netwpanel->Stopped()) co_await Forever();

    Progress(15);
    co_await AfterRealSeconds(3);
    Progress(16);
    Stage::OpenScene("Scene01");
}

Handler LoadPuntos::CheckUpdates() {
    const Data myVars = co_await netwpanel->Read(Outbox::Shared() / "MyVars", configLost);
    const std::optional<RemoteConfig::Gate> gate = RemoteConfig::Take(myVars);
    // No gate means that the configuration couldn't be understood. The two panels below exclude
    // each other, and neither lets loading go on.
    if (!gate) co_await netwpanel->Stop(configLost);
    if (gate == RemoteConfig::UpdateNeeded) co_await Ask("updatepanel");
    if (gate == RemoteConfig::Maintained) co_await Ask("maintpanel");
}

/// Afterwards, loading begins from the start.
Handler LoadPuntos::FinishReset() {
    const bool finished = co_await ColonyAccount::FinishReset();
    if (!finished) co_await netwpanel->Stop(accountLost);
    Stage::OpenScene("LoadingScene");
    // Keeps `Load` from running on with the data from before the reset while the scene changes.
    co_await Forever();
}

/// Finds the database that keeps the player's colony.
Handler LoadPuntos::CheckUserDB() {
    const Data shard = co_await netwpanel->Read(Outbox::Index(), indexLost);
    // A player without an entry in the index belongs to database 1. An entry that is there but
    // isn't a whole number from 1 to 12, such as 0 or 13, stops loading instead of falling back to
    // 1.
    if (!shard.Exists()) {
        Puntos.account.userdb = 1;
        co_return;
    }
    const std::optional<int64_t> number = shard.Whole();
    if (!number || *number < 1 || *number > 12) co_await netwpanel->Stop(indexLost);
    Puntos.account.userdb = static_cast<int>(*number);
}

Handler LoadPuntos::LoadMainData() {
    // With "nullo" in place of an address, nothing is written, and the record keeps what it had.
    if (Puntos.account.ip != "nullo") Outbox::Write("pInfo/IP", Puntos.account.ip);
    Outbox::Write("pInfo/Ver", Device::Version());
    const Data tree = co_await netwpanel->Read(Outbox::Colony(), treeLost);
    const std::vector<int> failed = LoadColony(tree);
    // If several parts failed, the last code is shown: {20, 31} gives 31. The deletion of the old
    // copy below relies on this stop, as it may only happen once the whole colony has been read.
    if (!failed.empty()) co_await netwpanel->Stop(failed.back());
    Progress(14);

    // Colonies used to be in the first database. Now that this one was read from another, its old copy can be deleted.
    if (Puntos.account.userdb >= 3) Outbox::Write(Outbox::Shared() / "users" / Puntos.account.fbid, {});
    // A name that can't be renewed is only logged; the player gets in all the same.
    const bool renewed = co_await Names::Renew();
    if (!renewed) spdlog::warn("The name {} could not be renewed", Puntos.account.nickname);
    co_await LoadAttacksWhileOffline();
    Progress(14.5);
}

Handler LoadPuntos::LoadAttacksWhileOffline() {
    // Below level 2 of the queen's chamber, the raids are neither read nor given the nickname.
    if (Puntos.chambers[Chamber::Queen].level < 2) co_return;
    Outbox::Write(Outbox::Raids() / "Nickname", Puntos.account.nickname);
    const std::optional<bool> read = co_await Within(ErrorPanel::patience, RaidRecord::ReadRaids());
    // Two failures are told apart: no answer within the panel's patience stops loading, while an
    // answer that can't be read is logged and loading goes on.
    if (!read) co_await netwpanel->Stop(raidsLost);
    if (!*read) spdlog::warn("The raids suffered cannot be read; they wait for the next time");
}

// --- Where loading stops ---

Handler LoadPuntos::Ask(std::string_view panel) {
    // An error that is already showing isn't covered by a second panel. In either case the caller
    // waits forever, so what follows an `Ask` doesn't run.
    if (!netwpanel->Stopped()) owner.Need(panel).SetActive(true);
    return Forever();
}
