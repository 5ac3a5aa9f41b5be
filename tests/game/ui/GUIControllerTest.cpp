/*
 * Checks the shared helpers of the user interface: clicks routed by button name, stepwise
 * scrolling, the search for unset references, and rows of tabs with or without pages. The fixtures
 * collect what their handlers hear, and reading the collection empties it, so each expectation
 * covers only what happened since the last reading. Clicks need a living GUIController, and
 * toggles report only while their behaviour object lives.
 */
#include "game/ui/GUIController.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/ui/state/ToggleBehaviourWithPagesEnum.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

class GUIControllerTest : public GameFixture {
public:
    void OnButton(const std::string& name) { clicks.push_back(name); }
    std::vector<std::string> Clicks() { return std::exchange(clicks, {}); }

protected:
    std::vector<std::string> clicks;
};

ENUM(Tab, int, Gold = 0, Silver = 1, Vip = 2)

class TabPage : public Component, public ITogglablePageController {
public:
    void SetActive(bool en) override { isShown = en; }
    bool IsActive() const override { return isShown; }
    bool isShown = false;
};

/// A row of three tabs, and what a page hears of it.
class TogglesTest : public GameFixture {
public:
    TogglesTest() {
        // The row sleeps until its three toggles are listed, so that the group wakes with a
        // complete list.
        SceneObject& row = app.CreateAsleep("Row");
        group = &row.Add<Ui2dToggleGroup>();
        for (const char* name : {"Gold", "Silver", "Vip"}) {
            group->toggles.push_back(&app.Create(name, &row).Add<Ui2dToggle>());
        }
        app.Wake(row);
    }
    void OnChange(Ui2dToggleGroup& changed) { notes.push_back(fmt::format("change {}", changed.selectedIndex)); }
    void OnSelected() { notes.push_back("selected"); }
    std::vector<std::string> Notes() { return std::exchange(notes, {}); }

protected:
    Ref<Ui2dToggleGroup> group;
    std::vector<std::string> notes;
};

} // namespace

TEST_F(GUIControllerTest, RoutesClicksByName) {
    const GUIController::ButtonHandler handler = On<&GUIControllerTest::OnButton>(this);
    auto& item = app.Create("btnBank").Add<Ui2dItem>();
    // No controller exists yet, so this click is lost; the two clicks expected further down don't
    // include it.
    GUIController::ButtonClick(item);
    SceneObject& controller = app.Create("GUIController");
    controller.Add<GUIController>();
    GUIController::ListenButtonClick("btnBank", handler);
    // Registering the same handler twice is allowed and counts twice: one click is then heard two
    // times, and one removal leaves one registration.
    GUIController::ListenButtonClick("btnBank", handler);
    app.Create("Second").Add<GUIController>();
    app.Frame();
    // A second controller gives way to the first, which keeps its listeners.
    EXPECT_EQ(app.Find("Second")->Get<GUIController>(), nullptr);

    GUIController::ButtonClick(item);
    EXPECT_THAT(Clicks(), ElementsAre("btnBank", "btnBank"));
    GUIController::RemoveButtonClickListener("btnBank", handler);
    GUIController::ButtonClick(item);
    GUIController::ButtonClick(app.Create("btnOther").Add<Ui2dItem>());
    EXPECT_THAT(Clicks(), ElementsAre("btnBank"));

    // The registrations go with the controller. A new one starts empty, although one registration
    // was never removed.
    DestroyNow(controller);
    app.Create("Next").Add<GUIController>();
    GUIController::ButtonClick(item);
    EXPECT_THAT(Clicks(), ElementsAre()) << "registrations last one visit";
}

TEST_F(GUIControllerTest, ScrollsStepByStep) {
    SceneObject& row = app.Create("Row");
    auto& area = row.Add<Ui2dScrollArea>();
    area.visibleLength = 100;
    area.SetContentLength(300);
    app.Frame(0.1);

    // The result is -1 when no scrolling remains, and otherwise the target to be passed in again.
    // From 0 towards 0.3 one call covers 0.07, so 0.3 comes back. From 0.9 to 0.86 only 0.04 is
    // missing, less than such a step, so the target is reached at once.
    const struct {
        float from, scrollValue, value, next;
    } steps[] = {{0, -1, 0, -1}, {0, 2.5f, 0.5f, -1}, {0, 0.3f, 0.07f, 0.3f}, {0.9f, 0.86f, 0.86f, -1}};
    for (const auto& step : steps) {
        area.SetValue(step.from);
        EXPECT_NEAR(GUIController::ScrollPanel(area, step.scrollValue), step.next, 1e-6) << step.scrollValue;
        EXPECT_NEAR(area.Value(), step.value, 1e-6) << step.scrollValue;
    }
}

