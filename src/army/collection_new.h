#pragma once

#include "platform/stage/single.h"

struct Species;

/// The collection: a tab for each kind of creature, and on it a card for every species that the player has ever owned,
/// each at a place of its own. A card opens the creature's page.
class CollectionNew : public Single<CollectionNew> {
public:
    void Created() override;

    /// From 1 to 10; nothing happens if it is shown already.
    static void ClickTab(int ix);
    /// Whether the player has ever had one.
    static bool Owned(const Species& species);

private:
    void Show(int ix);
    void PopulateCards(int type);
    void ShowCard(Object& place, const Species& species);

    int tab = 0;
};
