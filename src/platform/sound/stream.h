#pragma once

#include <atomic>
#include <memory>
#include <span>
#include <string>

/// A sound that plays in a loop without a gap. It is decoded while it plays: no frame waits for it, and it needs little
/// memory. Silent until FadeTo.
class Stream {
public:
    /// Opens "PATH.ogg". If there is a "PATH_opening.ogg", that is played once before it, but only if `place` is 0.
    /// `nullptr`, and a note in the log, if the file can't be played.
    static std::unique_ptr<Stream> Open(const std::string& path, int64_t place = 0);
    ~Stream();

    void FadeTo(float volume, float seconds);
    /// Delays the beginning. Call it before the first FadeTo.
    void Wait(float seconds) { pause = 2 * static_cast<size_t>(seconds * rate); }
    bool Silent() const { return wanted == 0 && volume == 0; }
    /// How much of the file has been heard in this round, in samples; 0 during the opening.
    int64_t Place() const { return place; }
    /// Until the file begins anew.
    float SecondsLeft() const;
    /// Mixes the next samples into `heard`, left and right in turn. Called by the sound card's thread.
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
    std::atomic<size_t> pause = 0;  // in samples, left and right counted separately
};
