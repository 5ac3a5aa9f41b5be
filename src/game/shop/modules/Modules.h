#pragma once
#include <string>
#include <vector>
#include "game/core/events/Dispatcher.h"
#include "game/shop/modules/Module.h"

namespace engine {
class ClipPlayer;
} // namespace engine

namespace game {

class VehicleController;

/// Shows the parts of a model that the player's module levels have earned, in the hangar and on his own vehicle in a
/// battle. In the armory the part that has just arrived wears a pulsing outline.
class Modules : public engine::Component {
public:
    void ShowModules(int vehicleId);

    engine::Ref<engine::ClipPlayer> animation; ///< its first clip moves `outlineAlpha`
    float outlineAlpha = 1;
    std::vector<Module> modules;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Modules, (engine::Component), (animation, outlineAlpha, modules), (), ())

private:
    void OnVehicleShown(EventId id, const EventInfo* info);
    void OnTankJoinedBattle(EventId id, const EventInfo* info);
    void OnModuleLevelChanged(EventId id, const EventInfo* info);
    void OnPageChanged(const std::string& previousPage, const std::string& currentPage);

    Module* activeModule = nullptr;                   ///< the outlined one of `modules`
    engine::Ref<VehicleController> vehicleController; ///< none in the hangar
};

} // namespace game
