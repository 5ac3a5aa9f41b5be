/*
 * Checks how robots look: their meshes, camouflages, decal blocks, stickers and special objects in
 * the hangar, then outlines, damage effects and steps in battle. HangarModel shows a model with
 * its kit in one player's game and reads colours and blocks back from the object tree. RobotLooks
 * takes a player from the hangar into battle and often looks at the robot through another player's
 * game. Painting and loading take time, so most checks come after the stage has run for a while.
 */
#include "engine/content/Content.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Quality.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/data/GraphicsLevel.h"
#include "game/data/catalogue/PatternTextureParams.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/PurchasedPattern.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/HangarVehicleCamParams.h"
#include "game/vehicles/RobotFixture.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/cosmetics/StickerKit.h"
#include "game/vehicles/cosmetics/VehicleMarker.h"
#include "game/vehicles/details/WigglesEffect.h"
#include "game/vehicles/robot/RobotController.h"
#include "game/weapons/guns/WeaponCreatorFromTemplateToRootPoint.h"
#include "game/weapons/guns/WeaponZGM.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

constexpr int FOREST = 1, DESERT = 2;
// The id of a decal whose kit has a block at each of the three points.
constexpr int THREE_BLUE_BLOCKS = 4;

// Gives the material worn at the moment of the call. A repaint can put another one in its place,
// so ask again after each change instead of keeping the result. The part must exist below the
// model and have a renderer.
Asset<Material> WornBy(const SceneObject& model, std::string_view part) {
    return model.FindBelow(part)->Get<Renderer>()->SharedMaterial();
}

// The tests compare this with "_Color1", so that key has to be the first in
// PropertyKeysToColors().
Color FirstColorOfPattern(int id) {
    return (*GameData::patternTextureParams)[id]->PropertyKeysToColors().begin()->second;
}

// Names come in the order of BlockPoints(), and unset points are skipped. A point that a kit
// leaves free can hold an object named "BlockNone", which is listed too.
std::vector<std::string> BlocksOf(const BodykitController& bodykit) {
    std::vector<std::string> names;
    for (const auto& point : bodykit.BlockPoints()) {
        if (!point) continue;
        for (const SceneObject* block : point->Children()) names.push_back(block->name);
    }
    return names;
}

class HangarModel : public RobotFixture {
protected:
    // Both bundles have to be there before a test starts: Show and the comparison with the battle
    // models use Content::Load, which returns its asset directly instead of waiting for a task.
    void SetUp() override {
        const auto load =
            StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("vehicleshangar", "01_ZGM_hangar"));
        const auto battleLoad =
            StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("vehicles", "01_ZGM_battle"));
        stage.Await("the bundles", [&] { return load.IsDone() && battleLoad.IsDone(); });
    }
    BodykitController& Show(int vehicleId) {
        const std::string name = (*GameData::vehicleInfos)[vehicleId]->TemplateNameHangar();
        auto& bodykit = Content::Instantiate(Content::Load<BodykitController>("gathmor/vehicleshangar/" + name));
        // The id is set before the special objects are loaded, as which ones appear depends on the
        // vehicle.
        bodykit.VehicleId = vehicleId;
        // Has to happen before anything is painted, so that the materials noted as default are the
        // ones the model came with. Removing a paint leads back to them.
        bodykit.RefreshDefaultMaterials();
        const auto loading = StartTask(bodykit.SpecialObjectsLoading());
        // Special objects arrive through a task. Without this wait a test could look for them too
        // early.
        stage.Await("special objects", [&] { return loading.IsDone(); });
        return bodykit;
    }
    static Color ColorOf(const BodykitController& bodykit, std::string_view part = "Mesh_Body") {
        return WornBy(bodykit.Object(), part)->GetColor("_Color1");
    }

    Player& player = AddInHangar();
    // Makes the player's game the current App for the whole test, so that GameData, ProfileInfo
    // and Content can be used outside In. It must stay below `player`, as members are initialized
    // in order and this one needs the game.
    const App::Scope scope{player.Game()};
};

