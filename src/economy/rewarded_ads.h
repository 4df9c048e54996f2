#pragma once

#include "platform/stage/single.h"

class Button;

/// Adverts that pay a battle token. Whoever has watched very many in a row shows that somebody is still there.
class RewardedAds : public Single<RewardedAds> {
public:
    void Started() override;

    /// What the player is told they brought. Everybody gets the same for them.
    enum Source { Token = 0, Dig = 1 };
    void UserChoseToWatchAd(int sourc);
    /// Whether there is one to choose.
    bool Offers() const;
    /// What one advert pays.
    void HandleReward(int wanted);

private:
    void Offer(bool any);
    void LoadNext();
    Routine LoadRewardedAd();
    Routine DelayMSG(int wanted);
    void CheckWatcher();
    void FinishEditInput();

    Ref<Button> rewbt;
    Ref<Object> spampanel;
    RoutineHandle loading;
    int adsinarow = 0, maxads = 0;
    int spamrando = 0;
};
