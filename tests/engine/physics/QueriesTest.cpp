/*
 * Checks rays, swept balls and overlaps against colliders whose places are simple enough to work
 * out the answers by hand. Small makers build one collider each around the origin; the table
 * SHAPES pairs them with the height of their top, so that one test can run over every kind of
 * shape. Tests that loop over makers destroy each collider before the next one is made in the same
 * place. Many queries follow a change without a frame between them, so they rely on the scene
 * being up to date at once.
 */
#include "Shapes.h"
#include "engine/random/RandomStream.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

using Queries = AppFixture;

constexpr Vector3 DOWN{0, -1, 0};

// Gives the simple shapes the same signature as the makers below, so that the table can hold plain
// function pointers.
template <class Shape>
Collider& MakeOne() {
    return MakeShape<Shape>({0, 0, 0});
}
Collider& MakeMesh() {
    auto& mesh = MakeShape<MeshCollider>({0, 0, 0});
    mesh.SetTriangles(MakeCube());
    return mesh;
}
Collider& MakeHull() {
    // The cast holds because MakeMesh makes a MeshCollider and just returns it as its base.
    auto& mesh = static_cast<MeshCollider&>(MakeMesh());
    mesh.SetConvex(true);
    return mesh;
}
Collider& MakeGround() {
    // The object's place is a corner of the field; moved back by 10 both ways, the field lies
    // under the origin, where the tests cast.
    auto& ground = MakeShape<HeightFieldCollider>({-10, 0, -10});
    std::vector<float> heights(21 * 21, 2.0f);
    heights[0] = -5; // the library centres the box between the lowest and the highest point
    ground.SetHeights(heights, 21);
    return ground;
}

struct ShapeCase {
    const char* name;
    Collider& (*make)();
    float top;      ///< above the origin
    bool hasInside; ///< closed, so that a ray from the middle leaves it
};
const ShapeCase SHAPES[] = {
    {"box", &MakeOne<BoxCollider>, 0.5f, true},
    {"sphere", &MakeOne<SphereCollider>, 0.5f, true},
    {"capsule", &MakeOne<CapsuleCollider>, 1, true},
    {"mesh", &MakeMesh, 1, true},
    {"hull", &MakeHull, 1, true},
    {"height field", &MakeGround, 2, false},
};

TEST_F(Queries, EveryShapeIsHitFromOutsideAndNeverFromInside) {
    for (const ShapeCase& shape : SHAPES) {
        SCOPED_TRACE(shape.name);
        Collider& collider = shape.make();
        // The direction is 3 long, but distances must still come out in metres: 10 - 0.5 = 9.5 for
        // the box.
        const auto hit = Physics::RayCast({0.1f, 10, 0.2f}, DOWN * 3.0f);
        ASSERT_TRUE(hit);
        EXPECT_EQ(hit->collider, &collider);
        EXPECT_FALSE(hit->body);
        // The ray runs beside the middle, where round shapes are lower: a sphere of 0.5 has its
        // surface at sqrt(0.25 - 0.05) = 0.447 there, 0.053 below its top. Its normal has y =
        // 0.447 / 0.5 = 0.89, which is why 0.8 is the limit below.
        EXPECT_NEAR(hit->distance, 10 - shape.top, 0.06f);
        EXPECT_NEAR(hit->point.y, shape.top, 0.06f);
        EXPECT_NEAR(glm::length(hit->normal), 1, 1e-4f);
        EXPECT_GT(hit->normal.y, 0.8f);
        EXPECT_TRUE(collider.RayCast({0.1f, 10, 0.2f}, DOWN, 100));

        // Shells look back from the end of their step: what they are in stays invisible.
        for (const Vector3& direction : {UP, DOWN, RIGHT, Vector3(1, 2, 3)}) {
            // The start is inside the closed shapes. For the height field it lies under the
            // ground, which must not be seen from below either.
            EXPECT_FALSE(Physics::RayCast({0.1f, 0.1f, 0.05f}, direction, 50));
            if (shape.hasInside) {
                EXPECT_FALSE(Physics::SphereCast({0.1f, 0.1f, 0.05f}, 0.1f, direction, 50));
            }
        }
        // A ball of 1 stops with its middle 1 m above the top, so its way is 10 - 1 - top.
        const auto touch = Physics::SphereCast({0.1f, 10, 0.1f}, 1, DOWN, 50);
        ASSERT_TRUE(touch);
        EXPECT_NEAR(touch->distance, 9 - shape.top, 0.06f);
        EXPECT_NEAR(touch->point.y, shape.top, 0.06f);
        DestroyNow(collider.Object());
        // Gone without a frame in between, which also leaves the place free for the next shape.
        EXPECT_FALSE(Physics::RayCast({0.1f, 10, 0.2f}, DOWN));
    }
}

