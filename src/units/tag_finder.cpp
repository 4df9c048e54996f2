/*
 * Searching the stage by tag happens only in a routine that runs every eight seconds; callers
 * filter its last result, so a newcomer can be missing until the next look.
 */
#include "units/tag_finder.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("TagFinder", Behaviour::Adds<TagFinder>);

void TagFinder::Started() { Start(Look()); }

Routine TagFinder::Look() {
    while (true) {
        gos.clear();
        // The order counts: hunters go through the list from its start.
        for (const char* tag : {"BlackWorker", "Player", "BlackSoldier", "SoldierArmy", "DefSoldier"}) {
            for (Object* object : Stage::WithTag(tag)) gos.emplace_back(object);
        }
        co_await Seconds(8);
    }
}

std::vector<Object*> TagFinder::GetObjs() {
    std::vector<Object*> found;
    if (!The()) return found;
    for (const Ref<Object>& object : The()->gos) {
        // An entry may be almost eight seconds old, so each is tested anew at every call.
        if (object && object->InScene() && object.SameLife()) found.push_back(object.Get());
    }
    return found;
}
