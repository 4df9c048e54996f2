#pragma once

#include <bitset>
#include <functional>
#include <map>

#include "coop/framework/room_part.h"
#include "coop/framework/room_record.h"
#include "coop/rooms/frog_checks.h"

/// The great frog's room, on every screen: how its players report their part in the fight, and what the leader's frog
/// does, with its shield and its puddles. The leader also judges the tasks that all players do together.
class Coop3Manager : public OnlyPart<Coop3Manager> {
public:
    void Entered() override;
    void Frame() override;
    void Came(RoomMate& mate) override;
    void Reported(RoomMate& mate, const Data& dyn) override;
    void Left(RoomMate& mate) override;
    void Began() override;

    // --- Who fights ---
    /// The player first, unless they only watch, then the friends in order of arrival.
    FrogChecks::Hunters Hunters() const { return hunters; }
    /// Null if that player isn't in the room.
    const FrogHunter* Find(std::string_view id) const;
    /// A player's ant on this screen: this player's own or a friend's. Null if that player isn't in the room.
    Object* AntOf(std::string_view id) const;
    /// A friend holds this cannon, so nobody else can.
    bool IsTaken(int cannon) const;
    /// The player's own lives have changed. See FrogLives.
    void SendLives();

    // --- What the player's ant does; see RoomLink ---
    void SendPlayerCannon(int cannon, bool holds);
    void SendPlayerM2color(int frog, bool matches);
    void SendPlayerM3poison(int ball);

    // --- What the frog does; see RoomLink ---
    /// The frog makes this move on all screens, this one too. If it aims at a player, a random one is chosen here
    /// unless the variant names one.
    void SendKingAtk(int attack, std::string_view variant);
    void SendKingShieldHp(int amount, int total) const;
    void HideShowCannons(bool shown) const;
    /// Cannons can only be fired once the frog is there.
    static bool Canshoot();

    // --- Tasks that all do together. Only the leader's judgement counts ---
    bool CheckIfIDiedMecha1(int leaf) const;
    void CheckIfMecha2IsSuccess();
    void CheckIfMecha3IsSuccess();
    /// Ends the run as lost on all screens, by RoomLine::Failed, or by Poisoned, which any player may send. Does
    /// nothing if it may only seem lost here, because this client was offline.
    void RunFail(int why) {
        Start(Judge(why, [] { return true; }));
    }

private:
    /// A player's last report, to tell what is new in the next one. It is kept when the player leaves, as their damage
    /// is.
    struct Told {
        std::optional<AntReport> place;
        int leaf = 0, ball = 0, hitLog = 0, shield = 0;
        ShadeReport shade;
        bool odd = false;  // has reported something impossible
    };

    void Introduce();
    void HearFrog();
    void Play(const FrogMove& move);
    void ResetPlsToTarget();
    void CheckIfAllAreDead();
    Routine EndUnlessRevived();
    FrogHunter* Hunter(std::string_view id);
    void ShowTaken() const;
    void Meets(const ShadeReport& shade, std::string_view id);
    void Stops(int ball, std::string_view id);
    void GetEnemyShield(const Data& hits);
    Routine JudgeAsLeader(int why, std::function<bool()> fails);
    Routine Judge(int why, std::function<bool()> fails);
    static void EndRun(int why);

    std::vector<FrogHunter> hunters;
    std::map<std::string, Told, std::less<>> told;
    std::bitset<8> matched;  // small frogs that have got their fly
    bool cutOff = false;     // was offline for a while since the last task began: reports may be missing
    RoutineHandle ending;    // of the run, since all seem dead
};
