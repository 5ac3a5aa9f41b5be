#pragma once
#include <optional>

#include "engine/navigation/Navigation.h"
#include "game/battle/bots/ai/BotAI.h"

namespace game {

/// The mind of everything that moves on the ground: it picks places, finds paths to them and follows their corners.
/// Tracks and wheels go by its axes, legs by the direction that it gives their vehicle.
class TankBotAI : public BotAI {
public:
    // Degrees to either side in which places are looked for.
    static constexpr float BIG_AREA_ANGLE = 90;
    static constexpr float MIDDLE_AREA_ANGLE = 45; ///< at first, near a target
    // Metres.
    static constexpr int MIN_RADIUS_FOR_FIND_RANDOM_POINT_NEAR_POSITION = 30;
    static constexpr float SAMPLE_POSITION_RADIUS_FOR_RANDOM_POINT_FIND = 5.5f;
    static constexpr float BARRIERS_ON_PATH_FIND_RADIUS = 20; ///< with a vehicle this near the path is kept fresh
    // Failed searches in a row.
    static constexpr int MAX_PATH_ERRORS = 2;         ///< after more it chooses another goal
    static constexpr int UNREACHABLE_PATH_ERRORS = 7; ///< after more it backs out
    // A burst ends when the gun's readiness has fallen to a level between these.
    static constexpr float MIN_OVERRIDE_LEVEL_FOR_CD = 0.1f;
    static constexpr float MAX_OVERRIDE_LEVEL_FOR_CD = 0.8f;

    explicit TankBotAI(VehicleController& vehicle);

    bool IsPath() const { return Path.status == engine::NavPath::Status::Complete; }
    /// Refused while its own obstacle is in the way: `FindPathExecutor` lifts that first.
    bool FindPath() override;
    void FindPositionToMove() override;
    void FindNewPointAndPath();
    /// `position` counts only while it has no target.
    engine::Vector3 FindRandomPointNearPosition(const engine::Vector3& position, int radius) override;
    /// Of a living enemy, or else of one of its team's spawn points.
    engine::Vector3 FindPointRandomVehicle() const;
    bool IsTargetReasonable(const VehicleController& vehicle) const;

    void Move(bool forwards) override;
    void Move(float speed, float rotSpeed) override;
    bool RotateToWaypoint() override;
    /// Walks this way for two seconds, whatever the path says.
    engine::Routine ForceMoveOut(engine::Vector3 needDir);

    engine::Routine Fire() override;
    /// After a full reload it fires until the gun is somewhat hot, then waits for a full reload again.
    bool IsWeaponReloaded() override;
    void OnStateChange() override { botFireButtonPressed = false; }

    engine::NavPath Path;

protected:
    engine::Routine PathUpdating() override;
    engine::Routine CheckingIfStuck() override;
    engine::Routine FindingPosition() override;
    void FindPathExecutor() override;

    engine::Routine NormalStateUpdating() override { return FollowPath(); }
    engine::Routine OneShotStateUpdating() override { return FollowPath(); }
    engine::Routine TakingBonusStateUpdating() override;
    engine::Routine RevengeStateUpdating() override;
    engine::Routine StopStateUpdating() override;
    engine::Routine StuckStateUpdating() override;

    bool HasWaypoint() const { return CurrentWaypoint >= 0 && CurrentWaypoint < std::ssize(Path.corners); }

    std::uint32_t walkableMask;

private:
    /// The last attempt to get free.
    struct WayOut {
        engine::Vector3 place;
        float drive, turn; ///< 1 or -1
        int failures = 0;  ///< at that place
    };

    void ChooseWayOut();
    engine::Routine FollowPath();
    engine::Routine SearchPath();
    bool NeedsNewPath() const;
    bool IsMarooned() const;
    void OnPathError();
    bool IsWaypointReached() const;

    engine::RoutineHandle pathSearch;
    engine::RoutineHandle movingOut;
    std::optional<WayOut> wayOut;
    bool isSearchDue = false; ///< `pathSearch` has not yet searched
    int pathErrorsCounter = 0;
    bool inShootPrecess = false; ///< within a burst
    float currentOverrideForCD = MIN_OVERRIDE_LEVEL_FOR_CD;
};

} // namespace game
