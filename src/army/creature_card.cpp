#include "army/creature_card.h"

#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/creatures.h"
#include "state/list_of.h"
#include "state/species.h"

namespace {

/// The row has room for four stars; fewer are centred in it.
void ShowStars(Object& row, int amount) {
    const auto& stars = row.Children();
    const size_t shown = std::clamp<size_t>(static_cast<size_t>(std::max(amount, 0)), 0, stars.size());
    for (size_t i = 0; i < stars.size(); ++i) stars[i]->SetActive(i < shown);
    if (shown == 0) return;
    const float middle = (stars.front()->LocalPosition().x + stars[shown - 1]->LocalPosition().x) / 2;
    row.SetLocalPosition({-middle, row.LocalPosition().y});
}

}  // namespace

const Picture* CreatureIcon(int species, int skin) {
    const Species* row = FindSpecies(species);
    if (!row) return nullptr;
    const std::string name = row->Icon();
    const Picture* golden = skin > 0 ? Pictures::Find(name + "_gold") : nullptr;
    return golden ? golden : &Pictures::Get(name);
}

void ShowCreature(Object& card, const DefInsect& creature) {
    const Species* species = FindSpecies(creature.type);
    card.Need<Image>("unitIcon").picture = CreatureIcon(creature.type, creature.skin);
    card.Need("golden").SetActive(creature.skin > 0);
    if (Object* name = card.Child("text")) name->Get<Label>()->SetText(species ? species->nameshort : Text());
    ShowStars(card.Need("stars"), creature.stars);
}

void ShowCreatures(List& grid, const ListOf<DefInsect>& creatures, size_t places,
                   const std::function<void(const std::shared_ptr<DefInsect>&)>& pressed) {
    grid.Fill(static_cast<int>(places), [&](Object& place, int number) {
        const auto i = static_cast<size_t>(number);
        Object& card = place.Need("creature");
        card.SetActive(i < creatures.size());
        if (!card.Active()) return;
        ShowCreature(card, *creatures[i]);
        card.Get<Button>()->StandFor(WhichOf(creatures[i]));
        card.Get<Button>()->pressed = [pressed, creature = creatures[i]] { pressed(creature); };
    });
}

void ShowChosen(List& grid, const ListOf<DefInsect>& creatures, const Choice<DefInsect>& chosen) {
    const auto places = grid.Entries();
    for (size_t i = 0; i < std::min(places.size(), creatures.size()); ++i) {
        places[i]->Need("creature/chosen").SetActive(chosen.Has(creatures[i]));
    }
}
