#pragma once
#include <optional>
#include <set>
#include <vector>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// Its children are the places where map bonuses appear.
class BonusPoints : public engine::Component, public Singleton<BonusPoints, SecondCopy::Replaces> {
public:
    struct Point {
        int index = 0;
        glm::vec3 position;
    };
    /// A free one; none when all are occupied.
    static std::optional<Point> GetRandomPoint();
    static void LockPoint(int index);
    static void UnlockPoint(int index);
    void CollectPoints();

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(BonusPoints, (engine::Component), (), (), ())

private:
    std::vector<engine::Ref<engine::SceneObject>> points;
    std::set<int> occupied;
};

} // namespace game
