#include "garden/inventory.h"

#include "economy/rewarded_ads.h"
#include "economy/till.h"
#include "garden/digging.h"
#include "garden/flower_bonuses.h"
#include "garden/flower_seeds.h"
#include "garden/garden_question.h"
#include "garden/harvest.h"
#include "garden/plots.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/list_of.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/garden.h"
#include "texts/garden_names.h"
#include "texts/lang.h"
#include "texts/times.h"

static const Behaviour known("Inventory", Behaviour::Adds<Inventory>);

namespace {

constexpr std::pair<int, const char*> slots[] = {{1, "bonus1"}, {2, "bonus2"}};

template <class Record>
void SortByType(ListOf<Record>& list) {
    std::ranges::stable_sort(list, {}, [](const auto& each) { return each->type; });
}

template <class Record>
bool Has(const ListOf<Record>& list, const std::shared_ptr<Record>& record) {
    return std::ranges::count(list, record) > 0;
}

/// How many flowers a stack has; for other flowers, how many hours they last.
std::string Number(const Flower& flower) {
    constexpr float hour = 3600;
    if (flower.oneuse) return std::to_string(flower.duration);
    return Join({Round(static_cast<float>(flower.duration) / hour), Lang::h});
}

bool AtWork(const std::shared_ptr<Flower>& flower) {
    return flower && (flower == Puntos.garden.fbonus1 || flower == Puntos.garden.fbonus2);
}

void Refund(const std::vector<Goods>& refund, int times) {
    for (const Goods& part : refund) Till::Credit({part.stock, part.amount * times});
    SoundFxs::Notice();
    Outbox::Save(Writer::Garden);
    FlowerSeeds::ShowInv();
}

Answer<bool> ThrowAway(std::shared_ptr<Seed> seed, int amount) {
    return Till::Close({.possible = [seed](auto&) { return GardenQuestion::Still(Has(Puntos.garden.seedinv, seed)); },
                        .give =
                            [seed, amount] {
                                const int thrown = std::min(amount, seed->amount);
                                seed->amount -= thrown;
                                if (seed->amount < 1) std::erase(Puntos.garden.seedinv, seed);
                                Refund(FindGardenKind(seed->type)->SeedRefund(), thrown);
                            }});
}

Answer<bool> ThrowAway(std::shared_ptr<Flower> flower) {
    return Till::Close(
        {.possible = [flower](auto&) { return GardenQuestion::Still(Has(Puntos.garden.flowerinv, flower)); },
         .give =
             [flower] {
                 if (!flower->oneuse || --flower->duration < 1) std::erase(Puntos.garden.flowerinv, flower);
                 Refund(FindGardenKind(flower->type)->FlowerRefund(), 1);
             }});
}

/// Ends an active flower, without a refund.
Answer<bool> Cancel(std::shared_ptr<Flower> flower) {
    return Till::Close({.possible = [flower](auto&) { return GardenQuestion::Still(AtWork(flower)); },
                        .give =
                            [flower] {
                                FlowerBonuses::The()->DisableFlowerBonus(flower == Puntos.garden.fbonus1 ? 1 : 2);
                                SoundFxs::Notice();
                            }});
}

}  // namespace

void Inventory::Created() {
    for (const auto& [slot, name] : slots) {
        owner.Need<Button>(name).pressed = [this, slot = slot] {
            if (const auto& working = FlowerBonuses::In(slot)) Press(flower, working);
        };
    }
    owner.Need<Button>("details/activate").pressed = [this] {
        if (const auto chosen = flower.At(0)) FlowerBonuses::Activate(chosen);
    };
    owner.Need<Button>("details/discard").pressed = [this] { Discard(); };
    owner.Need<Button>("digs/more").pressed = [] {
        SoundFxs::MenuClick();
        Digging::MoreDailyBT();
    };
}

void Inventory::Frame() {
    for (const auto& [slot, name] : slots) {
        const bool works = bool(FlowerBonuses::In(slot));
        owner.Need(name).Need<Label>("time").SetText(works ? Plots::Countdown(FlowerBonuses::Left(slot)) : "");
    }
    const bool any = Puntos.garden.alreadygotdigwithad || (RewardedAds::The() && RewardedAds::The()->Offers());
    owner.Need<Button>("digs/more").pressable = any;
    owner.Need<Widget>("digs/more/adopt").alpha = any ? 1 : 0.4f;
}

// --- What is seen ---

void Inventory::Show() {
    seed.Clear();
    flower.Clear();
    SortByType(Puntos.garden.seedinv);
    SortByType(Puntos.garden.flowerinv);
    constexpr size_t seen = 24;  // at least so many places are shown
    const size_t seeds = Puntos.garden.seedinv.size(), all = seeds + Puntos.garden.flowerinv.size();
    owner.Need<Label>("count").SetText(Join({Puntos.garden.flowerinv.size(), "/", Harvest::mostFlowers}));
    owner.Need<List>("items").Fill(static_cast<int>(std::max(all, seen)), [&](Object& free, int number) {
        const auto place = static_cast<size_t>(number);
        Object& entry = free.Need("item");
        entry.SetActive(place < all);
        free.Need("free").SetActive(place >= all);
        if (place >= all) return;
        auto& card = entry.Need<Button>("");
        if (place < seeds) {
            const auto stack = Puntos.garden.seedinv[place];
            entry.Need<Image>("picture").Show(FindGardenKind(stack->type)->SeedPicture());
            entry.Need<Label>("num").SetText(std::to_string(stack->amount));
            card.StandFor(WhichOf(stack));
            card.pressed = [this, stack] { Press(seed, stack); };
        } else {
            const auto each = Puntos.garden.flowerinv[place - seeds];
            entry.Need<Image>("picture").Show(FindGardenKind(each->type)->Icon());
            entry.Need<Label>("num").SetText(Number(*each));
            card.StandFor(WhichOf(each));
            card.pressed = [this, each] { Press(flower, each); };
        }
    });
    ShowDigs();
    ShowBonuses();
}

