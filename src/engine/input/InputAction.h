#pragma once
#include <string>

#include "engine/value/Enum.h"

namespace engine {

/// What a player can do, by whatever key or control.
struct InputAction {
    ENUM_IN_CLASS(Kind, int, Button, Axis)

    int id = 0; ///< stands in stored key maps
    std::string name;
    Kind kind = Kind::Button;
    std::string positiveName; ///< what each side of an axis does
    std::string negativeName;
    int category = 0;
};

} // namespace engine
