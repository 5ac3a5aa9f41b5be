/*
 * Runs players in a battle or a hangar and checks what each of them would see: hit effects, boost
 * layers on robots, weather, shadows and materials that depend on the quality level. Every player
 * has a game of its own, so code that reads static state such as the main camera or the network
 * time goes through Player::In. The usual course is to add a player, let the stage run for a while
 * and then look into that player's scene.
 */
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/rooms/Rooms.h"
#include "engine/scenery/ShadowSpot.h"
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
    // Looks for a child of the player's effects parent whose name begins with the given text, so a
    // copy may carry a longer name than its template. Only names are compared, so an effect that
    // has finished but still hangs there counts too.
    static bool HasPlayed(Player& player, std::string_view effect) {
        const auto copies = player.In(EffectPoolDispatcher::GetEffectsParent)->Children();
        return std::ranges::any_of(copies, [&](const SceneObject* copy) { return copy->name.starts_with(effect); });
    }
    static PlayerOptions AtQuality(int level) {
        // The level is captured by value because the step runs after this function has returned.
        // It fills the settings in before the player's scene is looked at.
        return {.prepare = [level] {
            VersionsBasedChangesManager::SetTypeAsChanged(VersionBasedChangeType::HiQualitySettingsToNormal);
            Settings::GRAPHICS_LEVEL.Write(level);
        }};
    }
};

TEST_F(BattleEffectsTest, AShotAndItsHitAreSeenByBothPlayers) {
    Player& shooter = Join({0, 0, -15});
    Player& victim = Join({0, 0, 15});
    Fire(shooter);
    stage.RunFor(1);
    // The shot is fired in one game only, so finding the effects in the victim's game proves that
    // they crossed over.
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
        // Built inside the player's game because the start is taken from that game's network time.
        // The boost has to be active after 0.5 seconds and gone after 2.
        robot.ApplyEffect(VehicleEffect(VehicleEffect::GetNewId(), VehicleEffect::ParameterType::Attack,
                                        VehicleEffect::ModifierType::Product, 1.5f, 1, Rooms::NetworkTime(),
                                        BonusType::Attack, IEIcon::None, 0));
    });
    stage.RunFor(0.5);
    EXPECT_EQ(layersOf("Mesh_Body"), 2u);
    EXPECT_EQ(layersOf("ShinL"), 2u);
    stage.RunFor(1.5);
    // Each part is back to a single layer, 1 + 1 = 2.
    EXPECT_EQ(layersOf("Mesh_Body") + layersOf("ShinL"), 2u);
}

TEST_F(BattleEffectsTest, SnowFollowsTheOwnRobotAndThickensWithTheQuality) {
    Player& player = AddInBattle({}, "scnb_zgm_chelyabinsk");
    stage.RunFor(0.5);
    const SceneObject& snow = One<PointForWeatherEffectsController>(player)->Object();
    EXPECT_LT(glm::distance(snow.Position(), Own(player).Object().Position()), 1);
    // The order goes down and then up again, so systems have to stop as well as start. Levels 3, 0
    // and 2 leave 4, 1 and 3 of them playing.
    for (const int level : {3, 0, 2}) {
        player.In([&] { QualityManager::SetQualityLevel(level); });
        EXPECT_EQ(std::ranges::count_if(snow.GetAllBelow<ParticleSystem>(), &ParticleSystem::IsPlaying), level + 1);
    }
}

TEST_F(BattleEffectsTest, TheStandHasASpotOfShadowAtLowQualityAndShinesFromHighOn) {
    // Shadow spot and material change at different levels: the spot is gone from 1 on, while the
    // richer enamel comes only at 2.
    for (const auto& [level, spots, variant] :
         {std::tuple{0, 1u, "Enamel_min"}, {1, 0u, "Enamel_min"}, {2, 0u, "Enamel_max"}}) {
        Player& player = AddInHangar(AtQuality(level));
        stage.RunFor(1);
        const SceneObject& stand = *player.Game().Find("Hangar_Gathmor_Standart")->Child("Stand");
        EXPECT_EQ(stand.Get<MeshRenderer>()->SharedMaterial()->name, variant);
        const auto countSpots = [&] {
            // An empty list is filled by the spot directly, so nothing else in the hangar can add
            // to the particles counted.
            DrawList drawn{*Camera::Main(), {}, {}, {}};
            stand.GetBelow<ShadowSpot>()->Draw(drawn);
            return drawn.particles.size();
        };
        EXPECT_EQ(player.In(countSpots), spots) << level;
    }
}

TEST_F(BattleEffectsTest, TheSeaHasWavesFromMediumQualityOn) {
    for (const auto& [level, material] : {std::pair{0, "StillSea"}, {1, "Sea"}}) {
        Player& player = AddInBattle(AtQuality(level), "scnb_zgm_port");
        EXPECT_EQ(player.Game().Find("Sea")->Get<MeshRenderer>()->SharedMaterial()->name, material);
    }
}

} // namespace
