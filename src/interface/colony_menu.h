#pragma once

#include <array>
#include <string>

#include "platform/stage/single.h"

/// The colony window: it shows one chamber at a time, and what its next level costs and brings. This class also builds
/// and upgrades the chambers. A chamber is given by its number, as in `chambers`.
/// One class, two files: `colony_menu` (the window), `chamber_upgrades` (building).
class ColonyMenu : public Single<ColonyMenu> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    // --- Building ---
    Handler ClickBuildUpgrade();
    Handler FinishwithGems();
    /// Starts a chamber's countdown: when an upgrade begins, and when the map resumes one.
    void SaveStartTime(int chamber, int64_t seconds);
    /// Called after the map has resumed an upgrade.
    void UpdateWindowsAfterLoadData(int chamber);
    bool Upgrading(int chamber) const { return upgrades[static_cast<size_t>(chamber)].running; }
    /// Until the chamber's upgrade is complete; 0 when none runs.
    int64_t SecondsLeft(int chamber) const;

    // --- The window ---
    void ClickRoom(int chamber);
    /// Shows the rooms of all built chambers in the nest, and removes the barriers in front of them.
    static void LoadMapChambersandBarriers();
    /// A chamber's room in the nest, even if it isn't built yet.
    static Object* RoomOf(int chamber);
    static std::string_view IconOf(int chamber);

    /// Which chamber the window shows.
    int Selected() const { return selectedch; }
    void ShowChamber();

private:
    struct Upgrade {
        bool running = false;
        double left = 0;    ///< seconds; only used for guests
        double length = 0;  ///< seconds in total; short for guests
    };

    // Building.
    bool CanBegin(int chamber) const;
    void Begin(int chamber);
    void CountDown(int chamber);
    double Left(int chamber) const;
    void Complete(int chamber);
    void OpenUp(int chamber, int level);
    bool AnyRunning() const { return std::ranges::any_of(upgrades, &Upgrade::running); }
    int GemPrice(int chamber) const;

    // The window.
    void ShowTabs();
    void ShowUnlocks();
    void ShowRequirements();
    void ShowProgress();
    void SetText(std::string_view label, const std::string& text);

    std::array<Upgrade, 10> upgrades;
    int selectedch = 2;
    Ref<Object> window, hammer;
};