TEST_F(HangarModel, EachRobotHasItsOwnChestAndLooksAsInBattle) {
    std::set<const Mesh*> chests;
    for (const auto& [id, info] : *GameData::vehicleInfos) {
        SCOPED_TRACE(id);
        const auto shown =
            Content::Load<HangarVehicleCamParams>("gathmor/vehicleshangar/" + info->TemplateNameHangar());
        const auto fighting = Content::Load<SceneObject>("gathmor/vehicles/" + info->TemplateNameBattle());
        const auto meshOf = [](const SceneObject& model, const char* part) {
            return model.FindBelow(part)->Get<MeshRenderer>()->mesh.Get();
        };
        // The insertion fails when another vehicle has already brought the same mesh, so each
        // robot needs a chest of its own.
        EXPECT_TRUE(chests.insert(meshOf(*fighting, "Mesh_Body")).second);
        EXPECT_EQ(meshOf(shown->Object(), "Mesh_Body"), meshOf(*fighting, "Mesh_Body"));
        // The hangar model has its guns built in, while the battle model gets them from a weapon
        // template, so the left hand is compared with the mesh of the left weapon.
        EXPECT_EQ(meshOf(shown->Object(), "HandL"),
                  meshOf(fighting->GetBelow<WeaponCreatorFromTemplateToRootPoint>()->leftWeapon.Weapon->Object(),
                         "Mesh_Gun"));

        std::size_t corners = 0;
        for (const MeshRenderer* part : shown->Object().GetAllBelow<MeshRenderer>()) {
            // The corners can be counted only once the mesh is built. Three make a triangle, so
            // the whole model has to stay under 15,000 corners.
            part->mesh->Build();
            corners += part->mesh->submeshes[0].size();
        }
        EXPECT_LT(corners / 3, 5000u);
    }
}

TEST_F(HangarModel, APreviewPaintsAllButIgnoredPartsAndEndsWithItsPage) {
    BodykitController& bodykit = Show(1);
    const Color factoryColor = ColorOf(bodykit);
    // The tag is set before the pattern is chosen, so the painting passes this part over and it
    // keeps its factory colour.
    bodykit.Object().FindBelow("Hips")->tag = "IgnoreMaterial";

    Dispatcher::Send(EventId::PatternSelected, EventInfo_I(DESERT));
    Dispatcher::Send(EventId::DecalSelected, EventInfo_I(1));
    stage.RunFor(0.5);
    EXPECT_EQ(ColorOf(bodykit), FirstColorOfPattern(DESERT));
    EXPECT_EQ(ColorOf(bodykit, "HandL"), FirstColorOfPattern(DESERT));
    EXPECT_EQ(ColorOf(bodykit, "Hips"), factoryColor);
    // Decal 1 has a single block; the two other points get the empty one.
    EXPECT_THAT(BlocksOf(bodykit), ElementsAre("BlockBigGreen", "BlockNone", "BlockNone"));

    bodykit.RefreshDefaultMaterials(); // as after a change of the graphics level: it sees painted materials
    // Leaving the shop ends the preview. Nothing is installed on this vehicle, so it returns to
    // the factory colour, camouflage 0 and no blocks.
    Dispatcher::Send(EventId::PageChanged, EventInfo_U({"PatternShop", "MainMenu"}));
    EXPECT_EQ(ColorOf(bodykit), factoryColor);
    EXPECT_EQ(bodykit.CurrentCamoId(), 0);
    EXPECT_THAT(BlocksOf(bodykit), testing::IsEmpty());
}

TEST_F(HangarModel, OnlyTheNewestOfQuickDrawingsIsShown) {
    BodykitController& bodykit = Show(1);
    const Color factoryColor = ColorOf(bodykit);
    // All three drawings start before any has finished. Whichever finishes first, the last one
    // asked for must win.
    for (const int id : {FOREST, DESERT, FOREST}) bodykit.DrawCamouflage(id);
    stage.RunFor(0.5);
    EXPECT_EQ(ColorOf(bodykit), FirstColorOfPattern(FOREST));
    // The first and the third drawing use the same catalogue entry. Giving up the first must not
    // take away the mask that the third one needs.
    EXPECT_TRUE((*GameData::patternTextureParams)[FOREST]->textureMask);

    // Id 0 stands for no camouflage, so it also has to win over the drawing of 3 that was just
    // started.
    for (const int id : {3, 0}) bodykit.DrawCamouflage(id);
    stage.RunFor(0.5);
    EXPECT_EQ(ColorOf(bodykit), factoryColor);
}

