/*
 * Covers a share of the remaining way each frame, so it slows near camPos.
 */
#include "game/battle/camera/siblings/TankCamera.h"

#include "engine/core/Time.h"

namespace game {

using namespace engine;

void TankCamera::NormalMove() { Object().SetPosition(Lerp(Object().Position(), camPos, CameraSpeed * Time::Delta())); }

} // namespace game