/// Casts past and at the edges of every convex shape. The nearest point of the collider tells who is right.
TEST_F(Queries, GrazingCastsAreExact) {
    RandomStream random;
    for (const ShapeCase& shape : SHAPES) {
        // These two are surfaces of triangles, not convex shapes.
        if (shape.make == &MakeMesh || shape.make == &MakeGround) continue;
        Collider& collider = shape.make();
        // Tilted, so that the casts meet edges and corners at odd angles instead of faces along
        // the axes.
        collider.Object().SetAngles({20, 30, 40});
        // How far a point is from the collider. It serves as a second opinion that uses no cast.
        const auto gap = [&](const Vector3& point) { return glm::distance(point, collider.ClosestPoint(point)); };
        for (const float radius : {0.0f, 0.3f}) {
            const float tolerance = radius > 0 ? 0.035f : 0.002f; // balls meet boxes with slightly round corners
            SCOPED_TRACE(fmt::format("{} and a ball of {}", shape.name, radius));
            for (int i = 0; i < 300; ++i) {
                const Vector3 origin = random.UnitVector() * 5.0f;
                // Aims at a point 0.5 to 1.5 m from the middle. Near ones hit, far ones miss, and
                // many in between graze the shape.
                const Vector3 direction = Normalized(random.UnitVector() * random.Range(0.5f, 1.5f) - origin);
                const auto hit =
                    radius > 0 ? Physics::SphereCast(origin, radius, direction) : Physics::RayCast(origin, direction);
                // With a hit, the way is checked up to 2 cm before it. Without one it is checked
                // for 10 m, which from 5 m out leads past the whole shape.
                const float end = hit ? hit->distance - 0.02f : 10;
                if (hit) {
                    // At the hit the middle of the ball is one radius away from the collider; for
                    // a ray that means on its surface.
                    ASSERT_NEAR(gap(origin + direction * hit->distance), radius, tolerance);
                }
                // The first 3 m can be left out: the point is then still 2 m or more from the
                // middle, and the farthest corner, that of the hull, is at 1.73 m. From there on,
                // coming closer than the radius would be a missed hit.
                for (float way = 3; way < end; way += 0.1f)
                    ASSERT_GT(gap(origin + direction * way), radius - tolerance);
            }
        }
        DestroyNow(collider.Object());
    }
}

TEST_F(Queries, HullsAreAsLargeAsTheirPoints) {
    MakeHull();
    // The cube reaches to x = 1, so 5 - 1 = 4. A hull shrunk or blown up by some margin would fail
    // the millimetre.
    EXPECT_NEAR(Physics::RayCast({5, 0.3f, 0.2f}, -RIGHT)->distance, 4, 0.001f);
}

TEST_F(Queries, ABallThatStartsInTouchSeesWhatLiesBehind) {
    MakeShape({0, 0, 0});
    Collider& behind = MakeShape({0, -5, 0});
    // The ball's underside is at 0.9 - 0.5 = 0.4, already 0.1 inside the upper box, which is
    // therefore skipped. The lower box has its top at -4.5 and stops the middle at -4, which makes
    // a way of 4.9.
    const auto hit = Physics::SphereCast({0, 0.9f, 0}, 0.5f, DOWN, 50);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &behind);
    EXPECT_NEAR(hit->distance, 4.9f, 0.02f);
}

