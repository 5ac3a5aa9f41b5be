/*
 * Exercises the helpers that search, sort, measure and move scene objects, most of them on a
 * "Tank" object that each test fills with its own children. Components that follow a target are
 * driven by running frames, while the plain functions are checked directly. Names, positions and
 * angles are chosen so that a wrong order, axis or sign gives a different result.
 */
#include "game/core/scene/TransformExtensions.h"

#include <gmock/gmock.h>

#include "engine/content/Content.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Shapes.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/RegisterGame.h"
#include "game/core/scene/ComponentExtensions.h"
#include "game/core/scene/MoverToTarget.h"
#include "game/core/scene/SynchronisePosition.h"
#include "game/core/scene/TransformAndDirectionFunctions.h"
#include "game/core/scene/Vector3Extensions.h"
#include "game/core/scene/Vector3Rotations.h"
#include "game/core/time/FPSCalculatorBase.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;
using ::testing::ElementsAre;

class TransformExtensionsTest : public AppFixture {
protected:
    static std::vector<std::string> Names(const std::vector<SceneObject*>& objects) {
        std::vector<std::string> names;
        for (const SceneObject* object : objects) names.push_back(object->name);
        return names;
    }

    SceneObject& tank = app.Create("Tank");
};

TEST_F(TransformExtensionsTest, SearchesReachTheWholeSubtree) {
    using namespace TransformExtensions;
    SceneObject& front = app.Create("FrontWheel", &tank);
    SceneObject& axle = app.Create("Axle", &tank);
    // Inactive objects must be found as well.
    app.Create("WheelFL", &axle).SetActive(false);
    // The starting object is part of the result, and parents come before their children.
    EXPECT_THAT(Names(GetAllChildrenRecursively(tank)), ElementsAre("Tank", "FrontWheel", "Axle", "WheelFL"));
    // This search matches the beginning of a name, so "FrontWheel" is left out; the Contains
    // variant below accepts the text anywhere.
    EXPECT_THAT(Names(FindChildsInHierarchyByPartOfName(tank, "Wheel")), ElementsAre("WheelFL"));
    EXPECT_THAT(Names(FindChildsInHierarchyContains(tank, "Wheel")), ElementsAre("FrontWheel", "WheelFL"));
    EXPECT_THAT(Names(FindChildsInHierarchy(tank, "Tank")), ElementsAre("Tank"));
    // The nearest parent comes first, and the object itself isn't included.
    EXPECT_THAT(Names(GetAllParentsRecursively(*axle.Child("WheelFL"))), ElementsAre("Axle", "Tank"));
    EXPECT_EQ(FindInParents(front, "Tank"), &tank);
    // The search begins at the parent, so an object doesn't find itself.
    EXPECT_EQ(FindInParents(tank, "Tank"), nullptr);
    app.Create("Nut", axle.Child("WheelFL"));
    EXPECT_TRUE(tank.FindBelow("WheelFL/Nut"));

    DestroyChildren(tank);
    // The children are gone without a frame having run.
    EXPECT_EQ(tank.ChildCount(), 0);
}

TEST_F(TransformExtensionsTest, SortsByNameAndFolder) {
    for (const char* name : {"C", "B", "A"}) app.Create(name, &tank);
    app.Create("y", tank.Child("B"));
    app.Create("x", tank.Child("B"));
    // The first flag puts objects with children ahead of the rest, the second sorts ascending: "B"
    // leads because it has children, then "A" and "C". The sort also reaches into "B".
    TransformExtensions::SortRecursively(tank, true, true);
    EXPECT_THAT(Names(tank.Children()), ElementsAre("B", "A", "C"));
    EXPECT_THAT(Names(tank.Child("B")->Children()), ElementsAre("x", "y"));
    TransformExtensions::SortRecursively(tank, false, true);
    EXPECT_THAT(Names(tank.Children()), ElementsAre("A", "B", "C"));
    // The children stand as A, B, C at this point, so the reversed order comes from this call and
    // not from the order of creation.
    TransformExtensions::SortRecursively(tank, false, false);
    EXPECT_THAT(Names(tank.Children()), ElementsAre("C", "B", "A"));
}

