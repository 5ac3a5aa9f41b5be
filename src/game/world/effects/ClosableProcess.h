#pragma once
#include "engine/core/Ref.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// Something visible that runs for a while and that its owner can cut short.
class IClosableProcess {
public:
    virtual ~IClosableProcess() = default;
    virtual void ForceClose() = 0;
    /// There is nothing left to close.
    virtual bool IsOver() const = 0;
};

class ClosableProcessWithCheck : public IClosableProcess {
public:
    void ForceClose() override {
        if (IsReadyForClose()) CloseProcess();
    }
    bool IsOver() const override { return !IsReadyForClose(); }

protected:
    virtual bool IsReadyForClose() const = 0;
    virtual void CloseProcess() = 0;
};

/// A pooled effect that was just started. After its duration it is left alone: the copy may serve somebody else by
/// then.
class ClosableParticleSystemEffect : public ClosableProcessWithCheck {
public:
    explicit ClosableParticleSystemEffect(engine::ParticleSystem& particleSystem);

protected:
    bool IsReadyForClose() const override;
    void CloseProcess() override;

private:
    engine::Ref<engine::ParticleSystem> mainParticleSystem;
    double expirationTime; ///< game time
};

} // namespace game
