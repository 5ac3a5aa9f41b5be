/*
 * Tests three displays of the player's fuel. FuelBarManager draws rows of cans by changing the
 * width of tiled sprites, while FuelBarManagerZN and FuelBarManagerZD keep one sprite for each can
 * in fuelBars. All of them read the fuel, its maximum and the vehicle upgrades from ProfileInfo,
 * so the tests change the profile and look at the sprites. A bar is created asleep, given its
 * cans, and woken once its fields are filled.
 */
#include "engine/content/Content.h"
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/FuelBarOfCans.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;

namespace {

class FuelBarTest : public GameFixture {
protected:
    // Twelve is made up of ten common cans and two bonus cans, which count only with the larger
    // tank.
    FuelBarTest() { ProfileInfo::SetMaxFuel(12); }

    template <class Bar, class Sprite>
    Bar& AddBar() {
        // The object sleeps so that the caller can set the remaining fields before the bar first
        // uses them. The caller has to wake it.
        SceneObject& object = app.CreateAsleep("Fuel");
        auto& bar = object.Add<Bar>();
        for (auto* can : {&bar.commonFuelCan, &bar.vipFuelCan, &bar.emptyFuelCan}) {
            *can = &app.Create("can", &object);
            (*can)->template Add<Sprite>();
        }
        return bar;
    }
    static void SetLargerTank(bool isLarger) {
        // Clearing comes first in both cases, so a test can switch the larger tank on and off
        // without leftovers from the case before.
        ProfileInfo::vehicleUpgrades->clear();
        if (isLarger) (*ProfileInfo::vehicleUpgrades)[6] = std::make_shared<VehicleUpgrades>(6);
    }
};

} // namespace

TEST_F(FuelBarTest, TwoRowsOfCans) {
    auto& bar = AddBar<FuelBarManager, Ui2dTiledSprite>();
    const auto& common = *bar.commonFuelCan->Get<Ui2dTiledSprite>();
    const auto& bonus = *bar.vipFuelCan->Get<Ui2dTiledSprite>();
    app.Wake(bar.Object());

    struct Case {
        double fuel;
        bool hasLargerTank;
        float commonCans, bonusCans, bonusAlpha;
    };
    // A started can does not count: 7.9 shows 7 cans. With the larger tank, 11 splits into 10
    // common and 1 bonus. Without it, both bonus cans are drawn, faded to 0.3, whatever the fuel.
    const Case cases[] = {{7.9, false, 7, 2, 0.3f},
                          {7.9, true, 7, 0, 1},
                          {11, true, 10, 1, 1},
                          {12, true, 10, 2, 1},
                          {0, false, 0, 2, 0.3f}};
    for (const Case& each : cases) {
        SetLargerTank(each.hasLargerTank);
        ProfileInfo::SetFuel(each.fuel);
        // From the first case to the second only the tank changes and the fuel stays 7.9, so the
        // test asks for the redraw itself.
        bar.UpdateFuelCans();
        // A can is 30 wide, so 7 cans make a sprite of 210 by 40.
        EXPECT_EQ(common.dimensions, Vector2(each.commonCans * 30, 40)) << each.fuel;
        EXPECT_EQ(bonus.dimensions, Vector2(each.bonusCans * 30, 40)) << each.fuel;
        EXPECT_EQ(bonus.color.a, each.bonusAlpha) << each.fuel;
    }
    ProfileInfo::SetFuel(3);
    EXPECT_EQ(common.dimensions.x, 90) << "follows the profile";
}

TEST_F(FuelBarTest, OneSpriteForEachCan) {
    app.Use<Content>().types.Add<Ui2dSprite>();
    auto pictures = std::make_shared<Ui2dCollection>();
    pictures->sprites = {{"fuel_empty"}, {"fuel_filled"}, {"fuel_disabled"}};
    auto& row = AddBar<FuelBarManagerZN, Ui2dSprite>();
    row.spaceBetweenCans = 2;
    row.emptyFuelCan->Get<Ui2dSprite>()->sprite.asset = pictures;
    app.Wake(row.Object());
    ProfileInfo::SetFuel(10);
    // Indexes count from zero: 9 is the last common can, 10 and 11 are the bonus cans.
    const auto look = [&](std::size_t can) { return row.fuelBars.at(can)->SpriteName(); };
    EXPECT_EQ(look(9), "fuel_filled");
    EXPECT_EQ(look(10), "fuel_disabled");
    SetLargerTank(true);
    ProfileInfo::SetFuel(11);
    EXPECT_EQ(look(10), "fuel_filled");
    EXPECT_EQ(look(11), "fuel_empty");
    // Cans are 32 apart, including the space of 2 set above, which puts the last one at 352.
    EXPECT_EQ(row.fuelBars[11]->Object().LocalPosition().x, 11 * 32);
    EXPECT_EQ(row.GetFuelBonusBars().front().Get(), row.fuelBars[10].Get());

    auto& gauge = AddBar<FuelBarManagerZD, Ui2dSprite>();
    gauge.lblCurFuel = &app.Create("label").Add<Ui2dTextMesh>();
    // {0} takes the fuel and {1} the maximum from the fixture.
    gauge.lblCurFuelFormatString = "{0}/{1}";
    app.Wake(gauge.Object());
    ProfileInfo::SetFuel(5);
    EXPECT_EQ(gauge.lblCurFuel->text, "5/12");
    // With 5 units the fifth can, at index 4, is opaque and the next one is fully transparent.
    EXPECT_EQ(gauge.fuelBars[4]->color.a, 1);
    EXPECT_EQ(gauge.fuelBars[5]->color.a, 0);
}
