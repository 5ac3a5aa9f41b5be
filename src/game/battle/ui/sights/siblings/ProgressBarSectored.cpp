/*
 * Turns a percentage into lit sectors and a bar state. SetPercentage refills the sectors at once,
 * while the state, with its colour and circle picture, follows at the next physics step, which
 * also pulses a full bar. Aiming events for the player's own vehicle start or stop a blink. Pulse,
 * refill and blink write the same sector alphas, so the latest write shows.
 */
#include "game/battle/ui/sights/siblings/ProgressBarSectored.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/HelpTools.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void ProgressBarSectored::OnCreated() {
    Dispatcher::Subscribe(EventId::SACLOSAimed, On<&ProgressBarSectored::OnSACLOSAimed>(this));
}

void ProgressBarSectored::OnDestroyed() { blinkingRoutine.Stop(); }

void ProgressBarSectored::Init() {
    if (!std::exchange(isInited, true)) ShowState();
}

void ProgressBarSectored::SetPercentage(float value) {
    // Comes before the value is stored: the first ShowState runs while Disabled and would reset it
    // to 0.
    Init();
    if (Approximately(value, percentage)) return;
    percentage = Clamp01(value);
    Refill();
}

void ProgressBarSectored::OnHideGunSight() {
    SetState(BarState::Disabled);
    // SetState does nothing when the bar is already Disabled, so a percentage set since the last
    // physics step is cleared here.
    SetPercentage(0);
}

void ProgressBarSectored::OnPhysicsStep() {
    if (Approximately(percentage, 1)) {
        SetState(BarState::FullProgress);
    } else {
        SetState(percentage > 0 ? BarState::InProgress : BarState::Disabled);
        return;
    }
    animationCurAlpha += Time::FixedDelta() * animationSpeed * sign;
    MiscTools::SetSpritesAlpha(sectors, animationCurAlpha);
    // Tests just the bound ahead, so an overshoot cannot turn the pulse twice: 1.06 turns it down,
    // and the next step is judged against 0.2.
    if (sign > 0 ? animationCurAlpha >= animationMaxAlpha : animationCurAlpha <= animationMinAlpha) sign = -sign;
}

void ProgressBarSectored::SetState(BarState newState) {
    // Redraws on a change only; otherwise each physics step at full progress would restart the
    // pulse.
    if (std::exchange(state, newState) != newState) ShowState();
}

void ProgressBarSectored::ShowState() {
    const bool isLocked = state == BarState::FullProgress;
    externalCircle->SetSprite(isLocked ? "sight auto red" : "sight auto");
    HelpTools::SetColorToAllSpritesInCollection(sectors, isLocked ? targetLockedColor : normalColor);
    if (state == BarState::Disabled) percentage = 0;
    if (isLocked) {
        animationCurAlpha = targetLockedColorStartAlpha;
        MiscTools::SetSpritesAlpha(sectors, animationCurAlpha);
    } else {
        Refill();
    }
}

void ProgressBarSectored::Refill() {
    constexpr double ROUNDING = 1e-5; // 0.7 in single precision is a little less than seven tenths
    // A sector lights once its whole share is reached: 0.7 of 10 sectors gives about 6.9999999,
    // which the rounding lifts to 7.
    const auto lit = Floor<std::int64_t>(double{percentage} * static_cast<double>(sectors.size()) + ROUNDING);
    for (std::size_t i = 0; i < sectors.size(); ++i) sectors[i]->color.a = std::cmp_less(i, lit) ? 1 : 0;
}

void ProgressBarSectored::SetAlphas(float ofSectors, float ofCircle) {
    MiscTools::SetSpritesAlpha(sectors, ofSectors);
    externalCircle->color.a = ofCircle;
}

Routine ProgressBarSectored::Blinking() {
    for (float alpha = 0;; alpha = 1 - alpha) {
        SetAlphas(alpha, alpha);
        co_yield Seconds(BLINKING_FREQUENCY);
    }
}

void ProgressBarSectored::OnSACLOSAimed(EventId /*id*/, const EventInfo* info) {
    const auto& aim = As<EventInfo_IB>(info);
    const VehicleController* vehicle = BattleController::FindVehicle(aim.int1);
    if (!vehicle || !vehicle->IsMain()) return;
    // Stopped before the alphas are set, so that the old blink cannot write over them; without a
    // new one, dark sectors and a visible circle remain.
    blinkingRoutine.Stop();
    SetAlphas(0, 1);
    if (aim.bool1) blinkingRoutine.Restart(Blinking());
}

} // namespace game
