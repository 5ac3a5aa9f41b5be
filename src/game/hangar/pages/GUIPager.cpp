/*
 * Switches between the pages of a table, keeps a history for the way back and drains queues of
 * popups and actions, one entry a frame. A request ends in Switch, which hides the pages, shows
 * the wanted one and lets Announce tell the listeners. Hooks and listeners may ask for another
 * page on the way, so a counter lets the outer switch notice that and stop. The queues stay closed
 * until OnReadyToStartWindowsQueue arrives, and move only on the main menu with no message box
 * open.
 */
#include "game/hangar/pages/GUIPager.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "game/core/events/Dispatcher.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/HangarPage.h"
#include "game/hangar/pages/IQueueablePage.h"
#include "game/hangar/pages/ShowHideGUIPage.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

void GUIPager::Page::SetActive(bool isShown) {
    if (active == isShown) return;
    // Set before the hook runs, so that a page that calls back into the pager meets the new state
    // and the test below can tell whether it was changed meanwhile.
    active = isShown;
    if (hangarPage) hangarPage->SetActive(isShown);
    if (active == isShown) Refresh(); // else the page itself has asked for another one
}

void GUIPager::Page::Refresh() {
    for (const Ref<SceneObject>& object : objects) {
        if (object) {
            object->SetActive(active);
        } else {
            Log::Error("The page {} lacks one of its objects", name);
        }
    }
}

void GUIPager::OnCreated() {
    // Leaves before claiming the instance, so a pager without a table does not take the place of
    // one that has pages.
    if (pages.empty()) return Object().SetActive(false);
    if (!ClaimInstance()) return;
    MakeDynamicPages();
    for (const Ref<SceneObject>& object : objectsToActivateOnAwake) {
        if (object) object->SetActive(true);
    }
    for (Page& page : pages) {
        for (const Ref<SceneObject>& object : page.objects) {
            if (!page.awakeOnLoad || !object) continue;
            object->SetActive(false); // in a scene that just wakes, one that is switched on may not be created yet
            object->SetActive(true);
        }
        // Unless a page was asked for already, it is inactive here, so this hides its objects,
        // those just switched on included.
        page.Refresh();
    }
    Dispatcher::Subscribe(EventId::OnReadyToStartWindowsQueue, On<&GUIPager::ReadyToStartWindowsQueueHandler>(this));
}

void GUIPager::OnDestroyed() {
    // A second copy must not release the instance that is in use.
    if (!IsInstance()) return;
    ReleaseInstance();
}

void GUIPager::MakeDynamicPages() {
    for (Page& page : pages) {
        if (!page.IsDynamic() || disabledDynamicPages->contains(page.name)) continue;
        // Asleep until it stands in its place, so that its components wake at the final position.
        SceneObject& copy = Content::CopyAsleep(*page.template_, page.parentForInstantiating.Get());
        copy.SetLocalPosition(Vector3(0));
        HomeApp().Wake(copy);
        // Null when the copy carries no HangarPage; the page then switches only its objects.
        page.hangarPage = copy.Get<HangarPage>();
    }
}

GUIPager::Page* GUIPager::Find(const std::string& pageName) {
    // Of two pages with the same name the first wins. The result points into the table, and
    // activePage and the queue keep such pointers, so the table must not be resized while the
    // pager runs.
    const auto found = std::ranges::find(pages, pageName, &Page::name);
    return found == pages.end() ? nullptr : &*found;
}

GUIPager::Page* GUIPager::ActivePage() { return *instance ? (*instance)->activePage : nullptr; }

std::string GUIPager::ActivePageName() {
    const Page* page = ActivePage();
    return page ? page->name : std::string();
}

void GUIPager::SetActivePage(const std::string& pageName, bool addToHistory, int voiceEventId, ParamDict windowData) {
    if (*instance) {
        (*instance)->Switch(pageName, {addToHistory, voiceEventId}, std::move(windowData));
    } else {
        Log::Error("GUIPager.SetActivePage(), Instance == null");
    }
}

void GUIPager::Switch(const std::string& pageName, const PageOptions& options, ParamDict windowData) {
    if (debug) Log::Error("SetActivePage to: {}", pageName);
    // The name alone would not do: after a request for an unknown page activePage still points to
    // the page that was just hidden. If that was the main menu, the fallback must be able to show
    // it again.
    if (activePage && activePage->Active() && activePage->name == pageName) return;

    Page* next = Find(pageName);
    if (next && activePage && options.AddToHistory) pagesHistory.push_back({pageName, options});

    // Hooks of the pages may ask for another page: then that one counts, and this switch ends.
    const int number = ++switches;
    for (Page& page : pages) {
        page.SetActive(false);
        if (switches != number) return;
        // Cleared after the page was hidden, so its Hide can still read the data.
        page.WindowData.clear();
    }
    if (!next) {
        FallBack(pageName);
        return;
    }
    // Data, voice and activePage are all set before the page is shown, because its Show may read
    // them: AdvancedSettingsUserInput takes its tab from the active page's WindowData.
    next->WindowData = std::move(windowData);
    next->VoiceEventId = options.VoiceEventId;
    if (activePage) prevPageName = activePage->name;
    activePage = next;
    next->SetActive(true);
    // A page opened by a hook has been through its own switch, so this one stays silent.
    if (switches == number) Announce(*next);
}

