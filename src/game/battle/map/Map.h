#pragma once
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class MeshRenderer;
} // namespace engine

namespace game {

/// The play area of a battle scene, and the grid around it that shows when the player comes near the edge.
class Map : public engine::Component, public Singleton<Map, SecondCopy::IsIgnored> {
public:
    // Null where the scene has none
    static engine::SceneObject* MapCenter();
    static engine::Collider* OutOfMapWarningCol(); ///< outside its bounds a flying vehicle is warned
    static engine::Collider* OutOfMapCol();        ///< and outside these it is out of the map

    static glm::vec3 MapCenterPos(); ///< where flying vehicles turn back to
    static bool IsDark();
    float CameraClippingDistance() const { return cameraClippingDistance; }
    void SetActiveOutlineGrid(bool active);
    /// On the ground; the origin when the ray meets none.
    glm::vec3 FindRandomPointOnMap() const;

    engine::Ref<engine::MeshRenderer> outlineGrid;
    engine::Ref<engine::SceneObject> mapCenter;
    engine::Ref<engine::Collider> mapCollider; ///< its bounds span the map
    float cameraClippingDistance = 1500;       ///< metres
    bool isDark = false;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Map, (engine::Component),
                         (outlineGrid, mapCenter, mapCollider, cameraClippingDistance, isDark), (), ())

private:
    void SetUpGrid();
    void OnMainTankAppeared();
    void StopFading() { outOfMapGridFadingTask.Stop(); }
    engine::Task<> FadeGrid();

    engine::Ref<engine::Collider> outOfMapWarningCol;
    engine::Ref<engine::Collider> outOfMapCol;
    glm::vec3 mapCenterPos{0};
    glm::vec4 outlineGridColor{1};
    float offset = 0; ///< squared distance from the grid's centre at which it begins to show
    engine::RoutineHandle outOfMapGridFadingTask;
};

} // namespace game
