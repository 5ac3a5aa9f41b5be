/*
 * Checks in a whole battle with three robots that the pool lets them share materials where they
 * look alike. Each robot gets a pattern and a gun material of its own, then an event tells the
 * game that its camouflage is drawn. Equal patterns must end in one body material, a different
 * pattern in another, and the guns are shared by all.
 */
#include "game/world/quality/MaterialPool.h"

#include "engine/render/MeshRenderer.h"
#include "engine/render/Quality.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

class MaterialPoolTest : public WholeGameFixture {
protected:
    // Without bots the battle holds just the three robots that the test adds.
    MaterialPoolTest() : WholeGameFixture(R"({"BotSettings": {"isBotsEnabled": false}})") {}
};

TEST_F(MaterialPoolTest, RobotsOfOneModelShareAllButAnotherCamouflage) {
    for (int i = 0; i < 3; ++i) {
        AddInBattle({.isAtDesk = true});
        stage.RunFor(1.5);
    }
    const App::Scope scope(stage[0].Game());
    EXPECT_EQ(Quality::ShadowDistance(), 80); // of the level that a desk starts with
    std::vector<Ref<Renderer>> chests;
    std::vector<Ref<Renderer>> guns;
    for (const auto& [id, robot] : *BattleController::allVehicles) {
        // The robots get the patterns 7, 7 and 8 in the order of the map.
        robot->data->patternId = chests.size() < 2 ? 7 : 8;
        chests.emplace_back(robot->Object().FindBelow("Mesh_Body")->Get<Renderer>());
        guns.emplace_back(robot->Object().FindBelow("Mesh_Gun")->Get<Renderer>());
        // Three separate materials with the same name, so the guns can only become equal through
        // the pool.
        guns.back()->SetSharedMaterial(std::make_shared<Material>("Steel"));
        Dispatcher::Send(EventId::BattleCamouflageDrawn, EventInfo_II(id));
    }
    stage.RunFor(0.2);
    ASSERT_EQ(chests.size(), 3u);
    EXPECT_EQ(chests[0]->Material(), chests[1]->Material());
    EXPECT_NE(chests[0]->Material(), chests[2]->Material());
    EXPECT_EQ(guns[0]->Material(), guns[2]->Material());
    // The third robot's gun carries the id of vehicle 1, which shows that the copy was taken over
    // and not made again.
    EXPECT_EQ(guns[2]->Material()->name, "Steel (Instance) (shared) (vehicleId: 1)");
    EXPECT_TRUE(guns[2]->Material()->isInstanced);
}

} // namespace
