/*
 * Copies the target's position to this object on the chosen axes. The callbacks differ only in
 * which synchronisation types they react to, and all lead to Synchronise. None and
 * ForCustomSyncCallsOnly match no callback, so with them the object moves only when other code
 * calls Synchronise.
 */
#include "game/core/scene/SynchronisePosition.h"

namespace game {

using namespace engine;

void SynchronisePosition::OnCreated() {
    if (_synchronisationType == SynchronisationType::CreatedOnly ||
        _synchronisationType == SynchronisationType::CreatedAndEveryFrame) {
        Synchronise();
    }
}

void SynchronisePosition::OnFrame() {
    if (_synchronisationType == SynchronisationType::EveryFrame ||
        _synchronisationType == SynchronisationType::CreatedAndEveryFrame) {
        Synchronise();
    }
}

void SynchronisePosition::OnLateFrame() {
    if (_synchronisationType == SynchronisationType::EveryLateFrame) Synchronise();
}

void SynchronisePosition::OnPhysicsStep() {
    if (_synchronisationType == SynchronisationType::EveryPhysicsStep) Synchronise();
}

void SynchronisePosition::Synchronise() {
    if (!_transformForSynchronisation) return;
    const Vector3 target = _transformForSynchronisation->Position();
    // Starting from the object's own position keeps the axes that are off: (1, 2, 3) with target
    // (9, 8, 7) and y off gives (9, 2, 7).
    Vector3 position = Object().Position();
    if (_xAxisSynchronisation) position.x = target.x;
    if (_yAxisSynchronisation) position.y = target.y;
    if (_zAxisSynchronisation) position.z = target.z;
    Object().SetPosition(position);
}

} // namespace game
