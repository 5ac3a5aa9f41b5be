#pragma once
#include <optional>

#include "game/battle/ui/InterfaceModuleBase.h"
#include "game/battle/ui/sights/IGunSight.h"

namespace game {

/// What all sights share: they appear with the player's vehicle, or in the tutorial with its gun, go at the battle's
/// end, and hear of his aim and his death.
class GunSightModule : public InterfaceModuleBase, public IGunSight {
public:
    enum class States { Static = 0, Target = 1 };

    void HideTargetGunSight() override {}
    void ShowStaticGunSight(const engine::Vector3& /*position*/) override {}
    void HideStaticGunSight() override {}
    IProgressBar* TargetLockedProgressBar() const override { return nullptr; }

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(GunSightModule, (InterfaceModuleBase), (), (), ())

protected:
    /// Where the screen shows a point of the world; none without the two cameras.
    static std::optional<engine::Vector2> Project(const engine::Vector3& point);
    /// Over a point of the world, or `share` of the way there. The sight keeps its depth.
    static void Place(engine::SceneObject& sight, const engine::Vector3& point, float share = 1);
    /// A tenth of the way from `reference` towards the point; right onto it when that is far.
    static void Follow(engine::SceneObject& sight, const engine::SceneObject& reference, const engine::Vector3& point);

    virtual void OnMainTankAppeared();
    // Only for the player's own vehicle.
    virtual void OnAimChanged(States /*newState*/) {}
    virtual void OnKilled() {}

private:
    void OnTargetAimed(EventId id, const EventInfo* info);
    void OnTankKilled(EventId id, const EventInfo* info);

    bool wasGunSightEnabledForTutorialLesson = false;
};

} // namespace game
