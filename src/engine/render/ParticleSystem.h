#pragma once
#include "engine/math/Gradient.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Smoke, sparks, jets. Whether it plays is worked out from times alone, and so is each particle when it is drawn:
/// nothing runs while nobody looks.
class ParticleSystem : public Renderer {
public:
    float duration = 5; ///< seconds in which one run emits
    bool loop = true;
    bool playOnAwake = true;
    float emissionRate = 10; ///< particles a second
    int maxParticles = 1000; ///< at a time
    float startLifetime = 1; ///< seconds
    float startSpeed = 1;    ///< m/s along the object's forward axis
    float spread = 25;       ///< degrees away from that axis
    float startSize = 0.5f;  ///< metres
    Color startColor = Colors::WHITE;
    Gradient colorOverLifetime; ///< times the start colour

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
    void Draw(DrawList& list) override;
    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(ParticleSystem, (Renderer),
                         (duration, loop, playOnAwake, emissionRate, maxParticles, startLifetime, startSpeed, spread,
                          startSize, startColor, colorOverLifetime),
                         (), ())

private:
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
};

} // namespace engine
