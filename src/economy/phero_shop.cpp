#include "economy/phero_shop.h"

#include "colony/hive_item.h"
#include "creatures/defeat.h"
#include "economy/deeds.h"
#include "economy/pheromones.h"
#include "economy/till.h"
#include "homemap/creature_spawning.h"
#include "homemap/move_player.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/creatures.h"
#include "state/home_map.h"
#include "state/leagues.h"
#include "state/shops.h"
#include "state/species.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/shops.h"
#include "texts/times.h"

static const Behaviour known("PheroShop", Behaviour::Adds<PheroShop>);

namespace {

struct Grade {
    std::string_view column;
    int* phero;
};
constexpr Grade grades[] = {{"normal", &Puntos.stock.pheroammount},
                            {"gold", &Puntos.stock.pherogoldammount},
                            {"plat", &Puntos.stock.pheroplatammount},
                            {"dia", &Puntos.stock.pherodiaammount}};

/// The league whose players win these pheromones.
const League& LeaguePaidIn(const int* phero) {
    return *std::ranges::find(leagues, phero, [](const League& league) { return &(Puntos.stock.*league.phero); });
}

/// Nobody can attract creatures of the meadow from inside the hive.
bool InMeadow() { return !Puntos.map.beemode; }

bool Possible(const Attraction& wanted) {
    if (!InMeadow()) return false;
    const bool affordable = Stocks::Cover({&wanted.price, 1});
    const bool taken = Puntos.map.insectinmap || Defeat::Asks() || Puntos.creatures.tamingspecies > 0;
    if (affordable && !taken) return true;
    Alerts::ShowAlert(affordable ? Lang::insectalreadyinmap : Lang::notenoughphero);
    return false;
}

void ShowGoods(Object& place, const Goods& pheromones) {
    const League& league = LeaguePaidIn(pheromones.stock);
    place.Need<Image>("picture").Show(league.pheropicture);
    place.Need<Label>("name").SetText(NameOf(league) ? NameOf(league) : Lang::pheromones);
    place.Need<Label>("amount").SetText(std::to_string(pheromones.amount));
}

/// If the player's ant is carrying a honeycomb from the hive, a hornet comes for it instead, up to five times a day.
void Come(const Attraction& wanted) {
    constexpr int hornetsADay = 5;
    MovePlayer* player = MovePlayer::The();
    if (player && player->CarryingComb() && Puntos.shops.beetries < hornetsADay) {
        player->Carried()->Get<HiveItem>()->Take();
        SpawnCreature(*FindSpecies("Hornet"), wanted.hornet > 0, wanted.hornet);
        player->DropComb();
    } else {
        wanted.spawn();
    }
}

}  // namespace

void PheroShop::Created() {
    convpanel = owner.Need<GameWindow>("convpanel");
    owner.Need<Button>("rank/convert").pressed = [this] { ClickConvert(); };
    for (const Attraction& row : attractions) {
        auto& button = owner.Need<Button>(row.button);
        button.pressed = [this, &row] { Attract(row); };
        button.owner.Need<Label>("cost").SetText(std::to_string(row.price.amount));
        button.owner.Need<Image>("phero").Show(LeaguePaidIn(row.price.stock).pheropicture);
    }
}

void PheroShop::Enabled() {
    ShowIcons();
    ShowAmounts();
}

/// The ant may still be on its way through the hive's door.
void PheroShop::Frame() {
    for (const Attraction& row : attractions) owner.Need<Button>(row.button).pressable = InMeadow();
}

void PheroShop::ShowIcons() {
    const League& league = LeagueOf(Puntos.leagues.elorating);
    owner.Parent()->Need<Button>("pherotab").Icon().Show(league.pheropicture);
    owner.Need<Image>("rank/badge").Show(league.badge);
    owner.Need<Label>("rank/rating").SetText(std::to_string(Puntos.leagues.elorating));
    owner.Need<Label>("rank/league").SetText(NameOf(league));
    owner.Need<Label>("rank/shield").SetText(Join({league.shield, " ", Lang::h}));
    owner.Need<Label>("rank/loot").SetText(league.bonus > 0 ? Join({"+", league.bonus, "%"}) : "-");
}

void PheroShop::ShowAmounts() {
    for (const auto& [column, phero] : grades) {
        Object& grade = owner.Need(column);
        grade.Need<Label>("amount").SetText(std::to_string(*phero));
        grade.Need<Image>("picture").Show(LeaguePaidIn(phero).pheropicture);
    }
}

// --- Attracting ---

Handler PheroShop::Attract(const Attraction& wanted) {
    SoundFxs::MenuClick();
    if (Till::TurnsAwayGuest() || !Possible(wanted)) co_return;
    const auto come = [&wanted] {
        SoundFxs::MenuClick2();
        Outbox::Save(Writer::NewPheros);
        Come(wanted);
        Happened(Deed::CreatureAttracted);
    };
    const Till::Deal deal{
        .price = {wanted.price}, .possible = [&wanted](auto&) { return Possible(wanted); }, .give = come};
    const Answer<bool> closed = Till::Close(deal);
    co_await closed;
    ShowAmounts();
}

// --- Converting ---

void PheroShop::ClickConvert() {
    SoundFxs::MenuClick();
    if (Till::TurnsAwayGuest()) return;
    const Conversion* conversion = ConversionInto(&(Puntos.stock.*LeagueOf(Puntos.leagues.elorating).phero));
    const bool intoGold = conversion && conversion->into == &Puntos.stock.pherogoldammount;
    const int higher = intoGold ? 0 : Puntos.stock.pherogoldammount + Puntos.stock.pheroplatammount;
    if (Puntos.stock.pheroammount + higher < 1) return Alerts::ShowAlert(Lang::notenoughphero);
    if (!conversion) return Alerts::ShowAlert(Lang::notenoughrank);
    ShowConversion(*conversion);
    convpanel->Open();
}

void PheroShop::ShowConversion(const Conversion& conversion) {
    std::vector<Goods> price;
    for (const auto& source : conversion.from) price.push_back({source.phero, *source.phero});
    auto& from = owner.Need<List>("convpanel/from");
    from.columns = static_cast<int>(price.size());
    from.Fill(from.columns, [&](Object& entry, int number) { ShowGoods(entry, price[static_cast<size_t>(number)]); });
    const Goods into{conversion.into, conversion.Worth()};
    ShowGoods(owner.Need("convpanel/into"), into);
    owner.Need<Label>("convpanel/message").SetText(into.amount < 1 ? Lang::notenoughphero : Text());
    auto& convert = owner.Need<Button>("convpanel/convbt");
    convert.pressable = into.amount >= 1;
    convert.pressed = [=, this, &conversion] { Convert(conversion, price, into); };
}

/// Converts what the panel shows: some may have been won or spent since it opened.
Handler PheroShop::Convert(const Conversion& conversion, std::vector<Goods> price, Goods into) {
    SoundFxs::MenuClick();
    const auto give = [into] {
        *into.stock += into.amount;
        Outbox::Save(Writer::NewPheros);
    };
    const GameWindow::Opening opening(*convpanel);
    const Till::Deal deal{.price = std::move(price), .give = give};
    const Answer<bool> closed = Till::Close(deal);
    co_await closed;
    opening.Close();
    ShowConversion(conversion);  // it may have been opened again
    ShowAmounts();
}
