/*
 * Passes each colour change through the virtual SetColor, so that FireButtonZB can tint its centre
 * with the rest.
 */
#include "game/battle/ui/buttons/siblings/TintedFireButtons.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"

namespace game {

void FireButtonZI::SetColor(const engine::Color& color) { sprFireButton->color = color; }

void FireButtonZI::OnReloaded(EventId id, const EventInfo* info) {
    FireButtonBase::OnReloaded(id, info);
    // A held button keeps its pushed colour until FireButtonUp picks the next one.
    if (!fireButton->IsPressed()) SetColor(normalColor);
}

void FireButtonZB::SetColor(const engine::Color& color) {
    FireButtonZP::SetColor(color);
    sprCenterFireButton->color = color;
}

} // namespace game
