// The display during a raid: both players, what they have left, and the time.
#include <spdlog/fmt/fmt.h>

#include "interface/colours.h"
#include "platform/stage/object.h"
#include "platform/stage/tween.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "pvp/battle/pvp_handler.h"
#include "pvp/raid_kind.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/leagues.h"
#include "state/raid.h"
#include "texts/lang.h"
#include "texts/times.h"

namespace {

constexpr int unknown = -1;  // the text stays empty: that colony has no chamber for insect parts

constexpr int queen = 1;
int Creatures() {
    return Puntos.raid.pvpenemyunits - Puntos.raid.pvpworkers - Puntos.raid.pvpenemyflytrap - Puntos.raid.pvpsoldiers -
           queen;
}

struct Number {
    const char* plate;
    int (*now)();
};
constexpr Number numbers[] = {
    {"playerside/gottenfungus", [] { return Puntos.raid.gottenfungus; }},
    {"playerside/gottenleaves", [] { return Puntos.raid.gottenleaf; }},
    {"playerside/gottenseeds", [] { return Puntos.raid.gottenseed; }},
    {"playerside/gotteninsectp",
     [] { return Puntos.chambers[Chamber::Parts].level < 1 ? unknown : Puntos.raid.gotteninsectpart; }},
    {"playerside/playerunits", [] { return std::max(Puntos.raid.playerunits - Puntos.raid.playerarmy, 0); }},
    {"enemyside/enemyfungus", [] { return Puntos.raid.pvpfungus; }},
    {"enemyside/enemyleaves", [] { return Puntos.raid.pvpleaf; }},
    {"enemyside/enemyseeds", [] { return Puntos.raid.pvpseed; }},
    {"enemyside/enemyinsectp", [] { return Puntos.raid.pvpinsectpart; }},
    {"enemyside/enemyunitssold", [] { return std::max(Puntos.raid.pvpsoldiers, 0); }},
    {"enemyside/enemyunitswrk", [] { return std::max(Puntos.raid.pvpworkers, 0); }},
    {"enemyside/enemyunitscr", [] { return std::max(Creatures(), 0); }},
    {"enemyside/enemyunitsvft", [] { return std::max(Puntos.raid.pvpenemyflytrap, 0); }},
    {"enemyside/enemyunitsfc", [] { return std::max(Puntos.raid.pvpenemyfcannons, 0); }},
};

}  // namespace

void PVPHandler::ShowPlayers() const {
    const bool invented = RaidKind::Now().invented;
    const auto show = [&](const std::string& side, const std::string& nick, const std::string& clan, int rating) {
        const Object& plate = owner.Need(side + "side/" + side + "plate");
        const Object& result = owner.Need("resultpanel");
        plate.Need<Label>(side + "elo").SetText(std::to_string(rating));
        plate.Need<Label>(side + "nick").SetText(nick);
        result.Need<Label>("res" + side + "nick").SetText(nick);
        if (invented) return;  // against Dr.Quorril neither clan nor league matters
        plate.Need<Label>(side + "clan").SetText(clan);
        result.Need<Label>("res" + side + "clan").SetText(clan);
        plate.Need<Image>(side + "trophyimg").Show(LeagueOf(rating).badge);
    };
    show("player", Puntos.account.nickname, Puntos.clan.hasclan ? Puntos.clan.clanname : "", Puntos.leagues.elorating);
    show("enemy", Puntos.raid.currentenemynick, Puntos.raid.currentenemyclan, Puntos.raid.currentenemyelorating);
    ShowPrizes("middle/stars");
}

void PVPHandler::ShowTime() const {
    constexpr double soon = 30;
    const int left = static_cast<int>(timer);
    auto& label = owner.Need<Label>("middle/timeleft");
    label.SetText(Join({Lang::timeleft, fmt::format("{:02}:{:02}", left / 60, left % 60)}));
    if (timer <= soon) label.colour = alarmColour;
}

void PVPHandler::ShowNumbers() const {
    for (const auto& [plate, now] : numbers) {
        const int amount = now();
        owner.Need<Label>(std::string(plate) + "/amount").SetText(amount == unknown ? "" : std::to_string(amount));
    }
    owner.Need<Label>("middle/porcentonscreentext").SetText(score.Text());
    for (int star = RaidKind::Now().PrizesAt(score.Destroyed()); star > 0; --star) PopUp("middle/stars", star - 1);
}

void PVPHandler::Tell(Text news) {
    constexpr double seconds = 4;
    auto& line = owner.Need<Label>("news");
    line.SetText(news);
    telling.Stop();
    telling = After(seconds, [&line] { line.SetText(""); });
}

// --- Prizes ---

void PVPHandler::ShowPrizes(const char* row) const {
    int places = RaidKind::Now().PrizesAt(100);
    for (Object* place : owner.Need(row).Children()) {
        place->SetActive(places-- > 0);
        for (Object* picture : place->Everything()) picture->Need<Image>("").Show(PayingLeague().pheropicture);
    }
}

/// Uses the real clock, since the game clock stands still after the end.
void PVPHandler::PopUp(const char* row, int prize) const {
    const Object* place = owner.Need(row).Children().at(static_cast<size_t>(prize));
    Object& picture = *place->Children().front();
    if (picture.Active()) return;
    picture.SetActive(true);
    picture.SetLocalScale({});
    Tweens::Scale(picture, {1, 1}, 1).Curve(Ease::Back).RealTime();
}
