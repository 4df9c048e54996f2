#pragma once

#include <atomic>
#include <memory>
#include <span>
#include <string>

/// Something that plays without end, from one sample to the next. It is unpacked while it is heard: no frame waits for
/// it, and it needs little room. Silent until FadeTo.
class Stream {
public:
    /// The file "PATH.ogg". If there is a "PATH_opening.ogg", that is heard once before it, unless the file goes on at
    /// a place where it was left. Null, and a note in the log, when it cannot be played.
    static std::unique_ptr<Stream> Open(const std::string& path, int64_t place = 0);
    ~Stream();

    void FadeTo(float volume, float seconds);
    /// Before its first FadeTo: it begins so much later.
    void Wait(float seconds) { pause = 2 * static_cast<size_t>(seconds * rate); }
    bool Silent() const { return wanted == 0 && volume == 0; }
    /// How much of the file has been heard in this round, in samples; 0 during the opening.
    int64_t Place() const { return place; }
    /// Until the file begins anew.
    float SecondsLeft() const;
    /// Adds its next samples, for the left and the right ear in turns. Called by the sound card's thread.
    void AddTo(std::span<int16_t> heard);

    static constexpr int rate = 32000;  ///< samples a second of all files, so that none has to be converted

private:
    class Recording;
    Stream();

    std::unique_ptr<Recording> loop, opening;
    Recording* playing = nullptr;                         // one of the two
    std::atomic<float> volume = 0, wanted = 0, step = 1;  // changed from sample to sample: larger steps can be heard
    std::atomic<int64_t> place = 0;
    int64_t length = 0;             // in samples
    std::atomic<size_t> pause = 0;  // the same, for both ears
};
