#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/stage/single.h"
#include "state/account.h"
#include "state/raid.h"
#include "texts/text.h"

class Button;

/// Finds a colony of similar strength and begins a raid against it, for a battle token. Shows the player's shield,
/// which such a raid ends. Also begins the raids that need no search: the test of the player's own defence, and the
/// friendly raid against a clan mate.
///
/// Giving up a search stops its routines, so an answer that arrives late has no effect.
class FindOpponent : public Single<FindOpponent> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    /// The player's rating and league. Called whenever the window opens.
    void ShowOwnRating();

    // --- The player's shield ---
    /// Reads the shield from the server and begins its countdown.
    Handler CheckShield();
    /// From now on a shield protects the player, in place of any earlier one.
    void BeginShield(int64_t seconds);
    /// Seconds; 0 without a shield.
    int64_t ShieldLeft() const;

    // --- A search ---
    /// Begins a search. If there is a shield, first asks whether it may be removed.
    Handler ClickConfirmFind();
    /// Ends whatever was to become a raid: the player has closed the window. On the way there, it does nothing.
    void CallOff();

    // --- Raids without a search ---
    Handler TestDefense() { return FriendlyAtk(Puntos.account.fbid); }
    Handler FriendlyAtk(std::string id);

    // --- How all raids begin ---
    /// Every raid needs soldiers, and most need a battle token. If there are none, these tell the player so.
    static bool HasSoldiers();
    static bool HasToken();
    /// Whether the game is online, there are soldiers, and no other raid is beginning. Answers once everything is given
    /// that was bought before. If true, `loadingbattle` is set: call `SetOut`, or clear it.
    Answer<bool> MayBegin();
    /// Opens the raid against the colony that `Puntos` names. The battle token is spent only when the fight begins.
    void SetOut();

    /// A raid is about to begin, so no other one may.
    bool loadingbattle = false;

private:
    void ShowShield();
    Handler EndShield();
    Answer<bool> FindAndRemoveShield();
    void ClickFindPlayer(bool removeshield);
    void ShowSearch(bool runs);
    void GiveUp(Text why);
    Routine FindPlayerTimeout();
    Routine CheckPVPAvailability(bool removeshield);
    Routine GetServerData(int pvplimit);
    Routine ChooseNearest(std::shared_ptr<Opponent>& opponent);
    Routine LoadNextScene();

    Ref<Object> atkcanvas, findbattlepanel;
    Ref<Button> findbt;
    int64_t shieldends = 0;  // server second; 0 without a shield
    int calledoff = 0;       // how often
};
