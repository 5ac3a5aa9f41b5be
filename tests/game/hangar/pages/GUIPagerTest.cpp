/*
 * Drives the pager of the hangar through its whole work: switching pages and going back, calling
 * the hooks of pages, queueing popups, copying dynamic pages and placing windows. The fixture
 * builds a small set of pages by hand and notes each change that the pager reports, while a noting
 * page writes down the hooks it receives. The notes are emptied when they are read, so every
 * expectation covers what happened since the last one. A pager is filled while its object sleeps
 * and woken afterwards, since waking is when it takes its pages over.
 */
#include "game/hangar/pages/GUIPager.h"

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/RegisterGame.h"
#include "game/data/options/GameData.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/HangarPage.h"
#include "game/hangar/pages/IQueueablePage.h"
#include "game/hangar/pages/ShowHideGUIPage.h"
#include "game/ui/MessageBox.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

/// Writes down its hooks, and what `onShow` does beside them.
class NotedPage : public HangarPage {
public:
    void Init() override {
        Note("Init");
        // The flag is cleared before the throw, so exactly one call fails; the failed call is in
        // the notes too.
        if (std::exchange(failsOnce, false)) throw std::runtime_error("not yet");
    }
    void ProfileChanged() override { Note("ProfileChanged"); }
    void Show() override {
        Note("Show");
        // Runs inside the pager's own call, so what it does to the pager is nested in the change
        // that is still going on.
        if (onShow) onShow();
    }
    void Hide() override { Note("Hide"); }

    void Note(const char* hook) { notes.push_back(hook); }
    std::vector<std::string> Notes() { return std::exchange(notes, {}); }

    std::vector<std::string> notes;
    void (*onShow)() = nullptr;
    bool failsOnce = false;
};

// Each hook notes which page is active at that moment, which shows that the switch happens between
// the two.
class Popup : public Component, public IQueueablePage {
public:
    void BeforeActivation() override { notes.push_back("before " + GUIPager::ActivePageName()); }
    void Activated() override { notes.push_back("after " + GUIPager::ActivePageName()); }
    std::vector<std::string> notes;
};

/// Pages "MainMenu", "A", "B" and "Bank"; each has one object of its own name, the bank also a controller.
class GUIPagerTest : public GameFixture {
protected:
    // The objects lie under a sleeping parent, and waking it comes last: the pager must find its
    // list complete. The listener is added after that.
    void MakePager(std::initializer_list<const char*> names = {"MainMenu", "A", "B", "Bank"}) {
        SceneObject& top = app.CreateAsleep("Pages");
        pager = &top.Add<GUIPager>();
        for (const char* name : names) {
            GUIPager::Page& page = pager->pages.emplace_back();
            page.name = name;
            page.objects = {&app.Create(name, &top)};
        }
        SceneObject& bankObject = app.Create("BankPage", &top);
        bank = &bankObject.Add<NotedPage>();
        // A page without a child of this name logs an error, so the bank gets one.
        app.Create("Wrapper", &bankObject);
        // Index 3 is the bank just in the full set. With other names the bank's object exists but
        // belongs to no page.
        if (pager->pages.size() == 4) pager->pages[3].hangarPage = bank;
        app.Wake(top);
        GUIPager::OnPageChange->Add(On<&GUIPagerTest::OnPageChange>(this));
    }
    void OnPageChange(const std::string& previous, const std::string& now) { changes.push_back(previous + ">" + now); }
    std::vector<std::string> Changes() { return std::exchange(changes, {}); }
    /// The pages whose objects are switched on.
    std::vector<std::string> Shown() const {
        std::vector<std::string> shown;
        for (const GUIPager::Page& page : pager->pages) {
            // Judges a page by its first object alone. If two pages share that object, both are
            // listed while one of them is active.
            if (page.objects[0]->IsActive()) shown.push_back(page.name);
        }
        return shown;
    }

