/*
 * Derives the current cell from the scene clock instead of counting frames, and touches the
 * material only when the cell has changed.
 */
#include "game/world/effects/Spritesheetplayer.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/render/Renderer.h"

namespace game {

using namespace engine;

void Spritesheetplayer::OnStarted() {
    myRenderer = Object().Get<Renderer>();
    if (!myRenderer) SetEnabled(false);
}

void Spritesheetplayer::OnFrame() {
    if (uvTieX < 1 || uvTieY < 1 || !myRenderer) return;
    const int count = uvTieX * uvTieY;
    // With 4 columns, 2 rows and fps 10, 1.35 seconds gives 13 % 8 = 5, which is column 1, row 1.
    const int index = Truncate(Time::SceneNow() * fps) % count;
    if (index == count - 1 && !Loop) {
        SetEnabled(false);
        return;
    }
    if (std::exchange(lastIndex, index) == index) return;
    const Asset<Material> material = myRenderer->Material();
    if (!material) return;
    const Vector2 size = 1.0f / Vector2(uvTieX, uvTieY);
    const Vector2 cell(index % uvTieX, index / uvTieX);
    // Texture offsets count from the bottom: of two rows, row 0 starts at 1 - 0.5 - 0 = 0.5.
    material->SetTextureOffset("_MainTex", {cell.x * size.x, 1 - size.y - cell.y * size.y});
    material->SetTextureScale("_MainTex", size);
}

} // namespace game
