/*
 * Shows a robot's shield with the dome that fits the current quality. `Appear` picks and mounts
 * it, and the same dome is later used for the way out; if the owner dies, the item is ended
 * without that animation.
 */
#include "game/weapons/consumables/ShieldZGM.h"

#include "engine/core/Log.h"
#include "game/vehicles/robot/RobotController.h"
#include "game/vehicles/robot/ShieldPointInfo.h"
#include "game/weapons/consumables/ShieldAnimator.h"
#include "game/world/quality/QualityCutter2.h"

namespace game {

using namespace engine;

bool ShieldZGM::Appear() {
    // Must run before the domes are asked, as it settles which of them is switched on.
    shieldsQualityCutter->CheckAndRepaintAll();
    const bool isHigh = highQualityShield->Object().IsSwitchedOn();
    // Equal answers mean both or neither, so there is no single dome to choose.
    if (isHigh == lowQualityShield->Object().IsSwitchedOn()) {
        Log::Error("Оба щита не могут быть одновременно активными или не активны");
        return false;
    }
    const auto* robot = dynamic_cast<const RobotController*>(owner.Get());
    if (!robot || !robot->InfoAboutShieldPoint) {
        Log::Error("Этот щит может работать только в паре с контроллером робота");
        return false;
    }
    MountOn(*robot->InfoAboutShieldPoint->ShieldPoint);
    activeShield = isHigh ? highQualityShield : lowQualityShield;
    activeShield->Object().SetLocalScale(robot->InfoAboutShieldPoint->ShieldSize);
    StartTask(activeShield->AnimateAppearing(appearingTime));
    return true;
}

void ShieldZGM::Disappearing() {
    PlayOffSound();
    StartTask(activeShield->AnimateDisappearing(appearingTime));
    // Ends the item only after the dome has had its time to shrink; ending it now would hide it at
    // once.
    After(appearingTime, On<&ShieldZGM::DestroyShield>(this));
}

} // namespace game
