#pragma once
#include "engine/content/Asset.h"
#include "game/world/scenery/CrashableObjectBase.h"

namespace engine {
class Material;
} // namespace engine

namespace game {

/// Stays where it is, in another material.
class CrashableMaterialReplace : public CrashableObjectBase {
public:
    engine::Asset<engine::Material> crashMaterial;

    BOOST_DESCRIBE_CLASS(CrashableMaterialReplace, (CrashableObjectBase), (crashMaterial), (), ())

protected:
    void CrashItself(engine::Collider* collider) override;
    void RestoreItself() override;
};

} // namespace game
