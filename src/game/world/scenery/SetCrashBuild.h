#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace engine {
class Material;
} // namespace engine

namespace game {

/// For trying out a map: makes each child of its object change its material when something runs into it.
class SetCrashBuild : public engine::Component {
public:
    engine::Asset<engine::Material> crashMaterialSet;
    std::vector<engine::Template<engine::SceneObject>> particleTemplatesSet;
    bool SetCrash = false; ///< does it in the next frame, and is cleared

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(SetCrashBuild, (engine::Component), (crashMaterialSet, particleTemplatesSet, SetCrash), (), ())

private:
    void MakeCrashable(engine::SceneObject& child) const;
};

} // namespace game
