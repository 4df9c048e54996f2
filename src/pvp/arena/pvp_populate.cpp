/*
 * Sets the raid's stage in two steps. Opening the scene finds the parts, picks the scenery and
 * resets the raid's flags; after that, the first frame that sees pvpfinishloading places the
 * defender, then the player, and hides the loading panel. Last it sets pvpfinishpopulating, which
 * RaidArena::Begun reports to whoever waits, so nobody may be placed after that. Each unit gets
 * its position and its values or clothes before it is switched on.
 */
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
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/raid.h"
#include "state/settings.h"
#include "state/shops.h"
#include "state/skins.h"
#include "units/landmarks.h"
#include "units/portals.h"

static const Behaviour known("PVPPopulate", Behaviour::Adds<PVPPopulate>);

namespace {

constexpr Colour blue = Colour::Hex(0x2E67E5);
constexpr int winterFeasts[] = {2, 7, 13};
constexpr float missing = 0.6f;  // opacity of the insect parts' icon if none can be won or lost

// Indexed by a creature's status, which must be 0 to 3; statuses 0 and 1 share a post.
constexpr const char* posts[] = {"anthillentrance", "anthillentrance", "insidespawnpoint", "bluequeenpos"};
constexpr Vec2 room{1.6f, 0.8f};  // creatures at one post are spread out this far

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
    // The results aren't kept: these calls only make Part report, at the start, any of these that
    // the scene lacks.
    for (const char* name : {"venus", "redqueen", "decoratives", "snowgrid", "joyrecloc"}) Part(name);
    if (loadingpanel) loadingpanel->Need<Image>("spl").Show(SeasonsPicture("title/loading"));
    ShowScenery("snowgrid", std::ranges::find(winterFeasts, Puntos.events.evento) != std::end(winterFeasts));
    ShowScenery("joystick", Puntos.settings.joystickmode);
    Object *second = Part("recbts"), *aside = Part("joyrecloc");
    if (Puntos.settings.joystickmode && second && aside) second->SetLocalPosition(aside->LocalPosition());
}

void PVPPopulate::Started() {
    Daylight::Noon();
    Clock::scale = 1;
    Tint::Named("enemymat") = blue;
    // pvpfinishpopulating must be false before the first frame: left true by an earlier raid, it
    // would make RaidArena::Begun report a start before anyone is placed.
    Puntos.map.raining = Puntos.map.snowing = Puntos.raid.pvpqueenunderattack = Puntos.raid.pvpfinishpopulating = false;
    Puntos.raid.playerunits = 0;
    Puntos.account.whereisplayer = static_cast<int>(Place::Outside);
}

void PVPPopulate::Frame() {
    // Reading the flag also clears it, so both sides are placed once and not again in every frame.
    if (!std::exchange(Puntos.raid.pvpfinishloading, false)) return;
    LoadPVPEnemy();
    LoadPVPPlayer();
    loadingpanel->SetActive(false);
    Puntos.raid.pvpfinishpopulating = true;
}

// --- The defender ---

void PVPPopulate::LoadPVPEnemy() {
    ShowScenery("venus", Puntos.raid.currentenemyvhp > 0);
    PlacePlants();
    PlaceCreatures();
}

void PVPPopulate::PlacePlants() {
    const auto& spots = Way("defplantpos");
    for (const auto& plant : Puntos.raid.enemyplants) {
        Object& object = PVPPooler::GetPooledObject("PVPCannon");
        // Positions count from 1, and those past the last spot share it. With 5 spots, pos 2 takes
        // index 1 and pos 7 takes min(7, 5) - 1 = 4.
        object.SetPosition(spots[std::min(static_cast<size_t>(plant->pos), spots.size()) - 1]);
        object.Get<PVPCannon>()->Initialize(*plant);
        object.SetActive(true);
    }
}

void PVPPopulate::PlaceCreatures() {
    for (const auto& creature : Puntos.raid.pvpinsects) {
        RaidCreature* unit = PVPPooler::Creature(*creature, Side::Rivals);
        // A creature of unknown species is left out, and the others are still placed.
        if (!unit) continue;
        unit->owner.SetPosition(Random::Around(Landmark(posts[unit->status]), room));
        unit->owner.SetActive(true);
    }
}

// --- The player ---

void PVPPopulate::LoadPVPPlayer() {
    ColourBanners();
    // At least one soldier enters, even from a colony without any, and no more than the shop level
    // allows. With a limit of 5, populations of 0, 3 and 9 give 1, 3 and 5.
    const int soldiers = std::clamp(Puntos.colony.antsoldierpop, 1, ShopState::rssmaxbonus[Puntos.shops.rssmaxlv]);
    for (int i = 0; i < soldiers; ++i) {
        Object& soldier = PVPPooler::GetPooledObject("BlackSoldier");
        soldier.SetPosition(Random::Around(Landmark("spawnpoint"), {8, 4}));
        DressForRaid(soldier);
        soldier.SetActive(true);
    }
    ShowInsectParts();
    // Counts the whole population, including soldiers above the limit, and creatures that still
    // wait in the army bar. The soldier lent to an empty colony adds nothing.
    Puntos.raid.playerunits = Puntos.colony.antsoldierpop + static_cast<int>(Puntos.creatures.creatures.size());
}

/// The raided colony's banners have the colour of its ants.
void PVPPopulate::ColourBanners() {
    // Colour 0, and any invented opponent, keeps the blue that Started gave this tint.
    const int colour = RaidKind::Now().invented ? 0 : Puntos.skins.enemyskinselected;
    if (colour >= 1) Tint::Named("enemymat") = SkinState::antcolor[colour];
}

void PVPPopulate::ShowInsectParts() {
    const auto fade = [](Ref<Object>& icon) { icon->Get<Image>()->alpha = missing; };
    const bool chamber = Puntos.chambers[Chamber::Parts].level > 0;
    // With the chamber, only the opponent's icon can fade; without it, all three do.
    if (!chamber || Puntos.raid.pvpinsectpart == -1) fade(insectpenemy);
    if (chamber) return;
    fade(insectpplayer);
    fade(resultinsectpimg);
}
