#include "platform/sound/sound.h"

#include <atomic>
#include <filesystem>
#include <fstream>
#include <numbers>
#include <thread>

#include <SDL2/SDL_mixer.h>
#include <gtest/gtest.h>

#include "tools/passing_folder.h"

namespace {

/// Plays a pure tone of 300 Hz on an imagined sound card and listens.
class SoundTest : public testing::Test {
protected:
    void SetUp() override {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        WriteTone(folder / "tone.wav");
        Sound::folder = folder.string();
        Sound::Open();
        loudest = largestJump = lastSample = 0;
        Mix_SetPostMix(Listen, nullptr);
    }
    void TearDown() override {
        Mix_SetPostMix(nullptr, nullptr);
        Sound::Close();
        Sound::wanted = Music::wanted = nullptr;
    }

    static void WriteTone(const std::filesystem::path& path) {
        constexpr int rate = 32000, amount = 3200;
        std::ofstream file(path, std::ios::binary);
        const auto put = [&](auto number) { file.write(reinterpret_cast<const char*>(&number), sizeof number); };
        file << "RIFF";
        put(int32_t{36 + 2 * amount});
        file << "WAVEfmt ";
        for (const int32_t number : {16, 1 << 16 | 1, rate, 2 * rate, 16 << 16 | 2}) put(number);
        file << "data";
        put(int32_t{2 * amount});
        for (int i = 0; i < amount; ++i) {
            put(static_cast<int16_t>(16000 * std::sin(2 * std::numbers::pi * 300 * i / rate)));
        }
    }

    static void Listen(void*, uint8_t* stream, int length) {
        const auto* samples = reinterpret_cast<const int16_t*>(stream);
        for (int i = 0; i < length / 2; i += 2) {
            loudest = std::max(loudest.load(), std::abs(int{samples[i]}));
            largestJump = std::max(largestJump.load(), std::abs(samples[i] - lastSample));
            lastSample = samples[i];
        }
    }

    static int HeardIn(int milliseconds) {
        loudest = 0;
        std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
        return loudest;
    }

    const PassingFolder passing;
    const std::filesystem::path& folder = passing.path;
    static inline std::atomic<int> loudest, largestJump;
    static inline int lastSample = 0;
};

TEST_F(SoundTest, MusicNeverClicks) {
    Music::Play("tone", 0);
    EXPECT_GT(HeardIn(300), 12000);
    Music::Stop(0);
    EXPECT_EQ(Music::Playing(), "");
    HeardIn(120);
    EXPECT_EQ(HeardIn(100), 0);
    Music::Play("tone", 0.1f);
    Sound::Loop("tone", 0.3f);
    HeardIn(250);
    Sound::Loop("tone", 0);
    Music::Stop(0.1f);
    HeardIn(600);
    // Two tones at their steepest; a cut would jump by thousands.
    EXPECT_LT(largestJump, 2200);
}

TEST_F(SoundTest, EachAsksItsSwitch) {
    Sound::wanted = [] { return false; };
    Music::wanted = [] { return false; };
    Sound::Play("tone");
    Music::Play("tone");
    EXPECT_EQ(Music::Playing(), "");
    EXPECT_EQ(HeardIn(100), 0);
    Sound::wanted = nullptr;
    Sound::Play("tone");
    Sound::Play("no such sound");
    EXPECT_GT(HeardIn(100), 12000);
}

}  // namespace
