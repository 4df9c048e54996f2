#include "signed_in_fixture.h"
#include "state/stocks.h"
#include "texts/names.h"
#include "texts/news.h"
#include "texts/shortages.h"

namespace {

class RenameTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Press("gembt");
    }
    static std::string Check(const std::string& name) {
        TypeInto("nickpanel/entry/entrada", name);
        Press("checkbt");
        EXPECT_TRUE(Until([] { return !Reads("nickinfo").empty(); }, 12)) << "no verdict on " << name;
        return Reads("nickinfo");
    }
    static bool CanConfirm() { return Interface::PressPath("confirmnickbt").obstacle.empty(); }
};

TEST_F(RenameTest, AnotherNameCosts650Gems) {
    Puntos.stock.gems = 649;
    Press("namechange");
    EXPECT_FALSE(Sees("nickpanel"));
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::notenoughgems));

    Puntos.stock.gems = 700;
    Press("namechange");
    TheWorld().Put("us1", "SocNicks/antb", "somebody_99999");
    for (const char* refused : {"AntB", "AntA", "A-b", "Shitty"}) {
        Check(refused);
        EXPECT_FALSE(CanConfirm()) << refused;
    }

    EXPECT_EQ(Check("AntC"), std::string(Lang::nickvalid));
    TypeInto("nickpanel/entry/entrada", "AntB");  // never checked
    EXPECT_EQ(Reads("nickinfo"), "");
    EXPECT_FALSE(CanConfirm());

    Check("AntC");
    Press("confirmnickbt");
    ASSERT_TRUE(Until([] { return !Sees("nickpanel"); }, 5));
    EXPECT_EQ(Reads("gemtext"), "50");
    EXPECT_EQ(Saved("Resources/Gems"), Data(50));
    EXPECT_EQ(Saved("pInfo/nickname"), Data("AntC"));
    EXPECT_FALSE(Holder("anta").Exists());

    Puntos.stock.gems = 650;
    Press("namechange");
    Check("ANTC");
    Press("confirmnickbt");
    Press("nickpanel/close");
    EXPECT_TRUE(Sees("nickpanel")) << "there is no way back";
    ASSERT_TRUE(Until([] { return !Sees("nickpanel"); }, 5));
    EXPECT_EQ(Saved("pInfo/nickname"), Data("ANTC"));
    EXPECT_TRUE(Holder("antc").Exists());
}

TEST_F(RenameTest, ANameThatWasTakenMeanwhileIsNotPaid) {
    Puntos.stock.gems = 650;
    Press("namechange");
    Check("AntB");
    TheWorld().Put("us1", "SocNicks/antb", "somebody_99999");
    Press("confirmnickbt");
    ASSERT_TRUE(Until([] { return Reads("nickinfo") == std::string(Lang::nickinuse); }, 5));
    EXPECT_EQ(Puntos.stock.gems, 650);
}

TEST_F(RenameTest, ACheckDoesNotTakeTheColonyBackFromAnotherDevice) {
    Puntos.stock.gems = 650;
    Press("namechange");
    Services::SetOffline(true);
    EXPECT_EQ(Check("AntB"), std::string(Lang::netstatus));
    TheWorld().Put("us3", Colony("pInfo/ID"), "another device");
    Services::SetOffline(false);
    EXPECT_TRUE(Until([] { return Stage::Quitting(); }, 10));
    EXPECT_EQ(TheWorld().Look("us3", Colony("pInfo/ID")), Data("another device"));
}

}  // namespace
