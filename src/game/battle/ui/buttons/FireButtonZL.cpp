/*
 * Keeps a pressed flag of its own, cleared on release and not on up, so that IsFiring stays true
 * for a finger that slid off.
 */
#include "game/battle/ui/buttons/FireButtonZL.h"

#include "engine/ui2d/Ui2dSprite.h"

namespace game {

void FireButtonZL::FireButtonDown() {
    isPressed = true;
    SetColor();
}

void FireButtonZL::FireButtonOnRelese() {
    isPressed = false;
    SetColor();
}

void FireButtonZL::OnReloaded(EventId id, const EventInfo* info) {
    // The base goes first: it clears IsReloading, which SetColor reads.
    FireButtonBase::OnReloaded(id, info);
    SetColor();
}

void FireButtonZL::SetColor() {
    sprGlow->Object().SetActive(isPressed);
    sprIcon->color = IsReloading ? sprIconReloadingColor : sprIconNormalColor;
}

} // namespace game
