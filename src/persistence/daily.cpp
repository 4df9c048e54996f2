#include "persistence/new_day.h"
#include "persistence/records.h"
#include "persistence/save_data.h"
#include "persistence/time_away.h"
#include "platform/services/server_time.h"
#include "state/account.h"
#include "state/colony.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/skins.h"
#include "texts/lang.h"

namespace {

constexpr size_t dailiesAtOnce = 4;

Data Today() { return Puntos.account.curday ? Puntos.account.curday : ServerDay(); }
// An absence begins when the home map is left, for a raid as well as for the night, and lasts until the workers have
// brought home what they gathered during it. So this time is only saved while the player is at home.
Data PaidUntil() { return SaveData::AtHome() ? Data(TimeAway::PaidUntil()) : Data(); }
Data DisguiseLeft() { return static_cast<int>(Puntos.shops.beeseconds); }
void ReadDisguise(const Data& stored) { Puntos.shops.beeseconds = WholeOf(stored); }
// The loaded text, until today's quests have been restored from it.
Data TodaysQuests() { return Puntos.quests.retrievedailiesdata ? Puntos.quests.dailydata : DailiesText(); }

Data SkinOwned(int i) { return Puntos.skins.skinsunlocked[i]; }
void ReadSkinOwned(int i, const Data& stored) { Puntos.skins.skinsunlocked[i] = WholeOf(stored); }

// Child -1 is the costume that is worn.
Data Skin2Owned(int i) {
    if (i < 0) return Puntos.skins.skin2selected;
    return Puntos.skins.skins2unlocked[i] == 1 ? Data(1) : Data();
}
void ReadSkin2Owned(int i, const Data& stored) {
    if (i < 0) {
        Puntos.skins.skin2selected = std::clamp(WholeOf(stored), -1, SkinState::lastcostume);
    } else {
        Puntos.skins.skins2unlocked[i] = WholeOf(stored);
    }
}

/// Which of the seven daily gifts is next: the one after the last claimed, or the first if the player has missed a day.
int GiftOf(int today, int lastSeen, int claimed) {
    return today - lastSeen <= 1 && claimed >= 1 && claimed < 7 ? claimed + 1 : 1;
}

}  // namespace

std::string DailiesText() {
    std::string text;
    for (int i : Puntos.quests.diariasix) {
        const Quest& daily = *Puntos.quests.diarias.at(i);
        if (!text.empty()) text += '!';
        text += Join({Puntos.quests.diariascompleted, "_", i, "_", daily.status, "_", daily.amm, "_", daily.quant});
    }
    return text;
}

bool RestoreDailies(std::string_view text) try {
    const Cells records(text, '!');
    if (records.Count() < dailiesAtOnce) return false;
    std::vector<int> drawn;
    std::vector<Cells> dailies;
    for (size_t i = 0; i < dailiesAtOnce; ++i) {
        const Cells& daily = dailies.emplace_back(records.Text(i), '_');
        const int place = daily.Whole(1);
        if (place < 0 || place >= static_cast<int>(Puntos.quests.diarias.size()) || std::ranges::count(drawn, place))
            return false;
        for (int number : {0, 2, 3}) daily.Whole(number);
        if (daily.Whole(4) < 1) return false;  // a goal is at least 1
        drawn.push_back(place);
    }
    for (size_t i = 0; i < dailiesAtOnce; ++i) {
        Quest& daily = *Puntos.quests.diarias[drawn[i]];
        daily.status = dailies[i].Whole(2);
        daily.amm = dailies[i].Whole(3);
        daily.quant = dailies[i].Whole(4);
    }
    Puntos.quests.diariascompleted = dailies[0].Whole(0);
    Puntos.quests.diariasix = std::move(drawn);
    return true;
} catch (const Unreadable&) {
    return false;
}

std::vector<Key> DailyKeys() {
    using enum Writer;
    const Loading skins = With("Premium/Skin");
    constexpr Limits colours{0, SkinState::lastcolour};
    return {
        // clang-format off
        {"Premium/PheroBattles",  &Puntos.raid.pherobdaily,   Required, AtLeast(3),         First | PheroDailies | RaidRecord},
        {"Premium/CurrentDay",    Today,                 Required, [](auto&) { return Today(); }, First},
        {"Premium/DefPheroLimit", &Puntos.raid.defpherolimit, Optional, StartsAgainFrom(3), First | RaidRecord},
        {"Premium/Acorns",        &Puntos.map.acorns,        Optional, Becomes(0),         Resources},
        {"Premium/Beetries",      &Puntos.shops.beetries,      Optional, Becomes(0),         Resources | Beetries},
        {"Premium/Disguise",      {DisguiseLeft, ReadDisguise}, Optional, Stays,              Stores},
        {"Premium/HiveTaken",     &Puntos.shops.hivetaken,    Optional, Stays,              Stores | Beetries},
        {"Premium/Gift",          &Puntos.events.bonusday,    ByItself, [](auto& todays) { return todays; }, DailyBonus},
        {"Premium/log",           PaidUntil,             ByItself, Stays,              Stores},
        {"Premium/Q",             TodaysQuests,          ByItself, Stays,              Resources | Writer::Dailies},

        {"Premium/Skin/Sel",      &Puntos.skins.skinselected,  skins,    Stays, SkinChosen | SkinBought, colours},
        {"Premium/Skin/$i",       {1, SkinState::lastcolour, SkinOwned, ReadSkinOwned}, skins, Stays, SkinBought},
        {"Premium/Skin2New/-1",   &Puntos.skins.skin2selected, ByItself, Stays, Skin2Chosen},
        {"Premium/Skin2New/$i",   {-1, SkinState::lastcostume, Skin2Owned, ReadSkin2Owned}, Optional, Stays, Skin2Bought},
        // clang-format on
    };
}

// Finds out which day it is, how long the player was away, and which daily gift waits.
void TakeDay(Snapshot& snapshot) {
    const Data& premium = snapshot.tree["Premium"];
    if (!premium.Exists()) return;
    Puntos.account.curday = Puntos.events.lastday = snapshot.today;
    Puntos.map.weekend = IsWeekend(snapshot.today);

    const int64_t saved = premium["log"].Exists() ? LongOf(premium["log"]) : 0;
    const int lastDay = LastDay(snapshot);
    // Who went on playing past midnight hasn't missed the day that began then.
    const auto lastSeen = static_cast<int>(std::clamp<int64_t>(saved / 86'400, lastDay, snapshot.today));
    Puntos.events.bonusday = lastDay == snapshot.today ? WholeOr(0, premium["Gift"])  // until it is claimed
                                                       : GiftOf(snapshot.today, lastSeen, WholeOr(0, premium["BD"]));

    if (saved >= 1 && snapshot.now) Puntos.colony.secsoff = std::max<int64_t>(0, snapshot.now - saved);

    const Data& dailies = premium["Q"];
    if (lastDay < snapshot.today) return;
    if (!dailies.Exists()) {
        Puntos.quests.diariasix.clear();
        Puntos.quests.diariascompleted = 0;
        Puntos.quests.generatenewdailies = true;
    } else if (Puntos.quests.diariasix.empty()) {
        Puntos.quests.dailydata = PlainText(dailies);
        Puntos.quests.retrievedailiesdata = true;
    }
}
