#pragma once
#include <memory>

class btCollisionDispatcher;
class btConstraintSolver;
class btDbvtBroadphase;
class btDefaultCollisionConfiguration;
class btDiscreteDynamicsWorld;
struct btOverlapFilterCallback;

namespace engine {

/// The library's world and its parts, with our rules for who meets whom.
class BulletWorld {
public:
    BulletWorld();
    BulletWorld(const BulletWorld&) = delete;
    BulletWorld& operator=(const BulletWorld&) = delete;
    ~BulletWorld();

    btDiscreteDynamicsWorld* operator->() const { return world.get(); }
    /// After each step: keeps the tree of what stands still balanced, on which the cost of every cast depends.
    void TendStillTree();

private:
    std::unique_ptr<btDefaultCollisionConfiguration> configuration;
    std::unique_ptr<btCollisionDispatcher> dispatcher;
    std::unique_ptr<btDbvtBroadphase> broadphase;
    std::unique_ptr<btOverlapFilterCallback> filter;
    std::unique_ptr<btConstraintSolver> solver;
    std::unique_ptr<btDiscreteDynamicsWorld> world;
    int balancedLeaves = 0;
};

} // namespace engine
