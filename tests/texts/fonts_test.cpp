#include <SDL2/SDL_ttf.h>
#include <gtest/gtest.h>

#include "platform/picture/font.h"
#include "platform/stage/characters.h"
#include "texts/lang.h"

TEST(Texts, HaveAllTheirLettersInTheGamesFonts) {
    TTF_Init();
    for (const char* name : {"title.ttf", "title-regular.ttf", "text.ttf", "text-bold.ttf"}) {
        TTF_Font* font = TTF_OpenFont((Fonts::folder + "/" + name).c_str(), 12);
        ASSERT_TRUE(font) << TTF_GetError();
        for (int language = 0; language < 9; ++language) {
            for (Text text{1}; text; ++text.key) {
                for (const char32_t letter : SplitCharacters(text[language])) {
                    EXPECT_TRUE(letter == '\n' || TTF_GlyphIsProvided32(font, letter))
                        << name << " lacks U+" << std::hex << uint32_t(letter) << " of \"" << text[language] << '"';
                }
            }
        }
        TTF_CloseFont(font);
    }
    TTF_Quit();
}