    Ref<GUIPager> pager;
    Ref<NotedPage> bank;
    std::vector<std::string> changes;
};

} // namespace

TEST_F(GUIPagerTest, OnePageAtATimeWithAWayBack) {
    // Without a pager the call must do no more than log.
    GUIPager::SetActivePage("A");
    EXPECT_TRUE(app.log.Has("GUIPager.SetActivePage(), Instance == null"));
    MakePager();
    EXPECT_EQ(Shown(), std::vector<std::string>{});
    Listen({EventId::VoiceRequired});

    GUIPager::SetActivePage("MainMenu");
    GUIPager::SetActivePage("A", true, 7, ParamDict().Add("Tab", 2));
    // The page is already active, so neither the new voice 8 nor the missing parameters replace
    // what the first call gave.
    GUIPager::SetActivePage("A", true, 8);
    EXPECT_THAT(Changes(), ElementsAre(">MainMenu", "MainMenu>A")) << "showing it again is nothing";
    EXPECT_THAT(Heard(), ElementsAre("VoiceRequired -1", "VoiceRequired 7"));
    EXPECT_EQ(GUIPager::ActivePage()->WindowData.GetValue("Tab").AsInt(), 2);
    EXPECT_THAT(Shown(), ElementsAre("A"));

    GUIPager::SetActivePage("Bank");
    GUIPager::SetActivePage("B", false);
    GUIPager::Back();
    GUIPager::Back();
    // The first two are for the bank and B, the others for the two ways back. A gets its voice 7
    // again on the return, but not its parameters, as the next check shows.
    EXPECT_THAT(Heard(), ElementsAre("VoiceRequired -1", "VoiceRequired -1", "VoiceRequired -1", "VoiceRequired 7"));
    EXPECT_TRUE(GUIPager::ActivePage()->WindowData.empty());
    GUIPager::Back();
    // The fourth step back starts at the main menu and has nowhere to go, so there are five
    // changes: two forward and three back.
    GUIPager::Back();
    EXPECT_THAT(Changes(), ElementsAre("A>Bank", "Bank>B", "B>Bank", "Bank>A", "A>MainMenu"));
    EXPECT_THAT(Shown(), ElementsAre("MainMenu"));
}

TEST_F(GUIPagerTest, AFailedInitIsRepeatedAtTheNextShow) {
    MakePager();
    bank->failsOnce = true;
    // The first Init fails here. The exception must not escape from the event, and the page must
    // not count as initialised, so showing it tries Init again before the other hooks.
    Dispatcher::Send(EventId::AfterHangarInit);
    GUIPager::SetActivePage("Bank");
    EXPECT_THAT(bank->Notes(), ElementsAre("Init", "Init", "ProfileChanged", "Show"));
}

TEST_F(GUIPagerTest, APageMayLeaveWhileItIsShown) {
    MakePager();
    pager->pages[1].objects.push_back(pager->pages[3].objects[0]); // A and the bank share one
    Dispatcher::Send(EventId::AfterHangarInit);
    GUIPager::SetActivePage("MainMenu");
    GUIPager::SetActivePage("A");
    Changes();
    // Goes back while SetActivePage("Bank") is still at work. The inner change finishes first, so
    // listeners hear of the way back to A and never of the way to the bank.
    bank->onShow = [] { GUIPager::Back(); };
    GUIPager::SetActivePage("Bank");
    EXPECT_THAT(Changes(), ElementsAre("Bank>A")) << "the bank was never there for others";
    // The bank is listed for the object that it shares with A, which has to stay on. Its own page
    // is off, as the next line checks.
    EXPECT_THAT(Shown(), ElementsAre("A", "Bank"));
    EXPECT_FALSE(bank->IsActive());
    // The history came through the nested change: A still leads to the main menu.
    GUIPager::Back();
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu");
}

