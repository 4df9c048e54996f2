#include "garden/pets.h"

#include "economy/deeds.h"
#include "economy/gem_shop.h"
#include "garden/aphid_pet.h"
#include "garden/flower_seeds.h"
#include "garden/garden_question.h"
#include "garden/harvest.h"
#include "homemap/day_night.h"
#include "homemap/move_player.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/name_entry.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/characters.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/garden.h"
#include "texts/garden_names.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/names.h"
#include "texts/news.h"
#include "texts/typed.h"
#include "units/body.h"

static const Behaviour known("Pets", Behaviour::Adds<Pets>);

namespace {

constexpr int food = 5;  // type of the flower that pets eat
constexpr int mostLevels = 40, meals = 20;
constexpr int statsPrice = 350, colourPrice = 100;
constexpr Goods namePrice{&Puntos.stock.gems, 200};

bool Owned(const std::shared_ptr<Pet>& pet) { return std::ranges::count(Puntos.garden.pets, pet) > 0; }
std::string Level(const Pet& pet) { return Join({Lang::level, pet.level}); }
/// A name of less than two bytes counts as none, as in the saved record.
std::string NameOf(const Pet& pet) { return pet.name.size() > 1 ? Join({"< ", pet.name, " >"}) : ""; }

/// The name, shortened to fit on a card.
std::string ShortName(const Pet& pet) {
    constexpr size_t room = 10;
    const std::u32string letters = SplitCharacters(pet.name);
    if (letters.size() <= room) return pet.name.size() > 1 ? pet.name : "";
    std::string shortened;
    for (const char32_t letter : letters.substr(0, room - 2)) Append(shortened, letter);
    return shortened + "…";
}

std::shared_ptr<Flower> Food() {
    const auto stack =
        std::ranges::find(Puntos.garden.flowerinv, food, [](const auto& flower) { return flower->type; });
    return stack == Puntos.garden.flowerinv.end() ? nullptr : *stack;
}

/// A pet was called, changed or discarded: shows, applies and saves that.
void Update() {
    DayNight::UpdateWorkersSoldiersSpeed();
    Pets::ShowFollower();
    FlowerSeeds::ShowAphidInv();
    Outbox::Save(Writer::Garden);
}

/// A pet that was called meanwhile isn't discarded.
Answer<bool> ThrowAway(std::shared_ptr<Pet> pet, Goods refund) {
    const auto possible = [pet](auto&) { return GardenQuestion::Still(Owned(pet) && !pet->isactive); };
    return Till::Close({.possible = possible, .give = [pet, refund] {
                            Till::Credit(refund);
                            std::erase(Puntos.garden.pets, pet);
                            SoundFxs::Notice();
                            Update();
                        }});
}

/// Draws a new colour or new bonuses for a pet, for gems.
void Reroll(const std::shared_ptr<Pet>& pet, GemShop::Type type, int price, void (*draw)(Pet& pet)) {
    if (!pet) return;
    SoundFxs::MenuClick();
    GemShop::ConfirmationWindow({.type = type,
                                 .ammount = 1,
                                 .price = price,
                                 .possible = [pet](auto&) { return Owned(pet); },
                                 .give =
                                     [pet, draw] {
                                         draw(*pet);
                                         SoundFxs::Notice();
                                         Update();
                                     }});
}

/// Neither of the old bonuses comes back.
void DrawStats(Pet& pet) {
    const Pet old = pet;
    const auto had = [&](int stat) { return stat == old.stat1 || stat == old.stat2; };
    while (had(pet.stat1) || had(pet.stat2)) {
        const Pet drawn = Harvest::NewPet();
        pet.stat1 = drawn.stat1;
        pet.stat2 = drawn.stat2;
    }
}

void DrawColour(Pet& pet) {
    const std::string old = pet.color;
    while (pet.color == old) pet.color = Random::Of(std::span<const std::string_view>(petColours));
}

/// Separates pets in the saved record, so a name can't contain it.
constexpr char separator = '!';

Answer<Names::Verdict> CheckPetName(std::string name) {
    const Text fault = std::ranges::count(name, separator) > 0 ? Lang::nickinvalid : CheckName(name);
    return Names::Verdict{!fault, fault ? fault : Lang::nickvalid};
}

Answer<Names::Verdict> GiveName(std::shared_ptr<Pet> pet, std::string name) {
    const Answer<bool> closed = Till::Close({.price = {namePrice},
                                             .possible = [pet](auto&) { return Owned(pet); },
                                             .give =
                                                 [pet, name] {
                                                     pet->name = name;
                                                     SoundFxs::Notice();
                                                     Alerts::ShowAlert(Lang::namechanged);
                                                     Update();
                                                 }});
    const bool done = co_await closed;
    co_return Names::Verdict{done, {}};
}

}  // namespace