TEST_F(GUIControllerTest, FindsWhatContentDidNotSet) {
    SceneObject& screen = app.Create("Screen");
    auto& item = app.Create("Item", &app.Create("Panel", &screen)).Add<Ui2dItem>();
    Ref<Ui2dItem> none;
    // A reference that is already set is returned without a search, so the wrong path causes no
    // message.
    EXPECT_EQ(GUIController::CheckReferentObject(screen, "Nowhere", Ref<Ui2dItem>(&item)), &item);
    EXPECT_EQ(GUIController::CheckReferentObject(screen, "Panel/Item", none), &item);
    EXPECT_FALSE(GUIController::CheckReferentObject(screen, "Panel", none));
    EXPECT_TRUE(app.log.Has("Cannot find component \"Ui2dItem\" in \"Panel\"!"));
    EXPECT_FALSE(GUIController::CheckReferentObject(screen, "Quiet", none, false));
    EXPECT_FALSE(GUIController::CheckReferentObject(screen, "Loud", none));
    // Only "Loud" counts: "Quiet" was asked for with messages turned off, and "Panel" exists but
    // lacks the component, which is logged in other words.
    EXPECT_EQ(app.log.Count("not found!"), 1);
}

TEST_F(TogglesTest, TellOfChangesInOrder) {
    {
        ToggleBehaviourWithoutPagesBase<int> tabs(*group, On<&TogglesTest::OnChange>(this));
        tabs.SetCurrentToggleId(2, false, On<&TogglesTest::OnSelected>(this));
        EXPECT_THAT(Notes(), ElementsAre("change 2", "selected"));
        tabs.SetCurrentToggleId(2, false);
        EXPECT_THAT(Notes(), ElementsAre());
        // The flag makes the group announce even an unchanged index, and here the callback comes
        // before the change. Without it, as above, the change comes first and a repeated index
        // says nothing.
        tabs.SetCurrentToggleId(2, true, On<&TogglesTest::OnSelected>(this));
        EXPECT_THAT(Notes(), ElementsAre("selected", "change 2"));
        group->SetSelectedIndex(1);
        // Four selections leave three entries, as many as there were changes: 2, the repeated 2
        // and 1.
        EXPECT_THAT(tabs.PreviousToggles, ElementsAre(2, 2, 1));
        EXPECT_TRUE(tabs.ContainsIndex(2));
        EXPECT_FALSE(tabs.ContainsIndex(3));
    }
    // Drops the note of the last selection, so that what follows can only come from a listener
    // that outlived its scope.
    Notes();
    group->SetSelectedIndex(0);
    EXPECT_THAT(Notes(), ElementsAre()) << "the page has gone";
}

TEST_F(TogglesTest, ShowTheContentOfTheSelectedTab) {
    ToggleBehaviourWithPagesEnum<Tab> tabs(*group, On<&TogglesTest::OnChange>(this));
    auto& gold = app.Create("GoldPage").Add<TabPage>();
    auto& vip = app.Create("VipPage").Add<TabPage>();
    // One page for three tabs is refused as a whole, so not even the first tab gets its page.
    tabs.SetupTogglablePageControllers({&gold.Object()});
    EXPECT_TRUE(app.log.Has("controllerObjects array must be the same size as enumType!"));
    EXPECT_EQ(tabs.GetCurrentTogglablePageController(), nullptr);

    // Pages are matched to tabs by position, in the order of the enumeration. A null holds the
    // place of a tab without content; selecting it still hides the page shown before.
    tabs.SetupTogglablePageControllers({&gold.Object(), nullptr, &vip.Object()});
    tabs.SetCurrentToggleId(Tab::Vip, false);
    EXPECT_TRUE(vip.isShown);
    EXPECT_EQ(tabs.GetCurrentTogglablePageController(), &vip);
    tabs.SetCurrentToggleId(Tab::Silver, false);
    EXPECT_FALSE(vip.isShown || gold.isShown) << "this tab has no content";
    EXPECT_EQ(tabs.CurrentToggle(), Tab::Silver);
}
