/*
 * Gives the three weapon calls a default that only logs an error, so a body driver that does not
 * override one reports its use.
 */
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"

#include "engine/core/Log.h"

namespace game {

using namespace engine;

namespace {

void RefuseWeapon() { Log::Error("The way of using the weapon is not set"); }

} // namespace

void BaseComponentRobotVisualController::UseRightWeapon() { RefuseWeapon(); }
void BaseComponentRobotVisualController::UseLeftWeapon() { RefuseWeapon(); }
void BaseComponentRobotVisualController::UseHeadWeapon() { RefuseWeapon(); }

} // namespace game
