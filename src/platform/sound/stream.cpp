#include "platform/sound/stream.h"

#include <filesystem>

#include <spdlog/spdlog.h>
#include <vorbis/vorbisfile.h>

/// A compressed sound file, and the place up to which it has been played.
class Stream::Recording {
public:
    static std::unique_ptr<Recording> Open(const std::string& path) {
        std::unique_ptr<Recording> recording(new Recording(path));
        if (recording->Playable()) return recording;
        spdlog::warn("\"{}\" is not a stereo sound with {} samples per second", path, rate);
        return nullptr;
    }
    Recording(const Recording&) = delete;
    ~Recording() {
        if (opened) ov_clear(&file);
    }

    /// Reads the next samples and answers how many there were, 0 at the end of the file.
    size_t Unpack(std::span<int16_t> samples) {
        constexpr int littleEndian = 0, bytes = 2, withSign = 1;
        int section;
        const long read = ov_read(&file, reinterpret_cast<char*>(samples.data()),
                                  static_cast<int>(samples.size_bytes()), littleEndian, bytes, withSign, &section);
        return read > 0 ? static_cast<size_t>(read) / bytes : 0;
    }
    int64_t Length() { return ov_pcm_total(&file, -1); }
    int64_t Place() { return ov_pcm_tell(&file); }
    void GoTo(int64_t place) { ov_pcm_seek(&file, place); }

private:
    explicit Recording(const std::string& path) : opened(ov_fopen(path.c_str(), &file) == 0) {}
    bool Playable() {
        const vorbis_info* info = opened ? ov_info(&file, -1) : nullptr;
        return info && info->channels == 2 && info->rate == rate;
    }

    OggVorbis_File file;
    bool opened;
};

std::unique_ptr<Stream> Stream::Open(const std::string& path, int64_t place) {
    std::unique_ptr<Stream> stream(new Stream);
    stream->loop = Recording::Open(path + ".ogg");
    if (!stream->loop) return nullptr;
    stream->length = stream->loop->Length();
    stream->place = place;
    const std::string opening = path + "_opening.ogg";
    if (place > 0) {
        stream->loop->GoTo(place);
    } else if (std::filesystem::exists(opening)) {
        stream->opening = Recording::Open(opening);
    }
    stream->playing = stream->opening ? stream->opening.get() : stream->loop.get();
    return stream;
}

Stream::Stream() = default;
Stream::~Stream() = default;

void Stream::FadeTo(float newVolume, float seconds) {
    const float shortest = newVolume > volume ? 0.005f : 0.05f;  // quick, for a sharp first beat; an end may be softer
    step = 1 / (std::max(seconds, shortest) * rate);
    wanted = newVolume;
}

void Stream::AddTo(std::span<int16_t> heard) {
    int16_t samples[2048];
    float gain = volume;
    const size_t silent = std::min<size_t>(pause, heard.size());
    pause -= silent;
    heard = heard.subspan(silent);
    bool again = false;  // the file gave no samples since it was last begun anew: it is damaged
    while (!heard.empty()) {
        const size_t amount = playing->Unpack({samples, std::min(std::size(samples), heard.size())});
        if (amount == 0) {
            if (std::exchange(again, true)) break;
            playing = loop.get();
            playing->GoTo(0);
            continue;
        }
        again = false;
        for (size_t i = 0; i < amount; ++i) {
            if (i % 2 == 0) gain = std::clamp<float>(wanted, gain - step, gain + step);
            const int sum = heard[i] + static_cast<int>(static_cast<float>(samples[i]) * gain);
            heard[i] = static_cast<int16_t>(std::clamp(sum, -32768, 32767));
        }
        heard = heard.subspan(amount);
    }
    volume = gain;
    if (playing == loop.get()) place = loop->Place();
}

float Stream::SecondsLeft() const { return static_cast<float>(length - place) / rate; }
