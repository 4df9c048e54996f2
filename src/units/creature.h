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
/// All that differs between species comes from tables. One template serves them all: take a copy, `Dress` it, place it,
/// switch it on.
class Creature : public Component, public Mind {
public:
    enum Phase : uint8_t { AtItsStation, Staring, Charging, AtWork, Absorbed };

    /// Makes it a creature of this species and strength. Without a station of its own it roams around the point where
    /// it is switched on. It keeps a pointer to `habits`, so they have to outlive it.
    void Dress(const Species& species, const Habits& habits, const Strength& strength, Side side = Side::Wild,
               std::unique_ptr<Station> station = nullptr);
    void Dress(const Species& species, const Habits&& habits, const Strength& strength, Side side = Side::Wild,
               std::unique_ptr<Station> station = nullptr) = delete;

    Strength strength;
    Sight sight;
    bool summoned = false;  ///< in a raid: it follows the player's ant through a door, and hunts nobody
    Ref<Body> body;
    Ref<Fighter> fighter;

    const Species& OwnSpecies() const { return *fighter->What().species; }
    const Habits& OwnHabits() const { return *habits; }
    Phase Doing() const { return phase; }
    bool Paralysed() const { return paralysed; }

    // --- For its Fight ---
    /// Stares at its prey, and then attacks it. An engagement that was under way ends.
    void Engage() { Engage(strength.stares); }
    void Engage(float stares);
    /// Stays where it is until it has recovered, and goes back to its station then.
    void Rest();
    /// Back to its station, from whatever it does.
    void Disengage();
    /// From now on it runs at its prey.
    void Charge();
    /// From now on it stands where it is.
    void Work();
    /// Like Work, but it also looks for no other prey until this is over.
    void Absorb();
    /// While on, it walks as at its station even during an engagement.
    void Stroll(bool on);
    /// The sign that it has noticed prey. It disappears when the creature charges or gives up.
    void ShowAlarm(bool shown);
    /// Shows its name and hit points over it.
    void ShowHealth();
    /// In raids, shows that its special ability is ready again in so many seconds; 0: there is no wait.
    void ShowCooldown(float seconds);
    /// Shows one blow, to its end even if the creature walks on. Scorpions sting with half of theirs.
    void ShowBlow();
    /// Switches a clip that only some kinds have, by its name: "windup". The others don't show it.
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
