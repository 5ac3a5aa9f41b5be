#include "game/battle/map/OpenSky.h"

#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/physics/Collider.h"

namespace game {

using namespace engine;

void OpenSky::OnStarted() {
    for (Collider* collider : HomeApp().FindAll<Collider>()) {
        const SceneObject& wall = collider->Object();
        if (wall.Layer() == Layers::OutOfMap && !wall.IsBelow(Object())) collider->SetEnabled(false);
    }
}

} // namespace game
