#pragma once

#include <span>
#include <string_view>

#include "clans/clan_part.h"
#include "platform/services/database.h"
#include "state/level_table.h"
#include "texts/text.h"

/// Five bonuses that a clan buys for all its members, for seven days each. The rest of the game reads whether they
/// work: `Puntos.clan.clp1` to `clp5`.
class Perks : public ClanPart {
public:
    struct Row {
        std::string_view key;  ///< in `Upds`, which stores the server second of the purchase
        int64_t* since;
        bool* works;
        LevelTable<float>* percent;
        Text title, info;
        const char* picture;
    };
    static std::span<const Row> All();
    /// Seconds for which it still works; 0 or less when it does not.
    static int64_t Left(const Row& perk);

    void Entered() override;
    void Changed() override;
    /// Ends perks that have run out.
    void Frame() override;
    void Alone() override;

    /// Buys a perk with goods from the pool. True if it works now, also if another chief was quicker.
    static Answer<bool> ConfirmPerk(const Row& perk);

private:
    void Look();

    Listener prices;
};

/// The list of the five perks, beside the pool.
class PerkList : public ClanPage {
public:
    /// Counts down.
    void Frame() override;

protected:
    void Show() override;

private:
    int64_t shown = 0;  ///< the server second for which the times are shown
};

/// The window about one perk, in which a chief of the clan buys it.
class PerkPanel : public ClanPage {
public:
    void Created() override;
    void OpenPerkPanel(const Perks::Row& chosen);

protected:
    void Show() override;

private:
    Handler Buy();

    const Perks::Row* perk = &Perks::All().front();
};
