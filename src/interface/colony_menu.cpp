#include "interface/colony_menu.h"

#include "interface/colours.h"
#include "interface/flashing_routines.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/home_map_calls.h"
#include "persistence/online.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/interface.h"
#include "texts/lang.h"
#include "texts/languages.h"

static const Behaviour known("ColonyMenu", Behaviour::Adds<ColonyMenu>);

namespace {

/// What the window and the nest call a chamber, by its number.
struct Page {
    const char* name;  ///< "leafchamber" on the map, "leafgrid", "leafbarrier"
    const char* icon;
};
constexpr Page pages[] = {
    {"queen", "icon/chamber_queen"},        {"leaf", "icon/chamber_leaf"},      {"fungus", "icon/chamber_fungus"},
    {"seed", "icon/chamber_seed"},          {"egg", "icon/chamber_nursery"},    {"insect", "icon/chamber_parts"},
    {"creature", "icon/chamber_creatures"}, {"honey", "icon/chamber_honeydew"}, {"resine", "icon/chamber_resin"},
    {"water", "icon/chamber_water"},
};

/// A line about what the next level brings.
struct Unlock {
    std::string_view icon;
    std::string text;
};

std::vector<Unlock> UnlocksAfter(int chamber, int level) {
    const auto upTo = [](int amount) { return Join({Lang::max, amount}); };
    const Chamber& row = chambers[chamber];
    std::vector<Unlock> lines;
    if (row.stock) lines.push_back({Stocks::IconOf(row.stock), upTo((*row.capacity)[level + 1])});
    switch (chamber) {
        case Chamber::Queen:
            return {{"icon/soldier", Join({Lang::soldiers, " ", Lang::level, " ", level})}};
        case Chamber::Nursery:
            return {{"icon/egg", upTo(Puntos.chambers.eggmaxeggs[level + 1])}};
        case Chamber::Food:
            lines.push_back({"icon/worker", upTo(Puntos.chambers.maxantlimit[level + 1])});
            break;
        case Chamber::Parts:
            if (level == 5) lines.push_back({"icon/vine", Lang::newx});
            break;
        case Chamber::Creatures:
            if (level < 4)
                lines.push_back(
                    {"icon/strength", Join({Lang::fusechance, "\n", Puntos.creatures.fuse1[level + 1], "%"})});
            if (level == 0 || level >= 3) lines.push_back({"icon/lab", Join({Lang::level, std::max(level - 1, 1)})});
            break;
        case Chamber::Water:
            if (level == 5 || level == 9) lines.push_back({"icon/garden", Lang::newx});
            break;
        default:
            break;
    }
    return lines;
}

/// Places the visible objects of a row side by side, centred. Each is as wide as its text needs.
void Centre(std::initializer_list<Object*> row) {
    constexpr float gap = 28;
    const auto widthOf = [](const Object& each) {
        const auto& text = each.Need<Label>("text");
        return each.Get<Widget>()->size.x - text.size.x + text.OwnSize().x;
    };
    float width = -gap;
    for (const Object* each : row) width += each->Active() ? widthOf(*each) + gap : 0;
    float left = -width / 2;
    for (Object* each : row) {
        if (!each->Active()) continue;
        each->SetLocalPosition({left + each->Get<Widget>()->size.x / 2, each->LocalPosition().y});
        left += widthOf(*each) + gap;
    }
}

}  // namespace

// --- The nest ---

void ColonyMenu::LoadMapChambersandBarriers() {
    for (int chamber = 1; chamber < static_cast<int>(std::size(chambers)); ++chamber) {
        if (Puntos.chambers[chamber].level < 1) continue;
        const std::string name = pages[chamber].name;
        const auto show = [](const std::string& object, bool shown) {
            if (Object* found = Stage::FindAlsoInactive(object)) found->SetActive(shown);
        };
        show(name + "barrier", false);
        show(name + "grid", true);
        show(name + "chamber", true);
    }
}

std::string_view ColonyMenu::IconOf(int chamber) { return pages[chamber].icon; }

Object* ColonyMenu::RoomOf(int chamber) {
    return Stage::FindAlsoInactive(std::string(pages[chamber].name) + "chamber");
}

// --- The window ---

void ColonyMenu::Created() {
    window = owner.Need("anthillpanel");
    window->Need<GameWindow>("").opened = &Online::SaveSrvTime;
    hammer = owner.Need("buttons/colonybt/hammer");
    homeMap.startCountdown = [](int chamber, int64_t seconds) {
        if (The()) The()->SaveStartTime(chamber, seconds);
    };
    window->Need<Button>("nextlevel/build").pressed = [this] { ClickBuildUpgrade(); };
    window->Need<Button>("nextlevel/progress/finish").pressed = [this] { FinishwithGems(); };
    for (int chamber = 0; chamber < static_cast<int>(std::size(pages)); ++chamber) {
        window->Need<Button>("tabs/" + std::string(pages[chamber].name)).pressed = [this, chamber] {
            ClickRoom(chamber);
        };
    }
}

