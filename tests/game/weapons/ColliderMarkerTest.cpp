/*
 * Builds a small tree of scene objects with materials set at different levels and checks which one
 * the marker reports for each collider. The tree has to be complete before the marker does its
 * heavy work, and the marks are read after that.
 */
#include "engine/physics/BoxCollider.h"
#include "game/weapons/shells/ColliderMarker.h"
#include "game/weapons/shells/ColliderMaterialTypeInfo.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

using ColliderMarks = AppFixture;

TEST_F(ColliderMarks, TheNearestWordOnAMaterialHolds) {
    using enum ColliderMark::MaterialType;
    SceneObject& barn = App::Current().Create("Barn");
    SceneObject& base = App::Current().Create("Base", &barn);
    auto& wooden = barn.Add<ColliderMaterialTypeInfoBakeGroup>();
    wooden.materialType = Wood;
    // Parts on the terrain layer are left out of the group, which is why the floor below is not
    // Wood.
    wooden.ignoreMask = Layers::Bit(Layers::Terrain);
    // Base lies under Barn, so its stone has two groups above it and the closer one decides.
    base.Add<ColliderMaterialTypeInfoBakeGroup>().materialType = Rock;
    const auto part = [](SceneObject& parent) -> Collider& {
        return App::Current().Create("Part", &parent).Add<BoxCollider>();
    };
    const Collider &wall = part(barn), &stone = part(base), &hinge = part(barn), &floor = part(barn);
    // A material on the part itself outranks the group of its parent.
    hinge.Object().Add<ColliderMaterialTypeInfo>().materialType = Metal;
    floor.Object().SetLayer(Layers::Terrain);

    ColliderMarker marker;
    marker.CallAllHeavyOperaions();
    EXPECT_EQ(marker.GetMarkByCollider(wall).ColliderMaterial, Wood);
    EXPECT_EQ(marker.GetMarkByCollider(stone).ColliderMaterial, Rock);
    EXPECT_EQ(marker.GetMarkByCollider(hinge).ColliderMaterial, Metal);
    EXPECT_EQ(marker.GetMarkByCollider(floor).ColliderMaterial, Ground);
}

} // namespace
