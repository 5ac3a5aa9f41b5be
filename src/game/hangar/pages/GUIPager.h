#pragma once
#include <deque>
#include <set>
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/PerApp.h"
#include "engine/core/SceneObject.h"
#include "game/core/json/ParamDict.h"
#include "game/core/scene/Singleton.h"

namespace game {

class HangarPage;

/// Shows one hangar page at a time, remembers the way back, and lets queued popups and actions wait until the player is
/// on the main menu. Lives as long as its hangar scene.
class GUIPager : public engine::Component, public Singleton<GUIPager, SecondCopy::IsSwitchedOff> {
public:
    static constexpr int NO_VOICE = -1;
    static constexpr const char* MAIN_MENU = "MainMenu";

    /// One entry of the page table.
    class Page {
    public:
        std::string name;
        engine::Ref<HangarPage> hangarPage; ///< of a dynamic page: that of the copy
        bool awakeOnLoad = false;           ///< creates the components of `objects` before the first use
        std::vector<engine::Ref<engine::SceneObject>> objects;
        engine::Ref<engine::SceneObject> queueablePage;  ///< carries the `IQueueablePage`
        engine::Template<engine::SceneObject> template_; ///< with a parent: a dynamic page, made with the pager
        engine::Ref<engine::SceneObject> parentForInstantiating;
        bool allowCamRotationControl = false;
        bool allowCamRotation = true;

        bool IsDynamic() const { return template_ && parentForInstantiating; }
        bool AllowCamRotationControl() const { return allowCamRotationControl; }
        bool AllowCamRotation() const { return allowCamRotation || allowCamRotationControl; }
        bool Active() const { return active; }
        void SetActive(bool isShown);
        /// Switches its objects as the page is.
        void Refresh();

        int VoiceEventId = NO_VOICE; ///< of the last switch to it
        ParamDict WindowData;        ///< given with the last switch; empty while it is not shown

        BOOST_DESCRIBE_CLASS(Page, (),
                             (name, hangarPage, awakeOnLoad, objects, queueablePage, template_, parentForInstantiating,
                              allowCamRotationControl, allowCamRotation),
                             (), ())

    private:
        bool active = false;
    };
    struct PageOptions {
        bool AddToHistory = true;
        int VoiceEventId = NO_VOICE;
    };
    struct QueueablePage {
        GUIPager::Page* Page;
        PageOptions Options;
    };

    /// Showing the page that is shown already changes nothing. An unknown page leads to the main menu.
    static void SetActivePage(const std::string& pageName, bool addToHistory = true, int voiceEventId = NO_VOICE,
                              ParamDict windowData = {});
    static void SetActivePage(const QueueablePage& queuedPage);
    /// To the last remembered page that is not the shown one, else to the main menu.
    static void Back();
    static void ToMainMenu() { SetActivePage(MAIN_MENU); }
    static bool Dbg() { return HasInstance() && Instance()->debug; }
    static void ClearHistory();

    /// Shown when the player is on the main menu and no message is open. The same page may wait twice.
    static void EnqueuePage(const std::string& pageName, bool addToHistory = true, int voiceEventId = NO_VOICE);
    static void EnqueueAction(engine::Callback<> action);
    static bool QueueContainsPage(const std::string& pageName);
    static bool IsQueueEmpty(); ///< of pages and actions

    static Page* ActivePage();
    static std::string ActivePageName(); ///< empty when there is none

    /// The page before and the new one. Its listeners outlive the scene.
    static inline engine::PerApp<engine::Event<const std::string&, const std::string&>> OnPageChange;
    /// Dynamic pages that the server switches off.
    static inline engine::PerApp<std::set<std::string>> disabledDynamicPages;

    std::vector<Page> pages;
    std::vector<engine::Ref<engine::SceneObject>> objectsToActivateOnAwake;
    bool debug = false; ///< logs every step

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(GUIPager, (engine::Component), (pages, objectsToActivateOnAwake, debug), (), ())

private:
    struct HistoryPage {
        std::string PageName;
        PageOptions Options;
    };

    Page* Find(const std::string& pageName);
    void MakeDynamicPages();
    void Switch(const std::string& pageName, const PageOptions& options, ParamDict windowData);
    void Announce(Page& page);
    void FallBack(const std::string& pageName);
    void ReadyToStartWindowsQueueHandler();

    Page* activePage = nullptr;
    std::string prevPageName; ///< empty until a page was left
    std::vector<HistoryPage> pagesHistory;
    std::deque<QueueablePage> pagesQueue;
    std::deque<engine::Callback<>> actionsQueue;
    int executedActions = 0; ///< numbers them in the trace
    bool isQueueOpen = false;
    int switches = 0; ///< tells a switch that its hooks have asked for another page
};

} // namespace game
