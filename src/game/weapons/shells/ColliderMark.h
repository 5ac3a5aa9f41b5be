#pragma once
#include "engine/value/Enum.h"

namespace game {

/// What a collider is made of and whose it is: hits look and sound accordingly.
struct ColliderMark {
    ENUM_IN_CLASS(OwnerType, int, Standart = 0, GameVehicle = 1)
    ENUM_IN_CLASS(MaterialType, int, Standart = 0, Ground = 1, Wood = 2, Metal = 3, Rock = 4)

    static constexpr ColliderMark Standart() { return {}; }
    bool operator==(const ColliderMark&) const = default;

    OwnerType ColliderOwnerType = OwnerType::Standart;
    MaterialType ColliderMaterial = MaterialType::Standart;
};

} // namespace game
