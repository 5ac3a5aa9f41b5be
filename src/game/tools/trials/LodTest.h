#pragma once
#include "engine/core/Component.h"

namespace engine {
class LodGroup;
} // namespace engine

namespace game {

struct LODInfo {
    float screenRelativeTransitionHeight = 0;
    float fadeTransitionWidth = 0;
    int enableObjs = 0; ///< renderers that some camera sees
};

/// Keeps the state of a group's levels of detail in its own fields, for a debugger or a test to read.
class LodTest : public engine::Component {
public:
    engine::Ref<engine::LodGroup> Lod;
    float size = 0;
    std::vector<LODInfo> Info;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(LodTest, (engine::Component), (Lod), (), ())
};

} // namespace game
