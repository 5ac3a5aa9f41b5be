#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/data/ProfileInfo.h"
#include "game/data/VehicleUpgrades.h"
#include "game/hangar/FuelBarManager.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;

TEST_F(GameFixture, FuelBarShowsCans) {
    SceneObject& object = app.CreateAsleep("Fuel");
    auto& bar = object.Add<FuelBarManager>();
    bar.commonFuelCan = &app.Create("Common", &object);
    bar.vipFuelCan = &app.Create("Vip", &object);
    bar.emptyFuelCan = &app.Create("Empty", &object);
    auto& common = bar.commonFuelCan->Add<Ui2dTiledSprite>();
    auto& bonus = bar.vipFuelCan->Add<Ui2dTiledSprite>();
    ProfileInfo::SetMaxFuel(12);
    app.Wake(object);

    struct Case {
        double fuel;
        bool hasLargerTank;
        float commonCans, bonusCans, bonusAlpha;
    };
    const Case cases[] = {{7.9, false, 7, 2, 0.3f},
                          {7.9, true, 7, 0, 1},
                          {11, true, 10, 1, 1},
                          {12, true, 10, 2, 1},
                          {0, false, 0, 2, 0.3f}};
    for (const Case& each : cases) {
        ProfileInfo::vehicleUpgrades->clear();
        if (each.hasLargerTank) (*ProfileInfo::vehicleUpgrades)[6] = std::make_shared<VehicleUpgrades>(6);
        ProfileInfo::SetFuel(each.fuel);
        bar.UpdateFuelCans();
        EXPECT_EQ(common.dimensions, Vector2(each.commonCans * 30, 40)) << each.fuel;
        EXPECT_EQ(bonus.dimensions, Vector2(each.bonusCans * 30, 40)) << each.fuel;
        EXPECT_EQ(bonus.color.a, each.bonusAlpha) << each.fuel;
    }
    ProfileInfo::SetFuel(3);
    EXPECT_EQ(common.dimensions.x, 90) << "follows the profile";
}
