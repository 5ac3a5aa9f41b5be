/*
 * Decides from a special object's settings whether it is shown and which part of the vehicle
 * carries it. Values outside the enums are logged and get a fallback: disabled for the activation,
 * the root for the parent.
 */
#include "game/vehicles/cosmetics/SpecialObject.h"

#include "engine/core/Log.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

bool SpecialObject::IsEnabled() const {
    switch (activationType) {
        case ActivationType::AlwaysActive: return true;
        case ActivationType::OfferCheckboxes: return CheckOfferCheckboxes(activationKey);
    }
    Log::Error("Unknown activation type '{0}'! Disabling '{1}'.", NameOf(activationType), bundleName);
    return false;
}

// A key that the server did not send counts as unchecked. `GameData::offerCheckboxes` must be set
// before this is called.
bool SpecialObject::CheckOfferCheckboxes(const std::string& key) {
    const auto flag = GameData::offerCheckboxes->find(key);
    return flag != GameData::offerCheckboxes->end() && flag->second;
}

SceneObject* SpecialObject::GetParent(SceneObject* root, SceneObject* body, SceneObject* turret) const {
    switch (parentType) {
        case ParentType::Root: return root;
        case ParentType::Body: return body;
        case ParentType::Turret: return turret;
    }
    Log::Error("Unknown parent type '{0}'! Root chosen.", NameOf(parentType));
    return root;
}

} // namespace game
