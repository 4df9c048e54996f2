#include "colony/queen_ant.h"
#include "interface/chamber_groups.h"
#include "interface/colony_menu.h"
#include "interface/colours.h"
#include "interface/menus.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "state/puntos.h"
#include "texts/lang.h"

// The numbers of the display. Some 160 places ask for a refresh: labels lay their text out again only when it changed.

namespace {

constexpr int gemsPerSoldier = 3;

/// A stock along the top: its chamber, its label, and its "!" when the chamber is exactly full (two have none).
struct StockRow {
    int chamber;
    std::string_view label, mark;
};
constexpr StockRow stocks[] = {
    {2, "foodtext", "exclamfood"},   {1, "leaftext", "exclamleaf"},
    {3, "seedtext", "exclamseed"},   {5, "insecttext", "exclaminsect"},
    {9, "watertext", "exclamwater"}, {7, "honeytext", ""},
    {8, "resinetext", ""},
};

std::string OutOf(int amount, int limit) { return std::to_string(amount) + "/" + std::to_string(limit); }

int SoldierLimit() { return Puntos.rssmaxbonus[Puntos.rssmaxlv]; }

int Capacity(const StockRow& row) { return (*chambers[row.chamber].capacity)[Puntos.ChamberLevel(row.chamber)]; }

bool Full(const StockRow& row) {
    const int stock = Puntos.*chambers[row.chamber].stock;
    return stock == Capacity(row) && stock != 0;
}

/// Of all that is going on, the last one counts.
std::string Status() {
    std::string status;
    for (const StockRow& row : stocks) {
        if (!row.mark.empty() && Full(row)) status = Join({chambers[row.chamber].name, ": \n", Lang.maxreached});
    }
    const QueenAnt* queen = QueenAnt::The();
    const bool hungry = queen && queen->readytoreceivefood;
    const bool anySource = Puntos.sourceleaf || Puntos.sourceinsect || Puntos.sourceseed;
    const bool workers = Puntos.antworkerpop > 0, seeds = Puntos.seedchamberlv > 0;
    if (Puntos.idleants >= 1) status = Lang.idleants;
    if (!Puntos.sourceleaf && workers && !Puntos.sourcleaf) status = Lang.noleafsource;
    if (hungry && Puntos.idleants == 0 && anySource) status = Lang.queenhungry;
    if (!Puntos.sourceseed && workers && seeds && Puntos.sourceleaf && !Puntos.sourcseed) status = Lang.noseedsource;
    return status;
}

}  // namespace

Label& Menus::Display(std::string_view label) const {
    const auto found = labels.find(label);
    if (found == labels.end()) throw std::runtime_error("the display has no label \"" + std::string(label) + "\"");
    return *found->second;
}

void Menus::Write(std::string_view label, const std::string& text) { Display(label).SetText(text); }

void Menus::ShowStatus(const std::string& text) {
    if (The()) The()->Write("goingontext", text);
}

void Menus::UpdateResources() {
    Menus* menus = The();
    if (!menus || std::exchange(menus->updatingres, true)) return;
    menus->WriteAnts();
    menus->WriteStocks();
    menus->Write("goingontext", Status());
    ChamberGroups::UpdateAllChambers();
    menus->updatingres = false;
}

void Menus::WriteStocks() {
    for (const StockRow& row : stocks) {
        int& stock = Puntos.*chambers[row.chamber].stock;
        stock = std::max(stock, 0);
        const bool full = Full(row);
        Label& amount = Display(row.label);
        amount.SetText(OutOf(stock, Capacity(row)));
        amount.colour = full ? alarmColour : inkColour;
        amount.owner.Parent()->SetActive(stock > 0 || Capacity(row) > 0);
        if (!row.mark.empty()) Write(row.mark, full ? "!" : "");
    }
    Write("gemtext", std::to_string(Puntos.gems));
}

void Menus::WriteAnts() {
    const std::string soldiers = OutOf(Puntos.antsoldierpop, SoldierLimit());
    Write("antworkerstext", OutOf(Puntos.antworkerpop, Puntos.maxantlimit[Puntos.foodchamberlv]));
    Write("antsoldierstext", soldiers);
    Write("armysoldierammount", soldiers);
    const std::string all = std::to_string(Puntos.antworkerpop + Puntos.antsoldierpop + 2);
    Write("antpoptext", all);
    Write("popbttext", all);
    Write("soldiertext", Join({Lang.soldiers, " ", Lang.level, " ", std::max(Puntos.queenchamberlv - 1, 1)}));
    Puntos.redantpop = Puntos.redqueen >= 1 ? std::max(Puntos.redantpop, 1) : 0;
    Write("redantstext", Puntos.redantpop >= 1 ? std::to_string(Puntos.redantpop) : "");
    Display("redantstext").owner.Parent()->SetActive(Puntos.redantpop >= 1);
    const int breeding = Puntos.soldiersbreeding;
    const Text unit = breeding == 1 ? Lang.soldier : Lang.soldiers;
    Write("breedingx", breeding > 0 ? Join({Lang.breeding, " ", breeding, " ", unit}) : "");
    const int free = SoldierLimit() - Puntos.antsoldierpop - breeding;
    Write("breedgemcost", free == 0 ? "-" : std::to_string(free * gemsPerSoldier));
    Write("idlexclamtext", Puntos.idleants >= 1 ? "!" : "");
}

/// On the floor of each chamber lie twelve stars. Levels only rise.
void Menus::UpdateChamberStars() {
    if (!The()) return;
    for (const Chamber& chamber : chambers) {
        const Object* room = ColonyMenu::RoomOf(static_cast<int>(&chamber - chambers));
        if (!room) continue;
        const auto& stars = room->Need("stars").Children();
        const int level = std::min(Puntos.*chamber.level, static_cast<int>(stars.size()));
        for (int i = 0; i < level; ++i) stars[static_cast<size_t>(i)]->SetActive(true);
    }
}
