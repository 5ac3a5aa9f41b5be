/*
 * Tests single battle widgets in a bare game, without a battle or a server. Widgets with fields to
 * fill in are built on an inactive object, get their parts and are then activated, which starts
 * them with everything in place. After that the tests send events or call the widget, let the game
 * run for a moment and look at its visible state.
 */
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/ui/Counter.h"
#include "game/battle/ui/InterfaceModuleBase.h"
#include "game/battle/ui/buttons/siblings/WarningFireButtons.h"
#include "game/battle/ui/sights/siblings/ProgressBarSectored.h"
#include "support/GameFixture.h"

namespace {

using namespace engine;
using namespace game;

class BattleWidgetsTest : public GameFixture {
public:
    // Public, because a test is a derived class and could not take the address of a protected
    // method through the name of this one.
    void CountStop() { ++stops; }

protected:
    /// Not created yet, so that its fields can be set.
    template <class T>
    T& AddAsleep() {
        // The object is made inactive before the component is added, so the component starts only
        // when the test activates it.
        SceneObject& object = app.Create("widget");
        object.SetActive(false);
        return object.Add<T>();
    }
    template <class T>
    T* AddPart(const Component& owner) {
        // The part becomes a child of the owner's object, so it is activated and destroyed
        // together with it.
        return &app.Create("part", &owner.Object()).Add<T>();
    }

    int stops = 0;
};

TEST_F(BattleWidgetsTest, AModuleFollowsItsEventsAndOneInBothListsHidesIt) {
    auto& module = AddAsleep<InterfaceModuleBase>();
    module.wrapper = AddPart<StateEventSender>(module);
    // MainTankAppeared is listed twice and must do no harm. BattleEnd is also in the list of
    // events that hide, and hiding has to win.
    module.eventsToShow = {EventId::MainTankAppeared, EventId::MainTankAppeared, EventId::BattleEnd};
    module.eventsToHide = {EventId::BattleEnd};
    module.Object().SetActive(true);
    EXPECT_FALSE(module.IsActive());
    Dispatcher::Send(EventId::MainTankAppeared);
    EXPECT_TRUE(module.IsActive());
    Dispatcher::Send(EventId::BattleEnd, EventInfo_I(0));
    EXPECT_FALSE(module.IsActive());
}

TEST_F(BattleWidgetsTest, ACounterRunsHiddenAndTellsOfItsEndOnlyOnce) {
    auto& label = app.Create("counter").Add<Ui2dTextMesh>();
    auto& counter = label.Object().Add<Counter>();
    counter.OnStop.Add(On<&BattleWidgetsTest::CountStop>(this));
    counter.StartTimer(1, true);
    // Replaces the timer of 1 second. After 2.5 seconds half a second is left, shown as "1", and
    // no stop has been counted, so the first timer never ended.
    counter.StartTimer(3, false);
    app.RunFor(2.5);
    EXPECT_EQ(std::pair(label.text, stops), std::pair(std::string("1"), 0));
    app.RunFor(3);
    // The timer has already run out, so moving it to the end must not tell of the end a second
    // time.
    counter.MoveToEnd();
    EXPECT_EQ(std::pair(label.text, stops), std::pair(std::string("0"), 1));

    counter.StartTimer(9, true);
    counter.MoveToEnd();
    EXPECT_EQ(stops, 2);
    counter.StartTimer(1, true);
    // Stopping is not an end: the count stays at 2 even after the second would have passed.
    counter.StopTimer();
    app.RunFor(2);
    EXPECT_EQ(stops, 2);
}

TEST_F(BattleWidgetsTest, TheLockRingLightsWholeSectors) {
    auto& ring = AddAsleep<ProgressBarSectored>();
    ring.externalCircle = AddPart<Ui2dSprite>(ring);
    for (int i = 0; i < 10; ++i) ring.sectors.emplace_back(AddPart<Ui2dSprite>(ring));
    ring.Object().SetActive(true);
    // With ten sectors a share of 0.99 lights nine, as a part of a sector does not count. 0.7f is
    // slightly below 0.7 and must still light seven. Shares above 1 light all ten, and only then
    // is the state FullProgress.
    for (const auto& [share, lit] : {std::pair(0.3f, 3), {0.7f, 7}, {0.99f, 9}, {1.2f, 10}, {0.0f, 0}}) {
        ring.SetPercentage(share);
        app.RunFor(0.04);
        EXPECT_EQ(std::ranges::count_if(ring.sectors, [](const auto& sector) { return sector->color.a > 0; }), lit);
        EXPECT_EQ(ring.State() == ProgressBarSectored::BarState::FullProgress, lit == 10);
    }
}

TEST_F(BattleWidgetsTest, AWarningBlinksUntilTheFlaresFlyAndEndsWithItsButton) {
    app.Create("runner").Add<RoutineHelper>();
    auto& button = AddAsleep<IRCMButtonZEL>();
    button.fireButton = AddPart<Ui2dItem>(button);
    button.lblTimer = AddPart<Ui2dTextMesh>(button);
    button.sprFireButton = button.sprBg = button.sprIRCMIcon = AddPart<Ui2dSprite>(button);
    // The alert is not a child of the button, so it still exists after the button is destroyed and
    // can be checked for blinking.
    const Ref<SceneObject> alert = button.additionalElementsWrapper = &app.Create("alert");
    button.Object().SetActive(true);

    Dispatcher::Send(EventId::IRCMLaunchRequired, EventInfo_B(true));
    EXPECT_TRUE(app.RunUntil([&] { return alert->IsActive(); }, 0.3));
    Dispatcher::Send(EventId::IRCMLaunched);
    // The first alert came within 0.3 seconds, so 0.5 seconds without one show that the blinking
    // has stopped.
    EXPECT_FALSE(app.RunUntil([&] { return alert->IsActive(); }, 0.5));
    // Starts the blinking anew, so that destroying the button has something to end.
    Dispatcher::Send(EventId::IRCMLaunchRequired, EventInfo_B(true));
    Destroy(button.Object());
    EXPECT_FALSE(app.RunUntil([&] { return alert->IsActive(); }, 0.5));
}

} // namespace
