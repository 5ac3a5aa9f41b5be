/*
 * Works out a particle effect from times instead of stepping it. Play, Stop and Clear note the
 * times started, stopped and cleared; Living turns these into a range of particle numbers, and
 * DrawParticle derives the birth, path and look of each number afresh whenever it is drawn. Only
 * the places of the object are recorded over time: OnLateFrame adds them to footprints, and
 * PlaceAt reads them back for a birth time. Living and BirthOf must agree on how births are
 * counted.
 */
#include "engine/render/ParticleSystem.h"

#include "engine/core/App.h"
#include "engine/math/Noise.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"

namespace engine {

template <class Action>
void ParticleSystem::ForAll(bool withChildren, Action action) {
    if (!withChildren) return action(*this);
    for (ParticleSystem* system : Object().GetAllBelow<ParticleSystem>(true)) action(*system);
}

double ParticleSystem::Now() const { return Clocks::ToSeconds(HomeApp().clocks.now); }

void ParticleSystem::Play(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) {
        // A stopped system whose particles still fade is not playing, so Play restarts it and
        // those particles vanish with the old start time.
        if (!system.IsRunning() || system.IsPlaying()) return;
        system.started = system.Now();
        system.stopped = NEVER;
        system.cleared = NEVER;
        system.seed = system.HomeApp().clocks.now + Truncate(system.startSize * 1000 + system.startSpeed * 100);
        system.footprints.clear();
    });
}

void ParticleSystem::Stop(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) {
        // A run without loop may have finished emitting already: started at 0 with duration 5, a
        // stop at 5.5 s records 5, so no further births are counted.
        if (system.IsPlaying()) system.stopped = std::min(system.Now(), system.EmissionEnd());
    });
}

void ParticleSystem::Clear(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) { system.cleared = system.Now(); });
}

double ParticleSystem::EmissionEnd() const {
    if (stopped != NEVER) return stopped;
    return loop ? std::numeric_limits<double>::infinity() : started + duration;
}

bool ParticleSystem::IsPlaying() const {
    if (started == NEVER || stopped != NEVER) return false;
    if (Now() < EmissionEnd()) return true;
    const auto [first, end] = Living();
    return first < end;
}

std::pair<std::int64_t, std::int64_t> ParticleSystem::Living() const {
    if (started == NEVER || startLifetime <= 0) return {0, 0};
    // The burst is born at the start, particle n after it n / rate later; each counts for the whole lifetime.
    const auto bornUntil = [&](double time) {
        // With burst 3 and rate 10, 0.25 s after the start gives 3 + floor(2.5) + 1 = 6, which is
        // numbers 0 to 5; BirthOf puts number 5 at 0.2 s.
        const std::int64_t steady = emissionRate > 0 ? Floor<std::int64_t>((time - started) * emissionRate) + 1 : 0;
        return time < started ? 0 : std::max(burst, 0) + steady;
    };
    const double now = Now();
    const std::int64_t end = bornUntil(std::min(now, EmissionEnd()));
    // Whatever was born up to this time is dead or cleared. The fallback started - 1 lies before
    // the first birth and so removes nothing.
    const std::int64_t first = bornUntil(std::max(now - startLifetime, cleared == NEVER ? started - 1 : cleared));
    // Beyond maxParticles the oldest numbers drop out. Raising both ends to first leaves an empty
    // range, not a negative one, long after the emission has ended.
    return {std::max(first, end - std::max(maxParticles, 0)), std::max(first, end)};
}

int ParticleSystem::ParticleCount() const {
    const auto [first, end] = Living();
    return static_cast<int>(end - first);
}

double ParticleSystem::BirthOf(std::int64_t particle) const {
    return particle < burst ? started : started + double(particle - std::max(burst, 0)) / emissionRate;
}

float ParticleSystem::Travelled(float speed, float age) const {
    return drag > 0 ? speed * (1 - std::exp(-drag * age)) / drag : speed * age;
}

Matrix4 ParticleSystem::PlaceAt(double time) const {
    if (footprints.empty()) return Object().ToWorld();
    // Footprints at 1.0 and 1.1 s place a birth at 1.025 s a quarter of the way between them;
    // times outside the record take its nearest end.
    const auto after = std::ranges::lower_bound(footprints, time, {}, &Footprint::time);
    if (after == footprints.begin()) return after->place;
    if (after == footprints.end()) return footprints.back().place;
    const Footprint& before = *std::prev(after);
    return before.place + (after->place - before.place) * float(Ratio(time - before.time, after->time - before.time));
}

Bounds ParticleSystem::LocalBounds() {
    const float way =
        Travelled(std::abs(startSpeed), startLifetime) + std::abs(lift) * startLifetime * startLifetime / 2;
    const Bounds births = emitterMesh ? emitterMesh->bounds : Bounds{};
    return {births.center,
            births.extents + area / 2.0f + way + std::max(startSize * std::max(growth, 1.0f), stretch) / 2};
}

