#include "pvp/arena/pvp_populate.h"

#include "homemap/daylight.h"
#include "platform/picture/drawn.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "pvp/arena/pvp_pooler.h"
#include "pvp/arena/raid_costumes.h"
#include "pvp/combatants/pvp_cannon.h"
#include "pvp/combatants/raid_creature.h"
#include "pvp/raid_kind.h"
#include "startup/loading_screen.h"
#include "state/puntos.h"
#include "units/landmarks.h"
#include "units/portals.h"

static const Behaviour known("PVPPopulate", Behaviour::Adds<PVPPopulate>);

namespace {

constexpr Colour blue = Colour::Hex(0x2E67E5);
constexpr int winterFeasts[] = {2, 7, 13};
constexpr float missing = 0.6f;  // how strongly insect parts show that nobody can win or lose

constexpr const char* posts[] = {"anthillentrance", "anthillentrance", "insidespawnpoint", "bluequeenpos"};
constexpr Vec2 room{1.6f, 0.8f};  // they stand beside one another

Object* Part(std::string_view name) {
    Object* part = Stage::FindAlsoInactive(name);
    if (!part) Stage::Missing("\"" + std::string(name) + "\"");
    return part;
}

}  // namespace

// --- The scene opens ---

void PVPPopulate::Created() {
    loadingpanel = Part("loadingpanel");
    insectpplayer = Part("insectpplayer");
    insectpenemy = Part("insectpenemy");
    resultinsectpimg = Part("resultinsectpimg");
    for (const char* name : {"venus", "redqueen", "decoratives", "snowgrid", "joyrecloc"}) Part(name);
    if (loadingpanel) loadingpanel->Need<Image>("spl").Show(SeasonsPicture("title/loading"));
    ShowScenery("snowgrid", std::ranges::find(winterFeasts, Puntos.evento) != std::end(winterFeasts));
    ShowScenery("joystick", Puntos.joystickmode);
    Object *second = Part("recbts"), *aside = Part("joyrecloc");
    if (Puntos.joystickmode && second && aside) second->SetLocalPosition(aside->LocalPosition());
}

void PVPPopulate::Started() {
    Daylight::Noon();
    Clock::scale = 1;
    Tint::Named("enemymat") = blue;
    Puntos.nightmode = Puntos.raining = Puntos.snowing = Puntos.pvpqueenunderattack = Puntos.pvpfinishpopulating =
        false;
    Puntos.playerunits = 0;
    Puntos.whereisplayer = static_cast<int>(Place::Outside);
}

void PVPPopulate::Frame() {
    if (!std::exchange(Puntos.pvpfinishloading, false)) return;
    LoadPVPEnemy();
    LoadPVPPlayer();
    loadingpanel->SetActive(false);
    Puntos.pvpfinishpopulating = true;
}

// --- The defender ---

void PVPPopulate::LoadPVPEnemy() {
    ShowScenery("venus", Puntos.currentenemyvhp > 0);
    PlacePlants();
    PlaceCreatures();
}

void PVPPopulate::PlacePlants() {
    const auto& spots = Way("defplantpos");
    for (const auto& plant : Puntos.enemyplants) {
        Object& object = PVPPooler::GetPooledObject("PVPCannon");
        object.SetPosition(spots[std::min(static_cast<size_t>(plant->pos), spots.size()) - 1]);
        object.Get<PVPCannon>()->Initialize(*plant);
        object.SetActive(true);
    }
}

void PVPPopulate::PlaceCreatures() {
    for (const auto& creature : Puntos.pvpinsects) {
        RaidCreature* unit = PVPPooler::Creature(*creature, Side::Rivals);
        if (!unit) continue;
        unit->owner.SetPosition(Random::Around(Landmark(posts[unit->status]), room));
        unit->owner.SetActive(true);
    }
}

// --- The player ---

void PVPPopulate::LoadPVPPlayer() {
    ColourBanners();
    const int soldiers = std::clamp(Puntos.antsoldierpop, 1, ShopState::rssmaxbonus[Puntos.rssmaxlv]);
    for (int i = 0; i < soldiers; ++i) {
        Object& soldier = PVPPooler::GetPooledObject("BlackSoldier");
        soldier.SetPosition(Random::Around(Landmark("spawnpoint"), {8, 4}));
        DressForRaid(soldier);
        soldier.SetActive(true);
    }
    ShowInsectParts();
    Puntos.playerunits = Puntos.antsoldierpop + static_cast<int>(Puntos.creatures.size());
}

/// Those of the raided colony have the colour of its ants.
void PVPPopulate::ColourBanners() {
    const int colour = RaidKind::Now().invented ? 0 : Puntos.enemyskinselected;
    if (colour >= 1) Tint::Named("enemymat") = SkinState::antcolor[colour];
}

void PVPPopulate::ShowInsectParts() {
    const auto fade = [](Ref<Object>& icon) { icon->Get<Image>()->alpha = missing; };
    const bool chamber = Puntos.insectchamberlv > 0;
    if (!chamber || Puntos.pvpinsectpart == -1) fade(insectpenemy);
    if (chamber) return;
    fade(insectpplayer);
    fade(resultinsectpimg);
}
