#pragma once
#include <vector>

#include "engine/render/MeshRenderer.h"
#include "game/vehicles/details/EnergyBlockEffectSettings.h"

namespace game {

enum class EventId : int;
class EventInfo;
class VehicleController;

/// Lets a robot's energy blocks flare when it is hit: the more, the harder the hit and the more of them are blue.
class EnergyBlockEffctController : public engine::Component {
public:
    engine::Asset<EnergyBlockEffectSettings> energyBlockEffectSettings = engine::needed;
    engine::Ref<VehicleController> vehicle;
    /// Their second material shows the flare. The mounted blocks join them when the robot enters the battle.
    std::vector<engine::Ref<engine::MeshRenderer>> meshRenderersForFinding;

    void OnCreated() override;
    void OnEnabled() override { param = needParam = 0; }
    void OnFrame() override;
    void OnDestroyed() override;
    /// For a model whose every mesh flares: fills in the vehicle and all its renderers.
    void OnEditorValidate();
    int CountArmorBlockQuantity() const; ///< the blue ones

    BOOST_DESCRIBE_CLASS(EnergyBlockEffctController, (engine::Component),
                         (energyBlockEffectSettings, vehicle, meshRenderersForFinding), (), ())

private:
    bool IsOwn(int playerId);
    void Init();
    void TakeInMountedBlocks();
    void OnTankJoinedBattle(EventId id, const EventInfo* info);
    void OnTankHealthChanged(EventId id, const EventInfo* info);
    void ApplyParametr();

    float paramLowFrameWithCoeff = 0;
    float paramMiddleFrameWithCoeff = 0;
    float paramHiFrameWithCoeff = 0;
    float param = 0;     ///< shown
    float needParam = 0; ///< that it moves to
    float lastApplyedHpPercent = 1;
    float refForSmooth = 0;
};

} // namespace game
