#pragma once

#include <bitset>
#include <map>

#include "coop/framework/room_part.h"
#include "coop/framework/room_record.h"
#include "coop/rooms/frog_checks.h"

/// The great frog's room, on every screen: how its players report their part in the fight, and what the leader's frog
/// does, with its shield and its puddles. The leader also judges what all have to do together.
class Coop3Manager : public OnlyPart<Coop3Manager> {
public:
    void Entered() override;
    void Frame() override;
    void Came(RoomMate& mate) override;
    void Reported(RoomMate& mate, const Data& dyn) override;
    void Left(RoomMate& mate) override;
    void Began() override;

    // --- Who fights ---
    /// The player first, unless he only watches, then his friends by who came first.
    FrogChecks::Hunters Hunters() const { return hunters; }
    /// Null when he is not here.
    const FrogHunter* Find(std::string_view id) const;
    /// His ant on this screen, the player's own one too; null when he is not here.
    Object* GetRandomPlayerObj(std::string_view id) const;
    /// A friend holds it: nobody else can.
    bool IsTaken(int cannon) const;
    /// The player's own have changed. See FrogLives.
    void SendLives();

    // --- What the player's ant does; see RoomLink ---
    void SendPlayerCannon(int cannon, bool holds);
    void SendPlayerM1leaf(int leaf);
    void SendPlayerM2color(int frog, bool matches);
    void SendPlayerM3poison(int ball);
    void SendPlayerHitRock(bool hit) const;

    // --- What the frog does; see RoomLink ---
    /// On all screens, this one too. A move that aims at somebody gets him here, unless the variant names him.
    void SendKingAtk(int attack, std::string_view variant);
    void SendKingShieldHpNoLead(int left) const;
    void SendKingShieldHp(int amount, int total) const;
    void SendPuddlePos(Vec2 place, bool large) const;
    void HideShowCannons(bool shown) const;
    /// It is there: until then cannons are silent.
    static bool Canshoot();

    // --- What all do together. Only the leader's judgement counts ---
    bool CheckIfIDiedMecha1(int leaf) const;
    void CheckIfMecha2IsSuccess();
    void CheckIfMecha3IsSuccess();
    /// The run is lost on all screens: RoomLine::Failed, or Poisoned, which anybody may say. Unless it only seems so
    /// here, without a line.
    void RunFail(int why) { Start(Judge(why)); }

private:
    /// What somebody's last report said: the same again is no news. It stays when he goes, as his blows do.
    struct Told {
        std::optional<AntReport> place;
        int leaf = 0, ball = 0, hitLog = 0, shield = 0;
        ShadeReport shade;
        bool odd = false;  // something that there is not
    };

    void Introduce();
    void HearFrog();
    void Play(const FrogMove& move);
    int LateBy(const FrogMove& move);
    void ResetPlsToTarget();
    void CheckIfAllAreDead() const;
    FrogHunter* Hunter(std::string_view id);
    void ShowTaken() const;
    void Meets(const ShadeReport& shade, std::string_view id);
    void Stops(int ball, std::string_view id);
    void GetEnemyShield(const Data& hits);
    Routine Judge(int why);
    static void EndRun(int why);

    std::vector<FrogHunter> hunters;
    std::map<std::string, Told, std::less<>> told;
    std::bitset<8> matched;    // small frogs that have got their fly
    bool cutOff = false;       // for a while since the last mechanic began: reports are missing
    bool missesMoves = false;  // the same since the last move
    int clocksDiffer = 0;      // the leader's shows so many seconds more
};