void ColonyMenu::Started() {
    LoadMapChambersandBarriers();
    ShowChamber();
}

void ColonyMenu::ClickRoom(int chamber) {
    if (chamber == selectedch) return;
    SoundFxs::MenuClick();
    selectedch = chamber;
    ShowChamber();
}

void ColonyMenu::SetText(std::string_view label, const std::string& text) { window->Need<Label>(label).SetText(text); }

void ColonyMenu::ShowChamber() {
    const Chamber& chamber = chambers[selectedch];
    const int level = Puntos.chambers[selectedch].level;
    ShowTabs();
    const std::string title = chamber.name;
    SetText("title", level < 1 ? title : Join({title, " ", Lang::level, level}));
    SetText("about/info", chamber.info);
    window->Need<Widget>("nextlevel").StandFor(Join({selectedch, " ", level}));
    auto& build = window->Need<Button>("nextlevel/build");
    build.SetLook(level < chamber.TopLevel() ? "button_green" : "button_quiet");
    build.Text().SetText(level < 1 ? Lang::build : Lang::upgrade);
    auto& picture = window->Need<Image>("about/picture");
    picture.Show(IconOf(selectedch));
    picture.alpha = 1;
    FlashingRoutines::End();
    if (level < 1) FlashingRoutines::Begin(picture);
    ShowUnlocks();
    ShowRequirements();
    ShowProgress();
}

void ColonyMenu::ShowTabs() {
    for (int chamber = 0; chamber < static_cast<int>(std::size(pages)); ++chamber) {
        Object& tab = window->Need("tabs/" + std::string(pages[chamber].name));
        const int level = Puntos.chambers[chamber].level;
        tab.Get<Button>()->selected = chamber == selectedch;
        tab.Need<Label>("level").SetText(level > 0 ? Join({Lang::level, level}) : "");
    }
}

void ColonyMenu::ShowUnlocks() {
    const int level = Puntos.chambers[selectedch].level;
    const bool more = level < chambers[selectedch].TopLevel();
    const auto lines = more ? UnlocksAfter(selectedch, level) : std::vector<Unlock>();
    SetText("nextlevel/nextlv", more ? Join({Lang::nextlv, " ", Lang::unlocks}) : Lang::max);
    for (size_t i = 0; i < 2; ++i) {
        Object& line = window->Need("nextlevel/unlock" + std::to_string(i + 1));
        line.SetActive(i < lines.size());
        if (i >= lines.size()) continue;
        line.Need<Image>("icon").Show(lines[i].icon);
        line.Need<Label>("text").SetText(lines[i].text);
    }
    Centre({&window->Need("nextlevel/unlock1"), &window->Need("nextlevel/unlock2")});
}

/// A price that the player can't pay yet is red.
void ColonyMenu::ShowRequirements() {
    const Chamber& chamber = chambers[selectedch];
    const int level = Puntos.chambers[selectedch].level;
    const bool more = level < chamber.TopLevel();
    for (size_t i = 0; i < chamber.costs.size(); ++i) {
        Object& line = window->Need("nextlevel/price/req" + std::to_string(i + 1));
        const auto& [stock, price] = chamber.costs[i];
        const bool shown = more && stock && (*price)[level] > 0;
        line.SetActive(shown);
        if (!shown) continue;
        line.Need<Image>("reqIcon").Show(Stocks::IconOf(stock));
        auto& text = line.Need<Label>("text");
        text.SetText(std::to_string((*price)[level]));
        text.colour = *stock < (*price)[level] ? alarmColour : inkColour;
    }
    Object& price = window->Need("nextlevel/price");
    price.Need("duration").SetActive(more);
    if (!more) return;
    const bool free = selectedch == Chamber::Food && level == 0;  // its time is shown in full, with hours
    price.Need<Label>("duration/text")
        .SetText(Duration((*chamber.time)[level], free ? TimeUnit::Hour : TimeUnit::Minute));
    Centre({&price.Need("req1"), &price.Need("req2"), &price.Need("duration")});
}

void ColonyMenu::ShowProgress() {
    hammer->SetActive(AnyRunning());
    if (!window->InScene()) return;
    const Upgrade& upgrade = upgrades[static_cast<size_t>(selectedch)];
    Object& progress = window->Need("nextlevel/progress");
    progress.SetActive(upgrade.running);
    window->Need("nextlevel/build").SetActive(!upgrade.running);
    window->Need("nextlevel/price").SetActive(!upgrade.running);
    if (!upgrade.running) return ShowRequirements();  // workers go on filling the stores
    progress.Need<Label>("text").SetText(Puntos.chambers[selectedch].level < 1 ? Lang::building : Lang::upgrading);
    progress.Need<Label>("time").SetText(Duration(Left(selectedch), TimeUnit::Minute));
    progress.Need<Label>("finish/gems").SetText(std::to_string(GemPrice(selectedch)));
    progress.Need<Image>("bar").fill = static_cast<float>(1 - Left(selectedch) / std::max(upgrade.length, 1.0));
}
