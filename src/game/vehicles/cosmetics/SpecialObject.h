#pragma once
#include <string>

#include "engine/core/SceneObject.h"
#include "engine/value/Enum.h"

namespace game {

/// An extra model on a vehicle: a banner, or a hat for a holiday.
struct SpecialObject {
    ENUM_IN_CLASS(ParentType, int, Root = 0, Body = 1, Turret = 2)
    ENUM_IN_CLASS(ActivationType, int, AlwaysActive = 0, OfferCheckboxes = 1)

    static constexpr const char* SPECIAL_OBJECT_PREFIX = "SpecialObject_";

    bool includeVehicleTemplateName = false; ///< the asset's name begins with that of the vehicle's template
    std::string bundleName;                  ///< of the asset, in the bundle "specialobjects"
    ParentType parentType = ParentType::Root;
    ActivationType activationType = ActivationType::AlwaysActive;
    std::string activationKey; ///< of the server's flag

    bool IsEnabled() const;
    static bool CheckOfferCheckboxes(const std::string& key);
    engine::SceneObject* GetParent(engine::SceneObject* root, engine::SceneObject* body,
                                   engine::SceneObject* turret) const;

    BOOST_DESCRIBE_CLASS(SpecialObject, (),
                         (includeVehicleTemplateName, bundleName, parentType, activationType, activationKey), (), ())
};

} // namespace game
