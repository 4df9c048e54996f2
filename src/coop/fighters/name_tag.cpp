/*
 * Fills in the tag over an ant and keeps tags from covering each other. Started enters each tag
 * once in the shared list Puntos.coop.canvases. LateFrame then compares the tag with those listed
 * before it, looks for the lowest free height and lets the Follow component's `above` glide there.
 */
#include "coop/fighters/name_tag.h"

#include "coop/framework/coop_menus.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_rules.h"
#include "platform/picture/canvas.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/follow.h"
#include "platform/widgets/label.h"
#include "state/coop.h"
#include "texts/lang.h"

static const Behaviour known("NameTag", Behaviour::Adds<NameTag>);

void NameTag::Started() {
    // Read before LateFrame starts to change `above`. This is the height to which the tag sinks
    // back when nothing is in its way.
    lowest = owner.Get<Follow>()->above;
    Hideable(owner);
}

Vec2 NameTag::Written() const {
    // The lines stand on top of each other: a name of 80 by 20 and a clan of 60 by 16 with a crown
    // make 80 by 56.
    const Vec2 name = owner.Need<Label>("name").OwnSize(), clan = owner.Need<Label>("clname").OwnSize();
    const float crown = owner.Need("queenico").Active() ? 20 : 0;
    return {std::max(name.x, clan.x), name.y + clan.y + crown};
}

/// In a stack of names, the one that was added first stays lowest.
void NameTag::LateFrame() {
    constexpr float smooth = 0.2f;  // share of the way in a frame
    if (!Camera::The()) return;
    const float unit = Camera::The()->View().size.y / Canvas::Size().y;  // map units in a point
    const Vec2 size = Written() * unit, place = owner.Parent()->Position();
    float above = lowest, before;
    do {  // the place above one name may be taken by another
        before = above;
        for (const Ref<Object>& each : Puntos.coop.canvases) {
            // Only earlier tags count. If both of a pair gave way, they would push each other up
            // without end.
            if (each.Get() == &owner) break;
            const NameTag* other = each && each->InScene() ? each->Get<NameTag>() : nullptr;
            if (!other) continue;
            const Vec2 way = each->Parent()->Position() - place, its = other->Written() * unit;
            const float foot = way.y + each->Get<Follow>()->above;
            // Places are middles, so half of both widths is needed between them: tags 2 and 3 wide
            // are clear of each other beyond 2.5.
            const bool beside = std::abs(way.x) > (size.x + its.x) / 2;
            if (!beside && above < foot + its.y && foot < above + size.y) above = foot + its.y;
        }
    } while (above > before);
    float& now = owner.Get<Follow>()->above;
    // Of a gap of 10, 8 are left after one frame and 6.4 after two.
    now = Lerp(now, above, smooth);
}

void NameTag::Hideable(Object& tag) {
    const bool known =
        std::ranges::any_of(Puntos.coop.canvases, [&](const auto& other) { return other.Get() == &tag; });
    if (!known) Puntos.coop.canvases.emplace_back(tag);
    // A tag that is added while names are hidden must start hidden too.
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
    // Flags and signs are matched by position, so the order within a row must be that of the
    // flags.
    const auto& ofRoom = signs[RoomRules::Now().soldiers ? 0 : 1];
    for (size_t i = 0; i < boosters.size(); ++i) owner.Need(ofRoom[i]).SetActive(boosters[i]);
}
