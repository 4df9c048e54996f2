/*
 * Copies a fighter's state into the widgets of a bar whenever Show is called, and switches the bar
 * on; HideAfter switches it off later.
 */
#include "units/health_bar.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/species.h"
#include "texts/lang.h"
#include "units/fighter.h"

static const Behaviour known("HealthBar", Behaviour::Adds<HealthBar>);

void HealthBar::Show(const Fighter& fighter) {
    const Species* species = fighter.What().species;
    if (species && owner.Child("hptext")) owner.Need<Label>("hptext").SetText(species->name);
    // The divisor is at least 1, so a fighter with no hit points at all doesn't cause a division
    // by zero.
    owner.Need<Image>("HPBar").fill =
        static_cast<float>(fighter.currenthitpoints) / static_cast<float>(std::max(fighter.hitpoints, 1));
    const bool hurt = fighter.currenthitpoints < fighter.hitpoints;
    const float size = hurt ? 1 : 0.6f;
    owner.SetLocalScale({size, size});
    owner.Get<Widget>()->alpha = hurt ? 1 : 0.85f;
    owner.SetActive(true);
}

void HealthBar::HideAfter(float seconds) {
    // Without this, an older wait would go on and hide the bar too early.
    hiding.Stop();
    hiding = After(seconds, [this] { owner.SetActive(false); });
}

void HealthBar::ShowStars(int amount) const {
    constexpr float half = 8;  // half a star's width: the visible ones are centred
    Object& stars = owner.Need("stars");
    const auto& icons = stars.Children();
    for (int i = 0; i < static_cast<int>(icons.size()); ++i) icons[i]->SetActive(i < amount);
    // Stars are hidden from the end of the row, so the rest must move right by half a star for
    // each: with 3 out of 5 shown, by 8 * 2 = 16.
    const auto hidden = static_cast<float>(static_cast<int>(icons.size()) - amount);
    stars.SetLocalPosition({half * hidden, stars.LocalPosition().y});
}
