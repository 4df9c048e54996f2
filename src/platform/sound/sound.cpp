#include "platform/sound/sound.h"

#include <atomic>
#include <filesystem>
#include <mutex>
#include <thread>

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <spdlog/spdlog.h>

#include "platform/picture/camera.h"
#include "platform/sound/stream.h"

std::function<bool()> Sound::wanted, Music::wanted;
std::string Sound::folder = "assets/sounds";

namespace {

constexpr int channels = 28;         // short sounds at once
constexpr uint64_t sameMoment = 40;  // milliseconds

// The sound card. A sound server that hangs may take minutes to open it: meanwhile music and loops are begun as always,
// and are heard from there on once it is open.
std::mutex turn;                 // of the game, or of the thread that opens it
bool opening = false;            // the thread runs
std::atomic<bool> open = false;  // the game wants to be heard, and there may be a card
std::atomic<bool> ready = false;

struct Freed {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};
using Chunk = std::unique_ptr<Mix_Chunk, Freed>;

struct ShortSound {
    std::vector<Chunk> takes;
    size_t next = 0;
    uint64_t lastPlayed = 0;
};

int asked = 0;
std::map<std::string, ShortSound, std::less<>> sounds;

std::string PathOf(std::string_view name) { return Sound::folder + "/" + std::string(name); }

ShortSound Load(std::string_view name) {
    ShortSound sound;
    const std::string path = PathOf(name);
    for (std::string file = path + ".ogg"; sound.takes.empty() || std::filesystem::exists(file);
         file = path + "_take" + std::to_string(sound.takes.size() + 1) + ".ogg") {
        Chunk take(Mix_LoadWAV(file.c_str()));
        if (!take) {
            spdlog::warn("The sound \"{}\" cannot be played: {}", name, Mix_GetError());
            break;
        }
        sound.takes.push_back(std::move(take));
    }
    return sound;
}

ShortSound& Get(std::string_view name) {
    const auto found = sounds.find(name);
    return found != sounds.end() ? found->second : sounds.emplace(name, Load(name)).first->second;
}

/// Music and loops, including those that are fading out. The sound card's thread reads them.
class Streams {
public:
    std::shared_ptr<Stream> Start(std::string_view name, int64_t place = 0) {
        std::shared_ptr<Stream> stream = Stream::Open(PathOf(name), place);
        if (!stream) return nullptr;
        const std::lock_guard lock(mutex);
        std::erase_if(all, [](const auto& old) { return old->Silent(); });
        all.push_back(stream);
        return stream;
    }
    void Clear() {
        const std::lock_guard lock(mutex);
        all.clear();
    }
    void AddTo(std::span<int16_t> heard) {
        const std::lock_guard lock(mutex);
        for (const auto& stream : all) {
            if (!stream->Silent()) stream->AddTo(heard);
        }
    }

private:
    std::mutex mutex;
    std::vector<std::shared_ptr<Stream>> all;
} streams;

std::map<std::string, std::shared_ptr<Stream>, std::less<>> loops;
std::shared_ptr<Stream> tune;
std::string playing;
std::map<std::string, int64_t, std::less<>> left;  // where each piece was stopped

void Begin(std::string_view name, int64_t place, float fadeSeconds) {
    if (!open || playing == name || (Music::wanted && !Music::wanted())) return;
    const bool after = tune != nullptr;
    Music::Stop(fadeSeconds);
    tune = streams.Start(name, place);
    if (!tune) return;
    const bool anew = place == 0;  // then it waits until the last piece has faded out, and isn't faded in
    if (anew && after) tune->Wait(fadeSeconds);
    tune->FadeTo(1, anew ? 0 : fadeSeconds);
    playing = name;
}

void CloseCard() {
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

/// Runs on a thread of its own. If the game is closed meanwhile, the process may be ending around it.
void OpenCard() {
    bool opened = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    if (opened && Mix_OpenAudioDevice(Stream::rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        opened = false;
    }
    const std::lock_guard lock(turn);
    opening = false;
    if (!open) {
        if (opened) CloseCard();
        return;
    }
    if (!opened) {
        open = false;
        return spdlog::warn("Sound is not available: {}", SDL_GetError());
    }
    Mix_AllocateChannels(channels);
    Mix_HookMusic(
        [](void*, uint8_t* heard, int bytes) {
            streams.AddTo({reinterpret_cast<int16_t*>(heard), static_cast<size_t>(bytes) / sizeof(int16_t)});
        },
        nullptr);
    ready = true;
}

}  // namespace

void Sound::Open() {
    const std::lock_guard lock(turn);
    if (open.exchange(true) || std::exchange(opening, true)) return;
    std::thread(OpenCard).detach();  // nobody could wait for it
}

void Sound::Close() {
    const std::lock_guard lock(turn);
    open = false;
    loops.clear();
    tune.reset();
    playing.clear();
    left.clear();
    streams.Clear();
    if (!ready.exchange(false)) return;
    Mix_HaltChannel(-1);
    Mix_HookMusic(nullptr, nullptr);
    sounds.clear();
    CloseCard();
}

bool Sound::Ready() { return ready; }

int Sound::Asked() { return asked; }

void Sound::Play(std::string_view name, float volume) {
    ++asked;
    if (!ready || (wanted && !wanted())) return;
    ShortSound& sound = Get(name);
    const uint64_t now = SDL_GetTicks64();
    if (sound.takes.empty() || (sound.lastPlayed && now - sound.lastPlayed < sameMoment)) return;
    sound.lastPlayed = now;
    const int channel = Mix_PlayChannel(-1, sound.takes[sound.next++ % sound.takes.size()].get(), 0);
    if (channel >= 0) Mix_Volume(channel, static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

void Sound::From(Vec2 place, std::string_view name) {
    const Camera* camera = Camera::The();
    if (!camera) return;
    const Vec2 aside = camera->View().ShareOf(place) - Vec2{0.5f, 0.5f};
    const float volume = 1 - 2 * std::max(std::abs(aside.x), std::abs(aside.y));
    if (volume > 0) Play(name, std::sqrt(volume));
}

void Sound::Loop(std::string_view name, float volume) {
    constexpr float fadeSeconds = 0.4f;
    if (!open) return;
    if (wanted && !wanted()) volume = 0;
    auto loop = loops.find(name);
    if (loop == loops.end()) {
        if (volume <= 0) return;
        loop = loops.emplace(name, streams.Start(name)).first;
    }
    if (loop->second) loop->second->FadeTo(std::max(0.0f, volume), fadeSeconds);
    if (volume <= 0) loops.erase(loop);
}

void Music::Play(std::string_view name, float fadeSeconds) { Begin(name, 0, fadeSeconds); }

void Music::GoOn(std::string_view name, float fadeSeconds) {
    const auto place = left.find(name);
    Begin(name, place == left.end() ? 0 : place->second, fadeSeconds);
}

void Music::Stop(float fadeSeconds) {
    if (tune) {
        tune->FadeTo(0, fadeSeconds);
        left[playing] = tune->Place();
    }
    tune.reset();
    playing.clear();
}

const std::string& Music::Playing() { return playing; }
float Music::SecondsLeft() { return tune ? tune->SecondsLeft() : 0; }
