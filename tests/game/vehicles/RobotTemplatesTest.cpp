/*
 * Loads the battle template and the bot template of each vehicle in the catalogue and holds them
 * against the catalogue, the speed table that the template refers to and the weapon table. A
 * player joins first, because all content is loaded within the scope of his game. A missing table,
 * template or row ends the test at an assertion, since the lines after it dereference what was
 * found.
 */
#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "game/data/ModuleType.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/vehicles/RobotFixture.h"
#include "game/vehicles/robot/RobotToWeaponTypeMap.h"
#include "game/vehicles/robot/RobotsSpeedTable.h"
#include "game/weapons/guns/WeaponCreatorFromTemplateToRootPoint.h"
#include "game/weapons/guns/WeaponZGM.h"

using namespace engine;
using namespace game;

namespace {

using RobotTemplates = RobotFixture;

TEST_F(RobotTemplates, AgreeWithTheCatalogueAndTheTables) {
    constexpr float STRONGEST_BOOST = 1.5f;
    Player& player = JoinAtDesk();
    const App::Scope scope(player.Game());
    const auto weaponTable = Content::Load<RobotToWeaponTypeMap>("gathmor/hangar/RobotWeapons");
    ASSERT_TRUE(weaponTable);
    for (const auto& [id, info] : *GameData::vehicleInfos) {
        using enum VehicleInfo::VehicleParameter;
        // The upgrades of the highest level give the upper bounds. The speed takes the primary
        // gain of the engine and the secondary one of the tracks, the turret the other way round.
        const auto* engine = info->FindUpgrade(ModuleType::Engine, info->ModuleUpgradesMaxLevel(ModuleType::Engine));
        const auto* tracks = info->FindUpgrade(ModuleType::Tracks, info->ModuleUpgradesMaxLevel(ModuleType::Tracks));
        const float slowest = info->BaseParameter(Speed);
        // The boost multiplies the upgraded speed, not just the base: 50 with gains of 6 and 4
        // would come to 90.
        const float fastest = (slowest + engine->primaryGain + tracks->secondaryGain) * STRONGEST_BOOST;
        const float quickestTurn =
            info->BaseParameter(TurretRotationSpeed) + tracks->primaryGain + engine->secondaryGain;
        EXPECT_LE(quickestTurn, 100) << id; // percent of the camera's

        for (const std::string& name : {info->TemplateNameBattle(), info->TemplateNameBot()}) {
            SCOPED_TRACE(name);
            const auto robot = Content::Load<RobotController>("gathmor/vehicles/" + name);
            ASSERT_TRUE(robot);
            ASSERT_EQ(robot->id, id);
            const RobotSpeedContainer borders = robot->RobotsSpeeds->GetRobotSpeedData(id);
            const Animator& animator = *robot->Object().Get<Animator>();
            // The lower border is the pace of the walk clip itself, so changing the clip or the
            // animator's speed means changing the table too.
            EXPECT_FLOAT_EQ(animator.graph->states["Walk"].clip->rootVelocity.z * animator.speed,
                            borders.MinAnimationSpeed);
            EXPECT_FLOAT_EQ(borders.MaxAnimationSpeed, 2 * borders.MinAnimationSpeed);
            // The ratio brings catalogue speeds into the unit of the borders. The unimproved robot
            // must not fall below the lower one, nor the boosted one exceed the upper.
            EXPECT_GE(slowest / RobotController::ZGM_SPEED_RATIO, borders.MinAnimationSpeed);
            EXPECT_LE(fastest / RobotController::ZGM_SPEED_RATIO, borders.MaxAnimationSpeed);

            const auto row = std::ranges::find(weaponTable->robotsWeaponMap, id, &RobotWeaponBundle::RobotID);
            ASSERT_NE(row, weaponTable->robotsWeaponMap.end());
            const auto& mounts = *robot->Object().GetBelow<WeaponCreatorFromTemplateToRootPoint>();
            EXPECT_EQ(mounts.leftWeapon.Weapon->type, row->WeaponType);
            EXPECT_EQ(mounts.rightWeapon.Weapon->type, row->WeaponType);
            EXPECT_FALSE(mounts.leftWeapon.Weapon->ShotSounds.empty());
        }
    }
}

} // namespace
