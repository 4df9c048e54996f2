#include "army/fusion.h"

#include <cmath>

#include "army/army.h"
#include "army/army_menu.h"
#include "army/creature_card.h"
#include "economy/deeds.h"
#include "economy/gem_shop.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/creatures.h"
#include "state/shops.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/army.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/shortages.h"
#include "units/bonuses.h"

static const Behaviour known("Fusion", Behaviour::Adds<Fusion>);

namespace {

constexpr int mostStars = 4;
constexpr int helpfulSkin = 113;

struct Boost {
    const char* button;
    int gems;
    float points;
    int* counter;
};
const Boost boosts[] = {
    {"bt25", 300, 25, &Puntos.statistics.gemfusion25},
    {"bt50", 500, 50, &Puntos.statistics.gemfusion50},
};

float Bounded(float chance) { return std::clamp(chance, 0.f, 100.f); }

}  // namespace

struct Fusion::Attempt {
    Army::Creature first, second;
    float chance = 0;
    const Boost* boost = nullptr;
    bool fusing = false;
    int Cost() const { return Puntos.creatures.fusecost[first->stars]; }
    int Gems() const { return boost ? boost->gems : 0; }
};

// --- The chance ---

float FusionChance(int stars) {
    const auto& byChamber = stars <= 1   ? Puntos.creatures.fuse1
                            : stars == 2 ? Puntos.creatures.fuse2
                                         : Puntos.creatures.fuse3;
    float chance = static_cast<float>(byChamber[Puntos.chambers[Chamber::Creatures].level]) +
                   Puntos.shops.hsfusebonus[Puntos.shops.hsfuselv];
    if (Puntos.clan.hasclan && Puntos.clan.clp5) chance += Puntos.clan.clperkpercent2[Puntos.clan.perkindex];
    chance = std::nearbyint(Bounded(chance));
    chance = Bounded(chance + FlowerPercent(FlowerBonus::FusionChance));
    const bool skin = Puntos.skins.skin2selected == helpfulSkin && Puntos.skins.skins2unlocked[helpfulSkin] == 1;
    return Bounded(chance + (skin ? 1 : 0));
}

bool FusionWorks(float chance) { return static_cast<float>(Random::Whole(0, 101)) <= chance; }

// --- The panel ---

void Fusion::Created() {
    window = owner.Need<GameWindow>("");
    window->closed = [this] { Closed(); };
    for (size_t i = 0; i < std::size(boosts); ++i) {
        owner.Need<Button>(boosts[i].button).pressed = [this, i] { Raise(i); };
    }
    owner.Need<Button>("fuse2").pressed = [this] { ConfirmFuse(); };
    owner.Need<Button>("cancel").pressed = [this] { CancelFuse(); };
}

void Fusion::FuseBT(const Army::Creature& first, const Army::Creature& second) {
    SoundFxs::MenuClick();
    if (!first || !second) return Alerts::ShowAlert(Lang::selecttwo);
    if (first->type != second->type || first->skin != second->skin) return Alerts::ShowAlert(Lang::notsametype);
    if (first->stars != second->stars) return Alerts::ShowAlert(Lang::notsamestars);
    if (first->stars >= mostStars) return Alerts::ShowAlert(Lang::alreadymax);
    attempt = std::make_shared<Attempt>(Attempt{first, second});
    FusePanel();
}

void Fusion::FusePanel() {
    owner.Need<Widget>("").StandFor(WhichOf(attempt));
    DefInsect grown = *attempt->first;
    ++grown.stars;
    ShowCreature(owner.Need("first/creature"), *attempt->first);
    ShowCreature(owner.Need("second/creature"), *attempt->second);
    ShowCreature(owner.Need("result/creature"), grown);
    owner.Need<Label>("costtext").SetText(std::to_string(attempt->Cost()));
    ShowChance();
    owner.Need<GameWindow>("").Open();  // `window` is not set before the first opening
}

void Fusion::ShowChance() {
    const Boost* chosen = attempt->boost;
    attempt->chance = Bounded(FusionChance(attempt->first->stars) + (chosen ? chosen->points : 0));
    owner.Need<Label>("fusenumber").SetText(Join({attempt->chance, "%"}));
    for (const Boost& boost : boosts) {
        auto& button = owner.Need<Button>(boost.button);
        button.pressable = !chosen;
        button.owner.Need("chosen").SetActive(chosen == &boost);
    }
}

/// The chance may change while the panel is open, as when an upgrade of the chamber is complete.
void Fusion::Frame() {
    if (attempt) ShowChance();
}

void Fusion::Raise(size_t number) {
    if (!attempt || attempt->fusing) return;
    SoundFxs::MenuClick();
    const Boost& boost = boosts[number];
    if (Puntos.stock.gems < boost.gems) return Alerts::ShowAlert(Lang::notenoughgems);
    if (attempt->chance >= 100) return;
    attempt->boost = &boost;
    ShowChance();
}

void Fusion::CancelFuse() {
    if (attempt && attempt->fusing) return;
    SoundFxs::MenuClick();
    window->Close();
}

// --- The deal ---

