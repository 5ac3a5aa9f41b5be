#include "game/hangar/HangarController.h"

#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "game/data/GameData.h"
#include "game/data/ProfileInfo.h"

namespace game {

void HangarController::OnDestroyed() {
    if (*instance != this) return;
    *instance = nullptr;
    *firstEnter = false;
}

void HangarController::RefuelByTime(double seconds) {
    if (*GameData::refuellingTime <= 0) return;
    ProfileInfo::SetFuel(ProfileInfo::Fuel() + seconds / *GameData::refuellingTime);
}

engine::Ui2dCamera* HangarController::Ui2dGuiCamera() const { return ui2dGuiCamera.Get(); }

} // namespace game
