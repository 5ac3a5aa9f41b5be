/*
 * Points an arrow at whoever hit the player's own vehicle and lets it fade. A damage event turns
 * the wrapper once, as the camera stands at that moment, and starts a coroutine that lowers the
 * sprite's alpha.
 */
#include "game/battle/ui/feedback/siblings/AttackDirectionIndicator.h"

#include "engine/core/Time.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/ui/feedback/OwnDamage.h"
#include "game/battle/ui/feedback/ScreenDirection.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void AttackDirectionIndicator::OnCreated() {
    Dispatcher::Subscribe(EventId::TankDamageApplied, On<&AttackDirectionIndicator::DetermineAtackDirectrion>(this));
}

void AttackDirectionIndicator::DetermineAtackDirectrion(EventId, const EventInfo* info) {
    const auto hit = OwnDamage::FromEvent(info);
    if (!hit || !hit->attacker || !BattleCamera::HasInstance() || !IsRunning()) return;
    PointUpAlong(*wrapper, ScreenDirection(BattleCamera::Instance()->Object(), hit->attacker->Object().Position()));
    Start(IndicatorFadeOut()); // an older fade goes on, but the newest writes last
}

Routine AttackDirectionIndicator::IndicatorFadeOut() {
    constexpr float INVISIBLE = 0.001f; // a share of a share never reaches 0
    for (float alpha = 1; alpha > 0;) {
        // With a speed of 1.5 and a step of 0.02 s each frame keeps 97%: 1, 0.97, 0.941 and so on.
        // The cap keeps alpha from going negative at high speeds.
        alpha *= 1 - std::min(1.0f, fadeOutSpeed * Time::FixedDelta());
        if (alpha < INVISIBLE) alpha = 0;
        indicator->color.a = alpha;
        co_yield EndOfFrame;
    }
}

} // namespace game