void Inventory::ShowBonuses() {
    for (const auto& [slot, name] : slots) {
        const auto& working = FlowerBonuses::In(slot);
        owner.Need(name).Need<Image>("picture").Show(working ? FindGardenKind(working->type)->Icon() : "garden/print");
    }
    Frame();
    const auto chosen = flower.At(0);
    if (chosen && !AtWork(chosen) && !Has(Puntos.garden.flowerinv, chosen)) flower.Clear();  // it has ended
    ShowChoice();
}

void Inventory::ShowDigs() {
    owner.Need<Label>("digs/left").SetText(std::to_string(Puntos.garden.dailydigs));
    owner.Need("digs/more/adopt").SetActive(!Puntos.garden.alreadygotdigwithad);
    owner.Need("digs/more/gemopt").SetActive(Puntos.garden.alreadygotdigwithad);
    owner.Need<Label>("digs/more/gemopt/gems").SetText(std::to_string(Puntos.garden.diggemprice));
}

// --- What is chosen ---

template <class Record>
void Inventory::Press(Choice<Record>& choice, const std::shared_ptr<Record>& record) {
    SoundFxs::MenuClick();
    const bool again = choice.Has(record);
    seed.Clear();
    flower.Clear();
    if (!again) choice.Press(record);
    ShowChoice();
}

void Inventory::ShowChoice() {
    const auto chosenSeed = seed.At(0);
    const auto chosenFlower = flower.At(0);
    const auto entries = owner.Need<List>("items").Entries();
    const size_t seeds = Puntos.garden.seedinv.size();
    for (size_t i = 0; i < entries.size(); ++i) {
        const bool chosen =
            i < seeds ? seed.Has(Puntos.garden.seedinv[i])
                      : i - seeds < Puntos.garden.flowerinv.size() && flower.Has(Puntos.garden.flowerinv[i - seeds]);
        entries[i]->Need<Button>("item").selected = chosen;
    }
    for (const auto& [slot, name] : slots) owner.Need<Button>(name).selected = flower.Has(FlowerBonuses::In(slot));

    const bool any = chosenSeed || chosenFlower;
    owner.Need("details").SetActive(any);
    owner.Need("hint").SetActive(!any);
    if (!any) return;
    owner.Need<Widget>("details").StandFor(chosenSeed ? WhichOf(chosenSeed) : WhichOf(chosenFlower));
    const GardenKind& kind = *FindGardenKind(chosenSeed ? chosenSeed->type : chosenFlower->type);
    const auto read = [&](bool description) {
        return chosenSeed ? Lang::GetSeedName(*chosenSeed, description)
                          : Lang::GetFlowerName(*chosenFlower, description);
    };
    owner.Need<Image>("details/picture").Show(chosenSeed ? kind.SeedPicture() : kind.Icon());
    owner.Need<Label>("details/name").SetText(read(false));
    owner.Need<Label>("details/text").SetText(read(true));
    owner.Need("details/activate").SetActive(chosenFlower && !chosenFlower->oneuse && !AtWork(chosenFlower));
}

void Inventory::Discard() {
    constexpr int atOnce = 10;
    const auto chosenSeed = seed.At(0);
    const auto chosenFlower = flower.At(0);
    const std::string sure = Join({Lang::discard, ". ", Lang::areyousure});
    if (chosenSeed) {
        const GardenKind& kind = *FindGardenKind(chosenSeed->type);
        GardenQuestion::Ask({.text = sure,
                             .picture = kind.SeedPicture(),
                             .refund = kind.SeedRefund(),
                             .atOnce = kind.Defends() ? 1 : std::min(chosenSeed->amount, atOnce),
                             .confirm = [chosenSeed](int amount) { return ThrowAway(chosenSeed, amount); }});
    } else if (AtWork(chosenFlower)) {
        GardenQuestion::Ask({.text = Join({Lang::cancelbonus, ". ", Lang::areyousure}),
                             .picture = FindGardenKind(chosenFlower->type)->Icon(),
                             .confirm = [chosenFlower](int) { return Cancel(chosenFlower); }});
    } else if (chosenFlower) {
        const GardenKind& kind = *FindGardenKind(chosenFlower->type);
        GardenQuestion::Ask(
            {.text = sure, .picture = kind.Icon(), .refund = kind.FlowerRefund(), .confirm = [chosenFlower](int) {
                 return ThrowAway(chosenFlower);
             }});
    }
}
