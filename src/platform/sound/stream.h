#pragma once

#include <atomic>
#include <memory>
#include <span>
#include <string>

/// Something that plays without end, from one sample to the next. It is unpacked while it is heard: no frame waits for
/// it, and it needs little room. Silent until FadeTo.
class Stream {
public:
    /// The file "PATH.ogg". If there is a "PATH_opening.ogg", that is heard once before it. Null, and a note in the
    /// log, when it cannot be played.
    static std::unique_ptr<Stream> Open(const std::string& path);
    ~Stream();

    void FadeTo(float volume, float seconds);
    bool Silent() const { return wanted == 0 && volume == 0; }
    /// Adds its next samples, for the left and the right ear in turns. Called by the sound card's thread.
    void AddTo(std::span<int16_t> heard);

    static constexpr int rate = 32000;  ///< samples a second of all files, so that none has to be converted

private:
    class Recording;
    Stream();

    std::unique_ptr<Recording> loop, opening;
    Recording* playing = nullptr;                         // one of the two
    std::atomic<float> volume = 0, wanted = 0, step = 1;  // changed from sample to sample: larger steps can be heard
};
