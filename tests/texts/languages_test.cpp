#include "texts/languages.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "platform/services/device.h"
#include "platform/services/services.h"
#include "texts/common.h"
#include "texts/interface.h"
#include "texts/lang.h"
#include "texts/quests.h"
#include "tools/passing_folder.h"

namespace {

constexpr int languages[] = {0, 1, 2, 3, 4, 5, 7, 8};

class Languages : public testing::Test {
protected:
    ~Languages() override { Lang::lang = 0; }
};

}  // namespace

TEST_F(Languages, ReadATextInTheLanguageOfTheMoment) {
    EXPECT_EQ(std::string(Lang::english), "English");
    EXPECT_EQ(Lang::deutsch[8], "Deutsch");
    EXPECT_EQ(Lang::confirm[6], Lang::confirm[0]);
    EXPECT_EQ(Lang::confirm[99], Lang::confirm[0]);
    EXPECT_EQ(std::string(Text()), "");
    EXPECT_EQ(Lang::Find("upgrade"), Lang::upgrade);
    EXPECT_FALSE(Lang::Find("upgrad"));
    EXPECT_FALSE(Lang::Find("zzz"));
}

TEST_F(Languages, FillTheGardenShopsRefusal) {
    EXPECT_EQ(Fill(Lang::q105, {{"$num", 10}, {"$chamber", Lang::waterchamber}}),
              "Upgrade the Water storage chamber to level 10");
}

TEST_F(Languages, WriteALongDateEachInItsOwnWay) {
    constexpr int64_t january = 3913401600 + 3600;  // 5 January 2024
    const std::string_view dates[] = {"January 5, 2024",      "5 de enero de 2024", "5 января 2024 г.",
                                      "5 de janeiro de 2024", "5 janvier 2024",     "5 Ocak 2024",
                                      "5. Januar 2024",       "5 gennaio 2024"};
    for (int i = 0; i < 8; ++i) {
        Lang::lang = languages[i];
        EXPECT_EQ(LongDate(january), dates[i]);
    }
    Lang::lang = 0;
    EXPECT_EQ(LongDate(std::numeric_limits<int64_t>::min()), "January 1, 1900");
    EXPECT_NE(LongDate(std::numeric_limits<int64_t>::max()), "");
}

TEST_F(Languages, WriteALengthOfTimeWithTheirOwnLetters) {
    EXPECT_EQ(Duration(15.9), "00h 00m 15s");
    EXPECT_EQ(Duration(15.9, TimeUnit::Minute), "00m 15s");
    EXPECT_EQ(Duration(3900, TimeUnit::Minute), "01h 05m 00s");
    EXPECT_EQ(Duration(90061, TimeUnit::Minute), "1d 01h 01m 01s");
    EXPECT_EQ(Duration(86400), "1d 00h 00m 00s");
    EXPECT_EQ(Duration(3900, TimeUnit::Day, TimeUnit::Minute), "0d 01h 05m");
    EXPECT_EQ(Duration(-3), "00h 00m 00s");
    Lang::lang = 2;
    EXPECT_EQ(Duration(15), "00ч 00м 15с");
}

TEST_F(Languages, PutThePercentSignWhereItBelongs) {
    EXPECT_EQ(WithPercent(7.5f), "7.5%");
    Lang::lang = 5;
    EXPECT_EQ(WithPercent(7.5f), "%7.5");
}

class ChosenLanguage : public Languages {
protected:
    ChosenLanguage() { Services::Start({.folder = folder.path}); }
    ~ChosenLanguage() override { Services::Stop(); }

    const PassingFolder folder;
};

TEST_F(ChosenLanguage, IsTheOneKeptOnTheDevice) {
    const std::pair<int, int> cases[] = {{6, 0}, {42, 0}, {-1, 0}, {7, 7}, {1, 1}};
    for (const auto& [kept, spoken] : cases) {
        Settings::Set("lang", kept);
        ChooseLanguage();
        EXPECT_EQ(Lang::lang, spoken) << kept;
        EXPECT_EQ(Settings::Whole("lang"), spoken) << kept;
    }
}

TEST_F(ChosenLanguage, FollowsTheDeviceUntilThePlayerChooses) {
    SDL_setenv("LANGUAGE", "", 1);
    const std::pair<const char*, int> cases[] = {{"ca_ES.UTF-8", 1}, {"eu", 1},          {"pt_PT.UTF-8", 3},
                                                 {"de_AT.UTF-8", 7}, {"ja_JP.UTF-8", 0}, {"fil_PH", 0}};
    for (const auto& [system, spoken] : cases) {
        SDL_setenv("LANG", system, 1);
        ChooseLanguage();
        EXPECT_EQ(Lang::lang, spoken) << system;
        EXPECT_FALSE(Settings::Has("lang"));
    }
}
