#pragma once
#include <unordered_map>

#include "game/weapons/shells/ColliderMark.h"

namespace engine {
class Collider;
} // namespace engine

namespace game {

class ColliderMaterialTypeInfo;
class ColliderMaterialTypeInfoBakeGroup;

class IColliderMarker {
public:
    virtual ~IColliderMarker() = default;
    /// Walks the whole scene: once a battle.
    virtual void CallAllHeavyOperaions() = 0;
    virtual ColliderMark GetMarkByCollider(const engine::Collider& collider) = 0;
};

/// Knows the material of each collider of a battle scene. What it has answered once stays.
class ColliderMarker : public IColliderMarker {
public:
    void CallAllHeavyOperaions() override { FindAndBakeObjectGroups(); }
    ColliderMark GetMarkByCollider(const engine::Collider& collider) override;

    /// Without an `info` terrain is ground and vehicles are metal.
    static ColliderMark DefineColliderMarkInfo(const engine::Collider& col,
                                               const ColliderMaterialTypeInfo* colliderInfo);

private:
    void FindAndBakeObjectGroups();
    void BakeGroup(ColliderMaterialTypeInfoBakeGroup& group);

    std::unordered_map<int, ColliderMark> objectsBase; ///< by collider id
};

} // namespace game