TEST_F(Queries, ChangesCountAtOnce) {
    RigidBody& body = MakeBody({0, 0, 0});
    // Asks whether anything stands in the column at x. Up to the last lines no frame runs between
    // a change and the question, so the query itself must take in the change.
    const auto isAt = [](float x) { return Physics::RayCast({x, 10, 0}, DOWN).has_value(); };
    EXPECT_TRUE(isAt(0));
    body.Object().SetPosition({20, 0, 0});
    EXPECT_TRUE(isAt(20) && !isAt(0));
    SceneObject& parent = app.Create("parent");
    body.Object().SetParent(&parent);
    parent.SetPosition({5, 0, 0});
    EXPECT_TRUE(isAt(25) && !isAt(20));
    parent.SetPosition({6, 0, 0});
    // The box now spans 25.5 to 26.5. The two points lie just inside its new right edge and just
    // outside its left one, so a shift of a single metre is noticed.
    EXPECT_TRUE(isAt(26.45f) && !isAt(25.45f));
    EXPECT_EQ(body.Object().Get<Collider>()->Bounds().center, Vector3(26, 0, 0));
    body.Object().SetActive(false);
    EXPECT_FALSE(isAt(26));
    body.Object().SetActive(true);
    parent.SetLocalScale({4, 1, 1});
    // The local x of 20 is stretched, too: 6 + 4 * 20 = 86. Half the width is 4 * 0.5 = 2, so 1.9
    // is still inside.
    EXPECT_TRUE(isAt(86 + 1.9f));
    body.Object().Get<BoxCollider>()->SetSize({0.1f, 1, 1});
    // Now half the width is 4 * 0.05 = 0.2.
    EXPECT_FALSE(isAt(86 + 1.9f));
    body.Object().SetPosition({0, 0, 0});
    // 100 m/s for one step of 0.02 s is 2 m, far more than the width of 0.4.
    body.SetVelocity({100, 0, 0});
    app.Frame();
    EXPECT_TRUE(isAt(2) && !isAt(0)); // a body that the step has moved
}

TEST_F(Queries, LayersAndTriggersChooseWhatIsSeen) {
    Collider& gate = MakeShape({0, 5, 0});
    gate.SetTrigger(true);
    Collider& hidden = MakeShape({0, 3, 0});
    hidden.Object().SetLayer(Layers::ParallelWorld);
    Collider& zone = MakeShape({0, 1, 0});
    zone.Object().SetLayer(Layers::CritZone);
    // Returns the nearest collider that passes both filters. The ray meets gate, hidden and zone
    // in this order.
    const auto first = [](std::uint32_t layers, Triggers triggers) {
        const auto hit = Physics::RayCast({0, 10, 0}, DOWN, 100, layers, triggers);
        return hit ? hit->collider.Get() : nullptr;
    };
    EXPECT_EQ(first(Layers::SEEN, Triggers::Hit), &gate);
    // The hidden one is nearer than the zone but skipped, as its layer is not among those in SEEN.
    EXPECT_EQ(first(Layers::SEEN, Triggers::Ignore), &zone);
    EXPECT_EQ(first(Layers::SEEN, Triggers::Only), &gate);
    EXPECT_EQ(first(Layers::Mask({"ParallelWorld"}), Triggers::Hit), &hidden);
    EXPECT_EQ(first(Layers::Mask({"CritZone"}), Triggers::Only), nullptr);
    // An unknown name adds no layer, so the mask finds nothing rather than everything.
    EXPECT_EQ(first(Layers::Mask({"no such layer"}), Triggers::Hit), nullptr);
}

