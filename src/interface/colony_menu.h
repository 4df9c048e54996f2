#pragma once

#include <array>
#include <string>

#include "platform/stage/single.h"

/// The colony window: one chamber at a time, what its next level costs and brings; and the life of every build and
/// upgrade. Chambers go by their number, as in `chambers`.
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
    /// After the map resumed an upgrade.
    void UpdateWindowsAfterLoadData(int chamber);
    bool Upgrading(int chamber) const { return upgrades[static_cast<size_t>(chamber)].running; }
    /// Of its upgrade; 0 when none runs.
    int64_t SecondsLeft(int chamber) const;

    // --- The window ---
    void ClickRoom(int chamber);
    /// The built chambers in the nest: their rooms, and no barrier before them.
    static void LoadMapChambersandBarriers();
    /// A chamber in the nest, also while it is not built.
    static Object* RoomOf(int chamber);
    static std::string_view IconOf(int chamber);

    /// Which chamber the window shows.
    int Selected() const { return selectedch; }
    void ShowChamber();

private:
    struct Upgrade {
        bool running = false;
        double left = 0;    ///< seconds, of a guest's
        double length = 0;  ///< of this upgrade; a guest's are short
        double shownSince = 0;
    };

    // Building.
    bool CanBegin(int chamber) const;
    void Begin(int chamber);
    void CountDown(int chamber);
    double Left(int chamber) const;
    bool JustBegun(int chamber) const;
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
