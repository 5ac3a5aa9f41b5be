/*
 * A component that takes over another object's position, at the moment that its synchronisation
 * type names. The type, the target and the three axis switches are plain fields, read anew at each
 * callback, so a change works from the next one on.
 */
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"
#include "game/core/scene/IPositionSynchroniser.h"

namespace game {

/// Follows the position of another object, on the axes that are chosen.
class SynchronisePosition : public engine::Component, public IPositionSynchroniser {
public:
    ENUM_IN_CLASS(SynchronisationType, int, None = 0, CreatedAndEveryFrame = 1, CreatedOnly = 2, EveryFrame = 3,
                  EveryLateFrame = 4, EveryPhysicsStep = 5, ForCustomSyncCallsOnly = 99)
    ENUM_IN_CLASS(PositionSynchroniseMoveType, int, None = 0, Teleport = 1, SmoothWithTime = 2)

    SynchronisationType _synchronisationType = SynchronisationType::None;
    PositionSynchroniseMoveType _moveType = PositionSynchroniseMoveType::Teleport; ///< every type moves at once
    // While this is empty, synchronising does nothing and the object stays where it is.
    engine::Ref<engine::SceneObject> _transformForSynchronisation;
    bool _xAxisSynchronisation = true;
    bool _yAxisSynchronisation = true;
    bool _zAxisSynchronisation = true;

    void Synchronise() override;
    // Only stores the target; the move comes with the next matching callback or a direct
    // Synchronise. With CreatedOnly, a target set after creation therefore needs that direct call.
    void SetTarget(engine::SceneObject* newTarget) override { _transformForSynchronisation = newTarget; }

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnPhysicsStep() override;

    // Boost.Describe knows just the members listed here, so a new field stays invisible to code
    // that goes by the description until it is added.
    BOOST_DESCRIBE_CLASS(SynchronisePosition, (engine::Component),
                         (_synchronisationType, _moveType, _transformForSynchronisation, _xAxisSynchronisation,
                          _yAxisSynchronisation, _zAxisSynchronisation),
                         (), ())
};

} // namespace game
