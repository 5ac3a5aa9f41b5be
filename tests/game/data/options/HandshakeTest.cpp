/*
 * Plays the start of the game against a server, up to the hangar or to a message that tells the
 * player why he is not let in. One test breaks the building of the first request, the other sets
 * the clocks of device and server apart. Both prepare the player's app before it starts and then
 * wait for an outcome on the stage.
 */
#include "engine/core/DeviceClock.h"
#include "game/localization/Localizer.h"
#include "game/social/SocialService.h"
#include "game/social/SocialSettings.h"
#include "server/ServerClock.h"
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
    // The event must have a listener before it is raised, or the login would reach nobody and no
    // message would come.
    stage.Await("the social services", [&] { return !network->LoginSucceed.IsEmpty(); });
    player.In([&] { network->LoginSucceed.Raise(*network); });

    stage.Await("a message", [&] { return !player.Message().empty(); });
    EXPECT_EQ(player.Message(), player.In([] { return game::Localizer::GetText("NTPConnectionError"); }));
    EXPECT_EQ(ExcuseErrors("no identity"), 1u);
}

TEST_F(HandshakeTest, ClocksMayDifferByADayAtTheTurnOfTheYear) {
    const double newYear = engine::Date({.year = 2027}).UnixSeconds();
    // In the first two cases the clocks are an hour apart and lie on different sides of New Year,
    // so comparing only the day of the year would refuse them. In the third the device is two days
    // ahead, which is too much.
    const struct {
        int fromNewYear, ahead; ///< seconds of the server's clock, and of the device's before it
        bool isLetIn;
    } cases[] = {{-1800, 3600, true}, {1800, -3600, true}, {-server::DAY - 1800, 2 * server::DAY, false}};
    for (const auto& [fromNewYear, ahead, isLetIn] : cases) {
        stage.Skip(newYear + fromNewYear - stage.UnixTime().seconds);
        Player& player = stage.Add({.prepare = [this, ahead = ahead] {
            engine::DeviceClock::SetUtc(engine::Date::FromUnix(stage.UnixTime().seconds + ahead));
        }});
        stage.Await("an outcome", [&] { return player.IsInHangar() || !player.Message().empty(); });
        EXPECT_EQ(player.IsInHangar(), isLetIn) << player.Whereabouts();
        // A refusal logs exactly one such error, and a player who gets in causes none.
        EXPECT_EQ(ExcuseErrors("The server's clock is wrong"), isLetIn ? 0u : 1u);
    }
}

} // namespace
