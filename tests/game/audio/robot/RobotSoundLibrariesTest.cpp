/*
 * Fills the sound libraries by hand with two clips, `usual` as the default and `own` for one case,
 * and checks which of them each lookup returns. The lookups differ when a case has no clip of its
 * own: steps and ordinary weapons fall back to the default, while collisions return nothing.
 */
#include "game/audio/SoundFixture.h"
#include "game/audio/robot/CollisionSoundsLibrary.h"
#include "game/audio/robot/StepSoundLibrary.h"
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"
#include "game/data/VehicleClass.h"
#include "game/data/catalogue/ConsumableInfo.h"

using namespace engine;
using namespace game;

namespace {

class RobotSoundLibrariesTest : public SoundFixture {
protected:
    const Clip usual = Sound("sounds/Click");
    const Clip own = Sound("sounds/Back");
};

TEST_F(RobotSoundLibrariesTest, AClassWithoutStepsTakesTheDefault) {
    StepSoundLibrary steps;
    steps.defaultStepSound = usual;
    steps.soundForBigClass = {own};
    EXPECT_EQ(steps.GetClipForPlayingByVehicleClass(VehicleClass::Big), own);
    EXPECT_EQ(steps.GetClipForPlayingByVehicleClass(VehicleClass::Medium), usual);
    EXPECT_EQ(steps.GetClipForPlayingByVehicleClass(VehicleClass::None), usual);
    // Both Medium and None get the default, but only None, which is no real class, is logged.
    EXPECT_EQ(app.log.Count("StepSoundLibrary.GetClipForPlayingByVehicleClass(VehicleClass.None)"), 1);
}

TEST_F(RobotSoundLibrariesTest, ACollisionSoundsLikeWhatWasHit) {
    using enum ColliderMark::MaterialType;
    CollisionSoundsLibrary collisions;
    collisions.soundForMetallAndRockCollision = {own};
    EXPECT_EQ(collisions.GetClipForPlayingCollisionObjectsType(Wood, Rock), own);
    // The order matters: the second material chooses the list. Wood has none here, so the result
    // is empty.
    EXPECT_FALSE(collisions.GetClipForPlayingCollisionObjectsType(Rock, Wood));
}

TEST_F(RobotSoundLibrariesTest, OnlyDronesAndMissilesAmongTheSuperWeaponsReload) {
    WeaponReloadSoundsLibrary reloads;
    reloads.defaultWeponReloadSoud = usual;
    reloads.soundForAllDrones = reloads.soundForUniquePowerGun = {own};
    EXPECT_EQ(reloads.GetClipForPlayingByUsualWeaponType(UsualWeaponTypes::UniquePowerGun), own);
    EXPECT_EQ(reloads.GetClipForPlayingByUsualWeaponType(UsualWeaponTypes::UniqueMachineGun), usual);
    EXPECT_EQ(reloads.GetClipForPlayingBySuperWeaponType(SuperWeaponType::Drone), own);
    EXPECT_EQ(reloads.GetClipForPlayingBySuperWeaponType(SuperWeaponType::ATGW), usual);
    // The default is set, yet this weapon gets no clip at all, while the missile above falls back
    // to it.
    EXPECT_FALSE(reloads.GetClipForPlayingBySuperWeaponType(SuperWeaponType::AGS));
}

} // namespace
