#include "game/localization/Localizer.h"
#include "game/social/SocialService.h"
#include "game/social/SocialSettings.h"
#include "support/WholeGameFixture.h"

namespace {

class HandshakeTest : public WholeGameFixture {};

TEST_F(HandshakeTest, ARequestThatCannotBeBuiltEndsInAMessage) {
    struct BrokenNetwork : game::SocialService {
        engine::OrderedMap<std::string, std::string> GetAuthParams() const override {
            throw std::runtime_error("no identity");
        }
    };
    const auto network = std::make_shared<BrokenNetwork>();
    Player& player = stage.Add({.prepare = [network] {
        *game::SocialSettings::makeServices = [network](engine::SceneObject&) {
            return std::vector<std::shared_ptr<game::ISocialService>>{network};
        };
    }});
    stage.Await("the social services", [&] { return !network->LoginSucceed.IsEmpty(); });
    player.In([&] { network->LoginSucceed.Raise(*network); });

    stage.Await("a message", [&] { return !player.Message().empty(); });
    EXPECT_EQ(player.Message(), player.In([] { return game::Localizer::GetText("NTPConnectionError"); }));
    EXPECT_EQ(ExcuseErrors("no identity"), 1u);
}

} // namespace
