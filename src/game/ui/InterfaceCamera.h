#pragma once
#include "engine/ui2d/Ui2dCamera.h"

namespace engine {
class Camera;
} // namespace engine

namespace game {

// The cameras that show the interface of the present scene: the hangar's, the battle's or the loading scene's. Null
// between scenes.
engine::Camera* CurSceneGuiCamera();
engine::Ui2dCamera* CurSceneUi2dGuiCamera();

} // namespace game
