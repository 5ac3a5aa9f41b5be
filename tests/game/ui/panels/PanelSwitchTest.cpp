/*
 * Checks how panels are switched by arrows, keys, hiding and swipes, and how other elements are
 * hidden meanwhile. The fixture builds three panels, opens the middle one and records each
 * reported change as key and place, so a test can compare the whole course in one string. Two
 * further parts are checked beside it: a right panel that stays hidden while somebody still wants
 * it hidden, and a switcher that decides which buttons can be clicked.
 */
#include "game/ui/panels/PanelSwitch.h"

#include "engine/physics/BoxCollider.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/panels/PanelBtnsSwitcher.h"
#include "game/ui/panels/RightPanel.h"
#include "game/ui/state/ChangeElementStateRequestInfo.h"
#include "support/GameFixture.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;

namespace {

class PanelSwitchTest : public GameFixture {
protected:
    PanelSwitchTest() {
        // The switch still sleeps here, so arrows, title and panels are in place when it wakes.
        tabs.buttonNext.button = &app.Create("next").Add<Ui2dItem>();
        tabs.buttonPrevious.button = &app.Create("previous").Add<Ui2dItem>();
        SceneObject& title = app.Create("title");
        title.Add<Ui2dTextMesh>();
        tabs.panelLabel = &title.Add<LabelLocalizationAgent>();
        for (const char* key : {"world", "clan", "friends"}) {
            PanelSwitch::PanelOpts& panel = tabs.panels.emplace_back();
            panel.key = panel.plainLabel = key;
            // Each panel hides one object named after its key while it is open, which shows from
            // outside which panel is current.
            panel.hideOnOpen = {&app.Create(key)};
        }
        tabs.initialPanelIndex = 1;
        // The listener is in place before the switch wakes, yet the expected strings hold no entry
        // for the first panel: opening it is not reported as a change.
        tabs.OnPanelChanged.Add(On<&PanelSwitchTest::OnChanged>(this));
        app.Wake(tabs.Object());
    }
    void OnChanged(int place, const std::string& key) { changes += fmt::format("{}{} ", key, place); }
    // Raises the click directly, so an arrow can be pressed even when it is hidden.
    void Press(const PanelSwitch::PanelButton& arrow) { arrow.button->OnClick.Raise(*arrow.button); }