void GUIPager::Announce(Page& page) {
    const int number = switches;
    // A copy, since a listener that opens another page changes prevPageName while this text is
    // still being handed round.
    const std::string previous = prevPageName;
    // The main menu is the root of the way back; this also drops the entry that Switch has just
    // added for it.
    if (page.name == MAIN_MENU) ClearHistory();
    for (const Ref<SceneObject>& object : page.objects) {
        ShowHideGUIPage* movable = object ? object->Get<ShowHideGUIPage>() : nullptr;
        if (movable) movable->MoveToDefaultPosition();
    }
    if (debug) Log::Error("OnPageChange({}, {})", previous, page.name);
    OnPageChange->Raise(previous, page.name);
    if (switches != number) return;
    Dispatcher::Send(EventId::PageChanged, EventInfo_U({previous, page.name}));
    if (switches != number) return;
    // Refresh has switched on the page's objects; the fifth one here goes off again.
    if (page.name == "Armory" && page.objects.size() > 4 && page.objects[4]) page.objects[4]->SetActive(false);
    Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(page.VoiceEventId));
    GoogleAnalyticsWrapper::LogScreen(page.name);
}

void GUIPager::FallBack(const std::string& pageName) {
    // A missing main menu must not fall back to itself, or the two calls would go on without end.
    // In that case, and without a HangarController, the pages just stay hidden.
    if (pageName != MAIN_MENU && HangarController::HasInstance()) {
        Log::Error("There is no page with name {} in pager. Go to MainMenu", pageName);
        ToMainMenu();
    } else {
        Log::Error("There is no page with name {} in pager. All pages disactivated.", pageName);
    }
}

void GUIPager::Back() {
    std::vector<HistoryPage>* history = *instance ? &(*instance)->pagesHistory : nullptr;
    while (history && !history->empty()) {
        const HistoryPage entry = std::move(history->back());
        history->pop_back();
        // History holds the pages opened, the shown one included. After the main menu, A and B it
        // is A, B: going back drops B and opens A, which is added again. The next time A is
        // dropped as the shown page and the main menu follows.
        if (entry.PageName == ActivePageName()) continue;
        SetActivePage(entry.PageName, entry.Options.AddToHistory, entry.Options.VoiceEventId);
        return;
    }
    ToMainMenu();
}

void GUIPager::ClearHistory() {
    if (*instance) (*instance)->pagesHistory.clear();
}

void GUIPager::EnqueuePage(const std::string& pageName, bool addToHistory, int voiceEventId) {
    if (!*instance) return;
    GUIPager& pager = **instance;
    if (Page* page = pager.Find(pageName)) {
        pager.pagesQueue.push_back({page, {addToHistory, voiceEventId}});
        if (pager.debug) Log::Error("Page {} enqueued", pageName);
    } else {
        Log::Error("Pages doesn't have {} page", pageName);
    }
}

void GUIPager::EnqueueAction(Callback<> action) {
    if (!*instance || !action) return;
    (*instance)->actionsQueue.push_back(std::move(action));
    if ((*instance)->debug) Log::Error("Action enqueued");
}

bool GUIPager::QueueContainsPage(const std::string& pageName) {
    return *instance && std::ranges::any_of((*instance)->pagesQueue,
                                            [&](const QueueablePage& queued) { return queued.Page->name == pageName; });
}

bool GUIPager::IsQueueEmpty() {
    return !*instance || ((*instance)->pagesQueue.empty() && (*instance)->actionsQueue.empty());
}

void GUIPager::ReadyToStartWindowsQueueHandler() {
    if (debug) Log::Error("Start draining the queues");
    isQueueOpen = true;
}

void GUIPager::OnFrame() {
    // A popup page takes the player off the main menu, so the next entry waits until he is back
    // there.
    if (!isQueueOpen || ActivePageName() != MAIN_MENU || MessageBox::IsShown()) return;
    if (!pagesQueue.empty()) {
        // Copied and removed before the switch, whose hooks may add to the queue.
        const QueueablePage queuedPage = pagesQueue.front();
        pagesQueue.pop_front();
        if (debug) Log::Error("Setting active queuedPage: {}", queuedPage.Page->name);
        SetActivePage(queuedPage);
    } else if (!actionsQueue.empty()) {
        // Moved out and removed first, so that the action may enqueue others while it runs.
        // Actions get their turn once no page is waiting.
        const Callback<> action = std::move(actionsQueue.front());
        actionsQueue.pop_front();
        if (debug) Log::Error("Executing action: {}", ++executedActions);
        action();
    }
}

void GUIPager::SetActivePage(const QueueablePage& queuedPage) {
    const Page& page = *queuedPage.Page;
    // Without a popup the page is still shown, only without the two calls around the switch.
    if (!page.queueablePage) Log::Error("The popup object of page {} is not set in the pager", page.name);
    const Ref<IQueueablePage> popup = page.queueablePage ? page.queueablePage->Get<IQueueablePage>() : nullptr;
    if (popup) popup->BeforeActivation();
    SetActivePage(page.name, queuedPage.Options.AddToHistory, queuedPage.Options.VoiceEventId);
    if (popup) popup->Activated();
}

} // namespace game