TEST_F(Queries, PartsOfABodyAreFoundByTheirOwnLayer) {
    RigidBody& body = MakeBody({0, 0, 0});
    Collider& bumper = MakeShape({0, 2, 0}, &body.Object());
    bumper.Object().SetLayer(Layers::TankBumper);
    Collider& zone = MakeShape({0, 4, 0}, &body.Object());
    zone.Object().SetLayer(Layers::CritZone);
    // From the top down: zone, bumper, the body's own box. Belonging to one body does not merge
    // them into one hit.
    const auto hits = Physics::RayCastAll({0, 10, 0}, DOWN);
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_EQ(hits[0].collider, &zone);
    EXPECT_EQ(hits[1].collider, &bumper);
    EXPECT_EQ(hits[2].body, &body);
    // Zone and bumper are in the way, but a part on another layer neither counts nor blocks.
    EXPECT_EQ(Physics::RayCast({0, 10, 0}, DOWN, 50, Layers::Mask({"Default"}))->collider,
              body.Object().Get<Collider>());
    EXPECT_EQ(Physics::RayCast({0, 10, 0}, DOWN, 50, Layers::Mask({"TankBumper"}))->collider, &bumper);
}

TEST_F(Queries, EqualDistancesGiveTheLowerId) {
    Collider* last = nullptr;
    for (int i = 0; i < 8; ++i) {
        Collider& other = MakeShape({0, 0, 0});
        // Despite its name this keeps the first box made. The later ones lie exactly on it and
        // must not take its place, so that the answer does not depend on the order inside the
        // library.
        if (!last) last = &other;
        EXPECT_EQ(Physics::RayCast({0, 10, 0}, DOWN)->collider, last);
    }
    const auto hits = Physics::RayCastAll({0, 10, 0}, DOWN);
    ASSERT_EQ(hits.size(), 8u);
    // Strictly rising, so no collider is listed twice.
    for (int i = 1; i < 8; ++i) EXPECT_LT(hits[i - 1].collider->Id(), hits[i].collider->Id());
}

TEST_F(Queries, BadNumbersHitNothing) {
    MakeFloor();
    EXPECT_FALSE(Physics::RayCast({0, 1, 0}, {0, 0, 0}));
    EXPECT_FALSE(Physics::RayCast({0, 1, 0}, {NAN, -1, 0}));
    EXPECT_FALSE(Physics::RayCast({NAN, 1, 0}, DOWN));
    // A NaN has to be refused like a length that is not positive, though it fails every
    // comparison.
    for (const float length : {0.0f, -1.0f, NAN}) EXPECT_FALSE(Physics::RayCast({0, 1, 0}, DOWN, length));
    EXPECT_FALSE(Physics::SphereCast({0, 2, 0}, NAN, DOWN));
    EXPECT_FALSE(Physics::CheckSphere({0, NAN, 0}, 1));
    // Both ends are the same, so the line has no direction; the next one passes through the floor.
    EXPECT_FALSE(Physics::LineCast({0, 1, 0}, {0, 1, 0}));
    EXPECT_TRUE(Physics::LineCast({0, 1, 0}, {0, -1, 0}));
    EXPECT_NEAR(Physics::RayCast({3, 10, 3}, DOWN)->distance, 10, 0.02f); // 100 km long
}

TEST_F(Queries, OverlapsCountTouchNotNearness) {
    Collider& a = MakeShape({0, 0, 0});
    Collider& b = MakeShape<SphereCollider>({3, 0, 0});
    // The top of the box is at 0.5. A ball of 1 at 1.51 ends 1 cm above it, one at 1.49 reaches 1
    // cm into it; the sphere at x = 3 is just as high.
    EXPECT_FALSE(Physics::CheckSphere({0, 1.51f, 0}, 1));
    EXPECT_TRUE(Physics::CheckSphere({0, 1.49f, 0}, 1));
    EXPECT_FALSE(Physics::CheckSphere({3, 1.51f, 0}, 1));
    EXPECT_TRUE(Physics::CheckSphere({3, 1.49f, 0}, 1));
    // Spans x from 0 to 3 and so touches both; they are expected in the order in which they were
    // made.
    EXPECT_EQ(Physics::OverlapSphere({1.5f, 0, 0}, 1.5f), (std::vector<Collider*>{&a, &b}));
    // The underside is at 0.8 - 0.5 = 0.3, below the top of the box. The right end reaches x = 2,
    // but the sphere begins at 2.5. The next capsule goes on to 3 and touches both.
    EXPECT_EQ(Physics::OverlapCapsule({-1, 0.8f, 0}, {1.5f, 0.8f, 0}, 0.5f), std::vector<Collider*>{&a});
    EXPECT_TRUE(Physics::CheckCapsule({-1, 0.8f, 0}, {3, 0.8f, 0}, 0.5f));
    EXPECT_EQ(Physics::OverlapSphere({0, 0, 0}, 50, Layers::Mask({"Terrain"})), std::vector<Collider*>());
    // Many contacts with one mesh are one collider; far inside of its surface it touches nothing.
    auto& mesh = MakeShape<MeshCollider>({0, 50, 0});
    mesh.SetTriangles(MakeCube());
    // A radius of 1.3 passes through all six faces, which are 1 m from the middle, yet gives a
    // single entry.
    EXPECT_EQ(Physics::OverlapSphere({0, 50, 0}, 1.3f), std::vector<Collider*>{&mesh});
}

