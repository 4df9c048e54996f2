#include "events/event_item.h"
#include "platform/picture/ground.h"
#include "state/events.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class FeastSceneryTest : public SignedInTest {};

/// Two events share an item, and a path and the strawberry are close to it.
TEST_F(FeastSceneryTest, EveryFeastHasItsOwnSceneryAroundItsItemAndLeavesPathsFree) {
    for (const SeasonalEvent& event : seasonalEvents) {
        SCOPED_TRACE(event.name);
        Puntos.events.evento = event.evento;
        EventItem::The()->Started();

        Object& item = *(*event.item);
        for (const SeasonalEvent& other : seasonalEvents) {
            const Object* scenery = item.Child(other.name);
            if (scenery) EXPECT_EQ(scenery->Active(), &other == &event) << other.name;
        }
        Object& scenery = item.Need(event.name);
        for (const Object* part : scenery.Children()) {
            const Scatter* things = part->Get<Scatter>();
            if (!things) continue;
            for (const Vec2 place : things->Places()) EXPECT_LT(place.Length(), 3.5f) << part->Name();
        }
        scenery.SetActive(false);
    }
}

}  // namespace
