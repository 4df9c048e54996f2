#include "army/creature_lab.h"

#include "army/creature_card.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/level_table.h"
#include "state/stocks.h"
#include "texts/army.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/shortages.h"

static const Behaviour known("CreatureLab", Behaviour::Adds<CreatureLab>);

namespace {

struct Quality {
    const char* row;
    Text name;
    int Upgrades::*level;
    LevelTable<float> LabProfile::*bonus;
};
constexpr Quality qualities[] = {
    {"lab/upgrade1", Lang::health, &Upgrades::lvhp, &LabProfile::bonushp},
    {"lab/upgrade2", Lang::atkrate, &Upgrades::lvatksp, &LabProfile::bonusatksp},
    {"lab/upgrade3", Lang::speed, &Upgrades::lvspeed, &LabProfile::bonusspeed},
};

constexpr int highest = LabProfile::price1.Top();

std::vector<Goods> PriceOf(int level) {
    std::vector<Goods> price{{&Puntos.stock.insectammount, LabProfile::price1[level]}};
    if (const int gems = LabProfile::price2[level]) price.push_back({&Puntos.stock.gems, gems});
    return price;
}

/// The first level needs no chamber.
bool ChamberAllows(int level) { return level <= 1 || level <= Puntos.chambers[Chamber::Creatures].level - 2; }

bool Refuse(Text why) {
    Alerts::ShowAlert(why);
    return false;
}

}  // namespace

const Picture* CreatureLab::GetSprite(int ix) { return CreatureIcon(ix); }

void CreatureLab::Created() {
    for (size_t i = 0; i < std::size(qualities); ++i) {
        owner.Need(qualities[i].row).Need<Button>("lvupbt").pressed = [this, i] { ClickUpgrade(i); };
    }
}

void CreatureLab::AssignCurCr(int cr) {
    curcr = cr;
    LoadCreatureData();
}

void CreatureLab::LoadCreatureData() {
    for (size_t i = 0; i < std::size(qualities); ++i) ShowQuality(i);
}

void CreatureLab::ShowQuality(size_t number) {
    const Quality& quality = qualities[number];
    const Upgrades& species = *Puntos.creatures.GetCr(curcr);
    const int level = species.*quality.level;
    const bool more = level < highest;
    Object& row = owner.Need(quality.row);
    row.Need<Image>("bar").fill = static_cast<float>(level) / highest;
    row.Need<Label>("lvtx").SetText(level < 1 ? "" : Join({Lang::level, level}));
    row.Need<Label>("perctx").SetText(Join({"+", (species.profile->*quality.bonus)[level], "%"}));
    row.Need<Button>("lvupbt").pressable = more;
    row.Need("parts").SetActive(more);
    row.Need<Label>("pricetx").SetText(more ? std::to_string(LabProfile::price1[level + 1]) : "");
    const int gems = more ? LabProfile::price2[level + 1] : 0;
    row.Need("gems").SetActive(gems > 0);
    row.Need<Label>("gems/price2tx").SetText(std::to_string(gems));
}

void CreatureLab::ClickUpgrade(size_t number) {
    SoundFxs::MenuClick();
    const Quality& quality = qualities[number];
    const Upgrades& species = *Puntos.creatures.GetCr(curcr);
    const int next = species.*quality.level + 1;
    auto& question = owner.Need<Question>("confirmpanel");
    question.owner.Need<Image>("confimg").picture = GetSprite(curcr);
    question.owner.Need<Label>("confuptype").SetText(quality.name);
    const float bonus = (species.profile->*quality.bonus)[next];
    question.owner.Need<Label>("nextlv").SetText(Join({Lang::nextlv, ": +", bonus, "%"}));
    question.owner.Need<Label>("confprice1").SetText(std::to_string(LabProfile::price1[next]));
    const auto buy = [this, cr = curcr, number, next] { return ConfirmUpgrade(cr, number, next); };
    question.Ask({.gems = LabProfile::price2[next], .confirm = buy});
}

Answer<bool> CreatureLab::ConfirmUpgrade(int species, size_t number, int level) {
    int Upgrades::*const quality = qualities[number].level;
    return Till::Close({
        .price = PriceOf(level),
        .possible =
            [=](const Till::Deal& deal) {
                if (Puntos.creatures.GetCr(species)->*quality + 1 != level) return false;
                if (!Stocks::Cover(deal.price)) return Refuse(Lang::notenough);
                return ChamberAllows(level) || Refuse(Lang::needupgradeslave);
            },
        .give =
            [=, this] {
                Upgrades& improved = *Puntos.creatures.GetCr(species);
                improved.*quality = level;
                SaveData::SaveCreatureUpgrades(improved);
                LoadCreatureData();
            },
    });
}
