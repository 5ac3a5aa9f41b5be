#pragma once
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/weapons/shells/ColliderMark.h"

namespace game {

/// Says what the collider on its object is made of.
class ColliderMaterialTypeInfo : public engine::Component {
public:
    ColliderMark::MaterialType GetMaterialType() const { return materialType; }

    ColliderMark::MaterialType materialType = ColliderMark::MaterialType::Standart;

    BOOST_DESCRIBE_CLASS(ColliderMaterialTypeInfo, (engine::Component), (materialType), (), ())
};

/// Says it for all colliders below its object that don't say it themselves.
class ColliderMaterialTypeInfoBakeGroup : public ColliderMaterialTypeInfo {
public:
    bool IsColliderIgnored(const engine::Collider& col) const { return ignoreMask.Has(col.Object().Layer()); }

    engine::LayerMask ignoreMask;
    bool WasProcessed = false;

    BOOST_DESCRIBE_CLASS(ColliderMaterialTypeInfoBakeGroup, (ColliderMaterialTypeInfo), (ignoreMask), (), ())
};

} // namespace game
