#include "persistence/account.h"

#include "persistence/full_save.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/playing_device.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "platform/services/accounts.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "platform/stage/letters.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "texts/names.h"
#include "texts/news.h"

namespace {

constexpr float patience = 10;              // seconds for one removal
constexpr const char* resetMark = "Reset";  // in the colony's "pInfo"

void QuitAfter(float seconds) {
    AfterRealSeconds(seconds).Then([](auto) { Stage::Quit(); });
}

/// Everything that is saved under a nickname. Only the holder of its registry entry may change the rest, so that entry
/// comes last.
std::vector<DataNode> UnderName(const std::string& name) {
    if (name.empty()) return {};
    const DataNode shared = Outbox::Shared();
    const std::string lower = LowerCase(name);
    return {shared / "Ranking" / name, shared / "globalnicknames" / name, shared / "globalnicknameslower" / lower,
            shared / "SocNicks" / lower};
}

}  // namespace

void ColonyAccount::MoveToName(const std::string& name) {
    const std::string old = std::exchange(Puntos.account.nickname, name);
    for (const DataNode& node : UnderName(old)) {
        const bool entry = node.Path().starts_with("SocNicks/");
        if (!entry || LowerCase(old) != LowerCase(name)) Outbox::Write(node, {});
    }
    const DataNode shared = Outbox::Shared();
    Outbox::Write(shared / "searcher" / name, Puntos.account.fbid);
    Outbox::Write("pInfo/nickname", name);
    RaidRecord::Save();
}

Answer<Names::Verdict> ColonyAccount::ClaimName(std::string name) {
    using Verdict = Names::Verdict;
    if (Outbox::Shut()) co_return Verdict{};
    const bool online = co_await Online::Check();
    if (!online) co_return Verdict{false, Lang::netstatus};
    const Ended claimed = co_await Names::Claim(name);
    if (!claimed) co_return Verdict{false, claimed.how == Ended::Refused ? Lang::nickinuse : Lang::netstatus};
    co_return Verdict{true, Lang::namechanged};
}

void ColonyAccount::ReleaseName(const std::string& name) {
    if (LowerCase(name) != LowerCase(Puntos.account.nickname)) Outbox::Write(UnderName(name).back(), {});
}

void ColonyAccount::LogOut() {
    SaveData::EndScene();
    Settings::Delete("logmethod");
    Notifications::CancelAll();
    if (!Outbox::Shut()) FullSave::Run(FullSave::LogOut);
    Online::StopWatching();
    AfterRealSeconds(3).Then([](auto) {
        for (Provider provider : {Provider::Apple, Provider::Google, Provider::Facebook}) {
            SignInKit::For(provider).SignOut();
        }
        Accounts::SignOut();
        Stage::Quit();
    });
}

// --- Beginning anew ---

// The mark is saved in the colony itself, so every device that finds a half-removed colony recognises it.
Answer<bool> ColonyAccount::ResetProgress() {
    if (Outbox::Shut()) co_return false;
    const bool online = co_await Online::Check();
    if (!online) co_return false;
    const std::string mark = std::string("pInfo/") + resetMark;
    const auto marked = co_await Within(patience, Outbox::Colony().At(mark).SetAndWait(1));
    if (!marked || !*marked) {
        Outbox::Remove(mark);  // the write may still arrive
        co_return false;
    }
    co_await FinishReset();
    QuitAfter(4);
    co_return true;
}

bool ColonyAccount::ResetBegan(const Data& info) { return info[resetMark].Exists(); }

Answer<bool> ColonyAccount::FinishReset() {
    PlayingDevice::Claim();  // the server accepts writes from no other device
    Puntos.account.resettingprogress = true;
    Notifications::CancelAll();
    std::vector<DataNode> nodes = {Outbox::Match(), Outbox::Raids()};
    std::ranges::move(UnderName(Puntos.account.nickname), std::back_inserter(nodes));
    nodes.push_back(Database::Open(Puntos.account.cl1) / "Notis" / Puntos.account.fbid / "bill");
    nodes.push_back(Outbox::Shared() / "users" / Puntos.account.fbid);
    nodes.push_back(Outbox::Colony());
    nodes.push_back(Outbox::Index());
    for (const DataNode& node : nodes) {
        const auto removed = co_await Within(patience, node.RemoveAndWait());
        // After an interrupted attempt the name is no longer the player's, and nothing of theirs is left under it.
        const bool lost = removed && removed->how == Ended::Refused && !node.Path().ends_with(Puntos.account.fbid);
        if (!lost && (!removed || !*removed)) co_return false;
    }
    Outbox::Forget();
    co_return true;
}
