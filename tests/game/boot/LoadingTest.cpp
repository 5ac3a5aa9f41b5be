#include "game/boot/Loading.h"

#include "game/localization/Localizer.h"
#include "support/WholeGameFixture.h"

namespace {

using namespace game;

class LoadingTest : public WholeGameFixture {
protected:
    LoadingTest()
        : WholeGameFixture(
              R"({"Maps": [{"mapId": 116, "isEnabled": true, "mapLevel": 0, "tutorMap": false, "fuelRequired": 1}]})") {
    }
};

TEST_F(LoadingTest, AMapThatTheGameLacksLeadsBackToTheMainMenuWithAWord) {
    Player& player = AddInHangar();
    player.ChooseBattle("scnb_zgm_canyon_second_part");
    stage.Await("a word", [&] { return !player.Message().empty(); });
    EXPECT_EQ(player.Message(), player.In([] { return Localizer::GetText("MapNotLoaded"); }));
    player.AwaitHangar();
    stage.RunFor(1);
    EXPECT_EQ(player.Page(), "MainMenu");
    EXPECT_EQ(ExcuseErrors("canyon_second_part"), 1u);
    EXPECT_EQ(ExcuseErrors("Failed downloading bundle"), 1u);
}

} // namespace
