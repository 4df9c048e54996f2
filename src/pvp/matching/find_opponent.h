#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/stage/single.h"
#include "state/account.h"
#include "state/raid.h"
#include "texts/text.h"

class Button;

/// Finds a colony of like strength and opens the raid against it, for a battle token; shows the own shield and lets the
/// player attack through it. Also begins the raids without a search: the test of the own defence, and the friendly one
/// against a clan mate.
///
/// A search is one routine: when it has been given up, an answer that comes late is nobody's.
class FindOpponent : public Single<FindOpponent> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    /// The player's rating and league. Called whenever the window opens.
    void ShowOwnRating();

    // --- The own shield ---
    /// Reads it anew, and counts it down.
    Handler CheckShield();
    /// A new one is about to be bought.
    void CancelPreviousShield() { shieldends = 0; }

    // --- A search ---
    /// Asks first whether the shield may go.
    Handler ClickConfirmFind();

    // --- Without one ---
    Handler TestDefense() { return FriendlyAtk(Puntos.account.fbid); }
    Handler FriendlyAtk(std::string id);

    // --- What all raids begin with ---
    /// Without soldiers there is none, nor for most of them without a token. The player is told.
    static bool HasSoldiers();
    static bool HasToken();
    /// Whether the game is online and no other raid begins. If so, this one has to: `SetOut`, or clear the mark.
    Answer<bool> MayBegin();
    /// To the colony that `Puntos` names. What its kind costs is due when the raid begins.
    void SetOut();

    /// A raid is about to begin: no other one may.
    bool loadingbattle = false;

private:
    void ShowShield();
    void EndShield();
    Answer<bool> ClickFindPlayer(bool removeshield);
    void ShowSearch(bool runs);
    void GiveUp(Text why);
    Routine FindPlayerTimeout();
    Routine CheckPVPAvailability(bool removeshield);
    Routine GetServerData(int pvplimit);
    Routine GetPlayerSaved(std::shared_ptr<Opponent>& opponent);
    Routine LoadNextScene();

    Ref<Object> atkcanvas, findbattlepanel;
    Ref<Button> findbt;
    double shieldends = 0;  // real seconds; 0 without a shield
};
