/*
 * Checks when SocialSettings lets start-up go on and which service it then offers, using two fake
 * networks that the test drives by hand. The fixture replaces the factory of services, creates the
 * settings and runs one frame; from there on the test sets flags and raises events itself.
 * Start-up goes on when both services have reported, or after a wait if one stays silent. Small
 * checks of groups, prices and logos share the fixture.
 */
#include "game/social/SocialSettings.h"

#include "game/social/SocialNetworkGroup.h"
#include "game/social/SocialPrice.h"
#include "game/social/SocialService.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

/// A network that answers when the test wants it to.
struct Network : SocialService {
    bool IsInitialized() const override { return isInitialized; }
    bool IsLoggedIn() const override { return isLoggedIn; }
    // Both fakes give the same platform, so tests tell them apart by pointer.
    SocialPlatform Platform() const override { return SocialPlatform::Facebook; }
    OrderedMap<std::string, std::string> GetAuthParams() const override { return {{"facebook", "7"}}; }

    void FinishStart(SocialInitializationState state = SocialInitializationState::Success) {
        // Set before the event is raised, so a listener that asks IsInitialized already gets the
        // new answer.
        isInitialized = state == SocialInitializationState::Success;
        InitializationFinished.Raise(*this, state);
    }
    bool isInitialized = false;
    // Set by the test independently of the login events, so the two can contradict each other.
    bool isLoggedIn = false;
};

class SocialSettingsTest : public GameFixture {
protected:
    // The factory must be replaced before the settings are added. Both networks exist by then,
    // because members are initialized before the constructor body runs, wherever they are
    // declared.
    SocialSettingsTest() {
        *SocialSettings::makeServices = [this](SceneObject&) {
            return std::vector<std::shared_ptr<ISocialService>>{first, second};
        };
        Listen({EventId::AfterWebPlatformDefined});
        app.Create("social").Add<SocialSettings>();
        app.Frame();
    }
    /// How often start-up was told to go on, since the last question.
    std::size_t GoesOn() { return Heard().size(); }

    std::shared_ptr<Network> first = std::make_shared<Network>();
    std::shared_ptr<Network> second = std::make_shared<Network>();
};

TEST_F(SocialSettingsTest, StartUpGoesOnWhenAllHaveStarted) {
    first->FinishStart();
    EXPECT_EQ(GoesOn(), 0u);
    // An error is an answer too: it ends the wait, but the service is left out of the available
    // ones.
    second->FinishStart(SocialInitializationState::Error);
    EXPECT_EQ(GoesOn(), 1u);
    EXPECT_EQ(SocialSettings::AvailableSocialServices().size(), 1u);
    // Runs past the time limit for silent services, which must not let start-up go on a second
    // time.
    app.RunFor(10);
    EXPECT_EQ(GoesOn(), 0u) << "only once";
}

TEST_F(SocialSettingsTest, ASilentServiceHoldsNobodyUp) {
    first->FinishStart();
    // The limit lies between 4.5 and 5.5 seconds: not reached here, passed one second later.
    app.RunFor(4.5);
    EXPECT_EQ(GoesOn(), 0u);
    app.RunFor(1);
    EXPECT_EQ(GoesOn(), 1u);
    EXPECT_EQ(SocialSettings::Platform(), SocialPlatform::Undefined);
    // With nobody logged in there is still a service to ask, one with empty parameters, so callers
    // get an object and not null.
    EXPECT_TRUE(SocialSettings::GetSocialService()->GetAuthParams().empty());

    second->isLoggedIn = true; // late, but it still counts
    second->LoginSucceed.Raise(*second);
    EXPECT_EQ(SocialSettings::GetSocialService(), second);
    EXPECT_EQ(SocialSettings::Platform(), SocialPlatform::Facebook);
}

TEST_F(SocialSettingsTest, AKeptLoginThatFails) {
    // Set before FinishStart, so the settings see a kept login and wait for its outcome even when
    // both services have started.
    first->isLoggedIn = true;
    first->FinishStart();
    second->FinishStart();
    EXPECT_EQ(GoesOn(), 0u) << "the login is still loading";
    first->LoginFail.Raise(*first); // its own word is still that it is logged in
    EXPECT_EQ(GoesOn(), 1u);
}

TEST_F(SocialSettingsTest, JoiningAGroup) {
    const auto group = std::make_shared<SocialNetworkGroup>(
        SocialNetworkGroupInfo{SocialPlatform::Facebook, "12", "Walkers", "http://group"}, *first, false);
    EXPECT_EQ(group->Info().ToString(),
              "SocialNetworkGroupInfo: {platform:Facebook; id:12; name:Walkers; url:http://group}");
    group->Join();
    group->Join(); // asked twice, counted once
    // The event goes to every listening group, so a group has to compare the id and ignore "13".
    first->GroupJoined.Raise("13");
    EXPECT_FALSE(group->IsMember());
    first->GroupJoined.Raise("12");
    EXPECT_TRUE(group->IsMember());
    // Once joined, the group has taken its listener off again, the one from the second Join
    // included.
    EXPECT_TRUE(first->GroupJoined.IsEmpty());
}

TEST_F(SocialSettingsTest, APriceNamesItsCurrency) {
    // Votes follow the amount as a Russian word in the form that goes with 5; the dollar sign
    // stands before the amount.
    EXPECT_EQ(SocialPrice(5, SocialCurrency::Vote).PriceString(), "5 голосов");
    EXPECT_EQ(SocialPrice(1, SocialCurrency::Dollar).PriceString(), "$1");
}

TEST_F(SocialSettingsTest, ALogoIsNamedAfterItsNetwork) {
    EXPECT_EQ(SocialSettings::GetSocialNetworkLogo(SocialPlatform::Vkontakte,
                                                   SocialSettings::SocialNetworkIconType::linkPanel),
              "linkPanel_vkontakte");
}

TEST_F(SocialSettingsTest, AServiceThatCannotStartLivesOn) {
    // The test gives up its own share, so from here on the service lives only as long as others
    // own it.
    const std::weak_ptr<Network> failing = std::exchange(second, nullptr);
    Network& network = *failing.lock();
    network.FinishStart(SocialInitializationState::Error);
    // The service is raising its own event when it reports the error. Dropping its last owner
    // there would destroy it in the middle of the raise.
    EXPECT_FALSE(failing.expired());
    EXPECT_THAT(SocialSettings::AvailableSocialServices(), ElementsAre(first));
}

} // namespace
