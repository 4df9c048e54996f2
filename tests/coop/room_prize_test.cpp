#include "coop/framework/room_prize.h"

#include "coop/framework/room_rules.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/feasts.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/persistence/colony_fixture.h"
#include "units/bonuses.h"

namespace {

/// After every win, the game is killed in the next frame.
class RoomPrizeTest : public ColonyTest {
protected:
    void SetUp() override {
        ColonyTest::SetUp();
        for (const auto chamber : {Chamber::Queen, Chamber::Resin, Chamber::Parts, Chamber::Honeydew})
            Puntos.chambers[chamber].level = 5;
        SaveData::InitialWrite();
        Outbox::Save(Writer::ChamberLevels);
    }
    static RoomPrize Win(int room) {
        Puntos.events.xcrabcoop = room == RoomRules::christmas;
        Puntos.coop.cooproom = room;
        Puntos.garden.activepet = std::make_shared<Pet>(Pet{.level = 4, .stat1 = 8});
        for (int* prize : {&Puntos.coop.coopresinwin, &Puntos.coop.cooplegswin, &Puntos.coop.honwin}) *prize = 100;
        const RoomPrize prize = RoomPrize::Book();
        RunFrame();
        EXPECT_TRUE(Reload().empty());
        return prize;
    }
};

}  // namespace

TEST_F(RoomPrizeTest, IsKeptAtOnceAndOnceADay) {
    const struct {
        int room;
        int* stock;
        int amount;
        int* tries;
        int* wins;
    } rooms[] = {{1, &Puntos.stock.resineammount, 200, &Puntos.coop.tertries, &Puntos.statistics.cooprewards},
                 {2, &Puntos.stock.insectammount, 120, &Puntos.coop.crabtries, &Puntos.coop.crabbar},
                 {3, &Puntos.stock.honeyammount, 120, &Puntos.coop.frogtries, &Puntos.coop.frogbar}};
    for (const auto& room : rooms) {
        SCOPED_TRACE(room.room);
        for (const int amount : {room.amount, 0}) {
            const RoomPrize prize = Win(room.room);
            EXPECT_EQ(prize.paid, amount > 0);
            EXPECT_EQ(prize.amount, amount);
            EXPECT_EQ(*room.stock, room.amount);
            EXPECT_EQ(*room.tries, 1);
            EXPECT_EQ(*room.wins, 1);
        }
        *room.stock += Stocks::Room(room.stock) - 7;
        *room.tries = 0;
        EXPECT_EQ(Win(room.room).amount, 7) << "what fits";
    }
    EXPECT_GT(Puntos.map.tertimelast, 0) << "the termites at home rest";
    EXPECT_EQ(Puntos.map.frogpond, 1) << "and its frog leaves the workers in peace";
    ASSERT_EQ(Puntos.garden.seedinv.size(), 1u);
    EXPECT_EQ(Puntos.garden.seedinv[0]->amount, 2);
}

TEST_F(RoomPrizeTest, ABoosterDoublesThePet) {
    constexpr int costume = 112;
    Puntos.coop.boostaphid = true;
    EXPECT_EQ(Win(3).amount, 140);
    Puntos.coop.boostaphid = true;  // the game has started anew
    Puntos.coop.cooproom = 3;
    bool won = false;
    for (int i = 0; i < 3000 && !won; ++i) {
        Puntos.coop.frogtries = 0;
        Puntos.garden.activepet =
            std::make_shared<Pet>(Pet{.level = 40, .stat1 = static_cast<int>(PetStat::RoomCostume)});
        won = RoomPrize::Book().costume;
    }
    EXPECT_TRUE(won) << "the best pet's luck still draws the lucky number";
    EXPECT_EQ(Puntos.skins.skins2unlocked[costume], 1);
}

TEST_F(RoomPrizeTest, PracticeAndPastFeastsPayNothingAndUseNothingUp) {
    Puntos.events.evento = Feast::christmas;
    EXPECT_TRUE(Win(RoomRules::christmas).paid);
    EXPECT_EQ(std::pair(Puntos.events.xcrabbar, Puntos.events.xcrabtries), std::pair(1, 1));
    Puntos.events.xcrabtries = Puntos.events.evento = 0;
    EXPECT_FALSE(Win(RoomRules::christmas).paid);
    EXPECT_EQ(Puntos.events.xcrabtries, 0);

    Puntos.coop.frogpractice = true;
    EXPECT_FALSE(Win(3).paid);
    EXPECT_EQ(std::pair(Puntos.coop.frogtries, Puntos.stock.honeyammount), std::pair(0, 0));
}
