#include "events/seasonal_events.h"
#include "platform/widgets/image.h"
#include "platform/widgets/list.h"
#include "state/events.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class FeastWindowTest : public SignedInTest {};

TEST_F(FeastWindowTest, EveryFeastHasDoorsOfItsOwnThatStandOpenOnceOpened) {
    for (const SeasonalEvent& event : seasonalEvents) {
        SCOPED_TRACE(event.name);
        Puntos.events.evento = event.evento;
        event.Progress().claimed = event.Progress().ticked = 3;
        event.Progress().unlocked = 4;
        SeasonalEvents::The()->Started();

        const Object& window = *Interface::Find("eventpanel");
        EXPECT_TRUE(window.Need(event.name).Active());
        const auto& days = window.Need<List>("days").Entries();
        const std::string name(event.name);
        EXPECT_EQ(days[2]->Need<Image>("door").picture, &Pictures::Get(name + "/door_open"));
        EXPECT_EQ(days[3]->Need<Image>("door").picture, &Pictures::Get(name + "/door_today"));
        EXPECT_EQ(days[4]->Need<Image>("door").picture, &Pictures::Get(name + "/door"));
    }
}

}  // namespace