void Pets::Created() {
    const std::pair<const char*, void (Pets::*)()> buttons[] = {
        {"called/unsummon", &Pets::UnsummonBT},     {"details/feed", &Pets::FeedBT},
        {"details/call", &Pets::ActivateAphid},     {"details/discard", &Pets::OpenAphidDiscard},
        {"details/stats", &Pets::RerollAphidStat},  {"details/colour", &Pets::RerollAphidColor},
        {"details/name", &Pets::OpenAphidNickname},
    };
    for (const auto& [name, press] : buttons) {
        owner.Need<Button>(name).pressed = [this, press = press] { (this->*press)(); };
    }
    owner.Need<Button>("called/pet").pressed = [this] {
        if (Puntos.garden.activepet) Press(Puntos.garden.activepet);
    };
    for (const auto& [name, price] : {std::pair{"details/stats/gems", statsPrice},
                                      {"details/colour/gems", colourPrice},
                                      {"details/name/gems", namePrice.amount},
                                      {"namepanel/entry/confirmnickbt/price", namePrice.amount}}) {
        owner.Need<Label>(name).SetText(std::to_string(price));
    }
    namepanel = owner.Need<GameWindow>("namepanel");
    auto& entry = owner.Need<NameEntry>("namepanel/entry");
    entry.owner.Need<TextField>("entrada").allows = [](char32_t letter) { return letter != separator; };
    entry.check = CheckPetName;
    entry.take = [this](std::string name) { return GiveName(named, std::move(name)); };
    entry.taken = [this] { namepanel->Close(); };
}

// --- What is seen ---

void Pets::Show() {
    chosen.Clear();
    std::ranges::stable_sort(Puntos.garden.pets, std::greater(), [](const auto& pet) { return pet->level; });
    owner.Need<Label>("count").SetText(Join({Puntos.garden.pets.size(), "/", Harvest::mostPets}));
    owner.Need<List>("pets").Fill(static_cast<int>(std::max(Harvest::mostPets, Puntos.garden.pets.size())),
                                  [this](Object& entry, int number) {
                                      const auto place = static_cast<size_t>(number);
                                      const bool taken = place < Puntos.garden.pets.size();
                                      entry.Need("pet").SetActive(taken);
                                      if (taken) ShowEntry(entry.Need("pet"), Puntos.garden.pets[place]);
                                  });
    ShowCalled();
    ShowChoice();
}

void Pets::ShowEntry(const Object& entry, const Chosen& pet) {
    entry.Need<Image>("picture").tint = TintOf(*pet);
    entry.Need<Label>("num").SetText(Level(*pet));
    entry.Need<Label>("name").SetText(ShortName(*pet));
    entry.Need("iscalled").SetActive(pet->isactive);
    auto& card = entry.Need<Button>("");
    card.pressable = !pet->isactive;  // the called pet has its own button, outside the list
    card.StandFor(WhichOf(pet));
    card.pressed = [this, pet] { Press(pet); };
}

void Pets::ShowCalled() {
    const Chosen pet = Puntos.garden.activepet;
    const Object& called = owner.Need("called");
    called.Need("pet/picture").SetActive(bool(pet));
    called.Need("pet/none").SetActive(!pet);
    called.Need("unsummon").SetActive(bool(pet));
    called.Need<Label>("pet/level").SetText(pet ? Level(*pet) : "");
    called.Need<Label>("pet/name").SetText(pet ? NameOf(*pet) : "");
    if (pet) called.Need<Image>("pet/picture").tint = TintOf(*pet);
}

void Pets::ShowChoice() {
    const auto entries = owner.Need<List>("pets").Entries();
    for (size_t i = 0; i < std::min(entries.size(), Puntos.garden.pets.size()); ++i) {
        entries[i]->Need<Button>("pet").selected = chosen.Has(Puntos.garden.pets[i]);
    }
    const Chosen pet = chosen.At(0);
    owner.Need<Button>("called/pet").selected = pet && pet->isactive;
    owner.Need("details").SetActive(bool(pet));
    owner.Need("hint").SetActive(!pet);
    if (pet) ShowDetails(*pet);
}