Bounds ParticleSystem::WorldBounds() {
    const bool hasEnded = started != NEVER && Now() > EmissionEnd() + startLifetime; // most copies in a pool
    if (hasEnded) return {Object().Position()};
    Bounds bounds = Renderer::WorldBounds();
    const Bounds own = LocalBounds();
    // Particles left behind by a moving object are culled by this box too, so it has to take in
    // the old places.
    for (const Footprint& footprint : footprints) bounds.Encapsulate(own.Transformed(footprint.place));
    return bounds;
}

void ParticleSystem::Draw(DrawList& list) {
    const auto [first, end] = Living();
    if (first >= end) return;
    if (emitterMesh) emitterMesh->Build();
    Quad quad = TileQuad(SharedMaterial().Get(), tile);
    quad.color *= startColor;
    quad.additive = additive;
    for (std::int64_t particle = first; particle < end; ++particle) DrawParticle(particle, quad, list);
}

void ParticleSystem::DrawParticle(std::int64_t particle, Quad quad, DrawList& list) const {
    int draws = 0;
    // Nothing of a particle is stored, so its draws are numbered to come out the same in the next
    // frame; inserting or moving a call changes all later traits.
    const auto chance = [&] { return Scatter(particle, draws++, seed); };
    const auto age = static_cast<float>(Now() - BirthOf(particle));
    const float life = Ratio(age, startLifetime * (1 - lifetimeVariation * chance()));
    // Living counts with the full lifetime, so particles with a shortened one are dropped here.
    if (life > 1) return;

    const float around = glm::radians(360 * chance());
    // The root spreads directions evenly over the cone instead of crowding them at its axis.
    const float away = glm::radians(spread * std::sqrt(chance()));
    const float speed = startSpeed * (1 - speedVariation * chance());
    Vector3 birth{chance(), chance(), chance()};
    birth = (birth - 0.5f) * area;
    if (emitterMesh && !emitterMesh->vertices.empty()) {
        birth += emitterMesh->vertices[Floor(double(chance()) * double(emitterMesh->vertices.size()))];
    }
    const Matrix4 place = PlaceAt(BirthOf(particle));
    const float scale = glm::length(Vector3(place[0]));
    const Vector3 way =
        TransformVector(place, {std::sin(away) * std::cos(around), std::sin(away) * std::sin(around), std::cos(away)});
    const Vector3 rise = UP * (lift * scale * age);
    // rise is the upward speed gained so far, so half of it times age is the height: at scale 1,
    // lift 2 and age 3 give 6 m/s and 9 m.
    const Vector3 middle = TransformPoint(place, birth) + way * Travelled(speed, age) + rise * (age / 2);

    const SceneObject& eye = list.camera.Object();
    if (nearFade > 0) quad.color.a *= Clamp01(2 * glm::distance(middle, eye.Position()) / nearFade - 1);
    if (quad.color.a <= 0) return;
    const float half = scale * startSize * (1 - sizeVariation * chance()) * glm::mix(1.0f, growth, std::sqrt(life)) / 2;
    Vector3 right;
    Vector3 up;
    if (stretch > 0) {
        // This is the present velocity, the derivative of the path in middle, so a streak turns as
        // drag and lift bend its way.
        const Vector3 along = Normalized(speed == 0 ? way : way * (speed * std::exp(-drag * age)) + rise);
        right = along * (scale * stretch / 2);
        up = Normalized(glm::cross(along, eye.Position() - middle)) * half;
    } else {
        const float atBirth = tilt * (2 * chance() - 1);
        const float turn = glm::radians(atBirth + spin * age * (2 * chance() - 1));
        const Vector3 x = (isFlat ? RIGHT : eye.Right()) * half;
        const Vector3 y = (isFlat ? FORWARD : eye.Up()) * half;
        right = x * std::cos(turn) + y * std::sin(turn);
        up = y * std::cos(turn) - x * std::sin(turn);
    }
    quad.corners = {middle - right - up, middle + right - up, middle + right + up, middle - right + up};
    quad.color *= colorOverLifetime(life);
    list.particles.push_back(quad);
}

void ParticleSystem::OnLateFrame() {
    if (!inWorld || started == NEVER || !HomeApp().options.hasDisplay) return;
    // A footprint goes only when the next one is also older than every living particle: the last
    // one before the oldest birth is still needed to interpolate.
    const double now = Now();
    while (footprints.size() > 1 && footprints[1].time < now - startLifetime) footprints.pop_front();
    // One footprint at or after the end of the emission is enough for the last births, so
    // recording stops there.
    if (footprints.empty() || footprints.back().time < std::min(now, EmissionEnd())) {
        footprints.push_back({now, Object().ToWorld()});
    }
}

void ParticleSystem::OnEnabled() {
    Renderer::OnEnabled();
    if (playOnAwake) Play(false);
}

void ParticleSystem::OnDisabled() {
    Renderer::OnDisabled();
    started = NEVER;
    footprints.clear();
}

} // namespace engine
