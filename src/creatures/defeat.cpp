#include "creatures/defeat.h"

#include "army/army.h"
#include "creatures/taming.h"
#include "economy/deeds.h"
#include "homemap/map_records.h"
#include "interface/alerts.h"
#include "interface/press.h"
#include "persistence/map_records.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/home_map.h"
#include "state/species.h"
#include "state/statistics.h"
#include "texts/creatures.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/shortages.h"
#include "units/fighter.h"

static const Behaviour known("Defeat", Behaviour::Adds<Defeat>);

namespace {

constexpr int parts = 20;  // of a whole body

Vec2 Rounded(Vec2 place) { return {std::nearbyint(place.x), std::nearbyint(place.y)}; }

/// Why there is no place for another creature; empty if there is one.
Text Refusal() {
    if (Puntos.chambers[Chamber::Creatures].level < 1) return Lang::needslavechamber;
    if (!Army::HasPlace()) return Lang::armyfull;
    return Puntos.creatures.tamingspecies ? Lang::slavefull : Text();
}

/// Tells the player why if there is none.
bool HasPlace() {
    const Text refusal = Refusal();
    if (refusal) Alerts::ShowAlert(refusal);
    return !refusal;
}

}  // namespace

void Defeat::Created() {
    window = owner.Need("insectwindow");
    window->Need<Button>("kill").pressed = [this] { Kill(); };
    window->Need<Button>("capture").pressed = [this] { Capture(); };
}

void Defeat::Disabled() { bodies.clear(); }

// --- The window ---

/// While there is no place, "Capture" looks disabled, but a press still tells why. A place may come free meanwhile.
void Defeat::Frame() {
    if (Asks()) window->Need<Button>("capture").SetLook(Refusal() ? "button_off" : "button_green");
}

void Defeat::ShowAlertInsectWindow(Fighter& fallen, int skin) {
    const Species& species = *fallen.What().species;
    const DeadInsect remains{.type = species.id, .ammount = parts, .pos = Rounded(fallen.owner.Position())};
    bodies.push_back({fallen.owner, species, skin, std::make_shared<DeadInsect>(remains)});
    Puntos.map.insectinmapwaits = true;  // in the saved colony it lives until the player has answered,
    Outbox::Write("InsectInMap/HP", 1);  // with a single hit point
    ShowFirst();
}

void Defeat::ShowFirst() {
    if (bodies.empty()) return;
    const Species& species = bodies.front().species;
    window->Need<Image>("portrait/icon").Show(species.Icon());
    window->Need<Label>("text").SetText(species.defeated);
    window->SetActive(true);
}

void Defeat::Settle() {
    if (Object* creature = bodies.front().creature.Get()) creature->SetActive(false);
    bodies.pop_front();
    window->SetActive(false);
    ++Puntos.statistics.insectsdefeated;
    Happened(Deed::CreatureDefeated);
    if (!Puntos.map.insectinmap) SaveData::SaveInsectKilled();
    Outbox::Save(Writer::Supplies);
    SaveData::SaveStats();
    ShowFirst();
}

// --- What the player decides ---

Handler Defeat::Kill() {
    const Press press(capting);
    if (!press) co_return;
    const bool online = co_await Online::Check();
    if (!online) co_return;
    if (Alerts* alerts = Alerts::The()) alerts->showfull = false;
    const Body& body = bodies.front();
    Puntos.map.deadresinsects.push_back(body.remains);
    while (const auto dropped = DropOldest(Puntos.map.deadresinsects)) {
        if (dropped->obj) dropped->obj->SetActive(false);
    }
    SpawnCarcass(*body.remains, body.creature->Below<Sprite>()->Skin());
    if (Object* carcass = body.remains->obj.Get()) {
        carcass->SetPosition(body.creature->Position());
        carcass->SetTurn(body.creature->Turn());
    }
    Settle();
}

Handler Defeat::Capture() {
    if (Alerts* alerts = Alerts::The()) alerts->showfull = false;
    if (!HasPlace()) co_return;
    const Press press(capting);
    if (!press) co_return;
    const bool online = co_await Online::Check();
    if (!online || !HasPlace()) co_return;  // another creature may have joined the army meanwhile
    const Body body = bodies.front();
    Settle();
    Taming::The()->StartCapture(body.species, body.skin);
    Alerts::ShowAlert(Lang::capturedspider);
}
