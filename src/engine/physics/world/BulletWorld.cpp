#include "engine/physics/world/BulletWorld.h"

#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <BulletCollision/CollisionDispatch/btEmptyCollisionAlgorithm.h>
#include <btBulletDynamicsCommon.h>

#include "engine/physics/world/Actor.h"

namespace engine {

namespace {

/// Lets pairs of colliders meet only when a body has a part in it.
struct PairFilter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        if ((a->m_collisionFilterGroup & b->m_collisionFilterMask) == 0 ||
            (b->m_collisionFilterGroup & a->m_collisionFilterMask) == 0) {
            return false;
        }
        const RigidBody* bodyA = Actor::Of(a->m_clientObject).Body();
        const RigidBody* bodyB = Actor::Of(b->m_clientObject).Body();
        return bodyA != bodyB;
    }
};

/// The parts of one body may lie in different layers, of which the library knows nothing.
class Dispatcher : public btCollisionDispatcher {
public:
    using btCollisionDispatcher::btCollisionDispatcher;

    btCollisionAlgorithm* findAlgorithm(const btCollisionObjectWrapper* a, const btCollisionObjectWrapper* b,
                                        btPersistentManifold* manifold, ebtDispatcherQueryType kind) override {
        // With a manifold it asks for one triangle of a pair that has been let through.
        if (manifold || Meet(*a, *b)) return btCollisionDispatcher::findAlgorithm(a, b, manifold, kind);
        btCollisionAlgorithmConstructionInfo info(this, -1);
        return new (allocateCollisionAlgorithm(sizeof(btEmptyAlgorithm))) btEmptyAlgorithm(info);
    }

private:
    static bool Meet(const btCollisionObjectWrapper& a, const btCollisionObjectWrapper& b) {
        const Actor* actorA = Actor::OfOrNone(a.getCollisionObject());
        const Actor* actorB = Actor::OfOrNone(b.getCollisionObject());
        if (!actorA || !actorB) return true; // the shape of a query
        const bool isPart = a.getCollisionShape() != a.getCollisionObject()->getCollisionShape() ||
                            b.getCollisionShape() != b.getCollisionObject()->getCollisionShape();
        return !isPart || actorA->MayMeet(a.m_index, *actorB, b.m_index);
    }
};

} // namespace

BulletWorld::BulletWorld() {
    // The pools grow when needed. The library's own sizes take several megabytes in each App.
    btDefaultCollisionConstructionInfo sizes;
    sizes.m_defaultMaxPersistentManifoldPoolSize = 256;
    sizes.m_defaultMaxCollisionAlgorithmPoolSize = 512;
    configuration = std::make_unique<btDefaultCollisionConfiguration>(sizes);
    dispatcher = std::make_unique<Dispatcher>(configuration.get());
    broadphase = std::make_unique<btDbvtBroadphase>();
    filter = std::make_unique<PairFilter>();
    broadphase->getOverlappingPairCache()->setOverlapFilterCallback(filter.get());
    solver = std::make_unique<btSequentialImpulseConstraintSolver>();
    world = std::make_unique<btDiscreteDynamicsWorld>(dispatcher.get(), broadphase.get(), solver.get(),
                                                      configuration.get());
    world->setForceUpdateAllAabbs(false); // we tell of everything that moves
}

BulletWorld::~BulletWorld() = default;

void BulletWorld::TendStillTree() {
    constexpr int MANY = 64;
    btDbvt& still = broadphase->m_sets[btDbvtBroadphase::FIXED_SET];
    broadphase->m_fixedleft = 0; // or the library inserts its leaves anew one by one, which undoes the balance
    if (std::abs(still.m_leaves - balancedLeaves) < MANY) return;
    still.optimizeTopDown();
    balancedLeaves = still.m_leaves;
}

} // namespace engine
