#include "coop/framework/room_mates.h"

#include <charconv>

#include "coop/fighters/move_other.h"
#include "coop/fighters/name_tag.h"
#include "coop/framework/room_link.h"
#include "garden/aphid_pet.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "server/room_forms.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/garden.h"
#include "texts/typed.h"
#include "units/body.h"

static const Behaviour known("RoomMates", Behaviour::Adds<RoomMates>);

namespace {

void WriteRow(const Object& row, std::string_view nick, std::string_view colour, bool leads) {
    row.Need<Label>("name").SetText(nick);
    for (const char* part : {"spot", "dmgbar/Dbar"}) row.Need<Image>(part).tint = RoomMates::Readable(colour);
    row.Need("qico").SetActive(leads);
}

void WriteChamber(const Object& row, int level) {
    row.Need("qc").SetActive(level > 0);
    row.Need<Label>("qc/lv").SetText(std::to_string(level));
}

/// It follows its ant, as the player's own pet does.
Object* BringPet(MoveOther& ant, const Pet& looks) {
    Object* pet = Pool::Take("friendspet");
    const Ref<Body> body = ant.owner.Get<Body>();
    pet->Get<AphidPet>()->AssignPlayer(ant.owner, [body] { return body ? body->speed : 0; });
    pet->Get<AphidPet>()->Dress(looks);
    pet->SetPosition(ant.owner.Position());
    pet->SetActive(true);
    RoomMates::NamePet(*pet);
    return pet;
}

}  // namespace

RoomMate::~RoomMate() {
    reports.Detach();
    for (const Ref<Object>& soldier : squad) {
        if (soldier) soldier->SetActive(false);
    }
    if (pet) pet->SetActive(false);
    if (row) row->Destroy();
    if (ant) ant->owner.SetActive(false);
}

void RoomMates::Started() {
    if (RoomLink::The()->Watches()) return;
    ownRow = owner.Need<List>("").AddEntry();
    WriteRow(*ownRow, Puntos.account.nickname, Puntos.coop.coopcolor, RoomLink::The()->Leads());
    WriteChamber(*ownRow, Puntos.chambers[Chamber::Queen].level);
}

/// Rows are as high as what is in them, and the sum of all soldiers follows the last one.
void RoomMates::LateFrame() {
    constexpr float plainRow = 34, rowWithShare = 44;  // points
    const List& list = *owner.Get<List>();
    float end = 0;
    for (const Object* row : list.Entries()) {
        float& height = row->Get<Widget>()->size.y;
        height = row->Need("dmgbar").Active() ? rowWithShare : plainRow;
        end += height + list.gap.y;
    }
    Object& total = owner.Parent()->Need("total");
    total.SetLocalPosition({total.LocalPosition().x, owner.LocalPosition().y - std::min(end, list.size.y)});
}

RoomMate* RoomMates::Add(const RoomEntry& entry, bool leads) {
    if (Find(entry.id)) return nullptr;
    auto mate = std::make_unique<RoomMate>();
    mate->id = entry.id;
    mate->nick = entry.nick;
    mate->colour = entry.colour;
    mate->clan = entry.clan;
    mate->leads = leads;
    mate->row = owner.Get<List>()->AddEntry();
    WriteRow(*mate->row, mate->nick, mate->colour, leads);
    WriteChamber(*mate->row, 0);
    if (Object* ant = Pool::TakeByTag("Other")) {
        ant->SetActive(true);
        mate->ant = ant->Get<MoveOther>();
        mate->ant->GetInfo(*mate);
    }
    mates.push_back(std::move(mate));
    return mates.back().get();
}

void RoomMates::Dress(RoomMate& mate, const Data& stat) {
    WriteChamber(*mate.row, RoomRecord::queenChamber.In(stat).value_or(0));
    if (!mate.ant) return;
    mate.ant->UpdateInfo(stat);
    const auto colour = RoomRecord::petColour.In(stat);
    if (!colour || mate.pet) return;
    Pet looks;
    looks.color = *colour;
    looks.name = Decoder(RoomRecord::petName.In(stat).value_or(""));
    mate.pet = BringPet(*mate.ant, looks);
}

void RoomMates::NamePet(const Object& pet) {
    Object& name = pet.Need("label");
    if (name.Active()) NameTag::Hideable(name);
}

void RoomMates::Remove(RoomMate& mate) {
    std::erase_if(mates, [&](const auto& each) { return each.get() == &mate; });
}

RoomMate* RoomMates::Find(std::string_view id) const {
    const auto found = std::ranges::find(mates, id, [](const auto& mate) -> std::string_view { return mate->id; });
    return found == mates.end() ? nullptr : found->get();
}

Colour RoomMates::Readable(std::string_view colour) {
    constexpr float bright = 0.6f, softness = 0.35f;
    uint32_t rgb = 0;
    const auto [end, error] = std::from_chars(colour.data(), colour.data() + colour.size(), rgb, 16);
    if (error != std::errc() || end != colour.data() + colour.size() || colour.size() != 6 || rgb == 0) return {};
    const Colour own = Colour::Hex(rgb);
    const float most = std::max({own.r, own.g, own.b});
    const Colour soft = Mix({own.r / most, own.g / most, own.b / most}, Colour(), softness);
    const float light = 0.3f * soft.r + 0.59f * soft.g + 0.11f * soft.b;
    return light >= bright ? soft : Mix(soft, Colour(), (bright - light) / (1 - light));
}
