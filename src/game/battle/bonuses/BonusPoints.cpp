/*
 * Hands out random free places for map bonuses and remembers which are occupied. The index of a
 * point is sent to the other clients, so the children must stand in the same order everywhere.
 */
#include "game/battle/bonuses/BonusPoints.h"

#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

void BonusPoints::OnCreated() {
    ClaimInstance();
    CollectPoints();
}

void BonusPoints::CollectPoints() {
    const std::vector<SceneObject*> children = Object().Children();
    points.assign(children.begin(), children.end());
}

std::optional<BonusPoints::Point> BonusPoints::GetRandomPoint() {
    const BonusPoints* self = Instance();
    std::vector<int> free;
    // Without an instance the list stays empty, and the caller gets no point.
    for (int index = 0; self && index < std::ssize(self->points); ++index) {
        if (!self->occupied.contains(index)) free.push_back(index);
    }
    if (free.empty()) return {};
    const int index = free[MiscTools::random->Range(0, static_cast<int>(free.size()))];
    return Point{index, self->points[index]->Position()};
}

// A set, so locking a point twice is the same as once, and one unlock frees it.
void BonusPoints::LockPoint(int index) {
    if (Instance()) Instance()->occupied.insert(index);
}

void BonusPoints::UnlockPoint(int index) {
    if (Instance()) Instance()->occupied.erase(index);
}

} // namespace game