    PanelSwitch& tabs = app.CreateAsleep("tabs").Add<PanelSwitch>();
    std::string changes;
};

TEST_F(PanelSwitchTest, ArrowsLeadFromPanelToPanel) {
    Press(tabs.buttonNext);
    // Already at the end, this press must change nothing and report nothing.
    Press(tabs.buttonNext); // the last one
    EXPECT_FALSE(tabs.buttonNext.button->Object().IsActive());
    EXPECT_FALSE(tabs.panels[2].hideOnOpen[0]->IsActive());
    Press(tabs.buttonPrevious);
    EXPECT_TRUE(tabs.buttonNext.button->Object().IsActive());
    EXPECT_TRUE(tabs.panels[2].hideOnOpen[0]->IsActive());
    EXPECT_EQ(tabs.panelLabel->Object().Get<Ui2dTextMesh>()->text, "clan");
    tabs.switchTo("world");
    // An unknown key is ignored: the record ends with world0.
    tabs.switchTo("nowhere");
    EXPECT_EQ(changes, "friends2 clan1 world0 ");
    // The key is that of the open panel, so the title has to change right away.
    tabs.SetLabelForKey("world", "All players");
    EXPECT_EQ(tabs.panelLabel->Object().Get<Ui2dTextMesh>()->text, "All players");
}

TEST_F(PanelSwitchTest, AHiddenPanelMakesRoomForItsNeighbour) {
    // The clan panel moves from place 1 to 0, but it is still the one shown, so no change is
    // reported.
    tabs.hide("world"); // before the one that is shown, which stays
    EXPECT_EQ(tabs.CurrentPanel().key, "clan");
    // Hiding the open panel opens its neighbour, which is now alone and therefore reported with
    // place 0.
    tabs.hide("clan");
    EXPECT_EQ(tabs.CurrentPanel().key, "friends");
    // Hiding a panel a second time has no effect.
    tabs.hide("clan");
    tabs.hide("friends"); // the last one stays
    EXPECT_EQ(tabs.CurrentPanel().key, "friends");
    EXPECT_EQ(changes, "friends0 ");
}

TEST_F(PanelSwitchTest, ACompanionHiddenByAnotherSwitchStaysHidden) {
    SceneObject& companion = app.Create("companion");
    // This switch is not woken; hiding its companion has to work on it all the same.
    PanelSwitch& other = app.CreateAsleep("other").Add<PanelSwitch>();
    other.buttonNext = tabs.buttonNext;
    other.buttonPrevious = tabs.buttonPrevious;
    other.panelLabel = &app.Create("otherTitle").Add<LabelLocalizationAgent>();
    other.panels.resize(2);
    other.advancedPanel.panel = &companion;
    // Opening friends hides the companion of the other switch and shows that switch's title in its
    // place; leaving friends swaps them back.
    tabs.panels[2].hideAdvancedPanelsOnOpen = {&other};
    tabs.switchTo("friends");
    EXPECT_FALSE(companion.IsActive());
    EXPECT_TRUE(other.panelLabel->Object().IsActive());
    tabs.switchTo("clan");
    EXPECT_TRUE(companion.IsActive());
    EXPECT_FALSE(other.panelLabel->Object().IsActive());
}

TEST_F(PanelSwitchTest, TheRightPanelWaitsForAllWhoHidIt) {
    SceneObject& object = app.CreateAsleep("right");
    auto& right = object.Add<RightPanel>();
    right.rightPanel = &app.Create("column").Add<ScrollableVerticalPanel>();
    app.Wake(object);
    SceneObject& one = app.Create("one");
    SceneObject& two = app.Create("two");
    // Sends one wish to show or hide in the name of a sender and returns whether the column is
    // visible afterwards.
    const auto request = [&](SceneObject& sender, bool shown, const std::type_info& recipient = typeid(RightPanel)) {
        const ChangeElementStateRequestInfo info{&sender, {recipient}, shown};
        Dispatcher::Send(EventId::ChangeElementStateRequest, EventInfo_U({Value::Box(info)}));
        return right.rightPanel->Object().IsActive();
    };
    // A request addressed to another type is ignored, although the column itself derives from that
    // type.
    EXPECT_TRUE(request(one, false, typeid(VerticalPanel)));
    EXPECT_FALSE(request(one, false));
    // The same sender counts once however often it asks, so its single request to show is enough
    // later. The column comes back when the second sender agrees too.
    EXPECT_FALSE(request(one, false));
    EXPECT_FALSE(request(two, false));
    EXPECT_FALSE(request(one, true));
    EXPECT_TRUE(request(two, true));
    EXPECT_FALSE(request(two, false));
    // The wish of a destroyed sender must lapse, or the column would stay hidden when the
    // remaining one asks to show it.
    DestroyNow(two); // can no longer ask
    EXPECT_FALSE(request(one, false));
    EXPECT_TRUE(request(one, true));
}

TEST_F(PanelSwitchTest, SingleButtonsAreMadeClickable) {
    auto& switcher = app.Create("switcher").Add<PanelBtnsSwitcher>();
    for (const char* name : {"btnShop", "btnBank"}) {
        auto& button = app.Create(name).Add<UIButton>();
        button.boxCollider = &button.Object().Add<BoxCollider>();
        switcher.hangarBtnsList.push_back(&button);
    }
    // The call is static and reaches the switcher without a reference to it. The button is found
    // by the name of its object.
    PanelBtnsSwitcher::SetActiveJustThisBtn("btnBank", true);
    EXPECT_FALSE(switcher.hangarBtnsList[0]->boxCollider->IsEnabled());
    EXPECT_TRUE(switcher.hangarBtnsList[1]->boxCollider->IsEnabled());
    // False turns the choice round: the named button is locked and the other one can be clicked.
    PanelBtnsSwitcher::SetActiveJustThisBtn("btnBank", false);
    EXPECT_TRUE(switcher.hangarBtnsList[0]->boxCollider->IsEnabled());
    EXPECT_FALSE(switcher.hangarBtnsList[1]->boxCollider->IsEnabled());
}

// Swipes need the pointer helpers of the other fixture, so the test has to create the Dispatcher
// itself.
class PanelSwipeTest : public Ui2dFixture {};

TEST_F(PanelSwipeTest, EverySwipeTurnsOnePanel) {
    app.Create("Dispatcher").Add<Dispatcher>();
    auto& area = app.Create("area").Add<Ui2dScrollArea>();
    area.backgroundItem = &AddItem("background", Vector3(0), {400, 100}, &area.Object());
    area.isVertical = false;
    area.visibleLength = 400;
    // One unit longer than the visible part, so the area has something to scroll but hardly moves.
    area.SetContentLength(401);
    auto& tabs = app.CreateAsleep("tabs").Add<PanelSwitch>();
    tabs.buttonNext.button = &app.Create("next").Add<Ui2dItem>();
    tabs.buttonPrevious.button = &app.Create("previous").Add<Ui2dItem>();
    tabs.panelLabel = &AddLabel("").Object().Add<LabelLocalizationAgent>();
    for (const char* key : {"a", "b", "c", "d"}) tabs.panels.emplace_back().key = key;
    tabs.areaForSwipeControl = &area;
    tabs.inverseSwipe = true;
    app.Wake(tabs.Object());

    std::string shown;
    // With inverseSwipe a stroke to the left opens the next panel. Three of them lead from a to b,
    // c and d, and two to the right back to c and b; a stroke of 60 must not skip a panel.
    for (const float way : {-60.f, -60.f, -60.f, 60.f, 60.f}) {
        Down({100, 0});
        Move({100 + way, 0});
        Up({100 + way, 0});
        shown += tabs.CurrentPanel().key;
    }
    EXPECT_EQ(shown, "bcdcb");
}

} // namespace
