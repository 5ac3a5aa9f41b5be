#include "engine/render/ParticleSystem.h"

#include "engine/core/App.h"
#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"

namespace engine {
namespace {

/// The same number from 0 to 1 for the same particle in every frame.
float Scatter(std::int64_t particle, std::uint32_t property) {
    std::uint32_t bits = static_cast<std::uint32_t>(particle) * 0x9E3779B9u + property * 0x85EBCA6Bu;
    bits = (bits ^ bits >> 16) * 0x7FEB352Du;
    bits = (bits ^ bits >> 15) * 0x846CA68Bu;
    return float((bits ^ bits >> 16) >> 8) / float(1 << 24);
}

} // namespace

template <class Action>
void ParticleSystem::ForAll(bool withChildren, Action action) {
    if (!withChildren) return action(*this);
    for (ParticleSystem* system : Object().GetAllBelow<ParticleSystem>(true)) action(*system);
}

double ParticleSystem::Now() const { return Clocks::ToSeconds(HomeApp().clocks.now); }

void ParticleSystem::Play(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) {
        if (!system.IsRunning() || system.IsPlaying()) return;
        system.started = system.Now();
        system.stopped = NEVER;
        system.cleared = NEVER;
    });
}

void ParticleSystem::Stop(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) {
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
    if (started == NEVER || emissionRate <= 0 || startLifetime <= 0) return {0, 0};
    // Particle n is born n / rate after the start and lives for its whole lifetime.
    const auto bornUntil = [&](double time) {
        return time < started ? 0 : Floor<std::int64_t>((time - started) * emissionRate) + 1;
    };
    const double now = Now();
    const std::int64_t end = bornUntil(std::min(now, EmissionEnd()));
    const std::int64_t first = bornUntil(std::max(now - startLifetime, cleared == NEVER ? started - 1 : cleared));
    return {std::max(first, end - std::max(maxParticles, 0)), std::max(first, end)};
}

int ParticleSystem::ParticleCount() const {
    const auto [first, end] = Living();
    return static_cast<int>(end - first);
}

Bounds ParticleSystem::LocalBounds() {
    return {Vector3(0), Vector3(std::abs(startSpeed) * startLifetime + startSize / 2)};
}

void ParticleSystem::Draw(DrawList& list) {
    const auto [first, end] = Living();
    const Asset<engine::Material> material = SharedMaterial();
    const Color tint = material ? startColor * material->MainColor() : startColor;
    const Vector3 right = list.camera.Object().Right() * (startSize / 2);
    const Vector3 up = list.camera.Object().Up() * (startSize / 2);
    for (std::int64_t particle = first; particle < end; ++particle) {
        const auto age = static_cast<float>(Now() - started - double(particle) / emissionRate);
        const float around = glm::radians(360 * Scatter(particle, 0));
        const float away = glm::radians(spread * std::sqrt(Scatter(particle, 1)));
        const Vector3 direction(std::sin(away) * std::cos(around), std::sin(away) * std::sin(around), std::cos(away));
        const Vector3 middle = Object().PointToWorld(direction * startSpeed * age);
        Quad quad;
        quad.corners = {middle - right - up, middle + right - up, middle + right + up, middle - right + up};
        quad.texture = material ? material->MainTexture() : nullptr;
        quad.color = tint * colorOverLifetime(age / startLifetime);
        list.particles.push_back(quad);
    }
}

void ParticleSystem::OnEnabled() {
    Renderer::OnEnabled();
    if (playOnAwake) Play(false);
}

void ParticleSystem::OnDisabled() {
    Renderer::OnDisabled();
    started = NEVER;
}

} // namespace engine