Handler Fusion::ConfirmFuse() {
    if (!attempt || attempt->fusing) co_return;
    const Attempted asked = attempt;
    const std::vector<Goods> parts{{&Puntos.stock.insectammount, asked->Cost()}};
    if (!Stocks::Cover(parts)) co_return Alerts::ShowAlert(Lang::notenough);
    SoundFxs::MenuClick();
    const Press press(asked->fusing);
    const auto possible = [this, asked](auto&) { return Possible(asked); };
    const auto give = [this, asked] { Fuse(*asked); };
    if (!asked->boost) {
        const Answer<bool> closed = Till::Close({.price = parts, .possible = possible, .give = give});
        co_await closed;
        co_return;
    }
    const bool affordable = Puntos.stock.gems >= asked->Gems();  // if not, the gem shop tells the player
    const Answer<bool> bought = GemShop::ConfirmationWindow(
        {.type = GemShop::FusionChance, .price = asked->Gems(), .also = parts, .possible = possible, .give = give});
    co_await bought;
    if (attempt != asked) co_return;  // carried out, or closed meanwhile
    if (affordable) co_return window->Close();
    asked->boost = nullptr;
    ShowChance();
}

bool Fusion::Possible(const Attempted& asked) {
    if (attempt != asked) return false;
    if (Army::Has(asked->first) && Army::Has(asked->second)) return true;
    window->Close();
    return false;
}

void Fusion::Fuse(const Attempt& fused) {
    BeginShow(fused);
    attempt = nullptr;
    ++Puntos.statistics.fuseattempts;
    if (fused.boost) ++(*fused.boost->counter);
    const bool worked = FusionWorks(fused.chance);
    ++(worked ? Puntos.statistics.fusesuccess : Puntos.statistics.fusefails);
    if (worked) ++fused.first->stars;
    if (fused.first->pos == 0) fused.first->pos = fused.second->pos;  // the nest keeps its guard
    Happened(Deed::CreaturesFused);
    SaveData::SaveStats();
    Army::Release(fused.second);
    show = Start(Show(worked));
}

void Fusion::Closed() {
    attempt = nullptr;
    show.Stop();
    EndShow();
    ArmyMenu::ShowArmy();
}

// --- The show ---

// The two melt into a growing light.
void Fusion::BeginShow(const Attempt& fused) {
    result = fused.first;
    EndShow();
    auto& shadow = owner.Need<Widget>("shadowpanel");
    shadow.owner.SetActive(true);
    shadow.Fade(0.9f, 1);
    Object& stage = owner.Need("fuseresult");
    stage.SetActive(true);
    Tweens::Scale(stage, {1.75f, 1.75f}, 1.7f).Curve(Ease::InOut);
    for (const char* name : {"kept", "given"}) {
        Object& card = stage.Need(name);
        ShowCreature(card.Need("creature"), *fused.first);
        Tweens::MoveLocalX(card, 0, 2.6f).Curve(Ease::In);
    }
    stage.Need<Widget>("iconwhite").Fade(1, 3);
}

Routine Fusion::Show(bool worked) {
    co_await Seconds(3);
    worked ? AnimFuseOK() : AnimFuseFail();
    co_await Seconds(3);
    window->Close();
}

void Fusion::AnimFuseOK() {
    SoundFxs::FuseOk();
    Object& stage = owner.Need("fuseresult");
    stage.Need("given").SetActive(false);
    ShowCreature(stage.Need("kept/creature"), *result);
    Object& burst = stage.Need("staranim");
    burst.SetActive(true);
    Tweens::TurnTo(burst, 40, 3);
    const auto& stars = burst.Need("stars").Children();
    for (size_t i = 0; i < stars.size(); ++i) {
        const float angle = 360 * static_cast<float>(i) / static_cast<float>(stars.size());
        const float distance = i % 2 ? 96 : 122;
        stars[i]->SetLocalPosition({});
        stars[i]->SetLocalScale({0.2f, 0.2f});
        const Vec2 place = Turned({distance, 0}, angle);
        Tweens::MoveLocal(*stars[i], place, 0.7f).Curve(Ease::Out);
        Tweens::Scale(*stars[i], {1, 1}, 0.7f).Curve(Ease::Back);
    }
    Tell(Lang::success, Colour{1, 0.92156863f, 0.015686275f, 1});
}

// The light goes out, and the second one falls away.
void Fusion::AnimFuseFail() {
    SoundFxs::FuseFail();
    Object& given = owner.Need("fuseresult/given");
    Tweens::MoveLocal(given, {70, -150}, 1.1f).Curve(Ease::In);
    given.Need<Widget>("creature").Fade(0, 1.1f);
    Tell(Lang::failed, Colour{1, 0, 0, 1});
}

void Fusion::Tell(Text text, Colour colour) {
    Object& stage = owner.Need("fuseresult");
    stage.Need<Widget>("iconwhite").Fade(0, 0.35f);
    auto& label = stage.Need<Label>("resulttext");
    label.SetText(text);
    label.colour = colour;
    label.owner.SetLocalScale({0.3f, 0.3f});
    Tweens::Scale(label.owner, {1, 1}, 0.5f).Curve(Ease::Back);
}

void Fusion::EndShow() {
    Object& stage = owner.Need("fuseresult");
    auto& shadow = owner.Need<Widget>("shadowpanel");
    auto& light = stage.Need<Widget>("iconwhite");
    for (Widget* faded : {&shadow, &light}) {
        Tweens::CancelAll(*faded);
        faded->alpha = 0;
    }
    shadow.owner.SetActive(false);
    Tweens::CancelAll(stage);
    stage.SetLocalScale({1, 1});
    stage.Need<Label>("resulttext").SetText("");
    stage.Need("staranim").SetActive(false);
    stage.Need("staranim").SetLocalTurn(0);
    for (const char* name : {"kept", "given"}) {
        Object& card = stage.Need(name);
        auto& face = card.Need<Widget>("creature");
        Tweens::CancelAll(card);
        Tweens::CancelAll(face);
        face.alpha = 1;
        card.SetActive(true);
        card.SetLocalPosition({name == std::string_view("kept") ? -70.f : 70.f, 0});
    }
    stage.SetActive(false);
}
