#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/garden.h"

class GameWindow;

/// Up to 24 aphids that have stayed with the colony: they are called, fed, named and changed. One at a time follows the
/// ant about (see AphidPet), and its two gifts help.
class Pets : public Single<Pets> {
public:
    void Created() override;
    void Enabled() override { Show(); }
    /// Writes it anew, with nobody chosen.
    void Show();
    /// Shows the one that was called at the heels of the player's ant, or nobody. Also when the map opens.
    static void ShowFollower();
    /// The same for another place's ant.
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
    Chosen named;  ///< for whom the name is
    Ref<GameWindow> namepanel;
};
