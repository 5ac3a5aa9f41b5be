#pragma once
#include "engine/core/SceneObject.h"

namespace game {

class VehicleController;

/// Fire and smoke of an aeroplane or helicopter, which appear and deepen as its health falls. Either may be missing.
struct DamageEffects {
    static void Show(engine::SceneObject* fire, engine::SceneObject* smoke, const VehicleController& vehicle,
                     bool mayShow);
    /// As they are at the end.
    static void ShowDeath(engine::SceneObject* fire, engine::SceneObject* smoke, bool showsFire, bool showsSmoke);
};

} // namespace game
