#pragma once
#include <deque>

#include "engine/math/Gradient.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

struct Quad;

/// Smoke, sparks, jets. Whether it plays is worked out from times alone, and so is each particle when it is drawn:
/// nothing runs while nobody looks. Lengths grow with the scale of the object.
class ParticleSystem : public Renderer {
public:
    ParticleSystem() { castsShadows = false; }

    float duration = 5; ///< seconds in which one run emits
    bool loop = true;
    bool playOnAwake = true;
    float emissionRate = 10; ///< particles a second
    int burst = 0;           ///< particles at once when it starts to play
    int maxParticles = 1000; ///< at a time
    float startLifetime = 1; ///< seconds
    float startSpeed = 1;    ///< m/s along the object's forward axis
    float spread = 25;       ///< degrees away from that axis
    float startSize = 0.5f;  ///< metres
    Color startColor = Colors::WHITE;
    Gradient colorOverLifetime; ///< times the start colour

    // By which fraction of the start value a particle may fall short of it.
    float lifetimeVariation = 0;
    float speedVariation = 0;
    float sizeVariation = 0;

    Vector3 area{0};         ///< size of the box in which particles are born
    Asset<Mesh> emitterMesh; ///< they are born at its corners
    bool inWorld = false;    ///< particles stay where they were born when the object moves on
    float drag = 0;          ///< a second; a particle gets no farther than its speed divided by this
    float lift = 0;          ///< m/s² upwards; below 0 it falls
    float growth = 1;        ///< last size by first size
    float spin = 0;          ///< degrees a second at most, either way
    float tilt = 40;         ///< degrees at most by which it is turned at birth
    float stretch = 0;       ///< metres: drawn as a streak of this length along its way
    float nearFade = 0;      ///< metres from the camera within which a particle fades, to nothing at half of them
    bool isFlat = false;     ///< lies level instead of facing the camera
    int tile = 0;            ///< of the material's picture, whose scale is the size of one tile
    float additive = 0;      ///< 0 covers what is behind it, 1 only adds its light

    /// Begins a new run; while it plays, nothing. The other operations take the children along in the same way.
    void Play(bool withChildren = true);
    /// Ends the emission: no longer playing at once, while live particles fade.
    void Stop(bool withChildren = true);
    /// Removes the live particles.
    void Clear(bool withChildren = true);
    /// A run that ends by itself plays until its last particle has died.
    bool IsPlaying() const;
    int ParticleCount() const;

    Bounds LocalBounds() override;
    Bounds WorldBounds() override;
    void Draw(DrawList& list) override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(ParticleSystem, (Renderer),
                         (duration, loop, playOnAwake, emissionRate, maxParticles, startLifetime, startSpeed, spread,
                          startSize, startColor, colorOverLifetime, burst, lifetimeVariation, speedVariation,
                          sizeVariation, area, emitterMesh, inWorld, drag, lift, growth, spin, tilt, stretch, nearFade,
                          isFlat, tile, additive),
                         (), ())

private:
    struct Footprint {
        double time;
        Matrix4 place;
    };

    double BirthOf(std::int64_t particle) const;
    /// Where the object was, for particles that stay in the world; otherwise where it is.
    Matrix4 PlaceAt(double time) const;
    float Travelled(float speed, float age) const;
    void DrawParticle(std::int64_t particle, Quad quad, DrawList& list) const;
    /// Numbers of the living particles of this run: first, and one after the last.
    std::pair<std::int64_t, std::int64_t> Living() const;
    double Now() const;
    /// When this run ends or ended to emit.
    double EmissionEnd() const;
    template <class Action>
    void ForAll(bool withChildren, Action action);

    static constexpr double NEVER = -1;
    double started = NEVER;
    double stopped = NEVER;
    double cleared = NEVER;
    std::int64_t seed = 0;            ///< no two runs look alike
    std::deque<Footprint> footprints; ///< oldest first
};

} // namespace engine
