/*
 * Maps a named direction to one of the transform's axes; down, left and back are the opposite axes
 * negated.
 */
#include "game/core/scene/TransformAndDirectionFunctions.h"

#include "engine/core/Log.h"

namespace game {

using namespace engine;

Vector3 TransformAndDirectionFunctions::GetCustomDirectForTransform(const Transform& transform, Direct direct) {
    switch (direct) {
        case Direct::up: return transform.Up();
        case Direct::down: return -transform.Up();
        case Direct::right: return transform.Right();
        case Direct::left: return -transform.Right();
        case Direct::forward: return transform.Forward();
        case Direct::back: return -transform.Forward();
        // Shares the way out with numbers outside the enum: an error line and a zero vector, which
        // callers can't use as a direction.
        case Direct::None: break;
    }
    Log::Error("_directForNormal = {} не поддерживается", NameOf(direct));
    return Vector3(0);
}

} // namespace game