TEST_F(GUIPagerTest, AnUnknownPageLeadsToTheMainMenu) {
    MakePager();
    GUIPager::SetActivePage("MainMenu");
    GUIPager::SetActivePage("Nowhere");
    EXPECT_TRUE(app.log.Has("There is no page with name Nowhere in pager. All pages disactivated."));
    EXPECT_THAT(Shown(), ElementsAre());

    *GameData::ServerDataReceived = true;
    // With the server's data and a controller there is a hangar to return to, so the same unknown
    // name now leads to the main menu instead of switching everything off.
    app.Create("Hangar").Add<HangarController>();
    GUIPager::SetActivePage("Nowhere");
    EXPECT_TRUE(app.log.Has("There is no page with name Nowhere in pager. Go to MainMenu"));
    EXPECT_THAT(Shown(), ElementsAre("MainMenu"));

    // The old pager has to be gone before the next one is built.
    DestroyNow(pager->Object());
    MakePager({"A"});
    GUIPager::SetActivePage("A");
    GUIPager::ToMainMenu();
    // Counted, because the main menu is itself the refuge for an unknown page: when it is missing,
    // the search must end after one message and not start over.
    EXPECT_EQ(app.log.Count("There is no page with name MainMenu in pager"), 1);
    EXPECT_THAT(Shown(), ElementsAre());
}

TEST_F(GUIPagerTest, PopupsWaitForTheMainMenu) {
    MakePager();
    auto& popup = pager->pages[2].objects[0]->Add<Popup>();
    // Page B names the object that carries the popup's hooks. A names none, which is logged when
    // its turn comes, but A is shown all the same.
    pager->pages[2].queueablePage = pager->pages[2].objects[0];
    SceneObject& boxObject = app.CreateAsleep("MessageBox");
    auto& box = boxObject.Add<MessageBox>();
    // The box is given its parts while it sleeps, like the pager.
    box.textMesh = &app.Create("Text", &boxObject).Add<Ui2dTextMesh>();
    box.okButton = &app.Create("btnOk", &boxObject);
    box.question = &app.Create("Question", &boxObject);
    box.wrapper = &app.Create("Wrapper", &boxObject);
    app.Wake(boxObject);

    static int actions;
    // Set apart from the declaration, because a static variable is initialised once and the test
    // may run again in the same process.
    actions = 0;
    // Queued first and yet run last: the pages in the queue go before the actions.
    GUIPager::EnqueueAction([] { ++actions; });
    GUIPager::EnqueuePage("A", false);
    GUIPager::EnqueuePage("B", false);
    GUIPager::EnqueuePage("C");
    EXPECT_TRUE(app.log.Has("Pages doesn't have C page"));
    EXPECT_TRUE(GUIPager::QueueContainsPage("B"));
    EXPECT_FALSE(GUIPager::QueueContainsPage("C"));

    // Three things hold the queue back and are lifted one by one: the main menu has to be active,
    // the hangar has to report that it is ready, and no message may be open. Each step runs a few
    // frames to show that nothing has moved too early.
    GUIPager::SetActivePage("MainMenu");
    app.RunFor(0.1);
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu") << "the hangar isn't ready";
    MessageBox::Show(MessageBox::Type::Info, "Wait");
    Dispatcher::Send(EventId::OnReadyToStartWindowsQueue);
    app.RunFor(0.1);
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu") << "behind a message";
    box.OnButtonPushed(box.okButton->Add<Ui2dItem>());
    app.RunFor(0.1);
    EXPECT_EQ(GUIPager::ActivePageName(), "A");
    EXPECT_TRUE(app.log.Has("The popup object of page A is not set in the pager"));

    // The main menu is active again for a moment, which is when the queue hands out B. So the
    // popup notes "before MainMenu" and "after B".
    GUIPager::Back();
    app.RunFor(0.1);
    EXPECT_THAT(popup.notes, ElementsAre("before MainMenu", "after B"));
    EXPECT_EQ(actions, 0) << "pages come first";
    GUIPager::Back();
    app.RunFor(0.1);
    EXPECT_EQ(actions, 1);
}

