#pragma once
#include "game/vehicles/death/siblings/CrashableVehicleWithWreck.h"

namespace game {

/// A ground vehicle's wreck sinks into the ground; the scoreboard does not wait for it.
class CrashableVehicleTank : public CrashableVehicleWithWreck {
public:
    static constexpr float DESCENDING_SPEED = 0.33f; ///< metres a second
    static constexpr float DESCENDING_DEPTH = 3.5f;
    static constexpr float DISTANCE_COMPARISON_ACCURACY = 0.01f;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(CrashableVehicleTank, (CrashableVehicleWithWreck), (), (), ())

protected:
    void Crash() override;
    void Restore() override;
    void OnTankKilled(EventId id, const EventInfo* info) override;
    void OnMainTankAppeared() override;

private:
    void SetActiveOtherObjects(bool value) const;

    engine::Vector3 destination{};
    bool isDescending = false;
};

} // namespace game
