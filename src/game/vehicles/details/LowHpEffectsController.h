#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"
#include "game/vehicles/details/ReactOnParametrEffects.h"

namespace game {

enum class EventId : int;
class EventInfo;
class VehicleController;

/// Smoke and fire on a damaged robot, at two neighbouring points that are picked by chance.
class LowHpEffectsController : public engine::Component {
public:
    static constexpr const char* START_NAME_PART_POINTS_FOR_LOW_HP_EFFECT = "PointForLowHpEffect";

    engine::Template<ReactOnParametrEffectsBase> reactOnParametrEffectsGroupTemplate = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> pointsForEffect; ///< when left out, they are found by their names

    void OnCreated() override;
    void OnDestroyed() override;
    /// How many there are.
    int FindAllPointsForLowHpEffectsInVehicleControllerHierarchy();

    BOOST_DESCRIBE_CLASS(LowHpEffectsController, (engine::Component),
                         (reactOnParametrEffectsGroupTemplate, pointsForEffect), (), ())

private:
    void CreateEffectsInRandomPoints();
    void OnTankHealthChanged(EventId id, const EventInfo* info);
    void OnTankKilled(EventId id, const EventInfo* info);
    void OnTankJoinedBattle(EventId id, const EventInfo* info);
    void ShowHealth();
    void StopAndClearEffects();

    engine::Ref<VehicleController> vehicle;
    engine::Ref<ReactOnParametrEffectsBase> currentHpEffects;   ///< follows the health
    engine::Ref<ReactOnParametrEffectsBase> secondaryHpEffects; ///< shows when almost none is left
};

} // namespace game
