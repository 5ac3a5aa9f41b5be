#include "game/ui/indicators/WaitingIndicatorCommon.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "game/ui/indicators/WaitingIndicatorWrapper.h"

namespace game {

using namespace engine;

void WaitingIndicatorCommon::MakeWrapper() {
    wrapper = &Content::Instantiate(*wrapperTemplate);
    wrapper->Object().SetActive(true); // one that was never active would not tell of its end
    Hide();
    wrapper->OnDestroyEvent.Add(On<&WaitingIndicatorCommon::OnWrapperDestroyed>(this));
}

void WaitingIndicatorCommon::OnWrapperDestroyed() {
    if (Object().IsDoomed() || HomeApp().HasQuit()) return;
    MakeWrapper();
}

} // namespace game
