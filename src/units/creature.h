#pragma once

#include "units/fight.h"
#include "units/fighter.h"
#include "units/sight.h"
#include "units/station.h"
#include "units/strength.h"

class Body;
class CooldownBar;
class HealthBar;
struct Habits;

/// The brain of all species, wherever they live. At its station it roams, guards or waits; when it sees prey it
/// stares, attacks in the way of its family, rests, and goes back: one engagement at a time.
///
/// What it is comes from rows. One template serves all: take a copy, `Dress` it, place it, switch it on.
class Creature : public Component, public Mind {
public:
    enum Phase : uint8_t { AtItsStation, Staring, Charging, AtWork, Absorbed };

    /// Makes it one of this species, as strong as it is in its place. Without a station of its own it roams around the
    /// point where it is switched on. It keeps to these very habits, so they have to outlive it.
    void Dress(const Species& species, const Habits& habits, const Strength& strength, Side side = Side::Wild,
               std::unique_ptr<Station> station = nullptr);
    void Dress(const Species& species, const Habits&& habits, const Strength& strength, Side side = Side::Wild,
               std::unique_ptr<Station> station = nullptr) = delete;

    Strength strength;
    Sight sight;
    bool summoned = false;  ///< its leader is elsewhere, and it follows him: nobody else counts
    Ref<Body> body;
    Ref<Fighter> fighter;

    const Species& OwnSpecies() const { return *fighter->What().species; }
    const Habits& OwnHabits() const { return *habits; }
    Phase Doing() const { return phase; }
    bool Paralysed() const { return paralysed; }

    // --- For its way to fight ---
    /// Stares at what it has in sight, and attacks it. One that was under way ends.
    void Engage() { Engage(strength.stares); }
    void Engage(float stares);
    /// Stays where it is until it has recovered, and goes back to its station then.
    void Rest();
    /// Back to its station, from whatever it does.
    void Disengage();
    /// From now on it runs at its prey,
    void Charge();
    /// or stands where it is,
    void Work();
    /// and looks at nobody else until that is over.
    void Absorb();
    /// Whatever it does, it also walks on as at its station.
    void Stroll(bool on);
    /// The sign that it has noticed somebody: until it runs at him, or lets him go.
    void ShowAlarm(bool shown);
    /// Its hit points, to whoever looks at it.
    void ShowHealth();
    /// So many seconds until it can do something again; 0: whenever it likes. Shown in raids.
    void ShowCooldown(float seconds);
    /// What only some kinds can do, by the name of their clip for it: "sting", "windup". The others don't show it.
    void Pose(std::string_view clip, bool on);

    void Created() override;
    void Enabled() override;
    void Frame() override;
    void OverlapStay(const Touch& touch) override;

    void Stop() override { Disengage(); }
    void Fall(Text motive) override;
    void Struck(Fighter* by) override;
    void Regen() override;
    void Eaten(Object& grip) override;
    void Paralyze(float seconds) override;

private:
    Wander AroundHome() const;
    Routine Engagement(float stares);
    Routine Resting();
    Routine Recover(float seconds);
    void Hold(bool still);

    const Habits* habits = nullptr;
    std::unique_ptr<Station> station;
    std::unique_ptr<Fight> fight;
    Ref<Object> alarm, held;
    Ref<HealthBar> healthBar;
    Ref<CooldownBar> cooldown;
    Phase phase = AtItsStation;
    bool paralysed = false, strolls = false;
    RoutineHandle engagement;
};
