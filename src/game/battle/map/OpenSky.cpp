/*
 * Widens the terrains on creation and disables colliders of the OutOfMap layer at the start,
 * sparing those below this object. With a terrainSize of 0 the first step is skipped, but the
 * walls still go.
 */
#include "game/battle/map/OpenSky.h"

#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/physics/Collider.h"
#include "engine/scenery/Terrain.h"

namespace game {

using namespace engine;

void OpenSky::OnCreated() {
    if (terrainSize <= 0) return;
    for (Terrain* terrain : HomeApp().FindAll<Terrain>(true)) {
        terrain->size = terrain->solidSize = terrainSize;
        terrain->cell = terrainCell;
    }
}

void OpenSky::OnStarted() {
    for (Collider* collider : HomeApp().FindAll<Collider>()) {
        const SceneObject& wall = collider->Object();
        if (wall.Layer() == Layers::OutOfMap && !wall.IsBelow(Object())) collider->SetEnabled(false);
    }
}

} // namespace game
