#include "army/collection_new.h"

#include "army/creature_card.h"
#include "army/creature_lab.h"
#include "army/creature_page.h"
#include "army/creature_walk.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "platform/stage/characters.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/creatures.h"
#include "state/species.h"
#include "texts/army.h"
#include "texts/lang.h"

static const Behaviour known("CollectionNew", Behaviour::Adds<CollectionNew>);

namespace {

constexpr Text titles[] = {Lang::arachnids, Lang::mantids, Lang::attackbeetles, Lang::defensebeetles, Lang::ranged,
                           Lang::flyers,    Lang::healers, Lang::myriapods,     Lang::crustaceans,    Lang::amphibians};
constexpr int cards = 9;
constexpr int longestName = 19;  // characters

}  // namespace

void CollectionNew::Created() {
    // New creatures appear the next time it is opened.
    owner.Need<GameWindow>("").opened = [this] { Show(1); };
    for (int i = 1; i <= std::ssize(titles); ++i) {
        owner.Need<Button>("tabs/tab" + std::to_string(i)).pressed = [i] { ClickTab(i); };
    }
}

void CollectionNew::ClickTab(int ix) {
    if (!The() || The()->tab == ix) return;
    SoundFxs::MenuClick();
    The()->Show(ix);
}

bool CollectionNew::Owned(const Species& species) {
    return Puntos.creatures.colnew[static_cast<size_t>(species.id)] > 0;
}

void CollectionNew::Show(int ix) {
    tab = ix;
    int number = 0;
    for (Object* each : owner.Need("tabs").Children()) each->Get<Button>()->selected = ++number == ix;
    owner.Need<Label>("subtitletx").SetText(titles[ix - 1]);
    PopulateCards(ix);
}

void CollectionNew::PopulateCards(int type) {
    owner.Need<List>("cards").Fill(cards, [&](Object& place, int slot) {
        const auto here = [&](const Species& each) { return each.tab == type && each.slot == slot; };
        const auto species = std::ranges::find_if(allSpecies, here);
        place.SetActive(species != allSpecies.end());
        if (!place.Active()) return;
        place.Need("creature").SetActive(Owned(*species));
        if (Owned(*species)) ShowCard(place, *species);
    });
}

void CollectionNew::ShowCard(Object& place, const Species& species) {
    auto& card = place.Need<Button>("creature");
    const bool fits = CountCharacters(species.name) <= longestName;
    auto& name = card.owner.Need<Label>("text");
    name.SetText(fits ? species.name : species.nameshort);
    // The card is as large as its place, so more of a name fits on it than in the army window.
    card.size = place.Get<Widget>()->size;
    name.size.x = card.size.x - 14;
    name.letters = 16;
    name.owner.SetLocalPosition({0, 15 - card.size.y / 2});
    card.owner.Need("stars").SetActive(false);
    auto& icon = card.owner.Need<Image>("unitIcon");
    icon.picture = CreatureLab::GetSprite(species.id);
    icon.size = {92, 92};
    const Vec2 corner = card.size / 2 - Vec2{24, 24};
    auto& event = card.owner.Need<Image>("icoevt");
    event.picture = EventSign(species);
    event.owner.SetLocalPosition({-corner.x, corner.y});
    auto& special = card.owner.Need<Image>("icosp");
    special.Show(species.abilities[0] ? "icon/strength" : "");
    special.owner.SetLocalPosition(corner);
    CreatureWalk::Expect(species);
    card.pressed = [this, &species] { owner.Need<CreaturePage>("creaturepanel").ClickCard(species); };
}
