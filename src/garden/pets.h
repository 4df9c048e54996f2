#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/garden.h"

class GameWindow;

/// The tab with up to 24 pet aphids, which the player can call, feed, name and change. The one that was called follows
/// the player's ant (see AphidPet), and its two bonuses apply.
class Pets : public Single<Pets> {
public:
    void Created() override;
    void Enabled() override { Show(); }
    /// Refreshes the tab, with nothing selected.
    void Show();
    /// Shows the called pet beside the player's ant, or hides it if none is called. Also called when the map opens.
    static void ShowFollower();
    /// The same for the player's ant in a raid or a co-op room.
    static void ShowFollower(Object& ant);

private:
    using Chosen = std::shared_ptr<Pet>;

    void ShowChoice();
    void ShowEntry(const Object& entry, const Chosen& pet);
    void ShowCalled();
    void ShowDetails(const Pet& pet);
    void Press(const Chosen& pet);

    void ActivateAphid();
    void UnsummonBT();
    void Call(const Chosen& pet);
    void FeedBT();
    void OpenAphidDiscard();
    void RerollAphidStat();
    void RerollAphidColor();
    void OpenAphidNickname();

    Choice<Pet> chosen{1, Choice<Pet>::Replaces};
    Chosen named;  ///< the pet that the player is naming
    Ref<GameWindow> namepanel;
};
