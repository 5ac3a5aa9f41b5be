/*
 * Sets the container's activity once, at creation; later changes of the flag aren't followed here.
 */
#include "game/world/weather/NewYearEffects.h"

#include "engine/core/SceneObject.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

void NewYearEffects::OnCreated() { objectsContainer->SetActive(*GameData::isNewYear); }

} // namespace game