void Pets::ShowDetails(const Pet& pet) {
    const Object& details = owner.Need("details");
    details.Need<Image>("picture").tint = TintOf(pet);
    details.Need<Label>("called").SetText(Join({"< ", pet.name, " >"}));
    details.Need<Label>("gifts").SetText(
        Join({Lang::GetPetName(pet, pet.stat1), "\n", Lang::GetPetName(pet, pet.stat2)}));
    details.Need<Image>("xp").fill = static_cast<float>(pet.xp) / meals;
    details.Need<Label>("meals").SetText(Join({pet.xp, "/", meals}));
    const auto sage = Food();
    details.Need<Button>("feed").pressable = bool(sage);
    details.Need<Label>("feed/amount").SetText(sage ? std::to_string(sage->duration) : "");
    details.Need<Widget>("feed/flower").alpha = sage ? 1 : 0.4f;
    details.Need<Button>("call").pressable = !pet.isactive;
    details.Need<Button>("discard").pressable = !pet.isactive;
}

void Pets::Press(const Chosen& pet) {
    SoundFxs::MenuClick();
    chosen.Press(pet);
    ShowChoice();
}

// --- The called pet ---

void Pets::ShowFollower() {
    if (MovePlayer* player = MovePlayer::The()) ShowFollower(player->owner);
}

void Pets::ShowFollower(Object& ant) {
    Object* follower = Stage::FindAlsoInactive("aphidpet");
    if (!follower) return;
    const auto& pet = Puntos.garden.activepet;
    if (pet) {
        const Ref<Body> body = ant.Get<Body>();
        follower->Get<AphidPet>()->AssignPlayer(ant, [body] { return body ? body->speed : 0; });
        follower->Get<AphidPet>()->Dress(*pet);
        if (!follower->Active()) follower->SetPosition(ant.Position());
    }
    follower->SetActive(bool(pet));
}

void Pets::ActivateAphid() {
    const Chosen pet = chosen.At(0);
    if (!pet) return;
    Call(pet);
    Alerts::ShowAlert(Lang::summonedaphid);
}

void Pets::UnsummonBT() {
    Call(nullptr);
    Alerts::ShowAlert(Lang::removedaphid);
}

void Pets::Call(const Chosen& pet) {
    SoundFxs::MenuClick();
    for (const auto& each : Puntos.garden.pets) each->isactive = each == pet;
    Puntos.garden.activepet = pet;
    Update();
}

// --- Feeding, discarding and changing ---

void Pets::FeedBT() {
    const Chosen pet = chosen.At(0);
    const auto sage = Food();
    if (!pet || !sage) return;
    SoundFxs::MenuClick();
    if (pet->level >= mostLevels) return Alerts::ShowAlert(Lang::alreadymax);
    if (--sage->duration < 1) std::erase(Puntos.garden.flowerinv, sage);
    if (++pet->xp < meals) {
        ShowChoice();
        Outbox::Save(Writer::Garden);
        return Alerts::ShowAlert(Lang::fedaphid);
    }
    ++pet->level;
    pet->xp = 0;
    SoundFxs::FuseOk();
    Happened(Deed::PetLevelled);
    Update();
    Alerts::ShowAlert(Lang::aphidlvled);
}

void Pets::OpenAphidDiscard() {
    constexpr int ofALevel = 10;
    const Chosen pet = chosen.At(0);
    if (!pet) return;
    const Goods refund{&Puntos.stock.seedtokens, ofALevel * pet->level};
    GardenQuestion::Ask({.text = Join({Lang::discard, ". ", Lang::areyousure}),
                         .picture = "icon/aphid_pale",
                         .tint = TintOf(*pet),
                         .below = Level(*pet),
                         .refund = {refund},
                         .confirm = [pet, refund](int) { return ThrowAway(pet, refund); }});
}

void Pets::RerollAphidStat() { Reroll(chosen.At(0), GemShop::PetStats, statsPrice, DrawStats); }
void Pets::RerollAphidColor() { Reroll(chosen.At(0), GemShop::PetColour, colourPrice, DrawColour); }

void Pets::OpenAphidNickname() {
    SoundFxs::MenuClick();
    named = chosen.At(0);
    if (!named) return;
    owner.Need<Label>("namepanel/entry/entrada/hint").SetText(named->name);
    namepanel->Open();
    owner.Need<NameEntry>("namepanel/entry").Clear();
}
