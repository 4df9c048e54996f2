#include "economy/rewarded_ads.h"

#include <charconv>

#include <spdlog/spdlog.h>

#include "clans/pool.h"
#include "economy/deeds.h"
#include "garden/flower_seeds.h"
#include "interface/alerts.h"
#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/adverts/adverts.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/garden.h"
#include "state/raid.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "texts/shops.h"

static const Behaviour known("RewardedAds", Behaviour::Adds<RewardedAds>);

void RewardedAds::Started() {
    rewbt = owner.Need<Button>("gempanel/goods/advert");
    spampanel = owner.Need("spampanel");
    rewbt->pressed = [this] {
        SoundFxs::MenuClick();
        UserChoseToWatchAd(Token);
    };
    spampanel->Need<TextField>("spaminput").finished = [this](auto&) { FinishEditInput(); };
    if (!Puntos.account.guest) LoadNext();
}

// --- Adverts ---

void RewardedAds::Offer(bool any) {
    rewbt->pressable = any;
    rewbt->owner.Need<Widget>("price").alpha = any ? 1 : 0.4f;
}

bool RewardedAds::Offers() const { return rewbt && rewbt->pressable; }

void RewardedAds::LoadNext() {
    loading.Stop();
    loading = Start(LoadRewardedAd());
}

Routine RewardedAds::LoadRewardedAd() {
    constexpr double untilNextTry = 4;
    Offer(false);
    while (!Puntos.account.curday) co_await NextFrame();  // before its first chamber, a colony keeps no tokens
    for (;;) {
        const Answer<std::string> asked = Adverts::Load();
        const std::string error = co_await asked;
        if (error.empty()) break;
        spdlog::info("Rewarded ad failed to load with error: {}", error);
        co_await RealSeconds(untilNextTry);
    }
    spdlog::info("Rewarded ad loaded.");
    Offer(true);
}

void RewardedAds::UserChoseToWatchAd(int sourc) {
    Offer(false);
    if (!Adverts::Ready()) {
        spdlog::info("Rewarded ad cannot be shown.");
        if (!loading.Running()) LoadNext();  // the loaded advert has expired
        return;
    }
    const Ref<RewardedAds> self = this;  // the map may be gone by then
    const auto rewarded = [self, sourc](double amount) {
        if (!self) return;
        spdlog::info("Rewarded ad granted a reward: {}", amount);
        self->HandleReward(sourc);
    };
    const auto closed = [self](const std::string& error) {
        if (!error.empty()) spdlog::warn("Rewarded ad failed to open full screen content with error : {}", error);
        if (self) self->LoadNext();
    };
    Adverts::Show({rewarded, closed});
}

// --- What they pay ---

void RewardedAds::HandleReward(int wanted) {
    if (!std::exchange(Puntos.garden.alreadygotdigwithad, true)) {
        ++Puntos.garden.dailydigs;
        FlowerSeeds::UpdateGemOpt();
        Outbox::Save(Writer::Garden);
    }
    ++Puntos.raid.pherobdaily;
    Happened(Deed::AdvertWatched);
    ClanPool::RaisePoints(1, true);
    ++adsinarow;
    Outbox::Save(Writer::PheroDailies | Writer::ResForced);  // also saves the points for events
    SaveData::MarkOnline();
    Start(DelayMSG(wanted));
    Menus::UpdateResources();
    if (maxads == 0) maxads = Random::Whole(145, 155);
    if (adsinarow >= maxads) CheckWatcher();
}

Routine RewardedAds::DelayMSG(int wanted) {
    co_await RealSeconds(1);
    Alerts::ShowAlert(wanted == Dig ? Join({Lang::rewobtained, "!"}) : std::string(Lang::rewarded));
}

// --- Is anybody there? ---

void RewardedAds::CheckWatcher() {
    spamrando = Random::Whole(100, 999);
    spampanel->Need<Label>("spamtx").SetText(Join({Lang::adspam, spamrando}));
    spampanel->SetActive(true);
}

void RewardedAds::FinishEditInput() {
    auto& field = spampanel->Need<TextField>("spaminput");
    const std::string text = field.Text();
    int typed = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), typed);
    if (error != std::errc() || end != text.data() + text.size() || typed != spamrando) return;
    spampanel->SetActive(false);
    adsinarow = 0;
    maxads = Random::Whole(45, 55);
    field.SetText("");
}
