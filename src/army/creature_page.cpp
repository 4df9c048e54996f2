#include "army/creature_page.h"

#include "army/collection_new.h"
#include "army/creature_card.h"
#include "army/creature_lab.h"
#include "army/creature_walk.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/species.h"
#include "texts/army.h"
#include "texts/lang.h"

static const Behaviour known("CreaturePage", Behaviour::Adds<CreaturePage>);

namespace {

struct {
    Text name;
    Colour colour;
} constexpr rarities[] = {
    {Lang::common, Colour::Hex(0xC3C3C3)},    {Lang::uncommon, Colour::Hex(0xFFCF00)},
    {Lang::rare, Colour::Hex(0xFF7A00)},      {Lang::special, Colour::Hex(0xFF7A00)},
    {Lang::legendary, Colour::Hex(0xA940FF)},
};

// --- How a species compares with the others ---

constexpr int comparedAt = 4;  // stars

/// From one attack, or one healing, to the next.
float Cycle(const Species& each) {
    if (!each.healtime.Empty()) return each.healtime[comparedAt];
    return each.waitatktime[comparedAt] + each.backnormaltime[comparedAt];
}

struct Column {
    const char* bar;
    float (*value)(const Species&);
    float least;  // that a bar shows
    bool lessIsMore = false;

    float Share(const Species& species) const;
};
constexpr Column columns[] = {
    {"hpbar", [](const Species& each) { return static_cast<float>(each.hp[comparedAt]); }, 0.01f},
    {"dmgbar", [](const Species& each) { return static_cast<float>(each.damage); }, 0},
    {"atksbar", Cycle, 0.01f, true},
    {"speedbar", [](const Species& each) { return each.speed[comparedAt]; }, 0.01f},
};

/// Compared with the greatest value in its column.
float Column::Share(const Species& species) const {
    static const auto bounds = [] {
        std::array<std::pair<float, float>, std::size(columns)> found;
        for (size_t i = 0; i < found.size(); ++i) {
            const auto [low, high] = std::ranges::minmax_element(allSpecies, {}, columns[i].value);
            found[i] = {columns[i].value(*low), columns[i].value(*high)};
        }
        return found;
    }();
    const auto [low, high] = bounds[static_cast<size_t>(this - columns)];
    const float mine = value(species);
    return std::clamp((lessIsMore ? high - mine + low : mine) / high, least, 1.f);
}

/// From red through honey yellow to green.
Colour Judge(float share) {
    constexpr Colour weak = Colour::Hex(0xe4572e), middling = Colour::Hex(0xffc857), strong = Colour::Hex(0x6fae3c);
    return share < 0.5f ? Mix(weak, middling, share * 2) : Mix(middling, strong, share * 2 - 1);
}

}  // namespace

const Picture* EventSign(const Species& species) {
    const auto found = std::ranges::find(seasonalEvents, species.event, &SeasonalEvent::evento);
    return found == std::end(seasonalEvents) ? nullptr : &Pictures::Get(found->icon);
}

void CreaturePage::Created() {
    owner.Need<Button>("previous").pressed = [this] { Step(-1); };
    owner.Need<Button>("next").pressed = [this] { Step(1); };
    for (const bool lab : {false, true}) {
        owner.Need<Button>(lab ? "labtab" : "infotab").pressed = [this, lab] {
            if (owner.Need("lab").Active() == lab) return;
            SoundFxs::MenuClick();
            ShowLab(lab);
        };
    }
}

void CreaturePage::ClickCard(const Species& species) {
    SoundFxs::MenuClick();
    ShowLab(false);
    UpdateCreature(species);
    owner.Need<GameWindow>("").Open();
}

void CreaturePage::Step(int direction) {
    SoundFxs::MenuClick();
    UpdateCreature(Next(direction));
}

const Species& CreaturePage::Next(int direction) const {
    const auto amount = std::ssize(allSpecies);
    auto place = shown - allSpecies.data();
    const Species* next = shown;
    do {
        place = (place + direction + amount) % amount;
        next = &allSpecies[static_cast<size_t>(place)];
    } while (next != shown && !CollectionNew::Owned(*next));
    return *next;
}

void CreaturePage::ShowLab(bool lab) {
    owner.Need("stats").SetActive(!lab);
    owner.Need("lab").SetActive(lab);
    owner.Need<Button>("infotab").selected = !lab;
    owner.Need<Button>("labtab").selected = lab;
}

void CreaturePage::UpdateCreature(const Species& species) {
    shown = &species;
    const auto& rarity = rarities[static_cast<size_t>(species.rarity)];
    owner.Need<Label>("titletx").SetText(species.name);
    owner.Need<Label>("about/scnametx").SetText(species.scientific);
    owner.Need<Label>("about/infotx").SetText(species.info);
    auto& label = owner.Need<Label>("about/raritytx");
    label.SetText(rarity.name);
    label.colour = rarity.colour;
    owner.Need<CreatureWalk>("about/imagen").Show(species);
    for (const int direction : {-1, 1}) CreatureWalk::Expect(Next(direction));
    owner.Need<CreatureLab>("").AssignCurCr(species.id);
    ShowBars();
    ShowAbilities();
    ShowGolden();
}

void CreaturePage::ShowBars() {
    Object& stats = owner.Need("stats");
    for (const Column& column : columns) {
        auto& bar = stats.Need<Image>(column.bar);
        bar.fill = column.Share(*shown);
        bar.tint = Judge(bar.fill);
        const auto percent = static_cast<int>(std::nearbyint(bar.fill * 100));
        stats.Need<Label>(std::string(column.bar) + "num").SetText(Join({percent, "%"}));
    }
}

void CreaturePage::ShowAbilities() {
    const auto& [first, second] = shown->abilities;
    std::string abilities;
    if (first) abilities = Join({Lang::abilities, ": ", first});
    if (second) abilities += Join({" + ", second});
    Object& ability = owner.Need("stats/lines/ability");
    ability.SetActive(bool(first));
    ability.Need<Label>("spatkstx").SetText(abilities);

    Object& event = owner.Need("stats/lines/evtcr");
    const Picture* sign = EventSign(*shown);
    event.SetActive(sign);
    event.Need<Image>("evtimg").picture = sign;
    event.Need<Label>("evtcrtx").SetText(Lang::eventcreature);
}

/// Only its shape is shown until the player has had one.
void CreaturePage::ShowGolden() {
    Object& line = owner.Need("stats/lines/goldv");
    line.SetActive(shown->Base() && shown->family != Family::Frog);
    if (!line.Active()) return;
    const bool owned = Puntos.creatures.colnew[static_cast<size_t>(shown->id)] == 2;
    auto& image = line.Need<Image>("goldimg");
    image.picture = CreatureIcon(shown->id, 1);
    image.tint = owned ? Colour{} : Colour{0, 0, 0, 0.6f};
    line.Need("glow").SetActive(owned);
    line.Need<Label>("goldvtx").SetText(Lang::goldenvariation);
}
