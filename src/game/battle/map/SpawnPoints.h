#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

class VehicleController;

/// Where vehicles enter the map. A map has one for team battles, whose name ends with "_T", and one for deathmatch,
/// "_D". The points are the children of its children "0" and "1", one for each team; deathmatch has only "0".
class SpawnPoints : public engine::Component, public Singleton<SpawnPoints, SecondCopy::IsIgnored> {
public:
    static constexpr float CHECK_RADIUS = 10;     ///< metres within which a vehicle takes a point
    static constexpr double SPAWN_POINT_CD = 2;   ///< seconds for which a used point is skipped
    static constexpr float SPAWN_POINT_SHIFT = 4; ///< metres by which a vehicle is lifted off another

    struct Place {
        glm::vec3 position;
        glm::quat rotation;
    };

    /// By team.
    const std::vector<std::vector<engine::Ref<engine::SceneObject>>>& Points() const { return points; }
    /// A free one if there is any. Throws for a team without points.
    engine::SceneObject& GetRandomPoint(int teamId, bool markAsUsed);
    /// Such a point, marked as used, with the vehicle standing on the ground.
    Place GetRandomPoint(const VehicleController& vehicle, int teamId);
    /// For a vehicle that has fallen out of the map: of any team, and the same as long as it stays free.
    engine::SceneObject& GetForcedRespawnPoint();
    Place GetRandomPointForced(const VehicleController& vehicle, int teamId);
    /// Any point of any team.
    glm::vec3 GetSimpleSpawnPoint() const;
    bool CheckPointAccessibility(int teamId, int index, bool markAsUsed);
    /// Another player's vehicle appears there. It is announced before its copy is seen.
    static void OnSpawnAnnounced(const glm::vec3& position);

    /// Whether no vehicle is near.
    static bool FastCheckPointAccessibility(const glm::vec3& position);
    /// Where the vehicle stands on the ground below the point; without a point, below itself.
    static glm::vec3 GetCorrectPosition(const VehicleController& vehicle, const engine::Transform* point);
    /// Lifts what stands in another vehicle; true when it did.
    static bool CorrectPointForSafeSpawn(engine::Transform& transform);
    static std::uint32_t OtherTanksMask();

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(SpawnPoints, (engine::Component), (), (), ())

private:
    void CollectPoints();

    std::vector<std::vector<engine::Ref<engine::SceneObject>>> points;
    std::vector<std::vector<double>> pointsLastUsingTime; ///< game time; 0: never
    std::size_t currentDebugPointIndex = 0;               ///< where the search for a forced respawn begins
    bool didSpawnForTutorial = false;
};

} // namespace game
