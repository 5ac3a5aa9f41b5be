#include "game/battle/ui/BattleGUI.h"

#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/input/Devices.h"
#include "game/social/SocialSettings.h"

namespace game {

using namespace engine;

/// A notebook with a touch screen has a mouse too.
bool BattleGUI::IsPlayedByTouch() {
    const DeviceFacts& device = Device::Facts();
    return device.hasTouch && !SocialSettings::IsWebPlatform() &&
           (device.isHandheld || App::Current().Use<Devices>().WasTouchedLast());
}

bool BattleGUI::IsTargetPlatformForShowingJoysticks() {
    return HasInstance() ? Instance()->isTouchLayout : IsPlayedByTouch();
}

} // namespace game
