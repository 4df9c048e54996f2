#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/picture/pictures.h"
#include "platform/stage/component.h"

class Sprite;

/// Some pictures shown in turn.
struct Clip {
    std::string name;
    std::vector<const Picture*> frames;
    float framesPerSecond = 10;
    bool loops = true;

    float Seconds() const { return static_cast<float>(frames.size()) / framesPerSecond; }
};

/// Which clip a kind of thing plays: that of the first row whose flag is on, or of the last row if none is.
///
/// The table is made from the clips' names: `spider/dead`, `spider/attack` and `spider/idle` are the rows "dead"
/// (always first), "attack" and "idle" (always last) of the kind "spider". Other rows keep the order of clips.txt.
struct Animation {
    struct Row {
        std::string flag;
        const Clip* clip;
    };
    std::vector<Row> rows;

    static const Animation& Of(std::string_view kind);
    static const Clip& ClipNamed(std::string_view name);
};

/// Shows the clips of a kind on the sprite of the same object. In layouts: `animation="ant"`.
///
/// Flags and triggers are kept while the object is hidden, and may be set before it was ever shown. A flag without a
/// clip is remembered but changes nothing. The picture changes after tweens and before LateFrame, so a LateFrame
/// handler may still replace it.
class Animator : public Component {
public:
    Animator() = default;
    explicit Animator(std::string_view kind) { SetKind(kind); }
    void SetKind(std::string_view kind);

    void SetFlag(std::string_view flag, bool on);
    bool Flag(std::string_view flag) const;
    /// Plays the clip of that name once, over all flags except "dead".
    void Trigger(std::string_view flag);
    /// True until the triggered clip has ended.
    bool Triggered(std::string_view flag) const;
    /// Turns all flags and triggers off, sets `speed` to 1 and begins a clip anew.
    void Reset();

    /// 0 stands still.
    float speed = 1;
    /// Seconds into the clip. Clips that loop begin anywhere, so that a crowd does not march in step.
    float time = 0;

    const Clip* Playing() const { return playing; }

    void Enabled() override;
    void Disabled() override;

private:
    void Choose();
    void Begin(const Clip& clip, float from);
    void Advance(float seconds);
    static void AdvanceAll();

    const Animation* animation = nullptr;
    std::vector<std::string> flags;
    std::string trigger;
    const Clip* playing = nullptr;
    Ref<Sprite> sprite;
};
