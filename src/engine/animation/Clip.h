#pragma once
#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/math/Curve.h"
#include "engine/math/Vectors.h"
#include "engine/value/Value.h"

namespace engine {

/// Calls an operation of the components beside the animator or clip player.
struct ClipEvent {
    float time = 0; ///< seconds
    std::string call;
    Value with; ///< one value or none

    BOOST_DESCRIBE_CLASS(ClipEvent, (), (time, call, with), (), ())
};

/// Moves one number: "at.y", "rotation.x" (degrees), "scale.z" or all of "scale", or "Light.intensity", a float of a
/// component.
struct ClipTrack {
    std::string sets;
    std::string object; ///< name or path below the one that plays; itself when empty
    Curve curve;        ///< over seconds

    BOOST_DESCRIBE_CLASS(ClipTrack, (), (sets, object, curve), (), ())
};

/// A piece of movement.
struct Clip {
    std::string name;
    float length = 1; ///< seconds
    bool loop = false;
    Vector3 rootVelocity{0}; ///< at which it carries its object along, in the object's own axes, metres a second
    std::vector<ClipEvent> events;
    std::vector<ClipTrack> tracks;

    BOOST_DESCRIBE_CLASS(Clip, (), (length, loop, rootVelocity, events, tracks), (), ())
};

} // namespace engine
