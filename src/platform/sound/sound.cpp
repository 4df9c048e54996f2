#include "platform/sound/sound.h"

#include <atomic>

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <spdlog/spdlog.h>

std::function<bool()> Sound::wanted, Music::wanted;
std::string Sound::folder = "assets/sounds";

namespace {

constexpr int rate = 32000;  // of all files, so that none has to be converted
// Channels: the first for music (one plays, others fade away), then loops, the rest for short sounds.
constexpr int musicChannels = 4, loopChannels = 4, allChannels = 32;
constexpr uint64_t sameMoment = 40;  // milliseconds
constexpr float shortestFade = 0.05f;

/// The loudness of a channel, changed from sample to sample: the mixer's own fades go in steps that can be heard.
struct Volume {
    std::atomic<float> wanted = 0, step = 1;
    std::atomic<float> now = 0;

    void Apply(int16_t* samples, int amount) {
        float gain = now;
        for (int i = 0; i + 1 < amount; i += 2) {
            gain = gain < wanted ? std::min<float>(gain + step, wanted) : std::max<float>(gain - step, wanted);
            samples[i] = static_cast<int16_t>(static_cast<float>(samples[i]) * gain);
            samples[i + 1] = static_cast<int16_t>(static_cast<float>(samples[i + 1]) * gain);
        }
        now = gain;
    }
};
Volume volumes[musicChannels + loopChannels];

struct Freed {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};
using Chunk = std::unique_ptr<Mix_Chunk, Freed>;

struct ShortSound {
    Chunk chunk;
    uint64_t lastPlayed = 0;
};

bool open = false;
std::map<std::string, ShortSound, std::less<>> sounds;
std::string loops[loopChannels];
Chunk tunes[musicChannels];
int tune = -1;  // the channel of the music that plays
std::string playing;

void Fade(int channel, float volume, float seconds) {
    seconds = std::max(seconds, shortestFade);
    volumes[channel].step = 1 / (seconds * rate);
    volumes[channel].wanted = volume;
    // Silent by then.
    if (volume == 0) Mix_ExpireChannel(channel, static_cast<int>(1000 * seconds) + 100);
}

/// One that is silent, if possible.
int FreeChannel(int first, int amount) {
    for (int channel = first; channel < first + amount; ++channel) {
        if (!Mix_Playing(channel)) return channel;
    }
    return first;
}

void PlayOn(int channel, Mix_Chunk* chunk, float volume, float fadeSeconds) {
    Mix_HaltChannel(channel);
    volumes[channel].now = 0;
    Mix_RegisterEffect(
        channel,
        [](int, void* stream, int bytes, void* volume) {
            static_cast<Volume*>(volume)->Apply(static_cast<int16_t*>(stream), bytes / 2);
        },
        nullptr, &volumes[channel]);
    Fade(channel, volume, fadeSeconds);
    Mix_PlayChannel(channel, chunk, -1);
}

Chunk Load(std::string_view name) {
    const std::string path = Sound::folder + "/" + std::string(name);
    Chunk chunk(Mix_LoadWAV((path + ".wav").c_str()));
    if (!chunk) chunk.reset(Mix_LoadWAV((path + ".ogg").c_str()));
    if (!chunk) spdlog::warn("The sound \"{}\" cannot be played: {}", name, Mix_GetError());
    return chunk;
}

ShortSound& Get(std::string_view name) {
    const auto found = sounds.find(name);
    return found != sounds.end() ? found->second : sounds.emplace(name, ShortSound{Load(name)}).first->second;
}

bool OpenWith(const char* driver) {
    if (driver) SDL_SetHint(SDL_HINT_AUDIODRIVER, driver);
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    if (Mix_OpenAudioDevice(rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0) return true;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

}  // namespace

void Sound::Open() {
    if (open) return;
    open = OpenWith(nullptr) || OpenWith("dummy");
    if (!open) return spdlog::warn("There is no sound: {}", SDL_GetError());
    Mix_AllocateChannels(allChannels);
    Mix_ReserveChannels(musicChannels + loopChannels);
}

void Sound::Close() {
    if (!std::exchange(open, false)) return;
    Mix_HaltChannel(-1);
    sounds.clear();
    for (std::string& loop : loops) loop.clear();
    for (Chunk& chunk : tunes) chunk.reset();
    tune = -1;
    playing.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Sound::Play(std::string_view name, float volume) {
    if (!open || (wanted && !wanted())) return;
    ShortSound& sound = Get(name);
    const uint64_t now = SDL_GetTicks64();
    if (!sound.chunk || (sound.lastPlayed && now - sound.lastPlayed < sameMoment)) return;
    sound.lastPlayed = now;
    const int channel = Mix_PlayChannel(-1, sound.chunk.get(), 0);
    if (channel >= 0) Mix_Volume(channel, static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

void Sound::Loop(std::string_view name, float volume) {
    constexpr float fadeSeconds = 0.4f;
    if (!open) return;
    auto loop = std::ranges::find(loops, name);
    if (loop != std::end(loops)) {
        Fade(musicChannels + static_cast<int>(loop - loops), std::max(0.0f, volume), fadeSeconds);
        if (volume <= 0) loop->clear();
    } else if (volume > 0) {
        Mix_Chunk* chunk = Get(name).chunk.get();
        if (!chunk) return;
        const int channel = FreeChannel(musicChannels, loopChannels);
        PlayOn(channel, chunk, volume, fadeSeconds);
        loops[channel - musicChannels] = name;
    }
}

void Music::Play(std::string_view name, float fadeSeconds) {
    if (!open || playing == name || (wanted && !wanted())) return;
    Stop(fadeSeconds);
    Chunk chunk = Load(name);
    if (!chunk) return;
    const int channel = FreeChannel(0, musicChannels);
    PlayOn(channel, chunk.get(), 1, fadeSeconds);
    tunes[channel] = std::move(chunk);
    // What has faded away gives its memory back.
    for (int i = 0; i < musicChannels; ++i) {
        if (!Mix_Playing(i)) tunes[i].reset();
    }
    tune = channel;
    playing = name;
}

void Music::Stop(float fadeSeconds) {
    if (tune >= 0) Fade(tune, 0, fadeSeconds);
    tune = -1;
    playing.clear();
}

const std::string& Music::Playing() { return playing; }
