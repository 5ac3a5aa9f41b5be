#pragma once
#include "engine/core/Component.h"
#include "game/data/VehicleClass.h"

namespace game {

/// Base of what depends on the size of its robot.
class CompenentWithVehicleClassSpecification : public engine::Component {
public:
    VehicleClass vehicleClass = VehicleClass::None;

    /// Takes the class of its vehicle where the template gives none.
    virtual void OnEditorValidate();

    BOOST_DESCRIBE_CLASS(CompenentWithVehicleClassSpecification, (engine::Component), (vehicleClass), (), ())
};

} // namespace game
