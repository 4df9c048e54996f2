#pragma once

#include <string_view>
#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// How an effect looks, as a row of a table. Ranges are "from, to".
struct ParticleKind {
    std::string_view name;
    std::string_view picture;
    struct Range {
        float from = 0, to = 0;
        constexpr bool operator==(const Range&) const = default;
    };
    float perSecond = 0;  ///< while it goes on; weather: for each square unit
    int atOnce = 0;       ///< at the start; an effect with only these ends by itself
    Range life{1, 1};
    Range speed;
    Range direction{0, 360};  ///< degrees, from the object's own turn
    Range size{1, 1};         ///< times the picture's
    float grows = 1;          ///< times its size at the end of its life
    Range spin;               ///< degrees a second, from any turn
    float turn = 0;           ///< of those that do not spin
    Vec2 pull;                ///< map units a second, each second
    Vec2 spread;              ///< where they begin: a box around the object, whole size
    Colour from, to;
    DrawLayer layer = DrawLayer::Above;
    bool overView = false;  ///< weather: the box is what the camera sees, and a bit more
    bool adds = false;      ///< they give light
};

/// An effect that hits nothing: rain, dust, blood, sparkles. In layouts: `particles="dust"`.
///
/// It begins anew whenever its object is shown. Particles stay where they were made when the object moves on.
class Particles : public Drawn {
public:
    Particles() = default;
    explicit Particles(std::string_view kind) { SetKind(kind); }
    /// Adds rows to those that there are: dust, digging, blood, sparkles, splash, healing, smoke,
    /// rain, snow, leaves, clouds.
    static void Teach(std::vector<ParticleKind> rows);

    void SetKind(std::string_view kind);
    /// No new ones; those in the air finish.
    void Stop() { emitting = false; }
    void Play();
    /// Nothing is left to see.
    bool Over() const { return !emitting && particles.empty(); }
    /// Times the rate of the table.
    float strength = 1;
    /// Switches its object off when it is over.
    bool hidesWhenOver = false;

    void Enabled() override;
    void LateFrame() override;
    Area Bounds() const override;
    void Draw(Painter& painter, int pass) const override;

private:
    struct Particle {
        Vec2 place, speed;
        float turn, spin, size, age, life;
    };
    void Emit();
    Area Source() const;

    const ParticleKind* kind = nullptr;
    const Picture* picture = nullptr;
    std::vector<Particle> particles;
    float due = 0;
    bool emitting = false;
};
