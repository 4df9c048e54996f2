/*
 * Plays tones through the sound code on a dummy card and measures what comes out. Before each
 * test, SetUp writes a tone, opens the sound and hooks Listen into the mixer. The card's thread
 * then hands Listen each mixed buffer, and HeardIn makes the test wait until enough has been
 * played; both take the same lock. Loudness tells the tones apart, and the largest step between
 * two samples betrays a click.
 */
#include "platform/sound/sound.h"

#include <atomic>
#include <condition_variable>
#include <dlfcn.h>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <numbers>
#include <thread>

#include <SDL2/SDL_mixer.h>
#include <gtest/gtest.h>

#include "platform/sound/stream.h"
#include "tools/passing_folder.h"

static std::atomic<bool> serverHangs = false;

/// Stands before the library's own, and lets the sound server hang.
int Mix_OpenAudioDevice(int rate, Uint16 format, int ears, int samples, const char* device, int changes) {
    while (serverHangs) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // Calling it by name would end up here again, so the next definition, the library's, is looked
    // up once and kept.
    static const auto open = reinterpret_cast<decltype(&Mix_OpenAudioDevice)>(dlsym(RTLD_NEXT, "Mix_OpenAudioDevice"));
    return open(rate, format, ears, samples, device, changes);
}

namespace {

/// Plays a pure tone of 300 Hz on a dummy sound card and listens.
class SoundTest : public testing::Test {
protected:
    void SetUp() override {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        WriteTone("tone");
        Sound::folder = folder.string();
        Sound::Open();
        Attend();
    }
    static void Attend() {
        while (!Sound::Ready()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // The hook is set last, so that the card's thread finds these figures already reset. The
        // count in played runs on, as HeardIn starts from wherever it stands.
        loudest = largestJump = lastSample = 0;
        Mix_SetPostMix(Listen, nullptr);
    }
    void TearDown() override {
        Mix_SetPostMix(nullptr, nullptr);
        Sound::Close();
        Sound::wanted = Music::wanted = nullptr;
    }

    // The default 3200 frames last a tenth of a second and hold 30 whole waves, so a loop joins
    // without a jump. Two such tones together peak at 32000, just below the 16-bit limit of 32767.
    void WriteTone(const std::string& name, int loudness = 16000, int amount = 3200) const {
        constexpr int rate = Stream::rate, ears = 2, bytes = 2;
        const std::string path = (folder / name).string();
        std::ofstream file(path + ".wav", std::ios::binary);
        const auto put = [&](auto number) { file.write(reinterpret_cast<const char*>(&number), sizeof number); };
        file << "RIFF";
        put(int32_t{36 + ears * bytes * amount});
        file << "WAVEfmt ";
        // Two entries pack a pair of 16-bit fields, the first in the lower half: format 1 with two
        // ears, and 4 bytes a frame with 16 bits a sample. This relies on a little-endian machine.
        const int32_t format[] = {16, ears << 16 | 1, rate, ears * bytes * rate, 16 << 16 | ears * bytes};
        for (const int32_t number : format) put(number);
        file << "data";
        put(int32_t{ears * bytes * amount});
        for (int i = 0; i < ears * amount; ++i) {
            put(static_cast<int16_t>(loudness * std::sin(2 * std::numbers::pi * 300 * (i / ears) / rate)));
        }
        file.close();
        ASSERT_EQ(std::system(("oggenc -Q -q9 " + path + ".wav").c_str()), 0);
    }

    static void Listen(void*, uint8_t* stream, int length) {
        const auto* samples = reinterpret_cast<const int16_t*>(stream);
        const std::lock_guard lock(turn);
        for (int i = 0; i < length / 2; i += 2) {
            loudest = std::max(loudest, std::abs(int{samples[i]}));
            // lastSample stays from one buffer to the next, so a jump at the seam counts too.
            largestJump = std::max(largestJump.load(), std::abs(samples[i] - lastSample));
            lastSample = samples[i];
            ++played;
        }
        cardPlayed.notify_one();
    }

    /// How loud it gets. The time is the sound card's: on a busy machine, it comes late.
    static int HeardIn(int milliseconds) {
        std::unique_lock lock(turn);
        loudest = 0;
        const int end = played + Stream::rate / 1000 * milliseconds;
        // Waiting gives up the lock, so that Listen can go on. The buffer that reaches the end is
        // still heard in full.
        cardPlayed.wait(lock, [&] { return played >= end; });
        return loudest;
    }

    const PassingFolder passing;
    const std::filesystem::path& folder = passing.path;
    static inline std::mutex turn;  // of the test, or of the sound card
    static inline std::condition_variable cardPlayed;
    static inline int loudest = 0, played = 0;
    static inline std::atomic<int> largestJump;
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
    // The two tones together get no steeper than this; a cut would jump by thousands.
    EXPECT_LT(largestJump, 2200);
}

TEST_F(SoundTest, SoundsAndMusicObeyThePlayersSwitches) {
    Sound::wanted = [] { return false; };
    Music::wanted = [] { return false; };
    Sound::Play("tone");
    Music::Play("tone");
    EXPECT_EQ(Music::Playing(), "");
    Sound::Loop("tone", 1);
    EXPECT_EQ(HeardIn(100), 0);
    Sound::wanted = nullptr;
    Sound::Loop("tone", 1);
    EXPECT_GT(HeardIn(600), 12000);
    Sound::wanted = [] { return false; };
    Sound::Loop("tone", 1);
    HeardIn(600);
    EXPECT_EQ(HeardIn(100), 0);
    Sound::wanted = nullptr;
    Sound::Play("tone");
    Sound::Play("no such sound");
    EXPECT_GT(HeardIn(100), 12000);
}

// The fade is so slow that a piece that is faded in stays quiet here, while one that isn't is loud at once.
TEST_F(SoundTest, MusicBeginsWithItsFirstBeatAndGoesOnWhereItWas) {
    constexpr float slowly = 30, seconds = 10;
    WriteTone("long", 16000, static_cast<int>(seconds) * Stream::rate);
    Music::GoOn("long", slowly);
    EXPECT_GT(HeardIn(300), 12000) << "nobody has heard its beginning yet";
    Music::Stop(0);
    HeardIn(200);
    Music::Play("tone", slowly);
    EXPECT_GT(HeardIn(300), 12000);
    Music::Stop(0);
    HeardIn(200);
    // This time the piece has been heard, so it resumes with less than 9.9 of its 10 seconds left.
    // It is faded in, and 300 ms are a hundredth of a 30-second fade, hence the quiet.
    Music::GoOn("long", slowly);
    EXPECT_LT(Music::SecondsLeft(), seconds - 0.1f);
    EXPECT_LT(HeardIn(300), 4000);
    Music::Stop(0);
    Music::Play("long");
    EXPECT_GT(Music::SecondsLeft(), seconds - 0.1f);
}

TEST_F(SoundTest, APieceWaitsUntilTheOneBeforeHasFadedAway) {
    WriteTone("next", 4000);
    Music::Play("tone");
    HeardIn(200);
    Music::Play("next", 0.5f);
    HeardIn(1000);
    // The first tone, at 16000, would stand out if it still sounded; the margin leaves room for
    // what the Ogg encoding changes.
    EXPECT_NEAR(HeardIn(200), 4000, 400);
}

TEST_F(SoundTest, TakesFollowEachOther) {
    WriteTone("bite", 2000);
    WriteTone("bite_take2", 8000);
    for (const int loudness : {2000, 8000, 2000}) {
        Sound::Play("bite");
        EXPECT_NEAR(HeardIn(200), loudness, 400);
    }
}

TEST_F(SoundTest, NobodyWaitsForASoundServerThatHangs) {
    WriteTone("title", 8000);
    WriteTone("shot", 16000);
    Sound::Close();
    serverHangs = true;
    Sound::Open();
    Music::Play("tone");
    Sound::Close();  // the player gives up, and tries again
    Sound::Open();
    Music::Play("tone");
    Music::Play("title", 0);
    EXPECT_EQ(Music::Playing(), "title");
    // Shots asked for before the sound is ready are dropped, not saved up: at 16000 they would
    // drown out the title's 8000.
    for (int i = 0; i < 3; ++i) Sound::Play("shot");
    // Attend waits without limit, so the server has to answer again first.
    serverHangs = false;
    Attend();
    EXPECT_NEAR(HeardIn(300), 8000, 400) << "only what plays by now";
}

// Reads the stream as the sound card's thread does, a tenth of a second at a time: each of the two files is that long.
TEST_F(SoundTest, AnOpeningIsHeardOnceBeforeItsLoop) {
    WriteTone("boss", 8000);
    WriteTone("boss_opening", 2000);
    const auto stream = Stream::Open((folder / "boss").string());
    ASSERT_TRUE(stream);
    stream->FadeTo(1, 0);
    std::vector<int16_t> heard(2 * Stream::rate / 10);
    int last = 0;
    for (const int loudness : {2000, 8000, 8000, 8000}) {
        // AddTo adds to what is there, so each tenth must start from silence.
        std::ranges::fill(heard, 0);
        stream->AddTo(heard);
        EXPECT_NEAR(*std::ranges::max_element(heard), loudness, 400);
        // The step from one tenth to the next must be no larger than the wave itself allows, about
        // 471 at a loudness of 8000, plus some margin.
        EXPECT_LT(std::abs(heard.front() - last), 800) << "a click where it begins anew";
        last = heard.back();
    }
}

}  // namespace
