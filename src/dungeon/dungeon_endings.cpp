#include "colony/fire_ant.h"
#include "dungeon/chambers.h"
#include "dungeon/dung_move_player.h"
#include "dungeon/dungeon_generator.h"
#include "economy/skin_manager.h"
#include "economy/till.h"
#include "interface/colours.h"
#include "interface/game_window.h"
#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/tween.h"
#include "platform/widgets/label.h"
#include "state/dungeon.h"
#include "state/garden.h"
#include "state/settings.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "texts/news.h"
#include "units/bonuses.h"
#include "units/fighter.h"

// What a cleared chamber brings, and how a run ends.

namespace {

constexpr int queensCostume = 16;

/// Each flower adds its percentage to the amount so far, but at least one.
int WithLilies(int honeydew) {
    for (const auto& flower : {Puntos.garden.fbonus1, Puntos.garden.fbonus2}) {
        if (!flower || flower->type != static_cast<int>(FlowerBonus::DungeonHoneydew)) continue;
        const float more = flower->percent * static_cast<float>(honeydew) / 100;
        honeydew += std::max(static_cast<int>(std::nearbyint(more)), 1);
    }
    return honeydew;
}

}  // namespace

// --- Rewards ---

void DungeonGenerator::GiveHoneyReward() {
    const int won = WithLilies(dungeonChambers.at(Puntos.dungeon.dunglv - 1).honeydew);
    const int honeydew = Till::Credit({&Puntos.stock.honeyammount, won});
    honeyamtotal += honeydew;
    owner.Need<Label>("notices/dungicons/honeyamtx").SetText(std::to_string(honeyamtotal));
    const bool queen = Puntos.dungeon.dunglv == queensChamber;
    if (!queen) ShowReward(honeydew);
    const bool first = queen && !SkinManager::Owns({.costume = queensCostume});
    if (first) {
        owner.Need("resultpanel/rewards/queenskin").SetActive(true);
        SkinManager::UnlockSpecialSkin(queensCostume);
    }
    Menus::UpdateResources();
    Outbox::Save(Writer::Supplies);
    SaveData::SaveResources();
}

void DungeonGenerator::ShowReward(int honeydew) {
    constexpr float seconds = 1, large = 4;
    Object& reward = owner.Need("honeyrew");
    reward.Below<Label>()->SetText(std::to_string(honeydew));
    reward.SetLocalScale({1, 1});
    reward.SetActive(true);
    Tweens::Scale(reward, {large, large}, seconds).Curve(Ease::Back).Then([&reward] { reward.SetActive(false); });
}

// --- The queen ---

void DungeonGenerator::FireAntsDie() {
    if (run != Run::Fighting) return;
    run = Run::QueenDead;
    owner.Need("surrenderbt").SetActive(false);
    owner.Need<GameWindow>("canceldungpanel").Close();
    for (const auto& unit : placed) {
        auto* ant = unit.SameLife() ? unit->owner.Get<FireAnt>() : nullptr;
        if (ant) ant->DieDungDis();
    }
    ++Puntos.statistics.dungcleared;
    SaveData::SaveStats();
    GiveHoneyReward();
}

void DungeonGenerator::DefeatQueen() {
    if (run == Run::QueenDead) Freeze(QueenDefeated);
}

// --- The end ---

void DungeonGenerator::Freeze(Ending ending) {
    const bool ended = run == Run::Outside || run == Run::Over, won = run == Run::QueenDead;
    if (ended || won != (ending == QueenDefeated)) return;
    run = Run::Over;
    Clock::scale = 0;
    GameWindow::CloseAll();
    owner.Need<GameWindow>("canceldungpanel").Close();
    owner.Need("dungtxcont").SetActive(false);  // it is open between two chambers
    ShowResult(ending);
}

void DungeonGenerator::ShowResult(Ending ending) {
    static constexpr std::pair<Ending, Text> causes[] = {
        {ArmyLost, Lang::unitsover}, {Surrender, Lang::surrender}, {QueenDefeated, Lang::firequeendefeated}};
    Object& panel = owner.Need("resultpanel");
    auto& headline = panel.Need<Label>("resres");
    headline.SetText(std::ranges::find(causes, ending, &std::pair<Ending, Text>::first)->second);
    headline.colour = ending == QueenDefeated ? wonColour : alarmColour;
    panel.Need<Label>("rescham").SetText(Join({Lang::chamber, Puntos.dungeon.dunglv}));
    panel.Need<Label>("rewards/rewnum").SetText(std::to_string(honeyamtotal));
    panel.SetActive(true);
}

void DungeonGenerator::ContinueBT() {
    constexpr float seconds = 0.2f;
    owner.Need("resultpanel").SetActive(false);
    Darken(seconds, [] {
        Clock::scale = 1;
        DungMovePlayer::The()->MoveOutDungeon();
    });
}

void DungeonGenerator::ResetDungAfterExit() {
    change.Stop();
    run = Run::Outside;
    for (const auto& unit : std::exchange(placed, {})) {
        if (unit.SameLife()) unit->owner.SetActive(false);
    }
    Furnish(0);
    ShowDisplay(false);
    for (const char* part : {"dungtxcont", "honeyrew"}) owner.Need(part).SetActive(false);
    if (Puntos.settings.music == 1) SoundFxs::MusicBG();
    FadeOut();
}

// --- The black screen ---

void DungeonGenerator::Darken(float seconds, std::function<void()> then) {
    auto& black = owner.Need<Widget>("blackpanel");
    black.owner.SetActive(true);
    black.touchable = true;
    black.Fade(1, seconds).Then(std::move(then));
}

/// Touches work again at once, since the ant may already be attacked.
void DungeonGenerator::FadeOut() {
    constexpr float seconds = 2;
    auto& black = owner.Need<Widget>("blackpanel");
    black.touchable = false;
    black.Fade(0, seconds).Then([&black] {
        black.touchable = true;
        black.owner.SetActive(false);
    });
}