TEST_F(TransformExtensionsTest, BringsInterfaceForward) {
    auto& label = app.Create("label", &tank).Add<Ui2dTextMesh>();
    auto& sprite = app.Create("sprite", &label.Object()).Add<Ui2dSprite>();
    auto& box = sprite.Object().Add<BoxCollider>();
    // The two calls use different amounts and opposite flags. If either reached the wrong kind of
    // component, an order or the collider's depth would come out as 23 instead of 20 or 3.
    TransformExtensions::AddToSortingOrderRecursively(&tank, 20, true, true, false);
    TransformExtensions::AddToSortingOrderRecursively(&tank, 3, false, false, true);
    EXPECT_EQ(label.sortingOrder, 20);
    EXPECT_EQ(sprite.sortingOrder, 20);
    EXPECT_EQ(box.Center(), Vector3(0, 0, 3));
}

TEST_F(TransformExtensionsTest, BoundsOfWhatIsSeen) {
    tank.SetPosition({5, 0, 0});
    // With nothing to measure, the bounds sit at the object's own position and the problem is
    // logged.
    EXPECT_EQ(TransformExtensions::GetGlobalBounds(tank).center, Vector3(5, 0, 0));
    EXPECT_TRUE(app.log.Has("ни одного Mesh"));
    app.Create("smoke", &tank).Add<ParticleSystem>();
    // A particle system alone adds no extent; this case has its own log message.
    EXPECT_EQ(TransformExtensions::GetGlobalBounds(tank).extents, Vector3(0));
    EXPECT_TRUE(app.log.Has("получился пустой"));

    for (const float x : {100.f, 300.f}) {
        SceneObject& box = app.Create(x > 200 ? "Shadow" : "Body", &tank);
        box.SetPosition({x, 0, 0});
        box.Add<Ui2dTextMesh>().SetText("O");
    }
    const Bounds whole = TransformExtensions::GetGlobalBounds(tank);
    // The tank stands at x = 5, so its own position must not be mixed into the bounds once there
    // is something visible.
    EXPECT_GT(whole.Min().x, 50);
    EXPECT_GT(whole.Max().x, 250);
    // The object is called "Shadow", so exclusion ignores case. Without it the right edge falls
    // from around 300 to around 100.
    const std::vector<std::string> excluded{"SHADOW"};
    EXPECT_LT(TransformExtensions::GetGlobalBounds(tank, excluded).Max().x, 150);
}

TEST_F(TransformExtensionsTest, FollowsAnother) {
    SceneObject& target = app.Create("target");
    target.SetPosition({1, 2, 3});
    auto& follower = tank.Add<SynchronisePosition>();
    follower._synchronisationType = SynchronisePosition::SynchronisationType::EveryFrame;
    follower._yAxisSynchronisation = false;
    // A frame without a target has to pass without trouble.
    app.Frame();
    follower.SetTarget(&target);
    app.Frame();
    // The y axis is switched off, so the tank keeps its height of 0 while x and z follow.
    EXPECT_EQ(tank.Position(), Vector3(1, 0, 3));

    SceneObject& moved = app.Create("moved");
    moved.SetPosition({1, 12, 3});
    auto& mover = app.Create("mover").Add<MoverToTarget>();
    mover._forMoveTransform = &moved;
    mover._targetTransform = &target;
    // The distance to the target is taken in this frame: (1, 12, 3) - (1, 2, 3) = (0, 10, 0).
    // Moving the target earlier would change the offset that is kept.
    app.Frame();
    target.SetPosition({0, 0, 0});
    app.Frame();
    EXPECT_EQ(moved.Position(), Vector3(0, 10, 0));
}

