/*
 * Keeps the hive's items in or out of place across disguises. Created notes where an item belongs,
 * Take sets its bit in `hivetaken`, and Started switches off one whose bit is set. AllBack returns
 * the items and clears the bits; one lying outside that wasn't taken stays there without a `home`,
 * and a copy goes into the hive.
 */
#include "colony/hive_item.h"

#include "colony/queen_bee.h"
#include "platform/physics/collider.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/home_map.h"
#include "state/shops.h"
#include "units/portals.h"

static const Behaviour known("HiveItem", Behaviour::Adds<HiveItem>);

namespace {
constexpr std::string_view items[] = {"Geranium", "DewItem", "ResiItem", "CombItem"};  // in the order of the saved bits
}

void HiveItem::Created() {
    home = owner.Parent();
    place = owner.Position();
}

void HiveItem::Started() {
    if (Taken()) owner.SetActive(false);
}

// Geranium gives 1, DewItem 2, ResiItem 4 and CombItem 8, by the position in `items`.
int HiveItem::Bit() const { return 1 << (std::ranges::find(items, owner.Name()) - items); }

bool HiveItem::Taken() const { return Puntos.shops.hivetaken & Bit(); }

void HiveItem::Take() const {
    if (home) Puntos.shops.hivetaken |= Bit();
}

void HiveItem::AllBack() {
    for (Object* top : Stage::TopLevel()) {
        for (Object* object : top->Everything()) {
            if (HiveItem* item = object->Get<HiveItem>()) item->BeginDisguise();
        }
    }
    // Cleared last, because BeginDisguise still asks Taken.
    Puntos.shops.hivetaken = 0;
}

void HiveItem::BeginDisguise() {
    if (!home) return;  // the player hasn't been in the hive yet, or this one stays outside
    const bool outside = owner.Active() && PlaceAt(owner.Position()) != Place::Hive;
    if (!outside || Taken()) return GoBack();
    owner.CopyInactive().Get<HiveItem>()->GoBack();
    // Cleared after copying, since the copy's GoBack needs `home`; from now on Take on this one
    // leaves the bit alone, which belongs to the copy.
    home = nullptr;
}

void HiveItem::GoBack() {
    owner.BeginLife();  // so that a routine that is still storing it or fading it out leaves it alone
    owner.SetTag("Pickable");
    owner.Attach(home.Get());
    owner.SetPosition(place);
    owner.SetTurn(0);
    owner.Get<Collider>()->SetOn(true);
    owner.Get<Sprite>()->alpha = 1;
    owner.SetActive(true);
}

void HiveItem::SetCarried(bool carried) {
    owner.Get<Sprite>()->alpha = carried ? 0.5f : 1;
    const bool treasure = owner.Name() != "Geranium";
    if (treasure && Puntos.map.beemode && QueenBee::The()) QueenBee::The()->PlayerPickup(carried);
}
