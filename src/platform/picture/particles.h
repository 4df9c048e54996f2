#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

class Collider;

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
    Range spin;               ///< degrees a second, beginning at any turn
    float turn = 0;           ///< of those that do not spin
    Vec2 pull;                ///< map units a second, each second
    Range leap;               ///< upwards, map units a second: they fly over their shadow and stay where they land
    bool ahead = false;       ///< they point in the direction in which they fly
    Vec2 spread;              ///< where they begin: a box around the object, whole size
    Colour from, to;
    std::vector<Colour> between = {};  ///< on the way from one to the other
    float outlined = 0;                ///< width of a darker edge around all particles together, in map units
    DrawLayer layer = DrawLayer::Above;
    bool overView = false;  ///< weather: the box is what the camera sees, and a bit more
    bool adds = false;      ///< they give light

    // For particles that hit things.
    float radius = 0;                          ///< of each particle, for hitting; 0 hits nothing
    std::vector<std::string_view> meets = {};  ///< the layers that they hit, triggers included
    bool stops = false;                        ///< they end at their first hit, instead of flying on
    int each = 1;                              ///< only one in so many can hit: enough if many fly close together
};

/// A component next to Particles on the same object, which is told what they hit.
class HearsParticles {
public:
    virtual ~HearsParticles() = default;
    /// Called in each physics step in which a particle hit `met` on its way; never for the emitter's own body.
    virtual void ParticleHit(Collider& met) = 0;
};

/// An effect of many small pictures: rain, dust, blood, a cloud that kills. In layouts: `particles="dust"`.
///
/// It begins anew whenever its object is shown; hiding the object removes all particles. They don't move along with the
/// object.
class Particles : public Drawn {
public:
    Particles() = default;
    explicit Particles(std::string_view kind) { SetKind(kind); }
    /// Adds kinds to the built-in ones: dust, digging, blood, sparkles, splash, healing, smoke,
    /// scraps, shells, joy, rain, snow, leaves, clouds.
    static void Teach(std::vector<ParticleKind> rows);

    /// Plays a short effect at a place of the map, for a kind that has `atOnce`.
    static void Burst(std::string_view kind, Vec2 place);

    void SetKind(std::string_view kind);
    /// Emits no new particles; those in the air finish, and can still hit.
    void Stop() { emitting = false; }
    void Play();
    /// Emits one more particle, wherever the object is.
    void EmitAt(Vec2 place);
    /// Copies the particles that another effect has in the air, as particles of this one's kind.
    void Inherit(const Particles& other);
    /// Nothing is left to see.
    bool Over() const { return !emitting && particles.empty(); }
    /// The layers that this effect hits, if not those of its kind.
    std::span<const std::string_view> meets;
    /// Multiplies `perSecond` and `atOnce` of its kind.
    float strength = 1;
    /// Switches its object off when it is over.
    bool hidesWhenOver = false;

    void Enabled() override;
    void PhysicsStep() override;
    void LateFrame() override;
    void Prepare(const Area& near) const override;
    Area Bounds() const override;
    int Passes() const override { return kind && (kind->outlined > 0 || kind->leap.to > 0) ? 2 : 1; }
    void Draw(Painter& painter, int pass) const override;

private:
    struct Particle {
        Vec2 place, speed;
        float turn, spin, size, age, life;
        Vec2 looked = place;  // its flight up to here was checked for hits
        float rising = 0, height = 0;
        bool hits = false;

        void Move(const ParticleKind& kind, float seconds);
    };
    void Emit();
    Area Source() const;
    bool Hits(const Collider& met) const;

    const ParticleKind* kind = nullptr;
    const Picture* picture = nullptr;
    std::vector<Particle> particles;
    float due = 0;
    int emitted = 0;
    bool emitting = false;
};