TEST_F(GUIPagerTest, PagesHearWhenTheyAreNeeded) {
    MakePager();
    GUIPager::SetActivePage("MainMenu");
    Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
    GUIPager::SetActivePage("Bank");
    EXPECT_THAT(bank->Notes(), ElementsAre()) << "the hangar isn't ready";
    // The page is already open, so it now receives at once, and in order, all that was held back
    // until the hangar was ready.
    Dispatcher::Send(EventId::AfterHangarInit);
    EXPECT_THAT(bank->Notes(), ElementsAre("Init", "ProfileChanged", "Show"));
    Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
    GUIPager::Back();
    EXPECT_THAT(bank->Notes(), ElementsAre("ProfileChanged", "Hide"));
    // Two new profiles reach a hidden page. They are kept as one debt, paid by a single
    // ProfileChanged before the next Show.
    Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
    Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
    EXPECT_THAT(bank->Notes(), ElementsAre());
    GUIPager::SetActivePage("Bank");
    EXPECT_THAT(bank->Notes(), ElementsAre("ProfileChanged", "Show"));

    app.Create("Bare").Add<NotedPage>();
    EXPECT_TRUE(app.log.Has("Wrapper must be set on Bare for proper work!"));
}

TEST_F(GUIPagerTest, MakesItsDynamicPages) {
    RegisterGame(app.Use<Content>().types);
    SceneObject& original = app.CreateOutsideScene("Shop");
    // An odd place, so that the check for zero below proves that the copy was moved.
    original.SetLocalPosition({5, 5, 5});
    original.Add<HangarPage>();
    app.Create("Wrapper", &original);

    SceneObject& top = app.CreateAsleep("Pages");
    auto& made = top.Add<GUIPager>();
    for (const char* name : {"Shop", "ConsumablesPage"}) {
        GUIPager::Page& page = made.pages.emplace_back();
        page.name = name;
        page.template_ = &original;
        page.parentForInstantiating = &top;
    }
    // Has to be there before the pager wakes, since the copies are made then. The page keeps its
    // entry in the list but gets no copy.
    GUIPager::disabledDynamicPages->insert("ConsumablesPage");
    app.Wake(top);
    ASSERT_EQ(top.ChildCount(), 1);
    EXPECT_EQ(top.Child(0)->name, "Shop");
    EXPECT_EQ(top.Child(0)->LocalPosition(), Vector3(0));
    EXPECT_FALSE(made.pages[1].hangarPage);
    GUIPager::SetActivePage("Shop");
    EXPECT_TRUE(made.pages[0].hangarPage->IsActive());
    // It lies outside the scene, so the test removes it itself.
    DestroyNow(original);
}

TEST_F(GUIPagerTest, WindowsReturnToTheirPlace) {
    SceneObject& top = app.CreateAsleep("Pages");
    auto& made = top.Add<GUIPager>();
    auto& window = app.Create("Window", &top).Add<ShowHideGUIPage>();
    window.defaultPagePosition = {10, 0, 0};
    GUIPager::Page& page = made.pages.emplace_back();
    page.name = "A";
    // Makes the pager switch the window on once after the localization has loaded, so that the
    // first real use finds it created and in its place.
    page.awakeOnLoad = true;
    page.objects = {&window.Object()};
    app.Wake(top);
    EXPECT_FALSE(window.Object().IsActive());
    Dispatcher::Send(EventId::AfterLocalizationLoad);
    EXPECT_EQ(window.Object().LocalPosition(), Vector3(10, 0, 0)) << "created before its first use";
    // Moved away by hand; showing the page must bring it back to its default place.
    window.Object().SetLocalPosition({500, 0, 0});
    GUIPager::SetActivePage("A");
    EXPECT_EQ(window.Object().LocalPosition(), Vector3(10, 0, 0));
    EXPECT_TRUE(window.Object().IsActive());
}
