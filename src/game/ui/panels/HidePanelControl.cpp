#include "game/ui/panels/HidePanelControl.h"

#include "engine/device/Device.h"
#include "game/core/MiscTools.h"

namespace game {

void HidePanelControl::OnCreated() {
    const bool hasTouch = engine::Device::Facts().hasTouch;
    MiscTools::SetObjectsActivity(objectsForTouchInterface, hasTouch);
    MiscTools::SetObjectsActivity(objectsForPCInterface, !hasTouch);
}

} // namespace game
