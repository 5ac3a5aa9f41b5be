/*
 * Checks how the chain of tutorials ends: a step whose aim is already met is passed over, and a
 * purchase event is recorded in the stored profile.
 */
#include "game/tutorial/hangar/TutorialsController.h"

#include "game/data/profile/ProfileInfo.h"
#include "support/WholeGameFixture.h"

namespace {

using namespace engine;
using namespace game;

class TutorialChain : public WholeGameFixture {
protected:
    /// Of level 20, with a name, and with all tutorials done but this one.
    Player& AddWithout(Tutorials open) {
        Value::Table flags;
        for (const Tutorials each : ValuesOf<Tutorials>()) flags[NameOf(each)] = each != open;
        return AddInHangar({.profile = {{"CompletedTutorials", flags}}});
    }
};

TEST_F(TutorialChain, PassesOverTheNameOfOneWhoHasItAndThenLeaves) {
    Player& player = AddWithout(Tutorials::enterName);
    EXPECT_EQ(player.Page(), "MainMenu");
    EXPECT_EQ(player.In(ProfileInfo::TutorialIndex), 7);
    // With nothing left to teach, the controller has removed itself.
    EXPECT_FALSE(player.In(TutorialsController::HasInstance));
}

TEST_F(TutorialChain, APurchaseCompletesItsTutorialOnTheServer) {
    Player& player = AddWithout(Tutorials::buyVehicle);
    // The event is sent without a purchase, so it alone must bring about the completion; the
    // second that follows lets it reach the stored profile.
    player.In([] { Dispatcher::Send(EventId::VehicleBought, EventInfo_I(2)); });
    stage.RunFor(1);
    EXPECT_TRUE(player.StoredProfile()["CompletedTutorials"]["buyVehicle"].AsBool());
}

} // namespace
