/*
 * Lowers the listed objects by 50 units once, at the start, if the main camera's aspect fits.
 */
#include "game/ui/sprites/SpriteHelper.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"

namespace game {

using namespace engine;

void SpriteHelper::OnStarted() {
    const Camera* camera = Camera::Main();
    // Rounding up accepts aspects above 1.24 and up to 1.25; 1280 by 1024 gives exactly 125.
    if (!camera || Ceil(camera->Aspect() * 100) != 125) return;
    for (const auto& lady : ladies) {
        if (lady) lady->SetLocalPosition(lady->LocalPosition() - Vector3(0, 50, 0));
    }
}

} // namespace game
