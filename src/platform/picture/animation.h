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

/// Which clip a kind of thing plays: the first row whose flag is on. The last row has no flag and plays otherwise.
///
/// Every kind with clips has such a table by itself: `spider/dead`, `spider/attack`, `spider/idle`, in the order of the
/// clips' file, are the rows "dead", "attack" and (always last) "idle".
struct Animation {
    struct Row {
        std::string flag;
        const Clip* clip;
    };
    std::vector<Row> rows;

    static const Animation& Of(std::string_view kind);
    static const Clip& ClipNamed(std::string_view name);
};

/// Moves the sprite on its own object through the clips of its kind. In layouts: `animation="ant"`.
///
/// Flags and triggers outlive hiding, may be set before the object was ever shown, and can be read. One that the kind
/// has no clip for is remembered and changes nothing. Pictures change between tweens and LateFrame, so a LateFrame
/// handler may put another one over them.
class Animator : public Component {
public:
    Animator() = default;
    explicit Animator(std::string_view kind) { SetKind(kind); }
    void SetKind(std::string_view kind);

    void SetFlag(std::string_view flag, bool on);
    bool Flag(std::string_view flag) const;
    /// Plays the clip of that name once, over whatever the flags say.
    void Trigger(std::string_view flag);
    /// True until the triggered clip has ended.
    bool Triggered(std::string_view flag) const;
    /// All flags and triggers off, speed 1, from the first picture.
    void Reset();

    /// 0 stands still.
    float speed = 1;
    /// Seconds into the clip. Clips that loop begin anywhere, so that a crowd does not march in step.
    float time = 0;

    const Clip* Playing() const { return playing; }
    /// A clip that does not loop has shown its last picture.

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
