#include "interface/resource_display.h"

#include "colony/queen_ant.h"
#include "interface/chamber_groups.h"
#include "interface/colours.h"
#include "platform/input/touch.h"
#include "platform/picture/canvas.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "state/leagues.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/interface.h"
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("ResourceDisplay", Behaviour::Adds<ResourceDisplay>);

namespace {

constexpr int gemsPerSoldier = 3;

/// A stock along the top: its chamber, its label, and its "!" when the chamber is exactly full (two have none).
struct StockRow {
    int chamber;
    std::string_view label, mark;
};
constexpr StockRow stocks[] = {
    {Chamber::Food, "foodtext", "exclamfood"},    {Chamber::Leaf, "leaftext", "exclamleaf"},
    {Chamber::Seed, "seedtext", "exclamseed"},    {Chamber::Parts, "insecttext", "exclaminsect"},
    {Chamber::Water, "watertext", "exclamwater"}, {Chamber::Honeydew, "honeytext", ""},
    {Chamber::Resin, "resinetext", ""},
};

std::string OutOf(int amount, int limit) { return std::to_string(amount) + "/" + std::to_string(limit); }

int SoldierLimit() { return Puntos.shops.rssmaxbonus[Puntos.shops.rssmaxlv]; }

int Capacity(const StockRow& row) { return (*chambers[row.chamber].capacity)[Puntos.chambers[row.chamber].level]; }

bool Full(const StockRow& row) {
    const int stock = *chambers[row.chamber].stock;
    return stock == Capacity(row) && stock != 0;
}

/// What the status line says. If several of these are true, the last one counts.
std::string Status() {
    std::string status;
    for (const StockRow& row : stocks) {
        if (!row.mark.empty() && Full(row)) status = Join({chambers[row.chamber].name, ": \n", Lang::maxreached});
    }
    const QueenAnt* queen = QueenAnt::The();
    const bool hungry = queen && queen->readytoreceivefood;
    const bool anySource = Puntos.map.sourceleaf || Puntos.map.sourceinsect || Puntos.map.sourceseed;
    const bool workers = Puntos.colony.antworkerpop > 0, seeds = Puntos.chambers[Chamber::Seed].level > 0;
    if (Puntos.colony.idleants >= 1) status = Lang::idleants;
    if (!Puntos.map.sourceleaf && workers && !Puntos.map.sourcleaf) status = Lang::noleafsource;
    if (hungry && Puntos.colony.idleants == 0 && anySource) status = Lang::queenhungry;
    if (!Puntos.map.sourceseed && workers && seeds && Puntos.map.sourceleaf && !Puntos.map.sourcseed)
        status = Lang::noseedsource;
    return status;
}

}  // namespace

void ResourceDisplay::Created() {
    for (Object* object : owner.Everything()) {
        if (auto* label = object->Get<Label>()) labels.emplace(object->Name(), label);
    }
}

Label& ResourceDisplay::Display(std::string_view label) const {
    const auto found = labels.find(label);
    if (found == labels.end()) throw std::runtime_error("the display has no label \"" + std::string(label) + "\"");
    return *found->second;
}

void ResourceDisplay::Write(std::string_view label, const std::string& text) {
    if (The()) The()->Display(label).SetText(text);
}

void ResourceDisplay::Refresh() {
    if (The()) The()->stale = true;
}

void ResourceDisplay::ShowStatus(const std::string& text) {
    if (!The()) return;
    The()->status = text;
    Refresh();
}

void ResourceDisplay::LateFrame() {
    FadeStatus();
    if (!std::exchange(stale, false)) return;
    WriteAnts();
    WriteStocks();
    const std::string now = status ? *std::exchange(status, {}) : Status();
    if (now != Display("goingontext").Text()) statusSeen = Clock::Real();
    Write("goingontext", now);
    ChamberGroups::UpdateAllChambers();
}

/// The status line fades once there was time to read it. It comes back when its text changes, and after a window was
/// open.
void ResourceDisplay::FadeStatus() {
    constexpr double shows = 12;  // seconds, of which the last one fades
    if (Puntos.map.menuopen) statusSeen = Clock::Real();
    const double left = statusSeen + shows - Clock::Real();
    Display("goingontext").alpha = static_cast<float>(std::clamp(left, 0.0, 1.0));
}

void ResourceDisplay::WriteStocks() {
    for (const StockRow& row : stocks) {
        const int stock = std::max(*chambers[row.chamber].stock, 0);
        const bool full = Full(row);
        shown[row.label] = stock;
        Label& amount = Display(row.label);
        amount.SetText(OutOf(stock, Capacity(row)));
        amount.colour = full ? alarmColour : inkColour;
        amount.owner.Parent()->SetActive(stock > 0 || Capacity(row) > 0);
        if (!row.mark.empty()) Write(row.mark, full ? "!" : "");
    }
    shown["gemtext"] = Puntos.stock.gems;
    Write("gemtext", std::to_string(Puntos.stock.gems));
    shown["pherobdailyamm"] = Puntos.raid.pherobdaily;
    Write("pherobdailyamm", std::to_string(Puntos.raid.pherobdaily));
    const League& league = LeagueOf(Puntos.leagues.elorating);
    owner.Need<Image>("buttons/shopbt/phero/icon").Show(league.pheropicture);
    Write("pheromenutx", std::to_string(Puntos.stock.*league.phero));
}

