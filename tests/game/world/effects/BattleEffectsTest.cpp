#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/rooms/Rooms.h"
#include "game/boot/VersionsBasedChangesManager.h"
#include "game/hangar/settings/Settings.h"
#include "game/weapons/Duel.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "game/world/quality/QualityManager.h"
#include "game/world/scenery/Breakable.h"
#include "game/world/weather/PointForWeatherEffectsController.h"

using namespace engine;
using namespace game;

namespace {

class BattleEffectsTest : public Duel {
protected:
    static bool HasPlayed(Player& player, std::string_view effect) {
        const auto copies = player.In(EffectPoolDispatcher::GetEffectsParent)->Children();
        return std::ranges::any_of(copies, [&](const SceneObject* copy) { return copy->name.starts_with(effect); });
    }
};

TEST_F(BattleEffectsTest, AShotAndItsHitAreSeenByBothPlayers) {
    Player& shooter = Join({0, 0, -15});
    Player& victim = Join({0, 0, 15});
    Fire(shooter);
    stage.RunFor(1);
    for (Player* player : {&shooter, &victim}) {
        for (const char* effect : {"RobotAppearance", "ShotBullet", "HitMetal"})
            EXPECT_TRUE(HasPlayed(*player, effect)) << effect;
    }
}

TEST_F(BattleEffectsTest, ABoostLightsTheWholeRobotWhileItLasts) {
    Player& player = Join({0, 0, -15});
    Vehicle& robot = Own(player);
    const auto layersOf = [&](const char* part) {
        return robot.Object().FindBelow(part)->Get<MeshRenderer>()->SharedMaterials().size();
    };
    EXPECT_EQ(layersOf("Mesh_Body"), 1u);
    player.In([&] {
        robot.ApplyEffect(VehicleEffect(VehicleEffect::GetNewId(), VehicleEffect::ParameterType::Attack,
                                        VehicleEffect::ModifierType::Product, 1.5f, 1, Rooms::NetworkTime(),
                                        BonusType::Attack, IEIcon::None, 0));
    });
    stage.RunFor(0.5);
    EXPECT_EQ(layersOf("Mesh_Body"), 2u);
    EXPECT_EQ(layersOf("ShinL"), 2u);
    stage.RunFor(1.5);
    EXPECT_EQ(layersOf("Mesh_Body") + layersOf("ShinL"), 2u);
}

TEST_F(BattleEffectsTest, SnowFollowsTheOwnRobotAndThickensWithTheQuality) {
    Player& player = AddInBattle({}, "scnb_zgm_chelyabinsk");
    stage.RunFor(0.5);
    const SceneObject& snow = One<PointForWeatherEffectsController>(player)->Object();
    EXPECT_LT(glm::distance(snow.Position(), Own(player).Object().Position()), 1);
    for (const int level : {3, 0, 2}) {
        player.In([&] { QualityManager::SetQualityLevel(level); });
        EXPECT_EQ(std::ranges::count_if(snow.GetAllBelow<ParticleSystem>(), &ParticleSystem::IsPlaying), level + 1);
    }
}

TEST_F(BattleEffectsTest, TheHangarShinesFromHighQualityOn) {
    for (const auto& [level, variant] : {std::pair{1, "Enamel_min"}, {2, "Enamel_max"}}) {
        Player& player = AddInHangar({.prepare = [level = level] {
            VersionsBasedChangesManager::SetTypeAsChanged(VersionBasedChangeType::HiQualitySettingsToNormal);
            Settings::GRAPHICS_LEVEL.Write(level);
        }});
        stage.RunFor(1);
        EXPECT_EQ(
            player.Game().Find("Hangar_Gathmor_Standart")->Child("Stand")->Get<MeshRenderer>()->SharedMaterial()->name,
            variant);
    }
}

} // namespace