TEST_F(Queries, ACapsuleTouchesEveryShapeWithItsSideAndItsEnds) {
    for (const auto make : {MakeMesh, MakeHull, MakeGround, MakeOne<BoxCollider>}) {
        Collider& collider = make();
        const float top = Physics::RayCast({0.3f, 9, 0.2f}, DOWN)->point.y;
        for (const float gap : {-0.02f, 0.02f}) {
            // The middle of the lower end: exactly touching would be top + 0.25, and gap puts it 2
            // cm deeper or higher.
            const float y = top + 0.25f + gap;
            // Upright it stands on its end, in the next line it lies on its side across the shape.
            // Both must touch for the negative gap and miss for the positive one.
            EXPECT_EQ(Physics::CheckCapsule({0.3f, y, 0.2f}, {0.3f, y + 3, 0.2f}, 0.25f), gap < 0) << top;
            EXPECT_EQ(Physics::CheckCapsule({-4, y, 0.2f}, {4, y, 0.3f}, 0.25f), gap < 0) << top;
        }
        // A thin one that passes through, with both ends in the open.
        EXPECT_TRUE(Physics::CheckCapsule({0.3f, 9, 0.2f}, {0.3f, -9, 0.2f}, 0.01f));
        const SceneObject* root = &collider.Object();
        // The same kind of passage finds nothing when the collider's object is in the list of
        // those to leave out.
        EXPECT_FALSE(Physics::CheckCapsule({0, 9, 0}, {0, -9, 0}, 0.01f, Layers::SEEN, Triggers::Hit, {&root, 1}));
        DestroyNow(collider.Object());
    }
}

TEST_F(Queries, ACollidersOwnAnswers) {
    auto& mesh = MakeShape<MeshCollider>({10, 0, 0});
    mesh.SetTriangles(MakeCube());
    mesh.Object().SetLocalScale({2, 1, 2});
    const auto hit = mesh.RayCast({10.5f, 9, 0.3f}, DOWN, 20);
    ASSERT_TRUE(hit);
    Vector3 again{0};
    for (int i = 0; i < 3; ++i) {
        // The weights say how much each corner of the triangle counts at the hit. The corners are
        // in the mesh's own space, so they go through the scaled transform before the sum is
        // compared with the point in the world.
        again += mesh.Object().PointToWorld(mesh.Triangles()->Triangle(hit->triangle)[i]) * hit->weights[i];
    }
    EXPECT_LT(glm::distance(again, hit->point), 0.001f);
    // The scaled mesh spans x from 8 to 12, so this ray passes beside it.
    EXPECT_FALSE(mesh.RayCast({0, 9, 0}, DOWN, 20));

    Collider& box = MakeShape({0, 0, 0});
    EXPECT_LT(glm::distance(box.ClosestPoint({3, 0.2f, 0}), {0.5f, 0.2f, 0}), 0.001f);
    // A point inside is its own nearest point, which makes its distance 0.
    EXPECT_EQ(box.ClosestPoint({0.1f, 0.2f, 0}), Vector3(0.1f, 0.2f, 0));
    EXPECT_NE(box.Id(), mesh.Id());
}

} // namespace