void ResourceDisplay::WriteAnts() {
    const std::string soldiers = OutOf(Puntos.colony.antsoldierpop, SoldierLimit());
    Write("antworkerstext",
          OutOf(Puntos.colony.antworkerpop, Puntos.chambers.maxantlimit[Puntos.chambers[Chamber::Food].level]));
    Write("antsoldierstext", soldiers);
    Write("armysoldierammount", soldiers);
    const std::string all = std::to_string(Puntos.colony.antworkerpop + Puntos.colony.antsoldierpop + 2);
    Write("antpoptext", all);
    Write("popbttext", all);
    Write("soldiertext",
          Join({Lang::soldiers, " ", Lang::level, " ", std::max(Puntos.chambers[Chamber::Queen].level - 1, 1)}));
    const int rivals = Puntos.map.redqueen >= 1 ? std::max(Puntos.map.redantpop, 1) : 0;
    Write("redantstext", rivals ? std::to_string(rivals) : "");
    Display("redantstext").owner.Parent()->SetActive(rivals > 0 || Puntos.map.redanttimelast > 0);
    const int breeding = Puntos.colony.soldiersbreeding;
    const Text unit = breeding == 1 ? Lang::soldier : Lang::soldiers;
    Write("breedingx", breeding > 0 ? Join({Lang::breeding, " ", breeding, " ", unit}) : "");
    const int free = SoldierLimit() - Puntos.colony.antsoldierpop - breeding;
    Write("breedgemcost", free == 0 ? "-" : std::to_string(free * gemsPerSoldier));
    Write("idlexclamtext", Puntos.colony.idleants >= 1 ? "!" : "");
}

// --- What was won ---

Image* ResourceDisplay::NumberOf(const Picture& icon) const {
    for (const char* part : {"stocks", "buttons"}) {
        for (Object* object : owner.Need(part).Everything()) {
            Image* image = object->Get<Image>();
            if (image && image->picture == &icon && object->InScene()) return image;
        }
    }
    return nullptr;
}

bool ResourceDisplay::Fly(Vec2 place, const Picture& won) {
    const Camera* camera = Camera::The();
    if (!The() || !camera || !camera->View().Has(place)) return false;
    Image* icon = The()->NumberOf(won);
    if (!icon) return false;
    constexpr double between = 0.1;  // seconds; otherwise a busy colony would send an endless stream
    if (Clock::Real() - The()->launched >= between) {
        The()->launched = Clock::Real();
        The()->Launch(Canvas::FromMap(place), *icon);
    }
    return true;
}

void ResourceDisplay::FlyClaimed(const std::optional<Vec2>& place) {
    if (!The()) return;
    const Vec2 from = place ? Canvas::FromMap(*place) : Canvas::FromScreen(Touches::Place());
    const auto fly = [&](std::string_view label, int now, std::string_view sound = "store") {
        const auto before = The()->shown.find(label);
        if (before == The()->shown.end() || now <= before->second) return;
        Sound::Play(sound);
        const Object* number = The()->Display(label).owner.Parent();
        if (number->InScene()) The()->Launch(from, number->Need<Image>("icon"));
    };
    for (const StockRow& row : stocks) fly(row.label, *chambers[row.chamber].stock);
    fly("gemtext", Puntos.stock.gems, "gem");
    fly("pherobdailyamm", Puntos.raid.pherobdaily);
}

/// A copy of the icon pops up, flies in an arc, and lands on the icon beside the number.
void ResourceDisplay::Launch(Vec2 from, Image& icon) {
    constexpr float pops = 0.2f, flies = 0.5f;
    const Area goal = icon.Place();
    Object& flying = owner.AddChild("won");
    Image& image = flying.Add<Image>();
    image.picture = icon.picture;
    image.size = goal.size;
    image.touchable = false;
    flying.SetLocalPosition(from);
    flying.SetLocalScale({0.6f, 0.6f});
    Tweens::Scale(flying, {2, 2}, pops).Curve(Ease::Back).RealTime().Then([&flying] {
        Tweens::Scale(flying, {1, 1}, flies).RealTime();
    });
    Tweens::MoveLocalX(flying, goal.middle.x, flies).Curve(Ease::InOut).Delay(pops).RealTime();
    Tweens::MoveLocalY(flying, goal.middle.y, flies)
        .Curve(Ease::In)
        .Delay(pops)
        .RealTime()
        .Then([&flying, number = Ref<Object>(icon.owner.Parent())] {
            flying.Destroy();
            if (!number) return;
            number->SetLocalScale({1, 1});  // it may still be pulsing from the one before
            Tweens::Scale(*number, {1.16f, 1.16f}, 0.24f).Curve(Ease::PingPong).RealTime();
        });
}