TEST_F(HangarModel, ACamouflageComesOffWhenItsTimeIsOver) {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // The duration is in hours: 3.0 / 3600 is three seconds, so it runs out within the five
    // seconds below.
    upgrades->ownedCamouflages[FOREST] = std::make_shared<PurchasedPattern>(FOREST, 3.0 / 3600);
    upgrades->SetCamouflageById(FOREST);
    BodykitController& bodykit = Show(1);
    bodykit.UpdateByInstalledBodykits();
    // Subscribed before the time is over, since the log hears only what is sent from then on.
    const EventLog& log = Listen(player, {EventId::PatternExpired});
    EXPECT_EQ(bodykit.CurrentCamoId(), FOREST);
    stage.RunFor(5);
    EXPECT_EQ(bodykit.CurrentCamoId(), 0);
    EXPECT_FALSE(log.heard.empty());
}

TEST_F(HangarModel, KitsOfOneAndTwoBlocksTakeTheirOwnPointsAndAnUnknownDecalNone) {
    BodykitController& bodykit = Show(1);
    // Fresh, empty points, so that the children counted below can come only from the decals drawn
    // here.
    for (auto* point : {&bodykit.PointForSoloBlock, &bodykit.PointForLeftBlockDual, &bodykit.PointForRightBlockDual})
        *point = &player.Game().Create("Point", &bodykit.Object());
    bodykit.DrawDecal(1);
    EXPECT_EQ(bodykit.PointForSoloBlock->Child(0)->name, "BlockBigGreen");
    bodykit.DrawDecal(2);
    EXPECT_THAT(BlocksOf(bodykit), ElementsAre("BlockNone", "BlockSmallBlue", "BlockSmallBlue"));
    // One child, not two: the block of the kit before has been removed when the new one is placed.
    EXPECT_EQ(bodykit.PointForLeftBlockDual->ChildCount(), 1);
    // An id that is not in the catalogue clears the blocks of the last kit and logs one error.
    bodykit.DrawDecal(99);
    EXPECT_THAT(BlocksOf(bodykit), testing::IsEmpty());
    EXPECT_EQ(ExcuseErrors("(decalId = 99)"), 1u);
}

TEST_F(HangarModel, ASpecialObjectWithAFlagWaitsForTheServer) {
    // Vehicle 21 shows its banner without any flag. Vehicle 1 has a special object only while
    // "isHoliday" is true, and a new model is made after the change because the flag is read
    // during loading.
    EXPECT_TRUE(Show(21).Object().FindBelow("SpecialObject_Banner"));
    EXPECT_FALSE(Show(1).HasSpecialObjects());
    GameData::offerCheckboxes->insert_or_assign("isHoliday", true);
    EXPECT_TRUE(Show(1).HasSpecialObjects());
}

TEST_F(HangarModel, IdsAndNamesOfUniqueKitsIncludeTheVehicle) {
    EXPECT_EQ(BodykitController::GetCorrectedCamoId(999, 7), 999);
    // For a unique camouflage the thousands are kept and the rest is replaced by the vehicle: 3012
    // for vehicle 7 becomes 3000 + 7. The 999 above is an ordinary id and stays.
    EXPECT_EQ(BodykitController::GetCorrectedCamoId(3012, 7), 3007);
    // Ordinary ids are padded to two digits, while a unique one gets a further two-digit number
    // after an underscore.
    EXPECT_EQ(BodykitController::GetStickerNameById(7), "07");
    EXPECT_EQ(BodykitController::GetStickerNameById(1002), "1002_01");
}

TEST_F(HangarModel, StickersAreGroupedByTheNumberInTheirNames) {
    SceneObject& model = player.Game().Create("Stickers_Body");
    // These six names make two kits: number 12, written in either case, with two objects, and
    // number 3. The others open no kit of their own.
    for (const char* name : {"Stickers_12", "stickers_12", "Stickers_3", "Stickers_3_4", "Stickers_", "7"})
        player.Game().Create(name, &model);
    const auto kits = StickerKitZR::ParseList(model);
    ASSERT_EQ(kits.size(), 2u);
    EXPECT_EQ(kits[0].transforms.size(), 2u);
    // Each kit is given the chosen number and decides for itself: the one for 12 hides its
    // objects, the one for 3 shows them.
    for (const StickerKitZR& kit : kits) kit.TryActivate(3);
    EXPECT_FALSE(model.Child("stickers_12")->IsActive());
    EXPECT_TRUE(model.Child("Stickers_3")->IsActive());
}