TEST_F(TransformExtensionsTest, NamedDirectionsTurnWithTheObject) {
    using Direct = TransformAndDirectionFunctions::Direct;
    tank.SetAngles({0, 90, 0});
    const auto direct = [&](Direct name) {
        return TransformAndDirectionFunctions::GetCustomDirectForTransform(tank, name);
    };
    // A quarter turn about y carries forward from +z to +x and left from -x to +z. Rotation leaves
    // small float errors, hence the tolerant comparison.
    EXPECT_TRUE(NearlyEqual(direct(Direct::forward), Vector3(1, 0, 0)));
    EXPECT_TRUE(NearlyEqual(direct(Direct::left), Vector3(0, 0, 1)));
    EXPECT_EQ(direct(Direct::None), Vector3(0));
    EXPECT_TRUE(app.log.Has("None не поддерживается"));
}

TEST_F(TransformExtensionsTest, VectorsAreFlattenedAndTurned) {
    // The height is dropped before scaling to length 1, so (0, 7, -2) becomes (0, 0, -2) and then
    // (0, 0, -1).
    EXPECT_EQ(Vector3Extensions::GetHorizontalIdentity({0, 7, -2}), Vector3(0, 0, -1));
    // A vector without height has no vertical direction; the result is zero, not a division by
    // zero.
    EXPECT_EQ(Vector3Extensions::GetVerticalIdentity({3, 0, 1}), Vector3(0));
    // The offset from the pivot, (1, 0, 0), turns to (0, 0, -1), and adding the pivot back gives
    // (1, 0, -1).
    EXPECT_TRUE(
        NearlyEqual(Vector3Extensions::RotatePointAroundPivot({2, 0, 0}, {1, 0, 0}, {0, 90, 0}), Vector3(1, 0, -1)));
}

TEST_F(TransformExtensionsTest, ARandomTurnGoesEitherWay) {
    bool wentLeft = false;
    bool wentRight = false;
    for (int i = 0; i < 50; ++i) {
        const Vector3 turned = Vector3Rotations::LasyPotatrOnSharpAngleInXzPlane({3, 0, 4}, 1, 1);
        // With these arguments the result is at a right angle to the input, so it points along (4,
        // 0, -3) or (-4, 0, 3) and the sign of x tells the side.
        EXPECT_NEAR(glm::dot(turned, Vector3(3, 0, 4)), 0, 1e-5);
        (turned.x < 0 ? wentLeft : wentRight) = true;
    }
    // If both sides are equally likely, 50 turns all going one way has a chance of 1 in 2^49.
    EXPECT_TRUE(wentLeft && wentRight);
}

TEST_F(TransformExtensionsTest, ARemovedComponentIsGoneAtOnce) {
    const Ref<BoxCollider> box(&tank.Add<BoxCollider>());
    EXPECT_TRUE(TransformExtensions::RemoveComponent<BoxCollider>(tank));
    // The reference is empty without a frame in between, so a caller can add a replacement
    // straight away.
    EXPECT_FALSE(box);
    EXPECT_FALSE(TransformExtensions::RemoveComponent<BoxCollider>(tank));
}

TEST_F(TransformExtensionsTest, AComponentIsCopiedOntoTheOneOfItsVeryClass) {
    // Deliberately absent from the registered types, which is what makes the last copy fail.
    struct Derived : FPSCalculatorBase {};
    RegisterGame(app.Use<Content>().types);
    auto& original = app.Create("original").Add<FPSCalculatorBase>();
    SceneObject& destination = app.Create("destination");
    // Added first, so a lookup by base class alone would find this one and copy onto the wrong
    // component.
    const Derived& derived = destination.Add<Derived>();
    // The first pass has to add a component, the second has to reuse it; the count stays at 2 in
    // both.
    for (const int interval : {3, 7}) {
        original.refreshInterval = interval;
        const Component* copy = ComponentExtensions::CopyComponent(destination, original);
        const auto all = destination.GetAll<FPSCalculatorBase>();
        ASSERT_EQ(all.size(), 2u);
        EXPECT_EQ(copy, all[1]);
        EXPECT_EQ(all[1]->refreshInterval, interval);
    }
    EXPECT_EQ(ComponentExtensions::CopyComponent(original.Object(), derived), nullptr) << "content does not know it";
    EXPECT_TRUE(app.log.Has("Can't copy a "));
}
