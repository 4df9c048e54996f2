/*
 * Puts saved progress back on the home map: items that last a day, sources, carcasses and the
 * clan. Each loader reads its part of the saved tree, then sets scene objects and the shared state
 * in Puntos. Where an item's day has run out, or its start lies in the future, the correction is
 * also written to the Outbox. Whatever was saved as chosen goes through Choose, so that all kinds
 * of source share one way of being selected.
 */
#include "homemap/map_records.h"

#include "clans/clan_start.h"
#include "colony/tree_handler.h"
#include "events/event_item.h"
#include "homemap/source.h"
#include "homemap/source_kinds.h"
#include "persistence/events.h"
#include "persistence/map_records.h"
#include "persistence/outbox.h"
#include "platform/picture/sprite.h"
#include "platform/stage/letters.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/species.h"

namespace {

/// Makes this the source at which the workers gather.
void Choose(Object& source) {
    const SourceKind& kind = source.Get<Source>()->Kind();
    // Each kind has a single slot for its chosen source, so a later call replaces the earlier
    // choice. Not every kind has a flag.
    kind.chosen() = source;
    if (kind.flag) *kind.flag() = true;
}

/// Shows an item that stays for a day.
void LayOut(Object& item, bool chosen) {
    item.SetActive(true);
    if (chosen) Choose(item);
}

}  // namespace

// --- Items that stay for a day ---

void LoadStrawberry(const Data& tree) {
    auto saved = ReadStrawberry(tree);
    if (!saved || !saved->active || saved->since < 1) return;
    // Once its day is over, the strawberry isn't laid out; its saved type is set to 0 instead.
    if (SecondsSince(saved->since) >= SavedItem::lasts) return Outbox::Write("Premium/Fruit/Type", 0);
    Puntos.map.fruittimer = saved->since;
    LayOut(*Puntos.map.strawberry, saved->chosen);
}

void LoadEventItem(const Data& tree) {
    const SeasonalEvent* event = RunningEvent();
    auto saved = ReadEventItem(tree);
    if (!event || !saved) return;
    const int64_t now = ServerSecond();
    // This comes before gift and over are worked out, since both depend on the start time. If 1000
    // was saved and the server says 900, the start becomes 900 and is saved again.
    if (now > 0 && saved->since > now) {  // the clock was ahead when this was saved: the item's day begins now
        saved->since = now;
        Outbox::Write(EventPath(event->timerkey), now);
    }
    // A start below 1 marks a gift: it is laid out even if it wasn't saved as active, and is never
    // chosen.
    const bool gift = saved->since < 1;
    const bool over = SecondsSince(saved->since) > SavedItem::lasts;
    event->Progress().timer = saved->since;
    if (gift || (saved->active && !over)) {
        LayOut(*(*event->item), saved->chosen && !gift);
    } else if (saved->active) {
        // The day counter rises before it is written, so the saved number is the new one. Saving
        // the item as inactive keeps the same day from being counted again at the next load.
        ++event->Progress().day;
        Outbox::Write(EventPath("Active"), 0);
        Outbox::Write(EventPath(event->daykey), event->Progress().day);
    }
    EventItem::ShowTimer();
}

// --- Sources ---

void ShowSources() {
    for (const char* name : {"leaf1", "leaf2", "leaf3", "seed1", "resin1"}) {
        if (Object* source = Stage::FindAlsoInactive(name)) source->SetActive(true);
    }
}

namespace {

// Matches saved entries to objects by index, so the order of the tagged objects has to be the
// order in which they were saved. Surplus entries or objects are ignored, and an empty entry
// leaves its object as it is.
void PutBack(const char* tag, const std::vector<std::optional<SavedSource>>& saved) {
    const std::vector<Object*> objects = Stage::WithTag(tag);
    for (size_t i = 0; i < std::min(objects.size(), saved.size()); ++i) {
        if (!saved[i]) continue;
        Object& object = *objects[i];
        object.SetPosition(saved[i]->pos);
        Source& source = *object.Get<Source>();
        source.currentammount = static_cast<float>(saved[i]->ammount);
        source.UpdateWhenStart();
        if (saved[i]->chosen) Choose(object);
    }
}

}  // namespace

void LoadSources(const Data& tree) {
    ShowSources();
    const SavedSources saved = ReadSources(tree);
    PutBack("Leaves", saved.leaves);
    PutBack("SeedSource", saved.seeds);
    PutBack("ResineSource", saved.resin);
    if (Puntos.map.sourceresine && TreeHandler::The()) TreeHandler::The()->ActivateDownSpawn();
}

// --- Carcasses ---

namespace {

/// Older versions saved a separate list for each species.
void ForgetOldLists(const Data& tree) {
    for (const auto& [name, list] : tree["SourcesInMap"].Children()) {
        if (name.starts_with("Dead") && name != "DeadInsects") Outbox::Remove("SourcesInMap/" + name);
    }
}

/// Makes it a whole carcass of this species. It comes from a pool and may have been another species before.
void Dress(Object& carcass, const Species& species, std::string_view skin) {
    // For a tag "Spider" the body shows "spider/carcass" and the limbs "spider/carcass1",
    // "spider/carcass2" and so on, in the order of the children.
    const std::string look = LowerCase(species.tag) + "/carcass";
    carcass.SetTag("Dead" + std::string(species.tag));
    const auto show = [skin](const Object& part, const std::string& picture) {
        auto& sprite = *part.Get<Sprite>();
        sprite.Show(picture);
        sprite.SetSkin(skin);
    };
    show(carcass, look);
    int number = 0;
    for (Object* limb : carcass.Need("limbs").Children()) {
        show(*limb, look + std::to_string(++number));
        limb->SetActive(true);
    }
}

}  // namespace

// Nothing is placed if the species is unknown, has no wildhp, or the pool has no carcass to give;
// body.obj then stays as it was. Otherwise it links the saved body to its object in the scene.
void SpawnCarcass(DeadInsect& body, std::string_view skin) {
    const Species* species = FindSpecies(body.type);
    if (!species || species->wildhp.Empty()) return;
    Object* carcass = Pool::Take("Carcass");
    if (!carcass) return;
    Dress(*carcass, *species, skin);
    carcass->SetPosition(body.pos);
    carcass->SetActive(true);
    auto& parts = *carcass->Get<Source>();
    parts.currentammount = static_cast<float>(body.ammount);
    parts.UpdateWhenStart();
    if (body.source) Choose(*carcass);
    body.obj = carcass;
}

void SpawnResInsects(const Data& tree) {
    // The old lists are removed only once the new one has been read. If there is nothing to read,
    // the bodies already held in Puntos are spawned.
    if (const auto saved = ReadBodies(tree)) {
        Puntos.map.deadresinsects = *saved;
        ForgetOldLists(tree);
    }
    for (const auto& body : Puntos.map.deadresinsects) SpawnCarcass(*body);
}

// --- The clan ---

void LoadClan(const Data& tree) {
    // Without an active membership there is nothing to read, so the clan counts as loaded at once.
    // Otherwise its data must be read before Init runs.
    if (Puntos.clan.clanon != 1 || Puntos.clan.clanban) {
        Puntos.clan.loadedclaninfo = true;
        return;
    }
    ReadClan(tree);
    ClanStart::The()->Init();
}
