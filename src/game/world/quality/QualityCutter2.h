#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace game {

struct ObjectForQualityCutting {
    static constexpr int MAX_QUALITY = 3;

    engine::Ref<engine::SceneObject> targetObject;
    int minQuality = 0;
    int maxQuality = MAX_QUALITY;

    BOOST_DESCRIBE_CLASS(ObjectForQualityCutting, (), (targetObject, minQuality, maxQuality), (), ())
};

/// Keeps each of its objects switched on exactly within a range of quality levels.
class QualityCutter2 : public engine::Component {
public:
    std::vector<ObjectForQualityCutting> objectsForQualityCheck;

    void CheckAndRepaintAll();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(QualityCutter2, (engine::Component), (objectsForQualityCheck), (), ())
};

} // namespace game
