#pragma once

#include "platform/stage/single.h"

class Button;

/// Adverts that pay a battle token. After very many in a row, the player has to type a number to show that they are
/// still there.
class RewardedAds : public Single<RewardedAds> {
public:
    void Started() override;

    /// Which reward the message names. The reward itself is the same for both.
    enum Source { Token = 0, Dig = 1 };
    void UserChoseToWatchAd(int sourc);
    /// Whether an advert is ready.
    bool Offers() const;
    /// Gives the reward for one advert.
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
