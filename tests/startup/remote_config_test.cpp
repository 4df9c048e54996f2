#include "startup/remote_config.h"

#include <gtest/gtest.h>

#include "platform/services/device.h"
#include "server/data.h"
#include "server/seed.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/settings.h"
#include "state/shops.h"
#include "texts/lang.h"

namespace {

class RemoteConfigTest : public testing::Test {
protected:
    Data myVars = Data::FromJson(worldSeed)->At("us1/MyVars");

    RemoteConfigTest() { Puntos.StartAfresh(); }
    ~RemoteConfigTest() override {
        Puntos.StartAfresh();
        Lang::lang = 0;
        Settings::Delete("lang");
        Settings::Delete("infover");
    }
};

}  // namespace

TEST_F(RemoteConfigTest, ANewWorldOpensAllItsGates) {
    ASSERT_EQ(RemoteConfig::Take(myVars), RemoteConfig::Open);
    EXPECT_EQ(Puntos.account.currentdb, 3);
    EXPECT_EQ(Puntos.map.redanttimer, 43200);
    EXPECT_EQ(Puntos.clan.clperkpercent2[2], 5);
    EXPECT_EQ(Puntos.shops.rsbeebonustx[0], "06:00");
    EXPECT_EQ(Puntos.shops.rsbeebonus[5], 460);
}

TEST_F(RemoteConfigTest, TheGateKnowsTheVersion) {
    const double own = std::stod(Device::Version());
    const struct {
        const char* version;
        double oldest, blocked;
        int maintained;
        RemoteConfig::Gate gate;
    } cases[] = {
        {"the oldest allowed", own, 0, 0, RemoteConfig::Open},
        {"too old", own + 0.01, 0, 0, RemoteConfig::UpdateNeeded},
        {"blocked", 0.5, own, 0, RemoteConfig::UpdateNeeded},
        {"maintained", 0, 0, 1, RemoteConfig::Maintained},
        {"too old and maintained", own + 0.01, 0, 1, RemoteConfig::UpdateNeeded},
    };
    for (const auto& row : cases) {
        myVars.Put("ForceUpdate", row.oldest);
        myVars.Put("BlockVer", row.blocked);
        myVars.Put("Maint", row.maintained);
        EXPECT_EQ(RemoteConfig::Take(myVars), row.gate) << row.version;
    }
}

TEST_F(RemoteConfigTest, HalfAConfigurationChangesNothing) {
    myVars.Put("Event", 2);
    for (const char* key : {"ForceUpdate", "Clan/perc2c", "Coop/xcrabmult"}) {
        for (const Data& value : {Data(), Data("soon"), Data(1e30)}) {
            Data broken = myVars;
            broken.Put(key, value);
            if (value.IsNumber() && std::string_view(key) != "Clan/perc2c") continue;  // decimals may be large
            EXPECT_FALSE(RemoteConfig::Take(broken)) << key << value.Json();
            EXPECT_EQ(Puntos.events.evento, 0) << key;
        }
    }
}

TEST_F(RemoteConfigTest, OnlyWildCreaturesOfSeasonalEventsHaveAnEvent) {
    for (const auto& [named, taken] : {std::pair{12, 0}, {13, 13}, {23, 0}, {24, 0}, {36, 36}, {37, 0}, {-1, 0}}) {
        myVars.Put("CREvent", named);
        ASSERT_TRUE(RemoteConfig::Take(myVars));
        EXPECT_EQ(Puntos.events.eventcr, taken) << named;
    }
}

TEST_F(RemoteConfigTest, RoomsThatAreShutNeedNoSettings) {
    for (const char* room : {"CoopEnable", "CrabEnable", "CoopFrogOn"}) myVars.Put(room, 0);
    myVars.Put("Coop/shards", {});
    ASSERT_TRUE(RemoteConfig::Take(myVars));
    myVars.Put("CoopFrogOn", 1);
    EXPECT_FALSE(RemoteConfig::Take(myVars));
    myVars.Put("Coop/Frog/version", 1.5);  // only for newer versions of the game
    ASSERT_TRUE(RemoteConfig::Take(myVars));
    EXPECT_EQ(Puntos.coop.frogon, 0);
}

TEST_F(RemoteConfigTest, AtChristmasOneRoomNeedsItsSettingsThoughAllOthersAreShut) {
    for (const char* room : {"CoopEnable", "CrabEnable", "CoopFrogOn"}) myVars.Put(room, 0);
    myVars.Put("Event", 2);
    myVars.Put("Coop/shards", 1);
    ASSERT_TRUE(RemoteConfig::Take(myVars));
    EXPECT_EQ(Puntos.coop.coopshards, 1);
}

TEST_F(RemoteConfigTest, RoomsAreReadAnewByThemselves) {
    myVars.Put("Event", 2);
    myVars.Put("CoopEnable", 1);
    myVars.Put("Coop/shards", 12);
    ASSERT_TRUE(RemoteConfig::TakeRooms(myVars));
    EXPECT_EQ(Puntos.coop.coopon, 1);
    EXPECT_EQ(Puntos.coop.coopshards, 9);
    EXPECT_EQ(Puntos.events.evento, 0);
    myVars.Put("CoopEnable", 0);
    myVars.Put("Coop/teroff", {});
    EXPECT_FALSE(RemoteConfig::TakeRooms(myVars));
    EXPECT_EQ(Puntos.coop.coopon, 1);
}

TEST_F(RemoteConfigTest, NewsAreReadInTheLanguageOfTheDeviceUntilTheyWereShown) {
    Settings::Set("lang", 5);
    myVars.Put("Infor", 1);
    myVars.Put("Inftx", *Data::FromJson(R"({"vers": 4, "img1": "R0lG", "tr": "Haber", "trtx": "Bir\\n\\u0130ki"})"));
    ASSERT_TRUE(RemoteConfig::Take(myVars));
    EXPECT_EQ(Puntos.settings.infotitle, "Haber");
    EXPECT_EQ(Puntos.settings.infotext, "Bir\nİki");
    EXPECT_EQ(Puntos.settings.infoimg1, "R0lG");

    myVars.Put("Inftx/img1", std::string(3 << 20, 'A'));
    ASSERT_TRUE(RemoteConfig::Take(myVars));
    EXPECT_EQ(Puntos.settings.infoimg1, "");
    EXPECT_EQ(Puntos.settings.infotitle, "Haber");

    Puntos.StartAfresh();
    Settings::Set("lang", 1);
    ASSERT_TRUE(RemoteConfig::Take(myVars)) << "nobody has written them in Spanish";
    EXPECT_EQ(Puntos.settings.infover, 0);

    Settings::Set("infover", 4);
    Puntos.StartAfresh();
    ASSERT_TRUE(RemoteConfig::Take(myVars));
    EXPECT_EQ(Puntos.settings.infover, 4);
    EXPECT_EQ(Puntos.settings.infotitle, "");
}
