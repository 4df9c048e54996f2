#include "dungeon/dungeon_generator.h"

#include "colony/fire_ant.h"
#include "dungeon/chambers.h"
#include "dungeon/dung_move_player.h"
#include "dungeon/dungeon_tools.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/picture/drawn.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/dungeon.h"
#include "state/settings.h"
#include "state/statistics.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "units/fighter.h"
#include "units/landmarks.h"

static const Behaviour known("DungeonGenerator", Behaviour::Adds<DungeonGenerator>);

void DungeonGenerator::Created() {
    const auto press = [this](const char* name, auto handler) {
        owner.Need<Button>(name).pressed = [this, handler] { (this->*handler)(); };
    };
    press("entrydungpanel/resbt", &DungeonGenerator::ClickResBT);
    press("entrydungpanel/gembt", &DungeonGenerator::ClickGemsBT);
    press("resultpanel/resok", &DungeonGenerator::ContinueBT);
    owner.Need<Button>("canceldungpanel/yes").pressed = [this] { Freeze(Surrender); };
    owner.Need<Button>("canceldungpanel/no").pressed = [this] { owner.Need<GameWindow>("canceldungpanel").Close(); };
}

/// A player who leaves the map has left the nest, too.
void DungeonGenerator::Disabled() { Puntos.dungeon.dungeon = false; }

// --- From chamber to chamber ---

void DungeonGenerator::BeginRun() {
    honeyamtotal = 0;
    owner.Need<Label>("notices/dungicons/honeyamtx").SetText("0");
    owner.Need("resultpanel/rewards/queenskin").SetActive(false);
    Puntos.dungeon.dunglv = 0;
    ++Puntos.statistics.dungattempts;
    ShowDisplay(true);
    run = Run::Cleared;
    Next();
    if (Puntos.settings.music == 1) SoundFxs::MusicDung();
}

void DungeonGenerator::Next() {
    if (run != Run::Cleared) return;
    run = Run::Changing;
    Outbox::Save(Writer::Supplies);
    Sound::Play("door");
    change = Start(NextLv());
}

Routine DungeonGenerator::NextLv() {
    constexpr float falls = 0.1f;
    constexpr double dark = 1.5;
    ++Puntos.dungeon.dunglv;
    ShowTitle(Puntos.dungeon.dunglv == queensChamber ? std::string(Lang::queenchamber)
                                                     : Join({Lang::chamber, Puntos.dungeon.dunglv}));
    Darken(Puntos.dungeon.dunglv == 1 ? 0 : falls);
    co_await Seconds(falls);
    Furnish(Puntos.dungeon.dunglv);
    co_await Seconds(dark - falls);
    Populate(Puntos.dungeon.dunglv);
    owner.Need("dungtxcont").SetActive(false);
    FadeOut();
}

void DungeonGenerator::ShowTitle(const std::string& title) {
    owner.Need("dungtxcont").SetActive(true);
    owner.Need<Label>("dungtxcont/dungtext").SetText(title);
    owner.Need<Label>("notices/dungicons/chtx").SetText(title);
}

/// 0: an empty hall, as it is between two runs.
void DungeonGenerator::Furnish(int chamber) {
    for (int each = 1; each <= queensChamber; ++each) ShowScenery(Join({"chamber", each}), each == chamber);
    Tint::Named("dungmat") = dungeonChambers.at(std::max(chamber, 1) - 1).tint;
    ShowScenery("topdoorlight", chamber <= 1);
    ShowScenery("topdoordark", chamber > 1);
    ShowScenery("teleport", false);
    ShowScenery("qobjs", false);
}

void DungeonGenerator::Populate(int chamber) {
    const DungeonChamber& who = dungeonChambers.at(chamber - 1);
    if (chamber > 1) DungMovePlayer::The()->ResetDungPos();
    if (chamber == queensChamber) ShowScenery("qobjs", true);
    run = Run::Fighting;
    fireants = GenerateFireAnts(who.fireants);
    creatures = GenerateCreature(who.creatures, who.creature, who.stars);
    DungeonTools::The()->Renew();
}

/// Below ground, shows what the fight needs, and hides what can only be done in the meadow.
void DungeonGenerator::ShowDisplay(bool below) {
    owner.Need<GameWindow>("armypanel").Close();
    for (const char* part : {"buttons/battlebt", "armybuttons", "sky/hour"}) owner.Need(part).SetActive(!below);
    owner.Need<Button>("buttons/armybt").pressable = !below;
    for (const char* part : {"notices/dungicons", "invbt", "parabt", "surrenderbt"}) owner.Need(part).SetActive(below);
}

// --- Who lives there ---

void DungeonGenerator::Place(Object& unit) { placed.emplace_back(unit.Get<Fighter>()); }

int DungeonGenerator::GenerateFireAnts(int amount) {
    const auto& role = Puntos.dungeon.dunglv == queensChamber ? FireAnt::QueensFighter : FireAnt::DungeonFighter;
    int came = 0;
    for (; came < amount; ++came) {
        FireAnt* ant = FireAnt::Appear(role, role.stays() - Vec2{0, 1});
        if (!ant) break;
        Place(ant->owner);
    }
    return came;
}

void DungeonGenerator::FireAntDie() {
    --fireants;
    LookWhoIsLeft();
}

void DungeonGenerator::CreatureDie() {
    --creatures;
    LookWhoIsLeft();
}

/// The queen's chamber is cleared only by her death.
void DungeonGenerator::LookWhoIsLeft() {
    if (run != Run::Fighting || fireants > 0 || creatures > 0 || Puntos.dungeon.dunglv == queensChamber) return;
    run = Run::Cleared;
    GiveHoneyReward();
    ShowScenery("teleport", true);
    const Vec2 gate = Landmark("teleport");
    Sound::From(gate, "gate");
    Alerts::ShowAlert(Lang::chamberclear);
}
