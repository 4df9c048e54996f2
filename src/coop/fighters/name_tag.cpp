#include "coop/fighters/name_tag.h"

#include "coop/framework/coop_menus.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_rules.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "state/coop.h"
#include "texts/lang.h"

static const Behaviour known("NameTag", Behaviour::Adds<NameTag>);

void NameTag::Started() { Hideable(owner); }

void NameTag::Hideable(Object& tag) {
    const bool known =
        std::ranges::any_of(Puntos.coop.canvases, [&](const auto& other) { return other.Get() == &tag; });
    if (!known) Puntos.coop.canvases.emplace_back(tag);
    tag.SetActive(CoopMenus::The()->NamesShown());
}

void NameTag::Show(std::string_view nick, std::string_view colour, std::string_view clan, bool leads) {
    auto& name = owner.Need<Label>("name");
    name.SetText(nick);
    name.colour = RoomMates::Readable(colour);
    owner.Need<Label>("clname").SetText(clan.empty() ? "" : Join({"[ ", clan, " ]"}));
    owner.Need("queenico").SetActive(leads);
}

void NameTag::ShowBoosters(const BoosterFlags& boosters) {
    static constexpr const char* signs[][3] = {{"boostsp", "boostmore", "boostspit"},
                                               {"boostsp", "boostcannon", "boostaphid"}};
    const auto& ofRoom = signs[RoomRules::Now().soldiers ? 0 : 1];
    for (size_t i = 0; i < boosters.size(); ++i) owner.Need(ofRoom[i]).SetActive(boosters[i]);
}
