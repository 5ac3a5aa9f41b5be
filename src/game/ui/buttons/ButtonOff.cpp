/*
 * Action flips one flag that starts as false, so the first call switches the group on.
 */
#include "game/ui/buttons/ButtonOff.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/MiscTools.h"

namespace game {

void ButtonOff::Action() {
    isOn = !isOn;
    Button->color = isOn ? OnColor : OffColor;
    MiscTools::SetObjectsActivity(OffGroup, isOn);
}

} // namespace game