TEST_F(HangarModel, AGunWigglesUntilASecondAfterItsLastShot) {
    auto& wiggles = player.Game().Create("Gun").Add<WigglesEffect>();
    // Samples after every fixed step and keeps the largest z, because a single look at the end
    // could fall between two kicks. A result of 0 means that the gun did not move forward at all
    // in that time.
    const auto farthestIn = [&](double seconds) {
        float farthest = 0;
        for (double time = 0; time < seconds; time += Time::FIXED_DELTA) {
            stage.RunFor(Time::FIXED_DELTA);
            farthest = std::max(farthest, wiggles.Object().LocalPosition().z);
        }
        return farthest;
    };
    // A new gun wiggles for a moment without a shot and rests before the second measurement.
    EXPECT_GT(farthestIn(0.2), 0.1f);
    EXPECT_EQ(farthestIn(0.2), 0);
    wiggles.PlayEffect();
    // The measurement after this covers 0.8 to 1.2 seconds after the shot and still sees movement
    // from its beginning; the last one, up to 1.4, sees none.
    stage.RunFor(0.8);
    EXPECT_GT(farthestIn(0.4), 0.1f);
    EXPECT_EQ(farthestIn(0.2), 0);
}

class RobotLooks : public RobotFixture {
protected:
    /// With a camouflage and three blue blocks.
    Player& JoinAdorned() {
        Player& player = AddInHangar({.isAtDesk = true});
        // The upgrades are put on in the hangar, before the battle is chosen, so the robot enters
        // it already dressed, in its owner's game and in the others.
        player.In([] {
            ProfileInfo::InstalledVehicleUpgrades()->SetCamouflageById(DESERT);
            ProfileInfo::InstalledVehicleUpgrades()->SetDecalById(THREE_BLUE_BLOCKS);
        });
        player.ChooseBattle("scnb_zgm_factory", false);
        player.AwaitBattle();
        stage.RunFor(1.5);
        return player;
    }
    // Counts effects with exactly this name that are playing now; those that exist but are stopped
    // do not count.
    static int Playing(const VehicleController& robot, std::string_view name) {
        return static_cast<int>(std::ranges::count_if(
            robot.Object().GetAllBelow<ParticleSystem>(),
            [&](const ParticleSystem* effect) { return effect->Object().name == name && effect->IsPlaying(); }));
    }
};

TEST_F(RobotLooks, ATargetIsOutlinedInItsCamouflageAlsoAfterARepaint) {
    Player& owner = JoinAdorned();
    Player& viewer = JoinAtDesk();
    // The owner's robot as it exists in the viewer's game. Marking it concerns that copy, so the
    // viewer's game is made current for the rest of the test.
    RobotController& seen = RobotOf(owner, viewer);
    const App::Scope scope(viewer.Game());
    const auto outline = [&] { return WornBy(seen.Object(), "Mesh_Body")->GetFloat("_Outline"); };
    EXPECT_EQ(BlocksOf(*seen.BodykitController()).size(), 3u);

    seen.SetIsMarked(true);
    EXPECT_EQ(outline(), VehicleMarker::NORM_OUTLINE_WIDTH);
    EXPECT_EQ(WornBy(seen.Object(), "Mesh_Body")->shader, Shader::Find(VehicleMarker::OutlineShaderNameFirst()));
    EXPECT_EQ(WornBy(seen.Object(), "Mesh_Gun")->GetColor("_Color1"), FirstColorOfPattern(DESERT));

    // The shield repaints the robot while it is marked. The outline has to be there again on the
    // new materials, not just on those it was first given to.
    seen.BodykitController()->ShowShield(true, 5);
    stage.RunFor(2);
    EXPECT_GT(outline(), 0);
    seen.SetIsMarked(false);
    // Every mesh is checked, blocks and guns included, as each part wears its own material and
    // could keep its outline.
    for (const MeshRenderer* part : seen.Object().GetAllBelow<MeshRenderer>())
        EXPECT_EQ(part->SharedMaterial()->GetFloat("_Outline"), 0) << part->Object().name;
    EXPECT_EQ(WornBy(seen.Object(), "Mesh_Body")->GetColor("_Color1"), FirstColorOfPattern(DESERT));
}

