#pragma once
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

class LabelLocalizationAgent;

/// The button that switches between the full screen and a window. Only for platforms on which the game runs in a
/// window.
class Fullscreen : public engine::Component, public Singleton<Fullscreen, SecondCopy::Replaces> {
public:
    engine::Ref<LabelLocalizationAgent> fullscreenLabelAgent;

    static bool IsTargetPlatformForShowingButton() { return false; }
    static bool IsCurPageSuitableForShowingButton();

    void UpdateButtonState();
    void ChangeState();
    static void GoWindow();
    static void GoFullscreen(); ///< in the display's own resolution

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Fullscreen, (engine::Component), (fullscreenLabelAgent, ChangeState), (), ())

private:
    void WindowModeChanged();
};

} // namespace game
