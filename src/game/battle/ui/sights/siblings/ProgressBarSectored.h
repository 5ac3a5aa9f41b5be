#pragma once
#include <vector>

#include "game/battle/ui/BlinkRun.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/indicators/ProgressBar.h"

namespace game {

/// The lock ring of a sight: its sectors light up one by one, pulse when the lock is complete, and blink with the
/// circle while the player guides a missile.
class ProgressBarSectored : public engine::Component, public IProgressBar {
public:
    enum class BarState { Disabled = 0, InProgress = 1, FullProgress = 2 };

    static constexpr float BLINKING_FREQUENCY = 0.4f; ///< seconds off, and on

    std::vector<engine::Ref<engine::Ui2dSprite>> sectors; ///< in filling order
    engine::Ref<engine::Ui2dSprite> externalCircle = engine::needed;
    engine::Color normalColor = engine::Colors::WHITE;
    engine::Color targetLockedColor = engine::Colors::WHITE;
    float targetLockedColorStartAlpha = 1;
    float animationSpeed = 3; ///< alpha a second
    float animationMinAlpha = 0.2f;
    float animationMaxAlpha = 1;

    float Percentage() const override { return percentage; }
    void SetPercentage(float value) override;
    BarState State() const { return state; } ///< follows the percentage at the next physics step
    void OnHideGunSight();

    void OnCreated() override;
    void OnStarted() override { Init(); }
    void OnPhysicsStep() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ProgressBarSectored, (engine::Component),
                         (sectors, externalCircle, normalColor, targetLockedColor, targetLockedColorStartAlpha,
                          animationSpeed, animationMinAlpha, animationMaxAlpha),
                         (), ())

protected:
    virtual void Init();

private:
    void SetState(BarState newState);
    void ShowState();
    void Refill();
    void SetAlphas(float ofSectors, float ofCircle);
    engine::Routine Blinking();
    void OnSACLOSAimed(EventId id, const EventInfo* info);

    BlinkRun blinkingRoutine;
    float percentage = 0;
    float animationCurAlpha = 0;
    float sign = 1; ///< direction of the pulse
    BarState state = BarState::Disabled;
    bool isInited = false;
};

} // namespace game