TEST_F(RobotLooks, HitsLetBlocksFlareAndRaiseSmokeUntilTheNextLife) {
    Player& victim = JoinAdorned();
    Player& attacker = JoinAtDesk();
    RobotController& seen = RobotOf(victim, attacker);
    const auto flare = [&] {
        // The flare is on the block's second material, so its renderer must have at least two.
        return seen.Object().FindBelow("BlockBigBlue")->Get<Renderer>()->SharedMaterials()[1]->GetFloat("_RimMult");
    };
    const auto playing = [&](const char* name) { return attacker.In([&] { return Playing(seen, name); }); };
    EXPECT_EQ(flare(), 0);

    // A hit of 15 percent makes the blocks flare but raises no smoke. The flare is read at once,
    // before time passes, because it fades to nearly nothing within two seconds.
    Hit(attacker, victim, seen.MaxArmor() * 15 / 100);
    const float afterMiddleHit = flare();
    EXPECT_GT(afterMiddleHit, 0.2f);
    EXPECT_EQ(playing("Smoke"), 0);
    stage.RunFor(2);
    EXPECT_LT(flare(), 0.01f);

    // Together with the first hit this leaves about 45 percent of the armour: enough damage for
    // smoke, not yet for flames. The larger hit also has to flare visibly more than the first.
    Hit(attacker, victim, seen.MaxArmor() * 40 / 100);
    EXPECT_GT(flare(), afterMiddleHit + 0.2f);
    EXPECT_EQ(playing("Smoke"), 1);
    EXPECT_EQ(playing("Flames"), 0);
    // Leaves the robot with 2 points of armour, which brings the flames.
    Hit(attacker, victim, seen.Armor() - 2);
    EXPECT_EQ(playing("Flames"), 2);

    Hit(attacker, victim, DEADLY);
    AwaitRespawn(victim);
    // Checked in both games, as each has its own copy of the robot with its own effects.
    EXPECT_EQ(playing("Smoke"), 0);
    EXPECT_EQ(victim.In([&] { return Playing(RobotOf(victim), "Smoke"); }), 0);
}

// An upright robot and one whose knees bend backwards.
TEST_F(RobotLooks, FeetStandStillOnTheGroundAndRaiseDust) {
    for (const int vehicle : {1, 2}) {
        SCOPED_TRACE(vehicle);
        Player& player = AddInHangar({.vehicle = vehicle, .isAtDesk = true});
        player.In([] { Quality::SetLevel(static_cast<int>(GraphicsLevel::highQuality)); });
        player.ChooseBattle("scnb_zgm_factory", false);
        player.AwaitBattle();
        stage.RunFor(1.5);
        const App::Scope scope(player.Game());
        const RobotController& robot = RobotOf(player);
        const SceneObject& foot = *robot.Object().FindBelow("FootL");
        // The key is never released, so the robot walks through the whole measurement. The 0.6
        // seconds after it let the walk get going.
        player.Play(Script().KeyDown(FindKey("W")));
        stage.RunFor(0.6);

        constexpr int FRAMES = 70;
        int standing = 0, dusty = 0;
        for (int frame = 0; frame < FRAMES; ++frame) {
            // The foot is measured relative to the body and the body's velocity is added
            // afterwards. With the body going forward at 5 and the foot backward beneath it at 5,
            // the sum is 0: the foot stands on the ground.
            const Vector3 before = foot.Position() - robot.Object().Position();
            stage.RunFor(Time::FIXED_DELTA);
            const Vector3 speed =
                (foot.Position() - robot.Object().Position() - before) / Time::FIXED_DELTA + robot.Velocity();
            // Only horizontal speed counts, and anything under 0.5 is taken as standing.
            standing += std::hypot(speed.x, speed.z) < 0.5f;
            dusty += Playing(robot, "StepDust") > 0;
        }
        // Of 70 frames a foot has to stand for 18 to 51, as 70 / 4 is 17 and 210 / 4 is 52 in
        // whole numbers. A foot that always slides fails the first bound, one that never lifts the
        // second.
        EXPECT_GT(standing, FRAMES / 4);
        EXPECT_LT(standing, FRAMES * 3 / 4);
        EXPECT_GT(dusty, FRAMES / 4);
    }
}

} // namespace
