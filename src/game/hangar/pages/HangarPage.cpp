/*
 * Runs the life of a hangar page and calls the hooks that derived pages override. Create comes
 * with the component, Init after the hangar's start-up, and Show and Hide follow the wrapper,
 * whose notifier reports when it is switched. Profile news reaches a visible page at once and a
 * hidden one just before its next Show.
 */
#include "game/hangar/pages/HangarPage.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/hangar/HangarController.h"
#include "game/ui/InterfaceCamera.h"

namespace game {

using namespace engine;

void HangarPage::SetActive(bool en) {
    FindWrapper(); // the pager may be created before its pages
    if (m_wrapper) m_wrapper->Object().SetActive(en);
}

bool HangarPage::IsActive() const { return m_wrapper && m_wrapper->Object().IsSwitchedOn(); }

void HangarPage::FindWrapper() {
    if (m_wrapper) return;
    SceneObject* found = Object().Child("Wrapper");
    if (!found) found = Object().Child("wrapper");
    if (found) m_wrapper = &found->GetOrAdd<StateActiveChangeNotifier>();
}

void HangarPage::OnCreated() {
    FindWrapper();
    if (!m_wrapper) {
        Log::Error("Wrapper must be set on {} for proper work!", MiscTools::GetFullTransformName(&Object()));
        return;
    }
    // Before the notifier is connected, so this first switching off does not count as a Hide.
    m_wrapper->Object().SetActive(false);
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&HangarPage::OnHangarInit>(this));
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&HangarPage::ProfileLoaded>(this));
    m_wrapper->OnActiveStateChanged.Add(On<&HangarPage::WrapperActiveStateChanged>(this));
    if (assignCameraToAnchors) {
        for (Ui2dAnchor* anchor : m_wrapper->Object().GetAllBelow<Ui2dAnchor>(true)) {
            if (!anchor->camera) anchor->SetCamera(CurSceneGuiCamera());
        }
    }
    Create();
}

void HangarPage::OnStarted() {
    // For a page created after the start-up, which has missed the AfterHangarInit event.
    if (m_wrapper && HangarController::IsReady()) OnHangarInit();
}

void HangarPage::OnDestroyed() { Destroy(); }

void HangarPage::OnHangarInit() {
    // Both the event and OnStarted may lead here; the second call ends at once.
    if (std::exchange(hasHangarInitRun, true)) return;
    if (Initialise() && IsActive()) Show();
}

bool HangarPage::Initialise() {
    isInitialising = true;
    try {
        Init();
        // Set before ProfileChanged, so an exception there does not make Init run a second time.
        m_isInitiated = true;
        ProfileChanged();
    } catch (...) {
        LogCaught(typeid(*this).name());
    }
    isInitialising = false;
    return m_isInitiated;
}

void HangarPage::ProfileLoaded() {
    if (!m_isInitiated) return;
    if (IsActive()) {
        ProfileChanged();
    } else {
        // However many profiles arrive while the page is hidden, the next show makes one call.
        m_callProfileChanged = true;
    }
}

void HangarPage::WrapperActiveStateChanged(bool isActive) {
    // If Init opens its own page, this call is skipped; the code that started Initialise calls
    // Show afterwards.
    if (!hasHangarInitRun || isInitialising) return;
    if (!isActive) {
        Hide();
        return;
    }
    if (!m_isInitiated && !Initialise()) return;
    if (std::exchange(m_callProfileChanged, false)) ProfileChanged();
    Show();
}

} // namespace game
